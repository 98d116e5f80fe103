// How the main character uses skills. Each order of the player waits for its turn, until the last cast has been
// answered and its target is in range, and is carried out once. The fight goes on behind the orders: a tap on a
// monster, the attack button, self-defence and auto-combat ask for one, and a new one takes the place of the old one.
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
    void leaveFoes();  // the fight, and every order but those that the character carries out on itself
    bool isOrdered() const { return !orders_.empty(); }
    bool fights() const { return fight_.has_value(); }
    bool hasFoe() const;                                    // to strike at now or soon
    void forget(const std::shared_ptr<AliveGhost> &ghost);  // it is dead or gone

    int singleTargetSkill() const;  // of the job, when learnt and switched on; else 0
    int usualAttack() const;        // that one, or the plain blow; after a refusal always the blow
    bool isOn(int skillId) const;   // of a skill that is a switch

    // --- what became of it
    void castRefused();
    bool wasRefused() const;                             // the last one; without mana, one of the last few
    int64_t sinceCast(int skillId, int64_t now) const;   // milliseconds
    uint32_t outOfReach() const { return outOfReach_; }  // the last target that it could not come near to

private:
    enum class On { Itself, Target, Air };
    struct Order {
        int skill;
        On on = On::Itself;
        std::weak_ptr<AliveGhost> player = {};  // whom it is meant for; nobody: the monster that is the target by then
        bool operator==(const Order &other) const {
            return skill == other.skill && player.lock() == other.player.lock();
        }
    };
    struct Fight {
        std::weak_ptr<AliveGhost> target;
        int skill;  // of the next blow
    };

    int range() const;
    void pressed();
    void leaveBehind();
    static std::shared_ptr<AliveGhost> targetOf(const Order &order);
    void obey(int64_t now);
    void strike(int64_t now);
    bool mayCast(int64_t now) const;
    bool inRange(const AliveGhost &target);
    void endApproach();
    void cast(int64_t now, int skill, const AliveGhost *target);

    GameRole &role_;
    RoleWalk &walk_;
    std::deque<Order> orders_;  // the next one first
    std::optional<Fight> fight_;
    std::optional<Tile> approached_;  // where the target stood when it set out
    std::map<int, int64_t> casts_;    // by skill: when
    std::optional<int64_t> refusedAt_;
    uint32_t outOfReach_ = 0;
};
