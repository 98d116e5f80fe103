// Prayer over the artifacts that the player owns. It takes artifact points in place of a jade.
#pragma once

#include "app/game/panel/forging/ForgePage.h"
#include "app/game/panel/forging/ForgeSlot.h"
#include "app/game/panel/forging/PrayerLines.h"
#include "app/ui/Popup.h"

namespace ui {
class TryOnFigure;
}

class ArtifactPrayerPage : public ForgePage {
public:
    ArtifactPrayerPage();

    void update() override;  // the artifact of before or else the first, with no line locked
    void redraw() override;
    void onPrayRes(int result);

private:
    void select(const ItemEntry &artifact);  // null: none
    void showSelectList();
    void showBrief();

    PrayerLines lines_;
    ForgeSlot slot_;
    ui::TryOnFigure *figure_;
    ui::PopupSlot select_view, talk_panel_;
};
