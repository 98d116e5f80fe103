// Whom the main character fights or looks at: a monster's name and health, a player's head with its menu, a world boss.
#pragma once

#include <memory>
#include <string>

#include "app/game/main/HudPart.h"

class AimMonsterPanel;
class AimPlayerPanel;
class AliveGhost;
class BossBlood;

class TargetHeads : public HudPart {
public:
    explicit TargetHeads(GameUILayer &hud);

    void changeAim(const std::shared_ptr<AliveGhost> &aim);  // the main character's target; null: none
    void playerChanged(const AliveGhost &player);            // shown when he is the target
    void closeMenu();                                        // of the player's head
    engine::Rect monsterArea() const;                        // on the screen; empty without one
    // Health of an actor that was hit; shown when it is the target.
    void showAimHP(unsigned actor, int oldHp, int hp, int maxHp);

    // A maximum of 0 is not known yet.
    void addBossLeftBlood(const std::string &name, int hp, int maxHp);
    void updateBossBlood(int hp);
    void closeBossBlood();

protected:
    void prepare() override;

private:
    void showPlayer(const AliveGhost &player);
    void removePlayer();

    AimMonsterPanel *monster_aim_;
    AimPlayerPanel *player_ = nullptr;
    BossBlood *bossBlood_ = nullptr;
};
