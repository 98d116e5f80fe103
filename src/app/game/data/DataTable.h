// Static tables: game content that never changes while the program runs.
//
// Adding one takes a struct, a line and a file:
//
//     // One row of res/data/propBoss.json.
//     struct PropBoss {
//         int id = 0;                      // rows with an `id` (a number or a text) can be found by it
//         std::string name;
//         ItemId ticket;                   // References.h: fields that name something elsewhere
//         std::vector<ItemName> drops;
//         DATA_FIELDS(id, name, ticket, drops)
//     };
//     inline const DataTable<PropBoss> propBoss{"propBoss"};
//
//     if (const PropBoss *boss = data::propBoss.find(id)) show(boss->name);
//     for (const PropBoss &boss : data::propBoss) ...
//
// Then name the table in AllTables.cpp. From there on the tests load it and check every reference in it; a row may
// have a `void check(Faults &) const` with rules of its own (Faults.h).
//
// A file holds a list of rows. A row is an object, {"id": 3, "name": "..."}, or a list of values in the order of
// DATA_FIELDS. Fields left out keep the struct's default; unknown ones are an error. Large tables name their columns
// once, {"columns": ["id", "name"], "rows": [[3, "..."], [4, "..."]]}, or are a list of several such blocks.
// Fields are numbers, texts, bool, std::vector, std::array and further structs with DATA_FIELDS.
//
// A table is read at its first use, once, from any thread, and lives to the end: pointers to rows stay good.
// A file that can't be read throws std::runtime_error with its name and row.
#pragma once

#include <algorithm>
#include <atomic>
#include <memory>
#include <string_view>
#include <type_traits>
#include <vector>

#include "app/game/data/Faults.h"
#include "app/game/data/Fields.h"
#include "app/game/data/References.h"
#include "app/game/data/TableReader.h"

namespace data {

// What all tables have in common, for the validator.
class AnyTable {
public:
    explicit constexpr AnyTable(const char *name) : name_(name) {}

    const char *name() const { return name_; }  // also the file's, below res/data and without ".json"
    virtual void check(Faults &faults) const = 0;

protected:
    ~AnyTable() = default;

private:
    const char *name_;
};

const std::vector<const AnyTable *> &allTables();

// Rows by id. It doesn't know their type, so that fifty tables share its code.
template <class Key>
class RowIndex {
public:
    void add(Key id, const void *row) { rows_.emplace_back(id, row); }
    void sort() { std::sort(rows_.begin(), rows_.end()); }
    const Key *findTwice() const {  // an id that two rows have
        for (size_t i = 1; i < rows_.size(); ++i)
            if (rows_[i].first == rows_[i - 1].first) return &rows_[i].first;
        return nullptr;
    }
    const void *find(Key id) const {
        auto entry = std::lower_bound(rows_.begin(), rows_.end(), id,
                                      [](const auto &entry, const Key &wanted) { return entry.first < wanted; });
        return entry != rows_.end() && entry->first == id ? entry->second : nullptr;
    }

private:
    std::vector<std::pair<Key, const void *>> rows_;
};
extern template class RowIndex<int>;
extern template class RowIndex<std::string_view>;

// The type that rows are found by: int, std::string_view, or none for rows without an `id`.
template <class Row>
struct KeyOf {
    struct Type {};
};
template <class Row>
requires requires(Row row) {
    row.id;
}
struct KeyOf<Row> {
    using Type = std::conditional_t<std::is_convertible_v<decltype(Row::id), int>, int, std::string_view>;
};

template <class Row>
class DataTable final : public AnyTable {
public:
    using Key = typename KeyOf<Row>::Type;
    using AnyTable::AnyTable;
    ~DataTable() { delete content_.load(); }

    const Row *find(Key id) const;                                   // null when there is none
    const std::vector<Row> &rows() const { return content().rows; }  // in the file's order
    auto begin() const { return rows().begin(); }
    auto end() const { return rows().end(); }
    size_t size() const { return rows().size(); }

    void check(Faults &faults) const override;

private:
    struct Content {
        std::vector<Row> rows;
        RowIndex<Key> index;
    };

    const Content &content() const {
        const Content *content = content_.load(std::memory_order_acquire);
        return content ? *content : load();
    }
    const Content &load() const;

    mutable std::atomic<const Content *> content_{nullptr};
};

template <class Row>
const Row *DataTable<Row>::find(Key id) const {
    return static_cast<const Row *>(content().index.find(id));
}

template <class Row>
const typename DataTable<Row>::Content &DataTable<Row>::load() const {
    auto fresh = std::make_unique<Content>();
    TableReader in(name());
    fresh->rows.reserve(in.rowCount());
    while (in.nextRow()) fresh->rows.emplace_back().fields(in);

    if constexpr (requires(Row row) { row.id; }) {
        for (const Row &row : fresh->rows) fresh->index.add(Key(row.id), &row);
        fresh->index.sort();
        if (const Key *twice = fresh->index.findTwice()) in.failTwice(*twice);
    }

    const Content *present = nullptr;
    if (content_.compare_exchange_strong(present, fresh.get())) return *fresh.release();
    return *present;  // another thread was faster
}

template <class Row>
void DataTable<Row>::check(Faults &faults) const {
    size_t number = 0;
    for (Row row : rows()) {  // copies, because fields() also serves for reading
        faults.at(name(), ++number);
        row.fields(faults);
        if constexpr (requires { row.check(faults); }) row.check(faults);
    }
}

}  // namespace data
