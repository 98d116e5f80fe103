/*
 * Shows the welcome popup on entering, if it is due, and marks it as shown in the character's own
 * data. While it is open the map is folded and the top bar points at the first charge; the button
 * starts the main task line, unfolds the map and closes the popup.
 */
#include "app/game/panel/tasks/WelcomeView.h"

#include "app/game/login/JobPosters.h"
#include "app/game/main/MapFrame.h"
#include "app/game/main/TopBar.h"
#include "app/game/model/DataForOnlyUser.h"
#include "app/game/model/UserDataInfo.h"
#include "app/game/panel/tasks/MainTaskPanel.h"
#include "app/ui/FrameEffect.h"
#include "app/ui/Hud.h"
#include "app/ui/Popup.h"
#include "native/role/GameRole.h"
#include "native/world/NetMap.h"

namespace {

constexpr int DEPTH = 1000;
constexpr const char *WELCOMED = "had_show_welcome";
constexpr ui::FrameEffect SHINE{"welcom_00", "welcom_00%d.png", 1, 17, 0.1};

bool isDue() {
    const std::string &map = info().getNetMap().mMap_ID;
    return role().mLevel < 2 && (map == "v02" || map == "v103") &&
           DataForOnlyUser::getInstance().getData(WELCOMED).isNil();
}

const HudPartRow row = hudPartRow<WelcomeView>(corner::CENTER);

}  // namespace

void WelcomeView::onEnter() {
    if (isDue()) showWelcomeView();
}

void WelcomeView::showWelcomeView() {
    // The mark is set before the popup appears, so entering again doesn't greet twice, even if the
    // button was never tapped.
    DataForOnlyUser::getInstance().setData(WELCOMED, 1);
    ui::Hud &hud = layers();
    hud.part<MapFrame>()->fold(true);
    hud.part<TopBar>()->pointAtFirstCharge();

    auto welcome = std::make_shared<ui::Popup>("interface/UI_Welcome");
    welcome->view().setPicture("ImageView_hero", posterOf(role().mJob).figure(role().mGender));
    welcome->view().get("Button_StartLegend")->add(SHINE.looping());
    // The handler lives inside the popup, so it holds a plain pointer; a shared one would keep the
    // popup alive through itself.
    welcome->view().onTap("Button_StartLegend", [&hud, welcome = welcome.get()] {
        hud.part<MainTaskPanel>()->followMainLine();
        hud.part<MapFrame>()->fold(false);
        welcome->close();
    });
    ui::showPopupIn(*hud.msg_layer_, welcome, DEPTH);
}
