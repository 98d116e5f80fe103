/*
 * Builds its item cells once, in the constructor, and does not keep the span of gifts.
 */
#include "app/game/panel/rewards/RewardGoodsPanel.h"

#include "app/game/panel/rewards/RewardView.h"

namespace {
constexpr float HORIZON_GAP = 100;  // from one item's middle to the next
}

RewardGoodsPanel::RewardGoodsPanel(engine::Size size, std::span<const Gift> goods) : Panel(size) {
    engine::Vec2 place = engine::Vec2{size.width / 2, size.height / 2} - childOrigin();
    // Three items stand at -100, 0 and 100 from the middle, two at -50 and 50.
    place.x += (1 - float(goods.size())) * HORIZON_GAP / 2;
    for (const Gift &gift : goods) {
        if (auto cell = ui::ItemCell::make(rewardView(gift.type_id, gift.num)))
            add(std::move(cell))->align({0.5, 0.5}, place);
        // The place moves on even without a cell, which leaves a gap.
        place.x += HORIZON_GAP;
    }
}
