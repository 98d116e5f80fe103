// How the challenges write times and read their rankings.
#pragma once

#include <cstdint>
#include <string>
#include <string_view>

#include "app/resmng/Texts.h"

namespace challenge {

std::string hoursText(int64_t seconds);    // "00:02:05"
std::string minutesText(int64_t seconds);  // "02:05", "100:00"

// A record of `count` fields, one of which is a player's name. What it has too many is part of that name.
class NamedFields : public resmng::Fields {
public:
    NamedFields(std::string_view text, std::string_view separator, int count, int nameIndex);
};

}  // namespace challenge
