// Numbers and ranges as texts about attributes write them.
#pragma once

#include <string>

namespace resmng {

std::string numberText(double value);            // the shortest form: "3", "1.5"; 14 digits at most
std::string rangeText(double low, double high);  // "10-20"

}  // namespace resmng
