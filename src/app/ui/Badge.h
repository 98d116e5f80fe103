// The red dot: there is something new behind this button.
//
//     ui::setBadge(view().get("Button_mount"), mountsToRaise());
//
// A tour sees it by its name: expect Button_mount/RedDot
#pragma once

#include "app/ui/FrameEffect.h"
#include "engine/ui/Widget.h"

namespace ui {

// Shown while the count is above 0, at the button's upper right corner or at `place` from its centre. A missing button
// is skipped. With a glow, such as &RING, the button shines, too.
void setBadge(engine::Widget *button, int count, const FrameEffect *glow = nullptr);
void setBadge(engine::Widget *button, int count, engine::Vec2 place, const FrameEffect *glow = nullptr);
bool hasBadge(const engine::Widget *button);

}  // namespace ui
