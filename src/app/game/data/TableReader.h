// How a table's file becomes rows. DataTable.h describes the file; feature code needs only setTableSource.
#pragma once

#include <array>
#include <functional>
#include <memory>
#include <nlohmann/json_fwd.hpp>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "app/game/data/Fields.h"

namespace data {

// Gives the text of a table's file, or nothing. Files are read from res/data below the working directory until
// another source is set, which must happen before any table is used. Returns the old source.
using TableSource = std::function<std::optional<std::string>(const std::string &table)>;
TableSource setTableSource(TableSource source);

class TableReader {
public:
    explicit TableReader(const char *table);
    ~TableReader();

    size_t rowCount() const;
    bool nextRow();

    // Fills the fields of the current row, or of a struct inside it.
    template <class... Field>
    void operator()(const FieldNames &names, Field &...fields) {
        const Record record = enter(names);
        size_t i = 0;
        (readField(record, i++, fields), ...);
    }

    [[noreturn]] void fail(const std::string &what) const;
    [[noreturn]] void failTwice(int id) const { failTwice(std::string_view(std::to_string(id))); }
    [[noreturn]] void failTwice(std::string_view id) const;

private:
    using Json = nlohmann::json;
    // A row or a struct inside one, and where its fields stand.
    struct Record {
        const Json *value;
        const FieldNames *names;
        const std::vector<int> *places;  // field number to place in the list, -1 left out; null: in order
    };

    Record enter(const FieldNames &names);
    static const Json *find(const Record &record, size_t field);  // null when left out

    template <class Field>
    void readField(const Record &record, size_t i, Field &field) {
        if (const Json *value = find(record, i)) read(*value, field);
    }

    void read(const Json &from, int &to);
    void read(const Json &from, int64_t &to);
    void read(const Json &from, double &to);
    void read(const Json &from, bool &to);
    void read(const Json &from, std::string &to);

    template <class Element>
    void read(const Json &from, std::vector<Element> &to) {
        to.resize(listSize(from));
        for (size_t i = 0; i < to.size(); ++i) read(element(from, i), to[i]);
    }
    template <class Element, size_t N>
    void read(const Json &from, std::array<Element, N> &to) {
        if (listSize(from) != N) fail("needs a list of " + std::to_string(N) + " values");
        for (size_t i = 0; i < N; ++i) read(element(from, i), to[i]);
    }
    template <class Other>
    void read(const Json &from, Other &to) {
        if constexpr (requires { to.fields(*this); }) {
            inner_ = &from;
            to.fields(*this);
        } else if constexpr (std::is_base_of_v<std::string, Other>) {
            read(from, static_cast<std::string &>(to));
        } else {
            read(from, to.value);  // a number that names something elsewhere
        }
    }
    size_t listSize(const Json &list) const;
    static const Json &element(const Json &list, size_t i);

    struct File;
    std::unique_ptr<File> file_;
    const Json *inner_ = nullptr;  // the struct inside the row that is read next
};

}  // namespace data
