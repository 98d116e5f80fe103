/*
 * Fills two tabs, the sign-in gift and the top-up tiers, from the state that OfferEvent keeps. The
 * window has no copy of its own, so every page and badge is made from the latest state. claimable
 * serves both the badges here and the hub's sum.
 */
#include "app/game/panel/events/HuoDong567.h"

#include "app/game/model/OfferEvent.h"
#include "app/game/model/OpenTimes.h"
#include "app/game/model/UserDataInfo.h"
#include "app/resmng/PanelKeys.h"
#include "app/ui/Panels.h"

namespace {

constexpr const char *DATES = "3.活动时间：1月5日~1月7日";
constexpr int TIER_DIGITS = 9;

OfferEvent::State state() {
    // Before any information has come, a default State stands in, so pages and counts work without
    // a check.
    return stateOf<OfferEvent>().huo_dong_567_info.value_or(OfferEvent::State());
}

EventPage loginPage() {
    // Has both tiers and a showcase; the frame shows the banner along with the list.
    return {
        .rules = {"1.活动期间，任意一天登录即有好礼；", "2.奖励只可领取一次；", DATES},
        .tiers = tiersOf("offer.login", rowlayout::FIVE_CELLS, [](int, int) { return sentState(state().loginGift); }),
        .showcase = [] { return ui::LayoutView("interface/UI_LoginGift_Banner").take(); }};
}

EventPage topUpPage() {
    return {
        .rules = {"1.合服后3天内，累计充值达到一定的数额，即可领取相应的奖励", "2.消费到最高额度可领取全部奖励", DATES},
        .status = "当前累充：" + std::to_string(state().toppedUp) + "元宝",
        .action = EventAction::topUp(),
        .tiers = tiersOf("offer.topUp", rowlayout::FIVE_CELLS, [](int i, int need) {
            // Reached goes by the sum, claimed by the tier's digit, from 2 up. With 1200 topped
            // up, a need of 1000 and digit 1, the tier is reached and not yet claimed.
            return reachedState(state().toppedUp >= need, resmng::getBitValue(state().tierStates, i + 1) >= 2);
        })};
}

const PanelRow row = panelRow<HuoDong567>(resmng::HUODONG567);

}  // namespace

HuoDong567::HuoDong567(CloseCallback close) : EventPanelFrame(std::move(close), {.title = "特惠活动"}) {
    setTabs({"登录有礼", "累计充值"});
}

EventPage HuoDong567::pageOf(int tab) {
    EventPage page = tab == LOGIN ? loginPage() : topUpPage();
    const engine::LocalTime today = resmng::serverTime();
    // Written out here because DateTail::today() leaves out the year.
    page.tail = {"(今天是" + std::to_string(today.year) + "年" + std::to_string(today.month) + "月" +
                 std::to_string(today.day) + "日)"};
    return page;
}

// The dot goes by the server's digits alone, the rows by the sum.
int HuoDong567::claimable(int tab) {
    if (tab == LOGIN) return state().loginGift == 1;
    // The frame asks for six tabs, and those beyond the second count 0.
    return tab == TOP_UP ? countClaimableDigits(state().tierStates, TIER_DIGITS) : 0;
}
