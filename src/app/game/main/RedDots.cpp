#include "app/game/main/RedDots.h"

#include <map>

#include "app/game/main/Hud.h"

namespace {

std::map<resmng::PanelKey, int (*)()> &counters() {
    static std::map<resmng::PanelKey, int (*)()> counters;
    return counters;
}

}  // namespace

RedDot::RedDot(resmng::PanelKey key, int (*count)()) {
    counters()[key] = count;
}

void resmng::updateNtips(PanelKey key) {
    auto found = counters().find(key);
    if (found != counters().end()) hud(&GameUILayer::updateNtips, found->second(), key);
}
