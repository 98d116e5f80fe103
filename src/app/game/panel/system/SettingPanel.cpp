// The older board of the device's switches, with the map's zoom. Nothing opens it.
#include "app/game/login/WaysOut.h"
#include "app/game/panel/system/SettingTabs.h"
#include "app/resmng/NumberText.h"
#include "app/resmng/Settings.h"
#include "app/ui/Slider.h"
#include "app/ui/UnlistedPanels.h"

using namespace resmng;

namespace {

// Wires the boxes for music, sound and trade, a zoom slider, and two buttons that change the
// character or the account. Each change is passed on at once; there is nothing to confirm.
class SettingPanel : public FeaturePanel {
public:
    explicit SettingPanel(CloseCallback close)
        : FeaturePanel(std::move(close), "interface/UI_Setting_Board", "Button_closesetting") {
        settings::wireSoundAndTrade(ui::LayoutView(view().root()), true);
        // The slider counts percent above a scale of 1: 1.25 stands at 25, and moving to 40 sets
        // 1.4. It is rounded because (1.15 - 1) * 100 can come out just under 15 and would be cut
        // to 14.
        ui::makeSlider(view().get<engine::ProgressBar>("Slider_zoom"), int(std::lround((getGameScale() - 1) * 100)),
                       [this](int percent) { zoom(1 + percent / 100.0); });
        view().setText("Label_2044", numberText(getGameScale()));
        view().onTap("Button_role", changePlayer);
        view().onTap("Button_account", reLogin);
    }

private:
    void zoom(double scale) {
        setGameScale(scale);
        view().setText("Label_2044", numberText(scale));
    }
};

const PanelRow row = unlistedPanelRow<SettingPanel>("SettingPanel");

}  // namespace
