/*
 * Maps a key to a function that counts what its red dot stands for. An update counts anew and
 * passes the number to the current HUD, if there is one.
 */
#include "app/ui/RedDots.h"

#include <map>

#include "app/resmng/PanelKeys.h"
#include "app/ui/Hud.h"

namespace {

std::map<resmng::PanelKey, int (*)()> &counters() {
    static std::map<resmng::PanelKey, int (*)()> counters;
    return counters;
}

// Some windows open from the list of activities: their dot is the one of its button.
resmng::PanelKey dotOf(resmng::PanelKey key) {
    using namespace resmng;
    for (PanelKey listed : {DAILY_FIRST_CHARGE, SPRINT_ACTIVITY_INFO, TEHUI_HUODONG, LOTTERY_CARD_INFO})
        if (key == listed) return ACTIVITY_ALL_BUTTON;
    return key;
}

}  // namespace

RedDot::RedDot(resmng::PanelKey key, int (*count)()) {
    counters()[key] = count;
}

int resmng::countNtips(PanelKey key) {
    auto found = counters().find(key);
    return found == counters().end() ? 0 : found->second();
}

void resmng::updateNtips(PanelKey key) {
    // Comes before the count, so a listed window's update runs the activity button's counter, not
    // its own.
    key = dotOf(key);
    if (ui::Hud *hud = ui::Hud::current()) hud->updateNtips(countNtips(key), key);
}
