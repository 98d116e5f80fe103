// JSON to read and to write. Reading never fails loudly: what is missing, null or bad text is "no value", and the
// getters take numbers written as texts and texts written as numbers.
//
//     Json answer = Json::parse(body);
//     if (!answer.exists()) return;                      // no JSON
//     if (answer["errorcode"].integer() != 1) return;    // missing, 0 or "0"
//     for (const Json &server : answer["data"].items()) add(server["name"].text());
//
//     std::string line = Json::object({{"name", name}, {"amount", 30}}).encode();
#pragma once

#include <cstdint>
#include <memory>
#include <nlohmann/json_fwd.hpp>
#include <string>
#include <string_view>
#include <type_traits>
#include <utility>
#include <vector>

namespace engine {

// Unchangeable and cheap to copy: a part shares the tree that it comes from.
class Json {
public:
    Json() = default;  // no value
    Json(bool value);
    Json(int64_t value);
    Json(double value);
    Json(std::string_view text);
    Json(const std::string &text) : Json(std::string_view(text)) {}
    Json(const char *text) : Json(std::string_view(text)) {}
    template <class Number, class = std::enable_if_t<std::is_arithmetic_v<Number>>>
    Json(Number value) : Json(std::conditional_t<std::is_integral_v<Number>, int64_t, double>(value)) {}

    static Json object(const std::vector<std::pair<std::string, Json>> &entries);
    static Json array(const std::vector<Json> &items);

    static Json parse(std::string_view text);  // no value when it is none; lines may have comments
    std::string encode() const;

    bool exists() const { return value_ != nullptr; }
    bool isObject() const;
    bool isArray() const;

    Json operator[](std::string_view key) const;
    // The elements of an array, or the values of an object in the order of their keys, "2" before "10".
    std::vector<Json> items() const;
    std::vector<std::pair<std::string, Json>> entries() const;  // of an object, in the same order

    // The value, or `fallback` when there is none or it can't be read as this kind.
    std::string text(std::string_view fallback = {}) const;
    int64_t integer(int64_t fallback = 0) const;  // fractions are cut off
    double number(double fallback = 0) const;
    bool boolean(bool fallback = false) const;  // false, 0, "0", "false" and "" are false

private:
    using Tree = std::shared_ptr<const nlohmann::json>;

    explicit Json(Tree value) : value_(std::move(value)) {}

    Tree value_;
};

}  // namespace engine
