// A menu that hangs under its button of the top bar. The button opens and closes it; it has no cross and doesn't fade.
// Its layout is a grid of buttons, such as interface/UI_tiaozhan.json.
//
//     class ClgPanel : public ui::DropDown {
//     public:
//         explicit ClgPanel(CloseCallback close) : DropDown(std::move(close), "interface/UI_tiaozhan") { ... }
//     };
//     const PanelRow row = ui::dropDownRow<ClgPanel>(resmng::SYS_BTN_CLG);
#pragma once

#include "app/ui/FeaturePanel.h"
#include "app/ui/Panels.h"

namespace ui {

class DropDown : public FeaturePanel {
public:
    DropDown(CloseCallback close, std::string_view layout);

    engine::Widget *getActionBg() override { return nullptr; }

    static engine::Vec2 placeUnder(resmng::PanelKey key, const Hud &hud);

protected:
    void prepare() override;  // keeps it on the screen
};

template <class Panel>
PanelRow dropDownRow(resmng::PanelKey key) {
    return panelRow<Panel>(key, {.place = [key](const Hud &hud) { return DropDown::placeUnder(key, hud); }});
}

}  // namespace ui
