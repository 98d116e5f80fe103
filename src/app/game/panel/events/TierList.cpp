/*
 * Fills a list view with one row per reward tier and runs each row's claim button and countdown. A
 * row is cloned from a cached template, given its texts and prizes, then put into its state; an
 * unmet tier with a wait also starts a repeating timer that ends by making the row claimable. The
 * row callbacks keep their own copies of row and tier but point back to this object, so it has to
 * outlive the rows.
 */
#include "app/game/panel/events/TierList.h"

#include "app/game/panel/events/Showcases.h"
#include "app/game/protocol/NetSend.h"
#include "app/resmng/NumberText.h"
#include "app/ui/Later.h"
#include "app/ui/Paying.h"
#include "app/ui/SlideIn.h"
#include "engine/core/Clock.h"
#include "native/world/GameData.h"

using ui::RewardState;

void TierList::show(engine::ListView &list, const RewardTiers &tiers, Entrance entrance) {
    list.clear();
    for (const RewardTier &tier : tiers) {
        const ui::LayoutView row(list.append(makeRow(tier)));
        row.root()->setName("Row" + std::to_string(list.count()));
        showState(row, tier);
        // An unmet tier alone counts down, since the end of the countdown makes the row claimable
        // whatever its state was before.
        if (tier.wait && tier.state == RewardState::NotMet) countDown(row, tier);
        if (entrance.slides) ui::riseIn(*row.get(tier.layout->frame), list.count() - 1);
    }
    if (entrance.toTop) list.scrollToTop();
}

std::shared_ptr<engine::Widget> TierList::makeRow(const RewardTier &tier) {
    // Each layout file is loaded once and its pattern stays unfilled; the rows are clones of it.
    std::shared_ptr<engine::Widget> &pattern = templates_[tier.layout];
    if (!pattern) pattern = ui::LayoutView(tier.layout->file).take();
    std::shared_ptr<engine::Widget> widget = pattern->clone();

    const ui::LayoutView row(widget.get());
    if (tier.layout->caption) row.setText(tier.layout->caption, tier.caption);
    for (const auto &[label, text] : tier.texts) row.setText(label, text);
    // Slots are looked up from 1 until a name is missing. With three slots and one reward, slots 2
    // and 3 are filled from an empty prize.
    for (size_t i = 0; engine::Widget *slot = row.find("ImageView_RewardItem" + std::to_string(i + 1)); ++i) {
        const data::NamedPrize prize = i < tier.rewards.size() ? tier.rewards[i] : data::NamedPrize();
        ui::ItemView item = ui::itemNamed(prize.name, prize.count);
        item.count = tier.counts;
        showcase::fillSlot(window_, *slot, item, tier.sparkles);
    }
    return widget;
}

void TierList::showState(const ui::LayoutView &row, const RewardTier &tier) {
    const RowLayout &layout = *tier.layout;
    auto tapped = [this, row, tier] { claimed(row, tier); };
    if (!layout.flags) return ui::onPay(row, std::string("Button_GetReward") + layout.button, tapped);

    const ui::RewardRow controls(row, layout.flags, layout.button);
    controls.setState(tier.state, tapped);
    if (tier.gotText) controls.setGotText(*tier.gotText);
    if (!tier.gotMark) controls.hideGotMark();
}

void TierList::claimed(const ui::LayoutView &row, RewardTier tier) {
    if (claim) {
        claim(tier);
    } else {
        NetSend::getGiftReward(tier.command);
    }
    if (!tier.claimedAtOnce) return;
    tier.state = RewardState::Claimed;
    showState(row, tier);
}

void TierList::countDown(const ui::LayoutView &row, RewardTier tier) {
    const int64_t left = tier.wait->until - GameData::clock().epochSeconds();
    if (waiting) waiting(*tier.wait);
    // With 2 seconds left the row shows 2, 1 and 0; the call after that finds -1 and makes it
    // claimable.
    if (left >= 0) {
        ui::RewardRow(row, tier.layout->flags).setGotText(resmng::hoursMinutesSeconds(left));
        return ui::later(*row.root(), 1, [this, row, tier] { countDown(row, tier); });
    }
    tier.state = RewardState::Claimable;
    showState(row, tier);
    if (waitOver) waitOver();
}
