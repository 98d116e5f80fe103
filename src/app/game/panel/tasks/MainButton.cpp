/*
 * Builds the system menu from one table that ties each button's name to the window it opens; taps,
 * brightness and dots all go through it. While the menu is in the scene the HUD's own layer is
 * hidden. The menu stays open beneath a window opened from it, and giveWay, handed to the HUD's
 * panels as a callback, then makes it transparent and swaps the order of menu and shade. Level
 * locks are looked up anew at each tap, refresh and change of a dot.
 */
#include "app/game/panel/tasks/MainButton.h"

#include "app/game/model/UserDataInfo.h"
#include "app/game/panel/tasks/SystemLocks.h"
#include "app/resmng/PanelKeys.h"
#include "app/resmng/Settings.h"
#include "app/ui/Badge.h"
#include "app/ui/FadeMsgPanel.h"
#include "app/ui/Hud.h"
#include "app/ui/OpenPanels.h"
#include "app/ui/Panels.h"
#include "app/ui/RedDots.h"
#include "engine/ui/Panel.h"
#include "native/role/GameRole.h"

using namespace resmng;

namespace {

struct MenuButton {
    const char *name;
    PanelKey key;
};
constexpr MenuButton BUTTONS[]{
    {"Button_self", BOTTOM_ROLE_INFO},       {"Button_skill", BOTTOM_SKILL_INFO},
    {"Button_pack", BOTTOM_BAG_INFO},        {"Button_setting", BOTTOM_SETTING_INFO},
    {"Button_chengjiu", ACHIEVE_INFO},       {"Button_paihang", BOTTOM_RANK_INFO},
    {"Button_strong", MILESTONES_INFO},      {"Button_yuanshen", SOULPROTECT_INFO},
    {"Button_fabao", FA_BAO_INFO},           {"Button_shenli", GODPOWER_INFO},
    {"Button_wing", WING_EQUIP_INFO},        {"Button_Artifact", BOTTOM_ARTIFACT_INFO},
    {"Button_furnace", BOTTOM_SMELTER_INFO}, {"Button_fuhun", LIANHUN},
    {"Button_friend", BOTTOM_FRIEND_INFO},   {"Button_group", BOTTOM_GROUP_INFO},
    {"Button_guild", BOTTOM_GUILD_INFO},
};

// Counted by the menu itself. The other buttons get a dot only when it changes.
constexpr PanelKey COUNTED[]{BOTTOM_FRIEND_INFO, ACHIEVE_INFO,    BOTTOM_BAG_INFO, FA_BAO_INFO,
                             BOTTOM_ROLE_INFO,   WING_EQUIP_INFO, BOTTOM_RANK_INFO};

constexpr int BEHIND = -1, IN_FRONT = 1;
constexpr engine::Color SHADE{0, 0, 0, 140};
constexpr engine::Size BEYOND_ANY_SCREEN{30'000, 30'000};  // also while the menu is still as small as a button

const PanelRow row = panelRow<MainButton>(MAIN_BUTTON_INFO);

// It stands below the icon.
void takeTapsOnName(engine::Widget &button) {
    for (const auto &part : button.children())
        if (part->isWidget()) static_cast<engine::Widget &>(*part).onTap([&button] { button.tap(); });
}

}  // namespace

MainButton::MainButton(CloseCallback close) : FeaturePanel(std::move(close), "interface/UI_Main_SysButton") {
    addShade();
    addFunc();
    refresh();
}

// To a window in front of it, which may be smaller than the menu. The shade takes the touches beside it.
void MainButton::giveWay() {
    const bool inFront = ui::Hud::current()->panels->isInFront(MAIN_BUTTON_INFO);
    view().root()->setOpacity(inFront ? 255 : 0);
    // The transparent buttons are still in their places; the shade in front of them keeps taps
    // from reaching them.
    shade_->setZ(inFront ? BEHIND : IN_FRONT);
}

void MainButton::onEnter() {
    ui::Hud *hud = ui::Hud::current();
    if (!hud) return;
    hud->hideUILayer();
    hud->panels->follow(*this, [this] { giveWay(); });
}

void MainButton::onExit() {
    // Undoes the hiding done by onEnter, unless the HUD itself is gone by now.
    if (ui::Hud *hud = ui::Hud::current()) hud->showUILayer();
}

// No touch reaches the world.
void MainButton::addShade() {
    auto *shade = add(std::make_shared<engine::Panel>(BEYOND_ANY_SCREEN), BEHIND);
    // Kept for giveWay, which changes its depth later; the pointer does not own the shade.
    shade_ = shade;
    shade->align({0.5, 0.5}, {0, 0});
    shade->setFill(SHADE);
    shade->setTouchable(true);
}

void MainButton::addFunc() {
    for (const MenuButton &button : BUTTONS) {
        // The lock is checked at the tap and not when the menu is built, so a level gained while
        // the menu is open counts at once.
        auto open = [key = button.key] {
            if (checkOpen(key)) openPanel(key);
        };
        view().onTap(button.name, open, {.sound = button.key != BOTTOM_SETTING_INFO});
        takeTapsOnName(*view().get(button.name));
    }
    view().setActive("Button_paihang", IS_DOWNLOAD);
}

void MainButton::refresh() {
    // A locked button is only dimmed. Its tap still reaches checkOpen, which tells the player the
    // level that is needed.
    for (const MenuButton &button : BUTTONS) view().setBright(button.name, !lockOn(button.key, role().mLevel));
    // Only these keys are counted here; the dots of the other buttons are left as they are.
    for (PanelKey key : COUNTED) dotChanged(countNtips(key), key);
}

bool MainButton::checkOpen(PanelKey key) {
    // A null lock means that the window is open to this level, hence the negated result below.
    const SystemLock *lock = lockOn(key, role().mLevel);
    if (lock) FadeMsgPanel::show_common_msg("此系统需要" + std::to_string(lock->level) + "级才开放");
    return !lock;
}

void MainButton::dotChanged(int count, PanelKey key) {
    if (key == MILESTONES_INFO) return;  // the daily guide carries no dot
    // A locked window keeps its dot unchanged. Once the level suffices, the next change of its
    // count sets it, and for the keys in COUNTED a refresh does so too.
    if (lockOn(key, role().mLevel)) return;
    // A key that has no button in this menu matches nothing and is ignored.
    for (const MenuButton &button : BUTTONS)
        if (button.key == key) ui::setBadge(view().get(button.name), count, &ui::RING);
}
