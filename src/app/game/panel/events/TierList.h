// Shows reward tiers as the rows of a list, named "Row1" and so on, and lets them be claimed.
#pragma once

#include <functional>
#include <map>
#include <memory>

#include "app/game/panel/events/RewardTier.h"
#include "engine/ui/ListView.h"

class TierList {
public:
    // The item tips belong to the window.
    explicit TierList(engine::Node &window) : window_(window) {}

    std::function<void(const RewardTier &tier)> claim;          // unless given, its command is sent as a string command
    std::function<void(const RewardTier::Wait &wait)> waiting;  // each second, for each row that counts down
    std::function<void()> waitOver;

    struct Entrance {
        bool slides = true, toTop = true;
    };
    void show(engine::ListView &list, const RewardTiers &tiers, Entrance entrance);

private:
    std::shared_ptr<engine::Widget> makeRow(const RewardTier &tier);
    void showState(const ui::LayoutView &row, const RewardTier &tier);
    void claimed(const ui::LayoutView &row, RewardTier tier);
    void countDown(const ui::LayoutView &row, RewardTier tier);

    engine::Node &window_;
    std::map<const RowLayout *, std::shared_ptr<engine::Widget>> templates_;
};
