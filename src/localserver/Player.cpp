/*
 * Carries out what happens to somebody who plays: packets to the client, moves between maps,
 * levels and powers, purses, recovery, death and pets. Lasting values live in the character behind
 * me, while hp, mp and tile change in the world until remember() copies them back. enterWorld()
 * has to come before moving, recovering or reviving, because these follow map without asking
 * whether it is set. Changes of level or clothes go through recount(), which works out the powers
 * anew and tells the client.
 */
#include "localserver/Player.h"

#include <algorithm>
#include <utility>

#include "localserver/Deeds.h"
#include "localserver/Entrance.h"
#include "localserver/Growth.h"
#include "localserver/Guarded.h"
#include "localserver/TopUp.h"
#include "localserver/character/Guilt.h"
#include "localserver/instances/Instance.h"
#include "localserver/world/Monster.h"
#include "localserver/world/World.h"
#include "native/net/AlertCodes.h"
#include "native/net/Protocol.h"
#include "native/shared/SharedValues.h"

namespace localserver {

using namespace NetProtocol;

namespace {

constexpr int CENTRE_MESSAGE = 120;                 // alert type
constexpr int ANNOUNCEMENT = 10, WITH_MARKUP = 98;  // alert type and subtype
constexpr int NEW_SKILL = 101;                      // hint: onto the wheel with it
constexpr size_t TOGETHER = 32'000;                 // bytes
constexpr int64_t REST_TIME = 5000;                 // milliseconds between two breaths
// Money is the index here and in the purse arrays of hasRoomFor() and shift(), so all three must
// keep the same order.
constexpr const char *MONEY_NAMES[]{"金币", "元宝", "绑定元宝", "绑定金币"};

}  // namespace

Player::Player(Character &character, Line line)
    : Person(character), me(character), bag(*this), tasks(*this), line_(std::move(line)) {}

// --- to its client

void Player::sendTogether(const std::vector<Packet> &packets) const {
    // The size is asked before a packet is added, so the last one may carry a chain past TOGETHER:
    // with 31,000 bytes gathered, a packet of 5,000 still joins.
    for (size_t i = 0; i < packets.size();) {
        Packet chain = packets[i++];
        while (i < packets.size() && chain.bytes().size() < TOGETHER) chain.chain(packets[i++]);
        send(chain);
    }
}

void Player::sendScript(scriptmsg::FromServer message, int a, int b, std::string_view text) const {
    send(cResScript2Client, int(message), a, b, text);
}

void Player::alert(std::string_view text, int type, int subtype) const {
    send(cNotifyAlert, type, subtype, text);
}

void Player::announce(std::string_view text) const {
    alert(text, ANNOUNCEMENT, WITH_MARKUP);
}

void Player::data(int code, std::string_view text) const {
    alert(text, code, ALERT_DATA_SUBTYPE);
}

void Player::tellAttributes() const {
    const Powers &p = powers;
    send(cNotifyAttributeChange, p.maxHp, p.maxMp, 500 + level * 10, 0, 0, p.critical, p.criticalDamage,
         p.criticalGuard, p.armour.high, p.armour.low, p.magicArmour.high, p.magicArmour.low, p.attack.high,
         p.attack.low, p.magic.high, p.magic.low, p.spirit.high, p.spirit.low, p.accuracy, p.dodge, p.armourIgnored,
         p.magicArmourIgnored, p.reduction.low, p.reduction.high);
}

void Player::tellExperience(int change) const {
    send(cNotifyExpChange, me.exp, experienceFor(level), change, 0);
}

void Player::tellMoney(Money kind, int change, int reason) const {
    // All balances go out each time, but only the kind that changed carries the change; the others
    // get 0.
    auto of = [&](Money other) { return other == kind ? change : 0; };
    send(cNotifyGameMoneyChange, me.gold, me.boundGold, me.toppedUp, me.number(FIRST_GIFT_NOTE), me.ingots,
         me.boundIngots, of(GOLD), of(INGOTS), of(BOUND_GOLD), of(BOUND_INGOTS), reason);
}

void Player::tellSkills(const std::vector<LearntSkill> &learnt) const {
    std::vector<Packet> changes, levels;
    for (const LearntSkill &skill : learnt) {
        changes.push_back(
            Packet::make(cNotifySkillChange, skill.id, skill.level, skill.exp, skill.parameter, NEW_SKILL));
        const SkillRow *row = skills.find(skill.id);
        levels.push_back(Packet::make(cNotifySkillDesp, skill.id));
        // A skill without a row is described by an empty SkillRow, so the number of pairs in the
        // packet stays the same.
        for (int level = 0; level < TOP_SKILL_LEVEL; ++level) {
            const SkillStep next = nextStep(row ? *row : SkillRow(), level);
            levels.back().write_int(next.uses).write_int(next.level);
        }
        levels.back().write_int(0).write_int(row ? row->rest * 1000 : 0);
    }
    sendTogether(changes);
    sendTogether(levels);
}

// --- where it is

void Player::enterWorld(World &world) {
    Map &map = world.map(me.map);
    // Coordinates of 0 and 0 count as no remembered place, and the map's start is taken.
    map.add(shared_from_this(), me.x || me.y ? Tile{me.x, me.y} : map.ground.at(map.row.start));
    tellCharacter(*this);
    tellMap(*this);
    watchSafety();
    send(cNotifyChangeCombatGS, combatPower(me));
}

// Farewells, the instance, the pet and remember() all need the map, so removal from it comes after
// them. A second call returns at once, which lets both a newer login and the old session's end
// call this.
void Player::leaveWorld() {
    if (!map) return;  // long since; the character may be deleted by now
    for (const Farewell &row : Farewells::all()) guarded("farewell", [&] { row.run(*this); });
    if (map->instance) map->instance->deserted();
    callPet(nullptr);
    remember();
    map->remove(*this);
    line_ = [](const Packet &) {};  // what is still under way reaches nobody
}

void Player::remember() {
    me.touched = true;
    me.hp = hp;
    me.mp = mp;
    if (map->instance) map->instance->remember();
    // Inside an instance the way back out is stored instead of the tile, so the character returns
    // to an ordinary place.
    Instance::Place place = map->instance ? map->instance->wayBack() : Instance::Place{map->row.id, tile};
    me.map = place.map;
    me.x = place.tile.x;
    me.y = place.tile.y;
}

void Player::goTo(const std::string &mapId, Tile target) {
    Map &next = map->world.map(mapId);
    // Another map is entered through moveTo(), which doesn't look for a portal under the target. A
    // jump within the map does so through arrived(), and may be carried on from there.
    if (&next != map) return moveTo(next, target);
    jumpTo(target);
    arrived();
}

void Player::goTo(const std::string &mapId) {
    const Map &next = map->world.map(mapId);
    goTo(next.row.id, next.ground.at(next.row.start));
}

void Player::moveTo(Map &next, Tile target) {
    if (map->instance) bag.apart([this] { map->instance->quit(); });
    send(Packet(cNotifyMapLeave));
    next.add(shared_from_this(), target);
    tellMap(*this);
    watchSafety();
    // The pet follows after the player has been added, so that tile is already the one on the new
    // map.
    if (pet_) next.add(pet_, tile);
    did(*this, deed::ENTERED_MAP, 1, next.row.id);
}

void Player::arrived() {
    watchSafety();
    if (const Portal *portal = map->portalAt(tile))
        goTo(portal->to, map->world.map(portal->to).arrivalFrom(portal->toPlace));
}

void Player::watchSafety() {
    bool safe = map->isSafe(tile);
    // Only a change is told. safe_ starts as false, so entering the world outside a safe area
    // brings no alert.
    if (safe == safe_) return;
    safe_ = safe;
    alert(safe ? "进入安全区" : "离开安全区", CENTRE_MESSAGE, safe ? resmng::ENTER_SAFE_AREA : resmng::LEAVE_SAFE_AREA);
}

// --- what it is

void Player::gainExperience(int amount) {
    // The sum is made in 64 bits and capped, since two large ints would overflow.
    me.exp = int(std::min<int64_t>(int64_t(me.exp) + amount, INT32_MAX));
    // One gain can bring several levels: if the first two cost 100 and 200, then 350 lead from
    // level 1 to 3 and leave 50. The cost is taken off before setLevel(), whose listeners then see
    // the remainder. At the highest level experience just piles up.
    while (me.exp >= experienceFor(me.level) && me.level < HIGHEST_LEVEL) {
        me.exp -= experienceFor(me.level);
        setLevel(me.level + 1);
    }
    tellExperience(amount);
}

void Player::setLevel(int newLevel) {
    me.level = level = std::clamp(newLevel, 1, HIGHEST_LEVEL);
    // The new maxima must be known before heal() fills up to them.
    recount();
    send(cNotifyLevelChange, level);
    heal(powers.maxHp, powers.maxMp);
    tellSkills(learnSkills(me));
    did(*this, deed::REACHED_LEVEL, level);
}

void Player::recount() {
    const int mostBefore = powers.maxHp;
    powers = powersOf(me);
    // Asked before the capping below, which would hide it. With 900 HP and a new maximum of 800,
    // hp becomes 800 and the client is told.
    const bool overflows = hp > powers.maxHp || mp > powers.maxMp;
    hp = std::min(hp, powers.maxHp);
    mp = std::min(mp, powers.maxMp);
    tellAttributes();
    if (overflows) tellHealth();
    send(cNotifyChangeCombatGS, combatPower(me));
    if (map && powers.maxHp != mostBefore)
        map->tell(Packet::make(cNotifyPlayerAddInfo, id, level, job, gender, powers.maxHp, 0), this);
}

void Player::changeClothes() {
    recount();
    // The new look must be in place first, because changesSince() compares it with the old one.
    Look before = std::exchange(look, lookOf(me));
    for (const Packet &news : changesSince(before)) map->tell(news);
}

bool Player::hasRoomFor(Money kind, int64_t amount) const {
    const int64_t purses[]{me.gold, me.ingots, me.boundIngots, me.boundGold};
    const bool has = purses[kind] + amount <= INT32_MAX;
    if (!has) alert(std::string(MONEY_NAMES[kind]) + "已达上限");
    return has;
}

bool Player::shift(Money kind, int64_t change) {
    int *purses[]{&me.gold, &me.ingots, &me.boundIngots, &me.boundGold};
    // Only purse is a reference; before is a copy and keeps the old balance.
    int &purse = *purses[kind], before = purse;
    if (purse + change < 0) {
        alert(std::string(MONEY_NAMES[kind]) + "不足");
        return false;
    }
    // A gain stops at the limit, and the client hears what really arrived: 2,147,483,600 plus 100
    // becomes 2,147,483,647, told as 47.
    purse = int(std::min<int64_t>(purse + change, INT32_MAX));
    tellMoney(kind, purse - before, 0);
    return true;
}

// A negative amount is an earning, which is how earn() uses it. Nothing is reported when shift()
// refuses, nor for an amount of 0, and bound ingots don't count as SPENT_INGOTS.
bool Player::pay(Money kind, int64_t amount) {
    if (!shift(kind, -amount)) return false;
    if (amount != 0) did(*this, amount > 0 ? deed::SPENT : deed::EARNED, std::abs(amount), MONEY_NAMES[kind]);
    if (amount > 0 && kind == INGOTS) did(*this, deed::SPENT_INGOTS, amount);
    return true;
}

LearntSkill *Player::skill(int id) {
    for (LearntSkill &skill : me.skills)
        if (skill.id == id) return &skill;
    return nullptr;
}

// --- fights

// Whoever has time to breathe recovers.
void Player::act() {
    int64_t now = map->world.now();
    if (now < nextRest_) return;
    // The next breath is set even at full health, so a fresh wound may wait up to REST_TIME.
    nextRest_ = now + REST_TIME;
    // The 1 added lets small maxima recover too: 1000 HP regain 21 a breath, 40 HP regain 1.
    if (alive() && (hp < powers.maxHp || mp < powers.maxMp)) heal(powers.maxHp / 50 + 1, powers.maxMp / 30 + 1);
}

void Player::killed(const Monster &monster) {
    tasks.killed(monster.row.id);
    did(*this, deed::KILLED, 1, monster.row.id);
}

void Player::died(Fighter &killer) {
    if (&killer != this) alert("你被" + killer.name + "击败了");
    judgeKilling(killer, *this);
    did(*this, deed::DIED, 1, commanderOf(killer).name);
}

void Player::revive(bool atHome) {
    // At home one wakes with half the HP, on the spot with all; at least 1, or a maximum of 1
    // would halve to 0.
    hp = std::max(atHome ? powers.maxHp / 2 : powers.maxHp, 1);
    map->tell(cNotifyRelive, int(id), 0);
    tellHealth();
    if (!atHome) return;
    Map &home = map->world.map(map->row.home);
    // moveTo() and not goTo(), so that it is a full map entry even when home is the map one died
    // on.
    moveTo(home, home.ground.at(home.row.start));
}

void Player::callPet(std::shared_ptr<Monster> pet) {
    // The old pet is taken off its own map, which needn't be the player's, and may have none any
    // more.
    if (pet_ && pet_->map) pet_->map->remove(*pet_);
    pet_ = std::move(pet);
    if (map) send(cNotifySlave, int(pet_ != nullptr));
    if (pet_) map->add(pet_, tile + stepTo(direction));
}

}  // namespace localserver
