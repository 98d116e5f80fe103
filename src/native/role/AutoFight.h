// Auto-combat: four times a second it looks for the next thing to do and tells the other parts of the character. It
// picks up what lies near, then fights, and asks the game for a walk when there is nobody to fight. While it is off,
// the character still drinks and defends itself. All that waits while an order of the player does.
#pragma once

#include <cstdint>
#include <map>
#include <memory>
#include <optional>
#include <string>

#include "native/world/MapGeometry.h"

class AliveGhost;
class GameRole;
class ItemGhost;
class RoleCombat;
class RoleWalk;
class UserData;

class AutoFight {
public:
    AutoFight(GameRole &role, RoleWalk &walk, RoleCombat &combat) : role_(role), walk_(walk), combat_(combat) {}

    // Where it stands. A quarry comes before all others, and they are fought only near this place.
    static void start(GameRole &role, const std::string &quarry = {});

    void enterMap();
    void update(int64_t now);  // once a frame

    // The game began an automatic walk. One that it began when asked for it ends as soon as there is something to do.
    void walkBegins();

private:
    void rememberAttacker(int64_t now);
    bool mayAct(const UserData &user, int64_t now) const;

    bool pickUp(UserData &user, int64_t now);
    bool isWanted(UserData &user, const ItemGhost &item, int64_t now);
    bool hasRoomFor(const ItemGhost &item, int64_t now);
    void take(const ItemGhost &item, int64_t now);

    void strikeBack(const UserData &user, int64_t now);
    std::shared_ptr<AliveGhost> chooseTarget(const UserData &user, int64_t now);
    std::shared_ptr<AliveGhost> attacker(const UserData &user, int64_t now) const;
    bool isPrey(const AliveGhost &monster) const;
    bool isGuest(const AliveGhost &monster) const;
    bool isFarAbove(const AliveGhost &monster) const;
    bool leadsAway(const AliveGhost &monster) const;
    int chooseSkill(const UserData &user, const AliveGhost &target, int64_t now) const;
    int warriorSkill(const UserData &user, int64_t now) const;
    int supportSkill(const UserData &user, int64_t now) const;
    int groupSkill(const UserData &user, const AliveGhost &target, int64_t now) const;
    bool mayUse(const UserData &user, int option, int skillId, int64_t now) const;

    void endWandering();
    void lookElsewhere(int64_t now);
    void askForWalk(int64_t now);

    struct Hit {
        int attacker = 0, hp = 0, change = 0;
        bool operator==(const Hit &) const = default;
    };

    GameRole &role_;
    RoleWalk &walk_;
    RoleCombat &combat_;

    int64_t nextLook_ = 0;
    Hit lastHit_;
    int64_t lastHitAt_ = 0;

    uint32_t item_ = 0;  // that it is after
    int64_t itemSince_ = 0;
    std::map<uint32_t, int64_t> leftAlone_;  // items: until when
    std::optional<int64_t> bagFullAt_;       // when the game was told

    std::optional<int64_t> idleSince_, askedAt_;
    bool asked_ = false;      // for a walk; the game has not answered yet
    bool wandering_ = false;  // it has
};
