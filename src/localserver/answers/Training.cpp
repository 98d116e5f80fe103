// The realm of training: who stays there gains experience by the minute, also while he is away.

#include "localserver/Days.h"
#include "localserver/Deeds.h"
#include "localserver/Elixirs.h"
#include "localserver/Growth.h"
#include "localserver/Kept.h"
#include "localserver/PlainReplies.h"
#include "localserver/TopUp.h"
#include "localserver/Townsfolk.h"
#include "localserver/Travel.h"
#include "localserver/world/Map.h"

namespace localserver {
namespace {

// Two answers of the same townsman bring a player into the realm map and stamp the moment, and the
// tick then turns the whole minutes since that stamp into experience. The minutes are counted by
// the day against the limit of the chosen course. When none are left, the tick tells the player
// and brings him to the home map.
constexpr const char *REALM = "xiulian", *MASTER = "修炼导师", *TRAINED = "trained minutes";
constexpr int EXPERIENCE_A_LEVEL = 5;  // each minute

struct Course {
    int minutes, percent;
};
constexpr Course ORDINARY{120, 110}, MEMBERS{240, 120};

struct Training {
    static constexpr const char *KEY = "training";
    bool member = false;
    int paidUntil = 0;  // seconds since 1970
    DATA_FIELDS(member, paidUntil)
};

// Both courses draw on the same count, so 120 minutes of the ordinary one leave a member 240 - 120
// = 120. The floor of 0 is needed when the count is above the limit, as with 200 trained minutes
// against 120.
int minutesLeft(const Player &player, const Course &course) {
    return std::max(course.minutes - countToday(player, TRAINED), 0);
}

void enter(Player &player, bool member) {
    if (member && vipLevel(player.me) == 0) return player.alert("会员秘境只向VIP开放");
    if (minutesLeft(player, member ? MEMBERS : ORDINARY) == 0) return player.alert("今日修炼时间已用完");
    if (!canLearn(player) || !mayTravel(player)) return;
    // Stamped before he is moved, so that no tick finds him in the realm with an old or zero stamp
    // and pays for the time since then.
    kept<Training>(player) = {member, int(calendarOf(player).seconds())};
    bring(player, REALM);
}

void train(Player &player) {
    if (player.map->row.id != REALM) return;
    Training &training = kept<Training>(player);
    const Course &course = training.member ? MEMBERS : ORDINARY;
    int64_t now = calendarOf(player).seconds();
    // A stamp that lies ahead, as after the clock was set back, is pulled to the present.
    // Otherwise the difference would stay negative until the clock had caught up.
    training.paidUntil = int(std::min<int64_t>(training.paidUntil, now));
    // A long absence pays at most what the day still allows: 600 minutes away with 50 left count
    // as 50.
    int minutes = int(std::min<int64_t>((now - training.paidUntil) / 60, minutesLeft(player, course)));
    if (minutes > 0) {
        training.paidUntil = int(now);
        addToday(player, TRAINED, minutes);
        const int aMinute = player.level * EXPERIENCE_A_LEVEL * experienceFactor(player.level);
        player.gainExperience(int(int64_t(aMinute) * minutes * course.percent / 100));
    }
    // Asked again after the minutes were added, so the tick that pays the last one also sends him
    // home.
    if (minutesLeft(player, course) > 0) return;
    player.alert("今日修炼时间已用完");
    bring(player, HOME_MAP);
}

const NpcAnswers answers{
    {MASTER, "mjxl", [](Player &player, const Npc &) { enter(player, false); }},
    {MASTER, "mjxl2", [](Player &player, const Npc &) { enter(player, true); }},
};
const TalkValues values{{"training", [](const Player &player, const std::string &) {
                             return std::to_string(minutesLeft(player, vipLevel(player.me) ? MEMBERS : ORDINARY));
                         }}};
const Ticks ticks{{train}};

}  // namespace
}  // namespace localserver
