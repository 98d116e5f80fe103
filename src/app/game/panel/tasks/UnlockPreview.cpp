/*
 * Shows the next feature to be announced for the character's level, with a short entrance.
 * checkLevelSystemOpen looks it up and fills the view; it runs at construction, when the top bar
 * returns, and whenever a caller asks.
 */
#include "app/game/panel/tasks/UnlockPreview.h"

#include "app/game/main/TopBar.h"
#include "app/game/model/UserDataInfo.h"
#include "app/game/panel/tasks/SystemLocks.h"
#include "app/ui/Hud.h"
#include "native/role/GameRole.h"

using namespace engine;

namespace {

constexpr Vec2 PLACE{272, -94};  // clear of the target's bar, and of the experience that floats up

const HudPartRow row = hudPartRow<UnlockPreview>(corner::TOP_LEFT, -1);

}  // namespace

UnlockPreview::UnlockPreview(GameUILayer &hud)
    : HudPart(hud), view_(addLayout("interface/UI_Main_Yugao", {0, 1}, PLACE)) {
    checkLevelSystemOpen();
    layers().part<TopBar>()->follow([this] { followTopBar(); });
    followTopBar();
}

void UnlockPreview::checkLevelSystemOpen() {
    const resmng::SystemLock *lock = resmng::announcedAt(role().mLevel);
    // Outside every announced range the view is hidden, and its old picture and text stay unseen.
    view_.root()->setVisible(lock != nullptr);
    if (!lock) return;
    view_.setPicture("ImageView_sysicon", "#" + std::string(lock->system) + ".png");
    view_.setText("Label_levelinfo", std::to_string(lock->level) + "级开启");

    Widget *icon = view_.get("ImageView_sysicon"), *label = view_.get("Label_levelinfo");
    icon->setScale(0.1f);
    icon->run(sequence({scaleTo(0.1, 1.2f), scaleTo(0.08, 1)}));
    label->setOpacity(0);
    // The icon has settled after 0.18 seconds; the label follows 0.1 later.
    label->run(sequence({delay(0.28), fadeIn(0.1)}));
}

void UnlockPreview::followTopBar() {
    bool shown = !layers().part<TopBar>()->away();
    // News that changes nothing is dropped, or the entrance would start again each time.
    if (shown == visible()) return;
    setVisible(shown);
    if (shown) checkLevelSystemOpen();
}
