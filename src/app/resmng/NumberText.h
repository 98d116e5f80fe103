// Numbers and ranges as texts about attributes write them.
#pragma once

#include <cstdint>
#include <string>

namespace resmng {

std::string numberText(double value);              // the shortest form: "3", "1.5"; 14 digits at most
std::string rangeText(double low, double high);    // "10-20"
std::string hoursMinutesSeconds(int64_t seconds);  // "01:02:03"; never below zero

}  // namespace resmng
