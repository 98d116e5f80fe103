/*
 * Sorts an item type into one way of being recycled and works out the soul stones for equipment on
 * loan. The first match in recycleKind decides: a worth in the item's row goes before the range on
 * loan, and that before the point gear.
 */
#include "app/game/data/Recycling.h"

#include <algorithm>

#include "app/game/data/PropItem.h"

namespace data {

namespace {

constexpr std::pair<int, int> POINT_GEAR[] = {{20030, 20035}, {20037, 20039}, {30024, 30029}, {35024, 35029}};
constexpr int FIRST_ON_LOAN = 110001;
constexpr int STONES_A_DAY[] = {15, 50, 150, 300, 600, 30, 75, 150, 300, 600};
constexpr int SECONDS_A_DAY = 86'400;

}  // namespace

int recycleKind(int typeId) {
    const PropItem *row = propItem.find(typeId);
    if (row && (row->huishou_exp > 0 || row->hunshi > 0)) return RECYCLE_ORDINARY;
    if (stonesADayOfLoan(typeId) > 0) return RECYCLE_ON_LOAN;
    return isPointGear(typeId) ? RECYCLE_POINT_GEAR : 0;
}

bool isPointGear(int typeId) {
    return std::ranges::any_of(POINT_GEAR, [typeId](auto ids) { return typeId >= ids.first && typeId <= ids.second; });
}

int stonesADayOfLoan(int typeId) {
    const bool onLoan = typeId >= FIRST_ON_LOAN && typeId < FIRST_ON_LOAN + int(std::size(STONES_A_DAY));
    return onLoan ? STONES_A_DAY[typeId - FIRST_ON_LOAN] : 0;
}

int64_t stonesForLoan(int typeId, int64_t secondsLeft) {
    // The division drops a day that has begun: type 110001 with 172,799 seconds left counts one
    // day and gives 15 stones.
    return stonesADayOfLoan(typeId) * (std::max<int64_t>(secondsLeft, 0) / SECONDS_A_DAY);
}

}  // namespace data
