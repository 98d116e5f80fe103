/*
 * Cuts delimited texts into fields, reads numbers from them and measures mixed text by its UTF-8
 * lead bytes. split is the base of Fields and of both table readers. Every number goes through
 * parse, so blanks, a plus sign and trailing letters are treated alike, and text that is no number
 * ends in the caller's fallback.
 */
#include "app/resmng/Texts.h"

#include <charconv>
#include <cmath>
#include <limits>

namespace resmng {

namespace {

// Fields::text returns a reference, so a missing field needs a string that outlives the call.
const std::string EMPTY;

// Leading blanks are skipped; what follows the number must be blank too.
template <class Number>
Number parse(std::string_view text, Number fallback) {
    size_t begin = text.find_first_not_of(" \t\r\n");
    if (begin == std::string_view::npos) return fallback;
    text = text.substr(begin, text.find_last_not_of(" \t\r\n") - begin + 1);
    // from_chars accepts no plus sign. A lone "+" is kept, and fails below.
    if (text.size() > 1 && text[0] == '+') text.remove_prefix(1);
    Number value{};
    auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), value);
    // A number read only in part is a failure: " +12 " gives 12, but "12abc" gives the fallback.
    return error == std::errc() && end == text.data() + text.size() ? value : fallback;
}

// Goes through double so that fractions and exponents are accepted: "3.9" gives 3, "-3.9" gives -3
// and "1e3" gives 1000.
template <class Whole>
Whole parseWhole(std::string_view text, Whole fallback) {
    double value = parse<double>(text, std::nan(""));
    // Checked before the cast, which is undefined for a double out of range. The negated form also
    // catches NaN, which marks unreadable text.
    if (!(value >= double(std::numeric_limits<Whole>::min()) &&
          value < double(std::numeric_limits<Whole>::max()) + 1)) {
        return fallback;
    }
    return Whole(value);
}

// Bytes of the character that `lead` begins; a stray continuation byte stands alone.
size_t lengthByLead(unsigned char lead) {
    return lead < 0xC0 ? 1 : lead < 0xE0 ? 2 : lead < 0xF0 ? 3 : 4;
}

}  // namespace

std::vector<std::string> split(std::string_view text, std::string_view separator) {
    std::vector<std::string> pieces;
    size_t begin = 0;
    // An empty separator is found at every position without moving on, so the loop must not run
    // for it.
    while (!separator.empty()) {
        size_t end = text.find(separator, begin);
        if (end == std::string_view::npos) break;
        pieces.emplace_back(text.substr(begin, end - begin));
        begin = end + separator.size();
    }
    // The rest is added even when empty, so the result has at least one piece: "a,b," gives "a",
    // "b" and "".
    pieces.emplace_back(text.substr(begin));
    return pieces;
}

const std::string &Fields::text(int index) const {
    // With four fields, -1 becomes 3, the last one; -5 stays negative and finds nothing.
    if (index < 0) index += count();
    return index >= 0 && index < count() ? pieces_[size_t(index)] : EMPTY;
}

int Fields::num(int index, int fallback) const {
    return toNumber(text(index), fallback);
}
// Parsed as an integer directly, since a double would lose digits beyond 2^53. Hence a fraction is
// not cut off as in num: "3.5" gives the fallback.
int64_t Fields::big(int index, int64_t fallback) const {
    return parse<int64_t>(text(index), fallback);
}
double Fields::real(int index, double fallback) const {
    return parse<double>(text(index), fallback);
}

std::map<std::string, std::string> split1dDic(std::string_view text, std::string_view entries, std::string_view pair) {
    std::map<std::string, std::string> table;
    for (const std::string &entry : split(text, entries)) {
        Fields parts(entry, pair);
        // Only the first two parts are used, so "a=1=2" stores "1". A repeated key keeps its last
        // value.
        if (parts.count() > 1) table[parts.text(0)] = parts.text(1);
    }
    return table;
}

std::map<int, std::string> splitNumberDic(std::string_view text, std::string_view entries, std::string_view pair) {
    std::map<int, std::string> table;
    for (const auto &[key, value] : split1dDic(text, entries, pair)) {
        constexpr int NONE = std::numeric_limits<int>::min();
        // The smallest int marks a key that is no number, so an entry with exactly that key is
        // left out too.
        if (int number = toNumber(key, NONE); number != NONE) table[number] = value;
    }
    return table;
}

int toNumber(std::string_view text, int fallback) {
    return parseWhole<int>(text, fallback);
}

CharacterCount count(std::string_view text) {
    CharacterCount counted;
    for (unsigned char byte : text) {
        if (byte < 0x80) {
            ++counted.single;
        } else if (byte >= 0xC2) {
            // Bytes from 0x80 to 0xC1 continue a character or cannot begin one, so they add
            // nothing.
            ++counted.multi;
        }
    }
    counted.all = counted.single + counted.multi;
    return counted;
}

int width(std::string_view text) {
    CharacterCount counted = count(text);
    return 2 * counted.multi + counted.single;
}

std::vector<std::string> stringToArray(std::string_view text) {
    std::vector<std::string> characters;
    for (size_t at = 0; at < text.size();) {
        // substr stops at the end of the text, so a last character that is cut short is taken as
        // it is, and `at` moves by the bytes really taken.
        characters.emplace_back(text.substr(at, lengthByLead(static_cast<unsigned char>(text[at]))));
        at += characters.back().size();
    }
    return characters;
}

std::string subByWidth(std::string_view text, int limit) {
    int total = 0;
    for (size_t at = 0; at < text.size();) {
        size_t length = lengthByLead(static_cast<unsigned char>(text[at]));
        total += length == 1 ? 1 : 2;
        // Reaching the limit already ends the text. Three Chinese characters add up to 2, 4, 6:
        // limit 5 keeps two of them, limit 4 only one.
        if (total >= limit) return std::string(text.substr(0, at));
        at += length;
    }
    return std::string(text);
}

double numberRound(double value, int decimals) {
    double factor = std::pow(10, decimals);
    return std::round(value * factor) / factor;
}

// For 305, digit 1 is 5 and digit 3, after two divisions, is 3. Digits beyond the number and
// negative numbers give 0.
int getBitValue(int64_t number, int digit) {
    for (int i = 1; i < digit && number != 0; ++i) number /= 10;
    return number > 0 ? int(number % 10) : 0;
}

std::string genMsg(std::string_view gain, std::string_view loss, int64_t amount) {
    if (amount == 0) return {};
    return std::string(amount > 0 ? gain : loss) + " " + std::to_string(amount > 0 ? amount : -amount);
}

}  // namespace resmng
