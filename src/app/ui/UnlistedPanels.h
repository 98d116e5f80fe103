// Windows that have no key, because nothing in the game opens them. They are known by a name, by which a tour does:
//
//     const PanelRow row = unlistedPanelRow<LotteryCardPanel>("LotteryCardPanel");
#pragma once

#include <map>
#include <string>

#include "app/ui/Panels.h"

// The keys that they were given for this run of the program: none of them is ever stored.
inline std::map<std::string, resmng::PanelKey> &unlistedPanels() {
    static std::map<std::string, resmng::PanelKey> keys;
    return keys;
}

template <class Panel>
PanelRow unlistedPanelRow(const std::string &name, PanelOpener opener = {}) {
    constexpr int FIRST_KEY = 5000;
    auto key = resmng::PanelKey(FIRST_KEY + int(unlistedPanels().size()));
    unlistedPanels().emplace(name, key);
    return panelRow<Panel>(key, std::move(opener));
}
