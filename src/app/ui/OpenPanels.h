// The panels that are open, one a key. A panel that opens closes those that it doesn't get on with; while the dead
// choose how to come back, none opens at all.
#pragma once

#include <functional>
#include <map>
#include <memory>
#include <optional>
#include <vector>

#include "app/ui/Panels.h"
#include "native/net/Packet.h"

// A window that waits for the player's answer, such as a prize to be claimed: closed by anything else, also by a map
// change, it comes back. The window's own source file says so:
//
//     const LastingPanel lasting(resmng::YB_REWARD_INFO);
struct LastingPanel {
    explicit LastingPanel(resmng::PanelKey key);
};

// A window that only the server's answer opens, and the question. On a new day it is asked again while the window is
// open, which then gets the answer as the opener's `again`. Once it is closed, that answer doesn't open it:
//
//     const OpenedByAnswer question(resmng::KUNLUN_INFO, [] { NetSend::to_server(scriptmsg::c2s_kunlun_info); });
struct OpenedByAnswer {
    OpenedByAnswer(resmng::PanelKey key, void (*ask)());
};

class OpenPanels {
public:
    explicit OpenPanels(ui::Hud &hud) : hud_(hud) {}

    // The panel under the key, opened now or before; null when it may not open.
    FeaturePanel *open(resmng::PanelKey key, const PanelArgs &args = {});

    bool add(resmng::PanelKey key, std::shared_ptr<FeaturePanel> panel, int layer = 1);  // false: it may not open
    FeaturePanel *get(resmng::PanelKey key) const;                                       // null: not open
    // The key is free at once; the panel may fade for a moment longer.
    bool remove(resmng::PanelKey key);
    void removeAll();  // but those of the dead and of a talk
    void refresh(resmng::PanelKey key);
    void ask(resmng::PanelKey key, const std::function<void()> &question);  // now, and whenever askAgain is called
    void askAgain();  // a new day: what each window has asked, or was opened by, has other answers now
    std::vector<resmng::PanelKey> keys() const;
    void place();  // the screen has changed

    // --- where they lie
    // What hides the middle of the screen, a question too; several are one. None: the game can be seen.
    std::optional<engine::Rect> window() const;
    bool isInFront(resmng::PanelKey key) const;  // of all others in its layer
    // Calls whenever any of that may have changed, while the node lives.
    void follow(engine::Node &node, std::function<void()> call);
    void changed();  // something on the HUD's layers

    // --- those that last
    void drop(resmng::PanelKey key);  // it has been answered, or there is nothing to answer any more
    void bringBack();                 // in a moment, unless others stand in the way

    // Grows out of the key's button, or where it stands; `then` comes a moment later.
    void playDefineAction(engine::Node &node, resmng::PanelKey key, std::function<void()> then = nullptr);

private:
    bool mayOpen(resmng::PanelKey key) const;
    bool isInTheWayOf(resmng::PanelKey key) const;  // any that would have to close for it
    engine::Vec2 placeOf(resmng::PanelKey key) const;
    float scaleOf(const engine::Node &node) const;
    std::optional<engine::Rect> findWindow() const;
    void tellFollowers();
    std::shared_ptr<FeaturePanel> make(resmng::PanelKey key, const PanelOpener &opener, const PanelArgs &args);

    ui::Hud &hud_;
    std::map<resmng::PanelKey, std::shared_ptr<FeaturePanel>> ui_layer_tbl_;
    mutable std::optional<engine::Rect> window_;
    mutable bool windowIsKnown_ = false;
    struct Follower {
        std::weak_ptr<engine::Node> node;
        std::function<void()> call;
    };
    std::vector<Follower> followers_;
    std::map<resmng::PanelKey, std::vector<Packet>> questions_;
};
