/*
 * Converts numbers to text and back, whatever the locale. Doubles get the shortest text that reads
 * back as the same number.
 */
#include "engine/core/Decimal.h"

#include <charconv>
#include <cmath>

namespace engine {

namespace {

template <class Number>
std::string toText(Number number) {
    char buffer[32];
    return {buffer, std::to_chars(buffer, buffer + sizeof buffer, number).ptr};
}

}  // namespace

std::string decimalText(int64_t number) {
    return toText(number);
}

std::string decimalText(double number) {
    // Whole numbers take the way of integers, or 100000 would become "1e+05".
    bool whole = std::abs(number) < 1e15 && std::trunc(number) == number;
    return whole ? toText(int64_t(number)) : toText(number);
}

std::optional<double> readDecimal(std::string_view text) {
    while (!text.empty() && text.front() == ' ') text.remove_prefix(1);
    while (!text.empty() && text.back() == ' ') text.remove_suffix(1);
    double number = 0;
    auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number);
    // The whole text must be a number: "12px", "inf" and an empty text are refused.
    if (error != std::errc() || end != text.data() + text.size() || !std::isfinite(number)) return std::nullopt;
    return number;
}

}  // namespace engine
