/*
 * Keeps a character's god power, which rests on two notes: the level he bought and the points he
 * holds. Tokens, boss kills and rewards add points, while raising the level, medals and the daily
 * fading take them. Each of these ends in change, which writes both notes, has the character
 * recounted if his level moved, and tells the client. The level in force is worked out from both
 * notes by godPowerOf, and addBonus turns its row into fighting values.
 */
#include "localserver/character/GodPower.h"

#include "app/game/data/Bosses.h"
#include "app/game/data/GodPower.h"
#include "app/game/data/SoulProtection.h"
#include "localserver/Bonus.h"
#include "localserver/Days.h"
#include "localserver/Deeds.h"
#include "localserver/Growth.h"
#include "localserver/Rewards.h"
#include "localserver/Talk.h"
#include "localserver/Townsfolk.h"
#include "native/net/AlertCodes.h"
#include "native/net/Protocol.h"

namespace localserver {

namespace {

using namespace NetProtocol;

constexpr std::string_view BOUGHT = "god power", POINTS = "demon points";  // notes
constexpr int TOKEN = 10137, TOKEN_POINTS = 10000, TOKEN_PRICE = 300;
constexpr int SMALL_TOKEN = 19002, SMALL_TOKEN_POINTS = 1000;
constexpr int BOSS_POINTS = 200;
// Level 0 has page 93, and level 4 has page 97.
constexpr int ENVOYS_PAGES = 93;  // the first of them
constexpr int FADING_LEVEL = 65, FADING_PERCENT = 10;

void tell(Player &player) {
    player.data(AlertDataCode::GOD_POWER,
                std::to_string(player.me.number(BOUGHT)) + "," + std::to_string(demonPoints(player.me)));
}

// The old level must be read before the notes are written, or the comparison would find no
// difference. A recount is needed only when the level moves, as addBonus looks at nothing else.
// Points come in 64 bits so that a sum beyond the 32-bit range is cut to the limit instead of
// wrapping round.
void change(Player &player, int bought, int64_t points) {
    int before = godPowerOf(player.me);
    player.me.setNumber(BOUGHT, bought);
    player.me.setNumber(POINTS, int(std::clamp<int64_t>(points, 0, INT32_MAX)));
    if (godPowerOf(player.me) != before) player.recount();
    tell(player);
}

void raise(Player &player, uint32_t, const std::string &rest) {
    int level = numberIn(rest, 0);
    const data::GodPowerLevel *row = data::GODPOWER_DESC.find(level);
    // Only the level right after the bought one can be asked for. A request that doesn't fit gets
    // the present state back, which sets the client's view right.
    if (!row || level != player.me.number(BOUGHT) + 1 || level > data::LAST_BOUGHT_GOD_POWER) return tell(player);
    if (!hasLevel(player, row->need_level)) return;
    if (demonPoints(player.me) < row->need_value) return player.alert("伏魔值不足");
    // Level and price go into one call, so the client never sees the one without the other.
    change(player, level, demonPoints(player.me) - row->need_value);
}

// With the amount as a template argument, each token gets a function of its own in the form that
// the table of item uses takes.
template <int AMOUNT>
bool useToken(Player &player, const Item &) {
    gainDemonPoints(player, AMOUNT);
    player.alert("获得伏魔值" + std::to_string(AMOUNT));
    return true;
}

// Gives the points of a large token at once; no item passes through the bag.
void buyToken(Player &player, uint32_t, const std::string &) {
    if (player.pay(INGOTS, TOKEN_PRICE)) useToken<TOKEN_POINTS>(player, {});
}

// The mighty lose a part of their points each day.
void fade(Player &player) {
    if (player.me.number(BOUGHT) < data::LAST_BOUGHT_GOD_POWER || player.level <= FADING_LEVEL) return;
    // 12345 points lose 1234, rounded down. The product is taken in 64 bits, since ten times a
    // large balance wouldn't fit into 32. The part is never more than the whole, so payDemonPoints
    // doesn't refuse it.
    payDemonPoints(player, int64_t(demonPoints(player.me)) * FADING_PERCENT / 100);
}

void hearOfKill(Player &player, const Deed &deed) {
    // A name found in several rows still earns the points once.
    if (std::ranges::count(data::propBoss.rows(), deed.subject, &data::Boss::name))
        gainDemonPoints(player, BOSS_POINTS);
}

// The last two levels aren't bought: they come and go with the points.
std::string pageOfTheMighty(const Character &me) {
    // There is no next row at the highest level, and the page then has a closing line instead of
    // the next goal.
    const data::GodPowerLevel *next = data::GODPOWER_DESC.find(godPowerOf(me) + 1);
    return talkPage({"你如今是" + data::GODPOWER_DESC.find(godPowerOf(me))->title + "，神力值" +
                         std::to_string(demonPoints(me)) + "。",
                     next ? "神力值满" + std::to_string(next->need_value) + "，" + next->title + "自会降临。"
                          : "天上地下，再没有能教你的了。",
                     "每日消耗" + std::to_string(FADING_PERCENT) + "%的神力值，切莫懈怠。"},
                    {{"获取神力值", "talk", "slz", ""}});
}

// The envoy has a page for each level that he can give.
void sayLevel(Player &player, const Npc &npc) {
    const int level = godPowerOf(player.me);
    // Pages by number serve the levels that are bought. From the last of those on, the text is put
    // together here.
    if (level >= data::LAST_BOUGHT_GOD_POWER) return say(player, npc, pageOfTheMighty(player.me));
    say(player, npc, numberedPage(ENVOYS_PAGES + level, {std::to_string(demonPoints(player.me))}));
}

void raiseAtEnvoy(Player &player, uint32_t envoy, const std::string &level) {
    raise(player, envoy, level);
    // The page is chosen after the attempt, so it shows the new level, or the old one if raise
    // refused.
    if (const Npc *npc = Npc::near(player, envoy)) sayLevel(player, *npc);
}

void addBonus(const Character &me, Bonus &bonus) {
    const data::GodPowerLevel *row = data::GODPOWER_DESC.find(godPowerOf(me));
    // A level without a row adds nothing.
    if (!row) return;
    auto column = [row](int number) { return data::getShenLiAtt(row->id, number); };
    bonus.armour += {column(1), column(2)};
    bonus.magicArmour += {column(3), column(4)};
    bonus.hp += column(5);
    bonus.absorbed += column(6) * PERCENT;
    bonus.power += row->score;
}

const WordAnswers words{
    {cReqGiftHandle, "getgodpowerinfo", [](Player &player, uint32_t, const std::string &) { tell(player); }},
    {cReqGiftHandle, "onTalkjhft", raise},
    {cReqGiftHandle, "buyfumo", buyToken},
    {cReqNPCTalk, "jhft", raiseAtEnvoy},
};
const NpcAnswers talks{{"神力使者", FIRST_PAGE, sayLevel}};
const DeedRows deeds{{deed::KILLED, hearOfKill}};
const ItemUses uses{{.type = TOKEN, .use = useToken<TOKEN_POINTS>},
                    {.type = SMALL_TOKEN, .use = useToken<SMALL_TOKEN_POINTS>}};
// Both words name the same points, so a reward may use either.
const Quantities quantities{{"伏魔值", [](Player &player, int amount) { gainDemonPoints(player, amount); }},
                            {"神力值", [](Player &player, int amount) { gainDemonPoints(player, amount); }}};
const Greetings greetings{{tell}};
const DailyDues dues{{fade}};
const BonusSources bonuses{{addBonus}};

const Commands commands{
    {"godpower", "LEVEL [POINTS]", "sets the god power, 0 to 10, and its points",
     [](Player &player, const Words &words) -> std::string {
         // The level is held to the range that can be bought. The two above it are reached by
         // setting enough points.
         change(player, std::clamp(numberAt(words, 0), 0, data::LAST_BOUGHT_GOD_POWER), numberAt(words, 1));
         return "";
     }},
};

}  // namespace

int godPowerOf(const Character &character) {
    return data::godPowerLevel(character.number(BOUGHT), demonPoints(character));
}

int demonPoints(const Character &character) {
    return character.number(POINTS);
}

void gainDemonPoints(Player &player, int64_t amount) {
    // A negative amount takes points away, which is how payDemonPoints charges. The bought level
    // is passed on unchanged.
    change(player, player.me.number(BOUGHT), demonPoints(player.me) + amount);
}

bool payDemonPoints(Player &player, int64_t amount) {
    // Paying the exact balance is allowed and leaves 0.
    if (amount > demonPoints(player.me)) {
        player.alert("伏魔值不足");
        return false;
    }
    gainDemonPoints(player, -amount);
    return true;
}

}  // namespace localserver
