// The ways back to life.
#pragma once

#include <algorithm>
#include <string_view>

namespace data {

constexpr int REVIVAL_PRICE = 100;  // ingots, on the spot

// Fights that bring their dead back to life, or put them outside, by themselves. Nobody pays for it there.
constexpr bool decidesForTheDead(std::string_view map) {
    constexpr std::string_view FIGHTS[]{"slzt", "smzc", "qlsd", "biwu", "zhengba", "ywc"};
    return std::ranges::any_of(FIGHTS, [map](std::string_view part) { return map.find(part) != map.npos; });
}

}  // namespace data
