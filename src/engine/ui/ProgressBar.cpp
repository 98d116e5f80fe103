/*
 * Draws a picture up to a percentage, over an optional back picture. The setters only store state,
 * and draw() reads it afresh to pick one of three ways: whole, cut, or clipped for a sliced
 * picture. Until setSize() is called, each picture that loads gives the bar its size.
 */
#include "engine/ui/ProgressBar.h"

namespace engine {

ProgressBar::ProgressBar(std::string_view picture, PictureSource source) {
    if (!picture.empty()) setPicture(picture, source);
}

void ProgressBar::setPercent(double percent) {
    // NaN fails the comparison too and becomes 0.
    percent_ = percent > 0 ? std::min(percent, 100.0) : 0;
}

void ProgressBar::setPicture(std::string_view name, PictureSource source) {
    picture_.set(name, source);
    // Goes past the bar's own setSize(), which would set sized_ and stop later pictures from
    // sizing it.
    if (!sized_ && picture_ && picture_.get()) Node::setSize(picture_.size());
}

void ProgressBar::setBack(std::string_view name, PictureSource source) {
    back_.set(name, source);
}

void ProgressBar::setSize(Size size) {
    sized_ = true;
    Node::setSize(size);
}

Action ProgressBar::fill(double seconds, double from, double to) {
    return tween(seconds, float(from), float(to), [](Node &node, float percent) {
        // Run on another kind of node, the action changes nothing.
        if (auto *bar = dynamic_cast<ProgressBar *>(&node)) bar->setPercent(percent);
    });
}

void ProgressBar::draw(Renderer &renderer, const DrawState &state) {
    Rect whole{0, 0, size().width, size().height};
    back_.draw(renderer, whole, state, {}, sliced_);
    const Picture &picture = picture_.get();
    float share = float(percent_ / 100);
    if (!picture || share <= 0) return;

    if (share >= 1) {
        picture_.draw(renderer, whole, state, tint(), sliced_);
    } else if (!sliced_) {
        // At 25 per cent a picture 200 wide gives its left 50, drawn over a quarter of the bar, so
        // the scale stays the same.
        renderer.draw(picture.cut({0, 0, picture.size.width * share, picture.size.height}),
                      {0, 0, whole.width * share, whole.height}, state, tint());
    } else {
        // Cutting a sliced picture would lose its right border and move the fixed corners. It is
        // laid out at full width instead, and the clip hides the rest.
        Vec2 low = state.transform.apply({0, 0}), high = state.transform.apply({whole.width * share, whole.height});
        renderer.pushClip({low.x, low.y, high.x - low.x, high.y - low.y});
        renderer.drawSliced(picture, whole, state, tint());
        renderer.popClip();
    }
}

std::shared_ptr<Widget> ProgressBar::cloneSelf() const {
    auto copy = std::make_shared<ProgressBar>();
    copy->picture_ = picture_;
    copy->back_ = back_;
    copy->percent_ = percent_;
    copy->sliced_ = sliced_;
    copy->sized_ = sized_;
    return copy;
}

}  // namespace engine
