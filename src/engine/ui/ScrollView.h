// A window on a larger inner area. Children are placed by hand; they count from the inner area's lower left corner.
//
// A finger moves the inner area: it follows, glides on and comes to rest; beyond the ends it gives way and springs
// back. When the inner area or the view changes its size, the distance from the top and the left stays; so it does
// while everything is taken out and filled in again.
#pragma once

#include <optional>

#include "engine/ui/FingerDrag.h"
#include "engine/ui/Panel.h"

namespace engine {

enum class ScrollDirection : uint8_t { None = 0, Vertical = 1, Horizontal = 2, Both = 3 };

class ScrollView : public Panel {
public:
    explicit ScrollView(Size size = {}, ScrollDirection direction = ScrollDirection::Vertical);
    ~ScrollView() override;

    void setDirection(ScrollDirection direction) { direction_ = direction, childrenChanged(); }
    ScrollDirection direction() const { return direction_; }
    void setInnerSize(Size size);  // at least the view's own
    Size innerSize();
    void setBounce(bool bounce) { bounce_ = bounce; }
    void setScrolling(bool scrolling);  // by a finger, if the view is touchable; code can always scroll
    void setSize(Size size) override;

    // Per cents count from the left and the top; what lies beyond 0 to 100 is clamped. Over `seconds`, or at once.
    void scrollTo(Vec2 percent, double seconds = 0, bool eased = false);
    void scrollToPercent(float percent, double seconds = 0, bool eased = false);  // along its own direction
    void scrollToTop(double seconds = 0, bool eased = false);
    void scrollToBottom(double seconds = 0, bool eased = false);

    Vec2 percent();
    // Where the inner area's lower left corner lies in the view: {0, view - inner} at the top left end.
    Vec2 offset();
    void setOffset(Vec2 offset);
    bool moving() const { return motion_ != Motion::None; }

    bool pan(const Touch &touch) override;
    bool wheel(Vec2 lines) override;
    void onEnter() override;
    void onExit() override;

protected:
    std::shared_ptr<Widget> cloneSelf() const override;
    void copyScroll(const ScrollView &from);
    void prepare() override;
    void visit(Renderer &renderer, const DrawState &state) override;
    bool skips(const Node &child, const Rect &clip) const override;
    // Called before sizes and places are read: a list lays out its rows here.
    virtual void layOutContent() {}

private:
    enum class Motion : uint8_t { None, Drag, Glide, Guided };

    bool goes(ScrollDirection direction) const { return (uint8_t(direction_) & uint8_t(direction)) != 0; }
    Vec2 range() const;  // how far it can scroll, right and down
    Vec2 clamped(Vec2 place) const;
    void place(Vec2 scrolled);
    void follow(const Touch &touch);
    void move(Motion motion);
    void step(double seconds);
    void guide(double seconds);
    void glide(double seconds);
    void stopTimer();
    void drawBar(Renderer &renderer, const DrawState &state);

    Size inner_;
    Vec2 scrolled_;  // distance from the left and the top; beyond the range while it gives way
    Vec2 velocity_, from_, target_;
    std::optional<Vec2> jump_;  // per cents of a jump since the last drawing: sizes may still change
    double time_ = 0, length_ = 0;
    FingerDrag finger_;
    uint64_t timer_ = 0;
    int64_t barSince_ = 0;  // ms
    ScrollDirection direction_;
    Motion motion_ = Motion::None;
    bool bounce_ = true, scrolling_ = true, eased_ = false;
};

}  // namespace engine
