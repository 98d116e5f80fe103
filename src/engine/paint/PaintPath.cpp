/*
 * Builds outlines as a flat list of move, line, curve and close steps. The methods that append
 * return the path itself, so calls can be chained, and the ready-made shapes and parse are put
 * together from the same steps. Curves are cubic throughout: circles are approximated by four of
 * them, and quadratic ones are converted while parsing. Points are stored as given; transformed
 * works on a copy and leaves its source alone.
 */
#include "engine/paint/PaintPath.h"

#include <cstdlib>
#include <string>

namespace engine {

namespace {

constexpr float PI = 3.14159265f;
constexpr float QUARTER = 0.5522847f;  // how far the control points of a quarter circle reach

// Reads the numbers and letters of a path text.
class PathReader {
public:
    // The text is copied because strtof needs a terminating zero, which a string_view doesn't
    // promise. at_ points into that copy, so text_ has to be declared before it, and a copied
    // reader would still point into the old one.
    explicit PathReader(std::string_view text) : text_(text), at_(text_.c_str()) {}

    char command() {
        skip();
        if (std::isalpha(static_cast<unsigned char>(*at_))) return last_ = *at_++;
        // "L 1 2 3 4" thus draws two lines. At the end of the text, after a Z, or when the text
        // starts without a letter, 0 comes back and ends the loop in parse.
        bool repeats = *at_ != 0 && last_ != 'Z' && last_ != 'z';  // more points for the same command
        return repeats ? last_ : char(0);
    }
    float number() {
        skip();
        char *end = nullptr;
        float value = std::strtof(at_, &end);
        // strtof stops at the first character that doesn't fit, so "5-3" reads as 5 and then -3.
        // At the end of the text the result is 0 and at_ stays on the final zero.
        if (end == at_ && *at_) ++end;  // not a number: step over it rather than stand still
        at_ = end;
        return value;
    }
    Vec2 point(Vec2 origin) {
        // x gets a statement of its own, as it must be read before y.
        float x = number();
        return origin + Vec2{x, number()};
    }

private:
    void skip() {
        while (*at_ == ' ' || *at_ == ',' || *at_ == '\n') ++at_;
    }

    std::string text_;
    const char *at_;
    char last_ = 0;
};

}  // namespace

PaintPath &PaintPath::moveTo(Vec2 p) {
    steps_.push_back({Step::Move, p, {}, {}});
    return *this;
}

PaintPath &PaintPath::lineTo(Vec2 p) {
    steps_.push_back({Step::Line, p, {}, {}});
    return *this;
}

PaintPath &PaintPath::curveTo(Vec2 a, Vec2 b, Vec2 end) {
    steps_.push_back({Step::Curve, a, b, end});
    return *this;
}

PaintPath &PaintPath::close() {
    steps_.push_back({Step::Close, {}, {}, {}});
    return *this;
}

PaintPath &PaintPath::add(const PaintPath &other) {
    steps_.insert(steps_.end(), other.steps_.begin(), other.steps_.end());
    return *this;
}

PaintPath PaintPath::rect(const Rect &r) {
    return polygon({{r.x, r.y}, {r.right(), r.y}, {r.right(), r.top()}, {r.x, r.top()}});
}

PaintPath PaintPath::round(const Rect &r, float radius) {
    // The radius is held between 0 and half the shorter side: 50 in a box of 100 by 40 becomes 20.
    // k is the distance of the control points from the corner, about 4.48 for a radius of 10.
    float q = std::max(0.f, std::min({radius, r.width / 2, r.height / 2})), k = q * (1 - QUARTER);
    float x = r.x, y = r.y, right = r.right(), bottom = r.top();
    PaintPath path;
    path.moveTo({x + q, y}).lineTo({right - q, y}).curveTo({right - k, y}, {right, y + k}, {right, y + q});
    path.lineTo({right, bottom - q}).curveTo({right, bottom - k}, {right - k, bottom}, {right - q, bottom});
    path.lineTo({x + q, bottom}).curveTo({x + k, bottom}, {x, bottom - k}, {x, bottom - q});
    path.lineTo({x, y + q}).curveTo({x, y + k}, {x + k, y}, {x + q, y});
    return path.close();
}

PaintPath PaintPath::notched(const Rect &r, float depth) {
    // Here the circles are centred on the corners of the box, so the curves bend inwards. The
    // depth isn't limited: beyond half the shorter side the cuts would run into each other.
    float d = depth, k = depth * QUARTER, x = r.x, y = r.y, right = r.right(), bottom = r.top();
    PaintPath path;
    path.moveTo({x + d, y}).lineTo({right - d, y}).curveTo({right - d, y + k}, {right - k, y + d}, {right, y + d});
    path.lineTo({right, bottom - d});
    path.curveTo({right - k, bottom - d}, {right - d, bottom - k}, {right - d, bottom});
    path.lineTo({x + d, bottom}).curveTo({x + d, bottom - k}, {x + k, bottom - d}, {x, bottom - d});
    path.lineTo({x, y + d}).curveTo({x + k, y + d}, {x + d, y + k}, {x + d, y});
    return path.close();
}

PaintPath PaintPath::chamfered(const Rect &r, float d) {
    float x = r.x, y = r.y, right = r.right(), bottom = r.top();
    return polygon({{x + d, y},
                    {right - d, y},
                    {right, y + d},
                    {right, bottom - d},
                    {right - d, bottom},
                    {x + d, bottom},
                    {x, bottom - d},
                    {x, y + d}});
}

PaintPath PaintPath::ellipse(Vec2 c, float rx, float ry) {
    // Four quarter curves, from the rightmost point by way of the largest y, the left and the
    // smallest y back to the start.
    float kx = rx * QUARTER, ky = ry * QUARTER;
    PaintPath path;
    path.moveTo({c.x + rx, c.y}).curveTo({c.x + rx, c.y + ky}, {c.x + kx, c.y + ry}, {c.x, c.y + ry});
    path.curveTo({c.x - kx, c.y + ry}, {c.x - rx, c.y + ky}, {c.x - rx, c.y});
    path.curveTo({c.x - rx, c.y - ky}, {c.x - kx, c.y - ry}, {c.x, c.y - ry});
    path.curveTo({c.x + kx, c.y - ry}, {c.x + rx, c.y - ky}, {c.x + rx, c.y});
    return path.close();
}

PaintPath PaintPath::polygon(const std::vector<Vec2> &points) {
    PaintPath path;
    // The first point has to be a Move, since there is nothing yet to draw a line from.
    for (Vec2 p : points) path.steps_.push_back({path.steps_.empty() ? Step::Move : Step::Line, p, {}, {}});
    return path.close();
}

PaintPath PaintPath::smooth(const std::vector<Vec2> &points, bool closed) {
    PaintPath path;
    int count = int(points.size());
    if (count < 2) return path;
    // Neighbours beyond the ends: a closed path wraps around, an open one repeats its end point.
    auto at = [&](int i) { return points[size_t(closed ? (i + count) % count : std::clamp(i, 0, count - 1))]; };
    path.moveTo(points[0]);
    for (int i = 0; i < (closed ? count : count - 1); ++i) {
        Vec2 from = at(i), to = at(i + 1);
        // The direction at a point is that from its predecessor to its successor, so adjoining
        // curves meet without a kink. For x values 0, 6, 12 on an open path, the first curve has
        // its control points at 1 and 4.
        path.curveTo(from + (to - at(i - 1)) * (1 / 6.f), to - (at(i + 2) - from) * (1 / 6.f), to);
    }
    return closed ? path.close() : path;
}

PaintPath PaintPath::star(Vec2 center, float outer, float inner, int points, float turn) {
    std::vector<Vec2> corners;
    for (int i = 0; i < points * 2; ++i) {
        // Outer and inner corners alternate, half a point apart: 36 degrees for five points. The
        // quarter turn taken off puts the first tip straight up.
        float angle = turn + PI * float(i) / float(points) - PI / 2, radius = i % 2 ? inner : outer;
        corners.push_back(center + Vec2{std::cos(angle), std::sin(angle)} * radius);
    }
    return polygon(corners);
}

PaintPath PaintPath::parse(std::string_view commands) {
    PathReader in(commands);
    PaintPath path;
    Vec2 at, start;
    while (char command = in.command()) {
        // Small letters count from the pen, capitals from zero: with the pen at (10, 10), "l5 0"
        // leads to (15, 10) and "L5 0" to (5, 0). The origin is fixed before the pen moves, so the
        // three points of a curve share it.
        Vec2 origin = std::islower(static_cast<unsigned char>(command)) ? at : Vec2{};
        switch (std::toupper(static_cast<unsigned char>(command))) {
            case 'M':
                path.moveTo(start = at = in.point(origin));
                break;
            case 'L':
                path.lineTo(at = in.point(origin));
                break;
            case 'H':
                path.lineTo(at = {origin.x + in.number(), at.y});
                break;
            case 'V':
                path.lineTo(at = {at.x, origin.y + in.number()});
                break;
            case 'C': {
                Vec2 a = in.point(origin), b = in.point(origin);
                path.curveTo(a, b, at = in.point(origin));
                break;
            }
            case 'Q': {
                Vec2 from = at, a = in.point(origin);
                at = in.point(origin);
                // A quadratic curve becomes the same cubic one with controls two thirds of the way
                // to its own: from (0, 0) by (3, 6) to (6, 0) gives (2, 4) and (4, 4).
                path.curveTo(from + (a - from) * (2 / 3.f), at + (a - at) * (2 / 3.f), at);
                break;
            }
            case 'Z':
                // The pen returns to the start of the outline, from where a relative command after
                // Z counts.
                path.close(), at = start;
                break;
            default:
                // An unknown letter ends the reading; what was built up to there is kept.
                return path;
        }
    }
    return path;
}

PaintPath PaintPath::transformed(const Affine &by) const {
    PaintPath path = *this;
    for (Step &step : path.steps_) step.a = by.apply(step.a), step.b = by.apply(step.b), step.c = by.apply(step.c);
    return path;
}

Rect PaintPath::bounds() const {
    float left = 1e9f, top = 1e9f, right = -1e9f, bottom = -1e9f;
    auto include = [&](Vec2 p) {
        left = std::min(left, p.x), right = std::max(right, p.x);
        top = std::min(top, p.y), bottom = std::max(bottom, p.y);
    };
    for (const Step &step : steps_) {
        if (step.kind == Step::Close) continue;
        include(step.a);
        // Points that a step doesn't use are left out, or their zeros would stretch the bounds to
        // the origin.
        if (step.kind == Step::Curve) include(step.b), include(step.c);
    }
    // left stays above right when no point was included, as in an empty path.
    return left > right ? Rect{} : Rect{left, top, right - left, bottom - top};
}

}  // namespace engine
