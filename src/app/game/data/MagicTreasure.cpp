/*
 * Turns a stage and star into table ids and works out the next level and its cost in stones.
 */
#include "app/game/data/MagicTreasure.h"

namespace data {

namespace {
constexpr int ADVANCE_STONE = 10415, SPIRIT_STONE = 10416;
constexpr int FIRST_SPIRIT_ROW = 10000, SPIRIT_ROWS = 100;  // of a stage
}  // namespace

const TreasureStage *TreasureLevel::stageRow() const {
    return (spirit ? fabaoqiling_data : fabao_data).find(stage);
}

const TreasureStar *TreasureLevel::row() const {
    if (!stageRow() || star < 0 || star > TREASURE_STARS) return nullptr;
    // Stage 2, star 3 is id 13 for the treasure and 10103 for the spirit. A treasure's star 0 at
    // stage 2 would be id 10, the last star of stage 1; next() skips it by entering a stage at
    // star 1.
    return propFaBao.find(spirit ? FIRST_SPIRIT_ROW + (stage - 1) * SPIRIT_ROWS + star
                                 : (stage - 1) * TREASURE_STARS + star);
}

// A spirit breaks through to a new stage before it earns that stage's first star.
TreasureLevel TreasureLevel::next() const {
    if (stage < 1) return {spirit, 1, 1};
    if (!stageRow()) return *this;
    if (star >= TREASURE_STARS) return {spirit, stage + 1, spirit ? 0 : 1};
    return {spirit, stage, std::max(star, 0) + 1};
}

int TreasureLevel::stonesForNext() const {
    TreasureLevel goal = next();
    const TreasureStage *costs = goal.stageRow();
    // A spirit's breakthrough to star 0 costs the stage's first entry, just as its first star
    // does.
    size_t place = size_t(std::max(goal.star, 1) - 1);
    return costs && place < costs->detail.size() ? costs->detail[place] : 0;
}

int TreasureLevel::stone() const {
    return spirit ? SPIRIT_STONE : ADVANCE_STONE;
}

}  // namespace data
