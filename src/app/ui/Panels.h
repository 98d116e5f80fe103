// How the HUD opens its panels: one row a panel key.
//
//     hud(&GameUILayer::openPanel, resmng::BOTTOM_ROLE_INFO, 5);            // on its fifth tab
//     hud(&GameUILayer::openPanel, resmng::BOTTOM_SETTING_INFO, "skill");
//
// A panel's own source file says how it is made, and nothing else has to know it:
//
//     const PanelRow row{resmng::BOTTOM_ROLE_INFO, {.make = [](FeaturePanel::CloseCallback close, const PanelArgs
//     &args) {
//         return std::make_shared<RoleInfoPanel>(std::move(close), args.num(0, 1));
//     }}};
//
// A panel that nobody makes yet is a small window with its name.
#pragma once

#include <functional>
#include <initializer_list>
#include <memory>
#include <string>
#include <string_view>

#include "app/resmng/PanelKeys.h"
#include "app/resmng/Texts.h"
#include "engine/core/Types.h"

class FeaturePanel;
class GameUILayer;

// What an opener is told beside the key: tabs, ids, names; {2, position} are two of them.
class PanelArgs : public resmng::Fields {
public:
    PanelArgs() = default;
    PanelArgs(int number) : PanelArgs(std::to_string(number)) {}
    PanelArgs(const char *text) : PanelArgs(std::string(text)) {}
    PanelArgs(std::string text) { pieces_.push_back(std::move(text)); }
    PanelArgs(std::initializer_list<PanelArgs> several) {
        for (const PanelArgs &one : several) pieces_.insert(pieces_.end(), one.begin(), one.end());
    }
};

struct PanelOpener {
    using Make = std::function<std::shared_ptr<FeaturePanel>(std::function<void()> close, const PanelArgs &args)>;
    using Then = std::function<void(FeaturePanel &panel, const PanelArgs &args)>;

    Make make;
    Then opened = nullptr;                                                // once it is on the screen
    Then again = nullptr;                                                 // it was asked for while it was open
    std::function<engine::Vec2(const GameUILayer &hud)> place = nullptr;  // the screen's centre unless given
    int layer = 1;                                                        // 3: above other panels
};

struct PanelRow {
    PanelRow(resmng::PanelKey key, PanelOpener opener);
};

const PanelOpener &openerOf(resmng::PanelKey key);
