/*
 * Shows one tab with the top-up tiers of the mysterious gift. show() only sends the request;
 * update() stores the answer and has the frame build the tab again. Until then the page has its
 * rules, date and button, but neither status nor tiers.
 */
#include "app/game/panel/events/HuoDong.h"

#include "app/game/model/OpenTimes.h"
#include "app/game/protocol/NetSend.h"
#include "app/resmng/PanelKeys.h"
#include "app/ui/Panels.h"

namespace {

DateTail tailOfToday() {
    const engine::LocalTime today = resmng::serverTime();
    // The entry "mystery" must exist in eventDates, as the result of find is used unchecked.
    return data::eventDates.find("mystery")->holds(today.month, today.day) ? DateTail::today() : DateTail::expired();
}

const PanelRow row = panelRow<HuoDong>(resmng::HUODONG);

}  // namespace

HuoDong::HuoDong(CloseCallback close)
    : EventPanelFrame(std::move(close), {.title = "神秘大礼", .tapRebuilds = false}), tail_(tailOfToday()) {
    setTabs({"累计充值"});
    // Selected here because show() does not do it; without a current tab, update() would change
    // only the badges.
    onSelect(1);
}

void HuoDong::show() {
    NetSend::getGiftReward("gethuodonginfo");
}

void HuoDong::update(const std::string &total, int64_t claimedDigits) {
    total_congzi = total;
    get_reward_tag = claimedDigits;
    EventPanelFrame::update();
}

EventPage HuoDong::pageOf(int) {
    EventPage page{.rules = {"1.12月20、21日内，充值一定额度即可领取神秘大礼；",
                             "2.累充达到最高要求，则可领取所有奖励；", "3.此面板将于12月24日关闭。"},
                   .tail = tail_,
                   .action = EventAction::topUp()};
    if (!total_congzi) return page;
    page.status = "当前累充：" + *total_congzi + "元宝";
    page.tiers = tiersOf("mystery.topUp", rowlayout::TWO_CELLS, [this](int i, int need) {
        // Tiers count from 0 and claimed digits from 1, so tier 0 looks at digit 1.
        return reachedState(resmng::toNumber(*total_congzi) >= need, resmng::getBitValue(get_reward_tag, i + 1) > 0);
    });
    return page;
}
