// A JSON text as flat lists: made in one pass and freed at once, since tables are read whole and then dropped.
#pragma once

#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

namespace data {

class TableText {
public:
    struct Value {
        enum Kind : uint8_t { Null, Truth, Whole, Real, Text, List, Object } kind = Null;
        uint32_t first = 0, count = 0;  // Text: its characters; List and Object: the values in it
        union {
            int64_t whole = 0;  // Truth: 0 or 1
            double real;
        };
    };

    explicit TableText(const std::string &json);

    bool valid() const { return valid_; }
    const Value &root() const { return values_.back(); }

    std::string_view text(const Value &value) const {
        return std::string_view(characters_).substr(value.first, value.count);
    }
    const Value &at(const Value &list, size_t i) const { return values_[list.first + i]; }
    // An object holds a name and a value by turns.
    const Value *find(const Value &object, std::string_view name) const;  // null when there is none

private:
    struct Builder;

    std::vector<Value> values_;
    std::string characters_;
    bool valid_ = false;
};

}  // namespace data
