// Pictograms, signs, words and digits.
#include "engine/graphics/PaintOrnaments.h"

namespace engine {

void paintMark(PaintCanvas &canvas, const PaintOptions &options, const Rect &box, Color color);

namespace {

EmojiLook emojiLook(const PaintJob &job) {
    EmojiLook look;
    look.turn = job.options.number("turn");
    look.mirrored = job.options.number("mirrored") > 0;
    look.hue = job.options.number("hue") + job.options.number("hueStep") * float(job.step);
    look.vivid = job.options.number("vivid", 1);
    if (job.options.has("tone")) look.tone = faded(job.color("tone", ""), job.options.number("toned", 0.8f));
    look.shadow = job.options.number("shadow", 0.5f);
    return look;
}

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

// A pictogram, the option "text", with or without a plate. Options: plate ("round", "square"), color (of the plate),
// fit (share of the plate that it fills), hue, vivid, tone, turn, mirrored, corner, title (a word across its foot).
void paintIcon(PaintCanvas &canvas, const PaintJob &job) {
    const PaintOptions &options = job.options;
    bool plate = options.has("plate");
    Rect box = canvas.box(plate ? 3 : 1);
    paintPlate(canvas, job, box);
    float fit = options.number("fit", plate ? 0.66f : 0.94f), width = box.width * fit, height = box.height * fit;
    std::string title = options.text("title");
    Vec2 center = box.center() - Vec2{0, title.empty() ? 0 : box.height * 0.08f};
    if (options.text("state") == "pressed") center.y += 1;
    canvas.emoji(options.text("text"), {center.x - width / 2, center.y - height / 2, width, height}, emojiLook(job));
    paintMark(canvas, options, {center.x - width / 2, center.y - height / 2, width, height},
              job.color("markColor", "title"));
    cornerSign(canvas, job, box);
    if (title.empty()) return;

    TextLook look{.font = options.theme().font("title"), .size = options.number("fontSize", 15)};
    look.top = Color::rgb(0xfff4d2), look.bottom = Color::rgb(0xf3c565);
    look.outline = Color::rgb(0x2a1306), look.outlineWidth = 1.8f;
    canvas.text(title, {box.center().x, box.top() - look.size * 0.45f}, look);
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
    std::string text = job.options.text("text");
    float room = canvas.size().width - 2 * look.outlineWidth, width = canvas.measure(text, look).width;
    if (width > room) look.size *= room / width;
    canvas.text(text, canvas.box().center(), look);
}

// Cells of equal width that follow the character codes. Options: first (the first character), count, cell (its width),
// color, outline, fontSize.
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
        canvas.textAt(sign, {cell * (float(i) + 0.5f) - width / 2, baseline}, look);
    }
}

}  // namespace engine
