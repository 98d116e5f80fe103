/*
 * updateNtips carries one changed count to the places that show it: the open menu, the head, the
 * button of that key, the map frame and the feature's own panel if it is open. The head's dot
 * isn't taken from that count but worked out anew from the features in IN_MENU. ReloadAllNtips
 * sends the current counts of a fixed set of keys down the same path.
 */
#include "app/game/main/Badges.h"

#include <algorithm>

#include "app/game/main/GameUILayer.h"
#include "app/game/main/MapFrame.h"
#include "app/game/main/PlayerHead.h"
#include "app/game/main/TopBar.h"
#include "app/game/model/UserDataInfo.h"
#include "app/game/panel/tasks/SystemLocks.h"
#include "app/resmng/PanelKeys.h"
#include "app/ui/Badge.h"
#include "app/ui/FeaturePanel.h"
#include "app/ui/RedDots.h"
#include "native/role/GameRole.h"

using namespace resmng;

namespace {

constexpr PanelKey IN_MENU[]{ACHIEVE_INFO, BOTTOM_FRIEND_INFO, BOTTOM_GUILD_INFO, BOTTOM_BAG_INFO,
                             FA_BAO_INFO,  BOTTOM_ROLE_INFO,   WING_EQUIP_INFO,   BOTTOM_RANK_INFO};
constexpr PanelKey GLOWING[]{TEHUI_HUODONG,        BOTTOM_BAG_INFO,     ACHIEVE_INFO,
                             GIFT_INFO_BTN,        ACTIVITY_ALL_BUTTON, DAILY_FIRST_CHARGE,
                             SPRINT_ACTIVITY_INFO, FIRST_CHARGE_INFO,   TREASURE_INFO};
constexpr PanelKey AT_START[]{
    BOTTOM_FRIEND_INFO, BOTTOM_BAG_INFO, BOTTOM_GUILD_INFO, ACHIEVE_INFO, GIFT_INFO_BTN, VIP_INFO, QIBAO};

constexpr engine::Vec2 BESIDE_THE_LEVEL{31, 19};  // of the VIP button

}  // namespace

void Badges::updateNtips(int count, PanelKey key) {
    if (FeaturePanel *menu = hud_.getLayerTbl(MAIN_BUTTON_INFO)) menu->dotChanged(count, key);
    // Menu and head are told before the button is looked up, because a feature without a button on
    // the HUD can still matter to them.
    updateHeadNtips();
    engine::Widget *button = hud_.buttonOf(key);
    if (!button) return;
    bool glows = std::count(std::begin(GLOWING), std::end(GLOWING), key) > 0;
    const ui::FrameEffect *glow = glows ? &ui::RING : nullptr;
    // This badge gets a place of its own, beside the level on the button, instead of the usual
    // one.
    if (key == VIP_INFO) {
        ui::setBadge(button, count, BESIDE_THE_LEVEL, glow);
    } else {
        ui::setBadge(button, count, glow);
    }
    hud_.mapFrame->updateNtips();
    if (FeaturePanel *panel = hud_.getLayerTbl(key)) panel->updateNtips();
}

void Badges::updateHeadNtips() {
    // One open feature with a count is enough, so the dot goes out when the last of them reaches
    // 0. A feature still locked at this level adds nothing, even with a count of 3.
    bool waits = std::any_of(std::begin(IN_MENU), std::end(IN_MENU),
                             [](PanelKey key) { return !lockOn(key, role().mLevel) && countNtips(key) > 0; });
    ui::setBadge(hud_.head->portrait(), waits, &ui::HEAD_RING);
}

// On a new map the list of activities points at the events that run just now, until something else in it changes.
void Badges::ReloadAllNtips() {
    for (PanelKey key : AT_START) updateNtips(countNtips(key), key);
    // This button shows the count of another key, MILESTONES_INFO, so it can't be in the loop,
    // where a key gets its own.
    updateNtips(countNtips(MILESTONES_INFO), ACTIVITY_ALL_BUTTON);
    hud_.topBar->updateFirstCharge();
}
