/*
 * Puts a new skill on the wheel and then plays the scene for it. The constructor changes the role
 * and the wheel; start only shows: it darkens the screen, picks the target, and lets an icon fly
 * there before arrived ends the scene or waits for a tap. fixedSlot ties both together, its result
 * deciding the wheel's place, the page, the target and whether this is the job's first skill.
 */
#include "app/game/panel/tasks/SkillIntro.h"

#include "app/game/data/SkillNames.h"
#include "app/game/main/BottomSkillLayer.h"
#include "app/game/model/UserDataInfo.h"
#include "app/resmng/PanelKeys.h"
#include "app/ui/FrameEffect.h"
#include "app/ui/Hud.h"
#include "engine/scene/ScreenWatch.h"
#include "engine/ui/Label.h"
#include "native/role/GameRole.h"

using namespace engine;

namespace guide {

namespace {

constexpr int SLOTS_A_PAGE = 4;
constexpr ui::FrameEffect HALO{"activityn", "activityn_00%d.png", 1, 8, 0.08};
constexpr double BEFORE_SLOTS = 1, SLOT_GROWTH = 0.2, BEFORE_FLIGHT = 2;
constexpr Vec2 CAPTION{0, -140}, BUBBLE{-300, 300};
constexpr Color CAPTION_COLOR{255, 247, 153, 255};

// By job, in the order of the slots.
const std::map<int, std::vector<int>> SystemSkill{
    {resmng::CARRER_ZS, {103, 104, 105, 106}},
    {resmng::CARRER_FS, {401, 405, 402, 409, 411, 412, 414}},
    {resmng::CARRER_DS, {501, 504, 503, 506, 509, 508, 513}},
};

// From 0; -1: none.
int fixedSlot(int job, int skill) {
    if (skill == resmng::SKILL_TYPE_ZhaoHuanKuLou) skill = resmng::SKILL_TYPE_ZhaoHuanShenShou;  // until that one comes
    // Only the local copy was exchanged: the constructor still gives the wheel the skill itself,
    // in the slot found for the other one.
    auto skills = SystemSkill.find(job);
    if (skills == SystemSkill.end()) return -1;
    auto found = std::find(skills->second.begin(), skills->second.end(), skill);
    return found == skills->second.end() ? -1 : int(found - skills->second.begin());
}

}  // namespace

// A skill without an entry in the name list changes neither role nor wheel. Slots count from 0
// here but from 1 on the wheel: for CARRER_FS, skill 402 is found at 2 and set to 3.
SkillIntro::SkillIntro(ui::Hud &hud, int skill) : WheelScene(hud), skill_(skill) {
    if (!data::SKILL_NAME_LIST.find(skill_)) return;
    role().clearSkillAddList();
    role().m_uiState &= ~resmng::STATE_CHANGE_SKILLSHORTCUT;
    if (int slot = fixedSlot(role().mJob, skill_); slot >= 0) wheel_.setSkillTo(skill_, slot + 1);
}

void SkillIntro::start() {
    const data::SkillName *name = data::SKILL_NAME_LIST.find(skill_);
    if (!name) return;

    darken();
    addPassingLight();
    int slot = fixedSlot(role().mJob, skill_);
    Widget &target = slot >= 0 ? takeSlot(slot) : *hud_.buttonOf(resmng::MAIN_BUTTON_INFO);
    // Must follow takeSlot, which shows the slots at once; popSlotsIn then shrinks them so that
    // they can grow.
    if (slot == 0) popSlotsIn();

    auto *caption = add(std::make_shared<Label>("习得 " + name->name, 25, CAPTION_COLOR));
    caption->setAnchor({0.5, 0.5});
    pinToScreen(*caption, {0.5, 0.5}, CAPTION);
    auto *icon = add(std::make_shared<Sprite>("#skill" + std::to_string(skill_) + ".png"));
    pinToScreen(*icon, {0.5, 0.5});
    popAndFly(
        *icon, [&target] { return target.screenArea().center(); }, BEFORE_FLIGHT,
        [this, icon, slot] {
            icon->remove();
            arrived(slot == 0);
        });
}

Widget &SkillIntro::takeSlot(int slot) {
    // The first four slots, 0 to 3, are on page 0; a skill at index 4 or later needs the other
    // page turned up first.
    showPage(slot >= SLOTS_A_PAGE ? -1 : 0);
    showSlots(true);
    Widget &button = onWheel(WheelSkills::BUTTONS[slot]);
    hideIconIn(button);
    return button;
}

void SkillIntro::popSlotsIn() {
    for (Widget *arrow : pageArrows()) arrow->setVisible(false);
    // Also registered for the end, so the slots are shown even if the scene stops before the delay
    // has run out.
    atEnd([this] { showSlots(true); });
    run(sequence({delay(BEFORE_SLOTS), call([this] { showSlots(true); })}));

    for (int slot = 0; slot < SLOTS_A_PAGE; ++slot) {
        Widget &button = onWheel(WheelSkills::BUTTONS[slot]);
        Node *halo = add(HALO.looping());
        auto follow = [&button](Node &halo, float) { halo.setPosition(button.screenArea().center()); };
        // Places the halo before its first frame. It is a child of the scene, not of the button,
        // so the tween has to keep moving it to the button's centre.
        follow(*halo, 0);
        halo->run(sequence({tween(BEFORE_SLOTS, 0, 1, follow), removeSelf()}));

        button.setScale(0.01f);
        // Each slot has its full size after 1 + 0.2 = 1.2, well within the 2 of BEFORE_FLIGHT.
        ActionHandle growth = button.run(sequence({delay(BEFORE_SLOTS), scaleTo(SLOT_GROWTH, 1)}));
        // The button belongs to the wheel and outlives the scene. Growth is stopped before the
        // scale is set, or a running action could change it again and leave a tiny button.
        atEnd([&button, growth] {
            button.stop(growth);
            button.setScale(1);
        });
    }
}

void SkillIntro::arrived(bool first) {
    // Later skills end the scene on landing; the first one stays with its bubble until a touch.
    if (!first) return end();
    showIcon();
    showBubble("点击释放技能", corner::BOTTOM_RIGHT, BUBBLE);
    onTouch([this] { endAfterTouch(); });
}

}  // namespace guide
