// The handwriting of the theme: what all frames, buttons and plates share.
#pragma once

#include "engine/paint/Painters.h"

namespace engine {

// "round" (the default), "notched", "chamfered" or "rect", as the option "shape" says.
PaintPath paintShape(const PaintOptions &options, const Rect &box, float radius);

Shade gold(const Rect &box, float opacity = 1);  // metal that is lit from above
void goldLine(PaintCanvas &canvas, const PaintPath &path, const Rect &box, float width = 1, float opacity = 1);

// An ornament drawn for the upper left corner of the box, in all four corners.
void inCorners(PaintCanvas &canvas, const Rect &box, const std::function<void()> &draw);

// The upper half of a rounded body catches the light.
void gloss(PaintCanvas &canvas, const PaintPath &shape, const Rect &box, float opacity);

// The option "corner" tells relatives apart: a word at the upper right, since counts stand below; "#" is
// the place of the number in its range, from 1.
void cornerSign(PaintCanvas &canvas, const PaintJob &job, const Rect &box);

// The picture "subject/NAME.png" of the tables, a little larger than the box, since things leave a margin around
// themselves. Its option "opacity" counts. False when there is no such subject.
bool paintSubject(PaintCanvas &canvas, const PaintJob &job, const std::string &name, const Rect &box);

}  // namespace engine
