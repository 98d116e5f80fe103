/*
 * Builds the tabs of a server merge event from one record of numbered fields in the client state.
 * Each page function reads that record anew and gives every row of a ladder its state; pageOf
 * picks the function and adds the day. claimable works from the same record and needs no open
 * window. A repeating timer rebuilds the page when the day changes, because the ranking's state
 * hangs on the day too.
 */
#include "app/game/panel/events/MergeServerActivity.h"

#include "app/game/model/UserDataInfo.h"
#include "app/resmng/PanelKeys.h"
#include "app/resmng/Settings.h"
#include "app/ui/Panels.h"
#include "engine/core/Clock.h"
#include "native/world/GameData.h"

using namespace resmng;

namespace {

// The places in the record.
enum Field : int {
    // Places count from 0, so a new name in between shifts those after it. The gaps belong to
    // series: the ranking's three names fill 3 to 5, the top-up states 6 to 15.
    LOGIN_STATES,
    TOPPED_UP,
    RANKING_CLAIMED,
    FIRST_PLACE,
    TOP_UP_STATES = 6,
    SPENT_TODAY = 16,
    SPENDING_STATES,
    MERGED_AT,
};
constexpr int LOGIN_DIGITS = 5, SPENDING_DIGITS = 9;

const Fields &record() {
    return info().is_merge_server_activity_info;
}

int64_t dayNumber() {
    return data::daysBegunSince(record().big(MERGED_AT), GameData::clock().epochSeconds());
}

std::string toppedUpText() {
    return "累计充值：" + (record().text(TOPPED_UP).empty() ? "0" : record().text(TOPPED_UP)) + "元宝";
}

RewardTiers ranking() {
    return rankingTiers("merge.ranks",
                        {record().text(FIRST_PLACE), record().text(FIRST_PLACE + 1), record().text(FIRST_PLACE + 2)},
                        dayNumber() > data::MERGE_EVENT_DAYS, record().num(RANKING_CLAIMED) > 0);
}

// Row i counts from 0 but getBitValue counts digits from 1, hence i + 1.
EventPage loginPage() {
    return {.rules = {"1.活动期间，登录有好礼；", "2.镶嵌宝石助你战力再上新台阶；", "3.活动时间：合服后3天内"},
            .tiers = tiersOf("merge.login", rowlayout::FIVE_CELLS,
                             [](int i, int) { return sentState(getBitValue(record().big(LOGIN_STATES), i + 1)); })};
}

EventPage rankingPage() {
    return {.rules = {"1.合服后3天内，充值排名达到前3即可领取丰厚奖励", "2.充值数额至少达到10万元宝方可上榜",
                      "3.活动面板将在合服后第5天关闭"},
            .status = toppedUpText(),
            .action = EventAction::topUp(),
            .tiers = ranking()};
}

EventPage topUpPage() {
    return {.rules = {"1.活动期间累计充值到一定数量就可以领取相应的奖励；", "2.充值越多奖励越多，每个礼包只能领取1次；",
                      "3.活动时间：合服后3天内"},
            .status = toppedUpText(),
            .action = EventAction::topUp(),
            .tiers = tiersOf("merge.topUp", rowlayout::FIVE_CELLS,
                             [](int i, int) { return sentState(record().num(TOP_UP_STATES + i)); })};
}

EventPage spendingPage() {
    const int64_t spent = record().big(SPENT_TODAY);
    // The sum spent decides whether a row is met; its digit only matters after that, and any digit
    // but 1 shows a met row as claimed.
    RewardTiers tiers = tiersOf("merge.spending", rowlayout::TWO_CELLS, [spent](int i, int need) {
        return reachedState(spent >= need, getBitValue(record().big(SPENDING_STATES), i + 1) != 1);
    });
    for (RewardTier &tier : tiers) tier.sparkles = true;
    return {.rules = {"1.每日累计消费元宝达到一定的数额，则立即获得相应的奖励；",
                      "2.消费越多奖励越多，每个礼包只能领取1次", "3.活动时间：合服后3天内"},
            .status = "今日累计消费：" + std::to_string(spent) + "元宝",
            .action = EventAction::topUp(),
            .tiers = std::move(tiers)};
}

// The record has room for ten tiers, and all of them count.
int claimableTopUps() {
    int count = 0;
    for (int field = TOP_UP_STATES; field < SPENT_TODAY; ++field) count += record().num(field) == 1;
    return count;
}

const PanelRow row = panelRow<MergeServerActivity>(MERGE_ACTIVITY_INFO);

}  // namespace

MergeServerActivity::MergeServerActivity(CloseCallback close)
    : EventPanelFrame(std::move(close), {.title = "合服活动", .compact = true}), shownDay_(dayNumber()) {
    // An empty caption still takes up the ranking's place, so the top-up tab stays number 3 as in
    // Tab.
    setTabs({"登录有礼", IS_DOWNLOAD ? "充值排名" : "", "充值返利"});
    // The ranking's prizes can be claimed from the fourth day on, also in a window that was open before.
    run(engine::every(1, [this] {
        // exchange stores the new day and hands back the old one, so a change of day causes one
        // update, not one at every tick.
        if (const int64_t today = dayNumber(); std::exchange(shownDay_, today) != today) update();
    }));
}

EventPage MergeServerActivity::pageOf(int tab) {
    constexpr EventPage (*PAGES[])(){loginPage, rankingPage, topUpPage, spendingPage};
    // PAGES follows the order of Tab, and tab must be at least LOGIN. Above SPENDING the page is
    // empty but for its tail.
    EventPage page = tab <= SPENDING ? PAGES[tab - LOGIN]() : EventPage();
    page.tail = {"(今天是第" + std::to_string(dayNumber()) + "天)"};
    return page;
}

// Only the ranking has to build its rows to be counted, as its state is worked out here and not
// sent.
int MergeServerActivity::claimable(int tab) {
    switch (tab) {
        case LOGIN:
            return countClaimableDigits(record().big(LOGIN_STATES), LOGIN_DIGITS);
        case RANKING:
            return countClaimable(ranking());
        case TOP_UP:
            return claimableTopUps();
        case SPENDING:
            return countClaimableDigits(record().big(SPENDING_STATES), SPENDING_DIGITS);
        default:
            return 0;
    }
}
