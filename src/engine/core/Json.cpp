/*
 * Wraps a JSON tree in a value whose readers don't throw over a missing or unfitting entry but
 * give a fallback. A Json holds a shared pointer, and one taken out of an object or array points
 * at its part while keeping the whole tree alive. Broken text, JSON null and missing keys all
 * become the empty Json, so lookups can be chained without checks. Conversions between text and
 * numbers go through Decimal.
 */
#include "engine/core/Json.h"

#include <nlohmann/json.hpp>

#include "engine/core/Decimal.h"

namespace engine {

namespace {

constexpr int MAX_DEPTH = 64;

// Deeper texts are refused before they are read: writing and freeing a tree goes as deep as the tree.
bool isTooDeep(std::string_view text) {
    int depth = 0;
    bool quoted = false;
    for (size_t i = 0; i < text.size(); ++i) {
        char c = text[i];
        if (quoted && c == '\\') {
            // Skips the escaped character, so that \" doesn't count as the end of the string.
            ++i;
        } else if (c == '"') {
            quoted = !quoted;
        } else if (!quoted && (c == '{' || c == '[')) {
            // 64 levels pass, and the 65th opening bracket is refused.
            if (++depth > MAX_DEPTH) return true;
        } else if (!quoted && (c == '}' || c == ']')) {
            --depth;
        }
    }
    return false;
}

bool keyBefore(const std::string &a, const std::string &b) {
    // A shortcut: digits, signs, the dot and blanks don't come after '9', so neither key can be a
    // number.
    if (a[0] > '9' && b[0] > '9') return a < b;
    auto left = readDecimal(a), right = readDecimal(b);
    if (left && right) return *left < *right;
    // Numbers come before words: "2", "10", "abc". Plain text order would put "10" before "2".
    return left.has_value() != right.has_value() ? left.has_value() : a < b;
}

}  // namespace

Json::Json(bool value) : value_(std::make_shared<nlohmann::json>(value)) {}
Json::Json(int64_t value) : value_(std::make_shared<nlohmann::json>(value)) {}
Json::Json(double value) : value_(std::make_shared<nlohmann::json>(value)) {}
Json::Json(std::string_view text) : value_(std::make_shared<nlohmann::json>(text)) {}

Json Json::object(const std::vector<std::pair<std::string, Json>> &entries) {
    auto tree = std::make_shared<nlohmann::json>(nlohmann::json::object());
    // The entry is copied into the new tree, and an empty Json is written as null.
    for (const auto &[key, item] : entries) (*tree)[key] = item.value_ ? *item.value_ : nullptr;
    return Json(Tree(tree));
}

Json Json::array(const std::vector<Json> &items) {
    auto tree = std::make_shared<nlohmann::json>(nlohmann::json::array());
    for (const Json &item : items) tree->push_back(item.value_ ? *item.value_ : nullptr);
    return Json(Tree(tree));
}

Json Json::parse(std::string_view text) {
    if (isTooDeep(text)) return {};
    // The flags make the parser return a discarded value instead of throwing, and skip comments.
    auto tree = std::make_shared<nlohmann::json>(nlohmann::json::parse(text, nullptr, false, true));
    return tree->is_discarded() || tree->is_null() ? Json() : Json(Tree(tree));
}

std::string Json::encode() const {
    if (!value_) return "null";
    // Bytes that aren't valid UTF-8 are replaced; by default dump() would throw.
    return value_->dump(-1, ' ', false, nlohmann::json::error_handler_t::replace);
}

bool Json::isObject() const {
    return value_ && value_->is_object();
}
bool Json::isArray() const {
    return value_ && value_->is_array();
}

Json Json::operator[](std::string_view key) const {
    if (!isObject()) return {};
    auto found = value_->find(key);
    // The new pointer aims at the entry but shares ownership of the whole tree, so it stays good
    // after the parent Json is gone.
    return found == value_->end() || found->is_null() ? Json() : Json(Tree(value_, &*found));
}

std::vector<Json> Json::items() const {
    std::vector<Json> items;
    if (isArray())
        for (const auto &item : *value_) items.push_back(item.is_null() ? Json() : Json(Tree(value_, &item)));
    // For an object these are its values in the order of entries(); for anything else entries() is
    // empty.
    for (auto &[key, item] : entries()) items.push_back(std::move(item));
    return items;
}

std::vector<std::pair<std::string, Json>> Json::entries() const {
    std::vector<std::pair<std::string, Json>> entries;
    if (!isObject()) return entries;
    // Looked up through operator[], which turns null into the empty Json.
    for (const auto &[key, item] : value_->items()) entries.emplace_back(key, (*this)[key]);
    std::stable_sort(entries.begin(), entries.end(),
                     [](const auto &a, const auto &b) { return keyBefore(a.first, b.first); });
    return entries;
}

std::string Json::text(std::string_view fallback) const {
    if (!value_ || value_->is_structured()) return std::string(fallback);
    if (value_->is_string()) return value_->get<std::string>();
    // dump() would write the double 3 as "3.0", where decimalText() gives "3".
    if (value_->is_number_float()) return decimalText(value_->get<double>());
    return value_->dump();
}

int64_t Json::integer(int64_t fallback) const {
    double value = number(NAN);
    // Written with "!" so that NAN, which stands for no number at all, also ends here; past this
    // line value_ is set. The limit lies below the largest int64_t, about 9.22e18, so the cast
    // below can't overflow.
    if (!(std::abs(value) < 9e18)) return fallback;
    // Whole numbers are read directly, because a double is exact only up to 2^53: 9007199254740993
    // would come out as 9007199254740992. Others lose their fraction, so "2.7" gives 2.
    return value_->is_number_integer() ? value_->get<int64_t>() : int64_t(value);
}

double Json::number(double fallback) const {
    if (!value_) return fallback;
    if (value_->is_number()) return value_->get<double>();
    if (value_->is_boolean()) return value_->get<bool>();
    if (value_->is_string()) return readDecimal(value_->get_ref<const std::string &>()).value_or(fallback);
    return fallback;
}

bool Json::boolean(bool fallback) const {
    if (!value_ || value_->is_structured()) return fallback;
    if (value_->is_string()) {
        const auto &text = value_->get_ref<const std::string &>();
        // Any other text is true, even "no" or "0.0".
        return !text.empty() && text != "0" && text != "false";
    }
    return number() != 0;
}

}  // namespace engine
