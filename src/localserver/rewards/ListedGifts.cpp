// The gifts that only the list of all rewards shows: two for each day, the members' own, and three for topping up.
#include "app/game/data/RewardLists.h"
#include "localserver/Days.h"
#include "localserver/TopUp.h"
#include "localserver/events/News.h"
#include "localserver/instances/Challenges.h"
#include "native/net/AlertCodes.h"
#include "native/net/Protocol.h"

namespace localserver {
namespace {

constexpr int SALARY = 8, PRACTICE = 9, MEMBERS = 11, TOP_UPS = 873;  // of data::REWARD_DATA_LIST
constexpr int GOLD_A_LEVEL = 500, PERCENT_OF_LEVEL = 5, INGOTS_A_STEP = 20;
// What must have been topped up in all for each step, in rising order; the number of gifts taken
// is the index of the next one.
constexpr int MEMBERS_STEPS = 3, TOP_UP_STEPS[]{1000, 5000, 10'000};
constexpr const char *TOP_UP_GIFTS = "top-up gifts";  // note: so many are taken

struct Offer {
    int step = 0;  // 0: nothing waits
    Rewards rewards = {};
};

std::string takenKey(int id) {
    return "listed gift " + std::to_string(id);
}

Offer topUpOffer(const Player &player) {
    const int taken = player.me.number(TOP_UP_GIFTS);
    // With one gift taken and 6000 topped up, the second threshold of 5000 is met: step 2, with
    // two chests. After three gifts the index would pass the end, so that is asked first.
    if (taken >= std::ssize(TOP_UP_STEPS) || player.me.toppedUp < TOP_UP_STEPS[taken]) return {};
    return {taken + 1, {{"幸运宝箱", taken + 1}}};
}

Offer offerOf(const Player &player, int id) {
    if (id == TOP_UPS) return topUpOffer(player);
    // Holds for the three daily gifts; those for topping up have returned above, as they are
    // counted for good and not by the day.
    if (countToday(player, takenKey(id)) > 0) return {};
    if (id == SALARY) return {1, {{"绑定金币", GOLD_A_LEVEL * player.level}}};
    if (id == PRACTICE && player.level == HIGHEST_LEVEL) return {};
    if (id == PRACTICE) return {1, {{"经验", shareOfLevel(player.level, PERCENT_OF_LEVEL)}}};
    // Reached by MEMBERS alone. Level 0 gives step 0, so nothing waits; level 5 is held at step 3,
    // which is 60 ingots.
    const int step = std::min(vipLevel(player.me), MEMBERS_STEPS);
    return {step, {{"绑定元宝", INGOTS_A_STEP * step}}};
}

// "id,1,step", or "id,0".
template <int id>
News stateText(Player &player) {
    // The state comes from the same offer that claim pays, so what is shown and what is given
    // can't drift apart.
    const int step = offerOf(player, id).step;
    return step > 0 ? joined(",", id, 1, step) : joined(",", id, 0);
}

template <int id>
void claim(Player &player, uint32_t, Text) {
    // Worked out anew at the claim, so a second request finds the first one already counted.
    const Offer offer = offerOf(player, id);
    if (offer.step == 0) return player.alert("没有可领取的奖励");
    // give stands last, since it hands things out; if it or the level refuses, nothing is marked
    // as taken and the offer remains.
    if (!hasLevel(player, data::REWARD_DATA_LIST.find(id)->level) || !give(player, offer.rewards)) return;
    // A top-up step is kept as a number that only rises, the others as a count for today, which
    // frees them again tomorrow.
    if (id == TOP_UPS) {
        player.me.setNumber(TOP_UP_GIFTS, offer.step);
    } else {
        addToday(player, takenKey(id));
    }
    tellNews(player);
}

template <int id>
constexpr Bulletin STATE{"listed gifts", stateText<id>, asAlert<AlertDataCode::REWARD>};

const Bulletins bulletins{STATE<SALARY>, STATE<PRACTICE>, STATE<MEMBERS>, STATE<TOP_UPS>};

const WordAnswers words{
    {NetProtocol::cReqGiftHandle, "getDailySalary", claim<SALARY>},
    {NetProtocol::cReqGiftHandle, "getDailyExp", claim<PRACTICE>},
    {NetProtocol::cReqGiftHandle, "getMemberReward", claim<MEMBERS>},
    {NetProtocol::cReqGiftHandle, "getChargeReward", claim<TOP_UPS>},
};

}  // namespace
}  // namespace localserver
