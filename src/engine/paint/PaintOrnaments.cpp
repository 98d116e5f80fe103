/*
 * Supplies shared decoration: an outline picked by an option, a metallic shade, mirrored corners,
 * a sheen, a corner label and a subject picture. An outline from paintShape can go to goldLine,
 * which strokes it with the shade of gold, or to gloss, which clips to it. Nothing is kept between
 * calls; what varies comes from the options, the job and the box. With y downwards, box.y is the
 * upper edge and top() the lower one.
 */
#include "engine/paint/PaintOrnaments.h"

namespace engine {

// An unknown word gives the round outline too. The radius serves as the depth of notches and
// chamfers and has no effect on a rect.
PaintPath paintShape(const PaintOptions &options, const Rect &box, float radius) {
    std::string shape = options.text("shape", "round");
    if (shape == "notched") return PaintPath::notched(box, radius);
    if (shape == "chamfered") return PaintPath::chamfered(box, radius);
    if (shape == "rect") return PaintPath::rect(box);
    return PaintPath::round(box, radius);
}

Shade gold(const Rect &box, float opacity) {
    auto tone = [&](uint32_t hex) { return faded(Color::rgb(hex), opacity); };
    return Shade::down(box, {{0, tone(0xfbeab4)},
                             {0.3f, tone(0xdcb567)},
                             {0.55f, tone(0xa9793a)},
                             {0.8f, tone(0xcf9f52)},
                             {1, tone(0x8c6428)}});
}

void goldLine(PaintCanvas &canvas, const PaintPath &path, const Rect &box, float width, float opacity) {
    canvas.line(path, gold(box, opacity), width);
}

// Each pass puts the origin on one corner and turns the axes into the box: with x 10 and right()
// 110, a local x of 5 lands on 15 and on 105.
void inCorners(PaintCanvas &canvas, const Rect &box, const std::function<void()> &draw) {
    for (float sx : {1.f, -1.f})
        for (float sy : {1.f, -1.f})
            canvas.moved({sx, 0, 0, sy, sx > 0 ? box.x : box.right(), sy > 0 ? box.y : box.top()}, draw);
}

void gloss(PaintCanvas &canvas, const PaintPath &shape, const Rect &box, float opacity) {
    canvas.clipped(shape, [&] {
        Vec2 above{box.center().x, box.y - box.height * 0.35f};
        // The glow is a circle of this radius, squashed below by 0.9 * height / reach while the
        // upper edge stays put. A box of 200 by 40 gets reach 88 and factor 0.41, so the light
        // ends about 30 below that edge.
        float reach = std::max(box.height, std::min(box.width * 0.55f, box.height * 2.2f));
        canvas.moved({1, 0, 0, 0.9f * box.height / reach, 0, box.y * (1 - 0.9f * box.height / reach)}, [&] {
            Rect tall{box.x, box.y, box.width, reach * 1.2f};
            canvas.fill(PaintPath::rect(tall), Shade::around(above, reach,
                                                             {{0, faded(Color::rgb(0xffe0b0), opacity)},
                                                              {1, faded(Color::rgb(0xffe0b0), 0)}}));
        });
        canvas.line(shape, Shade::down(box, {{0, faded({}, opacity * 2)}, {0.3f, faded({}, 0)}}), 2);
    });
}

void cornerSign(PaintCanvas &canvas, const PaintJob &job, const Rect &box) {
    std::string sign = job.options.text("corner");
    if (sign.empty()) return;
    if (sign == "#") sign = std::to_string(job.step + 1);
    float size = box.height * 0.4f;
    Rect place{box.right() - size, box.y, size, size};
    TextLook look{.font = job.options.theme().font("title"), .size = size * 0.85f};
    look.top = Color::rgb(0xfff4cf), look.bottom = Color::rgb(0xf0bd54);
    look.outline = Color::rgb(0x2a1306), look.outlineWidth = box.height * 0.03f;
    Size words = canvas.measure(sign, look);
    // A long word ends at the right edge. A short one is centred in a strip of 0.8 * size, so that
    // a narrow digit doesn't stick to the edge.
    canvas.text(sign, {place.right() - std::max(words.width, size * 0.8f) / 2, place.center().y}, look);
}

bool paintSubject(PaintCanvas &canvas, const PaintJob &job, const std::string &name, const Rect &box) {
    constexpr float MARGIN = 0.2f;
    std::string picture = "subject/" + name + ".png";
    // Without art, or without this picture in it, nothing is drawn and the caller gets false.
    auto info = job.art ? job.art->find(picture) : std::nullopt;
    if (!info) return false;
    // The margin comes from the width on all four sides: a box of 100 by 150 gives a place of 140
    // by 190.
    float more = box.width * MARGIN;
    Rect place{box.x - more, box.y - more, box.width + 2 * more, box.height + 2 * more};
    canvas.picture(job.art->paint(picture, canvas.scale() * place.width / info->size.width), place,
                   job.options.number("opacity", 1));
    return true;
}

}  // namespace engine
