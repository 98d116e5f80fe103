// Weddings, red packets and divorces. A character's marriage stands in its notes; a stroller has none, and is married
// when a player's notes say so. Strollers say yes to everything, wherever they are.

#include <optional>
#include <set>

#include "localserver/Days.h"
#include "localserver/Deeds.h"
#include "localserver/Forge.h"
#include "localserver/Growth.h"
#include "localserver/Rewards.h"
#include "localserver/StoredTimes.h"
#include "localserver/Talk.h"
#include "localserver/Townsfolk.h"
#include "localserver/Travel.h"
#include "localserver/events/News.h"
#include "localserver/social/Roster.h"
#include "localserver/social/Teams.h"
#include "localserver/social/WeddingDays.h"
#include "localserver/world/Storing.h"
#include "native/net/AlertCodes.h"
#include "native/net/Protocol.h"
#include "native/shared/SharedValues.h"

namespace localserver {
namespace {

using namespace NetProtocol;
using namespace resmng;

constexpr const char *MATCHMAKER = "月老";
constexpr int RULES_PAGE = 70, GRADES_PAGE = 142, PACKETS_PAGE = 147;
// Counts the weddings of a character. wed adds one and a divorce leaves it alone, so it can stand
// above zero for somebody who is single.
constexpr std::string_view WEDDINGS = "weddings";
constexpr int MARRYING_LEVEL = 50, FEAST_TIME = 3600;  // seconds in which no other couple marries
constexpr int PEACEFUL_DIVORCE = 2'500'000, FORCED_DIVORCE = 8'000'000;
// offerPackets builds its button's word from the amount, as in "HandOut" + "1000", so a new
// SMALLEST_GIFT needs the matching word in talks.
constexpr int PACKETS = 3, SMALLEST_GIFT = 1000;
constexpr int64_t GRABBING_TIME = 30'000;                   // milliseconds; the guests' banners stand for 20 seconds
constexpr std::string_view HANDED_OUT = "red packets out";  // note: ingots that no guest has taken yet
// Both ends count. The three grades give 50201, 50205 and 50209, but isRing accepts whatever lies
// between as well.
constexpr int FIRST_RING = 50201, LAST_RING = 50212;
constexpr const char *UNMARRIED = "你还没有结婚";

// ring goes to both, suit to the man and dress to the woman. price is in the currency that money
// names, before weddingPrice has looked at the payer.
struct Grade {
    const char *name;
    Money money;
    int price;
    int ring, suit, dress;
};
// The order matters: grade 1 is the first row, and the matchmaker's words MarryType1 to MarryType3
// count the same way. A divorce knows wedding clothes by these rows, so a type that is replaced
// here stays with those who already own it.
constexpr Grade GRADES[]{
    {"普通婚礼", GOLD, 5'000'000, 50201, 140013, 144013},
    {"高级婚礼", INGOTS, 28'800, 50205, 140014, 144014},
    {"豪华婚礼", INGOTS, 68'800, 50209, 140015, 144015},
};
// The ring and the suit or dress. impediment asks for this many free cells, so it must grow with
// the list in wed.
constexpr int WEDDING_GIFTS = 2;

// Whose word is awaited, by the number that a client's pledge carries.
enum class Step { Consent = 0, GroomsVow = 1, BridesVow = 2 };
// The 0 of Consent does not clash with this one: ask puts that question with cNotifyMarryInvite,
// and only steps 1 and 2 go out as s2c_marry_pledge.
constexpr int CALLED_OFF = 0;  // in place of whose vow it is: the client takes back what it asks

// Holds names and no pointers, as it waits while people come and go. payer is one of the two: the
// groom, or the bride when the groom is a stroller.
struct Wedding {
    std::string groom, bride, payer;
    int grade = 1;
    Step step = Step::Consent;

    // The bride has the first word and the last, the groom the one between.
    const std::string &asked() const { return step == Step::GroomsVow ? groom : bride; }
    // grade must be 1 to 3, or the index leaves the table.
    const Grade &row() const { return GRADES[grade - 1]; }
};

struct RedPacket {
    std::string giver;
    int ingots;
};

// What the world shares about weddings, divorces and packets under way. The marriage itself and
// the ingots still owed to a giver stand in the characters' notes instead.
struct Hall {
    // A name is in one wedding at most, because propose drops the earlier ones of both before it
    // adds.
    std::vector<Wedding> weddings;    // under way
    std::set<std::string> divorcing;  // who waits for the spouse's answer
    // The latest couple only; each celebration replaces it.
    std::set<std::string> newlyWed;
    // In calendar seconds, whereas grabbingEnds is in the milliseconds of world.now().
    int64_t feastEnds = 0;
    std::vector<RedPacket> packets;
    // Holds the giver, too, who thereby cannot grab. Each handing out starts it afresh.
    std::set<std::string> served;                 // with one of these packets
    std::map<std::string, int64_t> grabbingEnds;  // by giver
};

Hall &hallOf(World &world) {
    return world.shared<Hall>();
}

// Looks at both sides, since a stroller has no note of its own. When a player has married a
// stroller, the stroller counts as married because the player's note names it.
bool isMarried(World &world, const std::string &name) {
    return std::ranges::any_of(world.characters.all(), [&name](const Character &other) {
        return other.name == name ? !other.note(SPOUSE_NOTE).empty() : other.note(SPOUSE_NOTE) == name;
    });
}

bool isRing(const Item &item) {
    return item.type >= FIRST_RING && item.type <= LAST_RING;
}

// To the client, married is who has a spouse with an id: one who is away needs one, too.
int idOfSpouse(World &world, const std::string &name) {
    constexpr int AWAY = 1;  // no actor has it
    if (name.empty()) return 0;
    const Person *present = world.findPerson(name);
    return present ? int(present->id) : AWAY;
}

// Its length in whole days: the client is told of each, as of a spouse who comes, goes or has a new name.
News stateOfMarriage(Player &player) {
    constexpr int A_DAY = Calendar::SECONDS_A_DAY;
    const std::string spouse = player.me.note(SPOUSE_NOTE);
    // An unmarried player has no wedding time to count from, hence the 0.
    const int64_t lasted = spouse.empty() ? 0 : secondsSince(player, player.me.number(WEDDING_TIME_NOTE));
    // The first ring found, worn or in the bag; without one the client gets 0.
    auto ring = std::ranges::find_if(player.me.items, isRing);
    // Whole days keep the packet the same from one day to the next: 200,000 seconds go out as
    // 172,800, which is two days.
    const Packet packet =
        Packet::make(cNotifyMarryNameLoaded, idOfSpouse(worldOf(player), spouse), int(lasted / A_DAY * A_DAY),
                     player.me.number(WEDDINGS), spouse, ring == player.me.items.end() ? 0 : ring->type);
    return std::string(packet.bytes());
}

// --- the wedding

Wedding *weddingOf(World &world, const std::string &name) {
    // The pointer leads into the vector and is good only until a wedding is added or dropped.
    for (Wedding &wedding : hallOf(world).weddings)
        if (wedding.groom == name || wedding.bride == name) return &wedding;
    return nullptr;
}

// name must not be a string of an element in weddings, as erase_if moves the elements while it
// still compares with it. Callers therefore pass names from a copy.
void dropWedding(World &world, const std::string &name) {
    std::erase_if(hallOf(world).weddings,
                  [&name](auto &wedding) { return wedding.groom == name || wedding.bride == name; });
}

// Takes the wedding by value: callers hand over an element of weddings, which the first line
// removes, and both names are needed afterwards.
void callOff(World &world, Wedding wedding, const std::string &why) {
    dropWedding(world, wedding.groom);
    for (const std::string &name : {wedding.groom, wedding.bride}) {
        const Player *player = playerNamed(world, name);
        if (!player) continue;
        player->sendScript(scriptmsg::s2c_marry_pledge, CALLED_OFF);
        player->alert(why);
    }
}

// "" when they may marry now.
std::string impediment(Player &payer, const Wedding &wedding) {
    World &world = worldOf(payer);
    const Hall &hall = hallOf(world);
    // Only the payer's name is looked up, so the latest couple is not held up by its own feast.
    if (secondsUntil(payer, hall.feastEnds, FEAST_TIME) > 0 && !hall.newlyWed.contains(payer.name))
        return "礼堂里正在举行婚礼，请稍后再来";
    for (const std::string &name : {wedding.groom, wedding.bride}) {
        if (isMarried(world, name)) return name + "已经结婚了";
        // A stroller need only be unmarried; level, place and bag are asked of players alone.
        if (isStroller(name)) continue;
        Player *player = playerNamed(world, name);
        if (!player) return name + "不在线";
        if (!player->alive()) return name + "已死亡";
        if (player->level < MARRYING_LEVEL) return "需要男女双方达到50级以上";
        if (player->map != payer.map) return name + "不在礼堂";
        if (player->bag.freeCells() < WEDDING_GIFTS) return name + "的背包空间不足";
    }
    const bool inGold = wedding.row().money == GOLD;
    // celebrate works out the price with the same call, so what is compared here is what will be
    // paid.
    const int price = weddingPrice(payer, wedding.row().price);
    if ((inGold ? payer.me.gold : payer.me.ingots) < price) return inGold ? "金币不足" : "元宝不足";
    return "";
}

// Writes one side of the marriage. celebrate calls it for each of the two who is a player, and
// only after impediment has found room for both gifts.
void wed(Player &player, const std::string &spouse, const Grade &grade) {
    const int now = int(calendarOf(player).seconds());
    player.me.setNote(SPOUSE_NOTE, spouse);
    player.me.setNumber(WEDDING_TIME_NOTE, now);
    player.me.addNumber(WEDDINGS);
    for (int type : {grade.ring, player.gender == SEX_MALE ? grade.suit : grade.dress}) {
        Item gift = makeItem(type);
        gift.flags |= ITEM_FLAG_BIND;
        gift.created = now;
        player.bag.give(gift);
    }
    player.changeClothes();
    did(player, "married");
}

// The last step, by value because dropWedding removes the element that sayYes passes. Nothing is
// paid or given until impediment has been asked again: since the proposal somebody may have spent
// the money, filled the bag or left the map, or another couple may have married.
void celebrate(World &world, Wedding wedding) {
    Player &payer = *playerNamed(world, wedding.payer);  // a wedding ends when one of the two leaves
    if (std::string why = impediment(payer, wedding); !why.empty()) return callOff(world, wedding, why);
    dropWedding(world, wedding.groom);
    world.shared<Storing>().isDue = true;
    payer.pay(wedding.row().money, weddingPrice(payer, wedding.row().price));
    // A stroller is no player and is passed over here, so that marriage stands in the other's
    // notes alone.
    if (Player *groom = playerNamed(world, wedding.groom)) wed(*groom, wedding.bride, wedding.row());
    if (Player *bride = playerNamed(world, wedding.bride)) wed(*bride, wedding.groom, wedding.row());
    hallOf(world).newlyWed = {wedding.groom, wedding.bride};
    hallOf(world).feastEnds = calendarOf(payer).seconds() + FEAST_TIME;
    announce(world, "恭喜" + wedding.groom + "与" + wedding.bride + "举行" + wedding.row().name + "，喜结良缘！");
}

// Declared ahead because ask and sayYes call each other: each yes leads to the next question.
void sayYes(World &world, const std::string &name, Step step);

// Puts the question of the current step to whoever has to answer. The bride consents, the groom
// vows, the bride vows, and then sayYes celebrates.
void ask(World &world, const Wedding &wedding) {
    Player *asked = playerNamed(world, wedding.asked());
    // A player who leaves takes the wedding along, see farewells, so whoever is not found here is
    // a stroller.
    if (!asked) {
        // Copies the name and the step, since the wedding may be gone when the time is up. sayYes
        // looks it up again and ignores an answer to another step.
        world.after(THINKING_TIME,
                    [&world, name = wedding.asked(), step = wedding.step] { sayYes(world, name, step); });
    } else if (wedding.step == Step::Consent) {
        asked->send(cNotifyMarryInvite, wedding.grade, wedding.groom, "嫁给我吧");
    } else {
        asked->sendScript(scriptmsg::s2c_marry_pledge, int(wedding.step), wedding.grade,
                          wedding.step == Step::GroomsVow ? wedding.bride : wedding.groom);
    }
}

void sayYes(World &world, const std::string &name, Step step) {
    Wedding *wedding = weddingOf(world, name);
    if (!wedding) return alertTo(world, name, "婚礼已经取消");
    // An answer counts only for the step that is due and from the one who was asked. A second tap
    // on the same button, or a groom's vow sent by the bride, changes nothing.
    if (wedding->step != step || wedding->asked() != name) return;
    // Must return: celebrate has removed the wedding, and the pointer is dead.
    if (step == Step::BridesVow) return celebrate(world, *wedding);
    wedding->step = Step(int(step) + 1);
    ask(world, *wedding);
}

// Either of the two may say no, at whichever step; without a wedding nothing happens.
void sayNo(Player &player) {
    if (const Wedding *wedding = weddingOf(worldOf(player), player.name))
        callOff(worldOf(player), *wedding, player.name + "取消了婚礼");
}

// The groom leads a team of two. A woman who has a stroller with her makes him propose, and pays.
std::optional<Wedding> coupleOf(Player &player) {
    World &world = worldOf(player);
    const Team *team = teamOf(world, player.name);
    if (!team || team->members.size() != 2) return {};
    const std::string &other = team->members[team->members[0] == player.name ? 1 : 0];
    if (characterNamed(world, other)->gender == player.gender) return {};
    if (player.gender == SEX_MALE && team->leader() == player.name) return Wedding{player.name, other, player.name};
    // The leader does not matter here, whereas a man must lead even when the bride is a stroller.
    if (player.gender != SEX_MALE && isStroller(other)) return Wedding{other, player.name, player.name};
    return {};
}

// The grade is a template argument because the rows of talks hold plain functions, which get only
// the player and the townsman.
template <int GRADE>
void propose(Player &player, const Npc &) {
    World &world = worldOf(player);
    std::optional<Wedding> wedding = coupleOf(player);
    if (!wedding) return player.alert("请由男方建立队伍，女方加入队伍");
    wedding->grade = GRADE;
    if (std::string why = impediment(player, *wedding); !why.empty()) return player.alert(why);
    // Clears both names, so that weddingOf finds the new wedding and no older one.
    dropWedding(world, wedding->groom);
    dropWedding(world, wedding->bride);
    // When a stroller proposes, the player is the bride and gets the question itself instead.
    if (wedding->groom == player.name) player.alert("已向" + wedding->bride + "求婚");
    ask(world, hallOf(world).weddings.emplace_back(*wedding));
}

// word is the number of a Step, but only 0 and 1 are a yes here; any other number calls the
// wedding off. The bride's vow comes through answerProposal.
void pledge(Player &player, int word, int, const std::string &) {
    if (word != int(Step::Consent) && word != int(Step::GroomsVow)) return sayNo(player);
    sayYes(worldOf(player), player.name, Step(word));
}

void answerProposal(Player &player, Packet &in) {
    if (in.read_int() != 1) return sayNo(player);
    sayYes(worldOf(player), player.name, Step::BridesVow);
}

// --- red packets

// The three quickest guests share the ingots, which are bound from then on.
void handOut(World &world, const std::string &giver, int ingots) {
    Hall &hall = hallOf(world);
    // The first ones take the remainder, so nothing is lost: 1000 becomes 334, 333 and 333.
    // Packets of an earlier giver stay in the list.
    for (int i = 0; i < PACKETS; ++i) hall.packets.push_back({giver, ingots / PACKETS + (i < ingots % PACKETS)});
    hall.served = {giver};
    hall.grabbingEnds[giver] = world.now() + GRABBING_TIME;
    for (Player *player : playersOnline(world)) player->data(AlertDataCode::WEDDING, giver);
}

// What no guest has taken comes back, bound as well; after a restart, too.
void takeBack(Player &giver) {
    const int left = giver.me.number(HANDED_OUT);
    // Ingots that would overflow the purse stay in the note, and the next tick tries again.
    if (left == 0 || left > INT32_MAX - giver.me.boundIngots) return;
    Hall &hall = hallOf(worldOf(giver));
    // A giver without an entry gets 0 from the map, which is long past, so the ingots return at
    // once.
    if (worldOf(giver).now() < hall.grabbingEnds[giver.name]) return;
    // The packets go before the ingots return, or a guest could still take what the giver has
    // back.
    std::erase_if(hall.packets, [&giver](auto &packet) { return packet.giver == giver.name; });
    giver.me.setNumber(HANDED_OUT, 0);
    giver.shift(BOUND_INGOTS, left);
    giver.alert("没有被抢走的红包已退回：" + std::to_string(left) + "绑定元宝");
}

// Asked before the offer and again before the payment, as the spouse or the last guest may be gone
// by then. The giver counts among those online, hence two.
bool mayHandOut(Player &player) {
    const char *refusal = player.me.note(SPOUSE_NOTE).empty()         ? "只有新郎新娘可以派发红包"
                          : playersOnline(worldOf(player)).size() < 2 ? "现在没有宾客来抢红包"
                                                                      : nullptr;
    if (refusal) player.alert(refusal);
    return !refusal;
}

template <int AMOUNT>
void offerPackets(Player &player, const Npc &npc) {
    const std::string amount = std::to_string(AMOUNT);
    if (!mayHandOut(player)) return;
    say(player, npc,
        talkPage({"确定派发" + amount + "元宝的红包吗？"},
                 {{"确定派发", "talk", "HandOut" + amount}, {"再想想", "talk", "MarryWish"}}));
}

template <int AMOUNT>
void payForPackets(Player &player, const Npc &npc) {
    if (!mayHandOut(player) || !player.shift(INGOTS, -AMOUNT)) return;
    // Adds, as an earlier gift may still be out. grab takes off each share and takeBack returns
    // the rest: of 1000, with one packet of 333 taken, 667 come back.
    player.me.addNumber(HANDED_OUT, AMOUNT);
    handOut(worldOf(player), player.name, AMOUNT);
    player.alert("红包已发出");
    say(player, npc, numberedPage(PACKETS_PAGE));  // a late tap pays no second time
}

void grab(Player &player, int, int, const std::string &) {
    Hall &hall = hallOf(worldOf(player));
    if (hall.served.contains(player.name)) return player.alert("你已经领过红包了");
    if (hall.packets.empty()) return player.alert("红包已被抢光了");
    // A copy, since pop_back destroys the packet while its values are still needed.
    const auto [giver, ingots] = hall.packets.back();
    // Comes before any change, so that a packet which does not fit stays for another guest.
    if (!player.hasRoomFor(BOUND_INGOTS, ingots)) return;
    hall.packets.pop_back();
    // Packets from the redpackets command may name a stroller, who has no note to reduce.
    if (Character *paying = worldOf(player).characters.find(giver)) paying->addNumber(HANDED_OUT, -ingots);
    hall.served.insert(player.name);
    player.earn(BOUND_INGOTS, ingots);
    player.alert("抢到了" + std::to_string(ingots) + "绑定元宝");
}

// --- divorce

bool isWeddingClothes(const Item &item) {
    return std::ranges::any_of(GRADES,
                               [&item](auto &grade) { return item.type == grade.suit || item.type == grade.dress; });
}

// The ring stays, and so do the crystals in the clothes.
void makeSingle(World &world, const std::string &name) {
    hallOf(world).divorcing.erase(name);
    Character *character = world.characters.find(name);
    if (!character) return;
    character->setNote(SPOUSE_NOTE, "");
    character->setNumber(WEDDING_TIME_NOTE, 0);
    // Has to precede the removal below, which takes the clothes with their crystals.
    for (const Item &item : character->items)
        if (isWeddingClothes(item)) owe(*character, crystalsIn(item));
    Player *player = playerNamed(world, name);
    // An absent character has no bag to go through, so the clothes are struck from the stored
    // items.
    if (!player) return void(std::erase_if(character->items, isWeddingClothes));
    // Walks a copy, because take changes the list of items.
    for (const Item &item : std::vector(character->items))
        if (isWeddingClothes(item)) player->bag.take(item.position, item.count);
    player->changeClothes();
    player->alert("你们的夫妻关系已解除");
}

// The spouse comes first: the second call empties the note that names the spouse.
void divorce(Player &player) {
    makeSingle(worldOf(player), player.me.note(SPOUSE_NOTE));
    makeSingle(worldOf(player), player.name);
}

// Needs no answer, so the spouse may be away; the one who asks pays alone.
void divorceByForce(Player &player, const Npc &) {
    if (player.me.note(SPOUSE_NOTE).empty()) return player.alert(UNMARRIED);
    if (player.pay(GOLD, FORCED_DIVORCE)) divorce(player);
}

void askForDivorce(Player &player, const Npc &) {
    const std::string name = player.me.note(SPOUSE_NOTE);
    if (name.empty()) return player.alert(UNMARRIED);
    if (isStroller(name)) {
        if (player.pay(GOLD, PEACEFUL_DIVORCE)) divorce(player);
        return;
    }
    Player *spouse = playerNamed(worldOf(player), name);
    if (!spouse) return player.alert(NOT_ONLINE);
    // Remembered so that answerDivorce accepts an answer only to a question that was put.
    hallOf(worldOf(player)).divorcing.insert(player.name);
    spouse->send(cNotifyDivorceInvite, player.name);
    player.alert("已向" + name + "提出离婚");
}

void answerDivorce(Player &player, Packet &in) {
    Player *asker = playerNamed(worldOf(player), player.me.note(SPOUSE_NOTE));
    // Uses up the proposal whatever the answer is, so one proposal gets one answer.
    if (!hallOf(worldOf(player)).divorcing.erase(player.me.note(SPOUSE_NOTE))) return;
    if (!asker) return player.alert(NOT_ONLINE);
    if (in.read_int() != 1) return asker->alert("对方不同意离婚");
    // Settled for both before either pays: with 3,000,000 and 2,000,000 gold the smaller sum is
    // too little, and neither loses anything.
    const bool affordable = std::min(player.me.gold, asker->me.gold) >= PEACEFUL_DIVORCE;
    for (Player *one : {&player, asker}) {
        if (!affordable) one->alert("离婚需双方各支付250万金币");
        if (affordable) one->pay(GOLD, PEACEFUL_DIVORCE);
    }
    if (affordable) divorce(player);
}

// --- married life

// The ring leads only to where one gets on foot, and past no door.
void goToSpouse(Player &player, int, int, const std::string &) {
    if (player.me.note(SPOUSE_NOTE).empty()) return player.alert(UNMARRIED);
    // Worn things have negative positions; a ring in the bag does not do.
    if (std::ranges::none_of(player.me.items, [](auto &item) { return item.position < 0 && isRing(item); }))
        return player.alert("请先佩戴结婚戒指");
    const Person *spouse = worldOf(player).findPerson(player.me.note(SPOUSE_NOTE));
    if (!spouse) return player.alert(NOT_ONLINE);
    if (!spouse->map->isOpen()) return player.alert("对方所在的地图无法传送");
    travel(player, spouse->map->row.id, spouse->tile);
}

template <int PAGE>
void turnTo(Player &player, const Npc &npc) {
    say(player, npc, numberedPage(PAGE));
}

// The number in MarryType is the grade, and the one in HandOut has to equal the amount in its row,
// because offerPackets puts the two together.
const NpcAnswers talks{
    {MATCHMAKER, "Marry", turnTo<GRADES_PAGE>},
    {MATCHMAKER, "MarryBack", turnTo<RULES_PAGE>},
    {MATCHMAKER, "MarryType1", propose<1>},
    {MATCHMAKER, "MarryType2", propose<2>},
    {MATCHMAKER, "MarryType3", propose<3>},
    {MATCHMAKER, "MarryWish", turnTo<PACKETS_PAGE>},
    {MATCHMAKER, "PayHongbao7", offerPackets<SMALLEST_GIFT>},
    {MATCHMAKER, "HandOut1000", payForPackets<SMALLEST_GIFT>},
    {MATCHMAKER, "PayHongbao8", offerPackets<6666>},
    {MATCHMAKER, "HandOut6666", payForPackets<6666>},
    {MATCHMAKER, "PayHongbao9", offerPackets<18'888>},
    {MATCHMAKER, "HandOut18888", payForPackets<18'888>},
    {MATCHMAKER, "PayHongbao10", offerPackets<188'888>},
    {MATCHMAKER, "HandOut188888", payForPackets<188'888>},
    {MATCHMAKER, "PeaceDivorce", askForDivorce},
    {MATCHMAKER, "ForceDivorce", divorceByForce},
};
const Answers rows{{cReqAgreeOrNotMarryInvite, answerProposal}, {cReqAgreeOrNotDivorceInvite, answerDivorce}};
const ScriptAnswers scripts{
    {scriptmsg::c2s_marry_pledge, pledge},
    {scriptmsg::c2s_marry_grab_hongbao, grab},
    {scriptmsg::c2s_marry_transmit, goToSpouse},
};
const Bulletins bulletins{{"marriage", stateOfMarriage, asPacket}};
// celebrate relies on this when it uses the payer without a check.
const Farewells farewells{{[](Player &player) {
    if (const Wedding *wedding = weddingOf(worldOf(player), player.name))
        callOff(worldOf(player), *wedding, player.name + "已离线，婚礼取消");
}}};
const Ticks ticks{{takeBack}};
// Ends marriages whose spouse no longer exists under the noted name, which would otherwise keep
// the one left behind from marrying again.
const Repairs repairs{{[](World &world) {
    for (const Character &character : world.characters.all())
        if (const std::string spouse = character.note(SPOUSE_NOTE); !spouse.empty() && !characterNamed(world, spouse))
            makeSingle(world, character.name);
}}};
const NameChanges names{{[](World &world, const Character &character, const std::string &next) {
    for (RedPacket &packet : hallOf(world).packets)
        if (packet.giver == character.name) packet.giver = next;
    // An empty new name means that the character is gone, so the spouse becomes single.
    if (next.empty()) return makeSingle(world, character.note(SPOUSE_NOTE));
    if (Character *spouse = world.characters.find(character.note(SPOUSE_NOTE))) spouse->setNote(SPOUSE_NOTE, next);
}}};

// Nobody pays for these packets and no note is written, so what is left over is not returned.
const Commands commands{
    {"redpackets", "[NAME]", "somebody else hands out red packets",
     [](Player &player, const Words &words) -> std::string {
         handOut(worldOf(player), textAt(words, 0, strollers.begin()->name), SMALLEST_GIFT);
         return "";
     }},
};

}  // namespace
}  // namespace localserver
