// Reward items in one line, around its middle.
#pragma once

#include <span>

#include "app/game/model/StateRecords.h"
#include "engine/ui/Panel.h"

class RewardGoodsPanel : public engine::Panel {
public:
    RewardGoodsPanel(engine::Size size, std::span<const Gift> goods);
};
