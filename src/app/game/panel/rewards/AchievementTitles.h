// The ten titles that achievement points unlock, beside the player's figure: the content of
// interface/UI_AchieveTitle_BG, as a tab of the achievements and as a window of its own.
#pragma once

#include "app/ui/LayoutView.h"

// Fills `content` once. Titles up to `level` are marked, and that one is chosen first.
void showAchievementTitles(const ui::LayoutView &content, int points, int level, ui::TapOptions taps = {});
