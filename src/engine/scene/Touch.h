// Fingers on the screen, and who gets them.
//
// First the observers see a touch begin; they never take it. Then the stage is asked from front to back, and the first
// taker ends the search: a touchable widget under the finger always takes it, a listening node when it claims it. The
// innermost touchable widget wins; nothing bubbles up. What a finger can't have meant is dropped before: TapSense.h.
#pragma once

#include <functional>
#include <memory>
#include <vector>

#include "engine/core/Types.h"

namespace engine {

class Node;
class Widget;

enum class TouchPhase : uint8_t {
    Began,
    Moved,
    Ended,      // released on the widget
    Cancelled,  // released beside it, taken over by a scrolling parent, or lost
};

struct Touch {
    Widget *sender = nullptr;  // null when a handler is called by code
    TouchPhase phase = TouchPhase::Ended;
    Vec2 start, current, end;  // on the screen; `end` is set at the release
    int id = 0;
};

class TouchDispatcher {
public:
    TouchDispatcher();
    ~TouchDispatcher();

    // From the window, or from tests and tours.
    void began(int id, Vec2 point);
    void moved(int id, Vec2 point);
    void ended(int id, Vec2 point);
    void cancelAll();  // where fingers are is no longer known: the window has lost its focus

    void wheel(Vec2 point, Vec2 lines);  // right and down

    using Observer = std::function<void(const Touch &)>;
    int observe(Observer observer);  // sees every touch begin, before anyone takes it
    void stopObserving(int handle);

    // The widget that would take a touch at this point; null when a listener or nothing would.
    Widget *widgetAt(Vec2 point) const;
    void forget(Node &node);  // a node that leaves the stage hears no more of its touches
    void forgetAll();

private:
    struct Impl;
    std::unique_ptr<Impl> impl_;
};

}  // namespace engine
