// The four gifts of each day for time spent online. The time for one begins when the one before it is claimed.
#include "app/game/data/RewardLists.h"
#include "localserver/Days.h"
#include "localserver/Deeds.h"
#include "localserver/Rewards.h"
#include "native/net/AlertCodes.h"
#include "native/net/Protocol.h"

namespace localserver {
namespace {

// Keys of two counts kept for today: how many gifts were claimed, and the seconds gathered towards
// the next one.
constexpr const char *CLAIMED = "online gifts", *SECONDS = "online gift seconds";
constexpr int LENIENCE = 5;  // seconds by which the client's clock may be ahead

// Counts up with the claims: the first id when nothing was claimed today, one past
// LAST_ONLINE_GIFT when all were. Test for that end before the row is used.
int nextGift(const Player &player) {
    return data::FIRST_ONLINE_GIFT + countToday(player, CLAIMED);
}

// Those that are gone come first.
void tellGifts(Player &player) {
    const int next = nextGift(player);
    for (int id = data::FIRST_ONLINE_GIFT; id <= data::LAST_ONLINE_GIFT; ++id)
        if (id != next) player.data(AlertDataCode::REWARD, std::to_string(id) + ",0");
    if (next > data::LAST_ONLINE_GIFT) return;
    player.data(AlertDataCode::REWARD, std::to_string(next) + ",1," + std::to_string(countToday(player, SECONDS)));
}

bool isEarned(const Player &player, const data::RewardData &gift) {
    // A gift of 300 seconds is earned from 295 counted seconds on.
    return countToday(player, SECONDS) + LENIENCE >= gift.seconds;
}

void noteClaim(Player &player) {
    addToday(player, CLAIMED);
    // Seconds beyond the need aren't carried over to the next gift.
    setToday(player, SECONDS, 0);
}

void claim(Player &player, std::optional<int> minutes) {
    if (nextGift(player) > data::LAST_ONLINE_GIFT) return player.alert("今日的在线奖励已领完");
    const data::RewardData &gift = *data::REWARD_DATA_LIST.find(nextGift(player));
    // Without a number, as when the countdown ends, whichever gift is next is meant. With one, it
    // must fit that gift: 300 seconds are asked for as 5.
    if (minutes && *minutes != gift.seconds / 60) return player.alert("没有这份在线奖励");
    if (!isEarned(player, gift)) {
        player.alert("时间还未到");
        // Sends the seconds counted here once more, so that the client can set its countdown by
        // them.
        return tellGifts(player);
    }
    // When the giving fails, nothing is noted, and the gift can still be claimed.
    if (!give(player, rewardsOf(gift.items))) return;
    noteClaim(player);
    tellGifts(player);
}

Rewards takeUnclaimed(Player &player) {
    const data::RewardData *gift = data::REWARD_DATA_LIST.find(nextGift(player));
    // The id is tested before the row is read, since past the last gift there may be no row to
    // point to.
    if (nextGift(player) > data::LAST_ONLINE_GIFT || !isEarned(player, *gift)) return {};
    // The claim is noted here although the rewards are only returned: the caller has to hand them
    // over.
    noteClaim(player);
    return rewardsOf(gift->items);
}

const Greetings greetings{{tellGifts}};
const NewDays days{{tellGifts}};
const Leftovers leftovers{{takeUnclaimed}};
const Ticks ticks{{[](Player &player) { addToday(player, SECONDS); }}};

const WordAnswers words{
    {NetProtocol::cReqGiftHandle, "cxzx",
     [](Player &player, uint32_t, const std::string &rest) { claim(player, numberIn(rest)); }},
};
const Answers rows{{NetProtocol::cCountDownFinish, [](Player &player, Packet &) { claim(player, std::nullopt); }}};

const Commands commands{
    {"online", "SECONDS", "so many are counted towards the next online gift",
     [](Player &player, const Words &words) -> std::string {
         // Less than 0 becomes 0, and more than a day's seconds become a day.
         setToday(player, SECONDS, std::clamp(numberAt(words, 0), 0, Calendar::SECONDS_A_DAY));
         tellGifts(player);
         return "";
     }},
};

}  // namespace
}  // namespace localserver
