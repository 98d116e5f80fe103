// Where a button leads, as a value: a window, a word for the server, a place. Tables hold these instead of handlers.
//
//     const struct { const char *button; ui::GoTo to; } WAYS[]{
//         {"Button_wings", ui::GoTo::panel(WING_EQUIP_INFO, 4)},
//         {"Button_tower", ui::GoTo::talk("goslzt")},
//         {"Button_mine", ui::GoTo::flight(ui::GoTo::command("caikuang"))},
//         {"Button_siege", ui::GoTo::walk({"v103", 52, 81})},
//     };
//     for (const auto &way : WAYS) view().onTap(way.button, [this, &way] { way.to.go(seed_); });
#pragma once

#include <functional>
#include <string>

#include "app/ui/Panels.h"
#include "native/net/ProtocolTypes.h"

namespace ui {

struct Destination {
    std::string map;  // "": the one that the character is on
    int x = 0, y = 0;
    std::string npc = {};  // is talked to on arrival
};

// On foot. What he was about ends: auto-combat, and the walk before this one. False, with a toast: no way leads there.
bool setOut(const Destination &place);

// For all that asks the server for a flight. First comes the question what one would leave behind by it: a copy, or
// half of an escort's wages. The server brings him there, and has the client set out for the last steps and the talk.
void fly(const std::function<void()> &request, bool leavesMap = true);
void leaveMap(const std::function<void()> &request);  // by a scroll, which asks only about the copy

// What of the HUD leads out of an instance.
class WayOut {
public:
    virtual ~WayOut() = default;
    virtual void leaveThen(std::function<void()> next) = 0;  // after its question; at once in the open
};

class GoTo {
public:
    GoTo() = default;  // nowhere

    static GoTo panel(resmng::PanelKey key, PanelArgs args = {});
    static GoTo script(scriptmsg::ToServer request, int a = 0, int b = 0, std::string text = {});
    static GoTo talk(std::string word);     // to the script whose seed go() is given
    static GoTo command(std::string word);  // one that needs no partner
    // Across maps, in sight: the windows close. Of a shared map, the player's own copy is meant.
    static GoTo walk(Destination place);
    static GoTo ride(Destination place);      // the same on the mount, and the windows stay
    static GoTo teleport(Destination place);  // the server counts them, and may refuse
    static GoTo flight(GoTo request);         // a script, a talk or a command that leads away
    static GoTo say(std::string toast);       // why there is no way

    void go(int seed = 0) const;
    explicit operator bool() const { return way_ != nullptr; }

private:
    using Way = std::function<void(int seed)>;
    explicit GoTo(Way way) : way_(std::move(way)) {}

    Way way_;
};

}  // namespace ui
