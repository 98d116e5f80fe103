/*
 * Draws the achievements on one tab and the titles on the other, both in the same area of the
 * window. show() only sends the request; no tab is chosen until updateAchieveInfo() runs or the
 * player taps one. The board is built once and then hidden or shown, while the titles are removed
 * and built again on a change of tab. my_achieve_level is derived from the points at each update,
 * and the titles are drawn from it.
 */
#include "app/game/panel/rewards/AchievePanel.h"

#include "app/game/data/Achievements.h"
#include "app/game/model/UserDataInfo.h"
#include "app/game/panel/rewards/AchievementBoard.h"
#include "app/game/panel/rewards/AchievementTitles.h"
#include "app/game/protocol/NetSend.h"
#include "app/resmng/Guide.h"
#include "app/resmng/PanelKeys.h"
#include "app/ui/Badge.h"
#include "app/ui/Panels.h"
#include "app/ui/RedDots.h"

namespace {

enum Tab : int { ACHIEVEMENTS, TITLES };

const PanelRow row = panelRow<AchievePanel>(resmng::ACHIEVE_INFO);

}  // namespace

AchievePanel::AchievePanel(CloseCallback close)
    : FeaturePanel(std::move(close), "interface/UI_AchieveBoard", "Button_closeachieve") {
    tabs_.add(view().get("Button_first"), "achievements");
    tabs_.add(view().get("Button_workhard"), "titles");
    tabs_.onSelect([this](int tab) { changTag(tab); });
}

void AchievePanel::show() {
    NetSend::getGiftReward("getAchieveInfo");
    resmng::showGuide(resmng::ACHIEVE_INFO);
}

void AchievePanel::updateNtips() {
    ui::setBadge(view().get("Button_first"), resmng::countNtips(resmng::ACHIEVE_INFO));
}

void AchievePanel::updateAchieveInfo() {
    // The old level is kept for the test below: marks and colours of the titles depend on the
    // level alone, so new points within the same level need only a new number.
    const int before = std::exchange(my_achieve_level, data::achievementLevel(info().achieve_point));
    if (tabs_.selected() < 0) {
        tabs_.select(ACHIEVEMENTS);
    } else if (titles_ && my_achieve_level == before) {  // the one that is looked at stays
        ui::LayoutView(static_cast<engine::Widget *>(titles_)).setText("Label_AchievePointNum", info().achieve_point);
    } else {
        changTag(tabs_.selected());
    }
    updateNtips();
}

void AchievePanel::changTag(int tab) {
    engine::Widget *area = view().get("ImageView_639");
    if (!area) return;
    // The pointer is cleared before the node is removed, so titles_ doesn't outlive what it points
    // to.
    if (titles_) std::exchange(titles_, nullptr)->remove();
    if (addAchieve_bord) addAchieve_bord->setVisible(tab == ACHIEVEMENTS);
    if (tab == ACHIEVEMENTS) addAchieve(*area);
    if (tab == TITLES) addAchieveTitle(*area);
}

void AchievePanel::addAchieve(engine::Widget &area) {
    // The area holds the shared pointer; addAchieve_bord is only a way to reach the board again.
    if (!addAchieve_bord) addAchieve_bord = area.add(std::make_shared<AchievementBoard>());
    addAchieve_bord->refresh();
}

// Of the titles' own window only the content is taken.
void AchievePanel::addAchieveTitle(engine::Widget &area) {
    const ui::LayoutView window("interface/UI_AchieveTitle_BG");
    const ui::LayoutView content = window.part("ImageView_101179");
    if (!content) return;
    titles_ = area.add(content.root()->shared());
    titles_->align({0.5, 0.5}, {0, 0});
    showAchievementTitles(content, info().achieve_point, my_achieve_level);
}
