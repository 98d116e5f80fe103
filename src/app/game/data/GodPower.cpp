/*
 * Clamps the bought level to the table's size; only a bought level of 10 lets points raise it
 * further.
 */
#include "app/game/data/GodPower.h"

namespace data {

int godPowerLevel(int bought, int points) {
    int level = std::clamp(bought, 0, int(GODPOWER_DESC.size()));
    if (bought != LAST_BOUGHT_GOD_POWER) return level;
    for (const GodPowerLevel &row : GODPOWER_DESC)
        if (row.id > level && points >= row.need_value) level = row.id;
    return level;
}

}  // namespace data
