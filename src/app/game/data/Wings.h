// Wings, light wings, and the feathers that raise both.
#pragma once

#include <algorithm>

namespace data {

// Twelve items whose type ids follow each other.
struct WingLine {
    int first, last;

    constexpr bool has(int typeId) const { return typeId >= first && typeId <= last; }
    // The first for who has none; the last is followed by itself.
    constexpr int next(int current) const { return std::clamp(current + 1, first, last); }
};
constexpr WingLine WINGS{120001, 120012}, LIGHT_WINGS{130001, 130012}, FEATHERS{10265, 10276};

// The first ones are given once, and never again.
constexpr bool isWing(int typeId) {
    return WINGS.has(typeId) || LIGHT_WINGS.has(typeId);
}

constexpr int FEATHERS_FOR_ONE = 3;  // of the level below
constexpr int WING_LEVEL = 35;       // at which the first wing is given
constexpr int LIGHT_WING_VIP = 5;    // members of this level are given the first light wing

// The feather that raises a wing or a light wing to this one.
constexpr int needOfWing(int wing) {
    return FEATHERS.first + wing - (WINGS.has(wing) ? WINGS : LIGHT_WINGS).first;
}

}  // namespace data
