// What the painters of gear share. Gear is drawn in a box of 64 by 64, lit from the upper left, with a dark outline.
// Its grade, from 0 on, chooses metals and jewels: the better, the richer.
#pragma once

#include "engine/paint/PaintOrnaments.h"

namespace engine {

struct GearColors {
    Color metal, trim, cloth, jewel;
};

int gearGrade(const PaintJob &job);  // the option "grade", or the place of the number in its range
GearColors gearColors(int grade);
GearColors gearColors(const PaintJob &job);    // the option "color" replaces all but the trim
GearColors vestmentColors(GearColors colors);  // of a taoist: pale, and coloured at the borders

// Draws in the box of 64 by 64, over a soft shadow, with a glow behind the best grades.
void paintGear(PaintCanvas &canvas, const PaintJob &job, const std::function<void()> &draw);

// One part: shaded from the light's side to the other, and outlined.
void piece(PaintCanvas &canvas, const PaintPath &path, Color color, float contrast = 1);
void jewel(PaintCanvas &canvas, Vec2 center, float radius, Color color);
// The path and its mirror image at x = 32 as one outline: from the axis and back to it.
PaintPath bothSides(std::string_view half);

}  // namespace engine
