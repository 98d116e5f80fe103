/*
 * Turns a string into a scaled path with its advance and ink box, by way of Cairo. textOutline
 * hands the text to an OutlineSource kept for each thread, which lays it out at SIZE, measures it
 * and copies the path. Nothing is drawn: the recording surface is there because a Cairo context
 * needs a target.
 */
#include "engine/paint/PaintText.h"

#include <cairo/cairo.h>

namespace engine {

namespace {

// All outlines are taken at one size and then scaled: opening a large font at a new size costs milliseconds.
constexpr double SIZE = 100;

// Owns one surface and one context for its whole life and reuses them for each string. Font
// options and size are set once; the face is chosen anew on each call, which leaves the size
// alone.
class OutlineSource {
public:
    OutlineSource() {
        surface_ = cairo_recording_surface_create(CAIRO_CONTENT_ALPHA, nullptr);
        cairo_ = cairo_create(surface_);
        cairo_font_options_t *options = cairo_font_options_create();
        // Hinting would fit the shapes and advances to the pixels of size 100, and scaling would
        // carry that rounding along.
        cairo_font_options_set_hint_style(options, CAIRO_HINT_STYLE_NONE);
        cairo_font_options_set_hint_metrics(options, CAIRO_HINT_METRICS_OFF);
        cairo_set_font_options(cairo_, options);
        cairo_font_options_destroy(options);
        cairo_set_font_size(cairo_, SIZE);
    }
    ~OutlineSource() {
        cairo_destroy(cairo_);
        cairo_surface_destroy(surface_);
    }
    // A copy would destroy the same surface and context twice.
    OutlineSource(const OutlineSource &) = delete;

    TextOutline outline(const std::string &text, const std::string &font, bool bold, float size) {
        cairo_select_font_face(cairo_, font.c_str(), CAIRO_FONT_SLANT_NORMAL,
                               bold ? CAIRO_FONT_WEIGHT_BOLD : CAIRO_FONT_WEIGHT_NORMAL);
        // Drops the path of the previous string, which would otherwise be copied along with this
        // one.
        cairo_new_path(cairo_);
        cairo_move_to(cairo_, 0, 0);
        cairo_text_path(cairo_, text.c_str());

        cairo_text_extents_t extents;
        cairo_text_extents(cairo_, text.c_str(), &extents);
        float scale = size / float(SIZE);
        // Path and measures share one scale: at size 24 it is 0.24, so an advance of 250 becomes
        // 60. The advance counts spaces at the end, the ink box only visible marks; both are
        // measured from the origin on the baseline.
        TextOutline result{copyPath(scale), float(extents.x_advance) * scale, {}};
        result.ink = {float(extents.x_bearing) * scale, float(extents.y_bearing) * scale, float(extents.width) * scale,
                      float(extents.height) * scale};
        return result;
    }

private:
    PaintPath copyPath(float scale) {
        PaintPath copy;
        cairo_path_t *path = cairo_copy_path(cairo_);
        // An element is a header followed by its points, and the length counts both, so the points
        // start at index 1.
        for (int i = 0; i < path->num_data; i += path->data[i].header.length) {
            const cairo_path_data_t *data = &path->data[i];
            auto point = [&](int k) { return Vec2{float(data[k].point.x), float(data[k].point.y)} * scale; };
            switch (data->header.type) {
                case CAIRO_PATH_MOVE_TO:
                    copy.moveTo(point(1));
                    break;
                case CAIRO_PATH_LINE_TO:
                    copy.lineTo(point(1));
                    break;
                case CAIRO_PATH_CURVE_TO:
                    copy.curveTo(point(1), point(2), point(3));
                    break;
                case CAIRO_PATH_CLOSE_PATH:
                    copy.close();
                    break;
            }
        }
        // cairo_copy_path hands over ownership, so the path has to be freed here.
        cairo_path_destroy(path);
        return copy;
    }

    cairo_surface_t *surface_;
    cairo_t *cairo_;
};

}  // namespace

TextOutline textOutline(std::string_view text, const std::string &font, bool bold, float size) {
    // One source per thread, since a Cairo context mustn't be used by two threads at once; this
    // way no lock is needed.
    thread_local OutlineSource source;
    // A string_view needn't end in a zero, which Cairo expects, hence the copy.
    return source.outline(std::string(text), font, bold, size);
}

}  // namespace engine
