/*
 * Turns touches on a paged wheel of skills and items into orders for the player's character. Slot
 * buttons act when the finger lands and pass the whole touch on to the wheel, so one gesture can
 * both use a skill and turn the page. What lies in the slots comes from skills_, and setSkillIcon
 * brings the buttons in line with it. The page the player chooses is stored as one more shortcut,
 * while lookAt moves the wheel without storing. Shortcuts reach the server through
 * addSaveShortCut.
 */
#include "app/game/main/BottomSkillLayer.h"

#include "app/game/audio/GameAudio.h"
#include "app/game/data/PropItem.h"
#include "app/game/main/GameUILayer.h"
#include "app/game/model/UserDataInfo.h"
#include "app/game/panel/items/ItemUse.h"
#include "app/game/protocol/NetSend.h"
#include "app/resmng/ItemKinds.h"
#include "app/ui/FrameEffect.h"
#include "app/ui/ItemManager.h"
#include "app/ui/Later.h"
#include "engine/core/Log.h"
#include "engine/scene/FrameAnimation.h"
#include "engine/ui/ImageView.h"
#include "native/role/AutoFight.h"
#include "native/role/GameRole.h"
#include "native/world/GhostManager.h"
#include "native/world/UserData.h"

using engine::ImageView;
using engine::TouchPhase;
using namespace resmng;

namespace {

constexpr int PAGE_SLOT = 9, SKILL = 2;  // of a ShortCut
constexpr double SAVE_AFTER = 5, ATTACK_GAP = 0.5, FLASH = 1;
constexpr int SAVING = 1, ATTACKING = 2;

constexpr const char *ITEM_BUTTONS[] = {"Button_05", "Button_06", "Button_07", "Button_08"};
constexpr engine::Size ITEM_ICON{48, 48};

constexpr engine::Color FULL{255, 255, 255, 255}, EMPTY{255, 255, 255, 150}, DARK{40, 40, 40, 255};

constexpr ui::FrameEffect CHARGED{"skillchange", "skillframe_%d.png", 0, 8, 0.06};

bool isSwitch(int skill) {
    return skill == SKILL_TYPE_CiShaJianShu || skill == SKILL_TYPE_BanYueWanDao;
}

void stopAutoFight() {
    info().getUserData().m_isStartAutoFight = 0;
}

}  // namespace

BottomSkillLayer::BottomSkillLayer(GameUILayer &hud) : HudPart(hud), role_(role()), skills_(role_) {
    ui::LayoutView view = addLayout("interface/UI_Main_AttackBoard", {1, 0}, {0, 20});
    if (!view) return;
    effect_ = view.get("ImageView_skillflag");
    wireSlots(view);
    wireAttack(view.get("Button_attack"));
    view.onQuietTap("Button_276878", [this] { hud_.openAutoFight(); });
    addArrow(view, "ImageView_lift", -1);
    addArrow(view, "ImageView_right", 1);
    left_ = view.part("ImageView_lift").get<ImageView>("Image_arrow");
    right_ = view.part("ImageView_right").get<ImageView>("Image_arrow");

    wheel_.setRing(view.get("Panel_skillboard"));
    wheel_.onPage([this](int page) { savePage(page); });
    view.get("Panel_skillboardcove")->onTouch([this](const engine::Touch &touch) { wheel_.touched(touch); });
    wheel_.turnTo(role_.getRoleShortCut(PAGE_SLOT).param, true);
    // showPage rather than savePage: the page was just read from the shortcut and needs no saving.
    showPage(wheel_.page());
    setSkillIcon();
    updateItemIcon();
}

// A finger that stays on a slot may still turn the wheel.
void BottomSkillLayer::onPress(engine::Widget *slot, std::function<void()> action) {
    if (!slot) return;
    slot->onTouch([this, action = std::move(action)](const engine::Touch &touch) {
        // The action runs on Began alone; the wheel sees every phase, Began too, so that it can
        // follow a swipe that starts on a button.
        if (touch.phase == TouchPhase::Began) action();
        wheel_.touched(touch);
    });
}

void BottomSkillLayer::wireSlots(const ui::LayoutView &view) {
    for (int i = 0; i < WheelSkills::SLOTS; ++i) {
        slots_[i].button = view.get(WheelSkills::BUTTONS[i]);
        // Skill slots count from 1, as skills_ does, while slots_ counts from 0; items count from
        // 0 throughout.
        onPress(slots_[i].button, [this, slot = i + 1] { useSkill(slot); });
    }
    for (int i = 0; i < ITEMS; ++i) {
        items_[i] = view.get(ITEM_BUTTONS[i]);
        onPress(items_[i], [this, i] { useItem(i); });
        if (items_[i]) itemIcons_[i] = items_[i]->add(std::make_shared<ImageView>());
    }
}

// --- pages

void BottomSkillLayer::addArrow(const ui::LayoutView &view, const char *name, int way) {
    view.onTap(name, [this, way] { setPage(std::clamp(wheel_.page() + way, -1, 1)); });
}

void BottomSkillLayer::setPage(int page) {
    wheel_.turnTo(page);
    savePage(wheel_.page());
}

void BottomSkillLayer::lookAt(int page) {
    wheel_.turnTo(page);
    showPage(wheel_.page());
}

void BottomSkillLayer::turnBack() {
    lookAt(role_.getRoleShortCut(PAGE_SLOT).param);
}

void BottomSkillLayer::showPage(int page) {
    if (left_) left_->setPicture(page < 0 ? "#arrow_left1_sel.png" : "#arrow_left1.png");
    if (right_) right_->setPicture(page > 0 ? "#arrow_right1_sel.png" : "#arrow_right1.png");
}

// A burst of turns is told to the server once.
void BottomSkillLayer::savePage(int page) {
    showPage(page);
    // The role's own shortcut changes at once, so turnBack finds the new page before the delayed
    // save has gone out.
    role_.replaceShortCut({PAGE_SLOT, SKILL, page, 1}, PAGE_SLOT);
    ui::later(*this, SAVE_AFTER, NetSend::addSaveShortCut, SAVING);
}

// --- what a press does

void BottomSkillLayer::flash(const engine::Widget &button) {
    if (!effect_) return;
    // One effect image serves the skill and item buttons, so the button's middle is taken in
    // screen points and converted to the effect's parent.
    effect_->setPosition(effect_->parent()->ownPoint(button.screenArea().center()));
    // An earlier fade has to stop first, or it would go on lowering the opacity set below.
    effect_->stopAll();
    effect_->setVisible(true);
    effect_->setOpacity(255);
    effect_->run(engine::sequence({engine::fadeOut(FLASH), engine::hide()}));
}

// An empty slot does nothing, not even flash. Using a switch leaves the automatic fight running;
// another skill ends it.
void BottomSkillLayer::useSkill(int slot) {
    int skill = skills_.at(slot);
    if (!skill) return;
    if (!isSwitch(skill)) stopAutoFight();
    role_.m_isReadyAttack = true;
    role_.clickSkills(slot);
    flash(*slots_[slot - 1].button);
}

void BottomSkillLayer::useItem(int slot) {
    int position = info().item_key_use_pos_[slot], type = info().item_key_use_id_[slot];
    // The flash comes before the check, so an item button without a stored position still answers
    // the press.
    flash(*items_[slot]);
    if (position < 0) return;
    ItemUse::consume(position, type);
    if (IsDissipative(type)) GameAudio::playSound(GameSound::sound_drink_drug);
}

// Strikes at once, and anew while the finger stays.
void BottomSkillLayer::wireAttack(engine::Widget *button) {
    if (!button) return;
    button->onTouch([this](const engine::Touch &touch) {
        // A moving finger must not restart the rhythm. Any other phase ends the running
        // repetition, and a new press starts it again, so two never run together.
        if (touch.phase == TouchPhase::Moved) return;
        stopByTag(ATTACKING);
        if (touch.phase != TouchPhase::Began) return;
        attack();
        run(engine::every(ATTACK_GAP, [this] { attack(); }), ATTACKING);
    });
}

// With a monster aimed at and no other kind of target chosen, setting the flags is all that
// happens here; no skill is used directly.
void BottomSkillLayer::attack() {
    role_.m_isReadyAttack = role_.m_bEasyAi = true;
    role_.m_bEasyAiKeepAttack = false;
    auto monster = info().getGhostManager().getMonsterAim();
    auto aim = role_.aim();
    if (monster && (!aim || aim->isMonster())) return;

    // Nobody to strike at by itself: at the chosen player, or into the air.
    stopAutoFight();
    // In peace mode every job strikes from here; in the other modes only CARRER_ZS does.
    if (role_.mAttackMode != TAG_PEACE_STATE && role_.mJob != CARRER_ZS) return;
    int skill = role_.getFightSkill();
    role_.useSkill(skill > 0 ? skill : SKILL_TYPE_YiBanGongJi);
}

void BottomSkillLayer::openAutoFight() {
    ui::playClick();
    AutoFight::start(role_);
}

// --- skills

void BottomSkillLayer::setSkillIcon() {
    for (int slot = 1; slot <= WheelSkills::SLOTS; ++slot) showSkill(slots_[slot - 1], skills_.at(slot));
}

void BottomSkillLayer::showSkill(SkillSlot &slot, int skill) {
    if (!slot.button) return;
    // The tint is set before the early return, so that a slot that was empty from the start still
    // gets its faint look.
    slot.button->setTint(skill ? FULL : EMPTY);
    if (slot.skill == skill) return;
    // The icon and the sign go with the button's children, so both pointers are reset in the same
    // step; a stale sign would still be found by slotOf.
    slot.button->removeAllChildren();
    slot = {slot.button, skill};
    if (!skill) return;
    slot.icon = slot.button->add(std::make_shared<ImageView>("#round_skill" + std::to_string(skill) + ".png"));
    addSign(slot);
}

// Switches show that they are on; the plain blow, that the next one is charged.
void BottomSkillLayer::addSign(SkillSlot &slot) {
    if (isSwitch(slot.skill)) {
        slot.sign = slot.icon->add(std::make_shared<ImageView>("#zs_open_skill.png"));
        slot.sign->setPosition(20, 20);
        slot.sign->setScale(0.7f);
        // Comes last, as it finds this slot through slotOf, which needs the sign to be in place.
        setUpdateSkill(slot.skill);
    } else if (slot.skill == SKILL_TYPE_YiBanGongJi) {
        slot.sign = slot.icon->add(CHARGED.animation().sprite());
        slot.sign->setVisible(false);
    }
}

BottomSkillLayer::SkillSlot *BottomSkillLayer::slotOf(int skill) {
    for (SkillSlot &slot : slots_)
        if (slot.skill == skill && slot.sign) return &slot;
    return nullptr;
}

// The two switches are shown as the learnt skill's mParam1 says, so a repeated call changes
// nothing. SKILL_TYPE_LieHuoJianFa has its sign on the plain blow's slot, and there each call
// flips it: the first shows the sign, the second hides it.
void BottomSkillLayer::setUpdateSkill(int skill) {
    bool charges = skill == SKILL_TYPE_LieHuoJianFa;
    if (!charges && !isSwitch(skill)) return;
    SkillSlot *slot = slotOf(charges ? SKILL_TYPE_YiBanGongJi : skill);
    if (!slot) return engine::logInfo("[SKILL] setUpdateSkill..., %d", skill);
    if (!charges) {
        auto learnt = role_.m_skill.find(skill);
        if (learnt) slot->sign->setVisible(learnt->mParam1 != 0);
        return;
    }
    slot->sign->setVisible(!slot->sign->visible());
    if (slot->sign->visible()) slot->sign->run(CHARGED.animation().action());
}

void BottomSkillLayer::setSkillTo(int skill, int slot) {
    if (!skill || slot < 1 || slot > WheelSkills::SLOTS) return;
    skills_.put(skill, slot);
    // All slots are redrawn, not just this one, because the skill also leaves its old slot.
    setSkillIcon();
    NetSend::addSaveShortCut();
}

void BottomSkillLayer::onSkillChange(int skill, int tag) {
    const int replaced = skills_.updateZhuanShengSkill(skill);
    // A skill that took the place of another needs no slot of its own, so nothing is added then
    // and first_in stays as it was.
    const int placed = replaced ? 0 : skills_.updateSkillAddList(tag);
    const bool first = !replaced && std::exchange(first_in, false);
    if (placed && !first) {
        // With 8 slots, a skill placed in slot 6 turns the wheel to page -1 and one in slot 3 to
        // page 0. The turn is not stored as the player's choice.
        wheel_.turnTo(placed > WheelSkills::SLOTS / 2 ? -1 : 0);
        showPage(wheel_.page());
        flash(*slots_[placed - 1].button);
    }
    if (replaced || placed) {
        setSkillIcon();
        NetSend::addSaveShortCut();
    }
    if (isSwitch(skill)) setUpdateSkill(skill);
    updateSpSkill();
}

void BottomSkillLayer::updateSpSkill() {
    auto ring = role_.getNetItem(ITEM_FASHION_SPECIAL_RING_POSITION);
    // The skill may stay while the ring brings it; without such a ring it leaves the wheel if it
    // has a slot there.
    if ((ring && WheelSkills::bringsFire(ring->mTypeID)) || !skills_.slotOf(SKILL_TYPE_BaoLieHuoYan)) return;
    skills_.takeOff(SKILL_TYPE_BaoLieHuoYan);
    setSkillIcon();
}

// --- items

void BottomSkillLayer::updateItemIcon() {
    for (int i = 0; i < ITEMS; ++i) {
        const int type = info().item_key_use_id_[i];
        // A button with no item set shows the default item of its place, darkened.
        const data::PropItem *item = data::propItem.find(type ? type : WheelSkills::ITEMS[i]);
        if (!item || !itemIcons_[i]) continue;
        itemIcons_[i]->setPicture("#" + ItemManager::iconName(item->icon_id));
        itemIcons_[i]->setSize(ITEM_ICON);
        itemIcons_[i]->setTint(type ? FULL : DARK);
    }
}
