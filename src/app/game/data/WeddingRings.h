// Wedding rings: three grades of four levels. A ring rises by the days of its marriage, or for ingots.
#pragma once

#include <array>
#include <optional>

namespace data {

struct WeddingRing {
    static constexpr int FIRST = 50201, GRADES = 3, LEVELS = 4;
    // What it takes to leave level 1, 2 and 3.
    static constexpr std::array<int, LEVELS - 1> DAYS{7, 37, 97}, INGOTS{2000, 15000, 40000};

    int grade = 1, level = 1;

    static constexpr std::optional<WeddingRing> of(int typeId) {
        if (typeId < FIRST || typeId >= FIRST + GRADES * LEVELS) return std::nullopt;
        return WeddingRing{(typeId - FIRST) / LEVELS + 1, (typeId - FIRST) % LEVELS + 1};
    }
    constexpr int typeId() const { return FIRST + (grade - 1) * LEVELS + level - 1; }
    constexpr bool isHighest() const { return level == LEVELS; }
    // Of one that is not the highest.
    constexpr int daysToRise() const { return DAYS[size_t(level - 1)]; }
    constexpr int ingotsToRise() const { return INGOTS[size_t(level - 1)]; }
};

}  // namespace data
