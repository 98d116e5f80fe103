// Wine at the bonfire: bought, and drunk in sips that bring experience while one stays near.

#include "localserver/Days.h"
#include "localserver/Deeds.h"
#include "localserver/Elixirs.h"
#include "localserver/Kept.h"
#include "localserver/Townsfolk.h"
#include "localserver/events/Activities.h"
#include "localserver/events/ActivityRecord.h"
#include "localserver/instances/Challenges.h"
#include "localserver/world/Npc.h"
#include "native/net/AlertCodes.h"
#include "native/net/Protocol.h"

namespace localserver {
namespace {

// Sells wine and turns it into experience by the fire. buy puts bottles in the bag, pour makes one
// bottle into sips in the player's Cup, and drink, run as a tick, measures the time of each sip
// and pays for it. The Cup is what these steps share, and greet tells its sips to the player as
// well. The day's count of bottles limits pouring and is shown among the activity fields.
constexpr const char *KEEPER = "篝火使者";
constexpr int WINES[]{10139, 10284, 10285, 10286};  // each is twice as strong as the one before
constexpr int HIGHEST_COUNTED_LEVEL = 80;
constexpr int PRICE = 10, BOTTLES_A_DAY = 6, SIPS = 60, SIP_TIME = 3, WARMTH = 10;
constexpr const char *BOTTLES = "bonfire bottles", *TREAT = "bonfire treat";

struct Cup {
    static constexpr const char *KEY = "bonfire";
    int grade = 0, sips = 0;  // that are left
    int secondsOfSip = 0;     // 0: not drinking now
    DATA_FIELDS(grade, sips)
};

int gradeOf(int typeId) {
    // The place in WINES is the grade, so the order of that array matters. An unknown type would
    // give 4, one past the last grade; pour is registered for these four types alone.
    return int(std::find(std::begin(WINES), std::end(WINES), typeId) - WINES);
}

bool isAtFire(const Player &player) {
    return player.alive() && isRunning(player, data::Activity::BONFIRE) &&
           player.map->nearest<Npc>(player.tile, WARMTH, [](Npc &npc) { return npc.name == KEEPER; });
}

int experienceOfSip(int level, int grade) {
    int counted = std::min(level, HIGHEST_COUNTED_LEVEL);
    // The division comes last, so rounding happens once. Level 50 gets 2500 * 64 / 60 = 2666 at
    // grade 0 and 5333 at grade 1. The cap on the level also keeps the product well within an int.
    return (counted * counted * 64 << grade) / 60;
}

// A sip takes three ticks. The first finds 0, announces the sip and leaves 1; the next two raise
// it to 3; the one after pays, sets 0 and at once begins the next sip.
void drink(Player &player) {
    Cup &cup = kept<Cup>(player);
    if (!cup.sips) return;
    if (!isAtFire(player)) {
        // The exchange lets the break be told once, not at every tick away from the fire. The sip
        // that was begun is lost, but it still counts among those left.
        if (std::exchange(cup.secondsOfSip, 0)) player.data(AlertDataCode::DRINKING_BROKEN, "");
        return;
    }
    if (cup.secondsOfSip == SIP_TIME) {
        cup.secondsOfSip = 0;
        player.gainExperience(experienceOfSip(player.level, cup.grade));
        player.data(AlertDataCode::BONFIRE, std::to_string(--cup.sips));
    }
    if (cup.sips && cup.secondsOfSip++ == 0)
        player.data(AlertDataCode::DRINKING, joined(",", cup.sips, SIP_TIME * 1000));
}

bool pour(Player &player, const Item &bottle) {
    if (!admits(player, data::Activity::BONFIRE)) return false;
    Cup &cup = kept<Cup>(player);
    // The cup has one grade for all its sips, so another wine must wait until it is empty. The
    // same wine adds up: 20 sips left and a new bottle make 80.
    const char *refusal = !isAtFire(player)                               ? "请到篝火旁饮酒"
                          : cup.sips && cup.grade != gradeOf(bottle.type) ? "请先喝完杯中的酒"
                          : countToday(player, BOTTLES) >= BOTTLES_A_DAY  ? "今天已经喝得够多了"
                                                                          : nullptr;
    if (refusal) player.alert(refusal);
    if (refusal) return false;
    // Has to be read before addToday raises the count.
    const bool isFirst = countToday(player, BOTTLES) == 0;  // it brings activity points, too
    if (!isFirst && !canLearn(player)) return false;
    addToday(player, BOTTLES);
    cup.grade = gradeOf(bottle.type);
    cup.sips += SIPS;
    player.data(AlertDataCode::BONFIRE, std::to_string(cup.sips));
    did(player, deed::ENTERED_CHALLENGE, 1, "篝火");
    return true;
}

// Bound ingots go first.
void buy(Player &player, int count, int, Text) {
    if (count < 1 || !player.bag.hasRoomFor(WINES[0], count)) return;
    // Three bottles cost 30; with 20 bound ingots, 10 plain ones are needed. The plain part is
    // paid first because it can fail, and then nothing has been taken yet. The bound part is never
    // more than he holds.
    int64_t price = int64_t(count) * PRICE, bound = std::min<int64_t>(price, player.me.boundIngots);
    if (price > bound && !player.pay(INGOTS, price - bound)) return;
    if (bound) player.pay(BOUND_INGOTS, bound);
    player.bag.add(WINES[0], count);
}

const ScriptAnswers scripts{{scriptmsg::c2s_buy_dukangjiu, buy}};
const ItemUses uses{
    {.type = WINES[0], .use = pour},
    {.type = WINES[1], .use = pour},
    {.type = WINES[2], .use = pour},
    {.type = WINES[3], .use = pour},
};
// The feast's guests are treated once a day.
void greet(Player &player, const Npc &keeper) {
    const data::Activity &feast = *data::propActivity.find(data::Activity::BONFIRE);
    const bool isGuest = secondsUntil(player, feast) == 0 && feast.isFor(player.level, rebirthsOf(player.me));
    // addToday gives the new count, so 1 means the first visit of the day. It is asked last, so
    // that a visit outside the feast doesn't use up the treat.
    if (isGuest && addToday(player, TREAT) == 1) giveSurely(player, prizesOf(data::Activity::BONFIRE));
    say(player, keeper, joined(",", 1000011, kept<Cup>(player).sips));
}

const NpcAnswers talks{{KEEPER, FIRST_PAGE, greet}};
const ActivityFields fields{
    {activity::BOTTLES_DRUNK, [](Player &player) { return std::to_string(countToday(player, BOTTLES)); }},
};
const Ticks ticks{{drink}};

}  // namespace
}  // namespace localserver
