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
    // "Button_GetReward", "Label_GotFlag" and "ImageView_GotFlag" with this ending; the button's may be another.
    explicit RewardRow(LayoutView row, const std::string &ending = "_1") : RewardRow(row, ending, ending) {}
    RewardRow(LayoutView row, const std::string &ending, const std::string &buttonEnding)
        : row_(row), ending_(ending), button_("Button_GetReward" + buttonEnding) {}

    void setCaption(std::string_view text) const { row_.setText("Label_Requirement", text); }
    void setRewards(const std::vector<ItemView> &items) const;  // places that are left over are hidden
    void setState(RewardState state, std::function<void()> claim) const;
    // After setState, where a row departs from the usual look.
    void setGotText(std::string_view text) const { row_.setText("Label_GotFlag" + ending_, text); }
    void hideGotMark() const { row_.setVisible("ImageView_GotFlag" + ending_, false); }

private:
    LayoutView row_;
    std::string ending_, button_;
};

}  // namespace ui
