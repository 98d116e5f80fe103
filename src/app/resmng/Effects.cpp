/*
 * Builds sprites, effects and picture names for many windows. Most functions only return a node,
 * which the caller places; playEffect and createFabaoAnim also attach theirs to a parent. Both get
 * their effect from getFlashAction, and the functions for the membership first pass their level
 * through vipLevel.
 */
#include "app/resmng/Effects.h"

#include "app/game/model/UserDataInfo.h"
#include "engine/core/Engine.h"
#include "native/view/ActorView.h"
#include "native/world/AliveGhost.h"
#include "native/world/GhostManager.h"

using namespace engine;

namespace resmng {

namespace {

// A negative level stands for the main character's current one, read anew at each call.
int vipLevel(int level) {
    return level < 0 ? UserDataInfo::getInstance().current_vip_level : level;
}

}  // namespace

std::shared_ptr<Sprite> getLoadingSpirit() {
    std::shared_ptr<Sprite> spinner = ui::SPINNER.looping();
    spinner->setPosition(Engine::get().center());
    spinner->setScale(2.5f);
    return spinner;
}

std::shared_ptr<Sprite> getQiangHuanEffect(int strengthenLevel) {
    const ui::FrameEffect *stars = ui::starsOf(strengthenLevel);
    return stars ? stars->looping() : nullptr;
}

std::shared_ptr<Effect> getFlashAction(const std::string &file, int times, int index) {
    return Engine::get().animations().effect(file, times, index);
}

void playEffect(PlayedEffect effect) {
    if (!effect.parent) return;
    std::shared_ptr<Effect> played = getFlashAction(effect.path);
    // The middle of the screen is turned into the parent's own coordinates, then measured from the
    // point where its children start.
    Vec2 middle = effect.parent->ownPoint(Engine::get().center()) - effect.parent->childOrigin();
    played->setPosition(effect.pos.value_or(middle));
    // The effect joins the parent before it starts, and the callback goes along with the start.
    effect.parent->add(std::move(played), effect.zorder)->start(std::move(effect.cb));
}

void createFabaoAnim(unsigned actor, int treasure) {
    constexpr int ABOVE_BODY = 50;
    std::shared_ptr<AliveGhost> ghost = UserDataInfo::getInstance().getGhostManager().getGhostById(actor);
    if (!ghost || !ghost->m_pBodySprite) return;
    // The old treasure goes first, so a new one replaces it instead of lying on top, and 0 or less
    // only removes.
    ghost->m_pBodySprite->removeByTag(TREASURE);
    if (treasure <= 0) return;
    // Treasure 3 plays ".../fabao/300". The widening to 64 bits keeps the product from
    // overflowing.
    std::shared_ptr<Effect> effect =
        getFlashAction("interface/animation/hum/fabao/" + std::to_string(int64_t(treasure) * 100), 0);
    // All motion ends with a map, but the main character's body goes on to the next one.
    effect->enterHook = [floating = effect.get()] {
        // The hook is what starts the effect; nothing else here does. It holds a bare pointer
        // because the effect owns the hook, and a shared one would keep the effect alive for ever.
        if (floating->runningActions() == 0) floating->start();
    };
    ghost->m_pBodySprite->add(effect, ABOVE_BODY, TREASURE);
}

std::shared_ptr<DigitLabel> getArtLabel(int number, const std::string &suffix) {
    return std::make_shared<DigitLabel>(std::to_string(number), "interface/big_pucture/numberfly" + suffix + ".png",
                                        Size{19, 28});
}

std::string getVipBTypeIcon(int level) {
    return numberedName("img_vip%02d_b.png", vipLevel(level));
}

std::string getVipSmallIconName(int level) {
    level = vipLevel(level);
    // Level 3 gives "img_v03.png"; level 0 has the picture without a number.
    return level > 0 ? numberedName("img_v%02d.png", level) : "img_vip.png";
}

std::shared_ptr<Sprite> getVipIcon2(int level) {
    level = vipLevel(level);
    return level > 0 ? std::make_shared<Sprite>("#" + numberedName("img_vip%02d_s.png", level)) : nullptr;
}

}  // namespace resmng
