/*
 * Draws paths, text and pictures with cairo on an image surface and returns the result as an image
 * with straight alpha. The context is scaled once, so callers work in points while the surface
 * counts pixels. Drawing traces a path, sets a colour or gradient as source and then fills or
 * strokes; later calls cover earlier ones, so a shadow has to come before its shape. Methods that
 * take a callback change the context, run it and put the context back, which lets them nest.
 * Shadows take a detour through a one-channel mask that is blurred in pixels and then used to
 * paint a colour.
 */
#include "engine/paint/PaintCanvas.h"

#include <cairo/cairo.h>

#include "engine/core/Utf8.h"
#include "engine/paint/PaintEmoji.h"
#include "engine/paint/PaintText.h"

namespace engine {

namespace {

constexpr float PI = 3.14159265f;

float unit(uint8_t channel) {
    return float(channel) / 255;
}
// The clamp comes before the cast, because converting a float outside the byte range is undefined.
// Adding a half rounds: 127.6 becomes 128, and 255.5 still cuts off to 255.
uint8_t channel(float value) {
    return uint8_t(std::clamp(value, 0.f, 255.f) + 0.5f);
}

void setColor(cairo_t *cairo, Color c) {
    cairo_set_source_rgba(cairo, unit(c.r), unit(c.g), unit(c.b), unit(c.a));
}

// Sizes below one are raised to one, so a tiny canvas or mask still has a pixel. Cairo clears a
// new image surface, and the masks rely on starting empty.
cairo_surface_t *newSurface(cairo_format_t format, int width, int height) {
    return cairo_image_surface_create(format, std::max(1, width), std::max(1, height));
}

void tracePath(cairo_t *cairo, const PaintPath &path) {
    // Drops whatever path is left in the context, which would otherwise be drawn along with this
    // one.
    cairo_new_path(cairo);
    for (const PaintPath::Step &s : path.steps()) {
        switch (s.kind) {
            case PaintPath::Step::Move:
                cairo_move_to(cairo, s.a.x, s.a.y);
                break;
            case PaintPath::Step::Line:
                cairo_line_to(cairo, s.a.x, s.a.y);
                break;
            case PaintPath::Step::Curve:
                cairo_curve_to(cairo, s.a.x, s.a.y, s.b.x, s.b.y, s.c.x, s.c.y);
                break;
            case PaintPath::Step::Close:
                cairo_close_path(cairo);
                break;
        }
    }
}

// A positive radius chooses a radial gradient around `from`, otherwise it runs from `from` to
// `to`. The caller owns the pattern and has to destroy it.
cairo_pattern_t *newPattern(const Shade &shade) {
    cairo_pattern_t *pattern =
        shade.radius > 0
            ? cairo_pattern_create_radial(shade.from.x, shade.from.y, 0, shade.from.x, shade.from.y, shade.radius)
            : cairo_pattern_create_linear(shade.from.x, shade.from.y, shade.to.x, shade.to.y);
    for (const Shade::Stop &stop : shade.stops) {
        Color c = stop.color;
        cairo_pattern_add_color_stop_rgba(pattern, stop.at, unit(c.r), unit(c.g), unit(c.b), unit(c.a));
    }
    return pattern;
}

// One pass of a box blur over a line of `count` bytes that lie `step` apart.
void blurLine(uint8_t *line, int count, int step, int width, std::vector<uint8_t> &copy) {
    // The line is overwritten on the way while the sum still needs old values, so they are read
    // from a copy. It must hold at least `count` bytes.
    for (int i = 0; i < count; ++i) copy[size_t(i)] = line[i * step];
    // The window is exactly `width` bytes: for 3 one on either side, for 4 two before and one
    // after. Bytes beyond the ends count as zero, so edges fade out.
    int before = width / 2, after = width - 1 - before, sum = 0;
    for (int i = 0; i < std::min(after, count); ++i) sum += copy[size_t(i)];
    // Replaces a division for each byte. The extra 1 keeps a full window at full strength: for
    // width 3, 765 * 21846 >> 16 is 255, while 21845 would give 254. For wide boxes it overshoots,
    // 256 at width 1000, hence the min below.
    uint32_t factor = 65536u / uint32_t(width) + 1;
    for (int i = 0; i < count; ++i) {
        if (i + after < count) sum += copy[size_t(i + after)];
        line[i * step] = uint8_t(std::min(255u, uint32_t(sum) * factor >> 16));
        if (i - before >= 0) sum -= copy[size_t(i - before)];
    }
}

// From straight RGBA to the multiplied form that cairo draws.
void multiply(const Image &image, uint32_t *out, int stride) {
    // The stride counts pixels, not bytes, which is why callers divide cairo's stride by 4.
    for (int y = 0; y < image.height; ++y, out += stride) {
        for (int x = 0; x < image.width; ++x) {
            uint32_t pixel = image.at(x, y), a = pixel >> 24;
            auto channel = [&](int shift) { return (pixel >> shift & 0xff) * a / 255; };
            // The image keeps red in the lowest byte and cairo's format keeps blue there, so the
            // two swap places. A red of 200 at alpha 128 is stored as 100.
            out[x] = a << 24 | channel(0) << 16 | channel(8) << 8 | channel(16);
        }
    }
}

}  // namespace

Color mix(Color a, Color b, float share) {
    // Alpha is blended like the colours. A share of 0 gives the first colour and 1 the second;
    // beyond that range the channels are clamped.
    auto blend = [&](uint8_t from, uint8_t to) { return channel(float(from) + (float(to) - float(from)) * share); };
    return {blend(a.r, b.r), blend(a.g, b.g), blend(a.b, b.b), blend(a.a, b.a)};
}

Color lit(Color color, float amount) {
    // The target takes over the colour's own alpha, so only brightness changes. An amount of -0.5
    // turns 200 into 100.
    Color target = amount < 0 ? Color{0, 0, 0, color.a} : Color{255, 255, 255, color.a};
    return mix(color, target, std::min(1.f, std::abs(amount)));
}

Color faded(Color color, float opacity) {
    color.a = channel(float(color.a) * opacity);
    return color;
}

// Turns the colour about the grey axis, so that its brightness stays.
Color turned(Color color, float hue, float vivid) {
    float angle = hue * PI / 180, c = std::cos(angle) * vivid, s = std::sin(angle) * vivid;
    // In each row below the factors of s add up to zero, so a grey stays the same grey at any
    // angle. Hue 0 with vivid 1 changes nothing, and vivid 0 leaves only the grey.
    float r = color.r, g = color.g, b = color.b, grey = 0.213f * r + 0.715f * g + 0.072f * b;
    return {channel(grey + c * (r - grey) + s * (-0.213f * r - 0.715f * g + 0.928f * b)),
            channel(grey + c * (g - grey) + s * (0.143f * r + 0.14f * g - 0.283f * b)),
            channel(grey + c * (b - grey) + s * (-0.787f * r + 0.715f * g + 0.072f * b)), color.a};
}

Affine turnedAbout(Vec2 center, float degrees, float scale) {
    float angle = degrees * PI / 180, c = std::cos(angle) * scale, s = std::sin(angle) * scale;
    return Affine{c, s, -s, c, center.x, center.y}.translated(-center.x, -center.y);
}

// A shape in one channel that can be softened: what shadows and glows are made of.
class SoftMask {
public:
    // `inverse`: everything but the path.
    SoftMask(const PaintCanvas &canvas, const PaintPath &path, const Soft &soft, bool inverse)
        : target_(canvas.cairo_) {
        cairo_matrix_t matrix;
        cairo_get_matrix(target_, &matrix);
        // The blur is given in user units but done in pixels, so it is multiplied by the length of
        // the matrix's x axis. A blur of 8 at scale 2 gives a sigma of 8 and a box of 15.
        float scale = float(std::hypot(matrix.xx, matrix.yx)), sigma = soft.blur * scale / 2;
        box_ = std::max(1, int(sigma * 1.88f + 0.5f));
        // Three passes spread a shape by up to one and a half boxes; the rest leaves room for the
        // spread and for rounding. For the box of 15 without spread this is 22 + 2 + 2 = 26.
        int margin = box_ * 3 / 2 + 2 + int((std::abs(soft.spread) + 1) * scale);
        // Has to run before the surface is made, as it sets the mask's size and position.
        place(path, matrix, margin);

        mask_ = newSurface(CAIRO_FORMAT_A8, width_, height_);
        cairo_t *cairo = cairo_create(mask_);
        // Starts from a full mask and lets the fill below cut the path out of it.
        if (inverse) cairo_paint(cairo), cairo_set_operator(cairo, CAIRO_OPERATOR_DEST_OUT);
        // Cairo applies the last transform to the points first: the offset in user units, then the
        // canvas matrix, then the shift into the mask's own pixels.
        cairo_translate(cairo, -x_, -y_);
        cairo_transform(cairo, &matrix);
        cairo_translate(cairo, soft.offset.x, soft.offset.y);
        tracePath(cairo, path);
        if (soft.spread > 0 && !inverse) {
            // A stroke lies half inside the path, so twice the spread makes the shape grow by the
            // spread. The path is preserved because the fill still needs it.
            cairo_set_line_width(cairo, soft.spread * 2);
            cairo_set_line_join(cairo, CAIRO_LINE_JOIN_ROUND);
            cairo_stroke_preserve(cairo);
        }
        cairo_fill(cairo);
        cairo_destroy(cairo);
        blur();
    }
    ~SoftMask() { cairo_surface_destroy(mask_); }
    // A copy would destroy the same surface a second time.
    SoftMask(const SoftMask &) = delete;

    void paint(Color color) {
        cairo_save(target_);
        // The mask is already in canvas pixels, so the matrix must not act on it again. The clip
        // stays in force, which innerShadow relies on.
        cairo_identity_matrix(target_);
        setColor(target_, color);
        cairo_mask_surface(target_, mask_, x_, y_);
        cairo_restore(target_);
    }

private:
    // The pixels that the softened shape can reach, as far as they lie near the canvas.
    void place(const PaintPath &path, const cairo_matrix_t &m, int margin) {
        Affine toPixels{float(m.xx), float(m.yx), float(m.xy), float(m.yy), float(m.x0), float(m.y0)};
        Rect reach = path.transformed(toPixels).bounds();
        cairo_surface_t *surface = cairo_get_target(target_);
        float width = float(cairo_image_surface_get_width(surface)), pad = float(margin);
        float height = float(cairo_image_surface_get_height(surface));
        // Pixels farther from the canvas than the margin can't blur into it, so a huge path costs
        // no more than the canvas and its border.
        Rect near{-pad, -pad, width + 2 * pad, height + 2 * pad};
        reach = Rect{reach.x - pad, reach.y - pad, reach.width + 2 * pad, reach.height + 2 * pad}.intersection(near);
        x_ = int(std::floor(reach.x)), y_ = int(std::floor(reach.y));
        // Rounding the start down can leave the end uncovered, hence the extra pixel: from 2.9
        // with width 4 the shape ends at 6.9, but 2 + 4 reaches only 6.
        width_ = int(std::ceil(reach.width)) + 1, height_ = int(std::ceil(reach.height)) + 1;
    }

    void blur() {
        // A box of one pixel changes nothing.
        if (box_ < 2) return;
        // Cairo must finish its drawing before the bytes are touched, and be told of the change
        // afterwards.
        cairo_surface_flush(mask_);
        uint8_t *data = cairo_image_surface_get_data(mask_);
        int stride = cairo_image_surface_get_stride(mask_);
        std::vector<uint8_t> copy(size_t(std::max(width_, height_)));
        // Three box passes in each direction come close to a Gaussian blur at a cost that doesn't
        // grow with the radius. Columns use the same routine with the stride as step.
        for (int pass = 0; pass < 3; ++pass) {
            for (int y = 0; y < height_; ++y) blurLine(data + y * stride, width_, 1, box_, copy);
            for (int x = 0; x < width_; ++x) blurLine(data + x, height_, stride, box_, copy);
        }
        cairo_surface_mark_dirty(mask_);
    }

    cairo_t *target_;
    cairo_surface_t *mask_ = nullptr;
    int x_ = 0, y_ = 0, width_ = 1, height_ = 1, box_ = 1;
};

PaintCanvas::PaintCanvas(Size size, float pixelsPerPoint) : size_(size), scale_(pixelsPerPoint) {
    surface_ =
        newSurface(CAIRO_FORMAT_ARGB32, int(std::lround(size.width * scale_)), int(std::lround(size.height * scale_)));
    cairo_ = cairo_create(surface_);
    cairo_scale(cairo_, scale_, scale_);
    cairo_set_line_join(cairo_, CAIRO_LINE_JOIN_ROUND);
    cairo_set_line_cap(cairo_, CAIRO_LINE_CAP_ROUND);
}

PaintCanvas::~PaintCanvas() {
    cairo_destroy(cairo_);
    cairo_surface_destroy(surface_);
}

void PaintCanvas::trace(const PaintPath &path) {
    tracePath(cairo_, path);
}

void PaintCanvas::setSource(const Shade &shade) {
    // One stop is a plain colour and needs no pattern.
    if (shade.stops.size() == 1) return setColor(cairo_, shade.stops[0].color);
    cairo_pattern_t *pattern = newPattern(shade);
    cairo_set_source(cairo_, pattern);
    // The context holds its own reference to the pattern, so ours can go at once.
    cairo_pattern_destroy(pattern);
}

void PaintCanvas::fill(const PaintPath &path, const Shade &shade) {
    trace(path);
    setSource(shade);
    cairo_fill(cairo_);
}

void PaintCanvas::line(const PaintPath &path, const Shade &shade, float width) {
    trace(path);
    setSource(shade);
    cairo_set_line_width(cairo_, width);
    cairo_stroke(cairo_);
}

void PaintCanvas::shadow(const PaintPath &path, const Soft &soft) {
    SoftMask(*this, path, soft, false).paint(soft.color);
}

void PaintCanvas::innerShadow(const PaintPath &path, const Soft &soft) {
    // The mask covers everything but the path and the clip lets through only the path, so what
    // shows is the part that blur and offset push inwards over the edge.
    clipped(path, [&] { SoftMask(*this, path, soft, true).paint(soft.color); });
}

void PaintCanvas::erase(const PaintPath &path) {
    cairo_save(cairo_);
    // This operator takes away from the canvas in proportion to the source's alpha and ignores its
    // colour.
    cairo_set_operator(cairo_, CAIRO_OPERATOR_DEST_OUT);
    fill(path, Color{});
    cairo_restore(cairo_);
}

void PaintCanvas::clipped(const PaintPath &path, const std::function<void()> &draw) {
    cairo_save(cairo_);
    trace(path);
    // A clip can only shrink the one already set, so nested calls intersect; the restore brings
    // the wider one back.
    cairo_clip(cairo_);
    draw();
    cairo_restore(cairo_);
}

void PaintCanvas::moved(const Affine &by, const std::function<void()> &draw) {
    cairo_save(cairo_);
    cairo_matrix_t matrix{by.a, by.b, by.c, by.d, by.tx, by.ty};
    cairo_transform(cairo_, &matrix);
    draw();
    cairo_restore(cairo_);
}

void PaintCanvas::grouped(float opacity, const std::function<void()> &draw) {
    // The drawing goes to a layer of its own and opacity is applied once to the whole, so
    // overlapping shapes don't show through each other.
    cairo_push_group(cairo_);
    draw();
    cairo_pop_group_to_source(cairo_);
    cairo_paint_with_alpha(cairo_, opacity);
}

void PaintCanvas::masked(const Shade &shade, const std::function<void()> &draw) {
    cairo_push_group(cairo_);
    draw();
    cairo_pop_group_to_source(cairo_);
    cairo_pattern_t *pattern = newPattern(shade);
    // Only the alpha of the gradient counts here. cairo_mask needs a pattern, so even a single
    // stop becomes one.
    cairo_mask(cairo_, pattern);
    cairo_pattern_destroy(pattern);
}

void PaintCanvas::added(const std::function<void()> &draw) {
    cairo_save(cairo_);
    cairo_set_operator(cairo_, CAIRO_OPERATOR_ADD);
    draw();
    cairo_restore(cairo_);
}

Size PaintCanvas::measure(std::string_view text, const TextLook &look) {
    TextOutline outline = textOutline(text, look.font, look.bold, look.size);
    return {outline.width, outline.ink.height};
}

void PaintCanvas::text(std::string_view text, Vec2 center, const TextLook &look) {
    drawText(textOutline(text, look.font, look.bold, look.size), center, true, look);
}

void PaintCanvas::textAt(std::string_view text, Vec2 baseline, const TextLook &look) {
    drawText(textOutline(text, look.font, look.bold, look.size), baseline, false, look);
}

void PaintCanvas::drawText(const TextOutline &letters, Vec2 at, bool centered, const TextLook &look) {
    // Centres the visible ink and not the line box, so letters without descenders also look
    // centred.
    if (centered) at = at - letters.ink.center();
    moved({1, 0, 0, 1, at.x, at.y}, [&] {
        // Half of the stroke lies inside the letters and is covered by the fill, so it is drawn
        // first and twice as wide: an outline of 3 needs a stroke of 6.
        if (look.outlineWidth > 0) line(letters.path, look.outline, look.outlineWidth * 2);
        // The gradient is tied to the font size and baseline, so its colours sit at the same
        // height in any word. At size 50 it runs from -41 to 5.
        fill(letters.path, Shade::down({0, -look.size * 0.82f, 1, look.size * 0.92f}, look.top, look.bottom));
    });
}

void PaintCanvas::emoji(std::string_view text, const Rect &box, float turn) {
    constexpr double SHADOW = 0.2;
    std::shared_ptr<const Image> glyph = emojiPicture(utf8::next(text));
    if (!glyph) return;

    cairo_surface_t *drawn = newSurface(CAIRO_FORMAT_ARGB32, glyph->width, glyph->height);
    multiply(*glyph, reinterpret_cast<uint32_t *>(cairo_image_surface_get_data(drawn)),
            cairo_image_surface_get_stride(drawn) / 4);
    cairo_surface_mark_dirty(drawn);

    // The smaller ratio keeps the proportions and fits the picture inside the box, where it is
    // centred.
    float size = std::min(box.width / float(glyph->width), box.height / float(glyph->height));
    cairo_save(cairo_);
    cairo_translate(cairo_, box.center().x, box.center().y);
    auto place = [&](float dx, float dy, auto draw) {
        cairo_save(cairo_);
        // The shift comes before the rotation, so the shadow falls straight down however far the
        // picture is turned.
        cairo_translate(cairo_, dx, dy);
        cairo_rotate(cairo_, turn * PI / 180);
        cairo_scale(cairo_, size, size);
        draw(-glyph->width / 2.0, -glyph->height / 2.0);
        cairo_restore(cairo_);
    };
    // Two faint copies of the outline, one and two units down, make a soft edge: where they
    // overlap the darkness is 1 - 0.8 * 0.8 = 0.36.
    for (float reach : {1.f, 2.f}) {
        place(0, reach, [&](double x, double y) {
            cairo_set_source_rgba(cairo_, 0, 0, 0, SHADOW);
            cairo_mask_surface(cairo_, drawn, x, y);
        });
    }
    place(0, 0, [&](double x, double y) {
        cairo_set_source_surface(cairo_, drawn, x, y);
        // The filter belongs to the source pattern, so it can be set only after the source.
        cairo_pattern_set_filter(cairo_get_source(cairo_), CAIRO_FILTER_GOOD);
        cairo_paint(cairo_);
    });
    cairo_restore(cairo_);
    cairo_surface_destroy(drawn);
}

void PaintCanvas::picture(const Image &image, const Rect &box, float opacity) {
    // Also keeps the scale below from dividing by zero.
    if (image.empty()) return;
    cairo_surface_t *drawn = newSurface(CAIRO_FORMAT_ARGB32, image.width, image.height);
    multiply(image, reinterpret_cast<uint32_t *>(cairo_image_surface_get_data(drawn)),
            cairo_image_surface_get_stride(drawn) / 4);
    cairo_surface_mark_dirty(drawn);
    cairo_save(cairo_);
    cairo_translate(cairo_, box.x, box.y);
    cairo_rectangle(cairo_, 0, 0, box.width, box.height);
    cairo_clip(cairo_);
    // Each axis has its own scale, so the picture is stretched to fill the box.
    cairo_scale(cairo_, box.width / float(image.width), box.height / float(image.height));
    cairo_set_source_surface(cairo_, drawn, 0, 0);
    // Repeats the border pixels outwards, so scaling doesn't blend the edges with transparency.
    // The clip above keeps them inside the box.
    cairo_pattern_set_extend(cairo_get_source(cairo_), CAIRO_EXTEND_PAD);
    cairo_paint_with_alpha(cairo_, opacity);
    cairo_restore(cairo_);
    cairo_surface_destroy(drawn);
}

Image PaintCanvas::finish() {
    cairo_surface_flush(surface_);
    Image image(cairo_image_surface_get_width(surface_), cairo_image_surface_get_height(surface_));
    const uint8_t *data = cairo_image_surface_get_data(surface_);
    int stride = cairo_image_surface_get_stride(surface_);
    for (int y = 0; y < image.height; ++y) {
        const uint32_t *in = reinterpret_cast<const uint32_t *>(data + y * stride);
        for (int x = 0; x < image.width; ++x) {
            uint32_t alpha = in[x] >> 24, r = in[x] >> 16 & 255, g = in[x] >> 8 & 255, b = in[x] & 255;
            // A clear pixel carries no colour and its alpha can't be divided by, so it stays as
            // the image was created.
            if (alpha == 0) continue;
            if (alpha < 255) {
                // Undoes the multiplication in 16-bit fixed point. A red of 100 at alpha 128 gives
                // 199, so the rounding of both ways can cost a step; the min catches values above
                // 255.
                uint32_t factor = 255 * 65536 / alpha;
                r = std::min(255u, (r * factor + 32768) >> 16), g = std::min(255u, (g * factor + 32768) >> 16);
                b = std::min(255u, (b * factor + 32768) >> 16);
            }
            // Red and blue swap back to the order of the image.
            image.at(x, y) = alpha << 24 | b << 16 | g << 8 | r;
        }
    }
    return image;
}

}  // namespace engine
