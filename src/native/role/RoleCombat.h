// How the main character uses skills. Each order of the player waits for its turn, a moment for its skill to rest, and
// until the last cast has been answered and its target is in range, and is carried out once. The fight goes on behind
// the orders: a tap on a monster, the attack button, self-defence and auto-combat ask for one, and a new one takes the
// place of the old one. Who steers decides himself where to go: until he lets go, only what is in range is struck.
#pragma once

#include <cstdint>
#include <deque>
#include <initializer_list>
#include <map>
#include <memory>
#include <optional>

#include "native/world/MapGeometry.h"

class AliveGhost;
class GameRole;
class RoleWalk;

int firstLearnt(const GameRole &role, std::initializer_list<int> skills);  // 0: none

class RoleCombat {
public:
    static constexpr int USUAL = 0;  // the skill that usualAttack() names when its turn comes

    RoleCombat(GameRole &role, RoleWalk &walk) : role_(role), walk_(walk) {}

    void update(int64_t now);  // once a frame

    void use(int skillId);  // an order: on the target, else on the nearest monster, else into the air
    void fight(const std::shared_ptr<AliveGhost> &target, int skillId = USUAL);  // a monster until it is dead
    void endFight();
    void leaveFoes();     // the fight, and every order but those that the character carries out on itself
    void steeringEnds();  // and every foe that he has fled from meanwhile is left
    bool isOrdered(int64_t now) { return nextOrder(now) != orders_.end(); }  // and the skill has rested
    bool fights() const { return fight_.has_value(); }
    std::shared_ptr<AliveGhost> foe() const;                                    // whom it fights
    void choose(const std::shared_ptr<AliveGhost> &ghost) { chosen_ = ghost; }  // the player, as his target
    bool hasFoe() const;                                                        // to strike at now or soon
    void forget(const std::shared_ptr<AliveGhost> &ghost);                      // it is dead or gone

    int singleTargetSkill() const;  // of the job, when learnt and switched on; else 0
    int usualAttack() const;        // that one, or the plain blow; after a refusal always the blow
    bool isOn(int skillId) const;   // of a skill that is a switch

    // --- what became of it
    void castRefused();
    int64_t restLeft(int skillId, int64_t now) const;  // milliseconds
    bool hasRested(int skillId, int64_t now) const { return restLeft(skillId, now) == 0; }
    bool wasRefused() const;                             // the last one; without mana, one of the last few
    int64_t sinceCast(int skillId, int64_t now) const;   // milliseconds
    uint32_t outOfReach() const { return outOfReach_; }  // the last target that it could not come near to

private:
    enum class On { Itself, Target, Air };
    enum class Way { There, Going, None };
    struct Foe {
        std::weak_ptr<AliveGhost> ghost = {};
        int away = 0;  // tiles, when the order was given
    };
    struct Order {
        int skill;
        On on = On::Itself;
        Foe target = {};
        bool isChosen = false;  // by the player: nobody else will do
    };
    using Orders = std::deque<Order>;
    struct Fight {
        Foe target;
        int skill;  // of the next blow
    };

    void turnTo(const std::shared_ptr<AliveGhost> &ghost);
    void pressed();
    void leaveBehind();
    Foe at(const std::shared_ptr<AliveGhost> &ghost) const;
    bool hasFledFrom(const Foe &foe) const;
    std::shared_ptr<AliveGhost> targetFor(int skillId) const;
    std::shared_ptr<AliveGhost> monsterAim() const;
    Orders::iterator nextOrder(int64_t now);
    void obey(Orders::iterator next, int64_t now);
    void strike(int64_t now);
    bool mayCast(int64_t now) const;
    Way comeNear(const AliveGhost &target);
    void endApproach();
    void cast(int64_t now, int skill, const AliveGhost *target);

    GameRole &role_;
    RoleWalk &walk_;
    Orders orders_;  // the next one first
    std::optional<Fight> fight_;
    std::optional<Tile> approached_;  // where the target stood when it set out
    std::map<int, int64_t> casts_;    // by skill: when
    std::map<int, int64_t> rests_;    // by skill: since when
    int lastSkill_ = 0;
    std::optional<int64_t> restedSince_;  // that skill, before
    std::weak_ptr<AliveGhost> chosen_;
    std::optional<int64_t> refusedAt_;
    uint32_t outOfReach_ = 0;
};
