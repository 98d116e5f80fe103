// Icons, signs, words and digits.
#include "engine/paint/PaintOrnaments.h"

namespace engine {

void paintMark(PaintCanvas &canvas, const PaintOptions &options, const Rect &box, Color color);

namespace {

void paintPlate(PaintCanvas &canvas, const PaintJob &job, const Rect &box) {
    std::string plate = job.options.text("plate");
    if (plate.empty()) return;
    Color color = job.color("color", "wood");
    PaintPath shape = plate == "round" ? PaintPath::circle(box.center(), box.height / 2)
                                       : PaintPath::round(box, job.options.number("radius", 9));
    canvas.shadow(shape, {faded({0, 0, 0}, 0.6f), 3, {0, 1}});
    canvas.fill(shape, Shade::around({box.center().x, box.y + box.height * 0.3f}, box.height * 0.8f,
                                     {{0, lit(color, 0.25f)}, {0.6f, color}, {1, lit(color, -0.5f)}}));
    canvas.line(shape, Color::rgb(0x1c1009), 3);
    goldLine(canvas, shape, box, 1.8f);
}

}  // namespace

// What the text names, with or without a plate, and the text across its foot: the picture "subject/TEXT.png", or that
// which the option subject names, with its opacity. Options: plate ("round", "square"), color (of the plate), fit (share
// of the plate that it fills), letters (their size), corner; mark instead of a subject.
void paintIcon(PaintCanvas &canvas, const PaintJob &job) {
    const PaintOptions &options = job.options;
    bool plate = options.has("plate"), pressed = options.text("state") == "pressed";
    Rect box = canvas.box(plate ? 3 : 1);
    paintPlate(canvas, job, box);

    std::string title = job.text;
    float fit = options.number("fit", plate ? 0.66f : 0.94f), width = box.width * fit, height = box.height * fit;
    Vec2 center = box.center() - Vec2{0, title.empty() ? 0 : box.height * 0.07f} + Vec2{0, pressed ? 1.f : 0.f};
    Rect place{center.x - width / 2, center.y - height / 2, width, height};
    if (!paintSubject(canvas, job, options.text("subject", title), place))
        paintMark(canvas, options, place, job.color("markColor", "title"));
    cornerSign(canvas, job, box);
    if (title.empty()) return;

    TextLook look{.font = options.theme().font("title"),
                  .size = options.number("letters", canvas.size().height * 0.25f)};
    look.top = Color::rgb(0xfff4d2), look.bottom = Color::rgb(0xf3c565);
    look.outline = Color::rgb(0x2a1306), look.outlineWidth = look.size * 0.12f;
    float room = canvas.size().width - 2 * look.outlineWidth, needed = canvas.measure(title, look).width;
    if (needed > room) look.size *= room / needed;
    canvas.text(title, {box.center().x, canvas.size().height - look.size * 0.62f}, look);
}

// A sign alone, from a path in a box of 24 by 24. Options: mark, color.
void paintSign(PaintCanvas &canvas, const PaintJob &job) {
    Rect box = canvas.box(2);
    Color color = job.color("color", "gold");
    float size = std::min(box.width, box.height);
    Vec2 corner = box.center() - Vec2{size / 2, size / 2};
    PaintPath path =
        PaintPath::parse(job.options.text("mark")).transformed({size / 24, 0, 0, size / 24, corner.x, corner.y});
    canvas.shadow(path, {faded({0, 0, 0}, 0.7f), 3, {0, 1}});
    canvas.line(path, lit(color, -0.75f), 2.4f);
    canvas.fill(path, Shade::down(path.bounds(), {{0, lit(color, 0.55f)}, {0.5f, color}, {1, lit(color, -0.35f)}}));
    gloss(canvas, path, path.bounds(), 0.25f);
}

// Words as a picture. Options: text, fontSize, color, outline.
void paintCaption(PaintCanvas &canvas, const PaintJob &job) {
    Color color = job.color("color", "gold");
    TextLook look{.font = job.options.theme().font("title"), .size = job.options.number("fontSize", 24)};
    look.top = lit(color, 0.6f), look.bottom = lit(color, -0.05f);
    look.outline = job.color("outline", "#2a1306"), look.outlineWidth = look.size * 0.09f;
    float room = canvas.size().width - 2 * look.outlineWidth, width = canvas.measure(job.text, look).width;
    if (width > room) look.size *= room / width;
    canvas.text(job.text, canvas.box().center(), look);
}

// Cells of equal width that follow the character codes. Options: first (the first character), count, cell (its width),
// color, outline, fontSize, stretch (widens the signs, to fill their cells).
void paintDigits(PaintCanvas &canvas, const PaintJob &job) {
    std::string first = job.options.text("first", "0");
    int count = int(job.options.number("count", 10));
    float cell = canvas.size().width / float(count), height = canvas.size().height;
    Color color = job.color("color", "gold");
    TextLook look{.font = job.options.theme().font("digits"), .size = job.options.number("fontSize", height)};
    look.top = lit(color, 0.7f), look.bottom = lit(color, -0.15f);
    look.outline = job.color("outline", "#3a1606"), look.outlineWidth = height * 0.07f;
    // All digits stand on one line, so that a number doesn't dance.
    float baseline = height / 2 + look.size * 0.37f;
    for (int i = 0; i < count; ++i) {
        std::string sign(1, char(first[0] + i));
        float width = canvas.measure(sign, look).width;
        canvas.moved({job.options.number("stretch", 1), 0, 0, 1, cell * (float(i) + 0.5f), 0}, [&] {
            canvas.textAt(sign, {-width / 2, baseline}, look);
        });
    }
}

// Words in a frame, as a seal leaves them.
void paintStamp(PaintCanvas &canvas, const PaintJob &job) {
    Color color = job.color("color", "red");
    Rect box = canvas.box(1.5f);
    PaintPath shape = PaintPath::round(box, 5);
    canvas.shadow(shape, {faded({0, 0, 0}, 0.6f), 3, {0, 1}});
    canvas.fill(shape, Shade::down(box, lit(color, 0.12f), lit(color, -0.3f)));
    canvas.line(PaintPath::round(canvas.box(3.4f), 3.5f), Color::rgb(0xffe3ae), 1.2f);
    TextLook look{.font = job.options.theme().font("title"), .size = job.options.number("fontSize", 20) * 0.84f};
    look.top = look.bottom = Color::rgb(0xfff0cf);
    canvas.text(job.text, box.center(), look);
}

// A shield with a word on it, for ranks.
void paintEmblem(PaintCanvas &canvas, const PaintJob &job) {
    float size = canvas.size().width / 64;
    canvas.moved({size, 0, 0, size, 0, 0}, [&] {
        PaintPath shield = PaintPath::parse("M32 3 L58 10 C59 34 52 52 32 61 C12 52 5 34 6 10 Z");
        canvas.shadow(shield, {faded({0, 0, 0}, 0.6f), 4, {0, 2}});
        canvas.fill(shield, gold({0, 0, 64, 64}));
        canvas.line(shield, Color::rgb(0x3a220c), 1.4f);
        PaintPath field = PaintPath::parse("M32 8 L53 14 C53 34 47 48 32 56 C17 48 11 34 11 14 Z");
        canvas.fill(field,
                    Shade::down({0, 8, 64, 48}, lit(job.color("color", "red"), 0.15f), job.color("color", "wine")));
        canvas.line(field, Color::rgb(0x3a220c), 1);
        TextLook look{.font = job.options.theme().font("title"), .size = job.text.size() > 2 ? 20.f : 26.f};
        look.top = Color::rgb(0xfff6d8), look.bottom = Color::rgb(0xf0b94a), look.outline = Color::rgb(0x3a0e08),
        look.outlineWidth = 1.8f;
        canvas.text(job.text, {32, 31}, look);
    });
}

// A soft dark ground below a figure.
void paintShadow(PaintCanvas &canvas, const PaintJob &job) {
    Size size = canvas.size();
    Vec2 center{size.width / 2, size.width / 2};
    canvas.moved({1, 0, 0, size.height / size.width, 0, 0}, [&] {
        canvas.fill(PaintPath::circle(center, center.x),
                    Shade::around(center, center.x, {{0, {0, 0, 0, 120}}, {0.55f, {0, 0, 0, 90}}, {1, {0, 0, 0, 0}}}));
    });
}

void paintDisc(PaintCanvas &canvas, const PaintJob &job) {
    Size size = canvas.size();
    canvas.fill(PaintPath::ellipse(canvas.box().center(), size.width / 2, size.height / 2),
                job.color("color", "#ffffff"));
}

}  // namespace engine
