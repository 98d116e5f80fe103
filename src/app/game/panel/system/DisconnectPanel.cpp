#include "app/game/login/WaysOut.h"
#include "app/scenes/LayerManager.h"
#include "app/ui/Popup.h"
#include "engine/scene/ScreenWatch.h"

namespace {

// The connection is lost: the way back is a new login. It has no other button.
class DisconnectPanel : public ui::Popup {
public:
    DisconnectPanel() : Popup("interface/UI_Main_Reconnection") {
        engine::pinToScreen(*this, {0.5, 0.5});
        view().onTap("Button_reconnection", resmng::reconnect);
        const std::string &why = LayerManager::getInstance().whyDisconnected();
        if (!why.empty()) view().setText("Label_reason", why);
    }
};

const Screen row{resmng::DISCONNECT_VIEW_INDEX, [] { return std::make_shared<DisconnectPanel>(); }};

}  // namespace
