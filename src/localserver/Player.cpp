#include "localserver/Player.h"

#include <algorithm>

#include "localserver/Growth.h"
#include "localserver/world/Monster.h"
#include "localserver/world/World.h"
#include "native/shared/SharedValues.h"

namespace localserver {

using namespace NetProtocol;
using namespace resmng;

namespace {

constexpr int PARAMETERS = 134;
constexpr int MONEY_LOADED = 121;   // reason: no gain is shown
constexpr int SERVER_DAY = 100111;  // alert codes
constexpr int DATA_SUBTYPE = 99;
constexpr int CENTRE_MESSAGE = 120;
constexpr int NEW_SKILL = 101;       // hint: onto the wheel with it
constexpr size_t TOGETHER = 32'000;  // bytes

constexpr const char *MONEY_NAMES[]{"金币", "元宝", "绑定元宝", "绑定金币"};

}  // namespace

Player::Player(Character &character, Line line)
    : Person(character.name), me(character), bag(*this), tasks(*this), line_(std::move(line)) {
    job = me.job;
    gender = me.gender;
    level = me.level;
    powers = localserver::powersOf(me);
    look = lookOf(me);
    hp = std::min(me.hp, powers.maxHp);
    mp = std::min(me.mp, powers.maxMp);
}

// --- to its client

void Player::sendTogether(const std::vector<Packet> &packets) const {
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

void Player::data(int code, std::string_view text) const {
    alert(text, code, DATA_SUBTYPE);
}

// --- coming and going

void Player::enterWorld(World &world) {
    Map &map = world.map(me.map);
    map.add(shared_from_this(), me.x || me.y ? Tile{me.x, me.y} : map.ground.at(map.row.start));
    bringUp();
    enterMap();
    send(cNotifyChangeCombatGS, combatPower(me));
}

// Who the character is. Nothing here needs the game's screen, which the map entry brings.
void Player::bringUp() {
    Packet parameters(cNotifyGameParam);
    for (int i = 1; i <= PARAMETERS; ++i) {
        const GameParameter *parameter = gameParameters.find(i);
        parameters.write_int(parameter ? parameter->value : 0);
    }
    send(parameters);

    send(cNotifyCharacterLoad, name, "0", id, tile.x, tile.y, direction, look.cloth, look.cloak, look.weapon, 0, me.exp,
         level, hp, powers.maxHp, mp, powers.maxMp, 0, job, gender, 0, me.seed, 0);
    sendAttributes();
    sendExperience(0);
    sendMoney(0, 0, 0, 0, MONEY_LOADED);
    send(cNotifySlotAdd, me.depotSlots, me.bagSlots, ITEM_BAG_END - ITEM_BAG_SIZE);

    std::vector<Packet> items;
    for (const Item &item : me.items) items.push_back(Bag::change(item, Bag::PLAIN));
    sendTogether(items);
    showSkills(me.skills);

    Packet wheel = Packet::make(cNotLoadShortcut, int(me.wheel.size()));
    for (const WheelSlot &slot : me.wheel) wheel.write_int(slot.slot).write_int(slot.kind).write_int(slot.parameter);
    send(wheel);
    tasks.tell();
    send(cNotifyGuideList, "2,1");
    data(SERVER_DAY, "3");
}

void Player::enterMap() {
    const MapRow &row = map->row;
    const Ground &ground = map->ground;
    int number = int(&row - &*maps.begin()) + 1;  // of the small map's picture
    int flags = 3;                                // one walks through monsters and players
    send(cNotifyMapEnter, row.id, tile.x, tile.y, direction, number, row.fileName(), row.name, flags, 0, 0);

    Packet marks = Packet::make(cNotifyMapMiniNpc, int(row.npcs.size() + row.spawns.size()));
    auto mark = [&](const std::string &name, const Spot &spot) {
        Tile at = ground.at(spot);
        marks.write_string(row.id).write_string(name).write_int(at.x).write_int(at.y);
    };
    for (const NpcRow &npc : row.npcs) mark(npc.name, npc.at);
    for (const SpawnRow &spawn : row.spawns)
        mark(spawn.monster + " Lv:" + std::to_string(monsters.find(spawn.monster)->level), spawn.at);
    send(marks);

    for (const Portal &portal : map->portals()) {
        const Map &other = map->world.map(portal.to);
        Tile arrival = other.arrivalFrom(portal.toPlace);
        send(cNotifyMapConn, row.id, portal.to, other.row.name, portal.tile.x, portal.tile.y, arrival.x, arrival.y, 1);
    }
    if (row.safe.size) {
        Tile middle = ground.at(row.safe.at);
        send(cNotifyMapSafeArea, row.id, middle.x, middle.y, row.safe.size);
    }
    send(cNotifyMapOption, row.id, uint8_t(0), uint8_t(1), uint8_t(0));

    std::vector<Packet> meetings;
    for (const auto &[id, actor] : map->actors())
        if (actor.get() != this) meetings.push_back(actor->meeting());
    sendTogether(meetings);
    tasks.tellMarks();
    safe_ = !map->isSafe(tile);
    watchSafety();
}

void Player::goTo(const std::string &mapId, Tile target) {
    Map &next = map->world.map(mapId);
    if (&next == map) {
        jumpTo(target);
        return arrived();
    }
    send(Packet(cNotifyMapLeave));
    next.add(shared_from_this(), target);
    enterMap();
}

void Player::goTo(const std::string &mapId) {
    const Map &next = map->world.map(mapId);
    goTo(next.row.id, next.ground.at(next.row.start));
}

void Player::arrived() {
    watchSafety();
    if (const Portal *portal = map->portalAt(tile))
        goTo(portal->to, map->world.map(portal->to).arrivalFrom(portal->toPlace));
}

void Player::watchSafety() {
    bool safe = map->isSafe(tile);
    if (safe == safe_) return;
    safe_ = safe;
    alert(safe ? "进入安全区" : "离开安全区", CENTRE_MESSAGE, safe ? ENTER_SAFE_AREA : LEAVE_SAFE_AREA);
}

void Player::leaveWorld() {
    remember();
    if (map) map->remove(*this);
}

void Player::remember() {
    me.hp = hp, me.mp = mp;
    if (!map) return;
    me.map = map->row.id;
    me.x = tile.x, me.y = tile.y;
}

// --- growing

void Player::sendAttributes() const {
    const Powers &p = powers;
    send(cNotifyAttributeChange, p.maxHp, p.maxMp, 500 + level * 10, 0, 0, p.critical * 100, 0, 0, p.armour.high,
         p.armour.low, p.magicArmour.high, p.magicArmour.low, p.attack.high, p.attack.low, p.magic.high, p.magic.low,
         p.spirit.high, p.spirit.low, p.accuracy, p.dodge, 0, 0, 0, 0);
}

void Player::sendExperience(int change) const {
    send(cNotifyExpChange, me.exp, experienceFor(level), change, 0);
}

void Player::sendMoney(int gold, int ingots, int boundGold, int boundIngots, int reason) const {
    send(cNotifyGameMoneyChange, me.gold, me.boundGold, me.toppedUp, int(me.toppedUp > 0), me.ingots, me.boundIngots,
         gold, ingots, boundGold, boundIngots, reason);
}

void Player::showSkills(const std::vector<LearntSkill> &learnt) const {
    std::vector<Packet> changes, levels;
    for (const LearntSkill &skill : learnt) {
        const SkillRow *row = skills.find(skill.id);
        int need = row ? row->level : 1;
        changes.push_back(
            Packet::make(cNotifySkillChange, skill.id, skill.level, skill.exp, skill.parameter, NEW_SKILL));
        levels.push_back(Packet::make(cNotifySkillDesp, skill.id, 50, need, 200, need + 4, 800, need + 8, 0, 0));
    }
    sendTogether(changes);
    sendTogether(levels);
}

LearntSkill *Player::skill(int id) {
    for (LearntSkill &skill : me.skills)
        if (skill.id == id) return &skill;
    return nullptr;
}

void Player::gainExperience(int amount) {
    me.exp += amount;
    while (me.exp >= experienceFor(me.level) && me.level < HIGHEST_LEVEL) {
        me.exp -= experienceFor(me.level);
        setLevel(me.level + 1);
    }
    sendExperience(amount);
}

void Player::setLevel(int newLevel) {
    me.level = level = std::clamp(newLevel, 1, HIGHEST_LEVEL);
    recount();
    send(cNotifyLevelChange, level);
    hp = std::max(hp, 1);
    heal(powers.maxHp, powers.maxMp);
    showSkills(learnSkills(me));
    tasks.tell();
    if (map) tasks.tellMarks();
}

void Player::recount() {
    powers = localserver::powersOf(me);
    hp = std::min(hp, powers.maxHp);
    mp = std::min(mp, powers.maxMp);
    sendAttributes();
    send(cNotifyChangeCombatGS, combatPower(me));
}

void Player::changeClothes() {
    recount();
    if (lookOf(me) == look || !map) return;
    look = lookOf(me);
    map->tell(cNotifyAvatarChange, int(id), look.cloth, look.cloak, look.weapon, 0, 0, "0");
}

bool Player::pay(int kind, int amount) {
    int *purses[]{&me.gold, &me.ingots, &me.boundIngots, &me.boundGold};
    int &purse = *purses[kind & 3];
    if (amount > purse) {
        alert(std::string(MONEY_NAMES[kind & 3]) + "不足");
        return false;
    }
    purse = int(std::min<int64_t>(int64_t(purse) - amount, INT32_MAX));
    auto change = [&](int which) { return which == (kind & 3) ? -amount : 0; };
    sendMoney(change(0), change(1), change(3), change(2), 0);
    return true;
}

// --- fighting

void Player::killed(const Monster &monster) {
    // A monster far below one's own level teaches little.
    int lead = std::max(level - monster.level - 8, 0);
    gainExperience(std::max(monster.experience() * 10 / (10 + 5 * lead), 1));
    tasks.killed(monster.name);
}

void Player::died(Fighter &killer) {
    alert("你被" + killer.name + "击败了");
}

void Player::revive(bool atHome) {
    hp = atHome ? powers.maxHp / 2 : powers.maxHp;
    hp = std::max(hp, 1);
    map->tell(cNotifyRelive, int(id), 0);
    tellHealth();
    if (!atHome) return;
    // Home is a map entry of its own, also on the home map.
    Map &home = map->world.map(map->row.home);
    send(Packet(cNotifyMapLeave));
    home.add(shared_from_this(), home.ground.at(home.row.start));
    enterMap();
}

}  // namespace localserver
