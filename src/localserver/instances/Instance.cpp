/*
 * Runs one player's fight on a copy of a map that is added for him and dropped when he has gone.
 * open lets him in, links map and instance to each other, moves him there and calls begin. From
 * then on act drives the fight: it buries fallen foes, notices the player's death and watches the
 * deadline, and calls the steps that a derived class overrides. deserted ends it by setting over_,
 * after which act and delayed steps do nothing. What is left of a paid entry depends on decided_,
 * the time and whether the player lives, so these have to be right before remember is called.
 */
#include "localserver/instances/Instance.h"

#include <algorithm>
#include <stdexcept>

#include "localserver/Answers.h"
#include "localserver/Deeds.h"
#include "localserver/Growth.h"
#include "localserver/Guarded.h"
#include "localserver/Rewards.h"
#include "localserver/instances/Challenges.h"
#include "localserver/instances/Entries.h"
#include "localserver/social/Roster.h"
#include "localserver/world/Storing.h"
#include "localserver/world/Stroller.h"
#include "localserver/world/World.h"
#include "native/net/Protocol.h"

namespace localserver {

namespace {

constexpr int READING_TIME = 2, LINGER = 30;  // seconds
constexpr int FIELD_RADIUS = 4;               // tiles

const InstanceRow &rowOf(std::string_view id) {
    const InstanceRow *row = instances.find(id);
    if (!row) throw std::logic_error("there is no instance " + std::string(id));
    return *row;
}

}  // namespace

// The row's values are copied into members, so that a derived constructor can change them without
// touching the shared table. There is no map yet: whatever goes through map_, such as field() or
// send(), has to wait for begin.
Instance::Instance(Player &player, std::string_view rowId)
    : player(player), row(rowOf(rowId)), fight(row.id), foeLevel(row.level), seconds(row.seconds) {
    mapRow.id = row.map;
    mapRow.name = row.name;
    mapRow.file = row.file;
    mapRow.start = row.start;
    // Coming from another instance, the player takes over its way back, because that instance's
    // own map is dropped once he has left it.
    const Instance *outer = of(player);
    wayBack_ = outer ? outer->wayBack_ : Place{player.map->row.id, player.tile};
}

bool Instance::mayEnter(const Player &player) {
    const char *refusal = !player.alive() ? "请先复活" : of(player) ? "请先离开当前副本" : nullptr;
    if (refusal) player.alert(refusal);
    return !refusal;
}

void Instance::open(std::shared_ptr<Instance> instance, const std::function<bool()> &admit) {
    // Without admit no older entry is looked up, so such a fight gets its whole time.
    const std::optional<int> paid = admit ? secondsPaid(instance->player, instance->fight) : std::nullopt;
    if (admit && !paid && !admit()) return;
    Map &map = instance->player.map->world.addCopy(instance->mapRow);
    // Both links must stand before begin runs: of() finds the instance through the player's map,
    // and the foes are sent through map_.
    map.instance = instance;
    instance->map_ = &map;
    instance->player.moveTo(map, map.ground.at(map.row.start));
    // remember keeps 0 seconds for a fight without a limit, and setTimeLimit takes 0 as no limit
    // again. It is set before begin, which may still choose another.
    instance->setTimeLimit(paid.value_or(instance->seconds));
    instance->begin();
    if (!paid) did(instance->player, deed::ENTERED_CHALLENGE, 1, instance->row.name);
}

// Once the fight is over this does nothing, so a late call can't pull the player away from where
// he has gone since.
void Instance::leave() {
    if (over_) return;
    if (!player.alive()) player.revive(false);
    player.goTo(wayBack_.map, wayBack_.tile);
}

void Instance::leaveSoon() {
    // Decided at once and not when he leaves: if he is gone within these seconds, remember must
    // not keep the entry.
    setDecided();
    after(READING_TIME, [this] { leave(); });
}

void Instance::setWon(int floor) {
    won_ = true;
    setDecided();
    did(player, deed::WON_CHALLENGE, floor, row.name);
}

void Instance::linger() {
    setDecided();
    // The new limit comes before the message, which sends secondsLeft().
    setTimeLimit(LINGER);
    showTimeAndExit();
}

// Clearing decided_ lets remember keep the entry again. The time is the member's, which a
// constructor may have changed, and not the row's.
void Instance::beginNext() {
    decided_ = false;
    setTimeLimit(seconds);
}

void Instance::remember() {
    // Without a deadline secondsLeft() is 0 as well, so the deadline has to be asked first.
    const bool hasTime = !deadline_ || secondsLeft() > 0;
    const bool goesOn = !decided_ && hasTime && (player.alive() || raisesTheDead());
    goesOn ? keepEntry(player, fight, secondsLeft()) : useUpEntry(player, fight);
}

void Instance::quit() {
    // This makes remember use up the entry, however much time is left.
    setDecided();
    remember();
    deserted();
}

// Whoever has fallen since the last turn counts, too.
void Instance::deserted() {
    // This has to come before over_ is set, since buryFoes calls neither killed nor cleared
    // afterwards. The guard keeps a failing step from stopping the rest, which must still drop the
    // map.
    guarded("instance", [this] { buryFoes(); });
    if (std::exchange(over_, true)) return;
    leaving();
    // The loot lies on the copy, so it is handed over before the copy is dropped.
    if (won_ && handOverLoot()) alertSoon(player, "已带回副本中的战利品");
    map_->world.dropCopy(*map_);
}

bool Instance::handOverLoot() {
    // Collected first, because removing a drop changes the actors that the loop walks through.
    std::vector<std::shared_ptr<Drop>> loot;
    for (const auto &[id, actor] : map_->actors())
        if (auto drop = std::dynamic_pointer_cast<Drop>(actor); drop && drop->isFor(player)) loot.push_back(drop);
    for (const auto &drop : loot) {
        const auto [typeId, count] = drop->stack;
        map_->remove(*drop);
        giveSurely(player, {{typeId ? typeId : GOLD_ITEM, count}});
    }
    return !loot.empty();
}

// --- time

int Instance::secondsLeft() const {
    // Rounds up, so that 0 means that the time is really over: 1 ms left gives 1000 / 1000 = 1,
    // and 1500 ms give 2499 / 1000 = 2. A deadline that has passed gives 0.
    return deadline_ ? int(std::max<int64_t>(deadline_ - map_->world.now() + 999, 0) / 1000) : 0;
}

void Instance::setTimeLimit(int seconds) {
    deadline_ = seconds > 0 ? map_->world.now() + seconds * int64_t(1000) : 0;
}

void Instance::after(double seconds, std::function<void()> step) {
    // The step holds a share of the instance, so the object outlives its map until the step is
    // due; over_ then tells whether it still may run.
    map_->world.after(int64_t(seconds * 1000), [self = map_->instance, step = std::move(step)] {
        if (!self->over_) step();
    });
}

void Instance::showTimeAndExit() const {
    player.sendScript(scriptmsg::s2c_szzc_maptime, secondsLeft(), won_);
}

void Instance::timeIsUp() {
    leave();
    player.alert("时间已到，挑战结束");
}

// Each stage may end the fight, so over_ is asked anew before the next. The exchange calls
// playerDied once for each death, and notes a revival on a later turn.
void Instance::act() {
    if (!over_) buryFoes();
    if (!over_ && std::exchange(playerLives_, player.alive()) && !player.alive()) playerDied();
    if (over_ || !deadline_ || map_->world.now() < deadline_) return;
    // Cleared first, so that timeIsUp runs once even where an override keeps the player inside.
    deadline_ = 0;
    setDecided();
    timeIsUp();
}

// --- foes

bool Instance::nextWave() {
    if (waves_ >= row.waves.size()) return false;
    sendWave(int(waves_++));
    return true;
}

void Instance::sendWave(int index) {
    // With three waves, index 4 sends the second one, 4 % 3 = 1. The row must have at least one
    // wave. waves_ isn't moved here, only by nextWave.
    for (const Pack &pack : row.waves[size_t(index) % row.waves.size()]) {
        MonsterRow monster = monsterAt(pack.monster, foeLevel);
        if (pack.strength) monster.strength = pack.strength;
        // Called once for a pack, after level and strength are set, so that a derived class has
        // the last word on all its foes.
        prepare(monster);
        for (int i = 0; i < pack.count; ++i) send(monster, nearField());
    }
}

void Instance::carryOneOf(MonsterRow &monster, ItemTypes types) const {
    std::erase_if(types, [&](const data::PropItem *item) { return !fits(player.me, *item); });
    if (types.empty()) return;
    const data::PropItem &item = *map().world.anyOf(types);
    if (!std::ranges::count(monster.drops, item.name, &data::NamedPrize::name))
        monster.drops.push_back({item.name.c_str()});
}

Tile Instance::nearField() const {
    auto scatter = [this] { return map_->world.random.between(-FIELD_RADIUS, FIELD_RADIUS); };
    return field() + Tile{scatter(), scatter()};
}

Stroller &Instance::addRival(const StrollerRow &who) {
    auto rival = std::make_shared<Stroller>(std::make_unique<Character>(rivalOf(who, player.level)));
    map_->add(rival, nearField());
    return *rival;
}

Foe &Instance::sendRival(const StrollerRow &who, Tile tile, int strength) {
    return sendRival(rivalOf(who, player.level), tile, strength);
}

Foe &Instance::sendRival(const Character &who, Tile tile, int strength) {
    // The level is five sixths of the player's, rounded down: 50 gives 41. The look is put on
    // before the foe joins the map.
    const Look look = lookOf(who);
    auto dress = [&look](Foe &foe) { foe.look = look; };
    return send(bossRow(who.name, look.cloth, player.level * 5 / 6, strength), tile, dress);
}

Foe &Instance::send(MonsterRow monster, Tile tile, const std::function<void(Foe &)> &prepare) {
    // Further foes take the win back, and deserted hands over loot only after a win; so what was
    // won so far is given now.
    if (std::exchange(won_, false)) handOverLoot();
    auto foe = std::make_shared<Foe>(std::move(monster), map_->ground.nearestFree(tile));
    if (prepare) prepare(*foe);
    map_->add(foe, tile);
    return *foes_.emplace_back(std::move(foe));
}

void Instance::dismissFoes() {
    // The list is emptied first, so buryFoes never sees these foes, and neither killed nor cleared
    // is called for them.
    for (const auto &foe : std::exchange(foes_, {})) map_->remove(*foe);
}

// Between the blows, not within one: a step may end the whole fight.
void Instance::buryFoes() {
    auto firstDead = std::stable_partition(foes_.begin(), foes_.end(), [](const auto &foe) { return foe->alive(); });
    // The dead leave foes_ before killed is called, because that step may send new foes into the
    // same list. Such foes also put off cleared, which needs foes_ to be empty after the last
    // killed.
    std::vector<std::shared_ptr<Foe>> dead(firstDead, foes_.end());
    foes_.erase(firstDead, foes_.end());
    for (const auto &foe : dead)
        if (!over_) killed(*foe);
    if (over_ || dead.empty() || !foes_.empty()) return;
    map_->world.shared<Storing>().isDue = true;
    cleared();
}

namespace {

constexpr const char *NOT_INSIDE = "the character is in no instance";

std::string slay(Player &player, const Words &words) {
    Instance *instance = Instance::of(player);
    if (!instance) return NOT_INSIDE;
    if (instance->foes().empty()) return "there is no foe";
    int left = numberAt(words, 0, INT32_MAX);
    for (const auto &foe : instance->foes())
        if (left-- > 0) foe->suffer(player, {.damage = 1'000'000'000, .delay = 0, .magic = true});
    // Buries the slain within the command, and not on the next turn; until then they stay in the
    // list that the loop walks through.
    instance->act();
    return "";
}

void leaveAny(Player &player) {
    if (Instance *instance = Instance::of(player)) instance->leave();
}

const ScriptAnswers scripts{
    {scriptmsg::c2s_leave_szzc, [](Player &player, int, int, const std::string &) { leaveAny(player); }},
};
const WordAnswers words{
    {NetProtocol::cReqNPCTalk, "leaveInstance",
     [](Player &player, uint32_t, const std::string &) { leaveAny(player); }},
};

const Commands commands{
    {"slay", "[COUNT]", "the character kills the foes of its instance", slay},
    {"timeleft", "SECONDS", "of the character's instance",
     [](Player &player, const Words &words) -> std::string {
         Instance *instance = Instance::of(player);
         if (instance) instance->setTimeLimit(numberAt(words, 0, 1));
         return instance ? "" : NOT_INSIDE;
     }},
};

}  // namespace

}  // namespace localserver
