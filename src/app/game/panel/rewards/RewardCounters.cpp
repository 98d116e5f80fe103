/*
 * Turns the client state into what the rewards menu and its red dot show. Each counter reads
 * info(), and some the role's level, afresh on each call and keeps nothing, so a change of state
 * shows the next time someone asks. getRewardNumber adds up the counters' counts for the dot,
 * while getRewardNumberBak walks the announced reward ids and asks isRipe about each. The online
 * gift runs through getDailyOnlineInfo, which picks it, and secondsToOnlineGift, which times it.
 */
#include "app/game/panel/rewards/RewardCounters.h"

#include <algorithm>

#include "app/game/data/RewardLists.h"
#include "app/game/main/GiftClock.h"
#include "app/game/model/UserDataInfo.h"
#include "app/resmng/Constants.h"
#include "app/resmng/PanelKeys.h"
#include "app/resmng/Platform.h"
#include "app/resmng/Settings.h"
#include "app/ui/RedDots.h"
#include "engine/core/Clock.h"
#include "engine/core/Device.h"
#include "engine/core/Engine.h"
#include "native/role/GameRole.h"

namespace resmng {

namespace {

constexpr int LEAST_OFFLINE_MINUTES = 60, CLAIMABLE = 1;
constexpr int64_t COUNTDOWN_MARGIN = 5;  // seconds

RewardStatus offered(int count) {
    return {count, true, count > 0};
}

// Unlike offered(), which keeps a source listed at a count of 0, this takes it off the menu when
// nothing waits.
RewardStatus offeredIfWaiting(bool waits) {
    return waits ? offered(1) : RewardStatus{};
}

// Gives 0 for an id that is not announced as well as for one without parameters, so callers cannot
// tell these from a real 0.
int firstNumberOf(int reward) {
    auto found = info().reward_id_list_.find(reward);
    return found == info().reward_id_list_.end() || found->second.empty() ? 0 : toNumber(found->second.front());
}

// The kinds are tested in order: offline by its minutes, online gifts by their time, the rest by
// level. An id without a table row counts as ripe.
bool isRipe(int reward) {
    if (reward == data::OFFLINE_REWARD_ID) return getOfflineExpNum().shown;
    if (getDailyOnlineProp(reward)) return secondsToOnlineGift({reward, firstNumberOf(reward)}) == 0;
    const data::RewardData *row = data::REWARD_DATA_LIST.find(reward);
    return !row || role().mLevel >= row->level;
}

const RedDot row{GIFT_INFO_BTN, getRewardNumber};

}  // namespace

RewardStatus getSignNum() {
    const MonthSign sign = info().month_sign_info_.value_or(MonthSign{});
    // signDay counts from 1 and the default record need not hold a valid day, so the range is
    // checked before it becomes an index.
    const bool isDay = sign.signDay >= 1 && sign.signDay <= std::ssize(sign.signedDays);
    return offered(isDay && sign.signedDays[size_t(sign.signDay - 1)] == 0 && role().mLevel >= MONTH_SIGN_LEVEL_LIMIT);
}

RewardStatus getMonthCardNum() {
    return offered(info().current_card_type > 0 && (info().gift_already_get == 0 || info().buff_already_get == 0));
}

RewardStatus getSevenLoginNum() {
    const SevenLogins logins = info().total_login_reward_.value_or(SevenLogins{});
    // Days beyond the last step are cut off: 9 days with 7 flags reach 7. With 3 days and flags 1,
    // 1, 0, one step waits.
    const int steps = int(logins.claimed.size()), reached = std::clamp(logins.days, 0, steps);
    const auto isOpen = [](int flag) { return flag < 1; };
    const int waiting = int(std::count_if(logins.claimed.begin(), logins.claimed.begin() + reached, isOpen));
    // The source goes only when every step is reached and claimed. Below the level limit it stays
    // listed with a count of 0.
    if (reached == steps && waiting == 0) return {};
    return offered(role().mLevel >= SEVEN_LOGIN_LEVEL_LIMIT ? waiting : 0);
}

RewardStatus getDailyOnlineNum() {
    // Count and badge keep their defaults, so an online gift is listed but adds nothing to
    // getRewardNumber.
    return {.shown = getDailyOnlineInfo().id != 0};
}

RewardStatus getOfflineExpNum() {
    return offeredIfWaiting(firstNumberOf(data::OFFLINE_REWARD_ID) >= LEAST_OFFLINE_MINUTES);
}

RewardStatus getWIFILoginNum() {
    const bool waits = info().is_can_get_wifi_reward == 0;
    // Off the local WiFi the reward still counts and is listed, but gets no badge.
    return {waits, waits, waits && engine::Engine::get().device().onLocalWifi()};
}

RewardStatus getDownloadNum() {
    if (!info().reward_id_list_.contains(data::DOWNLOAD_REWARD_ID)) return {};
    return offered(getDownloadRewardStatus());
}

RewardStatus getOfficialRewardNum() {
    return offeredIfWaiting(info().official_reward && info().official_reward->state == CLAIMABLE);
}

RewardStatus getPingLunNum() {
    const int status = info().pingLunStatus;
    // Status 0 lists the button without a badge and 1 with one; any other value, or no store
    // address, hides it.
    if (getAppUrlToAppStore().empty() || status < 0 || status > CLAIMABLE) return {};
    return offered(status == CLAIMABLE);
}

int getRewardNumber() {
    int sum = 0;
    for (auto counter : {getSignNum, getMonthCardNum, getSevenLoginNum, getDailyOnlineNum, getOfflineExpNum,
                         getWIFILoginNum, getDownloadNum, getOfficialRewardNum})
        sum += counter().count;
    return sum;
}

int getRewardNumberBak() {
    int sum = getWIFILoginNum().badged;
    // NO_GIFT is ruled out by name, so that it never passes for a countdown that has run out.
    if (info().count_down_delay_ <= 0 && info().count_down_delay_ != GiftClock::NO_GIFT) ++sum;
    for (const auto &[reward, parameters] : info().reward_id_list_) sum += isRipe(reward);
    return sum;
}

OnlineGift getDailyOnlineInfo() {
    // The lowest announced id wins, so the gifts come up in the order of their ids.
    for (int id = data::FIRST_ONLINE_GIFT; id <= data::LAST_ONLINE_GIFT; ++id)
        if (info().reward_id_list_.contains(id)) return {id, firstNumberOf(id)};
    return {};
}

const data::RewardData *getDailyOnlineProp(int id) {
    return id >= data::FIRST_ONLINE_GIFT && id <= data::LAST_ONLINE_GIFT ? data::REWARD_DATA_LIST.find(id) : nullptr;
}

int64_t secondsToOnlineGift(OnlineGift gift) {
    const data::RewardData *row = getDailyOnlineProp(gift.id);
    if (!row) return 0;
    // Started at 1000 with 200 counted, at 1300 the elapsed time is 500. A row of 600 seconds then
    // leaves 100 + 5 = 105; at 600 elapsed the result drops straight from 6 to 0.
    const int64_t elapsed = engine::Engine::get().clock().epochSeconds() - info().start_client_time + gift.counted;
    return elapsed < row->seconds ? row->seconds - elapsed + COUNTDOWN_MARGIN : 0;
}

}  // namespace resmng
