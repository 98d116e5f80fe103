// How a reward stands in its cell: a single piece has no count, and 10000 are "1万".
#pragma once

#include "app/game/data/Prizes.h"
#include "app/ui/ItemCell.h"

inline ui::ItemView rewardView(int typeId, int64_t count) {
    return {.typeId = typeId, .number = count, .count = count > 1 ? ui::CountStyle::Every : ui::CountStyle::Stack};
}

inline ui::ItemView rewardView(const data::Prize &prize) {
    return rewardView(prize.item.value, prize.count);
}
