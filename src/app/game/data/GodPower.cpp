#include "app/game/data/GodPower.h"

namespace data {

int godPowerLevel(int bought, int points) {
    int level = bought;
    if (bought != LAST_BOUGHT_GOD_POWER) return level;
    for (const GodPowerLevel &row : GODPOWER_DESC)
        if (row.id > level && points >= row.need_value) level = row.id;
    return level;
}

}  // namespace data
