/*
 * Shows pages at equal distances and turns them by finger or by a timed move. place() sets each
 * page's x from one number, scrolled_, while current_ is the page aimed at and changes before the
 * pages arrive. A drag runs from pan to release, which hands the chosen page to scrollToPage; that
 * starts a timer whose step eases the pages to their end. from_ is the scroll at which the drag or
 * the move began.
 */
#include "engine/ui/PageView.h"

#include "engine/core/Engine.h"
#include "engine/core/Guard.h"
#include "engine/scene/Scheduler.h"

namespace engine {

namespace {

constexpr float FLICK_SPEED = 300;  // points a second that turn a page whatever the way

}  // namespace

PageView::PageView(Size size) : Panel(size) {
    setTouchable(true);
    setClipping(true);
}

PageView::~PageView() {
    // The timer's callback holds a bare pointer to this view.
    stopTimer();
}

// --- pages

void PageView::clear() {
    removeAllChildren();
}

Widget *PageView::page(int index) const {
    return index >= 0 && index < count() ? pages_[size_t(index)].get() : nullptr;
}

void PageView::childrenChanged() {
    std::erase_if(pages_, [this](const auto &page) { return page->parent() != this; });
    for (const auto &child : children()) {
        if (!child->isWidget() || std::find(pages_.begin(), pages_.end(), child) != pages_.end()) continue;
        pages_.push_back(std::static_pointer_cast<Widget>(child));
    }
    current_ = std::clamp(current_, 0, std::max(0, count() - 1));
    // During a drag or a move the scroll stays as it is, so that a page added or removed doesn't
    // make the view jump.
    if (!finger_.dragging() && !moving_) scrolled_ = float(current_) * distance();
    place(scrolled_);
}

void PageView::setDistance(float points) {
    distance_ = points;
    place(float(current_) * distance());
}

void PageView::setSize(Size size) {
    Panel::setSize(size);
    place(float(current_) * distance());
}

void PageView::place(float scrolled) {
    scrolled_ = scrolled;
    for (size_t i = 0; i < pages_.size(); ++i) {
        pages_[i]->setPosition(float(i) * distance() - scrolled, pages_[i]->position().y);
    }
}

// --- turning

void PageView::setCurrent(int index) {
    current_ = std::clamp(index, 0, std::max(0, count() - 1));
    if (finger_.dragging()) return;
    stopTimer();
    moving_ = false;
    place(float(current_) * distance());
}

void PageView::scrollToPage(int index, double seconds) {
    int page = std::clamp(index, 0, std::max(0, count() - 1));
    // Compared before current_ changes below. The handler is told as a timed move begins, not when
    // it ends.
    bool turns = page != current_;
    if (seconds <= 0) {
        setCurrent(page);
    } else {
        current_ = page;
        from_ = scrolled_;
        time_ = 0;
        length_ = seconds;
        moving_ = true;
        startTimer();
    }
    auto turned = turned_;  // it may be replaced from inside
    if (turns && turned) guard("page view", [&] { turned(page); });
}

bool PageView::pan(const Touch &touch) {
    if (!touchable() && !finger_.dragging()) return false;
    if (touch.phase == TouchPhase::Began && !finger_.dragging()) finger_.down(touch);
    if (!finger_.dragging()) {
        if (touch.phase == TouchPhase::Ended || !finger_.starts(touch, count() > 1, false)) return false;
        stopTimer();
        moving_ = false;
        // A drag that catches a running move goes on from where the pages are.
        from_ = scrolled_;
    }
    finger_.moved(touch);
    // A finger moving left scrolls forward. With an end of 800, a start of 750 and 100 to the
    // left, 850 is wanted: 800 plus 50 for the rubber.
    float wanted = from_ - finger_.way().x, inside = std::clamp(wanted, 0.f, end());
    place(inside + rubber(wanted - inside, size().width));
    if (touch.phase == TouchPhase::Ended) release();
    return true;
}

void PageView::release() {
    float speed = -finger_.velocity().x, pages = scrolled_ / distance();
    finger_.end();
    int page = int(std::lround(pages));
    // At 1.2 pages a slow release goes back to 1; a flick to the left goes on to 2. Beyond an end,
    // scrollToPage clamps the result.
    if (std::abs(speed) > FLICK_SPEED) page = int(speed > 0 ? std::ceil(pages) : std::floor(pages));
    scrollToPage(page);
}

void PageView::step(double seconds) {
    time_ += seconds;
    // Halfway, left is 0.5 and its cube 0.125: from 0 to 400 the pages are at 350 already.
    double left = std::max(0.0, 1 - time_ / length_);
    float end = float(current_) * distance();
    place(end + (from_ - end) * float(left * left * left));
    if (left > 0) return;
    moving_ = false;
    stopTimer();
}

void PageView::startTimer() {
    if (timer_ || !onStage()) return;
    timer_ = Engine::get().scheduler().everyFrame([this](double seconds) { step(seconds); });
}

void PageView::stopTimer() {
    if (timer_ && Engine::exists()) Engine::get().scheduler().cancel(timer_);
    timer_ = 0;
}

void PageView::onEnter() {
    // A move begun off the stage, or interrupted by leaving it, goes on from the time it had
    // reached.
    if (moving_) startTimer();
}

void PageView::onExit() {
    stopTimer();
    if (finger_.dragging()) {
        finger_.end();
        place(float(current_) * distance());
    }
}

// --- copies

std::shared_ptr<Widget> PageView::cloneSelf() const {
    auto copy = std::make_shared<PageView>();
    copy->copyPanel(*this);
    copy->distance_ = distance_;
    return copy;
}

void PageView::cloneChildren(const Widget &from) {
    const auto &view = static_cast<const PageView &>(from);
    for (const auto &page : view.pages_) addPage(page->clone());
    // After the pages, since setCurrent clamps to their number.
    setCurrent(view.current_);
}

}  // namespace engine
