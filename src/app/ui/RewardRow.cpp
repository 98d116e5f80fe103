/*
 * Fills a reward line's item places and sets its button, mark and text from a table indexed by the
 * claim state.
 */
#include "app/ui/RewardRow.h"

#include "app/ui/Paying.h"
#include "engine/ui/Layout.h"

namespace ui {

namespace {

struct Look {
    bool button, mark;
    const char *text, *color;
};
// In the order of RewardState, whose value is the index.
constexpr Look LOOKS[] = {
    {false, false, "条件未达到", "bad"},
    {true, false, "", "text"},
    {false, true, "已领取", "good"},
};

}  // namespace

void RewardRow::setRewards(const std::vector<ItemView> &items) const {
    for (size_t i = 0;; ++i) {
        // Names count from 1, and the first missing one ends the loop: with three places and two
        // items, the third is hidden.
        engine::Widget *place = row_.find("ImageView_RewardItem" + std::to_string(i + 1));
        if (!place) return;
        place->setVisible(i < items.size() && cellIn(*place).show(items[i]));
    }
}

void RewardRow::setState(RewardState state, std::function<void()> claim) const {
    // A number beyond the table, such as 7, looks like NotMet.
    const Look &look = LOOKS[size_t(state) < std::size(LOOKS) ? size_t(state) : 0];
    onPay(row_, button_, std::move(claim));
    row_.setActive(button_, look.button);
    row_.setVisible("ImageView_GotFlag" + ending_, look.mark);
    row_.setText("Label_GotFlag" + ending_, look.text);
    row_.setColor("Label_GotFlag" + ending_, engine::Layout::color(look.color));
}

}  // namespace ui
