/*
 * Turns an event into a way to its place: on foot to a map point, through a window, or by the talk
 * its callback names. walkTo and wayTo only hand back a way for the caller to go, while setOutFor
 * sets off at once and closes the panels once the walk has begun.
 */
#include "app/game/panel/events/ActivityWays.h"

#include "app/game/model/UserDataInfo.h"
#include "app/resmng/PanelKeys.h"
#include "app/ui/FadeMsgPanel.h"
#include "native/role/GameRole.h"

using data::Activity;
using ui::GoTo;

namespace activity {

GoTo walkTo(const Activity &event) {
    return event.point.map.empty() ? GoTo() : GoTo::walk({event.point.map, event.point.x, event.point.y});
}

bool setOutFor(const Activity &event) {
    if (!role().alive()) {
        FadeMsgPanel::show_common_msg("请先复活");
        return false;
    }
    // These two go by wayTo, which may open a window, so this branch returns before closeAllPanels
    // could shut it again.
    if (event.id == Activity::WORLD_BOSS || event.id == Activity::BATTLEFIELD) {
        wayTo(event).go();
        return true;
    }
    if (event.point.map.empty()) return true;
    if (!ui::setOut({event.point.map, event.point.x, event.point.y})) return false;
    closeAllPanels();
    return true;
}

GoTo wayTo(const Activity &event) {
    constexpr int BATTLEFIELD_TAB = 5;
    if (event.callback == "sjboss") return GoTo::panel(resmng::WORLD_BOSS_INFO);
    if (event.callback == "szzc") return GoTo::panel(resmng::WORLD_BOSS_INFO, BATTLEFIELD_TAB);
    return event.callback.empty() ? walkTo(event) : GoTo::flight(GoTo::talk(event.callback));
}

void prepareKeepersTalk(const Activity &event) {
    if (event.id == Activity::DEMON_SQUARE || event.id == Activity::DEMON_HALL) info().NPC_TALK_PERCERNT_POS = 100;
}

}  // namespace activity
