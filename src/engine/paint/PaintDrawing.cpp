// Things that the art tables draw themselves, part by part, in the handwriting of gear.
#include "engine/paint/PaintGear.h"

namespace engine {

namespace {

constexpr Affine OTHER_SIDE{-1, 0, 0, 1, 64, 0};
constexpr Vec2 MIDDLE{32, 32};

void drawWord(PaintCanvas &canvas, const PaintOptions &part, Vec2 center, float size, Color color) {
    TextLook look{.font = part.theme().font("title"), .size = size, .top = color, .bottom = color};
    canvas.text(part.text("word"), center, look);
}

void drawLine(PaintCanvas &canvas, const PaintPath &path, float width, Color color) {
    constexpr float THICK = 2.5f, EDGE = 2;  // a thick line is a rod or a cord, and has an edge
    if (width >= THICK) canvas.line(path, lit(color, -0.78f), width + EDGE);
    canvas.line(path, color, width);
}

void drawPart(PaintCanvas &canvas, const PaintOptions &part, Color color) {
    if (part.has("shape")) return piece(canvas, PaintPath::parse(part.text("shape")), color);
    if (part.has("half")) return piece(canvas, bothSides(part.text("half")), color);
    if (part.has("flat")) return canvas.fill(PaintPath::parse(part.text("flat")), color);
    if (part.has("line")) return drawLine(canvas, PaintPath::parse(part.text("line")), part.number("width", 1), color);

    std::vector<float> at = part.numbers(part.has("word") ? "at" : part.has("jewel") ? "jewel" : "disc");
    if (at.size() < 3) return;
    Vec2 center{at[0], at[1]};
    if (part.has("word")) return drawWord(canvas, part, center, at[2], color);
    if (part.has("jewel")) return jewel(canvas, center, at[2], color);
    piece(canvas, PaintPath::ellipse(center, at[2], at.size() > 3 ? at[3] : at[2]), color);
}

}  // namespace

// Options: color, hueStep (degrees that it turns by with each number of the range), and parts, from the back to the
// front, in a box of 64 by 64. A part is one of
//   shape   a path, shaded and outlined          half    the same, from its right half
//   flat    a path, only filled                  line    a path, `width` wide
//   disc    [x, y, radius] or [x, y, rx, ry]     jewel   [x, y, radius]
//   word    a text, `at` [x, y, size]
// with its own color or the picture's; `turn` turns it about the middle, `pair` draws its mirror image too, and
// `around` repeats it so many times in a circle.
void paintDrawing(PaintCanvas &canvas, const PaintJob &job) {
    Color own = turned(job.color("color", "red"), job.options.number("hueStep") * float(job.step));
    paintGear(canvas, job, [&] {
        for (const PaintOptions &part : job.options.list("parts")) {
            Color color = part.has("color") ? part.color("color", "") : own;
            int copies = int(part.number("around", 1));
            for (int i = 0; i < copies; ++i) {
                float turn = part.number("turn") + 360 * float(i) / float(copies);
                auto draw = [&] { canvas.moved(turnedAbout(MIDDLE, turn), [&] { drawPart(canvas, part, color); }); };
                if (part.has("pair")) canvas.moved(OTHER_SIDE, draw);
                draw();
            }
        }
    });
}

}  // namespace engine
