/*
 * Turns a button's target into a closure that go() runs with a seed. Walks pass through setOut,
 * which refuses a place without a way before it touches what the character is doing. Flights pass
 * through fly and mostly on to leaveMap; each may put a question first and carries the request
 * along as a callback, so the server hears of it only after the answers.
 */
#include "app/ui/GoTo.h"

#include "app/game/model/TaskDesc.h"
#include "app/game/model/UserDataInfo.h"
#include "app/game/protocol/NetSend.h"
#include "app/ui/FadeMsgPanel.h"
#include "app/ui/Hud.h"
#include "app/ui/Question.h"
#include "native/net/Protocol.h"
#include "native/role/GameRole.h"
#include "native/world/NetMap.h"
#include "native/world/UserData.h"

namespace ui {

namespace {

// In an instance or a hall: no way leads out of it.
bool isShutIn(const Destination &place) {
    // All three must hold: another map is named, it isn't this one, and this one has no
    // connections. A walk within an instance therefore passes.
    const NetMap &here = info().getNetMap();
    return !place.map.empty() && info().getRealMapId(place.map) != here.mMap_ID && here.getMConn().empty();
}

// The map marks where monsters live by their name and level, "野猪 Lv:6": who hunts by himself goes on with them there.
std::string whomToMeet(const std::string &name) {
    // With auto-combat on, "野猪 Lv:6" gives "野猪"; otherwise "", so he only walks there. A name
    // without " Lv:" is returned whole.
    const size_t level = name.find(" Lv:");
    if (level == std::string::npos) return name;
    return info().getUserData().m_isStartAutoFight > 0 ? name.substr(0, level) : "";
}

bool hasTeleports() {
    return info().vip_over_day_ > 0 || info().direct_go_times > 0;
}

}  // namespace

bool setOut(const Destination &place) {
    if (isShutIn(place)) {
        FadeMsgPanel::show_common_msg("此处无路可通，请先离开这里");
        return false;
    }
    const std::string whom = whomToMeet(place.npc);
    role().stopAutoOperation();
    role().m_strTargetNPC = whom;
    role().m_isReadyAttack = true;
    if (place.map.empty()) {
        role().startAutoMoveTo(place.x, place.y);
    } else {
        role().startAutoMoveTo(info().getRealMapId(place.map), place.x, place.y);
    }
    return true;
}

void leaveMap(const std::function<void()> &request) {
    auto *exit = hudPart<WayOut>();
    // Without a HUD, or without such a part in it, nobody can ask, and the request runs at once.
    exit ? exit->leaveThen(request) : request();
}

void fly(const std::function<void()> &request, bool leavesMap) {
    // Captured by value: the question may be answered long after fly() has returned.
    const auto leave = [request, leavesMap] { leavesMap ? leaveMap(request) : request(); };
    if (!isOnEscort()) return leave();
    confirmThen(hudOrScene(), "传送押镖，奖励减半，确定传送吗？", leave);
}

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
        // After a refusal the windows stay open under the toast.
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
    // {"v103", 52, 81} gives "directGoTo_v103_52_81"; an npc follows after one more underscore.
    std::string word = "directGoTo_" + place.map + "_" + std::to_string(place.x) + "_" + std::to_string(place.y);
    GoTo request = command(place.npc.empty() ? word : word + "_" + place.npc);
    // Teleports left and the current map are looked up at the tap, since both may change after the
    // button was made.
    return GoTo([request, map = place.map](int seed) {
        if (!hasTeleports()) return request.go(seed);  // the server refuses it: nothing is to be asked
        fly([request, seed] { request.go(seed); }, map != info().getNetMap().mMap_ID);
    });
}

GoTo GoTo::flight(GoTo request) {
    return GoTo([request = std::move(request)](int seed) { fly([request, seed] { request.go(seed); }); });
}

GoTo GoTo::say(std::string toast) {
    return GoTo([toast = std::move(toast)](int) { FadeMsgPanel::show_common_msg(toast); });
}

void GoTo::go(int seed) const {
    // A default GoTo holds no function, and calling an empty std::function would throw.
    if (way_) way_(seed);
}

}  // namespace ui
