// Numbers as plain text and back, the same in every locale.
#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <string_view>

namespace engine {

std::string decimalText(int64_t number);
std::string decimalText(double number);  // the shortest text that reads back the same: 3, 1.5

// Nothing unless the whole text is one finite number; blanks around it are allowed.
std::optional<double> readDecimal(std::string_view text);

}  // namespace engine
