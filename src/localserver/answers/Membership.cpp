// What members get: the gift of each VIP level, lucky bags each day, the week, month and year card, and the maps that
// only they may enter.

#include "localserver/Bonus.h"
#include "localserver/Days.h"
#include "localserver/Deeds.h"
#include "localserver/Growth.h"
#include "localserver/Kept.h"
#include "localserver/Rewards.h"
#include "localserver/StoredTimes.h"
#include "localserver/TopUp.h"
#include "localserver/Travel.h"
#include "localserver/TrialMembership.h"
#include "localserver/Wording.h"
#include "localserver/character/Guilt.h"
#include "localserver/world/Map.h"
#include "native/net/AlertCodes.h"
#include "native/net/Protocol.h"

namespace localserver {
namespace {

using namespace NetProtocol;

// --- levels

constexpr std::string_view GIFTS_TAKEN = "vip gifts";  // a bit a level
constexpr std::string_view BAGS_DUE = "vip bags due";
constexpr int RING_LEVEL = 8, PARALYSIS_RING = 50301, TEMPLE_PASS = 10179, LUCKY_BAG = 10436;
enum GiftState { NOT_REACHED, CLAIMABLE, CLAIMED };

GiftState stateOf(const Character &me, int level) {
    if (me.number(GIFTS_TAKEN) & (1 << level)) return CLAIMED;
    return level <= vipLevel(me) ? CLAIMABLE : NOT_REACHED;
}

void tellLevelGifts(Player &player) {
    std::string states;
    for (const data::VipLevel &level : data::propVip)
        appendTo(states, ",", std::to_string(stateOf(player.me, level.id)));
    player.data(AlertDataCode::VIP_REWARDS, "{" + states + "}");
}

void claimLevelGift(Player &player, uint32_t, const std::string &rest) {
    const data::VipLevel *level = data::propVip.find(numberIn(rest));
    if (!level) return player.alert("没有这个VIP等级");
    GiftState state = stateOf(player.me, level->id);
    if (state == NOT_REACHED) return player.alert("VIP等级不足，无法领取");
    if (state == CLAIMED) return player.alert("该礼包已经领取过了");

    Rewards gift = rewardsOf(level->reward);
    gift.pop_back();  // the guard is no item: see addGuard
    if (level->id == RING_LEVEL) gift.emplace_back(PARALYSIS_RING);
    if (!give(player, gift)) return;
    player.me.setNumber(GIFTS_TAKEN, player.me.number(GIFTS_TAKEN) | (1 << level->id));
    player.recount();
    tellLevelGifts(player);
}

// The member's guard is as strong as the highest gift that was taken.
void addGuard(const Character &me, Bonus &bonus) {
    int strength = 0;
    for (const data::VipLevel &level : data::propVip)
        if (stateOf(me, level.id) == CLAIMED) strength = level.id;
    bonus.addToAttacks({2 * strength, 5 * strength});
    bonus.addToArmours({strength, 3 * strength});
    bonus.hp += 50 * strength;
    bonus.power += 100 * strength;
}

// They wait for a day with room in the bag.
void giveLuckyBags(Player &player) {
    const int due = player.me.number(BAGS_DUE) + vipOf(player.me).baibao;
    player.me.setNumber(BAGS_DUE, due > 0 && !give(player, {{LUCKY_BAG, due, true}}) ? due : 0);
}

void enterMembersMap(Player &player, const std::string &map) {
    if (!mayUseMemberServices(player)) return player.alert("成为VIP会员后才能进入");
    travel(player, map);
}

bool showTemplePass(Player &player, const Item &) {
    return travel(player, "vipboss");
}

// --- cards

struct Card {
    static constexpr const char *KEY = "member card";
    int kind = 0;
    int64_t end = 0, blessedUntil = 0;  // seconds
    bool isBlessed = true;
    DATA_FIELDS(kind, end, blessedUntil, isBlessed)

    int shown = 0;  // the kind that the client knows of
};
// Of today: the best card whose gift and blessing are taken, and how many clearings are used.
constexpr std::string_view CARD_GIFT = "card gift", CARD_BLESSING = "card blessing", CLEARINGS = "card clearings";
constexpr std::string_view BLESSING_NOTE = "card attack";
constexpr int BLESSING_SECONDS = 3600;
constexpr int MOST_BLESSING_SECONDS = Calendar::SECONDS_A_DAY;  // several cards' and days', one after the other

const data::MemberCard *cardOf(const Player &player) {
    const Card &card = kept<Card>(player);
    return calendarOf(player).seconds() < card.end ? data::memberCards.find(card.kind) : nullptr;
}

int kindOfCard(const Player &player) {
    const data::MemberCard *card = cardOf(player);
    return card ? card->id : 0;
}

int clearingsLeft(const Player &player) {
    const data::MemberCard *card = cardOf(player);
    return card ? card->clearings - countToday(player, CLEARINGS) : 0;
}

// A better card that is bought later on the day has a gift and a blessing of its own.
bool isTakenToday(const Player &player, std::string_view claim) {
    const int taken = countToday(player, claim);
    return taken > 0 && taken >= kindOfCard(player);
}

// The items last: they make the window draw.
void tellCard(Player &player) {
    Card &card = kept<Card>(player);
    card.shown = kindOfCard(player);
    std::string shown;
    for (const char *item : {"二级宝石袋", "武力丹", "赎罪圣水"})
        appendTo(shown, ",", std::to_string(Reward(item).typeId));
    player.data(AlertDataCode::CARD_KIND, std::to_string(card.shown));
    player.data(AlertDataCode::CARD_PK_CLEARS, std::to_string(clearingsLeft(player)));
    player.data(AlertDataCode::CARD_END, std::to_string(card.end));
    player.data(AlertDataCode::CARD_GIFT_TAKEN, std::to_string(isTakenToday(player, CARD_GIFT)));
    player.data(AlertDataCode::CARD_BLESSING_TAKEN, std::to_string(isTakenToday(player, CARD_BLESSING)));
    player.data(AlertDataCode::CARD_ITEMS, "{" + shown + "}");
}

// A better card replaces the old one.
void buyCard(Player &player, uint32_t, const std::string &rest) {
    const data::MemberCard *wanted = data::memberCards.find(numberIn(rest));
    Card &card = kept<Card>(player);
    if (!wanted) return player.alert("没有这种会员卡");
    const int held = kindOfCard(player);
    if (wanted->id < held) return player.alert("已持有更高级的会员卡");
    if (wanted->id == held) return player.alert("您已持有该会员卡");
    if (!player.pay(INGOTS, wanted->price)) return;

    card.kind = wanted->id;
    card.end = calendarOf(player).seconds() + int64_t(wanted->days) * Calendar::SECONDS_A_DAY;
    tellCard(player);
}

// The card that a claim names, when the player holds it and has not made this claim today; otherwise he is told.
const data::MemberCard *cardToClaim(Player &player, const std::string &kind, std::string_view claim) {
    const data::MemberCard *card = cardOf(player);
    if (!card || card->id != numberIn(kind)) {
        player.alert("尚未持有该会员卡");
        return nullptr;
    }
    if (!isTakenToday(player, claim)) return card;
    player.alert("今日已经领取过了");
    return nullptr;
}

void claimCardGift(Player &player, uint32_t, const std::string &kind) {
    const data::MemberCard *card = cardToClaim(player, kind, CARD_GIFT);
    if (!card || !give(player, rewardsOf(card->gift))) return;
    setToday(player, CARD_GIFT, card->id);
    tellCard(player);
}

void claimBlessing(Player &player, uint32_t, const std::string &kind) {
    const data::MemberCard *card = cardToClaim(player, kind, CARD_BLESSING);
    if (!card) return;
    int64_t &end = kept<Card>(player).blessedUntil;
    end = prolonged(player, end, BLESSING_SECONDS);
    kept<Card>(player).isBlessed = true;
    player.me.setNumber(BLESSING_NOTE, card->attack);
    player.recount();
    setToday(player, CARD_BLESSING, card->id);
    player.alert("攻击+" + std::to_string(card->attack) + "，持续1小时");
    tellCard(player);
}

void addBlessing(const Character &me, Bonus &bonus) {
    if (!kept<Card>(const_cast<Character &>(me)).isBlessed) return;
    int attack = me.number(BLESSING_NOTE);
    bonus.addToAttacks({attack, attack});
}

void clearRedName(Player &player, uint32_t, const std::string &) {
    if (clearingsLeft(player) < 1) return player.alert("今日没有免费清洗红名的次数");
    if (pkValueOf(player.me) == 0) return player.alert("您没有PK值，无需清洗");
    setPkValue(player, 0);
    addToday(player, CLEARINGS);
    tellCard(player);
}

// What a wrong clock has ended comes back with its time.
void watchTime(Player &player) {
    Card &card = kept<Card>(player);
    const bool isBlessed = secondsUntil(player, card.blessedUntil, MOST_BLESSING_SECONDS) > 0;
    if (std::exchange(card.isBlessed, isBlessed) != isBlessed) player.recount();
    if (card.shown != kindOfCard(player)) tellCard(player);
}

const WordAnswers words{
    {cReqGiftHandle, "getVipRewardItem", claimLevelGift},
    {cReqGiftHandle, "monthCardBuy", buyCard},
    {cReqGiftHandle, "monthCardReward_gift", claimCardGift},
    {cReqGiftHandle, "monthCardReward_buff", claimBlessing},
    {cReqGiftHandle, "VipCleanPK", clearRedName},
    {cReqGiftHandle, "VipBossTemple",
     [](Player &player, uint32_t, const std::string &) { enterMembersMap(player, "vipboss"); }},
    {cReqServerScript, "huiyuan",
     [](Player &player, uint32_t, const std::string &) { enterMembersMap(player, "vipmap"); }},
};

const ItemUses uses{{.type = TEMPLE_PASS, .use = showTemplePass}};
const BonusSources bonuses{{addGuard}, {addBlessing}};
const DeedRows deeds{{deed::TOPPED_UP, [](Player &player, const Deed &) { tellLevelGifts(player); }}};
const Greetings greetings{{tellLevelGifts}, {tellCard}};
const NewDays days{{tellCard}};
const DailyDues dues{{giveLuckyBags}};
const Ticks ticks{{watchTime}};

}  // namespace
}  // namespace localserver
