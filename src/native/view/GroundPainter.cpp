/*
 * Paints any rectangle of a map's ground into an image: natural ground that blends, liquids, built
 * floors, and raised ground with its faces. The constructor works out once what holds for the
 * whole map: the usual ground, the open ground beneath built and raised tiles, and how deep tiles
 * lie in rock. Each paint() makes a Piece, which first fills coarse fields for straying borders,
 * tone, shadow and lamps, then measures the walls, and at last colours pixel by pixel. Noise and
 * textures are looked up by map position, so neighbouring pieces continue each other. Here y grows
 * towards the viewer, so top() of a rectangle is its lower edge in the picture.
 */
#include "native/view/GroundPainter.h"

#include <cmath>

#include "engine/paint/PaintCanvas.h"
#include "native/view/Chance.h"

using engine::Image;
using engine::Vec2;
using resmng::TILE_HEIGHT;
using resmng::TILE_WIDTH;

namespace {

constexpr float WANDER = 11;  // points that a natural border strays
constexpr float BANK = 9;     // points that the land lies above the water
// Must stay above every height in wallOf, the largest being 90: it decides how far below a picture
// the foot of a wall is searched for.
constexpr float TALLEST = 96;
constexpr int CELL = 8;  // points between the values of a slow field

// Floors and walls whose edges follow the tiles. findOpenGround does not spread from them but
// gives them the ground of their surroundings.
bool isBuilt(Ground g) {
    return g == Ground::Slabs || g == Ground::Marble || g == Ground::Carpet || g == Ground::Planks ||
           g == Ground::Masonry || g == Ground::Palace;
}

struct Wall {
    Face face;
    float tall;
    Ground top;
};
// Heights are in points. The default serves Cliff, for which paintRaised replaces the top by the
// map's usual ground, and the face too where that is ash or snow.
Wall wallOf(Ground g) {
    switch (g) {
        case Ground::Rock:
            return {Face::Stone, 70, Ground::Rock};
        case Ground::Masonry:
            return {Face::Bricks, 64, Ground::Masonry};
        case Ground::Palace:
            return {Face::Lacquer, 90, Ground::Palace};
        default:
            return {Face::Earth, 56, Ground::Grass};
    }
}

struct Light {
    float r = 1, g = 1, b = 1;
};

// A value that changes slowly over the ground: known every CELL points, even in between.
template <int CHANNELS>
class SlowField {
public:
    using Value = std::array<float, CHANNELS>;

    // `area` in points.
    template <class Function>
    SlowField(const engine::Rect &area, Function function)
        : left_(int(std::floor(area.x / CELL))),
          top_(int(std::floor(area.y / CELL))),
          columns_(int(std::ceil(area.right() / CELL)) - left_ + 2) {
        // Two more than the span, because at() also reads the next column and row. An area from 0
        // to 100 has columns 0 to 14, and x = 100 reads 12 and 13.
        int rows = int(std::ceil(area.top() / CELL)) - top_ + 2;
        values_.reserve(size_t(columns_) * size_t(rows));
        for (int y = 0; y < rows; ++y)
            for (int x = 0; x < columns_; ++x)
                values_.push_back(function(Vec2{float((left_ + x) * CELL), float((top_ + y) * CELL)}));
    }

    // Blends the four values around the point: 20 points from the first column is 2.5 cells, so
    // columns 2 and 3 count half each. The point must lie in the area given to the constructor;
    // nothing checks this.
    Value at(float x, float y) const {
        x = x / CELL - float(left_), y = y / CELL - float(top_);
        int column = int(x), row = int(y);
        float u = x - float(column), v = y - float(row);
        const Value *upper = &values_[size_t(row) * size_t(columns_) + size_t(column)], *lower = upper + columns_;
        Value result;
        for (size_t i = 0; i < CHANNELS; ++i) {
            float top = upper[0][i] + (upper[1][i] - upper[0][i]) * u;
            result[i] = top + (lower[0][i] + (lower[1][i] - lower[0][i]) * u - top) * v;
        }
        return result;
    }
    // Counts from the first cell of the field, not of the map, so callers subtract the same
    // rounded-down corner as the constructor.
    Value &cell(int x, int y) { return values_[size_t(y) * size_t(columns_) + size_t(x)]; }

private:
    int left_, top_, columns_;
    std::vector<Value> values_;
};

// The pattern changes over about `size` points, and another salt gives another pattern.
float wide(float x, float y, float size, uint32_t salt) {
    constexpr int WHOLE = 1 << 20;
    return smoothNoise(x / size, y / size, WHOLE, WHOLE, salt);
}

// Rises smoothly from 0 at `low` to 1 at `high`. With the two exchanged it falls: ramp(7, 0, x) is
// 1 at 0 and gone from 7 on. They must differ, or it divides by zero.
float ramp(float low, float high, float value) {
    float t = std::clamp((value - low) / (high - low), 0.f, 1.f);
    return t * t * (3 - 2 * t);
}

// A colour in work. Its channels may pass 255 in between, as pixel() clamps them at the end.
// Shares given to add() should sum to 1 to keep the brightness.
struct Mixed {
    float r = 0, g = 0, b = 0;
    void add(const Texel &t, float share) { r += float(t.r) * share, g += float(t.g) * share, b += float(t.b) * share; }
    void shade(float by) { r *= by, g *= by, b *= by; }
    void towards(float tr, float tg, float tb, float share) {
        r += (tr - r) * share, g += (tg - g) * share, b += (tb - b) * share;
    }
};

}  // namespace

GroundPainter::GroundPainter(std::shared_ptr<const MapLook> look, float pixelsPerPoint)
    : look_(std::move(look)), scale_(pixelsPerPoint), textures_(GroundTextures::of(pixelsPerPoint)) {
    const MapLook &map = *look_;
    // Comes first: the size of depth_ is taken from open_.
    findOpenGround();

    // How deep a tile lies within raised ground, in two passes.
    depth_.assign(open_.size(), 0);
    auto at = [&](int x, int y) -> int {
        x = std::clamp(x, 0, map.width - 1), y = std::clamp(y, 0, map.height - 1);
        return depth_[size_t(y) * size_t(map.width) + size_t(x)];
    };
    // The first pass looks at neighbours above and to the left, the second at those below and to
    // the right, and the smaller value stays. A long ridge five tiles wide gets 1 2 3 2 1 across.
    // Depth ends at 9.
    for (int pass = 0; pass < 2; ++pass) {
        for (int i = 0; i < int(open_.size()); ++i) {
            int place = pass ? int(open_.size()) - 1 - i : i, x = place % map.width, y = place / map.width,
                s = pass ? 1 : -1;
            int near = std::min({at(x + s, y), at(x, y + s), at(x + s, y + s), at(x - s, y + s)}) + 1;
            // The first row and column have no finished neighbours in the first pass. They start
            // at 9, so raised ground goes on beyond the map instead of ending at its border.
            bool edge = x == 0 || y == 0;
            if (!isRaised(map.at(x, y)))
                depth_[size_t(place)] = 0;
            else if (pass)
                depth_[size_t(place)] = uint8_t(std::min<int>(depth_[size_t(place)], near));
            else
                depth_[size_t(place)] = uint8_t(std::min(edge ? 9 : near, 9));
        }
    }
}

// Spreads from the open tiles over the others.
void GroundPainter::findOpenGround() {
    const MapLook &map = *look_;
    size_t count = size_t(map.width) * size_t(map.height);
    std::array<int, size_t(Ground::Count)> tiles{};
    for (size_t i = 0; i < count; ++i) ++tiles[size_t(map.at(int(i % size_t(map.width)), int(i / size_t(map.width))))];
    // The most frequent of these six becomes the usual ground; on a tie the earlier one stays.
    for (Ground g : {Ground::Meadow, Ground::Forest, Ground::Sand, Ground::Snow, Ground::Ash, Ground::Cave})
        if (tiles[size_t(g)] > tiles[size_t(usual_)]) usual_ = g;
    // Tiles that the spreading does not reach keep the usual ground.
    open_.assign(count, usual_);
    std::vector<uint8_t> known(count, 0);
    std::vector<size_t> reached;
    reached.reserve(count);
    for (size_t i = 0; i < count; ++i) {
        Ground own = map.at(int(i % size_t(map.width)), int(i / size_t(map.width)));
        if (isBuilt(own) || isRaised(own)) continue;
        open_[i] = own, known[i] = 1;
        reached.push_back(i);
    }
    // `reached` grows while it is walked, nearest tiles first, so a covered tile takes its ground
    // from the closest open land. `known` lets each tile in once, which ends the loop.
    for (size_t next = 0; next < reached.size(); ++next) {
        int x = int(reached[next] % size_t(map.width)), y = int(reached[next] / size_t(map.width));
        // Liquids keep their own tiles but do not spread. Planks across a river therefore get the
        // ground of the banks, not water.
        if (isLiquid(open_[reached[next]])) continue;
        for (auto [dx, dy] : {std::pair{0, 1}, {1, 0}, {-1, 0}, {0, -1}}) {
            if (x + dx < 0 || y + dy < 0 || x + dx >= map.width || y + dy >= map.height) continue;
            size_t other = size_t(y + dy) * size_t(map.width) + size_t(x + dx);
            if (known[other]) continue;
            open_[other] = open_[reached[next]], known[other] = 1;
            reached.push_back(other);
        }
    }
}

// One picture in work.
class GroundPainter::Piece {
public:
    // `left` and `top` are pixels from the map's corner. `reach_` is wider than the picture
    // because borders stray and shadows and walls come in from outside, and it goes further down
    // by TALLEST, since a wall seen here may stand below the picture.
    Piece(const GroundPainter &painter, int left, int top, int width, int height)
        : p_(painter),
          map_(*painter.look_),
          scale_(painter.scale_),
          left_(left),
          top_(top),
          width_(width),
          height_(height),
          area_{float(left) / scale_, float(top) / scale_, float(width) / scale_, float(height) / scale_},
          reach_{area_.x - margin(), area_.y - margin(), area_.width + 2 * margin(),
                 area_.height + 2 * margin() + TALLEST},
          wander_(reach_,
                  [](Vec2 at) {
                      // A coarse and a fine noise together move a border by up to about WANDER
                      // either way: a noise of 0.75 gives 5.5 points. Separate salts move x and y
                      // independently.
                      auto stray = [&](uint32_t salt) {
                          return (wide(at.x, at.y, 52, salt) * 0.7f + wide(at.x, at.y, 21, salt + 5) * 0.3f - 0.5f) *
                                 2 * WANDER;
                      };
                      return std::array{stray(11), stray(12)};
                  }),
          tone_(area_,
                [](Vec2 at) {
                    // Large patches vary the light and lean slightly to red or blue. The fourth
                    // value is no colour: natural() uses it to choose between two places of a
                    // texture.
                    float large = wide(at.x, at.y, 380, 21), middle = wide(at.x, at.y, 130, 22),
                          hue = wide(at.x, at.y, 290, 23) - 0.5f;
                    float light = 0.9f + 0.13f * large + 0.08f * middle;
                    return std::array{light * (1 + 0.07f * hue), light, light * (1 - 0.09f * hue),
                                      wide(at.x, at.y, 170, 24)};
                }),
          shadow_(reach_, [](Vec2) { return std::array{0.f}; }),
          lamps_(area_, [this](Vec2 at) { return lightAt(at); }) {}

    Image paint() {
        // Before the shadows and pixels, which both depend on walls_ and on what is measured here.
        measureWalls();
        castShadows();
        Image image(width_, height_);
        for (int y = 0; y < height_; ++y)
            for (int x = 0; x < width_; ++x) image.at(x, y) = pixel(x, y);
        return image;
    }

private:
    // The order of these members matters: they are initialised in it, and the fields below need
    // the scale, the map and both rectangles.
    const GroundPainter &p_;
    const MapLook &map_;
    float scale_;
    int left_, top_, width_, height_;
    engine::Rect area_, reach_;
    SlowField<2> wander_;
    SlowField<4> tone_;
    SlowField<1> shadow_;
    SlowField<3> lamps_;

    // Of each pixel, with a border around: which raised ground it belongs to, and how far above its lower edge it lies.
    static constexpr int BORDER = 4;
    // BORDER counts pixels, hence the division. The 64 points cover the 36 to the left at which
    // castShadows looks for raised ground, and the straying of borders.
    float margin() const { return 64 + BORDER / scale_; }
    std::vector<uint8_t> raised_;
    std::vector<uint16_t> above_;
    // While this is false, raised_ and above_ are empty and must not be read.
    bool walls_ = false;

    // Valid from -BORDER up to, but not including, the width or height plus BORDER.
    size_t place(int x, int y) const { return size_t(y + BORDER) * size_t(width_ + 2 * BORDER) + size_t(x + BORDER); }
    // The middle of the pixel, so that no sample falls exactly on its edge.
    Vec2 pointOf(int x, int y) const { return {(float(left_ + x) + 0.5f) / scale_, (float(top_ + y) + 0.5f) / scale_}; }

    // Rounds down, as a cast alone would put points just left of the map into tile 0.
    static int tileX(float x) { return int(std::floor(x / TILE_WIDTH)); }
    static int tileY(float y) { return int(std::floor(y / TILE_HEIGHT)); }

    // --- raised ground

    // Its corners are worn round and its edges stray, but those of walls are straight. `inside` grows from 0 at its
    // edge to 1 well within.
    Ground raisedAt(Vec2 at, float *inside = nullptr) const {
        Ground own = map_.at(tileX(at.x), tileY(at.y));
        // Walls return before anything strays, and leave `inside` untouched.
        if (own == Ground::Masonry || own == Ground::Palace) return own;
        auto [dx, dy] = wander_.at(at.x, at.y);
        // Half a tile less, so that whole numbers fall on tile centres. The four nearest tiles
        // then weigh in by their closeness, and the border runs where cliff and rock make up half.
        float u = (at.x + dx) / TILE_WIDTH - 0.5f, v = (at.y + dy) / TILE_HEIGHT - 0.5f;
        int x = int(std::floor(u)), y = int(std::floor(v));
        u -= float(x), v -= float(y);
        float share = 0;
        Ground kind = Ground::Grass;
        for (int i = 0; i < 4; ++i) {
            Ground g = map_.at(x + (i & 1), y + (i >> 1));
            if (g != Ground::Cliff && g != Ground::Rock) continue;
            share += (i & 1 ? u : 1 - u) * (i >> 1 ? v : 1 - v);
            kind = g;
        }
        if (inside) *inside = 2 * share - 1;
        return share > 0.5f ? kind : Ground::Grass;
    }

    void measureWalls() {
        // A quick look at the tiles within reach: without raised ground the costly search by
        // pixels is skipped.
        for (int y = tileY(reach_.y); y <= tileY(reach_.top()) && !walls_; ++y)
            for (int x = tileX(reach_.x); x <= tileX(reach_.right()) && !walls_; ++x) walls_ = isRaised(map_.at(x, y));
        if (!walls_) return;

        size_t columns = size_t(width_ + 2 * BORDER);
        raised_.assign(columns * size_t(height_ + 2 * BORDER), 0);
        above_.assign(raised_.size(), 0);
        // The search starts this far below the picture. The 16 points beyond the tallest wall
        // leave room for the shading behind the edge, which would otherwise see too small a
        // height.
        int below = int((TALLEST + 16) * scale_);
        for (int x = -BORDER; x < width_ + BORDER; ++x) {
            int run = 0;
            Ground kind = Ground::Grass;
            // Goes up each column from below and counts the pixels since the foot. Another kind
            // starts a new foot, so rock behind masonry is measured by itself. Rows below the
            // picture are counted but not stored.
            for (int y = height_ + BORDER + below; y >= -BORDER; --y) {
                Ground now = raisedAt(pointOf(x, y));
                run = isRaised(now) ? (now == kind ? run + 1 : 1) : 0;
                kind = now;
                if (y >= height_ + BORDER) continue;
                raised_[place(x, y)] = uint8_t(kind), above_[place(x, y)] = uint16_t(std::min(run, 60000));
            }
        }
    }

    // --- light and shadow

    void castShadows() {
        // Props throw theirs to the right and a little away from the viewer.
        auto touch = [&](engine::Rect box, auto &&amount) {
            // The same rounding as in the SlowField constructor, or shadows would land in the
            // wrong cells.
            int left = int(std::floor(reach_.x / CELL)), top = int(std::floor(reach_.y / CELL));
            int x0 = std::max(left, int(box.x / CELL)),
                x1 = std::min(int(std::ceil(reach_.right() / CELL)), int(box.right() / CELL) + 1);
            int y0 = std::max(top, int(box.y / CELL)),
                y1 = std::min(int(std::ceil(reach_.top() / CELL)), int(box.top() / CELL) + 1);
            for (int y = y0; y <= y1; ++y)
                for (int x = x0; x <= x1; ++x) {
                    float &cell = shadow_.cell(x - left, y - top)[0];
                    // The darker shadow wins; overlapping ones do not add up.
                    cell = std::max(cell, amount(Vec2{float(x * CELL), float(y * CELL)}));
                }
        };
        for (const Prop &prop : map_.props) {
            // Relies on the props being sorted by foot.y: the first one too far down ends the
            // search.
            if (prop.foot.y > reach_.top() + 200) break;
            if (prop.foot.y < reach_.y - 200 || prop.kind->flat) continue;
            engine::Size size = prop.kind->shadow;
            if (size.width > 0) {
                // For a shadow of 100 by 40 the middle moves 16 points right and 4 away, with
                // radii of 58 and 27. It is fully dark, at 0.5, within 45 percent of the radius
                // and fades out at the rim.
                Vec2 middle = prop.foot + Vec2{size.width * 0.16f, -size.height * 0.1f};
                float rx = size.width / 2 + 8, ry = size.height / 2 + 7;
                touch({middle.x - rx, middle.y - ry, 2 * rx, 2 * ry}, [&](Vec2 at) {
                    float far = std::hypot((at.x - middle.x) / rx, (at.y - middle.y) / ry);
                    return 0.5f * ramp(1, 0.45f, far);
                });
            } else if (prop.kind->rows > 0) {  // a house
                float w = float(prop.kind->columns * TILE_WIDTH) / 2, h = float(prop.kind->rows * TILE_HEIGHT) / 2;
                // The box must enclose the ramps below: 8 points to the left, 44 to the right and
                // 12 towards the viewer.
                engine::Rect body{prop.foot.x - w - 8, prop.foot.y - h, 2 * w + 52, 2 * h + 12};
                touch(body, [&](Vec2 at) {
                    float right = ramp(w + 44, w + 4, at.x - prop.foot.x),
                          lower = ramp(h + 12, h - 4, at.y - prop.foot.y);
                    return 0.55f * right * lower * ramp(-w - 8, -w + 8, at.x - prop.foot.x) *
                           ramp(-h - 6, -h + 12, at.y - prop.foot.y);
                });
            }
        }
        if (!walls_) return;
        // Raised ground darkens what lies right of it and behind it.
        int left = int(std::floor(reach_.x / CELL)), top = int(std::floor(reach_.y / CELL));
        for (int y = 0; float(top + y) * CELL < reach_.top(); ++y) {
            for (int x = 0; float(left + x) * CELL < reach_.right(); ++x) {
                Vec2 at{float((left + x) * CELL), float((top + y) * CELL)};
                float dark = 0;
                // Steps 9 points left and 4 towards the viewer each time. Raised ground at the
                // first step gives 0.52, at the fourth 0.22.
                for (int i = 1; i <= 4; ++i) {
                    Vec2 towards = at + Vec2{-9.f * float(i), 4.f * float(i)};
                    // Outside of the reach the field of straying borders has no values to read.
                    if (towards.x < reach_.x || towards.y > reach_.top()) break;
                    if (isRaised(raisedAt(towards))) dark = std::max(dark, 0.62f - 0.1f * float(i));
                }
                float &cell = shadow_.cell(x, y)[0];
                cell = std::max(cell, dark);
            }
        }
    }

    std::array<float, 3> lightAt(Vec2 at) const {
        // Maps that are not dark ignore the glow of props.
        if (!map_.dark) return {1, 1, 1};
        float r = float(map_.light.r) / 255 * 0.98f, g = float(map_.light.g) / 255 * 0.98f,
              b = float(map_.light.b) / 255 * 0.98f;
        for (const Prop &prop : map_.props) {
            float radius = prop.kind->glowRadius * 1.5f;
            if (radius <= 0 || std::abs(prop.foot.y - at.y) > radius || std::abs(prop.foot.x - at.x) > radius) continue;
            // Distance up and down counts 1.4 times, so the pool of light is a flat ellipse.
            float far = std::hypot(prop.foot.x - at.x, (prop.foot.y - at.y) * 1.4f) / radius;
            float strength = std::max(0.f, 1 - far);
            // The square makes it fall off quickly: halfway to the rim 0.275 is left, at the lamp
            // itself 1.1.
            strength *= strength * 1.1f;
            engine::Color glow = engine::mix(prop.kind->glow, engine::Color{}, 0.4f);  // its colour, not too strong
            r += strength * float(glow.r) / 255, g += strength * float(glow.g) / 255,
                b += strength * float(glow.b) / 255;
        }
        // Several lamps add up, so the sum is capped, a little higher for red. Values above 1
        // brighten the ground beyond its texture.
        return {std::min(r, 1.35f), std::min(g, 1.3f), std::min(b, 1.3f)};
    }

    // --- one pixel

    const Texel &texel(Ground g, int x, int y) const { return known(g)->at(left_ + x, top_ + y); }

    // The same ground looked at in two places; which one shows changes slowly, so that nothing seems to repeat.
    Texel natural(Ground g, int x, int y, float choice) const {
        const GroundTexture &texture = *known(g);
        // The second place lies 5/13 of the width to the right and twice that down: 196 and 392
        // pixels for a width of 512.
        int shift = texture.width * 5 / 13;
        const Texel &a = texture.at(left_ + x, top_ + y);
        if (choice < 0.42f || g == Ground::Cobbles || g == Ground::Field) return a;
        const Texel &b = texture.at(left_ + x + shift, top_ + y + shift * 2);
        if (choice > 0.58f) return b;
        // In between, the higher grain comes through first: a choice of 0.5 gives half of each,
        // but three quarters of the second if its height is 40 more.
        float share = std::clamp((choice - 0.42f) / 0.16f + (float(b.height) - float(a.height)) / 160, 0.f, 1.f);
        auto mix = [&](uint8_t from, uint8_t to) { return uint8_t(float(from) + (float(to) - float(from)) * share); };
        return {mix(a.r, b.r), mix(a.g, b.g), mix(a.b, b.b), mix(a.height, b.height)};
    }

    // Asks for each texture once in a piece and keeps the pointer, as this runs several times for
    // a pixel. The slots are mutable because the painting methods are const.
    const GroundTexture *known(Ground g) const {
        const GroundTexture *&slot = textures_[size_t(g)];
        return slot ? slot : slot = &p_.textures_->get(g);
    }
    mutable std::array<const GroundTexture *, size_t(Ground::Count)> textures_{};

    uint32_t pixel(int x, int y) const {
        Vec2 at = pointOf(x, y);
        auto tone = tone_.at(at.x, at.y);
        Mixed color;
        float alpha = 255;
        // Raised ground is decided by pixel, not by tile, as its edges stray. A pixel of a cliff
        // tile outside that edge goes on to paintOpen, which finds the ground spread beneath the
        // cliff in open_.
        Ground raised = walls_ ? Ground(raised_[place(x, y)]) : Ground::Grass;
        if (isRaised(raised)) {
            paintRaised(color, raised, x, y, at, tone[3]);
        } else {
            Ground own = map_.at(tileX(at.x), tileY(at.y));
            if (isBuilt(own) && !isRaised(own))
                paintBuilt(color, own, x, y, at);
            else
                alpha = paintOpen(color, x, y, at, tone[3]);
            // Scaled by the opacity, so thin water takes less of the shadow. Raised ground gets
            // none of it; its faces are shaded by themselves.
            color.shade(1 - shadow_.at(at.x, at.y)[0] * 0.62f * alpha / 255);
        }
        auto lamp = lamps_.at(at.x, at.y);
        color.r *= tone[0] * lamp[0], color.g *= tone[1] * lamp[1], color.b *= tone[2] * lamp[2];
        auto byte = [](float value) { return uint32_t(std::clamp(value, 0.f, 255.f)); };
        // Opacity in the highest byte, then blue, green and red in the lowest. The colours are not
        // multiplied by the opacity.
        return byte(alpha) << 24 | byte(color.b) << 16 | byte(color.g) << 8 | byte(color.r);
    }

    void paintRaised(Mixed &color, Ground kind, int x, int y, Vec2 at, float choice) const {
        Wall wall = wallOf(kind);
        if (kind == Ground::Cliff && (p_.usual_ == Ground::Ash || p_.usual_ == Ground::Snow)) wall.face = Face::Stone;
        size_t here = place(x, y);
        float above = float(above_[here]) / scale_;
        bool worn = kind == Ground::Cliff || kind == Ground::Rock;
        Ground topKind = kind == Ground::Cliff ? p_.usual_ : wall.top;
        Texel top = worn ? natural(topKind, x, y, choice) : texel(topKind, x, y);

        // The edge is worn; tufts hang over it.
        float edge = wall.tall + (worn ? (wide(at.x, 0, 17, 31) - 0.5f) * 12 - float(top.height) / 255 * 9 : 0);
        // Higher than the edge is the top, seen from above; the rest is the face. A cliff of 56
        // points with middling noise and the highest grain already turns into top at 47.
        if (above > edge) {
            color.add(top, 1);
            float beyond = above - edge;
            if (kind == Ground::Cliff) paintRim(color, x, y, at, wall.face);
            // Brightest right at the edge, 1.22, and back to 1.06 seven points behind it.
            if (worn)
                color.shade((1.06f + 0.16f * ramp(7, 0, beyond)) * (endsBeside(here) ? 0.58f : 1));
            else
                parapet(color, kind, at, beyond);
            if (kind == Ground::Rock) color.shade(0.5f + 0.2f * ramp(16, 0, beyond));  // no lamp shines up there
            if (kind == Ground::Rock || kind == Ground::Palace) color.shade(darkness(at));
            return;
        }
        const GroundTexture &face = p_.textures_->get(wall.face);
        // Row 0 is the upper end of the face. Worn faces keep their size: 14 points up a cliff of
        // 56 is row 42 at scale 1. Built ones are stretched to their wall's height. A worn edge
        // can rise above wall.tall, which makes the row negative, hence the clamp.
        int row = int((1 - above / wall.tall) * (worn ? wall.tall : float(GroundTextures::FACE_HEIGHT)) * scale_);
        color.add(face.at(left_ + x, std::clamp(row, 0, face.height - 1)), 1);
        if (worn) {
            // Where the foot of the face recedes to the right, it looks away from the light.
            int reach = BORDER;
            // Compares the heights BORDER pixels to either side, which the border around the
            // picture makes readable. If one side is no longer raised, the slope stays 0. The
            // light is 0.98 at slope 0, about 1.15 at 1 and 0.45 at -1.
            float slope = 0;
            if (isRaised(Ground(raised_[here - size_t(reach)])) && isRaised(Ground(raised_[here + size_t(reach)])))
                slope = std::clamp(
                    (float(above_[here + size_t(reach)]) - float(above_[here - size_t(reach)])) / float(2 * reach),
                    -1.5f, 1.5f);
            color.shade((0.62f + 0.5f * slope) / std::sqrt(1 + slope * slope) + 0.36f);
            color.shade(1 - 0.4f * ramp(10, 0, edge - above));  // below the overhanging edge
        }
        // Darkest at the foot, with full light from 26 points up.
        color.shade(0.62f + 0.38f * ramp(0, 26, above));
    }

    // To the sides and away from the viewer a cliff ends in a narrow rim of the same earth.
    void paintRim(Mixed &color, int x, int y, Vec2 at, Face kind) const {
        float inside = 1;
        raisedAt(at, &inside);
        // Earth shows fully up to an `inside` of about 0.3 and ends at 0.46; the noise shifts both
        // by up to 0.12, so the rim is ragged.
        float bare = ramp(0.46f, 0.3f, inside + 0.24f * (wide(at.x, at.y, 9, 33) - 0.5f));
        if (bare <= 0) return;
        const GroundTexture &face = p_.textures_->get(kind);
        const Texel &earth = face.at(left_ + x, top_ + y);
        float light = 0.72f + 0.5f * ramp(0, 0.4f, inside);
        color.towards(float(earth.r) * light, float(earth.g) * light, float(earth.b) * light, bare);
    }

    // Where raised ground breaks off to a side or away from the viewer, a thin shade marks it.
    bool endsBeside(size_t here) const {
        // 1.4 points in pixels, 3 at scale 2. It must not exceed BORDER, or the reads would leave
        // the row or the array.
        size_t reach = size_t(std::clamp(int(std::lround(1.4f * scale_)), 1, BORDER)),
               row = size_t(width_ + 2 * BORDER) * reach;
        return !isRaised(Ground(raised_[here - reach])) || !isRaised(Ground(raised_[here + reach])) ||
               !isRaised(Ground(raised_[here - row]));
    }

    // What lies deep in the rock is not seen.
    float darkness(Vec2 at) const {
        // Blends the depth between tile centres, so the dark comes without steps. Up to 1.4 tiles
        // deep all is lit; from 5.2 on 0.08 remains.
        float u = at.x / TILE_WIDTH - 0.5f, v = at.y / TILE_HEIGHT - 0.5f;
        int x = int(std::floor(u)), y = int(std::floor(v));
        u -= float(x), v -= float(y);
        float deep = 0;
        for (int i = 0; i < 4; ++i) {
            int tx = std::clamp(x + (i & 1), 0, map_.width - 1), ty = std::clamp(y + (i >> 1), 0, map_.height - 1);
            deep += float(p_.depth_[size_t(ty) * size_t(map_.width) + size_t(tx)]) * (i & 1 ? u : 1 - u) *
                    (i >> 1 ? v : 1 - v);
        }
        return 0.08f + 0.92f * ramp(5.2f, 1.4f, deep);
    }

    // The top of a wall: battlements towards the open sides, or a golden rim indoors.
    void parapet(Mixed &color, Ground kind, Vec2 at, float beyond) const {
        int tx = tileX(at.x), ty = tileY(at.y);
        float u = at.x - float(tx * TILE_WIDTH), v = at.y - float(ty * TILE_HEIGHT);
        auto open = [&](int dx, int dy) { return !isRaised(map_.at(tx + dx, ty + dy)); };
        // 99 means that no open side is near. `beyond` stands for the edge towards the viewer, so
        // `back` covers just the far one.
        float side = 99;
        if (open(-1, 0)) side = u;
        if (open(1, 0)) side = std::min(side, TILE_WIDTH - u);
        float back = open(0, -1) ? v : 99;
        if (kind == Ground::Palace) {
            // The rim is 5 points wide and darkens inwards from 1.1 to 0.7.
            if (std::min({beyond, side, back}) < 5)
                color = {216, 174, 92}, color.shade(1.1f - std::min({beyond, side, back}) * 0.08f);
            return;
        }
        bool along = side < 13 && side <= beyond && side <= back;
        // Teeth repeat every 32 points across, 20 of stone and 12 of gap, and along the sides
        // every 24, 15 of stone. There they follow y, as the wall runs up and down.
        float edge = std::min({beyond, side, back}), tooth = std::fmod(along ? at.y : at.x, along ? 24.f : 32.f),
              wide = along ? 15.f : 20.f;
        if (edge < 13 && tooth < wide) {
            color = {214, 204, 182};
            color.shade(edge < 4 ? 0.86f : 1.04f - (tooth > wide - 3 ? 0.2f : 0));
        } else if (edge < 19) {
            // The gaps are darkest; the strip from 13 to 19 points is the shade behind the teeth.
            color.shade(edge < 13 ? 0.66f : 0.8f);
        }
    }

    void paintBuilt(Mixed &color, Ground kind, int x, int y, Vec2 at) const {
        color.add(texel(kind, x, y), 1);
        int tx = tileX(at.x), ty = tileY(at.y);
        // No two stones are alike.
        if (kind != Ground::Carpet) {
            bool planks = kind == Ground::Planks;
            // The size of one stone or plank in points. 512 holds 12 or 48 whole rows, so the
            // change of odd and even rows in `local` goes on evenly where it starts over.
            float w = planks ? 128 : 64, h = planks ? 10.667f : 42.667f;
            int row = int(at.y / h);
            float local = std::fmod(at.y, 512), shift = int(local / h) % 2 ? (planks                  ? 64.f
                                                                              : kind == Ground::Slabs ? 32.f
                                                                                                      : 0.f)
                                                                           : 0;
            // Made from the stone's place on the map, so a stone cut by the edge of a picture has
            // the same shade in both.
            uint32_t seed = mixedSeed(uint32_t((at.x + shift) / w), uint32_t(row), 71);
            color.shade(0.92f + 0.15f * shareOf(seed));
            if (kind == Ground::Marble && ((int((at.x + shift) / w) + row) & 1)) color.shade(0.86f);
        }
        // A border runs along its edges.
        float u = at.x - float(tx * TILE_WIDTH), v = at.y - float(ty * TILE_HEIGHT), edge = 99;
        // A floor gets no border where it meets raised ground, but a carpet does.
        auto ends = [&](int dx, int dy) {
            Ground other = map_.at(tx + dx, ty + dy);
            return other != kind && !(isRaised(other) && kind != Ground::Carpet);
        };
        if (ends(-1, 0)) edge = std::min(edge, u);
        if (ends(1, 0)) edge = std::min(edge, TILE_WIDTH - u);
        if (ends(0, -1)) edge = std::min(edge, v);
        if (ends(0, 1)) edge = std::min(edge, TILE_HEIGHT - v);
        // With both neighbours alike and just the diagonal one different, the greater distance
        // draws the small corner that joins the two borders.
        if (ends(-1, -1)) edge = std::min(edge, std::max(u, v));
        if (ends(1, -1)) edge = std::min(edge, std::max(TILE_WIDTH - u, v));
        if (ends(-1, 1)) edge = std::min(edge, std::max(u, TILE_HEIGHT - v));
        if (ends(1, 1)) edge = std::min(edge, std::max(TILE_WIDTH - u, TILE_HEIGHT - v));
        if (kind == Ground::Carpet) {
            // Two golden lines, one on the edge and one from 5 to 7 points in.
            if (edge < 2.5f || (edge > 5 && edge < 7)) color.towards(224, 176, 88, 0.85f);
        } else if (kind == Ground::Planks) {
            if (edge < 6) color = {126, 86, 50}, color.shade(edge < 1.4f ? 0.6f : edge < 3 ? 1.25f : 1);
            // Rails stand at the left and right ends alone, so a bridge is open where it meets the
            // land above and below.
            float side = std::min(ends(-1, 0) ? u : 99, ends(1, 0) ? TILE_WIDTH - u : 99);
            if (side < 20) paintRail(color, side, v);
        } else if (edge < 8) {
            color.towards(198, 188, 168, 0.6f);
            color.shade(edge < 1.2f ? 0.7f : edge < 2.6f ? 1.14f : edge > 7 ? 0.78f : 1);
        }
    }

    // Along a bridge runs a rail on posts, one for each tile; it throws a shadow on the planks.
    static void paintRail(Mixed &color, float side, float v) {
        bool post = v > 10 && v < 22;
        // Beyond the rail, or the wider post, comes its shadow, which is gone at 20 points.
        if (side > (post ? 14 : 10)) return color.shade(0.72f + 0.28f * ramp(10, 20, side));
        color = post ? Mixed{176, 124, 74} : Mixed{150, 102, 60};
        // The distance to the nearest edge of the wood: a dark outline, then a bright line, then
        // the plain colour.
        float across = post ? std::min({side, 14 - side, v - 10, 22 - v}) : std::min(side, 10 - side);
        color.shade(across < 1.4f ? 0.5f : across < 3.5f ? 1.2f : 1);
    }

    // Grass over earth over water: the four nearest tiles take part, and the highest grain wins. Gives the opacity.
    float paintOpen(Mixed &color, int x, int y, Vec2 at, float choice) const {
        auto [dx, dy] = wander_.at(at.x, at.y);
        float u = (at.x + dx) / TILE_WIDTH - 0.5f, v = (at.y + dy) / TILE_HEIGHT - 0.5f;
        int tx = int(std::floor(u)), ty = int(std::floor(v));
        u -= float(tx), v -= float(ty);

        struct Part {
            Ground kind;
            float share;
        } parts[4];
        int count = 0;
        float liquid = 0;
        Ground liquidKind = Ground::Water;
        for (int i = 0; i < 4; ++i) {
            // Beyond the map its outermost tiles go on.
            int cx = std::clamp(tx + (i & 1), 0, map_.width - 1), cy = std::clamp(ty + (i >> 1), 0, map_.height - 1);
            Ground kind = p_.open_[size_t(cy) * size_t(map_.width) + size_t(cx)];
            float share = (i & 1 ? u : 1 - u) * (i >> 1 ? v : 1 - v);
            if (isLiquid(kind)) {
                liquid += share;
                liquidKind = kind;
                continue;
            }
            // Tiles of one kind are joined, so a point amid four meadow tiles has a single part
            // and needs no blending.
            int known = 0;
            while (known < count && parts[known].kind != kind) ++known;
            if (known == count) parts[count++] = {kind, 0};
            parts[known].share += share;
        }
        // The shore is where liquid makes up half. Below this line at least half is land, so the
        // division by 1 - liquid is sound.
        if (liquid > 0.5f || count == 0) return paintLiquid(color, liquidKind, x, y, at, liquid);

        if (count == 1) {
            color.add(natural(parts[0].kind, x, y, choice), 1);
        } else {
            Texel texels[4];
            float level[4], highest = 0, sum = 0;
            for (int i = 0; i < count; ++i) {
                texels[i] = natural(parts[i].kind, x, y, choice);
                // Grain adds up to 0.55 to the share: a ground with 0.4 and the highest grain
                // reaches 0.95 and beats one with 0.6 and none.
                level[i] = parts[i].share / (1 - liquid) + float(texels[i].height) / 255 * 0.55f;
                highest = std::max(highest, level[i]);
            }
            bool alike = true;  // meadow runs softly into grass
            // Depends on the order of the enum: the kinds up to Forest are those that blend
            // softly.
            for (int i = 0; i < count; ++i) alike = alike && parts[i].kind <= Ground::Forest;
            float soft = alike ? 0.42f : 0.09f;
            // What lies more than `soft` below the highest drops out. The highest keeps `soft`
            // itself, so the sum is above zero.
            for (int i = 0; i < count; ++i) sum += level[i] = std::max(0.f, level[i] - highest + soft);
            for (int i = 0; i < count; ++i) color.add(texels[i], level[i] / sum);
        }
        if (liquid > 0.1f) {  // wet and worn towards the shore
            float wet = ramp(0.22f, 0.48f, liquid);
            if (liquidKind == Ground::Lava)
                color.shade(1 - 0.6f * wet);
            else
                color.towards(150, 122, 82, 0.55f * wet), color.shade(1 - 0.14f * wet);
        }
        return 255;
    }

    float paintLiquid(Mixed &color, Ground kind, int x, int y, Vec2 at, float liquid) const {
        // The land above it shows a low bank.
        float bank = 0;
        // Looks 3, 6 and 9 points away from the viewer for land. The first hit gives a bank of 1,
        // 0.67 or 0.33, so it darkens down towards the liquid.
        for (float up = 3; up <= BANK; up += 3) {
            if (liquidShare(at - Vec2{0, up}) <= 0.5f) {
                bank = 1 - (up - 3) / BANK;
                break;
            }
        }
        bool lava = kind == Ground::Lava;
        if (bank > 0) {
            color = lava ? Mixed{70, 44, 40} : Mixed{122, 92, 62};
            color.shade(0.62f + 0.4f * bank);
            return 255;
        }
        // Despite its name this is 0 at the shore and 1 well out in the liquid.
        float shore = ramp(0.5f, 0.86f, liquid), ripple = wide(at.x, at.y * 1.6f, 13, 51);
        if (lava) {
            float crust = ramp(0.55f, 0.66f, wide(at.x, at.y * 1.4f, 34, 52) * 0.7f + ripple * 0.3f);
            color = Mixed{62, 34, 34};
            // Crust is nearly opaque; between its patches the opacity falls to 0 away from the
            // shore, so what is drawn beneath shows through.
            return 255 * std::max(crust * 0.85f, 0.5f * (1 - shore));
        }
        // A line of foam a little way out, where liquid is about 0.55. The ripple moves it, so it
        // does not run parallel to the shore.
        float foam = ramp(0.075f, 0.0f, std::abs(liquid - 0.545f - 0.05f * ripple)) * 0.75f;
        color = Mixed{92, 178, 190};
        color.towards(28, 86, 136, shore);
        color.towards(240, 252, 250, foam);
        // Opacity falls from 0.72 at the shore to 0.38 far out, unless foam covers it.
        return 255 * std::max({foam, 0.72f - 0.34f * shore});
    }

    // Must reckon the share just as paintOpen does, or the bank would not meet the edge of the
    // liquid.
    float liquidShare(Vec2 at) const {
        auto [dx, dy] = wander_.at(at.x, at.y);
        float u = (at.x + dx) / TILE_WIDTH - 0.5f, v = (at.y + dy) / TILE_HEIGHT - 0.5f;
        int tx = int(std::floor(u)), ty = int(std::floor(v));
        u -= float(tx), v -= float(ty);
        float share = 0;
        for (int i = 0; i < 4; ++i) {
            int cx = std::clamp(tx + (i & 1), 0, map_.width - 1), cy = std::clamp(ty + (i >> 1), 0, map_.height - 1);
            if (isLiquid(p_.open_[size_t(cy) * size_t(map_.width) + size_t(cx)]))
                share += (i & 1 ? u : 1 - u) * (i >> 1 ? v : 1 - v);
        }
        return share;
    }
};

Image GroundPainter::paint(int left, int top, int width, int height) const {
    // The piece and its fields last for this call alone; it refers to the painter and keeps
    // nothing in it.
    return Piece(*this, left, top, width, height).paint();
}
