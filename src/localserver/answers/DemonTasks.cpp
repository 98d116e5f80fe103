// The two daily hunts: accept one, kill its monsters, take the reward, or pay for more of it.

#include "localserver/Days.h"
#include "localserver/Deeds.h"
#include "localserver/Kept.h"
#include "localserver/Talk.h"
#include "localserver/TaskNews.h"
#include "localserver/TopUp.h"
#include "localserver/Townsfolk.h"
#include "localserver/Travel.h"
#include "localserver/instances/Challenges.h"
#include "localserver/world/Npc.h"
#include "localserver/world/World.h"
#include "native/net/Protocol.h"

namespace localserver {
namespace {

// Runs two daily hunts as small state machines, from OFFERED through ACCEPTED to DONE and back,
// with the state kept for each character. Taps in the challenge window reach choose, which acts
// only if the tapped state is still the current one, while kills reach countKill through the deed
// table. Both then send the task line and the window record afresh. The hunter's talk page and the
// greeting only read the same state. Day counters, kept apart from the hunts, limit the accepts
// and set their price.
enum State { OFFERED = 1, ACCEPTED = 2, DONE = 3 };
enum Button { TASK_BUTTON = 1, REWARD_BUTTON = 2 };

constexpr int MOST_BOUGHT = 5, ACCEPT_PRICE = 50, TRIPLE_PRICE = 50, DOUBLE_PRICE = 20;  // ingots
constexpr int FIRST_SCROLL = 10281;  // one more task; there is a scroll for each kind
constexpr const char *HUNTER = "猎魔人";
// Neither key names a kind, unlike the counters for accepts and scrolls. That works as long as a
// single row of KINDS has sellsMore.
constexpr const char *BOUGHT = "demon tasks bought", *TRIPLED = "demon task tripled";

// What sets one hunt apart. forMembers points to the field of the membership level that holds the
// extra accepts a day, and sellsMore opens bought accepts, the paid double reward and the free
// first triple.
struct HuntKind {
    int type, recordSub, task;
    const char *name;
    int level, aDay, kills;
    int data::VipLevel::*forMembers;
    const char *points, *prize;
    bool sellsMore;
};
// The position of a row is also its index in the kept Hunts and its offset from FIRST_SCROLL, so a
// new order would hand characters each other's hunts and swap the scrolls.
constexpr HuntKind KINDS[]{
    {7, 1, 241, "降妖伏魔", 30, 5, 10, &data::VipLevel::fumo, "伏魔值", "斩妖令", true},
    {8, 11, 242, "神威灭魔", 40, 3, 20, &data::VipLevel::zhumo, "伏魔值", "进阶石", false},
};

// A default Hunt is an offered one, so assigning {} puts a hunt back to its start. The monster is
// kept by its id, which countKill and goHunting compare.
struct Hunt {
    int state = OFFERED, killed = 0;
    std::string monster;
    DATA_FIELDS(state, killed, monster)
};
struct Hunts {
    static constexpr const char *KEY = "demon tasks";
    std::array<Hunt, std::size(KINDS)> hunts;
    DATA_FIELDS(hunts)
};

// The index comes from the address of the row, so kind must be an element of KINDS itself and
// never a copy.
Hunt &huntOf(const Player &player, const HuntKind &kind) {
    return kept<Hunts>(player).hunts[size_t(&kind - KINDS)];
}

std::string scrollsOf(const HuntKind &kind) {
    return std::string(kind.name) + " scrolls";
}

// With 5 a day, 2 for membership, 1 scroll read and 6 accepted, 5 + 3 - 6 leaves 2. The floor of 0
// covers a membership bonus that shrinks after the accepts were used.
int acceptsLeft(const Player &player, const HuntKind &kind) {
    int more = vipOf(player.me).*kind.forMembers + countToday(player, scrollsOf(kind));
    return std::max(kind.aDay + more - countToday(player, kind.name), 0);
}

// Rises with each purchase of the day: 50, 100, 150, 200, and 250 for the fifth and last.
int acceptPrice(const Player &player) {
    return ACCEPT_PRICE * (1 + countToday(player, BOUGHT));
}

bool tripleIsFree(const Player &player, const HuntKind &kind) {
    return kind.sellsMore && !countToday(player, TRIPLED);
}

// The first hunt gives 10 * 10 = 100 points and 5 prizes at factor 1, or 300 and 15 at factor 3.
// The second starts from 200 points, as it asks for 20 kills.
Rewards rewardsFor(const HuntKind &kind, int factor) {
    return {{kind.points, 10 * kind.kills * factor}, {kind.prize, 5 * factor}};
}

// The strongest ordinary monster below the character's level, and where it lives.
struct Quarry {
    const MapRow *map = nullptr;
    const SpawnRow *spawn = nullptr;
};
// Goes through every spawn of every map and keeps the highest level that wanted lets through.
// Between equal levels the first one found stays, so a search for a single monster id always ends
// at the same spawn. If nothing fits, both pointers stay null.
template <class Wanted>
Quarry findQuarry(Wanted wanted) {
    Quarry best;
    int level = 0;
    for (const MapRow &map : maps) {
        for (const SpawnRow &spawn : map.spawns) {
            const MonsterRow &monster = *monsters.find(spawn.monster);
            if (monster.level <= level || !wanted(monster)) continue;
            best = {&map, &spawn};
            level = monster.level;
        }
    }
    return best;
}

// --- what the client is told

std::string goalOf(const Hunt &hunt, const HuntKind &kind) {
    return "消灭" + hunt.monster + ": " + joined("/", hunt.killed, kind.kills);
}

void tellProgress(Player &player, const HuntKind &kind) {
    const Hunt &hunt = huntOf(player, kind);
    // An offered hunt has no task line. This also clears the line after a reward, since finish has
    // put the state back to OFFERED by then.
    if (hunt.state == OFFERED) return dropTask(player, kind.task);
    World &world = player.map->world;
    bool done = hunt.state == DONE;
    tellTask(player, {.id = kind.task,
                      .kind = "日常",
                      .title = kind.name,
                      .goal = done ? std::string("回复") + HUNTER + "(" + kind.name + ")" : goalOf(hunt, kind),
                      .stand = done ? TaskStand::Done : TaskStand::UnderWay,
                      .state = hunt.state,
                      .action = done ? wayToTownsman(world, HUNTER) : wayToMonster(world, hunt.monster)});
}

// Fields are parted by "##", and name and count within a reward by "@@". The rewards shown are
// those of factor 1. The price is that of the reward button in the current state: 20 for doubling
// a finished hunt, otherwise 50 for the triple.
void tellRecord(Player &player, const HuntKind &kind) {
    const Hunt &hunt = huntOf(player, kind);
    Rewards rewards = rewardsFor(kind, 1);
    std::string record =
        joined("##", std::string(kind.name) + "·每日悬赏", acceptsLeft(player, kind), hunt.state,
               joined("@@", rewards[0].name, rewards[0].count), joined("@@", rewards[1].name, rewards[1].count),
               std::to_string(hunt.state == DONE ? DOUBLE_PRICE : TRIPLE_PRICE) + "元宝", goalOf(hunt, kind));
    if (kind.sellsMore) {
        record += "##" + joined("##", countToday(player, BOUGHT), acceptPrice(player));
        // The flag is the reverse of tripleIsFree: it turns true once today's free triple has been
        // used.
        player.sendScript(scriptmsg::s2c_isFristTime_fm, !tripleIsFree(player, kind));
    }
    player.sendScript(scriptmsg::s2c_challenge, kind.type, kind.recordSub, record);
}

// --- the choices

bool takeAccept(Player &player, const HuntKind &kind, bool mayBuy) {
    int left = acceptsLeft(player, kind);
    // Accepts that are left go first, even when the tap asks to buy. A bought one counts under
    // BOUGHT alone, so it doesn't use up the daily number.
    if (left > 0 || !mayBuy) return hasTriesLeft(player, left) && addToday(player, kind.name);
    // The order matters: the limit is tested before ingots are taken, and the purchase is counted
    // only once it is paid.
    return hasTriesLeft(player, MOST_BOUGHT - countToday(player, BOUGHT)) && player.pay(INGOTS, acceptPrice(player)) &&
           addToday(player, BOUGHT);
}

void accept(Player &player, const HuntKind &kind, bool mayBuy) {
    // The level comes first, so that a character who is too low loses neither an accept nor
    // ingots.
    if (!hasLevel(player, kind.level) || !takeAccept(player, kind, mayBuy)) return;
    Quarry quarry = findQuarry([&](const MonsterRow &one) { return one.strength == 1 && one.level < player.level; });
    huntOf(player, kind) = {ACCEPTED, 0, quarry.spawn->monster};
    did(player, deed::ENTERED_CHALLENGE, 1, kind.name);
}

void goHunting(Player &player, const Hunt &hunt) {
    Quarry quarry = findQuarry([&hunt](const MonsterRow &one) { return one.id == hunt.monster; });
    // No map has a spawn of the kept monster, so there is nowhere to go and the hunt stays as it
    // is.
    if (!quarry.map) return;
    travel(player, quarry.map->id, player.map->world.map(quarry.map->id).ground.at(quarry.spawn->at), hunt.monster);
}

bool finish(Player &player, const HuntKind &kind, int factor, int price) {
    Rewards rewards = rewardsFor(kind, factor);
    // Room is tested before payment, so a full bag costs no ingots. On either failure the hunt
    // keeps its state and can be finished later.
    if (!hasRoomFor(player, rewards) || (price && !player.pay(INGOTS, price))) return false;
    huntOf(player, kind) = {};
    give(player, rewards);
    did(player, deed::WON_CHALLENGE, 1, kind.name);
    return true;
}

void finishAtOnce(Player &player, const HuntKind &kind) {
    // The price is settled before finish runs, and the free triple is marked as used only after
    // success. A full bag therefore doesn't waste it. The second hunt has no free triple and costs
    // 50 each time.
    if (finish(player, kind, 3, tripleIsFree(player, kind) ? 0 : TRIPLE_PRICE) && kind.sellsMore)
        addToday(player, TRIPLED);
}

// "state##button##kind". The state is the one that the client shows: a second tap on an old record does nothing.
void choose(Player &player, const HuntKind &kind, Text text) {
    std::vector<int> choice = numbersIn(text);
    // Fills up a short message with zeros and cuts a long one, so the three reads below stay in
    // range.
    choice.resize(3);
    const Hunt &hunt = huntOf(player, kind);
    // A copy, because hunt refers to the kept state, which accept and finish change. Tested
    // directly, a hunt accepted by this tap would pass for ACCEPTED on the next line and send the
    // character travelling at once. 0 matches no state, so an outdated tap only gets the fresh
    // record.
    int state = choice[0] == hunt.state ? hunt.state : 0;
    // Any button number other than 1 counts as the reward button, and a third number of 2 asks to
    // buy an accept.
    bool taskButton = choice[1] == TASK_BUTTON, mayBuy = kind.sellsMore && choice[2] == 2;
    if (state == OFFERED && taskButton) accept(player, kind, mayBuy);
    if (state == ACCEPTED) taskButton ? goHunting(player, hunt) : finishAtOnce(player, kind);
    if (state == DONE && taskButton) finish(player, kind, 1, 0);
    if (state == DONE && !taskButton && kind.sellsMore) finish(player, kind, 2, DOUBLE_PRICE);
    tellProgress(player, kind);
    tellRecord(player, kind);
}

void countKill(Player &player, const Deed &kill) {
    for (const HuntKind &kind : KINDS) {
        Hunt &hunt = huntOf(player, kind);
        // No break after a match: when both hunts want the same monster, one kill counts for both.
        if (hunt.state != ACCEPTED || hunt.monster != kill.subject) continue;
        if (++hunt.killed >= kind.kills) hunt.state = DONE;
        tellProgress(player, kind);
        tellRecord(player, kind);
    }
}

void greet(Player &player) {
    for (const HuntKind &kind : KINDS)
        if (huntOf(player, kind).state != OFFERED) tellProgress(player, kind);
}

// His buttons say how each hunt stands.
void showHunts(Player &player, const Npc &hunter) {
    // A copy, since the text below is this character's own and the row belongs to the townsman.
    std::vector<TalkButton> buttons = hunter.row.buttons;
    for (const HuntKind &kind : KINDS) {
        const Hunt &hunt = huntOf(player, kind);
        // Found by the exact name of the hunt, so the button's text in the row must equal the name
        // in KINDS. Otherwise it goes without its count, such as "(3/10)".
        const auto button = std::ranges::find(buttons, kind.name, &TalkButton::text);
        if (button == buttons.end() || hunt.state == OFFERED) continue;
        button->text += hunt.state == DONE ? "(可领奖)" : "(" + joined("/", hunt.killed, kind.kills) + ")";
    }
    say(player, hunter, talkPage(hunter.row.lines, buttons));
}

const ChallengeAnswers challenges{
    {7, 1, [](Player &player, Text) { tellRecord(player, KINDS[0]); }},
    {7, 2, [](Player &player, Text text) { choose(player, KINDS[0], text); }},
    {8, 1, [](Player &player, Text) { tellRecord(player, KINDS[1]); }},
    {8, 2, [](Player &player, Text text) { choose(player, KINDS[1], text); }},
};

bool readScroll(Player &player, const Item &scroll) {
    // 10281 gives row 0 and 10282 row 1, the two types for which uses registers this function.
    const HuntKind &kind = KINDS[scroll.type - FIRST_SCROLL];
    addToday(player, scrollsOf(kind));
    player.alert(std::string("今日可多接领一次") + kind.name + "任务");
    return true;
}

const NpcAnswers talks{
    {HUNTER, FIRST_PAGE, showHunts},
    {HUNTER, "fumo", [](Player &player, const Npc &) { openChallengeWindow(player, KINDS[0].type); }},
    {HUNTER, "miemo", [](Player &player, const Npc &) { openChallengeWindow(player, KINDS[1].type); }},
};

const DeedRows deeds{{deed::KILLED, countKill}};
const Greetings greetings{{greet}};
const ItemUses uses{{.type = FIRST_SCROLL, .use = readScroll}, {.type = FIRST_SCROLL + 1, .use = readScroll}};

const Commands commands{
    {"hunted", "", "the character has killed what its demon tasks ask for",
     [](Player &player, const Words &) -> std::string {
         // Feeds each accepted hunt its own monster until countKill sets it to DONE, which ends
         // the loop. If both want the same monster, the first ten kills also count for the second
         // hunt and its own loop adds the rest.
         for (const HuntKind &kind : KINDS)
             while (huntOf(player, kind).state == ACCEPTED)
                 countKill(player, {.subject = huntOf(player, kind).monster});
         return "";
     }},
};

}  // namespace
}  // namespace localserver
