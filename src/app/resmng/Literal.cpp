/*
 * Reads literals in the syntax of Lua into LiteralValue trees and turns such trees into text.
 * Reader goes through the bytes with one position, at_, and its methods call each other for nested
 * tables; a false travels up through all of them and ends as an empty optional. readLiteral logs
 * that failure, and unserialize turns it into nil. takeStylePrefix uses the same Reader on the
 * head of a text, but receives the fields one by one.
 */
#include "app/resmng/Literal.h"

#include <charconv>
#include <cmath>
#include <limits>

#include "app/resmng/NumberText.h"
#include "engine/core/Log.h"

namespace resmng {

namespace {

// Tables may nest 32 deep. The limit keeps a hostile or broken text from using up the stack, since
// each level is a nested call.
constexpr int MAX_DEPTH = 32;
// Lookups return references, and this is what they refer to when nothing is found, so it has to
// outlive them.
const LiteralValue NIL;

// The whole text has to be a number: "12" gives 12, while "12px", " 12" and "+12" give nothing.
std::optional<double> parseNumber(std::string_view text) {
    double value = 0;
    auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), value);
    if (error != std::errc() || end != text.data() + text.size()) return std::nullopt;
    return value;
}

std::optional<engine::Color> parseHexColor(std::string_view text) {
    uint32_t hex = 0;
    // Only "#" with exactly six hex digits counts, such as "#FF8A00"; the short form "#FFF" does
    // not.
    if (text.size() != 7 || text[0] != '#') return std::nullopt;
    auto [end, error] = std::from_chars(text.data() + 1, text.data() + 7, hex, 16);
    if (error != std::errc() || end != text.data() + 7) return std::nullopt;
    return engine::Color::rgb(hex);
}

bool isBlank(char c) {
    // The range from tab to carriage return also takes in the line feed, vertical tab and form
    // feed.
    return c == ' ' || (c >= '\t' && c <= '\r');
}
bool isDigit(char c) {
    return c >= '0' && c <= '9';
}
bool isNameStart(char c) {
    return (c >= 'a' && c <= 'z') || (c >= 'A' && c <= 'Z') || c == '_';
}
bool isNamePart(char c) {
    return isNameStart(c) || isDigit(c);
}

using MaybeKey = std::optional<LiteralTable::Key>;

// Nothing for what can be no key.
MaybeKey keyOf(const LiteralValue &value) {
    if (value.isNumber()) return value.number();
    // Must come before the test for a colour: the text "#FF0000" also answers to color() and would
    // otherwise be refused as a key.
    if (value.isText()) return value.text();
    if (value.isNil() || value.isTable() || value.color()) return std::nullopt;
    return value.boolean();
}

// One pass over the bytes. Each method consumes what it names and returns false for a malformed text.
class Reader {
public:
    explicit Reader(std::string_view text) : text_(text) {}

    // An empty text, or one of blanks and comments alone, is nil and no error. Anything left after
    // the one value makes the text malformed.
    std::optional<LiteralValue> readAll() {
        LiteralValue value;
        if (!skipBlanks()) return std::nullopt;
        if (at_ == text_.size()) return value;
        if (!readValue(value, 0) || !skipBlanks() || at_ != text_.size()) return std::nullopt;
        return value;
    }

    // A whole table whose named fields go to `named(name, value)` instead of into a table.
    template <class Named>
    bool readFlatTable(Named &&named) {
        // Fields with a number or truth value as key, and those without a key, are read but
        // dropped.
        auto put = [&](const MaybeKey &key, const LiteralValue &value) {
            if (const std::string *name = key ? std::get_if<std::string>(&*key) : nullptr) named(*name, value);
        };
        return skipBlanks() && readFields(put, 0) && skipBlanks() && at_ == text_.size();
    }

private:
    // Past the end this gives a zero byte, so callers can look ahead without a check.
    char peek(size_t ahead = 0) const { return at_ + ahead < text_.size() ? text_[at_ + ahead] : '\0'; }
    bool take(char c) {
        // The second test tells the end of the text from a zero byte that really stands in it.
        if (peek() != c || at_ >= text_.size()) return false;
        ++at_;
        return true;
    }

    // Also comments. False for a comment that never closes.
    bool skipBlanks() {
        // Loops because blanks and comments can follow each other in any order.
        while (at_ < text_.size()) {
            if (isBlank(peek())) {
                ++at_;
            } else if (peek() == '-' && peek(1) == '-') {
                at_ += 2;
                std::string_view comment;
                // A long bracket counts only directly after the two dashes; it may then span
                // several lines.
                if (longBracketLevel() >= 0) {
                    if (!readLongString(comment)) return false;
                } else {
                    // Stops at the line feed, which the next round skips. Without one, find
                    // returns npos and min turns that into the end of the text.
                    at_ = std::min(text_.find('\n', at_), text_.size());
                }
            } else {
                break;
            }
        }
        return true;
    }

    // The first character decides the kind. Blanks are not skipped here, so the caller has to
    // stand on the value already.
    bool readValue(LiteralValue &value, int depth) {
        char c = peek();
        if (c == '{') return readTable(value, depth);
        if (c == '"' || c == '\'') {
            std::string text;
            if (!readQuoted(text)) return false;
            value = std::move(text);
            return true;
        }
        if (c == '[') {
            std::string_view text;
            if (!readLongString(text)) return false;
            value = std::string(text);
            return true;
        }
        if (c == '-' || c == '.' || isDigit(c)) return readNumber(value);
        return isNameStart(c) && readName(value);
    }

    bool readNumber(LiteralValue &value) {
        bool negative = take('-');
        // Blanks may stand between the sign and the digits: "- 5" is -5.
        if (negative && !skipBlanks()) return false;
        double number = 0;
        const char *begin = text_.data() + at_, *last = text_.data() + text_.size();
        if (peek() == '0' && (peek(1) == 'x' || peek(1) == 'X')) {
            uint64_t whole = 0;
            // from_chars does not know the "0x", so it starts two characters later. Whole numbers
            // only; more than 64 bits are malformed.
            auto [end, error] = std::from_chars(begin + 2, last, whole, 16);
            if (error != std::errc()) return false;
            number = double(whole);
            at_ = size_t(end - text_.data());
        } else {
            // Needed because from_chars would also take "inf", "nan" and a second minus.
            if (!isDigit(peek()) && !(peek() == '.' && isDigit(peek(1)))) return false;
            auto [end, error] = std::from_chars(begin, last, number);
            if (error == std::errc::invalid_argument) return false;
            // from_chars leaves the number untouched when it is out of range, so strtod decides:
            // 1e999 becomes infinity.
            if (error == std::errc::result_out_of_range) number = std::strtod(std::string(begin, end).c_str(), nullptr);
            at_ = size_t(end - text_.data());
        }
        // Refuses what is glued to the number, as in "12ab" or "1.2.3".
        if (isNamePart(peek()) || peek() == '.') return false;
        value = negative ? -number : number;
        return true;
    }

    // Expects to stand on the opening quote, and only the same quote closes the text. A bare line
    // break or the end of the text before it is malformed.
    bool readQuoted(std::string &text) {
        char quote = text_[at_++];
        while (at_ < text_.size()) {
            char c = text_[at_++];
            if (c == quote) return true;
            if (c == '\n' || c == '\r') return false;
            if (c != '\\') {
                text += c;
            } else if (!readEscape(text)) {
                return false;
            }
        }
        return false;
    }

    bool readEscape(std::string &text) {
        if (at_ >= text_.size()) return false;
        char c = text_[at_++];
        if (isDigit(c)) {
            int byte = c - '0';
            // Takes at most three decimal digits, so "\0651" is byte 65 followed by the character
            // 1. Values above 255 are malformed.
            for (int i = 0; i < 2 && isDigit(peek()); ++i) byte = byte * 10 + (text_[at_++] - '0');
            if (byte > 255) return false;
            text += char(byte);
            return true;
        }
        // The two strings run in parallel: the place of a letter in the first gives its byte in
        // the second. Other characters, such as quotes and the backslash, stand for themselves.
        constexpr std::string_view LETTERS = "ntrabfv", BYTES = "\n\t\r\a\b\f\v";
        size_t known = LETTERS.find(c);
        text += known == std::string_view::npos ? c : BYTES[known];
        return true;
    }

    // Equals signs between the opening brackets; -1 when no long bracket stands here.
    int longBracketLevel() const {
        // Only looks and consumes nothing: "[[" gives 0, "[==[" gives 2, and "[5" gives -1.
        if (peek() != '[') return -1;
        size_t i = 1;
        while (peek(i) == '=') ++i;
        return peek(i) == '[' ? int(i) - 1 : -1;
    }

    bool readLongString(std::string_view &content) {
        int level = longBracketLevel();
        if (level < 0) return false;
        // The closing bracket needs the same number of equals signs, so a text in "[=[" may
        // contain "]]".
        std::string close = "]" + std::string(size_t(level), '=') + "]";
        at_ += size_t(level) + 2;
        // A line break directly after the opening bracket is not part of the text.
        if (peek() == '\r' && peek(1) == '\n') ++at_;
        if (peek() == '\n') ++at_;
        size_t end = text_.find(close, at_);
        if (end == std::string_view::npos) return false;
        // A view into the text being read, not a copy; readValue makes the copy.
        content = text_.substr(at_, end - at_);
        at_ = end + close.size();
        return true;
    }

    std::string_view word() {
        size_t begin = at_;
        while (isNamePart(peek())) ++at_;
        return text_.substr(begin, at_ - begin);
    }

    // true, false, nil, a colour, or any other name, which is nil.
    bool readName(LiteralValue &value) {
        std::string_view name = word();
        bool dotted = false;
        // In a dotted name such as "a.b" the parts are passed over, but the name no longer counts
        // as true or false.
        while (peek() == '.' && isNameStart(peek(1))) {
            ++at_;
            word();
            dotted = true;
        }
        if (!dotted && (name == "true" || name == "false")) {
            value = name == "true";
            return true;
        }
        size_t after = at_;
        if (!skipBlanks()) return false;
        // Any other name before a parenthesis is taken for a colour, whatever it is called:
        // "a.b(255, 138, 0)" gives that colour.
        if (peek() == '(' && !(name == "nil" && !dotted)) return readColor(value);
        // No parenthesis came, so the blanks are left for the caller.
        at_ = after;
        value = {};
        return true;
    }

    bool readColor(LiteralValue &value) {
        ++at_;
        double parts[3];
        for (int i = 0; i < 3; ++i) {
            LiteralValue number;
            if (!skipBlanks() || !(peek() == '-' || peek() == '.' || isDigit(peek())) || !readNumber(number))
                return false;
            // Limits each part before it is narrowed to a byte: 300 becomes 255 and -5 becomes 0.
            // Fractions are cut off, and there must be exactly three parts.
            parts[i] = std::clamp(number.number(), 0.0, 255.0);
            if (!skipBlanks() || !take(i < 2 ? ',' : ')')) return false;
        }
        value = engine::Color{uint8_t(parts[0]), uint8_t(parts[1]), uint8_t(parts[2])};
        return true;
    }

    bool readTable(LiteralValue &value, int depth) {
        LiteralTable table;
        // Positional items win over keyed fields of the same index, wherever those stand.
        std::vector<LiteralValue> items;
        // Items without a key are held back until the closing bracket, while keyed fields go into
        // the table at once.
        auto put = [&](const MaybeKey &key, LiteralValue &field) {
            key ? table.set(*key, std::move(field)) : items.push_back(std::move(field));
        };
        if (!readFields(put, depth)) return false;
        // A nil item is set as well, which keeps the later ones in place: in "{1, nil, 3}" the 3
        // stays at position 3.
        for (size_t i = 0; i < items.size(); ++i) table.set(double(i + 1), std::move(items[i]));
        value = std::move(table);
        return true;
    }

    // A table from bracket to bracket. Each field goes to `put(key, value)`; one without a key counts by its position.
    template <class Put>
    bool readFields(Put &&put, int depth) {
        if (depth >= MAX_DEPTH || !take('{')) return false;
        while (skipBlanks()) {
            // Tested at the head of each round, which allows an empty table and a separator after
            // the last field.
            if (take('}')) return true;
            MaybeKey key;
            LiteralValue value;
            if (!readKey(key, depth + 1) || !readValue(value, depth + 1) || !readSeparator()) return false;
            put(key, value);
        }
        return false;
    }

    // "[key] =" or "name =". Reads nothing where a value stands alone.
    bool readKey(MaybeKey &key, int depth) {
        // "[[" or "[=[" opens a text that is a value, not a key in brackets.
        if (peek() == '[' && longBracketLevel() < 0) {
            LiteralValue value;
            ++at_;
            if (!skipBlanks() || !readValue(value, depth) || !skipBlanks() || !take(']')) return false;
            // Gives nothing for nil, a table or a colour, which makes the whole text malformed.
            key = keyOf(value);
            return key && skipBlanks() && take('=') && skipBlanks();
        }
        if (!isNameStart(peek())) return true;
        size_t begin = at_;
        std::string_view name = word();
        if (!skipBlanks()) return false;
        if (take('=')) {
            key = std::string(name);
            return skipBlanks();
        }
        // The word was no key but a value such as true, so the position goes back for readValue to
        // read it again.
        at_ = begin;
        return true;
    }

    // The closing bracket is only looked at; readFields has to find it in its next round.
    bool readSeparator() { return skipBlanks() && (take(',') || take(';') || peek() == '}'); }

    // Not a copy, so the text must outlive the Reader.
    std::string_view text_;
    size_t at_ = 0;
};

bool write(const LiteralValue &value, std::string &out);

bool writeTable(const LiteralTable &table, std::string &out) {
    out += "{ ";
    for (const auto &[key, value] : table.entries()) {
        // A truth value as key cannot be written, and one such key at any depth fails the whole
        // dump.
        if (std::holds_alternative<bool>(key)) return false;
        const double *number = std::get_if<double>(&key);
        out += number ? "[" + numberText(*number) + "] = " : "[\"" + std::get<std::string>(key) + "\"] = ";
        if (!write(*value, out)) return false;
        out += ",";
    }
    out += "} ";
    return true;
}

bool write(const LiteralValue &value, std::string &out) {
    if (value.isTable()) return writeTable(*value.table(), out);
    out += value.isNumber() || value.isText() ? value.text()
           : value.isNil()                    ? "nil"
           : value.boolean()                  ? "true"
                                              : "false";
    return true;
}

}  // namespace

// The table lies behind a shared pointer. The plain pointer from table() is valid only while a
// value still holds it.
LiteralValue::LiteralValue(LiteralTable table) : value_(std::make_shared<LiteralTable>(std::move(table))) {}

// Does not convert: the number 1 and the text "true" both give the fallback.
bool LiteralValue::boolean(bool fallback) const {
    const bool *value = std::get_if<bool>(&value_);
    return value ? *value : fallback;
}

double LiteralValue::number(double fallback) const {
    if (const double *value = std::get_if<double>(&value_)) return *value;
    if (const std::string *text = std::get_if<std::string>(&value_)) return parseNumber(*text).value_or(fallback);
    return fallback;
}

int LiteralValue::integer(int fallback) const {
    double value = number(fallback);
    // Checked before the cast, which is undefined for a double outside the range of int. NaN fails
    // both comparisons and gives the fallback; 2.9 becomes 2.
    bool fits = value >= std::numeric_limits<int>::min() && value <= std::numeric_limits<int>::max();
    return fits ? int(value) : fallback;
}

// Numbers are turned into text; truth values, tables, colours and nil give the fallback.
std::string LiteralValue::text(std::string_view fallback) const {
    if (const std::string *value = std::get_if<std::string>(&value_)) return *value;
    if (const double *value = std::get_if<double>(&value_)) return numberText(*value);
    return std::string(fallback);
}

std::optional<engine::Color> LiteralValue::color() const {
    if (const engine::Color *value = std::get_if<engine::Color>(&value_)) return *value;
    if (const std::string *value = std::get_if<std::string>(&value_)) return parseHexColor(*value);
    return std::nullopt;
}

const LiteralTable *LiteralValue::table() const {
    auto *table = std::get_if<std::shared_ptr<LiteralTable>>(&value_);
    return table ? table->get() : nullptr;
}

const LiteralValue &LiteralValue::operator[](int position) const {
    // What is no table gives nil rather than an error, so lookups can be chained without a check
    // at each step. Positions count from 1.
    return isTable() ? table()->get(double(position)) : NIL;
}

const LiteralValue &LiteralValue::operator[](std::string_view key) const {
    return isTable() ? table()->get(std::string(key)) : NIL;
}

int LiteralValue::size() const {
    return isTable() ? table()->size() : 0;
}

const LiteralValue &LiteralTable::get(const Key &key) const {
    const double *number = std::get_if<double>(&key);
    // Whole numbers from 1 to the length of the list lie in list_; every other key, such as 0 or
    // 2.5, is looked up in fields_.
    if (number && *number >= 1 && *number <= double(list_.size()) && *number == std::floor(*number)) {
        return list_[size_t(*number) - 1];
    }
    auto found = fields_.find(key);
    return found == fields_.end() ? NIL : found->second;
}

void LiteralTable::set(const Key &key, LiteralValue value) {
    const double *number = std::get_if<double>(&key);
    // The list grows only by its next position. After 1, key 3 goes to fields_; setting 2 then
    // extends the list, and 3 stays a field until it is set again.
    if (number && *number >= 1 && *number <= double(list_.size()) + 1 && *number == std::floor(*number)) {
        size_t index = size_t(*number) - 1;
        // The key may have been stored as a field before the list reached it; left there, it would
        // be counted twice.
        fields_.erase(key);
        if (index == list_.size()) list_.emplace_back();
        // A nil here leaves a hole instead of shortening the list, so later positions do not move.
        list_[index] = std::move(value);
    } else if (value.isNil()) {
        fields_.erase(key);
    } else {
        fields_[key] = std::move(value);
    }
}

int LiteralTable::size() const {
    // Holes do not count: a list of 1, nil, 3 has size 2, although its last position is 3.
    auto present = std::count_if(list_.begin(), list_.end(), [](const LiteralValue &v) { return !v.isNil(); });
    return int(present) + int(fields_.size());
}

// List items come first, in order, then the fields. The pointers lead into the table and become
// invalid when it changes.
std::vector<std::pair<LiteralTable::Key, const LiteralValue *>> LiteralTable::entries() const {
    std::vector<std::pair<Key, const LiteralValue *>> all;
    for (size_t i = 0; i < list_.size(); ++i) {
        if (!list_[i].isNil()) all.emplace_back(double(i + 1), &list_[i]);
    }
    for (const auto &[key, value] : fields_) all.emplace_back(key, &value);
    return all;
}

std::optional<LiteralValue> readLiteral(std::string_view text) {
    std::optional<LiteralValue> value = Reader(text).readAll();
    // The view need not end in a zero byte, so the logged part, 60 bytes at most, is copied.
    if (!value) engine::logError("malformed literal: %.60s", std::string(text.substr(0, 60)).c_str());
    return value;
}

// Malformed text and nil look the same to the caller; readLiteral tells them apart.
LiteralValue unserialize(std::string_view text) {
    if (text.empty() || text == "nil") return {};
    return readLiteral(text).value_or(LiteralValue());
}

std::string dump(const LiteralValue &value) {
    std::string out;
    // After a failure the text is half written, so an empty one is returned instead.
    return write(value, out) ? out : "";
}

// Cuts a leading "{...}" off the text and returns its style: "{size=20}hi" leaves "hi". On any
// failure the text stays as it was, blanks included.
std::optional<StylePrefix> takeStylePrefix(std::string_view &text) {
    const size_t start = text.find_first_not_of(" \t\r\n");
    if (start == std::string_view::npos || text[start] != '{') return std::nullopt;
    // The first closing bracket ends the prefix, even one inside quotes or a nested table. The
    // part cut out is then malformed, and no style is taken.
    size_t end = text.find('}');
    if (end == std::string_view::npos) return std::nullopt;
    StylePrefix style;
    bool read = Reader(text.substr(start, end + 1 - start))
                    .readFlatTable([&](std::string_view name, const LiteralValue &value) {
                        // Takes a colour, the text "#FF8A00", or the same digits without the "#".
                        // Anything else leaves the colour empty without failing the prefix.
                        if (name == "color")
                            style.color = value.color() ? value.color() : parseHexColor("#" + value.text());
                        if (name == "size") style.size = float(std::clamp(value.number(), 0.0, 100.0));
                        if (name == "font") style.font = value.text();
                    });
    if (!read) return std::nullopt;
    text.remove_prefix(end + 1);
    return style;
}

}  // namespace resmng
