// How the challenges write times and read their rankings.
#pragma once

#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

#include "app/resmng/Texts.h"

namespace challenge {

std::string hoursText(int64_t seconds);    // "00:02:05"
std::string minutesText(int64_t seconds);  // "02:05", "100:00"

// A record of `count` fields, one of which is a player's name. What it has too many is part of that name.
class NamedFields : public resmng::Fields {
public:
    NamedFields(std::string_view text, std::string_view separator, int count, int nameIndex);
};

// Records between separators, of which each begins with a player's name and has `inner` before its other fields. A
// piece that ends before the first of them is the beginning of a name that holds the separator.
std::vector<std::string> namedRecords(std::string_view text, std::string_view separator, char inner);

}  // namespace challenge
