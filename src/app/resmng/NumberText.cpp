/*
 * Formats numbers, ranges and durations for display through fixed stack buffers.
 */
#include "app/resmng/NumberText.h"

#include <algorithm>
#include <cstdio>

namespace resmng {

std::string numberText(double value) {
    char text[32];
    std::snprintf(text, sizeof text, "%.14g", value);
    return text;
}

std::string rangeText(double low, double high) {
    return numberText(low) + "-" + numberText(high);
}

// Hours are not wrapped into days: 90000 seconds give "25:00:00", and -5 gives "00:00:00".
std::string hoursMinutesSeconds(int64_t seconds) {
    long long left = std::max<int64_t>(seconds, 0);
    char text[32];
    std::snprintf(text, sizeof text, "%02lld:%02lld:%02lld", left / 3600, left / 60 % 60, left % 60);
    return text;
}

}  // namespace resmng
