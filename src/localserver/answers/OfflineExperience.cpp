// Experience gathers while a character is away. Members claim it twice or three times over.

#include "app/game/data/RewardLists.h"
#include "localserver/Days.h"
#include "localserver/Deeds.h"
#include "localserver/Kept.h"
#include "localserver/TopUp.h"
#include "localserver/instances/Challenges.h"
#include "native/net/AlertCodes.h"
#include "native/net/Protocol.h"

namespace localserver {
namespace {

// Turns the minutes a character was away into experience he can collect. While he plays, ticks and
// the farewell stamp the present minute; the next greeting adds the gap since that stamp to the
// stored minutes, up to a cap. The client is then told the minutes and the worth of one share,
// which is worked out from the present level. A claim pays one to three shares, as the VIP level
// allows, and empties the store.
constexpr int REWARD_ID = data::OFFLINE_REWARD_ID;
constexpr int MOST_MINUTES = 48 * 60;
constexpr int PERCENT_AN_HOUR = 3;        // of what the next level needs
constexpr int VIP_FOR_SHARES[]{0, 1, 5};  // one, two, three

struct Absence {
    static constexpr const char *KEY = "absence";
    int leftAt = 0;  // minutes since 1970; while he plays, the present one: the server may be killed
    int minutes = 0;
    DATA_FIELDS(leftAt, minutes)
};

int minuteNow(const Player &player) {
    return int(calendarOf(player).seconds() / 60);
}

// The share for an hour times the minutes over 60, so 90 minutes give one and a half hours' worth.
// Multiplying in 64 bits before dividing keeps part hours and avoids an overflow.
int shareOf(const Player &player) {
    if (player.level == HIGHEST_LEVEL) return 0;
    return int(int64_t(shareOfLevel(player.level, PERCENT_AN_HOUR)) * kept<Absence>(player).minutes / 60);
}

// "id,1,minutes,minutes that can still gather,experience of a share", or "id,0".
void tell(Player &player) {
    const int minutes = kept<Absence>(player).minutes;
    const int share = shareOf(player);
    player.data(AlertDataCode::REWARD, share > 0 ? joined(",", REWARD_ID, 1, minutes, MOST_MINUTES - minutes, share)
                                                 : joined(",", REWARD_ID, 0));
}

// A negative gap, as after a clock set back, counts as none. The sum is capped: 2800 stored
// minutes and 200 new ones make 2880.
void gather(Player &player, int64_t minutes) {
    Absence &absence = kept<Absence>(player);
    absence.minutes = int(std::min<int64_t>(absence.minutes + std::max<int64_t>(minutes, 0), MOST_MINUTES));
    if (absence.minutes > 0) tell(player);
}

void noteTime(Player &player) {
    kept<Absence>(player).leftAt = minuteNow(player);
}

void welcomeBack(Player &player) {
    // The new stamp replaces the old one in the same step, so no absence is counted twice. Without
    // a stamp, 0, nothing is gathered; otherwise all the minutes since 1970 would count.
    const int leftAt = std::exchange(kept<Absence>(player).leftAt, minuteNow(player));
    gather(player, leftAt ? int64_t(minuteNow(player)) - leftAt : 0);
}

void claim(Player &player, uint32_t, Text rest) {
    const int shares = numberIn(rest), share = shareOf(player);
    // The bounds also guard the index into VIP_FOR_SHARES: three shares read its last entry and
    // need VIP 5.
    if (share == 0 || shares < 1 || shares > std::ssize(VIP_FOR_SHARES)) return player.alert("没有经验可以领取");
    const int needed = VIP_FOR_SHARES[shares - 1];
    if (vipLevel(player.me) < needed) return player.alert("需要VIP" + std::to_string(needed) + "才能领取");
    // The share was worked out above, while the minutes still stood.
    kept<Absence>(player).minutes = 0;
    tell(player);
    player.gainExperience(share * shares);
}

// A share grows with the level.
void tellNewShare(Player &player, const Deed &) {
    if (kept<Absence>(player).minutes > 0) tell(player);
}

const Greetings greetings{{welcomeBack}};
const Ticks ticks{{noteTime}};
const Farewells farewells{{noteTime}};
const DeedRows deeds{{deed::REACHED_LEVEL, tellNewShare}};
const WordAnswers words{{NetProtocol::cReqGiftHandle, "getExpOffLine", claim}};

const Commands commands{
    {"offline", "MINUTES", "as if the character had been away for so long",
     [](Player &player, const Words &words) -> std::string {
         gather(player, numberAt(words, 0, 60));
         return "";
     }},
};

}  // namespace
}  // namespace localserver
