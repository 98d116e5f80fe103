/*
 * Scrolls content by keeping a distance from its top left end, which place() turns into the offset
 * of the children. A finger goes through pan() and follow() as a Drag and ends in a Glide;
 * scrollTo() and the wheel run a Guided motion towards per cents. move() switches between these
 * and owns the frame timer, whose step() advances the glide or the guided motion. layOutContent()
 * must run before ranges are read, because a subclass may change the inner size there. prepare()
 * settles late size changes before drawing, and visit() adds the bar.
 */
#include "engine/ui/ScrollView.h"

#include "engine/core/Clock.h"
#include "engine/core/Engine.h"
#include "engine/scene/Scheduler.h"

namespace engine {

namespace {

constexpr float FRICTION = 2.5f;     // a glide loses so many times its speed a second
constexpr float SPRING = 13;         // how firmly it comes back from beyond an end, critically damped
constexpr float REST_SPEED = 12;     // points a second
constexpr float CATCH_SPEED = 150;   // a finger that stops a faster glide taps nothing
constexpr float WHEEL_LINE = 60;     // points a notch of the mouse wheel
constexpr float BAR_SECONDS = 1.5f;  // it stands after the last movement,
constexpr float BAR_FADES = 0.4f;    // the last of them fading
constexpr float OVERHANG = 100;      // children may draw so far outside their own area

// One direction of a glide; true when it rests.
bool glideAlong(float &place, float &velocity, float range, float seconds) {
    float end = std::clamp(place, 0.f, range), beyond = place - end;
    if (beyond != 0) {
        // The exact solution of a critically damped spring over the whole step, so long and short
        // frames lead along the same path.
        float decay = std::exp(-SPRING * seconds), pull = velocity + SPRING * beyond;
        place = end + (beyond + pull * seconds) * decay;
        velocity = (velocity - SPRING * pull * seconds) * decay;
        // It must be both near and slow; a fast pass through the end isn't rest yet.
        if (std::abs(place - end) > 0.5f || std::abs(velocity) > REST_SPEED) return false;
        place = end;
    } else {
        float decay = std::exp(-FRICTION * seconds);
        // The distance covered while the speed decays. A glide of 500 points a second could go 500
        // / 2.5 = 200 points at most.
        place += velocity * (1 - decay) / FRICTION;
        velocity *= decay;
        if (std::abs(velocity) > REST_SPEED) return false;
    }
    velocity = 0;
    return true;
}

}  // namespace

ScrollView::ScrollView(Size size, ScrollDirection direction) : Panel(size), direction_(direction) {
    setTouchable(true);
    setClipping(true);
}

ScrollView::~ScrollView() {
    // The timer's callback holds this view's address, so it has to go first.
    stopTimer();
}

void ScrollView::setScrolling(bool scrolling) {
    scrolling_ = scrolling;
    // Only a finger's drag is broken off; a glide or a guided motion runs on.
    if (!scrolling && motion_ == Motion::Drag) move(Motion::None);
}

// --- sizes and places

void ScrollView::setInnerSize(Size size) {
    inner_ = size;
    // The distance stays, but the offset depends on the range and has to be worked out again.
    place(scrolled_);
}

void ScrollView::setSize(Size size) {
    Panel::setSize(size);
    place(scrolled_);
}

Size ScrollView::innerSize() {
    layOutContent();
    return {std::max(inner_.width, size().width), std::max(inner_.height, size().height)};
}

Vec2 ScrollView::range() const {
    return {std::max(0.f, inner_.width - size().width), std::max(0.f, inner_.height - size().height)};
}

Vec2 ScrollView::clamped(Vec2 place) const {
    Vec2 range = this->range();
    return {std::clamp(place.x, 0.f, range.x), std::clamp(place.y, 0.f, range.y)};
}

void ScrollView::place(Vec2 scrolled) {
    scrolled_ = scrolled;
    if (motion_ != Motion::None) barSince_ = Engine::get().clock().monotonicMs();
    // Distance counts down from the top while y grows upwards. With a view of 300 and an inner
    // height of 1000 the range is 700: the offset is -700 at the top and 0 at the bottom.
    Vec2 offset{-scrolled.x, scrolled.y - range().y};
    if (offset != childOrigin()) setContentOffset(offset);
}

Vec2 ScrollView::percent() {
    layOutContent();
    Vec2 range = this->range(), at = clamped(scrolled_);
    return {range.x > 0 ? at.x / range.x * 100 : 0, range.y > 0 ? at.y / range.y * 100 : 0};
}

Vec2 ScrollView::offset() {
    layOutContent();
    Vec2 at = clamped(scrolled_);
    return {-at.x, at.y - range().y};
}

void ScrollView::setOffset(Vec2 offset) {
    layOutContent();
    move(Motion::None);
    // The reverse of offset(): with a range of 700, y = -700 gives distance 0.
    place(clamped({-offset.x, offset.y + range().y}));
}

// --- scrolling by code

void ScrollView::scrollTo(Vec2 percent, double seconds, bool eased) {
    layOutContent();
    target_ = {std::clamp(percent.x, 0.f, 100.f), std::clamp(percent.y, 0.f, 100.f)};
    from_ = clamped(scrolled_);
    time_ = 0;
    length_ = seconds;
    eased_ = eased;
    if (seconds > 0) return move(Motion::Guided);
    move(Motion::None);
    // length_ isn't positive here, so guide() takes the whole way in one step.
    guide(0);
    // Set after move(), which clears it. prepare() repeats the jump with the sizes known by then.
    jump_ = target_;
}

void ScrollView::scrollToPercent(float percent, double seconds, bool eased) {
    // The direction that isn't asked for keeps its present per cent.
    Vec2 now = this->percent();
    bool sideways = direction_ == ScrollDirection::Horizontal;
    scrollTo(sideways ? Vec2{percent, now.y} : Vec2{now.x, percent}, seconds, eased);
}

void ScrollView::scrollToTop(double seconds, bool eased) {
    scrollTo({percent().x, 0}, seconds, eased);
}
void ScrollView::scrollToBottom(double seconds, bool eased) {
    scrollTo({percent().x, 100}, seconds, eased);
}

// --- scrolling by a finger

bool ScrollView::pan(const Touch &touch) {
    // A drag under way is followed to its end, even if the view stops being touchable meanwhile.
    if (!finger_.dragging() && (!scrolling_ || !touchable())) return false;
    layOutContent();
    if (touch.phase == TouchPhase::Began) {
        if (finger_.dragging()) return false;
        finger_.down(touch);
        // A new touch is only noted, so it can still become a tap. One that catches a fast glide
        // drags from the start.
        if (motion_ != Motion::Glide || velocity_.length() < CATCH_SPEED) return false;
        finger_.startNow();
    }
    if (!finger_.dragging()) {
        Vec2 range = this->range();
        bool across = goes(ScrollDirection::Horizontal) && range.x > 0;
        bool along = goes(ScrollDirection::Vertical) && range.y > 0;
        // The finger must set out in a direction that the view scrolls in and that has room;
        // otherwise the touch is declined.
        if (touch.phase == TouchPhase::Ended || !finger_.starts(touch, across, along)) return false;
    }
    if (motion_ != Motion::Drag) {
        Vec2 end = clamped(scrolled_), over = scrolled_ - end;
        // follow() shortens the way beyond an end with rubber(), so the start goes through
        // rubberWay() first. Otherwise content caught while springing back would jump under the
        // finger.
        from_ = end + Vec2{rubberWay(over.x, size().width), rubberWay(over.y, size().height)};
        move(Motion::Drag);
    }
    follow(touch);
    return true;
}

void ScrollView::follow(const Touch &touch) {
    finger_.moved(touch);
    Vec2 way = finger_.way();
    // Moving right brings the left end nearer, so x is turned round; moving up goes further from
    // the top, so y isn't.
    Vec2 wanted =
        from_ + Vec2{goes(ScrollDirection::Horizontal) ? -way.x : 0, goes(ScrollDirection::Vertical) ? way.y : 0};
    Vec2 end = clamped(wanted), over = bounce_ ? wanted - end : Vec2{};
    place(end + Vec2{rubber(over.x, size().width), rubber(over.y, size().height)});
    if (touch.phase != TouchPhase::Ended) return;

    Vec2 speed = finger_.velocity();
    finger_.end();
    velocity_ = {goes(ScrollDirection::Horizontal) ? -speed.x : 0, goes(ScrollDirection::Vertical) ? speed.y : 0};
    // Needed even at no speed: the glide is what springs back from beyond an end.
    move(Motion::Glide);
}

bool ScrollView::wheel(Vec2 lines) {
    if (!scrolling_ || !touchable() || motion_ == Motion::Drag) return false;
    layOutContent();
    Vec2 range = this->range();
    // A plain wheel turns only up and down, so a sideways view takes those notches as its own.
    if (direction_ == ScrollDirection::Horizontal && lines.x == 0) lines = {lines.y, 0};
    if (!goes(ScrollDirection::Horizontal) || range.x <= 0) lines.x = 0;
    if (!goes(ScrollDirection::Vertical) || range.y <= 0) lines.y = 0;
    // With no room in the wheel's direction, the notch is declined.
    if (lines == Vec2{}) return false;

    // Notches that come while it still moves add up.
    Vec2 goal = motion_ == Motion::Guided ? Vec2{range.x * target_.x / 100, range.y * target_.y / 100} : scrolled_;
    // A notch is 60 points. A second one during the motion counts from the first one's goal, so
    // the two make 120, not 60 from wherever the content happens to be.
    goal = clamped(goal + lines * WHEEL_LINE);
    scrollTo({range.x > 0 ? goal.x / range.x * 100 : 0, range.y > 0 ? goal.y / range.y * 100 : 0}, 0.2, true);
    return true;
}

// --- motion

// Off the stage a motion waits; onEnter takes it up again.
void ScrollView::move(Motion motion) {
    motion_ = motion;
    jump_.reset();
    if (motion != Motion::Drag) finger_.end();
    bool runs = onStage() && (motion == Motion::Glide || motion == Motion::Guided);
    if (!runs) return stopTimer();
    // One timer serves both motions, as step() looks at motion_ each frame; a second would double
    // the speed.
    if (!timer_) timer_ = Engine::get().scheduler().everyFrame([this](double seconds) { step(seconds); });
}

void ScrollView::stopTimer() {
    // The view may outlive the engine, and then there is no scheduler to ask.
    if (timer_ && Engine::exists()) Engine::get().scheduler().cancel(timer_);
    timer_ = 0;
}

void ScrollView::step(double seconds) {
    layOutContent();
    if (motion_ == Motion::Guided) {
        guide(seconds);
    } else {
        glide(seconds);
    }
}

void ScrollView::guide(double seconds) {
    time_ += seconds;
    double left = length_ > 0 ? std::max(0.0, 1 - time_ / length_) : 0;
    // Eased, it starts fast and slows down: at half the time 1 - 0.5 * 0.5 * 0.5 = 0.875 of the
    // way is done.
    float share = float(eased_ ? 1 - left * left * left : 1 - left);
    // The goal is kept in per cents and worked out each frame, so it holds when sizes change on
    // the way.
    Vec2 range = this->range(), end{range.x * target_.x / 100, range.y * target_.y / 100};
    place(from_ + (end - from_) * share);
    if (left == 0 && motion_ == Motion::Guided) move(Motion::None);
}

void ScrollView::glide(double seconds) {
    Vec2 range = this->range(), at = scrolled_;
    bool restsX = glideAlong(at.x, velocity_.x, range.x, float(seconds));
    bool restsY = glideAlong(at.y, velocity_.y, range.y, float(seconds));
    if (!bounce_) {
        Vec2 end = clamped(at);
        // Without bounce, a direction that hits its end stops there while the other glides on.
        velocity_ = {end.x == at.x ? velocity_.x : 0, end.y == at.y ? velocity_.y : 0};
        at = end;
    }
    if (restsX && restsY) {
        float pixels = Engine::get().renderer().scale();  // whole ones: thin lines stay sharp
        at = {std::round(at.x * pixels) / pixels, std::round(at.y * pixels) / pixels};
        move(Motion::None);
    }
    place(at);
}

void ScrollView::onEnter() {
    barSince_ = Engine::get().clock().monotonicMs();
    // motion_ was kept off the stage; calling move() with it starts the timer again.
    if (motion_ == Motion::Glide || motion_ == Motion::Guided) move(motion_);
}

void ScrollView::onExit() {
    // The rest of the touch can't be counted on after leaving. A glide or guided motion is kept
    // for onEnter().
    if (motion_ == Motion::Drag) move(Motion::None);
    finger_.end();
    stopTimer();
}

// --- drawing

void ScrollView::prepare() {
    layOutContent();
    // Sizes set after the jump count as well: a jump to the bottom followed by a larger inner size
    // still ends at the bottom.
    if (jump_) {
        Vec2 range = this->range();
        place({range.x * jump_->x / 100, range.y * jump_->y / 100});
        jump_.reset();
    }
    // An empty view waits to be filled again, and keeps its place for that.
    if (motion_ == Motion::None && !children().empty()) place(clamped(scrolled_));
}

void ScrollView::visit(Renderer &renderer, const DrawState &state) {
    Panel::visit(renderer, state);
    if (!visible() || !scrolling_ || !touchable()) return;
    float seconds = float(Engine::get().clock().monotonicMs() - barSince_) / 1000;
    // Full for 1.1 seconds, then fading: 0.5 at 1.3 seconds and 0 from 1.5 on.
    float strength = std::clamp((BAR_SECONDS - seconds) / BAR_FADES, 0.f, 1.f);
    if (strength > 0) drawBar(renderer, {toScreen(), state.opacity * float(opacity()) / 255 * strength, false});
}

// A thin line at the edge tells where the content stands, while it moves and when the view appears. What scrolls both
// ways, like a map, has none.
void ScrollView::drawBar(Renderer &renderer, const DrawState &state) {
    constexpr Color BAR{233, 203, 140, 220};
    constexpr float WIDTH = 3, GAP = 2, SHORTEST = 24;
    bool sideways = direction_ == ScrollDirection::Horizontal;
    float room = sideways ? size().width : size().height, hidden = sideways ? range().x : range().y;
    if (hidden <= 0 || direction_ == ScrollDirection::Both || direction_ == ScrollDirection::None) return;

    // The bar shows the view's share of the content: a view of 300 with 900 hidden gives 296 * 300
    // / 1200 = 74 points.
    float track = room - 2 * GAP, length = std::max(SHORTEST, track * room / (room + hidden));
    // Clamped, so the bar stays in its track while the content is beyond an end.
    float share = std::clamp((sideways ? scrolled_.x : scrolled_.y) / hidden, 0.f, 1.f);
    float from = GAP + (track - length) * share;
    // `from` counts from the top, so it is turned round for y.
    Rect bar{size().width - WIDTH - GAP, room - from - length, WIDTH, length};
    if (sideways) bar = {from, GAP, length, WIDTH};
    renderer.fill(bar, BAR, state);
}

bool ScrollView::skips(const Node &child, const Rect &clip) const {
    Rect area = child.screenArea();
    if (area.empty()) return false;  // effects have no size
    return area.x > clip.right() + OVERHANG || area.right() < clip.x - OVERHANG || area.y > clip.top() + OVERHANG ||
           area.top() < clip.y - OVERHANG;
}

std::shared_ptr<Widget> ScrollView::cloneSelf() const {
    auto copy = std::make_shared<ScrollView>();
    copy->copyScroll(*this);
    return copy;
}

void ScrollView::copyScroll(const ScrollView &from) {
    copyPanel(from);
    inner_ = from.inner_;
    direction_ = from.direction_;
    bounce_ = from.bounce_;
    scrolling_ = from.scrolling_;
    // Motion, finger and timer stay behind. The copy starts at rest, within the range even if the
    // original is being pulled beyond it.
    scrolled_ = from.clamped(from.scrolled_);
}

}  // namespace engine
