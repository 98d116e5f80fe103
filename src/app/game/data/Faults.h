// What the validator finds: one line a fault, with the table and row where it stands.
#pragma once

#include <string>
#include <type_traits>
#include <vector>

#include "app/game/data/Fields.h"

namespace data {

class Faults {
public:
    void at(const char *table, size_t row) { table_ = table, row_ = row; }  // where the next faults stand
    void add(const std::string &fault);
    void unless(bool right, const std::string &fault) {
        if (!right) add(fault);
    }
    const std::vector<std::string> &lines() const { return lines_; }

    // Visits the fields of a row and reports those that name something unknown.
    template <class... Field>
    void operator()(const FieldNames &names, Field &...fields) {
        size_t i = 0;
        (look(names[i++], fields), ...);
    }

private:
    template <class Field>
    void look(std::string_view name, Field &&field) {
        if constexpr (requires { field.exists(); }) {
            if (!field.exists()) addUnknown(name, field);
        } else if constexpr (requires { field.fields(*this); }) {
            field.fields(*this);
        } else if constexpr (!std::is_convertible_v<Field, std::string_view> && requires { field.begin(); }) {
            for (auto &&element : field) look(name, element);
        }
    }
    void addUnknown(std::string_view field, int value) { addUnknown(field, std::to_string(value)); }
    void addUnknown(std::string_view field, const std::string &value);

    const char *table_ = "";
    size_t row_ = 0;
    std::vector<std::string> lines_;
};

// Loads every table of AllTables.cpp and checks it whole.
std::vector<std::string> checkAllTables();

}  // namespace data
