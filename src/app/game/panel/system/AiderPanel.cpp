/*
 * Edits the settings of auto-combat on two pages that are built when their tab is selected. The
 * controls start from the stored values in UserData, but their changes go into switches_, flags_
 * and numbers_, keyed by the place in the matching group. save() copies these maps into UserData,
 * and start() does the same before it sets the character fighting. A monster chosen for the task
 * waits in monster_ until start().
 */
#include "app/game/panel/system/AiderPanel.h"

#include "app/game/model/UserDataInfo.h"
#include "app/game/panel/system/SettingTabs.h"
#include "app/ui/FadeMsgPanel.h"
#include "app/ui/Slider.h"
#include "app/ui/UnlistedPanels.h"
#include "engine/ui/TextField.h"
#include "native/role/AutoFight.h"
#include "native/role/Foes.h"
#include "native/role/GameRole.h"
#include "native/role/OptionGroups.h"
#include "native/world/GhostManager.h"
#include "native/world/UserData.h"

namespace {

// These lie behind the six places, 0 to 5, that FLAGS takes in the same group.
constexpr int TASK_MONSTER = 7, NEAREST_MONSTER = 8;  // flags
// The place right behind NUMBERS, which takes 0 to 10; its field is on the fight page.
constexpr int RANGE = 11;                             // a number

// Each list in the order of its group.
constexpr const char *SWITCHES[]{"CheckBox_money", "CheckBox_item", "CheckBox_medicine", "CheckBox_autopk"};
// The place in the list is the index in the stored group, so a new entry in the middle would shift
// the meaning of those behind it.
constexpr const char *FLAGS[]{"CheckBox_hpslow",  "CheckBox_mpslow",  "CheckBox_hpquick",
                              "CheckBox_mpquick", "CheckBox_randmap", "CheckBox_TP"};
// Without a slider the number can only be typed.
struct Number {
    const char *field, *slider = nullptr;
};
constexpr Number NUMBERS[]{
    {"TextField_hpslowper", "Slider_hpslow"},
    {"TextField_mpslowper", "Slider_mpslow"},
    {"TextField_hpslowlag"},
    {"TextField_mpslowlag"},
    {"TextField_hpquickper", "Slider_hpquick"},
    {"TextField_mpquickper", "Slider_mpquick"},
    {"TextField_hpquicklag"},
    {"TextField_mpquicklag"},
    {"TextField_randmapper", "Slider_randmap"},
    {"TextField_randmap"},
    {"TextField_TP", "Slider_TP"},
};

UserData &user() {
    return info().getUserData();
}

// The nearest one; of this name unless it is empty.
std::string nearestMonster(const std::string &name) {
    std::string found;
    int nearest = INT32_MAX;
    for (const auto &monster : info().getGhostManager().getGhostMonsterList()) {
        // The larger of the two distances counts: 3 tiles across and 5 down make 5. Of several
        // equally near monsters the first in the list wins.
        int way = std::max(std::abs(monster->mTx - role().mTx), std::abs(monster->mTy - role().mTy));
        if (!mayStrike(role(), *monster) || way >= nearest || (!name.empty() && monster->mName != name)) continue;
        nearest = way;
        found = monster->mName;
    }
    return found;
}

const PanelRow row = unlistedPanelRow<AiderPanel>("AiderPanel");

}  // namespace

AiderPanel::AiderPanel(CloseCallback close)
    : FeaturePanel(std::move(close), "interface/UI_Aider_Board", "Button_closebot") {
    view().onTap("Button_cancel", [this] { this->close(); });
    view().onTap("Button_save", [this] {
        save();
        FadeMsgPanel::show_common_msg("保存成功");
    });
    view().onTap("Button_start", [this] { start(); });
    tabs_.add(view().get("Button_recover"), "recover");
    tabs_.add(view().get("Button_fight"), "fight");
    tabs_.onSelect([this](int tab) { showTab(tab); });
    // Selected after the handler is set, so that showTab() builds the first page.
    tabs_.select("recover");
}

void AiderPanel::showTab(int tab) {
    bool recover = tab == tabs_.indexOf("recover");
    engine::Widget *content = view().get("Panel_content");
    ui::LayoutView page(recover ? "interface/UI_Aider_Recover" : "interface/UI_Aider_Fight");
    // Leaves before the old page is removed, so a layout that cannot be loaded does not empty the
    // board.
    if (!content || !page) return;
    content->removeAllChildren();
    // The widgets are handed over before the page is wired, because handlers of the fight page
    // keep a copy of the view. If the view still owned them, the page would keep itself alive.
    content->add(page.take())->align({0, 0}, {0, 0});
    recover ? wireRecover(page) : wireFight(page);
}

void AiderPanel::wireRecover(const ui::LayoutView &page) {
    for (int i = 0; i < int(std::size(FLAGS)); ++i)
        settings::wireBox(page, FLAGS[i], user().getfGroup(i) != 0, [this, i](bool on) { flags_[i] = on; });
    for (int i = 0; i < int(std::size(NUMBERS)); ++i) wireNumber(page, i, NUMBERS[i].field, NUMBERS[i].slider);
}

void AiderPanel::wireFight(const ui::LayoutView &page) {
    for (int i = 0; i < int(std::size(SWITCHES)); ++i) {
        settings::wireBox(page, SWITCHES[i], user().getBGroup(i) != 0, [this, i](bool on) {
            ui::playClick();
            switches_[i] = on;
        });
    }
    wireNumber(page, RANGE, "TextField_range");
    page.onTap("Button_task", [this, page] { chooseMonster(page, true); });
    page.onTap("Button_near", [this, page] { chooseMonster(page, false); });
}

void AiderPanel::wireNumber(const ui::LayoutView &page, int index, const char *fieldName, const char *sliderName) {
    auto *field = page.get<engine::TextField>(fieldName);
    if (!field) return;
    field->setText(std::to_string(user().gettGroup(index)));
    field->onChange([this, index, field](auto &&...) {
        // Drops the waiting number first, so that an entry which is no number from 0 up leaves the
        // stored one in force. With 50 stored, typing 70 makes 70 wait; changing it to -5 removes
        // that, and save() leaves 50.
        numbers_.erase(index);
        if (int number = resmng::Fields(field->text(), ",").num(0, -1); number >= 0) numbers_[index] = number;
    });
    if (!sliderName) return;
    ui::makeSlider(page.get<engine::ProgressBar>(sliderName), user().gettGroup(index),
                   [this, index, field](int percent) {
                       field->setText(std::to_string(percent));
                       // Recorded here as well, so that the result does not depend on whether
                       // setText() calls the field's handler.
                       numbers_[index] = percent;
                   });
}

void AiderPanel::chooseMonster(const ui::LayoutView &page, bool ofTask) {
    flags_[ofTask ? TASK_MONSTER : NEAREST_MONSTER] = 1;
    // nearestMonster() takes an empty name for any monster, so without a task name the search
    // would pick an unrelated one. The flag above is set even when no monster is found.
    if (ofTask && user().m_taskName.empty()) return;
    std::string monster = nearestMonster(ofTask ? user().m_taskName : "");
    if (monster.empty()) return;
    page.setText("Label_monsterlist", monster);
    // Only the task's monster becomes a target for start(); the nearest one is just shown in the
    // label.
    if (ofTask) monster_ = monster;
}

void AiderPanel::save() {
    // Only places that were changed are written. The maps are not emptied, so a later save writes
    // them again.
    for (auto [index, value] : switches_) user().setBGroup(index, value);
    for (auto [index, value] : flags_) user().setfGroup(index, value);
    for (auto [index, value] : numbers_) user().settGroup(index, value);
}

void AiderPanel::start() {
    // Stored first, so that the fight begins with the new settings.
    save();
    AutoFight::start(role());
    // Set after AutoFight::start(), so that the chosen name stands whatever that call leaves as
    // the target.
    if (!monster_.empty()) role().m_strTargetNPC = monster_;
    close();
}
