/*
 * Counts the rewards that wait in each event and adds them up for the hub's button. The counts go
 * tab by tab and leave it to each event's own rules what is claimable. The official gift stands
 * apart: its dot compares today's number with the one that seeGuanFangYouLi stored, so it returns
 * with the next day.
 */
#include "app/game/panel/events/EventDots.h"

#include "app/game/model/DataForOnlyUser.h"
#include "app/game/model/DiscountEvent.h"
#include "app/game/model/OpenTimes.h"
#include "app/game/model/UserDataInfo.h"
#include "app/game/panel/events/DiscountTabs.h"
#include "app/game/panel/events/HuoDong567.h"
#include "app/game/panel/events/MergeServerActivity.h"
#include "app/game/panel/events/NewServerRules.h"
#include "app/game/panel/events/SprintRules.h"
#include "app/game/panel/rewards/LotteryCardPanel.h"
#include "app/game/panel/shops/ShopDots.h"
#include "app/resmng/PanelKeys.h"
#include "app/ui/RedDots.h"

namespace resmng {

namespace {

constexpr const char *OFFICIAL_GIFT_SEEN = "Guanfangyouli_is_check";

template <class Count>
int sumOfTabs(int last, Count claimable) {
    // Runs from 1 to last inclusive, so last has to be the highest tab of the event; one added
    // behind it would not be counted.
    int sum = 0;
    for (int tab = 1; tab <= last; ++tab) sum += claimable(tab);
    return sum;
}

const RedDot rows[]{
    {ACTIVITY_ALL_BUTTON, getAllButtonNumber},
    {MILESTONES_INFO, getActivityOpenNumber},
};

}  // namespace

// The cards and the hits on the tigers are the server's numbers, and may be anything.
int getAllButtonNumber() {
    int64_t sum = getXinQuNumber() + getSprintActivityNum() + getHeFuNumber() + getHuoDong567Num() + getTeHuiNum();
    // A negative count is taken as 0, or it would hide rewards of the others: 3 and -1 make 3, not
    // 2. The 64-bit sum has room for three counts of any size, and is cut to an int at the end.
    for (int count : {getDailyFirstChargeNum(), getLoginLotteryNumber(), getTigerNum()}) sum += std::max(count, 0);
    return int(std::min<int64_t>(sum, INT32_MAX));
}

int getXinQuNumber() {
    // One record serves all tabs, so they are counted from the same state.
    const NewServerRecord record(info().new_activity_info);
    return sumOfTabs(NewServerRecord::NEWCOMERS, [&record](int tab) { return record.claimable(tab); });
}

int getSprintActivityNum() {
    return sumOfTabs(sprint::FAME, [](int tab) { return sprint::claimable(sprint::Contest(tab)); });
}

int getHeFuNumber() {
    // On a server that has not been merged the tabs are not even asked.
    return info().is_merge_server_activity ? sumOfTabs(MergeServerActivity::TOP_UP, MergeServerActivity::claimable) : 0;
}

int getHuoDong567Num() {
    return sumOfTabs(HuoDong567::TOP_UP, HuoDong567::claimable);
}

int getTeHuiNum() {
    int sum = 0;
    for (const LiteralValue &tab : stateOf<DiscountEvent>().te_hui_huo_dong_info) sum += discount::claimable(tab);
    return sum;
}

int getGuanFangYouLiTips() {
    return DataForOnlyUser::getInstance().getData(OFFICIAL_GIFT_SEEN).integer() != todayAsNumber();
}

void seeGuanFangYouLi() {
    DataForOnlyUser::getInstance().setData(OFFICIAL_GIFT_SEEN, todayAsNumber());
}

}  // namespace resmng
