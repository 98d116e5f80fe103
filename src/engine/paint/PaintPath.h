// The outline of a shape, in points with y downwards: built once, then filled, lined or shadowed by a PaintCanvas.
#pragma once

#include <string_view>
#include <vector>

#include "engine/core/Types.h"

namespace engine {

class PaintPath {
public:
    struct Step {
        enum Kind : uint8_t { Move, Line, Curve, Close } kind;
        Vec2 a, b, c;  // Move and Line use a; Curve: two control points and the end
    };

    static PaintPath rect(const Rect &box);
    static PaintPath round(const Rect &box, float radius);
    static PaintPath notched(const Rect &box, float depth);  // corners cut inwards by quarter circles
    static PaintPath chamfered(const Rect &box, float depth);
    static PaintPath circle(Vec2 center, float radius) { return ellipse(center, radius, radius); }
    static PaintPath ellipse(Vec2 center, float rx, float ry);
    static PaintPath polygon(const std::vector<Vec2> &points);
    static PaintPath smooth(const std::vector<Vec2> &points, bool closed);  // through all points
    static PaintPath star(Vec2 center, float outer, float inner, int points, float turn = 0);
    // The commands M, L, H, V, C, Q, Z and their relative forms, as drawing programs write them.
    static PaintPath parse(std::string_view commands);

    PaintPath &moveTo(Vec2 p);
    PaintPath &lineTo(Vec2 p);
    PaintPath &curveTo(Vec2 a, Vec2 b, Vec2 end);
    PaintPath &close();
    PaintPath &add(const PaintPath &other);

    PaintPath transformed(const Affine &by) const;
    Rect bounds() const;  // of the control points
    const std::vector<Step> &steps() const { return steps_; }

private:
    std::vector<Step> steps_;
};

}  // namespace engine
