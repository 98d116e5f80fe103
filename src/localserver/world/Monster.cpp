#include "localserver/world/Monster.h"

#include <algorithm>
#include <optional>

#include "localserver/Deeds.h"
#include "localserver/Elixirs.h"
#include "localserver/Growth.h"
#include "localserver/Player.h"
#include "localserver/social/Roster.h"
#include "localserver/social/Teams.h"
#include "localserver/world/Drop.h"
#include "localserver/world/Loot.h"
#include "localserver/world/Rests.h"
#include "localserver/world/Storing.h"
#include "localserver/world/Strikes.h"
#include "localserver/world/World.h"
#include "native/shared/SharedValues.h"

namespace localserver {

namespace {

constexpr int STEP_TIME = 700, LOOK_TIME = 500, CORPSE_TIME = 3000;  // milliseconds
constexpr int PEACE_TIME = 5000;                                     // until its wounds close
constexpr int SIGHT = 6, CHASE = 14;                                 // tiles
constexpr int HEEL = 2, LEASH = 12;                                  // tiles from a pet to its master
constexpr int BEGINNER = 30, MOST_ON_A_BEGINNER = 3;  // below this level; monsters that attack him at once
constexpr int BEHIND = 3, IN_FRONT = 8;               // steps worth walking for a better place

// What an ordinary monster of a level has. Three or four blows of an equal kill it.
Powers powersOf(const MonsterRow &row) {
    int level = row.level;
    int toughness = 10 + row.strength;  // tenths: a boss hits harder, too, but by far not as much as it bears
    Powers powers;
    powers.maxHp = (12 + 7 * level + level * level / 5) * row.strength;
    powers.attack = {(1 + level) * toughness / 11, (3 + level * 8 / 5) * toughness / 11};
    powers.armour = powers.magicArmour = {level / 4, level / 2};
    powers.accuracy = level / 4;
    powers.dodge = level / 5;
    return powers;
}

// How bad a place is for fighting somebody, in steps. Left and right of him both are seen; north of him one is covered,
// and south of him one covers him.
int drawbackOf(Tile place, Tile enemy) {
    const int aside = std::abs(place.x - enemy.x), below = place.y - enemy.y;
    if (aside > 0 && aside >= std::abs(below)) return std::abs(below);
    return below < 0 ? BEHIND : IN_FRONT;
}

}  // namespace

std::shared_ptr<Monster> makeMonster(std::string_view name, Tile home, int radius, std::shared_ptr<Fighter> master) {
    const MonsterRow *row = monsters.find(name);
    return row ? std::make_shared<Monster>(*row, home, radius, std::move(master)) : nullptr;
}

Monster::Monster(const MonsterRow &row, Tile home, int radius, std::shared_ptr<Fighter> master)
    : Monster(master ? resmng::GHOST_TYPE_SLAVE : resmng::GHOST_TYPE_MONSTER, row, home, radius, master) {}

Monster::Monster(int kind, const MonsterRow &row, Tile home, int radius, std::shared_ptr<Fighter> master)
    : Fighter(kind, master ? master->name + "的" + row.id : row.id),
      row(row),
      master(master),
      comesBack(!master),
      home_(home),
      radius_(radius) {
    level = row.level;
    powers = powersOf(row);
    hp = powers.maxHp;
    look.cloth = row.look;
}

uint32_t Monster::recordMaster() const {
    const std::shared_ptr<Fighter> owner = master.lock();
    return owner ? owner->id : 0;
}

// One far below his own level teaches him little, and one far above no more than he can follow.
int Monster::experienceFor(int learner) const {
    constexpr int NEAR = 8;
    const int followed = std::min(level, learner + NEAR), lead = std::max(learner - level - NEAR, 0);
    return std::max((7 + 4 * followed) * row.strength * experienceFactor(learner) * 10 / (10 + 5 * lead), 1);
}

void Monster::act() {
    int64_t now = map->world.now();
    if (!alive() || has(PARALYSIS)) return;
    if (now >= nextLook_) {
        nextLook_ = now + LOOK_TIME;
        findEnemy();
    }
    const auto enemy = enemy_.lock();
    const bool mayFight = enemy && mayAttack(*this, *enemy);
    mayFight ? fight(*enemy) : stroll();
}

// Lets go of an enemy that got away or may not be struck any more, and may find a new one.
void Monster::findEnemy() {
    auto owner = master.lock();
    Tile centre = owner ? owner->tile : home_;
    if (auto enemy = enemy_.lock()) {
        const bool keepsPeace = !defendsItself || map->world.now() - struckAt_ > PEACE_TIME;
        bool lost = !mayAttack(*this, *enemy) || distance(tile, centre) > (owner ? LEASH : CHASE) ||
                    (!owner && keepsPeace && map->isSafe(enemy->tile)) || enemy->has(HIDDEN);
        if (!lost) return;
        enemy_.reset();
    }
    if (owner || !row.wild) return;
    auto *prey = map->nearest<Fighter>(tile, SIGHT, [&](Fighter &other) {
        return other.isPerson() && other.alive() && other.level >= preysFrom && !other.has(HIDDEN) &&
               !map->isSafe(other.tile);
    });
    if (prey && !isOverrun(*prey)) attackNext(*prey);
}

// A beginner is never attacked by a whole pack.
bool Monster::isOverrun(const Fighter &beginner) const {
    if (beginner.level >= BEGINNER) return false;
    return MOST_ON_A_BEGINNER <= std::ranges::count_if(map->actors(), [&](const auto &entry) {
               const auto *other = dynamic_cast<const Monster *>(entry.second.get());
               return other && other->enemy_.lock().get() == &beginner;
           });
}

void Monster::fight(Fighter &enemy) {
    int64_t now = map->world.now();
    if (now >= nextStep_) {
        nextStep_ = now + STEP_TIME;
        if (takePlace(enemy)) nextBlow_ = std::max(nextBlow_, nextStep_);  // it arrives first
    }
    if (now < nextBlow_ || distance(tile, enemy.tile) > row.reach) return;
    nextBlow_ = now + row.pause;
    direction = directionTo(tile, enemy.tile, direction);
    show(row.reach > 1 ? resmng::SKILL_TYPE_MonArrow : resmng::SKILL_TYPE_YiBanGongJi, enemy.tile, enemy.id);
    strike(enemy);
}

// A step towards a tile of its own from which it reaches its enemy and doesn't cover him. False when it stands well, or
// there is no way.
bool Monster::takePlace(const Fighter &enemy) {
    auto isTaken = [this](Tile place) {
        return map->nearest<Fighter>(place, 0, [this](Fighter &other) { return &other != this && other.alive(); });
    };
    const int away = distance(tile, enemy.tile);
    if (away <= row.reach && drawbackOf(tile, enemy.tile) < BEHIND && !isTaken(tile)) return false;

    auto mayStandOn = [this](Tile place) { return map->ground.isFree(place) && !shuns(place); };
    const int radius = std::clamp(away, 1, row.reach);
    std::optional<Tile> best;
    int least = 0;
    bool covers = true;  // the ground leaves no other place than in front of him
    for (int y = -radius; y <= radius; ++y) {
        for (int x = -radius; x <= radius; ++x) {
            const Tile place = enemy.tile + Tile{x, y};
            const int drawback = drawbackOf(place, enemy.tile), effort = distance(tile, place) + drawback;
            if (distance(place, enemy.tile) < radius || !mayStandOn(place)) continue;
            covers &= drawback == IN_FRONT;
            if ((best && effort >= least) || isTaken(place)) continue;
            best = place;
            least = effort;
        }
    }
    if (best && (covers || drawbackOf(*best, enemy.tile) < IN_FRONT)) return goTowards(*best);
    // Next to the others it waits its turn.
    if (away <= row.reach && !covers) return stepTowards(tile + Tile{0, 1});
    return away > row.reach + 1 && goTowards(enemy.tile);
}

// Past the others, and round a corner. Who isn't a pet can be shaken off behind a longer wall.
bool Monster::goTowards(Tile target) {
    const bool isPet = !master.expired();
    std::vector<Tile> taken;
    for (const auto &[id, actor] : map->actors())
        if (const auto *other = dynamic_cast<const Fighter *>(actor.get()); other && other->alive())
            taken.push_back(other->tile);
    const std::vector<int> way = map->ground.way(tile, target, isPet ? LEASH : SIGHT, taken);
    if (way.empty()) return distance(tile, target) > HEEL && stepTowards(target);
    return isPet ? go(way) : step(way[0]);
}

// Runs where it is straight.
bool Monster::go(const std::vector<int> &way) {
    if (way.size() > HEEL && way[0] == way[1] && step(way[0], 2)) return true;
    return stepTowards(tile + stepTo(way[0]));
}

// Where he stands, it waits beside him: there both can be seen.
void Monster::follow(const Fighter &owner) {
    if (owner.map != map) return;
    const bool stands = std::exchange(ownersPlace_, owner.tile) == owner.tile;
    if (distance(tile, owner.tile) <= HEEL) return void(stands && takePlace(owner));
    const std::vector<int> way = map->ground.way(tile, owner.tile, LEASH);
    way.empty() ? jumpTo(owner.tile + stepTo(owner.direction + 4)) : void(go(way));
}

void Monster::stroll() {
    World &world = map->world;
    if (world.now() < nextStep_) return;
    if (auto owner = master.lock()) {
        nextStep_ = world.now() + STEP_TIME;
        return follow(*owner);
    }
    if (hp < powers.maxHp && world.now() - struckAt_ > PEACE_TIME) recover();
    bool away = distance(tile, home_) > radius_;
    nextStep_ = world.now() + (away ? STEP_TIME : world.random.between(1500, 6000));
    away ? stepTowards(home_) : step(world.random.between(0, 7));
}

void Monster::recover() {
    heal(powers.maxHp / 4);
    if (hp < powers.maxHp) return;
    damages_.clear();
    lastAttacker_.clear();
}

void Monster::struckBy(Fighter &attacker) {
    struckAt_ = map->world.now();
    if (!enemy_.lock()) attackNext(attacker);
    noteBlow(attacker);
}

// It hears of a blow before it feels it.
void Monster::noteBlow(Fighter &attacker) {
    bookLastBlow();
    lastAttacker_ = commanderOf(attacker).name;
}

void Monster::bookLastBlow() {
    if (!lastAttacker_.empty() && hp < hpBefore_) damages_[lastAttacker_] += hpBefore_ - hp;
    hpBefore_ = hp;
}

const std::map<std::string, int> &Monster::damages() {
    bookLastBlow();
    return damages_;
}

void Monster::died(Fighter &killer) {
    if (master.expired()) reward(winnerOver(commanderOf(killer)));

    map->world.after(CORPSE_TIME, [self = self<Monster>()] {
        auto *owner = dynamic_cast<Player *>(self->master.lock().get());
        if (owner && owner->pet() == self.get()) owner->callPet(nullptr);
        if (self->map) self->map->remove(*self);
    });
    if (isBoss(row)) map->world.shared<Storing>().isDue = true;
    if (!comesBack) return;
    beginRest(*map, row);
    map->world.after(row.respawn * 1000, [self = self<Monster>(), where = map] {
        where->add(std::make_shared<Monster>(self->row, self->home_, self->radius_), self->home_);
    });
}

// Who strikes last has won; where the server plays him, the player who has done the most.
Fighter &Monster::winnerOver(Fighter &killer) {
    const auto best = std::ranges::max_element(damages(), {}, [](const auto &entry) { return entry.second; });
    Player *first = best == damages_.end() ? nullptr : playerNamed(map->world, best->first);
    return first && !dynamic_cast<Player *>(&killer) ? *first : killer;
}

// One learns from what one does, and close by from what one's team does.
bool Monster::learnsFrom(const Player &player, const std::string &fighter) const {
    if (player.name == fighter) return true;
    const Team *team = teamOf(map->world, fighter);
    return team && team == teamOf(map->world, player.name) && player.alive() && player.map == map &&
           distance(player.tile, tile) <= CHASE;
}

// What those whom the server plays have done counts as the winner's.
double Monster::shareOf(const Player &player, bool isWinner) {
    double own = 0, all = 0;
    for (const auto &[name, damage] : damages()) {
        all += damage;
        if (learnsFrom(player, name) || (isWinner && !playerNamed(map->world, name))) own += damage;
    }
    return all > 0 ? own / all : 0;
}

// The winner gets what there is to get, and his team learns from it, too. From a boss everybody learns who has hurt it.
void Monster::reward(Fighter &winner) {
    std::vector<Player *> winners;
    for (Player *one : playersOnline(map->world)) {
        const bool wins = learnsFrom(*one, winner.name);
        const double share = isBoss(row) ? shareOf(*one, wins) : wins;
        if (share > 0) one->gainExperience(experienceWithBooks(one->me, int(experienceFor(one->level) * share)));
        if (share > 0 && !wins) did(*one, "helped to kill", 1, row.id);
        if (wins) winners.push_back(one);
    }
    if (winners.empty()) return;
    for (Player *one : winners) one->killed(*this);
    auto *first = dynamic_cast<Player *>(&winner);
    dropThings(first ? *first : *winners.front());
}

void Monster::dropThings(Player &owner) {
    for (const Stack &stack : lootOf(row, map->world))
        map->add(std::make_shared<Drop>(stack, owner.me.seed), placeToDrop(*map, tile));
}

Fighter &commanderOf(Fighter &fighter) {
    const auto *pet = dynamic_cast<Monster *>(&fighter);
    const std::shared_ptr<Fighter> master = pet ? pet->master.lock() : nullptr;
    return master ? *master : fighter;
}

}  // namespace localserver
