// Table literals: the text form of values that servers send and the per-role store keeps.
//
//     {{"主线"}, {"title (3)"}, {3, {"local", "go", "v103", 52, 81}}, color = rgb(255, 0, 0)}
//
// Reading recognises data only; nothing is looked up or executed. A malformed text yields no value and one log line.
#pragma once

#include <cstdint>
#include <map>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <variant>
#include <vector>

#include "engine/core/Types.h"

namespace resmng {

class LiteralTable;

// nil, a boolean, a number, a text, a colour or a table. Reading a value as another kind gives the fallback; numbers
// written as texts count as numbers.
class LiteralValue {
public:
    LiteralValue() = default;  // nil
    LiteralValue(bool value) : value_(value) {}
    LiteralValue(double value) : value_(value) {}
    LiteralValue(int value) : value_(double(value)) {}
    LiteralValue(std::string value) : value_(std::move(value)) {}
    LiteralValue(const char *value) : value_(std::string(value)) {}
    LiteralValue(engine::Color value) : value_(value) {}
    LiteralValue(LiteralTable table);

    bool isNil() const { return std::holds_alternative<std::monostate>(value_); }
    bool isNumber() const { return std::holds_alternative<double>(value_); }
    bool isText() const { return std::holds_alternative<std::string>(value_); }
    bool isTable() const { return table() != nullptr; }

    bool boolean(bool fallback = false) const;
    double number(double fallback = 0) const;
    int integer(int fallback = 0) const;                     // cut off; a number beyond an int gives the fallback
    std::string text(std::string_view fallback = {}) const;  // numbers as their number text
    std::optional<engine::Color> color() const;              // a colour, or a text "#rrggbb"
    const LiteralTable *table() const;

    // Of a table; nil for anything else and for what is absent. Positions count from 1.
    const LiteralValue &operator[](int position) const;
    const LiteralValue &operator[](std::string_view key) const;
    int size() const;  // number of entries; 0 for anything but a table

private:
    std::variant<std::monostate, bool, double, std::string, engine::Color, std::shared_ptr<LiteralTable>> value_;
};

// Keys are numbers, texts or booleans; 1 and 1.0 are one key, 1 and "1" are two. What is set to nil is absent.
class LiteralTable {
public:
    using Key = std::variant<double, std::string, bool>;

    const LiteralValue &get(const Key &key) const;
    void set(const Key &key, LiteralValue value);
    int size() const;
    // In ascending order: positions first, then other numbers, texts and booleans.
    std::vector<std::pair<Key, const LiteralValue *>> entries() const;

private:
    std::vector<LiteralValue> list_;  // positions 1, 2, 3 ...; nil where one is left out
    std::map<Key, LiteralValue> fields_;
};

// No value when the text is malformed; nil for a text of blanks and comments.
std::optional<LiteralValue> readLiteral(std::string_view text);

// The value of a text that should hold one; nil for "", "nil" and malformed texts.
LiteralValue unserialize(std::string_view text);

// The text form. Texts stand in it without quotes or escapes, so only digits and tables survive the way back.
// Empty for a table that has a boolean key.
std::string dump(const LiteralValue &value);

// What may open a run of rich text: {color='#87ba55',size=20}. Read without building a table.
struct StylePrefix {
    std::optional<engine::Color> color;
    float size = 0;    // 0: not given
    std::string font;  // "": not given
};
// Cuts the prefix off `text`. Without a readable one, the text stays whole and nothing is returned.
std::optional<StylePrefix> takeStylePrefix(std::string_view &text);

}  // namespace resmng
