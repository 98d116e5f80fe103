// How the main character uses skills. A wish is kept until its target is in range and the last cast has been answered.
// The attack button, a tap on a monster and auto-combat are only sources of such wishes.
#pragma once

#include <cstdint>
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
    RoleCombat(GameRole &role, RoleWalk &walk) : role_(role), walk_(walk) {}

    void update(int64_t now);  // once a frame

    void use(int skillId);  // on the target, else on the nearest monster, else into the air
    void attack(const std::shared_ptr<AliveGhost> &target, int skillId);
    void stop();
    bool hasTarget() const { return wish_.aimed; }
    void forget(const std::shared_ptr<AliveGhost> &ghost);  // it is dead or gone

    int singleTargetSkill() const;  // of the job, when learnt and switched on; else 0
    int usualAttack() const;        // that one, or the plain blow
    bool isOn(int skillId) const;   // of a skill that is a switch

    // --- what became of it
    void castShown() { castRefused_ = false; }
    bool castRefused() const { return castRefused_; }    // the last one, once it has been answered
    int64_t sinceCast(int skillId, int64_t now) const;   // milliseconds
    uint32_t outOfReach() const { return outOfReach_; }  // the last target that it could not come near to

private:
    struct Wish {
        int skill = 0;  // 0: none
        std::weak_ptr<AliveGhost> target;
        bool aimed = false;
        std::optional<Tile> approached;
    };

    int range() const;
    void pressed();
    void leaveBehind();
    bool inRange(const AliveGhost &target);
    void cast(int64_t now, const AliveGhost *target);

    GameRole &role_;
    RoleWalk &walk_;
    Wish wish_;
    std::map<int, int64_t> casts_;  // by skill: when
    bool castRefused_ = false;
    uint32_t outOfReach_ = 0;
};
