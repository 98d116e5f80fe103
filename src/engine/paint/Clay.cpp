/*
 * Models small figures from triangles and draws them in software into an Image. The shape methods
 * append corners and faces to a ClayModel, placed by its current joint and marked with its current
 * hidden flag, so both must be set before a shape is added. draw projects the corners, lights them
 * and fills a depth-buffered Stage at twice the shown resolution. Outlines are then added from
 * jumps in depth, and averaging shrinks the result to its final size.
 */
#include "engine/paint/Clay.h"

#include <algorithm>
#include <cmath>

#include "engine/paint/PaintCanvas.h"

namespace engine {

namespace {

constexpr float PI = 3.14159265f;
constexpr int FINE = 2;       // pixels drawn for one shown, in each direction
constexpr int SHADES = 40;    // steps from shadow to light
constexpr float FAR = -1e9f;  // depth of nothing
// Fixed to the viewer and not to the model: normals are pitched before they meet it, so light
// comes from the upper left in front at every pitch.
const Vec3 LIGHT = Vec3{-0.5f, 0.75f, 0.62f}.unit();
const Vec3 EYE{0, 0, 1};

// Shadows lean to blue and lights to yellow, in soft steps as a brush would lay them.
struct Ramp {
    uint32_t shades[SHADES];
    uint32_t line;

    explicit Ramp(const Clay &clay) {
        Color base = clay.color;
        auto stronger = [](uint8_t channel) { return uint8_t(std::min(255.f, float(channel) * 1.2f + 8)); };
        Color dark = mix(lit(base, -0.5f), Color::rgb(0x2c2458), 0.2f);
        Color light = mix({stronger(base.r), stronger(base.g), stronger(base.b)}, Color::rgb(0xfff0c8), 0.1f);
        for (int i = 0; i < SHADES; ++i) {
            float t = float(i) / (SHADES - 1);
            // A smooth step from 0 to 1 between two light values. Below 0.18 a shade is purely
            // dark, from 0.42 to 0.6 purely base, and above 0.84 purely light.
            auto step = [&](float from, float to) {
                float s = std::clamp((t - from) / (to - from), 0.f, 1.f);
                return s * s * (3 - 2 * s);
            };
            Color c = mix(mix(dark, base, step(0.18f, 0.42f)), light, step(0.6f, 0.84f));
            // Glow pulls all shades towards the same colour, so it flattens the shading as well as
            // brightening it.
            shades[i] = pack(mix(c, lit(base, 0.25f), clay.glow));
        }
        line = pack(mix(lit(base, -0.78f), Color::rgb(0x1a1024), 0.35f));
    }
    static uint32_t pack(Color c) { return 0xff000000u | uint32_t(c.b) << 16 | uint32_t(c.g) << 8 | c.r; }
};

// A corner after projection: x and y in fine pixels with y downwards, depth growing towards the
// eye, light from 0 to 1, and gloss as the share of white to mix in.
struct Point {
    float x, y, depth, light, gloss;
};

// The pixels of one drawing, finer than the picture. Kept by each thread, since fresh memory costs more than drawing.
class Stage {
public:
    // Only depth is cleared. Colours and clays of an earlier drawing may remain, so they must not
    // be read where depth is still FAR. The bounds start inside out, so that the first triangle
    // sets them.
    void begin(int width, int height) {
        width_ = width, height_ = height;
        depth_.assign(size_t(width) * size_t(height), FAR);
        color_.resize(depth_.size()), clay_.resize(depth_.size());
        left_ = width, top_ = height, right_ = bottom_ = 0;
    }

    // Fills the pixels whose centres lie in the triangle and that are nearer than what is there.
    // Either winding works, since the signed area divides out of the shares.
    void triangle(const Point &a, const Point &b, const Point &c, const Ramp *ramp, uint16_t clay) {
        float abx = b.x - a.x, aby = b.y - a.y, acx = c.x - a.x, acy = c.y - a.y, area = abx * acy - aby * acx;
        // Seen edge-on, a triangle has next to no area, and dividing by it would blow up the
        // shares.
        if (std::abs(area) < 1e-4f) return;
        // Rounds to the first pixel whose centre is inside: an edge at 2.3 starts at pixel 2 with
        // centre 2.5, one at 2.7 at pixel 3. The ends are exclusive by the same rule.
        int left = std::max(0, int(std::min({a.x, b.x, c.x}) + 0.5f));
        int right = std::min(width_, int(std::max({a.x, b.x, c.x}) + 0.5f));
        int top = std::max(0, int(std::min({a.y, b.y, c.y}) + 0.5f));
        int bottom = std::min(height_, int(std::max({a.y, b.y, c.y}) + 0.5f));

        if (left >= right || top >= bottom) return;
        left_ = std::min(left_, left), right_ = std::max(right_, right);
        top_ = std::min(top_, top), bottom_ = std::max(bottom_, bottom);

        // v and w are the shares of b and c; both change evenly along a row.
        float scale = 1 / area, vStep = acy * scale, wStep = -aby * scale;
        float depthB = b.depth - a.depth, depthC = c.depth - a.depth;
        for (int y = top; y < bottom; ++y) {
            float px = float(left) + 0.5f - a.x, py = float(y) + 0.5f - a.y;
            float v = (px * acy - py * acx) * scale, w = (abx * py - aby * px) * scale;
            size_t at = size_t(y) * size_t(width_) + size_t(left);
            bool entered = false;
            for (int x = left; x < right; ++x, ++at, v += vStep, w += wStep) {
                if (v < -EDGE || w < -EDGE || v + w > 1 + EDGE) {
                    // A triangle is convex, so once a row has left it, nothing more follows.
                    if (entered) break;
                    continue;
                }
                entered = true;
                float depth = a.depth + v * depthB + w * depthC;
                // At equal depth the triangle drawn first stays.
                if (depth <= depth_[at]) continue;
                depth_[at] = depth;
                // Without a ramp the triangle still writes its depth: it covers what lies behind
                // it, yet the pixel comes out transparent.
                clay_[at] = ramp ? clay : HIDDEN;
                if (!ramp) continue;
                float light = a.light + v * (b.light - a.light) + w * (c.light - a.light);
                float gloss = a.gloss + v * (b.gloss - a.gloss) + w * (c.gloss - a.gloss);
                // Full light would give step 40, one past the end, so it is clamped to 39.
                uint32_t color = ramp->shades[std::clamp(int(light * SHADES), 0, SHADES - 1)];
                color_[at] = gloss > 0.02f ? whiter(color, gloss) : color;
            }
        }
    }

    // Darkens where a part ends before something much farther.
    void outline(const std::vector<Ramp> &ramps, int reach, float step, float opacity) {
        for (int y = top_; y < bottom_; ++y) {
            for (int x = left_; x < right_; ++x) {
                size_t at = size_t(y) * size_t(width_) + size_t(x);
                if (depth_[at] == FAR || clay_[at] == HIDDEN) continue;
                auto ends = [&](int dx, int dy) {
                    int nx = x + dx, ny = y + dy;
                    if (nx < 0 || ny < 0 || nx >= width_ || ny >= height_) return false;
                    // Empty pixels hold FAR and so count as farther, which outlines the silhouette
                    // too. Only the nearer side is darkened, and as depth is left unchanged, the
                    // order of pixels does not matter.
                    return depth_[size_t(ny) * size_t(width_) + size_t(nx)] < depth_[at] - step;
                };
                if (ends(-reach, 0) || ends(reach, 0) || ends(0, -reach) || ends(0, reach))
                    color_[at] = mixed(color_[at], ramps[clay_[at]].line, opacity);
            }
        }
    }

    // Averages each block of fine pixels into one. Colour is divided by the covered pixels alone,
    // so edges do not darken, and coverage becomes alpha: 3 of 4 give 3 * 255 / 4 = 191.
    Image shrink() const {
        Image image(width_ / FINE, height_ / FINE);
        for (int y = top_ / FINE; y < std::min(image.height, bottom_ / FINE + 1); ++y) {
            for (int x = left_ / FINE; x < std::min(image.width, right_ / FINE + 1); ++x) {
                uint32_t r = 0, g = 0, b = 0, seen = 0;
                for (int k = 0; k < FINE * FINE; ++k) {
                    size_t at = size_t(y * FINE + k / FINE) * size_t(width_) + size_t(x * FINE + k % FINE);
                    if (depth_[at] == FAR || clay_[at] == HIDDEN) continue;
                    uint32_t c = color_[at];
                    r += c & 255, g += c >> 8 & 255, b += c >> 16 & 255, ++seen;
                }
                if (seen)
                    image.at(x, y) = (seen * 255 / (FINE * FINE)) << 24 | b / seen << 16 | g / seen << 8 | r / seen;
            }
        }
        return image;
    }

private:
    static constexpr uint16_t HIDDEN = 0xffff;
    static constexpr float EDGE = 1e-4f;  // neighbours share their border
    static uint32_t mixed(uint32_t from, uint32_t to, float share) {
        if (share >= 1) return to;
        auto channel = [&](int shift) {
            float a = float(from >> shift & 255), b = float(to >> shift & 255);
            return uint32_t(a + (b - a) * share) << shift;
        };
        return 0xff000000u | channel(0) | channel(8) | channel(16);
    }
    static uint32_t whiter(uint32_t color, float share) { return mixed(color, 0xffffffff, std::min(share, 1.f)); }

    int width_ = 0, height_ = 0;
    int left_ = 0, top_ = 0, right_ = 0, bottom_ = 0;  // what was drawn on
    std::vector<float> depth_;
    std::vector<uint32_t> color_;
    std::vector<uint16_t> clay_;
};

// Rotates two of the joint's vectors within their common plane. Both results are computed from the
// untouched original. At 90 degrees the first becomes the old second, and the second becomes the
// old first negated.
Joint turnedIn(const Joint &joint, float degrees, Vec3 Joint::*first, Vec3 Joint::*second) {
    float c = std::cos(degrees * PI / 180), s = std::sin(degrees * PI / 180);
    Joint result = joint;
    result.*first = joint.*first * c + joint.*second * s;
    result.*second = joint.*second * c - joint.*first * s;
    return result;
}

}  // namespace

Joint Joint::pitched(float degrees) const {
    return turnedIn(*this, degrees, &Joint::y, &Joint::z);
}
Joint Joint::yawed(float degrees) const {
    // The order z, x sets the direction of the turn; swapped, it would go the other way.
    return turnedIn(*this, degrees, &Joint::z, &Joint::x);
}
Joint Joint::rolled(float degrees) const {
    return turnedIn(*this, degrees, &Joint::x, &Joint::y);
}

// Equal clays share one index. Clays are added at the end, so indices already stored in corners
// and faces stay right, and draw builds its ramps in the same order. Stage reserves 0xffff for
// hidden pixels, so a model must stay below that many.
uint16_t ClayModel::use(const Clay &clay) {
    auto known = std::find(clays_.begin(), clays_.end(), clay);
    if (known == clays_.end()) known = clays_.insert(known, clay);
    return uint16_t(known - clays_.begin());
}

uint32_t ClayModel::add(Vec3 at, Vec3 normal, uint16_t clay) {
    corners_.push_back({at, normal, clay});
    return uint32_t(corners_.size() - 1);
}

// Turns a grid of points, row after row, into smoothly shaded triangles. Normals are the cross
// product of the directions along a row and down the rows, so rows must run from the top down,
// with columns in loft's direction, for them to point outwards. The size of points must be a
// multiple of columns.
void ClayModel::sheet(const std::vector<Vec3> &points, int columns, bool closed, const Clay &clay, bool solid) {
    int rows = int(points.size()) / columns;
    uint16_t material = use(clay);
    uint32_t first = uint32_t(corners_.size());
    auto point = [&](int row, int column) {
        // A closed sheet wraps, so column -1 is the last one. An open one clamps, which leaves a
        // one-sided difference at its borders.
        if (closed) column = (column + columns) % columns;
        return points[size_t(std::clamp(row, 0, rows - 1) * columns + std::clamp(column, 0, columns - 1))];
    };
    for (int row = 0; row < rows; ++row) {
        for (int column = 0; column < columns; ++column) {
            Vec3 along = point(row, column + 1) - point(row, column - 1),
                 down = point(row + 1, column) - point(row - 1, column);
            // All points of a pole's ring coincide and give no direction, so the neighbouring row
            // lends its own.
            if (along.length() < 1e-3f) {  // at a pole
                int inner = row == 0 ? 1 : row - 1;
                along = point(inner, column + 1) - point(inner, column - 1);
            }
            add(joint.apply(point(row, column)), joint.turn(along.cross(down)).unit(), material);
        }
    }
    for (int row = 0; row + 1 < rows; ++row) {
        for (int column = 0; column + (closed ? 0 : 1) < columns; ++column) {
            // Two triangles per cell, wound counterclockwise seen from outside. With 10 closed
            // columns, the last cell of the first row joins corners 9, 0 and 19, then 0, 10 and
            // 19.
            uint32_t next = uint32_t((column + 1) % columns), here = uint32_t(column);
            uint32_t upper = first + uint32_t(row * columns), lower = upper + uint32_t(columns);
            faces_.push_back({upper + here, upper + next, lower + here, material, hidden, solid});
            faces_.push_back({upper + next, lower + next, lower + here, material, hidden, solid});
        }
    }
}

// Stacks horizontal ellipses into a closed tube. Rings must come from the top down, as sheet needs
// for its normals. The ends stay open unless the outer rings have no radius.
void ClayModel::loft(const std::vector<Ring> &rings, const Clay &clay, int sides, bool solid) {
    std::vector<Vec3> points;
    for (const Ring &ring : rings)
        for (int i = 0; i < sides; ++i) {
            float angle = 2 * PI * float(i) / float(sides);
            points.push_back(ring.center + Vec3{std::cos(angle) * ring.rx, 0, std::sin(angle) * ring.rz});
        }
    sheet(points, sides, true, clay, solid);
}

void ClayModel::ball(Vec3 center, Vec3 radii, const Clay &clay) {
    std::vector<Ring> rings;
    float size = std::max({radii.x, radii.y, radii.z});
    // Larger balls get more rows. The sides follow as rows * 2 - 2, which makes the angle between
    // columns equal to that between rows: 5 rows give 8 sides, 45 degrees each way.
    int rows = size < 2.5f ? 5 : size < 7 ? 7 : 11;
    for (int i = 0; i < rows; ++i) {
        float angle = PI * float(i) / float(rows - 1), r = std::sin(angle);
        rings.push_back({center + Vec3{0, std::cos(angle) * radii.y, 0}, radii.x * r, radii.z * r});
    }
    loft(rings, clay, rows * 2 - 2, true);
}

// A tapered tube with a rounded cap at each end. The caps reach beyond from and to by their radii,
// so limbs that meet at a point with equal radii join without a gap.
void ClayModel::limb(Vec3 from, Vec3 to, float radiusFrom, float radiusTo, const Clay &clay) {
    Vec3 way = to - from, axis = way.unit();
    // The helper vector must not be parallel to the axis, or the cross product would vanish; a
    // limb running close to z therefore uses x.
    Vec3 side = axis.cross(std::abs(axis.z) < 0.9f ? Vec3{0, 0, 1} : Vec3{1, 0, 0}).unit(), front = side.cross(axis);
    std::vector<Vec3> points;
    constexpr int SIDES = 10;
    auto ring = [&](Vec3 center, float radius) {
        for (int i = 0; i < SIDES; ++i) {
            float angle = 2 * PI * float(i) / SIDES;
            points.push_back(center + side * (std::cos(angle) * radius) + front * (std::sin(angle) * radius));
        }
    };
    // Each ring lies on a sphere around the end: at t = 0.5 it has half the radius and sits 0.87
    // radii out. At t = 0 it shrinks to the tip.
    for (float t : {0.f, 0.5f, 0.87f}) ring(from - axis * (radiusFrom * std::sqrt(1 - t * t)), radiusFrom * t);
    ring(from, radiusFrom), ring(to, radiusTo);
    for (float t : {0.87f, 0.5f, 0.f}) ring(to + axis * (radiusTo * std::sqrt(1 - t * t)), radiusTo * t);
    std::vector<Vec3> reversed;  // from the top down, as lofts run
    // Whole rows change places while the points within each keep their order; reversing every
    // point would turn the winding back.
    for (size_t row = points.size() / SIDES; row-- > 0;)
        reversed.insert(reversed.end(), points.begin() + long(row * SIDES), points.begin() + long((row + 1) * SIDES));
    sheet(reversed, SIDES, true, clay, true);
}

// A closed, flattened body that follows a width profile, listed from the tip at 1 to the stem at
// 0. With width 10 the middle is 5 wide to each side but only 1.4 thick to front and back. face
// must not be parallel to the way from stem to tip.
void ClayModel::leaf(Vec3 from, Vec3 to, float width, Vec3 face, const Clay &clay) {
    Vec3 way = to - from, side = way.cross(face).unit(), front = side.cross(way).unit();
    constexpr float PROFILE[][2] = {{1, 0}, {0.93f, 0.45f}, {0.75f, 0.85f}, {0.5f, 1}, {0.22f, 0.75f}, {0, 0.3f}};
    constexpr int SIDES = 8;
    std::vector<Vec3> points;
    for (auto [t, wide] : PROFILE) {
        for (int i = 0; i < SIDES; ++i) {
            float angle = 2 * PI * float(i) / SIDES, radius = wide * width / 2;
            points.push_back(from + way * t + side * (std::cos(angle) * radius) +
                             front * (std::sin(angle) * radius * 0.28f));
        }
    }
    sheet(points, SIDES, true, clay, true);
}

// A flat polygon visible from both sides. Its corners are not shared with other shapes, so its
// edges stay hard.
void ClayModel::plate(const std::vector<Vec3> &outline, const Clay &clay) {
    if (outline.size() < 3) return;
    uint16_t material = use(clay);
    Vec3 normal{};
    // The sum of these products is twice the area as a vector, wherever the outline lies. It
    // points to the side from which the corners run counterclockwise.
    for (size_t i = 0; i < outline.size(); ++i) normal = normal + outline[i].cross(outline[(i + 1) % outline.size()]);
    normal = joint.turn(normal).unit();
    uint32_t first = uint32_t(corners_.size());
    for (Vec3 p : outline) add(joint.apply(p), normal, material);
    // A fan around the first corner, so the outline should be convex: four corners give 0, 1, 2
    // and 0, 2, 3.
    for (uint32_t i = 1; i + 1 < outline.size(); ++i)
        faces_.push_back({first, first + i, first + i + 1, material, hidden, false});
}

void ClayModel::box(Vec3 c, Vec3 size, const Clay &clay) {
    Vec3 h = size * 0.5f;
    // Bits 0, 1 and 2 of the index choose the positive side in x, y and z, so corner 5 is right,
    // low and near. Each row of sides runs counterclockwise from outside, which turns its normal
    // outwards.
    auto corner = [&](int i) { return c + Vec3{i & 1 ? h.x : -h.x, i & 2 ? h.y : -h.y, i & 4 ? h.z : -h.z}; };
    const int sides[6][4] = {{4, 5, 7, 6}, {1, 0, 2, 3}, {5, 1, 3, 7}, {0, 4, 6, 2}, {6, 7, 3, 2}, {0, 1, 5, 4}};
    for (auto &s : sides) plate({corner(s[0]), corner(s[1]), corner(s[2]), corner(s[3])}, clay);
}

Image ClayModel::draw(const View &view) const {
    float pixels = view.pixelsPerPoint * FINE;
    static thread_local Stage stage;
    // Rounded to shown pixels before multiplying, so the fine size always divides evenly when it
    // is shrunk.
    stage.begin(int(std::lround(view.size.width * view.pixelsPerPoint)) * FINE,
                int(std::lround(view.size.height * view.pixelsPerPoint)) * FINE);
    std::vector<Ramp> ramps;
    for (const Clay &clay : clays_) ramps.emplace_back(clay);

    float c = std::cos(view.pitch * PI / 180), s = std::sin(view.pitch * PI / 180);
    // Pitch tips the top of the model towards the eye. At 90 degrees the view is straight down,
    // and height has become depth.
    auto seen = [&](Vec3 p) { return Vec3{p.x, p.y * c - p.z * s, p.z * c + p.y * s}; };  // x, up, towards the eye
    const Vec3 half = (LIGHT + EYE).unit();
    std::vector<Point> points;
    points.reserve(corners_.size());
    for (const Corner &corner : corners_) {
        Vec3 p = seen(corner.at) * view.scale, n = seen(corner.normal);
        if (n.z < 0) n = n * -1.f;  // thin things are lit on both sides
        float shine = clays_[corner.clay].shine, gloss = shine > 0 ? n.dot(half) : 0;
        // Four squarings give the 16th power, which narrows the highlight: 0.9 falls to about
        // 0.19.
        gloss *= gloss, gloss *= gloss, gloss *= gloss, gloss *= gloss;
        // Model y points up but rows count down, hence the minus. The light term maps the cosine
        // from -1..1 to 0..1.
        points.push_back({(view.foot.x + p.x) * pixels, (view.foot.y - p.y) * pixels, p.z, 0.5f + 0.5f * n.dot(LIGHT),
                          shine * gloss});
    }
    for (const Face &face : faces_) {
        const Point &a = points[face.a], &b = points[face.b], &c = points[face.c];
        // With y downwards, a face wound counterclockwise from outside gives a negative product
        // when it looks at the eye. Backs are skipped for solid shapes alone, as open sheets and
        // plates may show theirs.
        bool away = (b.x - a.x) * (c.y - a.y) > (b.y - a.y) * (c.x - a.x);
        if (face.solid && away) continue;
        stage.triangle(a, b, c, face.hidden ? nullptr : &ramps[face.clay], face.clay);
    }
    if (view.outline > 0)
        stage.outline(ramps, std::max(1, int(std::lround(0.55f * pixels))), 4 * view.scale, view.outline);
    return stage.shrink();
}

}  // namespace engine
