// Tab buttons of which exactly one is lit, and the pages they bring up.
//
//     tabs_.setHost(view().get("Panel_content"));
//     tabs_.add(view().get("Button_attributes"), "attributes", [this] { return makeAttributes(); });
//     tabs_.add(view().get("Button_mount"), "mount", [this] { return makeMount(); });
//     tabs_.select(0);
//
// A page is built when it is first chosen and kept, detached, while another one shows: its timers pause.
#pragma once

#include <functional>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/ui/Widget.h"

namespace ui {

class TabGroup {
public:
    TabGroup() = default;
    TabGroup(const TabGroup &) = delete;  // its buttons know it

    using MakePage = std::function<std::shared_ptr<engine::Node>()>;

    // Where pages are put. Without a host, tabs only call back.
    void setHost(engine::Node *host) { host_ = host; }
    // A missing button still makes a tab that code can select.
    void add(engine::Widget *button, std::string name, MakePage page = nullptr);

    // Asked before a tap changes the tab; false keeps the old one. The refusal's toast is the gate's own.
    void setGate(std::function<bool(int tab)> gate) { gate_ = std::move(gate); }
    void onSelect(std::function<void(int tab)> selected) { selected_ = std::move(selected); }
    void setSound(bool sound) { sound_ = sound; }
    void setRepeat(bool repeat) { repeat_ = repeat; }  // tapping the lit tab acts again; off by default

    // A red dot on the button until its tab is chosen. Dots that count something are the window's: ui::setBadge.
    void setNew(int tab, bool isNew);

    void select(int tab);  // from 0; also before the buttons are shown
    void select(std::string_view name) { select(indexOf(name)); }
    int selected() const { return current_; }  // -1 before the first choice
    int count() const { return int(tabs_.size()); }
    int indexOf(std::string_view name) const;  // -1 when there is none
    engine::Node *page() const;                // the one that shows; null when it has none
    engine::Node *page(int tab) const;         // null until it was built
    engine::Widget *button(int tab) const;

private:
    struct Tab {
        engine::Widget *button;
        std::string name;
        MakePage make;
        std::shared_ptr<engine::Node> page;
        bool isNew = false;
    };
    void tapped(int tab);

    std::vector<Tab> tabs_;
    engine::Node *host_ = nullptr;
    std::function<bool(int)> gate_;
    std::function<void(int)> selected_;
    int current_ = -1;
    bool sound_ = true, repeat_ = false;
};

}  // namespace ui
