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
#include "app/ui/RedDots.h"

namespace resmng {

namespace {

constexpr const char *OFFICIAL_GIFT_SEEN = "Guanfangyouli_is_check";

template <class Count>
int sumOfTabs(int last, Count claimable) {
    int sum = 0;
    for (int tab = 1; tab <= last; ++tab) sum += claimable(tab);
    return sum;
}

const RedDot rows[]{
    {ACTIVITY_ALL_BUTTON, getAllButtonNumber},
    {MILESTONES_INFO, getActivityOpenNumber},
};

}  // namespace

// The card lottery and the tiger count for themselves. Their numbers are the server's, and may be anything.
int getAllButtonNumber() {
    const int64_t others = int64_t(countNtips(LOTTERY_CARD_INFO)) + countNtips(TIGER);
    const int64_t sum = others + getXinQuNumber() + getDailyFirstChargeNum() + getSprintActivityNum() + getHeFuNumber() +
                        getHuoDong567Num() + getTeHuiNum();
    return int(std::clamp<int64_t>(sum, 0, INT32_MAX));
}

int getXinQuNumber() {
    const NewServerRecord record(info().new_activity_info);
    return sumOfTabs(NewServerRecord::NEWCOMERS, [&record](int tab) { return record.claimable(tab); });
}

int getDailyFirstChargeNum() {
    return info().daily_reward_info[0] > 0;
}

int getSprintActivityNum() {
    return sumOfTabs(sprint::FAME, [](int tab) { return sprint::claimable(sprint::Contest(tab)); });
}

int getHeFuNumber() {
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
