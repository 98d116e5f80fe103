#include "app/resmng/WaysOut.h"
#include "app/scenes/LayerManager.h"
#include "app/ui/Popup.h"
#include "engine/core/Engine.h"

namespace {

// The connection is lost: the way back is a new login. It has no other button.
class DisconnectPanel : public ui::Popup {
public:
    DisconnectPanel() : Popup("interface/UI_Main_Reconnection") {
        setPosition(engine::Engine::get().center());
        view().onTap("Button_reconnection", resmng::reconnect);
    }
};

const Screen row{resmng::DISCONNECT_VIEW_INDEX, [] { return std::make_shared<DisconnectPanel>(); }};

}  // namespace
