// Brings a clay model onto the canvas of a painter.
#pragma once

#include "engine/paint/Clay.h"
#include "engine/paint/Painters.h"

namespace engine {

// Options: foot [x, y], scale, grow, pitch, outline.
void drawClay(PaintCanvas &canvas, const PaintJob &job, const ClayModel &model);

}  // namespace engine
