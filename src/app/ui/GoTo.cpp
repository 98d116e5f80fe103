#include "app/ui/GoTo.h"

#include "app/game/model/UserDataInfo.h"
#include "app/game/protocol/NetSend.h"
#include "app/ui/FadeMsgPanel.h"
#include "native/net/Protocol.h"
#include "native/role/GameRole.h"
#include "native/world/NetMap.h"
#include "native/world/UserData.h"

namespace ui {

namespace {

// In an instance: no way leads out of it.
bool isShutIn(const Destination &place) {
    const NetMap &here = info().getNetMap();
    return !place.map.empty() && info().getRealMapId(place.map) != here.mMap_ID && here.getMConn().empty() &&
           !info().getUserData().miniMapConns().contains(here.mMap_ID);
}

bool setOut(const Destination &place) {
    if (isShutIn(place)) {
        FadeMsgPanel::show_common_msg("此处无路可通，请先离开这里");
        return false;
    }
    role().m_strTargetNPC = place.npc;  // an old one would have him talk or hunt there
    if (place.map.empty()) {
        role().m_bMovingAndPick = false;
        role().startAutoMoveTo(place.x, place.y);
    } else {
        role().startAutoMoveTo(info().getRealMapId(place.map), place.x, place.y);
    }
    return true;
}

}  // namespace

GoTo GoTo::panel(resmng::PanelKey key, PanelArgs args) {
    return GoTo([key, args = std::move(args)](int) { openPanel(key, args); });
}

GoTo GoTo::script(scriptmsg::ToServer request, int a, int b, std::string text) {
    return GoTo([request, a, b, text = std::move(text)](int) { NetSend::to_server(request, a, b, text); });
}

GoTo GoTo::talk(std::string word) {
    return GoTo([word = std::move(word)](int seed) { NetSend::PlayerTalk(seed, word); });
}

GoTo GoTo::command(std::string word) {
    return GoTo([word = std::move(word)](int) { NetSend::getGiftReward(word); });
}

GoTo GoTo::walk(Destination place) {
    return GoTo([place = std::move(place)](int) {
        if (setOut(place)) closeAllPanels();
    });
}

GoTo GoTo::ride(Destination place) {
    return GoTo([place = std::move(place)](int) {
        NetSend::to_server(scriptmsg::c2s_horseDriveUp);
        setOut(place);
    });
}

GoTo GoTo::teleport(Destination place) {
    std::string word = "directGoTo_" + place.map + "_" + std::to_string(place.x) + "_" + std::to_string(place.y);
    return command(place.npc.empty() ? word : word + "_" + place.npc);
}

GoTo GoTo::say(std::string toast) {
    return GoTo([toast = std::move(toast)](int) { FadeMsgPanel::show_common_msg(toast); });
}

void GoTo::go(int seed) const {
    if (way_) way_(seed);
}

}  // namespace ui
