// The windows of the running game, as handlers and other windows reach them. A window's own source file says under
// which key it opens, and nothing else has to know it:
//
//     const PanelRow row = panelRow<FriendPanel>(resmng::BOTTOM_FRIEND_INFO);
//
//     openPanel(resmng::BOTTOM_ROLE_INFO, 5);                                  // on its fifth tab
//     if (auto *chat = openPanel<ChatPanel>()) chat->whisperTo(name);
//     if (auto *smelter = findPanel<SmelterPanel>()) smelter->autoBuyCallBack(type, position);
//     refreshPanel(resmng::BOTTOM_FRIEND_INFO);
//
// Each call does nothing when its window is not there: one that opens later reads the client state, where the handler
// has stored everything before.
#pragma once

#include <functional>
#include <initializer_list>
#include <memory>
#include <string>
#include <typeinfo>

#include "app/resmng/Texts.h"
#include "app/ui/FeaturePanel.h"

namespace ui {
class Hud;
}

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
    using Make = std::function<std::shared_ptr<FeaturePanel>(FeaturePanel::CloseCallback close, const PanelArgs &args)>;
    using Then = std::function<void(FeaturePanel &panel, const PanelArgs &args)>;

    Make make = nullptr;    // may give null: it doesn't open now
    Then opened = nullptr;  // once it is on the screen
    Then again = nullptr;   // it was asked for while it was open
    // Of its origin; the screen's centre unless given. Asked again when the screen changes.
    std::function<engine::Vec2(const ui::Hud &hud)> place = nullptr;
    int layer = 1;  // 3: above other panels
};

struct PanelRow {
    PanelRow(resmng::PanelKey key, PanelOpener opener, const std::type_info &type = typeid(FeaturePanel));
};

// Unless the opener says otherwise, a Panel is made of its close callback, and of the arguments if it takes them.
template <class Panel>
PanelRow panelRow(resmng::PanelKey key, PanelOpener opener = {}) {
    using Close = FeaturePanel::CloseCallback;
    if constexpr (std::is_constructible_v<Panel, Close, const PanelArgs &>) {
        if (!opener.make)
            opener.make = [](Close close, const PanelArgs &args) {
                return std::make_shared<Panel>(std::move(close), args);
            };
    } else if constexpr (std::is_constructible_v<Panel, Close>) {
        if (!opener.make)
            opener.make = [](Close close, const PanelArgs &) { return std::make_shared<Panel>(std::move(close)); };
    }
    return {key, std::move(opener), typeid(Panel)};
}

const PanelOpener &openerOf(resmng::PanelKey key);
resmng::PanelKey keyOfPanel(const std::type_info &type);  // the first one of its rows

// The panel under the key, opened now or before; null when it may not open.
FeaturePanel *openPanel(resmng::PanelKey key, const PanelArgs &args = {});
template <class Panel>
Panel *openPanel(const PanelArgs &args = {}) {
    return dynamic_cast<Panel *>(openPanel(keyOfPanel(typeid(Panel)), args));
}

// Null: not open.
FeaturePanel *findPanel(resmng::PanelKey key);
FeaturePanel *findPanel(bool (*fits)(const FeaturePanel &panel));
template <class Panel>
Panel *findPanel() {
    return static_cast<Panel *>(
        findPanel([](const FeaturePanel &panel) { return dynamic_cast<const Panel *>(&panel) != nullptr; }));
}

bool closePanel(resmng::PanelKey key);  // false: it was not open
void closeAllPanels();                  // but those of the dead and of a talk

// Its refresh() follows, once a frame however often this is called.
void refreshPanel(resmng::PanelKey key);
void refreshPanels();  // items, money or the level have changed: whatever is open
