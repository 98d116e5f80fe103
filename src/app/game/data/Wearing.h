// What a piece of equipment asks of its wearer, beside job and gender.
#pragma once

#include <string>

namespace data {

struct Wearer {
    int level = 0, rebirths = 0, godPower = 0, soulLevel = 0;
};
std::string whyNotWorn(int typeId, const Wearer &wearer);  // "" when nothing is missing

}  // namespace data
