// How a table's file becomes rows. DataTable.h describes the file; feature code needs only setTableSource.
#pragma once

#include <array>
#include <functional>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "app/game/data/Fields.h"
#include "app/game/data/TableText.h"

namespace data {

// Gives the text of a table's file, or nothing. Files are read from res/data below the working directory until
// another source is set, which must happen before any table is used. Returns the old source.
using TableSource = std::function<std::optional<std::string>(const std::string &table)>;
TableSource setTableSource(TableSource source);

class TableReader {
public:
    explicit TableReader(const char *table);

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
    using Value = TableText::Value;
    // A row or a struct inside one, and where its fields stand.
    struct Record {
        const Value *value;
        const FieldNames *names;
        const std::vector<int> *places;  // field number to place in the list, -1 left out; null: in order
    };

    Record enter(const FieldNames &names);
    size_t fieldNumber(const FieldNames &names, const Value &name) const;
    const Value *find(const Record &record, size_t field) const;  // null when left out
    const Value &rowsOf(const Value &block) const;

    template <class Field>
    void readField(const Record &record, size_t i, Field &field) {
        if (const Value *value = find(record, i)) read(*value, field);
    }

    void read(const Value &from, int &to);
    void read(const Value &from, int64_t &to);
    void read(const Value &from, double &to);
    void read(const Value &from, bool &to);
    void read(const Value &from, std::string &to);

    template <class Element>
    void read(const Value &from, std::vector<Element> &to) {
        to.resize(listSize(from));
        for (size_t i = 0; i < to.size(); ++i) read(text_.at(from, i), to[i]);
    }
    template <class Element, size_t N>
    void read(const Value &from, std::array<Element, N> &to) {
        if (listSize(from) != N) fail("needs a list of " + std::to_string(N) + " values");
        for (size_t i = 0; i < N; ++i) read(text_.at(from, i), to[i]);
    }
    template <class Other>
    void read(const Value &from, Other &to) {
        if constexpr (requires { to.fields(*this); }) {
            inner_ = &from;
            to.fields(*this);
        } else if constexpr (std::is_base_of_v<std::string, Other>) {
            read(from, static_cast<std::string &>(to));
        } else {
            read(from, to.value);  // a number that names something elsewhere
        }
    }
    size_t listSize(const Value &list) const;
    [[noreturn]] void failType(const char *needed, const Value &found) const;

    std::string name_;
    TableText text_;
    std::vector<const Value *> blocks_;  // lists of rows, or {"columns", "rows"}
    size_t block_ = 0, row_ = 0;         // where the next row stands
    size_t number_ = 0;                  // of the current row, from 1, for messages
    const Value *current_ = nullptr;
    const Value *inner_ = nullptr;  // the struct inside the row that is read next
    std::vector<int> places_;       // of the block's columns; found at its first row
};

}  // namespace data
