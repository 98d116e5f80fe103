// What clothes of several cuts have in common.
#pragma once

#include "engine/paint/PaintFigure.h"

namespace engine {

// A point on the front of the trunk, a little above its surface; `x` goes from -1 to 1.
Vec3 onChest(const Trunk &trunk, float x, float y, float above);
// A band laid over the chest along points (x, y).
void addBand(ClayModel &m, const Trunk &trunk, std::initializer_list<Vec2> way, float width, const Clay &clay);
// The two sides of a coat cross on the chest; `x` and `y` are where they begin.
void addLapels(ClayModel &m, const FigureLook &look, const Trunk &trunk, float x, float y);

void addSkirt(ClayModel &m, const FigureLook &look, const Stride &stride, float floor);  // below the hip
void addSashEnds(ClayModel &m, const FigureLook &look, const Stride &stride, float floor, float apart);

void addWideSleeve(ClayModel &m, const FigureLook &look, const FigureArm &arm);  // with a dark lining
void addNarrowSleeve(ClayModel &m, const FigureArm &arm, const Clay &clay);

}  // namespace engine
