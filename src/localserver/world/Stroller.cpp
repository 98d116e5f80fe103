/*
 * Runs the people whom the server itself plays, from the table `strollers`. A row's place in the
 * table settles his home map, his level and what he wears. Once addStroller() has put him on a
 * map, act() drives him: he chats when nextChat_ is due, goes after prey_ while it holds, and
 * otherwise walks to goal_, rests and picks the next. struckBy() and choosePrey() only set prey_;
 * the chase begins in act(), once nextStep_ has passed.
 */
#include "localserver/world/Stroller.h"

#include "localserver/Growth.h"
#include "localserver/character/Guilt.h"
#include "localserver/instances/Challenges.h"
#include "localserver/social/Guilds.h"
#include "localserver/social/Teams.h"
#include "localserver/world/Monster.h"
#include "localserver/world/Strikes.h"
#include "localserver/world/World.h"
#include "native/net/Protocol.h"
#include "native/shared/SharedValues.h"

namespace localserver {

using namespace NetProtocol;

namespace {

constexpr int STEP_TIME = 600, BLOW_TIME = 1200, BACK_TIME = 15'000, VISIT_TIME = 20'000;  // milliseconds
constexpr int PREY_RADIUS = 12, CHASE = 14, SCATTER = 25;                                  // tiles

// Picks evenly among the matching sayings in one pass: the n-th match replaces the choice with a
// chance of 1 in n, so the first is taken for sure and the third in one case of three. Without a
// match the table's first saying stays; the table must not be empty.
const Saying &saying(World &world, bool answer) {
    const Saying *said = &*sayings.begin();
    int seen = 0;
    for (const Saying &saying : sayings)
        if (saying.answer == answer && world.random.between(0, seen++) == 0) said = &saying;
    return *said;
}

// Some show off what the mall sells: no crowd is all in armour.
void dressUp(Character &character, size_t number) {
    constexpr std::array TRINKETS{156013, 156016, 156019, 156022, 156028};
    constexpr std::array SUITS{140003, 140006, 140009, 140018};
    constexpr int DRESSES = 4000;  // from a man's suit to the woman's dress
    auto wear = [&](int type, int position) {
        character.items.push_back(makeItem(type));
        character.items.back().position = position;
    };
    // Number 6 gets both: 6 / 2 % 5 = 3 is trinket 156022, and 6 / 3 % 4 = 2 is suit 140009, or
    // 144009 for a woman. Number 1 gets neither.
    if (number % 2 == 0) wear(TRINKETS[number / 2 % TRINKETS.size()], resmng::ITEM_FASHION_WEAPON_POSITION);
    if (number % 3 == 0)
        wear(SUITS[number / 3 % SUITS.size()] + (character.gender == resmng::SEX_FEMALE ? DRESSES : 0),
             resmng::ITEM_FASHION_CLOTH_POSITION);
}

// Counts by address, so `who` must be the row in the table itself, not a copy.
int numberOf(const StrollerRow &who) {
    return int(&who - strollers.rows().data());
}

// The first ones live in the town, and the next ones on the other maps, beginning with the last one of the table: the
// guilds' elders come early and stand high. Who is left is never online, and counts as of the town.
const MapRow &homeOf(const StrollerRow &who) {
    const MapRow &town = *maps.find(HOME_MAP);
    // With 10 in the town, number 12 leaves 2; if the last map holds 5, 2 - 5 is below zero and he
    // lives there. Below zero at once means the town.
    int number = numberOf(who) - town.strollers.count;
    for (auto map = maps.rows().rbegin(); number >= 0 && map != maps.rows().rend(); ++map) {
        if (&*map == &town) continue;
        number -= map->strollers.count;
        if (number < 0) return *map;
    }
    return town;
}

}  // namespace

Character characterOf(const StrollerRow &who) {
    constexpr int LEVEL_STEP = 17;
    const Crowd &crowd = homeOf(who).strollers;
    // Spreads neighbours in the table over the levels without leaving the range: for 10 to 19,
    // number 3 gives 3 * 17 % 10 = 1, so level 19 - 1 = 18. `highest` must not be below `lowest`.
    const int below = numberOf(who) * LEVEL_STEP % (crowd.highest - crowd.lowest + 1);
    Character character = rivalOf(who, crowd.highest - below);
    dressUp(character, size_t(numberOf(who)));
    return character;
}

void addStroller(Map &map) {
    engine::Random &random = map.world.random;
    // The first row at home here whose name isn't on the map yet. The radius of INT32_MAX leaves
    // nobody out for being far away.
    const auto row = std::ranges::find_if(strollers, [&map](const StrollerRow &who) {
        const auto isHe = [&who](const Stroller &other) { return other.name == who.name; };
        return &homeOf(who) == &map.row && !map.nearest<Stroller>({}, INT32_MAX, isHe);
    });
    if (row == strollers.end()) return;
    auto stroller = std::make_shared<Stroller>(std::make_unique<Character>(characterOf(*row)));
    if (const Guild *guild = guildOf(map.world, row->name)) stroller->guild = guild->name;
    Tile start = map.ground.at(map.row.start);
    map.add(stroller, {start.x + random.between(-SCATTER, SCATTER), start.y + random.between(-SCATTER, SCATTER)});
    teamUpStroller(map.world, size_t(numberOf(*row)));
}

Stroller::Stroller(std::unique_ptr<Character> character) : Person(*character), character_(std::move(character)) {}

void Stroller::visit(const Person &host) {
    goal_ = host.tile + stepTo(2) + stepTo(2);
    // Both times lie ahead, so act() neither moves him nor lets him talk until the visit is over.
    nextStep_ = nextChat_ = map->world.now() + VISIT_TIME;
    jumpTo(goal_);
}

void Stroller::act() {
    World &world = map->world;
    int64_t now = world.now();
    if (!alive() || has(PARALYSIS)) return;
    if (now >= nextChat_) chat();
    if (now < nextStep_) return;
    nextStep_ = now + STEP_TIME;

    auto prey = prey_.lock();
    if (prey && mayAttack(*this, *prey) && !gotAway(*prey)) {
        int reach = job == resmng::CARRER_ZS ? 1 : 6;
        if (distance(tile, prey->tile) > reach) {
            stepTowards(prey->tile);
        } else if (now >= nextBlow_) {
            nextBlow_ = now + BLOW_TIME;
            direction = directionTo(tile, prey->tile, direction);
            int skill = job == resmng::CARRER_ZS   ? resmng::SKILL_TYPE_YiBanGongJi
                        : job == resmng::CARRER_FS ? resmng::SKILL_TYPE_LeiDianShu
                                                   : resmng::SKILL_TYPE_LingHunHuoFu;
            show(skill, prey->tile, prey->id);
            strike(*prey);
        }
        return;
    }
    // A prey that still exists but is no longer to be hunted must be forgotten, or struckBy()
    // would go on ignoring new attackers.
    prey_.reset();

    // goal_.x is -1 until the first goal is chosen. In one case of 41 he rests on the way.
    if (goal_.x >= 0 && tile != goal_ && world.random.between(0, 40) > 0) {
        int ahead = directionTo(tile, goal_, direction);
        if (distance(tile, goal_) > 3 && step(ahead, 2)) return;
        if (stepTowards(goal_)) return;
    }
    // There, or there is no way: a rest, then somewhere else.
    nextStep_ = now + world.random.between(1000, 9000);
    goal_ = map->ground.nearestFree({tile.x + world.random.between(-15, 15), tile.y + world.random.between(-15, 15)});
    if (hp < powers.maxHp) heal(powers.maxHp / 3);
    if (!map->isSafe(tile)) choosePrey();
}

// In an arena they fight until one of them is dead.
bool Stroller::gotAway(const Fighter &prey) const {
    // A monster is followed however far it is; a person is let go beyond 14 tiles.
    return prey.isPerson() && !map->instance && distance(tile, prey.tile) > CHASE;
}

void Stroller::choosePrey() {
    auto *prey = map->nearest<Monster>(tile, PREY_RADIUS, [this](Monster &monster) {
        return monster.alive() && monster.level <= level + 3 && monster.master.expired();
    });
    if (prey) prey_ = prey->self<Fighter>();
}

void Stroller::struckBy(Fighter &attacker) {
    if (prey_.expired()) prey_ = attacker.self<Fighter>();
}

void Stroller::died(Fighter &killer) {
    judgeKilling(killer, *this);
    // The event holds him by a shared pointer, so he exists until it runs; his health returns even
    // if he has left the map by then.
    map->world.after(BACK_TIME, [self = self<Stroller>()] {
        self->hp = self->powers.maxHp;
        if (!self->map) return;
        self->map->tell(cNotifyRelive, int(self->id), 0);
        self->tellHealth();
    });
}

void Stroller::chat() {
    World &world = map->world;
    // nextChat_ is 0 for a new stroller: his first call only draws a time, so that those who
    // arrive together don't all speak at once.
    bool first = nextChat_ == 0;
    nextChat_ = world.now() + world.random.between(20'000, 120'000);
    if (first) return;
    const std::string &text = saying(world, false).text;
    if (world.chance(70)) return map->tell(cNotifyNoramlChat, 0, 0, name, text);
    world.eachMap([&](const Map &map) { map.tell(cNotifyWorldChat, int(id), 0, 0, name, text); });
}

void Stroller::answer(Person &speaker) {
    int thinking = map->world.random.between(1500, 4000);
    // The speaker is held weakly: one who is gone by then gets no answer, and isn't kept in memory
    // for it.
    map->world.after(thinking, [self = self<Stroller>(), speaker = std::weak_ptr<Actor>(speaker.self<Actor>())] {
        auto listener = speaker.lock();
        if (!listener || !self->map) return;
        const std::string &text = saying(self->map->world, true).text;
        listener->hear(Packet::make(cNotifyPrivateChat, int(self->id), 0, 0, self->name, text));
    });
}

}  // namespace localserver
