/*
 * Lays out a single button in the lower left corner; a tap on it opens the panel
 * BOTTOM_AROUND_INFO.
 */
#include "app/game/main/NearButton.h"

#include "app/resmng/PanelKeys.h"

namespace {
constexpr engine::Vec2 PLACE{6, 24};  // above the experience
}

NearButton::NearButton(GameUILayer &hud) : HudPart(hud) {
    addLayout("interface/UI_Main_Near", corner::BOTTOM_LEFT, PLACE).onQuietTap("Button_near", [] {
        openPanel(resmng::BOTTOM_AROUND_INFO);
    });
}
