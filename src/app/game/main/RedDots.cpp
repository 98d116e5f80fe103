/*
 * Keeps one counting function for each registered panel key and calls it whenever a count is
 * wanted, so no count is stored.
 */
#include "app/game/main/RedDots.h"

#include <map>

#include "app/game/main/Hud.h"

namespace {

// The map is made on first use, so RedDot objects built during static initialization find it,
// whatever the order of their files.
std::map<resmng::PanelKey, int (*)()> &counters() {
    static std::map<resmng::PanelKey, int (*)()> counters;
    return counters;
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
    if (counters().contains(key)) hud(&GameUILayer::updateNtips, countNtips(key), key);
}
