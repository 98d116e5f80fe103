// Structs with DATA_FIELDS as JSON, for what the server stores.
//
// What a newer version has added is kept: reading returns it, writing takes it. A row in a list keeps it by itself when
// it has a field for it:
//
//     struct Item {
//         int type = 0;
//         DATA_FIELDS(type)
//         Unknown unknown;
//     };
#pragma once

#include <cmath>
#include <utility>
#include <vector>

#include "app/game/data/Fields.h"
#include "engine/core/Json.h"

namespace localserver {

using Unknown = std::vector<std::pair<std::string, engine::Json>>;

struct Unread {
    Unknown unknown;       // fields that this version doesn't have
    bool damaged = false;  // something is of another kind than it should be, and was left out
};

template <class Row>
engine::Json toJson(Row &row, const Unknown &unknown = {});
template <class Row>
Unread fromJson(const engine::Json &json, Row &row);  // fields that are missing keep their value

namespace detail {

template <class Field>
engine::Json write(Field &field) {
    if constexpr (std::is_same_v<Field, std::string> || std::is_arithmetic_v<Field>) {
        return field;
    } else if constexpr (!requires { field.begin(); }) {
        return toJson(field);
    } else {
        std::vector<engine::Json> items;
        for (auto &item : field) items.push_back(write(item));
        return engine::Json::array(items);
    }
}

template <class Field>
bool read(const engine::Json &json, Field &field);

template <class Number>
bool readNumber(const engine::Json &json, Number &number) {
    if (!(std::abs(json.number(NAN)) < 9e18)) return false;
    const int64_t value = json.integer();
    number = Number(value);
    return int64_t(number) == value;
}

// Damaged items of a list are left out.
template <class List>
bool readList(const engine::Json &json, List &list) {
    if (!json.isArray()) return false;
    const std::vector<engine::Json> items = json.items();
    bool whole = true;
    if constexpr (requires { list.clear(); }) {
        list.clear();
        for (const engine::Json &item : items) {
            typename List::value_type value{};
            const bool good = item.exists() && read(item, value);
            if (good) list.push_back(std::move(value));
            whole = whole && good;
        }
    } else {
        for (size_t i = 0; i < items.size() && i < list.size(); ++i) whole = read(items[i], list[i]) && whole;
    }
    return whole;
}

// False when it is damaged.
template <class Field>
bool read(const engine::Json &json, Field &field) {
    if constexpr (std::is_same_v<Field, std::string>) {
        field = json.text();
        return !json.isObject() && !json.isArray();
    } else if constexpr (std::is_same_v<Field, bool>) {
        field = json.boolean();
        return !json.isObject() && !json.isArray();
    } else if constexpr (std::is_arithmetic_v<Field>) {
        return readNumber(json, field);
    } else if constexpr (requires { field.begin(); }) {
        return readList(json, field);
    } else {
        return !fromJson(json, field).damaged;
    }
}

struct Writer {
    Unknown entries;

    template <class... Field>
    void operator()(const data::FieldNames &names, Field &...fields) {
        size_t i = 0;
        (entries.emplace_back(names[i++], write(fields)), ...);
    }
};

struct Reader {
    const engine::Json &json;
    Unread &rest;

    template <class... Field>
    void operator()(const data::FieldNames &names, Field &...fields) {
        size_t i = 0;
        auto take = [&](auto &field) {
            const engine::Json value = json[names[i++]];
            if (value.exists() && !read(value, field)) rest.damaged = true;
        };
        (take(fields), ...);
        for (auto &entry : json.entries()) {
            if (!isOneOf(names, entry.first))
                rest.unknown.push_back(std::move(entry));
            else if (!entry.second.exists())
                rest.damaged = true;
        }
    }

    static bool isOneOf(const data::FieldNames &names, std::string_view name) {
        for (size_t i = 0; i < names.size(); ++i)
            if (names[i] == name) return true;
        return false;
    }
};

}  // namespace detail

template <class Row>
engine::Json toJson(Row &row, const Unknown &unknown) {
    detail::Writer writer;
    row.fields(writer);
    auto add = [&writer](const Unknown &more) {
        writer.entries.insert(writer.entries.end(), more.begin(), more.end());
    };
    if constexpr (requires { row.unknown; }) add(row.unknown);
    add(unknown);
    return engine::Json::object(writer.entries);
}

template <class Row>
Unread fromJson(const engine::Json &json, Row &row) {
    Unread rest;
    row.fields(detail::Reader{json, rest});
    if (!json.isObject()) rest.damaged = true;
    if constexpr (requires { row.unknown; }) row.unknown = std::exchange(rest.unknown, {});
    return rest;
}

}  // namespace localserver
