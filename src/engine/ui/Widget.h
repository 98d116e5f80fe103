// The base of everything that a layout file can hold and a finger can touch.
//
// A widget that is touchable takes every touch on it, even if it draws nothing. Its handler is a value: it can be
// replaced at any time, and called by code through tap().
#pragma once

#include <functional>
#include <memory>

#include "engine/scene/Node.h"
#include "engine/scene/Touch.h"

namespace engine {

using TouchHandler = std::function<void(const Touch &)>;

class Widget : public Node {
public:
    Widget();
    ~Widget() override;

    bool isWidget() const override { return true; }

    bool touchable() const { return touchable_; }
    void setTouchable(bool touchable) { touchable_ = touchable; }
    // Hidden and untouchable, or shown and touchable.
    void setActive(bool active) { setVisible(active), setTouchable(active); }
    // Off: drawn grey; touches still arrive.
    bool bright() const { return !grey(); }
    virtual void setBright(bool bright) { setGrey(!bright); }
    // On: the pressed look stays until code clears it.
    bool focused() const { return focused_; }
    virtual void setFocused(bool focused) { focused_ = focused; }

    // Both make it touchable.
    void onTouch(TouchHandler handler);         // every phase
    void onTap(std::function<void()> handler);  // finished touches only
    // What a finished touch does, without a finger: the handler gets no sender.
    virtual void tap();
    // Taps closer together than this are ignored. Off (0) by default; an ignored tap doesn't restart the gap.
    void setTapGap(int milliseconds) { tapGapMs_ = milliseconds; }
    // While held, no list or page around it scrolls: the touch can leave with what it drags.
    void holdTouch(bool hold) { holdsTouch_ = hold; }
    bool holdsTouch() const { return holdsTouch_; }

    // A deep copy: names, tags, places, texts, states and touch switches, but no handlers and no running actions.
    std::shared_ptr<Widget> clone() const;

    // From the dispatcher. A widget that acts by itself (a check box, a list) overrides touch().
    virtual void touch(const Touch &touch);
    // Scrolling. Each phase of a touch is offered to the touched widget and then to those around it, before touch(),
    // until one returns true: from then on that one alone is asked, and if it is not the touched widget itself, the
    // touched one gets Cancelled at the release. The search ends at a widget that holds the touch.
    virtual bool pan(const Touch &touch) { return false; }
    // A mouse wheel turned by so many lines, right and down; offered from the innermost widget outwards until true.
    virtual bool wheel(Vec2 lines) { return false; }
    // A widget around it scrolls with its touch: a pressed look ends.
    virtual void panned() {}

    // Takes on its size now, if that follows from its children: lists ask their rows before they place them.
    virtual void settleSize() {}

protected:
    virtual std::shared_ptr<Widget> cloneSelf() const = 0;  // the same kind with its own properties, no children
    void copyProperties(const Widget &from);
    virtual void cloneChildren(const Widget &from);  // adds copies of all child widgets
    void notify(const Touch &touch);                 // through the gap and the guard to the handler

private:
    TouchHandler handler_;
    int tapGapMs_ = 0;
    int64_t lastTapMs_ = -1;
    bool touchable_ = false, focused_ = false, holdsTouch_ = false;
};

}  // namespace engine
