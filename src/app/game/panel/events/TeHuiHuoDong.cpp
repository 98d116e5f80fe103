/*
 * Shows discount offers whose title, captions and tables come from the DiscountEvent state. The
 * constructor only prepares the frame; show fills in title and captions and then opens the first
 * tab. Pages and dots are left to the discount functions, which get the table of the tab. While a
 * row waits, its callback keeps the status line up to date, and when the wait ends the dots are
 * refreshed.
 */
#include "app/game/panel/events/TeHuiHuoDong.h"

#include "app/game/model/DiscountEvent.h"
#include "app/game/model/UserDataInfo.h"
#include "app/game/panel/events/DiscountTabs.h"
#include "app/resmng/PanelKeys.h"
#include "app/ui/Panels.h"
#include "app/ui/RedDots.h"
#include "engine/core/Clock.h"
#include "native/world/GameData.h"

namespace {

const resmng::LiteralValue &tableOf(int tab) {
    // Tabs count from 1, tables from 0; at() throws if no table was sent for the tab.
    return stateOf<DiscountEvent>().te_hui_huo_dong_info.at(size_t(tab - 1));
}

const PanelRow row = panelRow<TeHuiHuoDong>(resmng::TEHUI_HUODONG);

}  // namespace

TeHuiHuoDong::TeHuiHuoDong(CloseCallback close)
    : EventPanelFrame(std::move(close), {.title = "特惠活动", .tapRebuilds = false, .slides = false}) {
    setTabs({});
    tiers_.waiting = [this](const RewardTier::Wait &wait) { showTimeOnline(wait); };
    tiers_.waitOver = [] { resmng::updateNtips(resmng::TEHUI_HUODONG); };
}

void TeHuiHuoDong::show() {
    initTitle();
    onSelect(1);
}

void TeHuiHuoDong::initTitle() {
    // Without a title in the state, the one from the constructor stays.
    if (const std::optional<std::string> &title = stateOf<DiscountEvent>().title) setTitle(*title);
    std::vector<std::string> captions;
    for (int tab = 1; tab <= TABS; ++tab) captions.push_back(discount::captionOf(tableOf(tab)));
    setTabs(captions);
}

void TeHuiHuoDong::showTimeOnline(const RewardTier::Wait &wait) {
    // Waits that don't depend on time online leave the status line alone.
    if (!wait.onlineSince) return;
    // Never below 0, should the clock be behind the start. Minutes are rounded down: 179 seconds
    // show as 2.
    const int64_t seconds = std::max<int64_t>(GameData::clock().epochSeconds() - *wait.onlineSince, 0);
    setStatus("今日累计在线:" + std::to_string(seconds / 60) + "分");
}

EventPage TeHuiHuoDong::pageOf(int tab) {
    return discount::pageOf(tableOf(tab), *this);
}

int TeHuiHuoDong::getTipsNumber(int tab) const {
    return discount::claimable(tableOf(tab));
}
