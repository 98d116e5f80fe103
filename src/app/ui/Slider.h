// A bar of a layout that a finger sets: it gets a knob, and follows a touch anywhere along it.
//
//     ui::makeSlider(view().get<engine::ProgressBar>("Slider_zoom"), 40, [this](int percent) { zoom(percent); });
#pragma once

#include <functional>

#include "engine/ui/ProgressBar.h"

namespace ui {

// `changed` hears each new whole percentage that a finger makes. A missing bar is skipped.
void makeSlider(engine::ProgressBar *bar, int percent, std::function<void(int percent)> changed);

}  // namespace ui
