// A sheet behind a window that covers the whole screen, wherever the window stands, and takes all touches.
#pragma once

#include "engine/ui/Widget.h"

namespace ui {

engine::Widget &addBackdrop(engine::Node &window, engine::Color color);
engine::Widget &darkenBehind(engine::Node &window);

}  // namespace ui
