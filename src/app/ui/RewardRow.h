// A line of a reward list: what it takes, what one gets, and whether it can be claimed.
//
//     ui::RewardRow row(rows_.row(i));
//     row.setCaption("累计充值1万元宝");
//     row.setRewards({ui::itemNamed("双倍宝典"), ui::itemNamed("降妖伏魔卷", 2)});
//     row.setState(ui::RewardState(state), [=] { NetSend::getGiftReward("getleijixiaofei_" + std::to_string(i)); });
#pragma once

#include <functional>
#include <string>
#include <vector>

#include "app/ui/ItemCell.h"
#include "app/ui/LayoutView.h"

namespace ui {

enum class RewardState : uint8_t { NotMet, Claimable, Claimed };  // as the server counts them

class RewardRow {
public:
    // In the layout: "Label_Requirement", places "ImageView_RewardItem1", "...2", ..., and the three controls
    // "Button_GetReward", "Label_GotFlag" and "ImageView_GotFlag" with this ending.
    explicit RewardRow(LayoutView row, std::string ending = "_1") : row_(row), ending_(std::move(ending)) {}

    void setCaption(std::string_view text) const { row_.setText("Label_Requirement", text); }
    void setRewards(const std::vector<ItemView> &items) const;  // places that are left over are hidden
    void setState(RewardState state, std::function<void()> claim) const;

private:
    LayoutView row_;
    std::string ending_;
};

}  // namespace ui
