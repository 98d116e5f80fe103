// What the painters draw on: a thin layer over cairo that speaks of shades, soft shadows, gold lines, outlined text
// and pictograms. Points, with the origin at the upper left and y downwards.
#pragma once

#include <functional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/Types.h"
#include "engine/graphics/Image.h"
#include "engine/paint/PaintPath.h"

typedef struct _cairo cairo_t;
typedef struct _cairo_pattern cairo_pattern_t;
typedef struct _cairo_surface cairo_surface_t;

namespace engine {

struct TextOutline;

Color mix(Color a, Color b, float share);               // share 0: a, 1: b
Color lit(Color color, float amount);                   // -1 black, 0 unchanged, 1 white
Color faded(Color color, float opacity);                // its alpha times opacity
Color turned(Color color, float hue, float vivid = 1);  // hue in degrees; vivid 0: grey

// What a shape is filled with: one colour, or colours along a line or outwards from a point.
struct Shade {
    struct Stop {
        float at;
        Color color;
    };

    Vec2 from, to;
    float radius = 0;  // above 0: outwards from `from`
    std::vector<Stop> stops;

    Shade(Color color) : stops{{0, color}} {}
    Shade(Vec2 start, Vec2 end, std::vector<Stop> colors) : from(start), to(end), stops(std::move(colors)) {}

    static Shade down(const Rect &box, std::vector<Stop> colors) {
        return {{box.x, box.y}, {box.x, box.top()}, std::move(colors)};
    }
    static Shade down(const Rect &box, Color top, Color bottom) { return down(box, {{0, top}, {1, bottom}}); }
    static Shade across(const Rect &box, std::vector<Stop> colors) {
        return {{box.x, box.y}, {box.right(), box.y}, std::move(colors)};
    }
    static Shade around(Vec2 center, float radius, std::vector<Stop> colors) {
        Shade shade(center, center, std::move(colors));
        shade.radius = radius;
        return shade;
    }
};

// A soft edge: a shadow or a glow.
struct Soft {
    Color color;
    float blur = 4;
    Vec2 offset;
    float spread = 0;  // grows the shape before it is softened
};

struct TextLook {
    std::string font;
    float size = 20;
    bool bold = true;
    Color top{255, 255, 255}, bottom{255, 255, 255};  // of the letters
    Color outline{0, 0, 0, 0};
    float outlineWidth = 0;
    float spacing = 0;
};

class PaintCanvas {
public:
    PaintCanvas(Size size, float pixelsPerPoint);
    ~PaintCanvas();
    PaintCanvas(const PaintCanvas &) = delete;

    Size size() const { return size_; }
    Rect box(float inset = 0) const { return {inset, inset, size_.width - 2 * inset, size_.height - 2 * inset}; }
    float scale() const { return scale_; }

    void fill(const PaintPath &path, const Shade &shade);
    void line(const PaintPath &path, const Shade &shade, float width = 1);
    void shadow(const PaintPath &path, const Soft &soft);       // also the place below the shape is filled
    void innerShadow(const PaintPath &path, const Soft &soft);  // falls from the edge inwards
    void erase(const PaintPath &path);

    // Everything that `draw` paints is cut to the path, moved by the transform, or made fainter as one.
    void clipped(const PaintPath &path, const std::function<void()> &draw);
    void moved(const Affine &by, const std::function<void()> &draw);
    void grouped(float opacity, const std::function<void()> &draw);
    void masked(const Shade &shade, const std::function<void()> &draw);  // as opaque as the shade is at each place
    void added(const std::function<void()> &draw);                       // light adds up: for glows and sparks

    // One line of text, centred on a point, or starting at x on a base line.
    void text(std::string_view text, Vec2 center, const TextLook &look);
    void textAt(std::string_view text, Vec2 baseline, const TextLook &look);
    Size measure(std::string_view text, const TextLook &look);

    // The font's pictogram of the first character in `text`, as large as the box allows, over a small shadow. Only for
    // the faces of the chat: things are painted. `turn` in degrees, clockwise.
    void emoji(std::string_view text, const Rect &box, float turn = 0);
    void picture(const Image &image, const Rect &box, float opacity = 1);

    Image finish();

private:
    friend class SoftMask;

    void trace(const PaintPath &path);
    void drawText(const TextOutline &letters, Vec2 at, bool centered, const TextLook &look);
    void setSource(const Shade &shade);

    Size size_;
    float scale_;
    cairo_surface_t *surface_;
    cairo_t *cairo_;
};

// A turn about a point, a move and a scale, to be given to `moved`.
Affine turnedAbout(Vec2 center, float degrees, float scale = 1);

}  // namespace engine
