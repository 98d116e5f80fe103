/*
 * Works out the numbers behind the red dots of the shops from the client state, without asking the
 * server. The table ties three of them to their panels; the other functions are there for callers
 * elsewhere. State that hasn't arrived counts as nothing waiting.
 */
#include "app/game/panel/shops/ShopDots.h"

#include "app/game/data/Lotteries.h"
#include "app/game/model/ChanceState.h"
#include "app/game/model/OpenTimes.h"
#include "app/game/model/UserDataInfo.h"
#include "app/resmng/PanelKeys.h"
#include "app/ui/RedDots.h"
#include "app/ui/RewardRow.h"
#include "native/role/GameRole.h"

namespace resmng {

namespace {

constexpr int FIRST_CARD_THAT_CLEARS = 2;

int waitingOnCard() {
    if (info().current_card_type < 1) return 0;
    bool clears = info().current_card_type >= FIRST_CARD_THAT_CLEARS && info().have_clean_pk_times > 0;
    // Adds up yes-or-no answers: a card of type 2 with the gift untaken, the buff taken and a
    // clearing left gives 1 + 0 + 1 = 2.
    return (info().gift_already_get <= 0) + (info().buff_already_get <= 0) + clears;
}

int hasFreeTreasureDraw() {
    const std::optional<XunbaoTimers> &timers = stateOf<TreasureHuntState>().xunbaoTimers;
    if (!timers) return 0;
    // Gives 1 or 0, not the number of draws. The draw for bound coins needs both an expired timer
    // and a free turn left today; the other needs just its timer.
    return (timers->bindCoinLeft <= 0 && timers->bindFreeTime < data::bindCoinXBMaxFreeTm) || timers->coinLeft <= 0;
}

const RedDot rows[]{
    {VIP_INFO, [] { return getVipNum().count; }},
    {QIBAO, getQibaoNum},
    {TREASURE_INFO, hasFreeTreasureDraw},
};

}  // namespace

VipNum getVipNum() {
    const std::vector<int> &states = info().vip_reward_getinfo;
    // Holds back the card's share as well, so the dot doesn't show half a count before the level
    // states are known.
    if (states.empty()) return {};
    int levels = int(std::count(states.begin(), states.end(), int(ui::RewardState::Claimable)));
    int card = waitingOnCard();
    return {levels + card, card > 0, levels > 0};
}

bool getFirstChargeStatus() {
    return role().mVFirstCharge <= 0 && role().mVCoinAccu >= 1;
}

int getDailyFirstChargeNum() {
    const auto [claimable, done] = info().daily_reward_info;
    // Tells whether something waits, not how much: a value of 3 gives 1.
    return claimable > 0;
}

int getQibaoNum() {
    const std::optional<QbgInfo> &board = stateOf<DiceBoardState>().qbgInfo_;
    return board ? board->free : 0;
}

int getTigerNum() {
    const std::optional<TigerInfo> &tigers = stateOf<TigerState>().tigerInfo_;
    return tigers && data::isTigerOpen(todayAsNumber()) ? tigers->tTimes : 0;
}

}  // namespace resmng
