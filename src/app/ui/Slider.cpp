/*
 * Lays a touch panel over a progress bar, puts a knob on it, and turns a touch's distance along it
 * into a whole percentage for bar, knob and callback.
 */
#include "app/ui/Slider.h"

#include "engine/scene/Sprite.h"
#include "engine/ui/Panel.h"

namespace ui {

void makeSlider(engine::ProgressBar *bar, int percent, std::function<void(int)> changed) {
    constexpr float KNOB = 28, REACH = 44;  // points
    if (!bar) return;
    // A finger needs more than the bar is high.
    auto *track = bar->add(std::make_shared<engine::Panel>(engine::Size{bar->size().width, REACH}));
    // Centres the track on the bar's height: a bar 20 high gives (20 - 44) / 2 = -12, so the track
    // reaches 12 points past both edges.
    track->setPosition(engine::Vec2{0, (bar->size().height - REACH) / 2} - bar->childOrigin());
    auto *knob = track->add(std::make_shared<engine::Sprite>("btn_round.png"));
    knob->setScale(KNOB / knob->size().width);

    auto show = [bar, knob](int value) {
        bar->setPercent(value);
        knob->setPosition(bar->size().width * float(bar->percent()) / 100, REACH / 2);
    };
    show(percent);
    track->onTouch([bar, track, show, changed = std::move(changed)](const engine::Touch &touch) {
        // A finger beyond either end counts as 0 or 1; 50 points along a track of 200 give 25
        // percent.
        float share = std::clamp(track->ownPoint(touch.current).x / track->size().width, 0.f, 1.f);
        int value = int(std::lround(share * 100));
        // Small moves within one percent end here, without a call.
        if (value == int(bar->percent())) return;
        show(value);
        changed(value);
    });
}

}  // namespace ui
