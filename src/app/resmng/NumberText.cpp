#include "app/resmng/NumberText.h"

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

}  // namespace resmng
