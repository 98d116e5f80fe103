/*
 * Shows the titles in a window of their own: the points are the first argument, the level is
 * worked out from them, and taps on the rows make no sound.
 */
#include "app/game/panel/rewards/AchievePanelTitle.h"

#include "app/game/data/Achievements.h"
#include "app/game/panel/rewards/AchievementTitles.h"
#include "app/ui/UnlistedPanels.h"

namespace {
const PanelRow row = unlistedPanelRow<AchievePanelTitle>("AchievePanelTitle");
}

AchievePanelTitle::AchievePanelTitle(CloseCallback close, const PanelArgs &args)
    : FeaturePanel(std::move(close), "interface/UI_AchieveTitle_BG", "Button_CloseAchieveTitle") {
    const int points = args.num(0);
    showAchievementTitles(view().part("ImageView_101179"), points, data::achievementLevel(points), {.sound = false});
}
