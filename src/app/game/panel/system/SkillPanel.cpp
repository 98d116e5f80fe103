/*
 * Lists the skills of the role's job and lets the player put them on a wheel of slots, by dragging
 * an icon there or by choosing a row and tapping a slot. Both ways end in updateSkill(), which
 * hands the placement to BottomSkillLayer and then redraws the slots from WheelSkills, so no copy
 * of it is kept here. The constructor must wire the wheel before it draws the slots, and show()
 * then fills the list. Slots are numbered from 1 throughout, with 0 for none.
 */
#include "app/game/panel/system/SkillPanel.h"

#include "app/game/data/SkillLists.h"
#include "app/game/data/SkillNames.h"
#include "app/game/main/BottomSkillLayer.h"
#include "app/game/model/UserDataInfo.h"
#include "app/resmng/Guide.h"
#include "app/resmng/NumberText.h"
#include "app/resmng/PanelKeys.h"
#include "app/ui/FadeMsgPanel.h"
#include "engine/scene/Entrance.h"
#include "engine/ui/ImageView.h"
#include "engine/ui/Label.h"
#include "engine/ui/Layout.h"
#include "engine/ui/ListView.h"
#include "native/items/NetItem.h"
#include "native/role/GameRole.h"

using namespace resmng;
using engine::TouchPhase;

namespace {

constexpr const char *PASSIVE = "被动技能无需装配使用";
constexpr int HIGHEST_LEVEL = 3;
constexpr float ICON = 58, DRAGGED_ICON = 76;
constexpr double REVEAL = 0.15;
constexpr float TAP_SLACK = 10;  // points that a finger may slip without turning the wheel
constexpr engine::Color UNLEARNT_ICON{90, 90, 90, 255}, PLACEHOLDER{128, 194, 105, 255};

const PanelRow row = panelRow<SkillPanel>(BOTTOM_SKILL_INFO);

// The job's skills, and one for each worn ring that brings the fire.
std::vector<int> offeredSkills() {
    // A skill counts as learnt when its index is above 0. Duplicates stay, so two such rings give
    // two rows with the same skill, and selectSkill() opens both.
    std::vector<int> skills = skillsOfJob(role().mJob, [](int skill) { return role().getIndexSKill(skill) > 0; });
    for (int finger : {ITEM_RING1_POSITION, ITEM_RING2_POSITION, ITEM_FASHION_SPECIAL_RING_POSITION})
        if (auto ring = role().getNetItem(finger); ring && WheelSkills::bringsFire(ring->mTypeID))
            skills.push_back(SKILL_TYPE_BaoLieHuoYan);
    return skills;
}

// What leads to a skill's next level.
struct Training {
    double percent = 0;
    // 0 makes describe() write that there is none.
    int needLevel = 0;
};

Training trainingOf(const NetSkill &skill, const cNetSkillDef &def) {
    for (int untrained : {SKILL_TYPE_YiBanGongJi, SKILL_TYPE_ZhaoHuanKuLou, SKILL_TYPE_ZhaoHuanShenShou})
        if (skill.mTypeID == untrained) return {};
    // The level is the index into the two arrays below, which hold three entries, so just 0 to 2
    // may pass.
    if (skill.mLevel < 0 || skill.mLevel >= HIGHEST_LEVEL) return {};
    const int train[]{def.L1_train, def.L2_train, def.L3_train}, need[]{def.L1_need, def.L2_need, def.L3_need};
    // With 150 of 600 points the share is 0.25, which describe() shows as 25 %. A requirement of 0
    // gives a share of 0 instead of a division by zero, and points beyond the requirement stay at
    // 100.
    double share = train[skill.mLevel] > 0 ? double(skill.mExp) / train[skill.mLevel] : 0;
    return {std::clamp(share, 0.0, 1.0) * 100, need[skill.mLevel]};
}

void describe(const ui::LayoutView &tips, int id) {
    std::shared_ptr<NetSkill> skill = role().m_skill.find(id);
    const cNetSkillDef *def = role().getSkillsDesp(role().getIndexSKill(id));
    // Both are needed. The fire of a ring can be offered without being learnt, and then the texts
    // below take their fallbacks.
    bool known = skill && def;
    Training training = known ? trainingOf(*skill, *def) : Training{};
    tips.setText("Label_skillcontent", known ? getSkillDesc(id, std::clamp(skill->mLevel, 0, HIGHEST_LEVEL)) : " ");
    tips.setText("Label_skilltype", known && IsPassiveSkill(id) ? "被动技能" : "主动技能");
    tips.setText("Label_lv", known ? skill->mLevel : 0);
    tips.setText("Label_proficiency", known ? numberText(training.percent) + " %" : "0");
    tips.setText("Label_lvup", training.needLevel > 0 ? "人物等级" + std::to_string(training.needLevel) + "级" : "无");
}

void showUnlearnt(const ui::LayoutView &item, int skill) {
    item.setVisible("Label_skilllv", false);
    // A skill that needs no level shows no such line.
    item.setVisible("Label_skilllvtitle", getNeedLevel(skill) > 0);
    item.setText("Label_skilllvtitle", "需要等级：" + std::to_string(getNeedLevel(skill)));
    for (const char *label : {"Label_skillname", "Label_skilllvtitle"})
        item.setColor(label, engine::Layout::color("grey"));
    if (engine::Widget *icon = item.get("ImageView_activesbg")) icon->setTint(UNLEARNT_ICON);
    if (engine::Widget *button = item.get("Button_skill")) button->setTouchable(false);
}

std::shared_ptr<engine::ImageView> makeIcon(int skill, float size) {
    auto icon = std::make_shared<engine::ImageView>("#round_skill" + std::to_string(skill) + ".png");
    icon->setName("skill" + std::to_string(skill));
    icon->setSize({size, size});
    return icon;
}

std::shared_ptr<engine::Node> makePlaceholder() {
    // At size 16 two of these characters take about 32 points and three about 48, so the four wrap
    // into two lines of two.
    constexpr float TWO_CHARACTERS = 36;
    auto label = std::make_shared<engine::Label>("拖入技能", 16, PLACEHOLDER);
    label->setArea({TWO_CHARACTERS, 0}, engine::HAlign::Center);
    label->setAnchor({0.5, 0.5});
    return label;
}

}  // namespace

SkillPanel::SkillPanel(CloseCallback close)
    : FeaturePanel(std::move(close), "interface/UI_SkillBoard", "Button_closeskill"),
      cove_(view().part("Panel_skillboardcove")) {
    wireWheel();
    updateSkillIcon();
    showPage();
}

void SkillPanel::show() {
    initData();
    showGuide(BOTTOM_SKILL_INFO, 1);
}

// --- the list

void SkillPanel::initData() {
    auto *list = view().get<engine::ListView>("ListView_skilllist");
    if (!list) return;
    std::vector<Node *> entering;
    for (int skill : offeredSkills()) {
        ui::LayoutView item = createSkillItem(skill);
        if (!item) return;
        entering.push_back(list->append(item.take()));
        // The list now has the node; the view is kept so that selectSkill() can reach the row's
        // widgets.
        rows_.push_back({skill, item});
    }
    engine::enterStaggered(entering, {.from = {0, -200}, .seconds = 0.1});
}

ui::LayoutView SkillPanel::createSkillItem(int skill) {
    ui::LayoutView item("interface/UI_Skill_List");
    engine::Widget *icon = item.get("ImageView_activesbg");
    if (!icon) return {};
    item.root()->setTag(skill);
    item.setPicture("ImageView_activesbg", getSkillIcon(skill));
    item.setText("Label_skillname", skillName(skill));
    describe(item.part("Panel_tips"), skill);

    std::shared_ptr<NetSkill> learnt = role().m_skill.find(skill);
    // The fire may come from a ring, so it stays usable when unlearnt and is shown at level 1.
    // Other unlearnt skills leave here before a handler is set, and so can be neither chosen nor
    // dragged.
    if (!learnt && skill != SKILL_TYPE_BaoLieHuoYan) {
        showUnlearnt(item, skill);
        return item;
    }
    item.setText("Label_skilllv", learnt ? learnt->mLevel : 1);
    item.onTap("Button_skill", [this, skill] { selectSkill(skill); });
    icon->holdTouch(!IsPassiveSkill(skill));  // the list stands still under a skill that is dragged
    icon->onTouch([this, skill, icon](const engine::Touch &touch) { drag(skill, *icon, touch); });
    return item;
}

void SkillPanel::selectSkill(int skill) {
    // A second tap on the same skill gives 0, which matches no row: the tips close, and the search
    // below ends the method.
    selected_ = skill == selected_ ? 0 : skill;
    for (const Row &one : rows_) {
        one.view.setVisible("Panel_tips", one.skill == selected_);
        if (engine::Widget *button = one.view.get("Button_skill")) button->setFocused(one.skill == selected_);
    }
    // The row grows downwards, perhaps out of sight. At the share of its place among the rows, all of it is seen.
    auto *list = view().get<engine::ListView>("ListView_skilllist");
    auto chosen = std::find_if(rows_.begin(), rows_.end(), [this](const Row &one) { return one.skill == selected_; });
    if (!list || chosen == rows_.end() || rows_.size() < 2) return;
    // The opened tips must be measured and the rows placed anew first, or the check and the
    // scrolling would go by the old heights.
    chosen->view.root()->settleSize();
    list->layOut();
    // y is the lower edge and grows upwards, so a row that ends at or above the list's lower edge
    // isn't cut off below.
    if (chosen->view.root()->screenArea().y >= list->screenArea().y) return;
    // With five rows the third has index 2 and scrolls to 100 * 2 / 4 = 50 percent. The check for
    // two rows above keeps the divisor from being 0.
    list->scrollToPercent(100 * float(chosen - rows_.begin()) / float(rows_.size() - 1), REVEAL);
}

// --- placing

void SkillPanel::drag(int skill, const engine::Widget &icon, const engine::Touch &touch) {
    if (IsPassiveSkill(skill)) {
        if (touch.phase == TouchPhase::Began) FadeMsgPanel::show_common_msg(PASSIVE);
        return;
    }
    if (touch.phase == TouchPhase::Began) return;

    bool held = touch.phase == TouchPhase::Moved;
    int over = slotAt(touch.current);
    // On release held is false, so this also brings each slot back to its plain size.
    for (size_t i = 0; i < slots_.size(); ++i) slots_[i]->setScale(held && int(i) + 1 == over ? 1.12f : 1);
    if (held) {
        // Made by the first move, so a mere tap on the icon puts nothing under the finger.
        if (!dragged_) dragged_ = add(makeIcon(skill, DRAGGED_ICON), 1);
        dragged_->setPosition(ownPoint(touch.current));
        return;
    }
    // dragged_ is cleared in the same step, so that the next drag makes its own icon rather than
    // moving a removed one.
    if (dragged_) std::exchange(dragged_, nullptr)->remove();
    // Letting go on the icon where the drag began places nothing, even if a slot lies there too.
    if (over && !icon.hit(touch.current)) updateSkill(skill, over);
}

int SkillPanel::slotAt(engine::Vec2 point) const {
    // A hidden slot is passed over, so a skill can't land where the player sees none. The first
    // slot under the point wins, and index 2 is returned as slot 3.
    for (size_t i = 0; i < slots_.size(); ++i)
        if (slots_[i]->visible() && slots_[i]->hit(point)) return int(i) + 1;
    return 0;
}

void SkillPanel::updateSkill(int skill, int slot) {
    // drag() has its own check; this one serves the tap, since a passive skill's row can still be
    // chosen.
    if (IsPassiveSkill(skill)) return FadeMsgPanel::show_common_msg(PASSIVE);
    auto *bar = hudPart<BottomSkillLayer>();
    if (!bar) return;
    ui::playClick();
    // This must come before the redraw, which reads the places back from WheelSkills.
    bar->setSkillTo(skill, slot);
    updateSkillIcon();
}

void SkillPanel::updateSkillIcon() {
    for (size_t i = 0; i < slots_.size(); ++i) {
        int skill = WheelSkills(role()).at(int(i) + 1);
        slots_[i]->removeAllChildren();
        slots_[i]->addChild(skill ? makeIcon(skill, ICON) : makePlaceholder());
    }
}

// --- turning

void SkillPanel::wireWheel() {
    if (!cove_) return;
    wheel_.setRing(cove_.get("Panel_skillboard"));
    wheel_.setLastPage(0);
    wheel_.onPage([this](int) { showPage(); });
    cove_.root()->onTouch([this](const engine::Touch &touch) { wheel_.touched(touch); });
    // The two pages are numbered 0 and -1; showPage() calls them the first and the second.
    cove_.onTap("ImageView_lift", [this] { turnTo(0); });
    cove_.onTap("ImageView_right", [this] { turnTo(-1); });
    for (const char *name : WheelSkills::BUTTONS) {
        engine::Widget *button = cove_.get(name);
        // A gap would shift the numbers of the slots after it, so the wiring ends at the first
        // button missing.
        if (!button) return;
        slots_.push_back(button);
        // The size is read after push_back(), so the first button captures 1, in step with
        // slotAt().
        button->onTouch([this, slot = int(slots_.size())](const engine::Touch &touch) { touchSlot(slot, touch); });
    }
}

// The wheel can be taken by a slot, too.
void SkillPanel::touchSlot(int slot, const engine::Touch &touch) {
    wheel_.touched(touch);
    engine::Vec2 way = touch.current - touch.start;
    // A slip of (6, 7) is about 9.2 points long and still a tap; one of (8, 8) is about 11.3 and
    // places nothing.
    bool tapped = touch.phase == TouchPhase::Ended && std::hypot(way.x, way.y) < TAP_SLACK;
    if (tapped && selected_) updateSkill(selected_, slot);
}

void SkillPanel::turnTo(int page) {
    wheel_.turnTo(page);
    showPage();
}

void SkillPanel::showPage() {
    bool first = wheel_.page() == 0;
    cove_.setText("Label_page", first ? "第一页" : "第二页");
    cove_.setPicture("ImageView_lift", first ? "#arrow_left1.png" : "#arrow_left1_sel.png");
    cove_.setPicture("ImageView_right", first ? "#arrow_right1_sel.png" : "#arrow_right1.png");
}
