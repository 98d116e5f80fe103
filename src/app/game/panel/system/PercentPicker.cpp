/*
 * Draws nine labels that shift together behind a fixed frame. place_ is the step in the frame, and
 * setPlace() derives the position and paleness of the labels from it. In turn() a touch remembers
 * the starting place, a movement sets a new one relative to it, and the end rounds it, reports the
 * step and lets a short tween finish the way.
 */
#include "app/game/panel/system/PercentPicker.h"

#include "engine/ui/ImageView.h"
#include "engine/ui/Label.h"
#include "engine/ui/Layout.h"

using namespace engine;

namespace {

constexpr int FIRST = 1, LAST = 9, SETTLING = 1;
constexpr float PITCH = 35, MARGIN = 10, DEAD_ZONE = 10;  // points
constexpr double SETTLE = 0.08;

}  // namespace

PercentPicker::PercentPicker(Size holder, int step, std::function<void(int)> chosen)
    : Panel({holder.width, holder.height - 2 * MARGIN}), chosen_(std::move(chosen)) {
    setPosition(0, MARGIN);
    setClipping(true);
    auto *frame = add(std::make_shared<ImageView>("#row_selected.png"));
    frame->setSliced(true);
    frame->setSize({size().width - MARGIN, PITCH});
    frame->setPosition(size().width / 2, size().height / 2);
    for (int row = FIRST; row <= LAST; ++row) {
        rows_.push_back(add(std::make_shared<Label>(std::to_string(row * 10) + "%", 22, Layout::color("title"))));
        rows_.back()->setAnchor({0.5, 0.5});
    }
    setPlace(float(step));
    onTouch([this](const Touch &touch) { turn(touch); });
}

void PercentPicker::setPlace(float step) {
    constexpr float PALING = 85;  // of a row, for each step that it stands beside the frame
    place_ = std::clamp(step, float(FIRST), float(LAST));
    for (int row = FIRST; row <= LAST; ++row) {
        Node &text = *rows_[size_t(row - FIRST)];
        // With place_ at 5, row 6 stands 35 points above the middle at opacity 170, row 7 stands
        // 70 above at 85.
        float above = float(row) - place_;
        text.setPosition(size().width / 2, size().height / 2 + above * PITCH);
        text.setOpacity(int(255 - PALING * std::abs(above)));
    }
}

void PercentPicker::turn(const Touch &touch) {
    if (touch.phase == TouchPhase::Began) {
        // A tween still settling would move the drum against the finger.
        stopByTag(SETTLING);
        grabbed_ = place_;
    } else if (touch.phase == TouchPhase::Moved) {
        float way = ownPoint(touch.current).y - ownPoint(touch.start).y;
        // The way counts from the grab: 70 points upward from step 5 give step 3. Less than
        // DEAD_ZONE does not start a turn, but once the drum has left its place smaller ways count
        // too, so it can be turned back.
        if (std::abs(way) >= DEAD_ZONE || place_ != grabbed_) setPlace(grabbed_ - way / PITCH);
    } else {
        float rest = std::round(place_);
        run(tween(SETTLE, place_, rest, [this](Node &, float step) { setPlace(step); }), SETTLING);
        // Reported at once, not after the tween, and also when the touch turned nothing.
        chosen_(int(rest));
    }
}
