// Structs with DATA_FIELDS as JSON, for what the server stores.
#pragma once

#include <vector>

#include "app/game/data/Fields.h"
#include "engine/core/Json.h"

namespace localserver {

template <class Row>
engine::Json toJson(Row &row);
template <class Row>
void fromJson(const engine::Json &json, Row &row);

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
void read(const engine::Json &json, Field &field) {
    if (!json.exists()) return;
    if constexpr (std::is_same_v<Field, std::string>) {
        field = json.text();
    } else if constexpr (std::is_same_v<Field, bool>) {
        field = json.boolean();
    } else if constexpr (std::is_arithmetic_v<Field>) {
        field = Field(json.integer());
    } else if constexpr (!requires { field.begin(); }) {
        fromJson(json, field);
    } else {
        const std::vector<engine::Json> items = json.items();
        if constexpr (requires { field.clear(); }) field.assign(items.size(), {});
        for (size_t i = 0; i < items.size() && i < field.size(); ++i) read(items[i], field[i]);
    }
}

struct Writer {
    std::vector<std::pair<std::string, engine::Json>> entries;

    template <class... Field>
    void operator()(const data::FieldNames &names, Field &...fields) {
        size_t i = 0;
        (entries.emplace_back(names[i++], write(fields)), ...);
    }
};

struct Reader {
    const engine::Json &json;

    template <class... Field>
    void operator()(const data::FieldNames &names, Field &...fields) {
        size_t i = 0;
        (read(json[names[i++]], fields), ...);
    }
};

}  // namespace detail

template <class Row>
engine::Json toJson(Row &row) {
    detail::Writer writer;
    row.fields(writer);
    return engine::Json::object(writer.entries);
}

// Fields that are missing keep their value.
template <class Row>
void fromJson(const engine::Json &json, Row &row) {
    row.fields(detail::Reader{json});
}

}  // namespace localserver
