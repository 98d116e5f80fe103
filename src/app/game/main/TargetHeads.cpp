/*
 * Shows whom the character has chosen, and a world boss beside that. changeAim sorts the target: a
 * player gets a head with a menu, whatever can be fought or is of the slave type gets the monster
 * bar, and a player who can be fought gets both. The monster bar exists from the start and is only
 * shown and hidden, while the other two are created on demand and removed. Their presence is
 * reported to the top bar, and prepare() keeps the rest below whatever stands above.
 */
#include "app/game/main/TargetHeads.h"

#include <algorithm>

#include "app/game/main/AimMonsterPanel.h"
#include "app/game/main/AimPlayerPanel.h"
#include "app/game/main/BossBlood.h"
#include "app/game/main/GameUILayer.h"
#include "app/game/main/InstanceHead.h"
#include "app/game/main/TopBar.h"
#include "app/game/model/UserDataInfo.h"
#include "app/resmng/PanelKeys.h"
#include "app/ui/FadeMsgPanel.h"
#include "native/role/Foes.h"
#include "native/role/GameRole.h"

namespace {

// Below the upper edge. A monster's bar follows the buttons closely: a boss who stands above the character is tall.
constexpr float MONSTER_TOP = 66, PLAYER_TOP = 4, BOSS_TOP = 6, BELOW_BOSS = 96;
constexpr float GAP = 4;
constexpr int SEEN_THROUGH = 130;  // opacity of a bar before the monster that it is about

void letGo() {
    role().changeTheAim(nullptr);
}

// Compares the bar with a box of 40 by 60 standing on the target's feet.
bool hidesAim(const engine::Rect &bar) {
    constexpr engine::Size BODY{40, 60};
    const auto aim = role().aim();
    if (!aim) return false;
    const engine::Vec2 way = aim->getSpritePosition() - role().getSpritePosition();
    // The target's distance from the character is added to his place on the screen. Sprite
    // positions count y downwards, the screen upwards, hence the changed sign.
    const engine::Vec2 foot = role().getSceenPosition() + engine::Vec2{way.x, -way.y};
    return !bar.intersection({foot.x - BODY.width / 2, foot.y, BODY.width, BODY.height}).empty();
}

}  // namespace

TargetHeads::TargetHeads(GameUILayer &hud) : HudPart(hud) {
    monster_aim_ = add(std::make_shared<AimMonsterPanel>(), 0, resmng::AIM_MONSTER_INFO);
}

// What stands above them comes and goes: a world boss, or an instance's time and rewards.
void TargetHeads::prepare() {
    const float head = layers().part<InstanceHead>()->depth();
    // A boss goes before the instance's head. With a head 50 deep, 54 is taken: the monster bar
    // stays at its minimum of 66, the player's head goes to 54. With a depth of 80 both stand at
    // 84.
    const float taken = bossBlood_ ? BELOW_BOSS : head > 0 ? head + GAP : 0;
    monster_aim_->setPosition(0, -std::max(taken, MONSTER_TOP));
    // Asked after the bar was moved, so its new place decides.
    monster_aim_->setOpacity(hidesAim(monsterArea()) ? SEEN_THROUGH : 255);
    if (player_) player_->setPosition(0, -std::max(taken, PLAYER_TOP));
}

void TargetHeads::changeAim(const std::shared_ptr<AliveGhost> &aim) {
    if (aim && aim->isPlayer()) {
        showPlayer(*aim);
    } else {
        removePlayer();
    }
    const bool isBeast = aim && aim->mType == resmng::GHOST_TYPE_SLAVE;
    if (aim && (aim->canBeFought() || isBeast) && aim->mHp > 0) {
        // Only a hint: the bar is shown all the same.
        if (!mayStrike(role(), *aim)) FadeMsgPanel::show_common_msg("当前攻击模式不能攻击该目标");
        monster_aim_->update_info(*aim);
    } else {
        monster_aim_->leave();
    }
}

void TargetHeads::showPlayer(const AliveGhost &player) {
    if (!player_) {
        player_ = add(std::make_shared<AimPlayerPanel>(letGo), 0, resmng::AIM_PLAYER_INFO);
        hud_.topBar->setAway(TopBar::Target, true);
    }
    // Choosing the same player again leaves his head as it is; changed data comes through
    // playerChanged().
    if (player_->ghostId() != player.mID) player_->update_info(player);
}

void TargetHeads::playerChanged(const AliveGhost &player) {
    if (player_ && player_->ghostId() == player.mID) player_->update_info(player);
}

void TargetHeads::removePlayer() {
    if (!player_) return;
    std::exchange(player_, nullptr)->remove();
    hud_.topBar->setAway(TopBar::Target, false);
}

void TargetHeads::closeMenu() {
    if (player_) player_->close_tag();
}

engine::Rect TargetHeads::monsterArea() const {
    return monster_aim_->visible() ? monster_aim_->children().front()->screenArea() : engine::Rect{};
}

void TargetHeads::showAimHP(unsigned actor, int oldHp, int hp, int maxHp) {
    if (monster_aim_->ghostId() == actor) monster_aim_->updateHP(oldHp, hp, maxHp);
}

// --- a world boss

void TargetHeads::addBossLeftBlood(const std::string &name, int hp, int maxHp) {
    // A further call for a boss who is already shown changes his health, not his name.
    if (bossBlood_) return bossBlood_->update(hp, maxHp);
    bossBlood_ = add(std::make_shared<BossBlood>(name, hp, maxHp), -1, resmng::BOSSBLOOD);
    bossBlood_->setPosition(0, -BOSS_TOP);
    hud_.topBar->setAway(TopBar::Boss, true);
}

void TargetHeads::updateBossBlood(int hp) {
    if (bossBlood_) bossBlood_->update_info(hp);
}

void TargetHeads::closeBossBlood() {
    if (!bossBlood_) return;
    // The field is empty before the node goes, so a second close does nothing and the next boss
    // gets a new bar.
    std::exchange(bossBlood_, nullptr)->remove();
    hud_.topBar->setAway(TopBar::Boss, false);
}
