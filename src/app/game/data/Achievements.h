#pragma once

#include "app/game/data/DataTable.h"

namespace data {

struct Achievement {
    int id = 0;
    int tag = 0;  // 1 first deeds, 2 training, 3 levels, 4 monsters, 5 wealth, 6 smelting, 7 activity
    std::string name;
    std::string mb;  // the goal in words
    int param = 0;   // the goal's count until the server has told it
    int bd = 0;      // bound ingots
    int achievepoint = 0;
    int h = 0;            // names its list in the claim
    std::string measure;  // what the local server compares with the goal's count
    DATA_FIELDS(id, tag, name, mb, param, bd, achievepoint, h, measure)
};
inline const DataTable<Achievement> achieveData{"achieveData"};

// The level of titles that a total of points unlocks: 1 to 10, and 0 for too few or for more than there can be.
inline int achievementLevel(int points) {
    constexpr int LEVELS_FROM[]{1000, 2500, 5000, 10'000, 20'000, 40'000, 60'000, 100'000, 140'000, 200'000};
    constexpr int MOST_POINTS = 10'000'000;
    return points > MOST_POINTS ? 0 : int(std::ranges::upper_bound(LEVELS_FROM, points) - LEVELS_FROM);
}

}  // namespace data
