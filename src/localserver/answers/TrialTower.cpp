// The trial tower: five waves for a token, a settlement after them, and a shop for the points.

#include "app/game/data/PropItem.h"
#include "localserver/Days.h"
#include "localserver/Deeds.h"
#include "localserver/Growth.h"
#include "localserver/Kept.h"
#include "localserver/Townsfolk.h"
#include "localserver/instances/Challenges.h"
#include "localserver/instances/Entries.h"
#include "localserver/world/World.h"
#include "native/net/Protocol.h"
#include "native/shared/SharedValues.h"
#include "native/shared/TowerHeights.h"

namespace localserver {
namespace {

using namespace scriptmsg;
using resmng::LAST_WAVE, resmng::WAVES_A_FLOOR;

// A token pays for a run that starts at the end of a floor already reached, and each cleared wave
// brings points and a drawn card. Every fifth wave ends in a settlement, whose cards wait until
// the player goes on for another token or leaves; until then he may reroll them for ingots. Cards
// of a run that is over are stored by the tick. The lobby, the shop, the tick and the run all work
// on the same kept record, so what one of them changes the others see at once.
constexpr int TRIAL_TOWER = 3, LEVEL = 45;
constexpr std::string_view ROW = "trial tower";
constexpr int WAVES_A_STRETCH = 5, COUNT_IN = 8;  // the second in seconds
constexpr int MOST_TOKENS = 40, TOKENS_A_DAY = 10, TOKEN_PRICE = 20, REROLL_PRICE = 20, TOKEN_ITEM = 10484;
constexpr int STONE = 10415, ORE = 10449, FIRST_WAVE_WITH_ORE = 21;
constexpr const char *CARDS[]{"进阶石",   "低级祈灵玉", "高级祈灵玉", "三品玄晶",
                              "四品玄晶", "魂石(10)",   "魔石",       "经验丹"};
enum TimeNews { ENTERED = 0, NEXT_WAVE = 1, NEW_TIME = 2 };
enum Result { PASSED = 0, LOST = 1 };

// These belong to the player and not to the run, because a settlement and its cards outlast the
// instance. Prizes move from drawn to cards at a settlement and from cards into the tower store.
// Cards that are not empty are the mark of an unanswered settlement.
struct Trials {
    static constexpr const char *KEY = "trial tower";
    int tokens = 0, best = 0, points = 0;
    std::vector<int> cards = {};  // type ids; of a settlement that the player has not answered
    int surePrize = ORE;          // comes with them
    int rerolls = 0;
    // The run that is paid for: the waves behind him, and what they have brought since the floor and the stretch began.
    int waves = 0, floorPoints = 0;
    std::vector<int> drawn = {};
    DATA_FIELDS(tokens, best, points, cards, surePrize, rerolls, waves, floorPoints, drawn)
};

// The token is gone as soon as this returns true, so callers ask it last, after the checks that
// may still refuse.
bool takeToken(Player &player) {
    int &tokens = kept<Trials>(player).tokens;
    if (tokens <= 0) {
        player.alert("试练令牌不足");
        return false;
    }
    --tokens;
    return true;
}

// For the prizes of so many stretches.
bool hasRoom(Player &player, int stretches) {
    // A stretch needs 5 + 1 = 6 cells, for its cards and the sure prize. Going on asks for two
    // stretches, 12 cells, because the waiting settlement is stored first and the next one must
    // still fit.
    bool has = player.bag.freeCells(Store::Tower) >= stretches * (WAVES_A_STRETCH + 1);
    if (!has) player.alert("试炼仓库空间不足，请先清理");
    return has;
}

void storePrizes(Player &player) {
    Trials &trials = kept<Trials>(player);
    if (trials.cards.empty()) return;
    Rewards prizes{trials.cards.begin(), trials.cards.end()};
    prizes.emplace_back(trials.surePrize);
    // The cards are forgotten only when the gift succeeded. After a refusal they stay and can be
    // stored later.
    if (give(player, prizes, Store::Tower)) trials.cards.clear();
}

// Those of a run that is over, as soon as there is room.
void storeSettled(Player &player) {
    const std::vector<int> &cards = kept<Trials>(player).cards;
    // While he has an entry to the tower he can still answer the settlement there, so the cards
    // must not be taken from under it.
    const bool isOver = !cards.empty() && !Instance::of(player) && !hasEntry(player, ROW);
    // Strictly more, because the sure prize needs a cell beside the cards: 5 cards want 6 free
    // cells. The test also keeps the tick from trying the gift again and again while the store is
    // full.
    if (isOver && player.bag.freeCells(Store::Tower) > std::ssize(cards)) storePrizes(player);
}

std::string cardsText(const std::vector<int> &cards) {
    std::string text;
    for (int card : cards) appendTo(text, ";", joined(",", card, 1));
    return text;
}

void openLobby(Player &player);

class TrialRun : public Instance {
public:
    explicit TrialRun(Player &player) : Instance(player, ROW), trials_(kept<Trials>(player)) {}

    // Behind a settlement. Who can't go on makes room or buys a token in the lobby, and then finds it as it was.
    void goOn() {
        // Without cards there is no settlement to answer, as when the message comes in the middle
        // of a stretch.
        if (trials_.cards.empty()) return;
        // Behind the last wave nothing follows. The cards stay kept, and the tick stores them once
        // he is out.
        if (trials_.waves >= LAST_WAVE) return leaveSoon();
        if (!hasRoom(player, 2) || !takeToken(player)) {
            tellSettlement();
            return openLobby(player);
        }
        // This has to come before the next stretch ends, because settle replaces the cards and
        // those still lying there would be lost.
        storePrizes(player);
        beginNext();
        player.sendScript(s2c_slzt_maptime, secondsLeft(), NEW_TIME);
        announceWave();
    }

    void reroll(int slot, int typeId) {
        std::vector<int> &cards = trials_.cards;
        // The slot counts from 1, and the client also names the card it sees there. A request sent
        // twice fails here the second time, since the card has changed, and so costs nothing.
        if (slot < 1 || slot > std::ssize(cards) || cards[size_t(slot - 1)] != typeId) return;
        // The first two rerolls of a settlement cost 20 each, the third 40, the fourth 80. The
        // clamp keeps the shift from being negative at the first one and the price within 64 bits
        // after many.
        if (!player.pay(INGOTS, int64_t(REROLL_PRICE) << std::clamp(trials_.rerolls - 1, 0, 30))) return;
        // Drawn until the type differs, so that a paid reroll shows another card. The loop ends
        // only because CARDS names more than one type.
        int &card = cards[size_t(slot - 1)];
        while (card == typeId) card = drawCard();
        player.sendScript(s2c_slzt_rerandom, slot, card, std::to_string(++trials_.rerolls));
    }

private:
    void begin() override {
        player.sendScript(s2c_slzt_maptime, secondsLeft(), ENTERED);
        // Waiting cards mean an unanswered settlement. It is shown again, and no wave is announced
        // until goOn has stored them.
        trials_.cards.empty() ? announceWave() : tellSettlement();
    }

    void announceWave() {
        // The count is of the waves behind him, so this holds just before the first wave of a
        // floor, with 0 for the very first.
        if (trials_.waves % WAVES_A_FLOOR == 0) trials_.floorPoints = 0;
        tellPoints();
        player.sendScript(s2c_slzt_maptime, secondsLeft(), NEXT_WAVE, std::to_string(trials_.waves + 1));
        // With no wave behind him the foes have level 29, with ten behind him level 39. It is set
        // before the count-in, so that it stands when the wave is sent.
        foeLevel = 29 + trials_.waves;
        // The wave is sent by its index from 0, while the message above carries its number from 1:
        // with 4 waves behind him, index 4 is announced as wave 5.
        after(COUNT_IN, [this] { sendWave(trials_.waves); });
    }

    void cleared() override {
        // The wave is counted before its points are reckoned, so the first brings 5 + 1 = 6 and
        // the tenth 15. Everything below already sees the new count.
        const int points = 5 + ++trials_.waves;
        trials_.points += points;
        trials_.floorPoints += points;
        trials_.drawn.push_back(drawCard());
        player.sendScript(s2c_slzt_dropitem, 0, 0, std::to_string(trials_.drawn.back()));
        // After waves 1 to 4 the next one is announced at once. After the fifth the run halts in a
        // settlement until the player answers.
        trials_.waves % WAVES_A_STRETCH ? announceWave() : settle();
    }

    // It awaits him, however long he is away.
    void settle() {
        // The drawn cards are emptied in the same step. If he leaves now, leaving finds none and
        // reports no loss.
        trials_.cards = std::exchange(trials_.drawn, {});
        trials_.rerolls = 0;
        player.sendScript(s2c_slzt_maptime, 0, NEW_TIME);
        // Only a finished floor raises the best, because enterTower takes it as the bound for
        // where a run may start. The maximum keeps it when he climbs a lower floor again.
        if (trials_.waves % WAVES_A_FLOOR == 0) trials_.best = std::max(trials_.best, trials_.waves);
        // Settlements come at multiples of five, so the one after wave 20 still gives STONE and
        // the one after wave 25 gives ORE. It is kept with the cards, because the prizes are
        // handed out later.
        trials_.surePrize = trials_.waves < FIRST_WAVE_WITH_ORE ? STONE : ORE;
        tellSettlement();
        setWon(trials_.waves);
        beginNext();
        setTimeLimit(0);
    }

    void tellSettlement() {
        tellPoints();
        player.sendScript(s2c_slzt_settlement, trials_.waves, PASSED,
                          joined("#", cardsText(trials_.cards), trials_.surePrize));
        // The settlement message has no place for the number of rerolls. It follows in a message
        // with slot 0 and card 0, so that a player who sees the settlement again also gets the
        // count.
        if (trials_.rerolls) player.sendScript(s2c_slzt_rerandom, 0, 0, std::to_string(trials_.rerolls));
    }

    // The drawn cards are not touched here, so that leaving can still list them as lost.
    void playerDied() override {
        player.alert("闯关失败");
        dismissFoes();
        leaveSoon();
    }

    // Cards drawn since the last settlement are shown but never stored; they lie in drawn until
    // the next paid entry clears them. The wave sent is the one he was in, one more than those
    // behind him.
    void leaving() override {
        if (!trials_.drawn.empty())
            player.sendScript(s2c_slzt_settlement, trials_.waves + 1, LOST, cardsText(trials_.drawn));
    }

    int drawCard() const { return Reward(map().world.anyOf(CARDS)).typeId; }
    void tellPoints() const { player.sendScript(s2c_slzt_refjifen, trials_.points, trials_.floorPoints); }

    Trials &trials_;
};

// --- the lobby

void openLobby(Player &player) {
    if (!hasLevel(player, LEVEL)) return;
    const Trials &trials = kept<Trials>(player);
    std::string ranks;
    for (const Ranked &one : rankingWith(player, trials.best, {50, 40, 40, 30, 20, 10}))
        appendTo(ranks, ";", joined(",", one.name, one.score));
    player.sendScript(s2c_slzt_open, trials.tokens, trials.best, ranks);
}

void enterTower(Player &player, int wavesBehind, int, Text) {
    Trials &trials = kept<Trials>(player);
    // He may start at the bottom or at the end of any floor up to his best, but not at the last
    // wave, since none follows it.
    bool reached = wavesBehind >= 0 && wavesBehind <= trials.best && wavesBehind < LAST_WAVE;
    if (!reached || wavesBehind % WAVES_A_FLOOR) return player.alert("您还不能进入这一层");
    // Handed to Instance::enter instead of being run here. The level and the token are settled
    // first, and only then is the progress of the earlier run overwritten.
    const auto pay = [&] {
        if (!hasLevel(player, LEVEL) || !takeToken(player)) return false;
        trials.waves = wavesBehind;
        trials.drawn.clear();
        return true;
    };
    // Cards of an earlier run have to go first, or begin would take them for a settlement of the
    // new one. The room is checked afterwards, for what is then still free.
    storeSettled(player);
    if (Instance::mayEnter(player) && hasRoom(player, 1)) Instance::enter<TrialRun>(player, pay);
}

void buyTokens(Player &player, int count, int, Text) {
    int &tokens = kept<Trials>(player).tokens;
    // With 35 tokens he may buy 5 more. The bound also keeps the price small, at most 40 * 20 =
    // 800, so the product below can't overflow.
    if (count < 1 || count > MOST_TOKENS - tokens) return player.alert("试练令牌数量超过上限");
    if (!player.pay(INGOTS, count * TOKEN_PRICE)) return;
    tokens += count;
    openLobby(player);
}

bool useToken(Player &player, const Item &) {
    int &tokens = kept<Trials>(player).tokens;
    bool fits = tokens < MOST_TOKENS;
    player.alert(fits ? "试练令牌+1" : "试练令牌已满");
    // The truth value is added as 1 or 0, so a count of 40 stays as it is and the caller gets
    // false.
    tokens += fits;
    return fits;
}

// --- the shop: materials on every page, and the ordinary equipment of its job and level

constexpr int SHOP_LEVELS[]{50, 55, 60};
struct Material {
    const char *name;
    int price;
};
constexpr Material MATERIALS[]{{"进阶石", 30}, {"高级祈灵玉", 90}};

bool isSoldOn(const data::PropItem &item, int level) {
    return isOrdinaryGear(item) && item.needlevel == level;
}

int priceOf(const data::PropItem &item) {  // 0: not sold
    for (const Material &material : MATERIALS)
        if (item.name == material.name) return material.price;
    // Each level above 40 costs 30 points: 300 at level 50, 450 at 55 and 600 at 60.
    for (int level : SHOP_LEVELS)
        if (isSoldOn(item, level)) return (level - 40) * 30;
    return 0;
}

void tellGoods(Player &player, int job, int level) {
    std::string goods;
    auto list = [&goods](const data::PropItem &item) {
        appendTo(goods, ";", joined(",", item.id, item.name, 1, priceOf(item)));
    };
    for (const Material &material : MATERIALS) list(*data::propItem.find(Reward(material.name).typeId));
    // The level may come from the client. One that is not in SHOP_LEVELS lists only the materials,
    // because priceOf gives 0 for its equipment. Pieces with a needjob of 0 are shown to every
    // job.
    for (const data::PropItem &item : data::propItem)
        if (isSoldOn(item, level) && priceOf(item) && (item.needjob == job || !item.needjob)) list(item);
    player.sendScript(s2c_slzt_jfshopgoods, job, 0, joined("|", goods, kept<Trials>(player).points));
}

void openShop(Player &player) {
    // The shop counts jobs from 1, with CARRER_ZS as the first.
    tellGoods(player, player.job - resmng::CARRER_ZS + 1, SHOP_LEVELS[0]);
}

void buyGoods(Player &player, int typeId, int, Text) {
    const data::PropItem *item = data::propItem.find(typeId);
    int price = item ? priceOf(*item) : 0;
    int &points = kept<Trials>(player).points;
    // A price of 0 stands both for an unknown id and for an item that exists but is not sold here.
    if (!price) return player.alert("没有这件商品");
    if (points < price) return player.alert("试炼积分不足");
    // The points are taken only after the gift succeeded, so a refused one costs nothing.
    if (!give(player, {{typeId}})) return;
    points -= price;
    player.sendScript(s2c_slzt_jfshopref, points);
}

const ChallengeAnswers challenges{
    {TRIAL_TOWER, 1, [](Player &player, Text) { openLobby(player); }},
    {TRIAL_TOWER, 2, [](Player &player, Text) { openShop(player); }},
};

const ScriptAnswers scripts{
    {c2s_slzt_enter, enterTower},
    {c2s_slzt_addticket, buyTokens},
    {c2s_slzt_isgoon,
     [](Player &player, int goesOn, int, Text) {
         // Outside a trial run the pointer is null, and an answer that comes too late is ignored.
         if (TrialRun *run = Instance::of<TrialRun>(player)) goesOn ? run->goOn() : run->leave();
     }},
    {c2s_slzt_rerandom,
     [](Player &player, int slot, int typeId, Text) {
         if (TrialRun *run = Instance::of<TrialRun>(player)) run->reroll(slot, typeId);
     }},
    {c2s_slzt_getjfgoods, [](Player &player, int job, int level, Text) { tellGoods(player, job, level); }},
    {c2s_slzt_buyjfgoods, buyGoods},
};

void remind(Player &player) {
    if (!kept<Trials>(player).cards.empty() && hasEntry(player, ROW)) player.alert("试炼之塔的结算还在等你");
}

void greet(Player &player, const Npc &npc) {
    constexpr int PAGE = 133;
    const Trials &trials = kept<Trials>(player);
    say(player, npc, numberedPage(PAGE, {std::to_string(trials.tokens), std::to_string(trials.points)}));
}

const WordAnswers words{
    {NetProtocol::cReqPlayerTalk, "goslzt", [](Player &player, uint32_t, Text) { openLobby(player); }},
};
const NpcAnswers talks{
    {"试炼使者", FIRST_PAGE, greet},
    {"试炼使者", "Enter", [](Player &player, const Npc &) { openLobby(player); }},
    {"试炼使者", "Shop", [](Player &player, const Npc &) { openShop(player); }},
};
const ItemUses uses{{.type = TOKEN_ITEM, .use = useToken}};
const Greetings greetings{{remind}};
const Ticks ticks{{storeSettled}};
const DailyDues dues{{[](Player &player) {
    int &tokens = kept<Trials>(player).tokens;
    // Tokens left over are kept, but only up to the limit: 35 become 40 and not 45.
    tokens = std::min(tokens + TOKENS_A_DAY, MOST_TOKENS);
}}};

}  // namespace
}  // namespace localserver
