// The magic treasure and its spirit: stages of ten stars.
#pragma once

#include "app/game/data/DataTable.h"

namespace data {

struct TreasureStage {
    int id = 0;  // from 1
    std::string name;
    int resid = 0;            // its model
    std::vector<int> detail;  // stones needed to reach each star; advance stones, for the spirit spirit stones
    DATA_FIELDS(id, name, resid, detail)
};
inline const DataTable<TreasureStage> fabao_data{"fabao_data"};
inline const DataTable<TreasureStage> fabaoqiling_data{"fabaoqiling_data"};

// What a star gives. The treasure's id is (stage - 1) x 10 + star, the spirit's (stage - 1) x 100 + star + 10000.
struct TreasureStar {
    int id = 0;
    int jie = 0, level = 0;  // stage and star
    std::string name;
    int wf1 = 0, wf2 = 0, mf1 = 0, mf2 = 0;                    // physical and magic defence
    int wg1 = 0, wg2 = 0, mg1 = 0, mg2 = 0, dg1 = 0, dg2 = 0;  // physical, magic and taoist attack
    int bjgl = 0;                                              // critical chance, hundredths of a percent
    int bjsh = 0;                                              // critical damage
    int maxhp = 0, maxmp = 0;                                  // hundredths of a percent
    int gs = 0;
    DATA_FIELDS(id, jie, level, name, wf1, wf2, mf1, mf2, wg1, wg2, mg1, mg2, dg1, dg2, bjgl, bjsh, maxhp, maxmp, gs)
};
inline const DataTable<TreasureStar> propFaBao{"propFaBao"};

// Where the treasure or its spirit stands. A treasure begins at stage 1 without a star, a spirit without a stage.
struct TreasureLevel {
    bool spirit = false;
    int stage = 0, star = 0;

    const TreasureStar *row() const;        // null: nothing yet, or no such level
    const TreasureStage *stageRow() const;  // likewise
    TreasureLevel next() const;             // has no row behind the last one
    int stonesForNext() const;              // 0 at the last one
    int stone() const;                      // their type id
    bool operator==(const TreasureLevel &) const = default;
};
constexpr int TREASURE_STARS = 10, TREASURE_STONE_PRICE = 10;  // ingots

}  // namespace data
