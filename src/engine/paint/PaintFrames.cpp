// Windows, panels, plates and everything else that is a surface with an edge.
#include "engine/paint/PaintOrnaments.h"

namespace engine {

namespace {

// A lattice corner: the inner line goes round a small square.
void fretCorner(PaintCanvas &canvas, float unit, float opacity) {
    float u = unit;
    Rect box{0, 0, 8 * u, 8 * u};
    PaintPath line;
    line.moveTo({0, 9 * u}).lineTo({0, 4 * u}).lineTo({4 * u, 4 * u}).lineTo({4 * u, 0}).lineTo({9 * u, 0});
    goldLine(canvas, line, box, 1, opacity);
    PaintPath square = PaintPath::rect({1.4f * u, 1.4f * u, 2.6f * u, 2.6f * u});
    goldLine(canvas, square, box, 1, opacity);
}

// A metal fitting round the outer corner, held by a stone.
void fittingCorner(PaintCanvas &canvas, float size, Color stone) {
    PaintPath plate = PaintPath::parse(
        "M1 42 L1 12 C1 6 6 1 12 1 L42 1 C36 3 33 9 26 10 C20 11 16 10 14 14 C10 16 11 20 10 26 C9 33 3 36 1 42 Z");
    canvas.moved({size / 42, 0, 0, size / 42, 0, 0}, [&] {
        canvas.shadow(plate, {faded({0, 0, 0}, 0.7f), 4, {1, 2}});
        canvas.fill(plate,
                    Shade({0, 0}, {24, 24},
                          {{0, Color::rgb(0xf6dc9a)}, {0.45f, Color::rgb(0xc8974a)}, {1, Color::rgb(0x7d5522)}}));
        canvas.line(plate, Color::rgb(0x3a220c), 1);
        PaintPath rim = PaintPath::parse("M3 36 L3 13 C3 7 7 3 13 3 L36 3");
        canvas.line(rim, faded(Color::rgb(0xfff3cf), 0.7f), 0.9f);
        PaintPath bead = PaintPath::circle({9, 9}, 3.6f);
        canvas.fill(bead,
                    Shade::around({8, 7.5f}, 4.5f, {{0, lit(stone, 0.55f)}, {0.5f, stone}, {1, lit(stone, -0.6f)}}));
        canvas.line(bead, Color::rgb(0x4a2d10), 1);
    });
}

}  // namespace

// Options: fill (colour, lighter above), rim (width of the wooden edge, 0 for none), rimColor, line (opacity of the
// gold lines), corner ("fret", "fitting" or none), depth (opacity of the shadow inside).
void paintFrame(PaintCanvas &canvas, const PaintJob &job) {
    const PaintOptions &options = job.options;
    float radius = options.number("radius", 8), rim = options.number("rim"), line = options.number("line", 1);
    Color fill = job.color("fill", "soot"), fillEnd = options.has("fill2") ? job.color("fill2", "") : lit(fill, -0.35f);
    Rect box = canvas.box(0.5f), inner = canvas.box(rim + 0.5f);
    PaintPath outline = paintShape(options, box, radius);
    PaintPath field = paintShape(options, inner, std::max(2.f, radius - rim * 0.6f));

    if (rim > 0) {
        Color wood = job.color("rimColor", "oak");
        canvas.fill(outline, Shade::down(box, lit(wood, 0.08f), lit(wood, -0.35f)));
        canvas.line(paintShape(options, canvas.box(1.5f), radius), faded({}, 0.12f));
    }
    canvas.fill(field, Shade::down(inner, fill, fillEnd));
    float depth = options.number("depth", 0.5f);
    if (depth > 0) canvas.innerShadow(field, {faded({0, 0, 0}, depth), options.number("soft", 14), {0, 2}});

    canvas.line(outline, job.color("edge", "ink"), 1);
    if (line <= 0) return;
    if (rim > 0) {
        goldLine(canvas, paintShape(options, canvas.box(2), radius), box, 1, line * 0.55f);
        canvas.line(field, faded({0, 0, 0}, 0.6f), 3);
    }
    goldLine(canvas, field, inner, 1.2f, line);
    if (options.text("corner") == "fitting")
        inCorners(canvas, canvas.box(),
                  [&] { fittingCorner(canvas, options.number("unit", 42), job.color("stone", "jade")); });
    if (options.text("corner") == "fret")
        inCorners(canvas, canvas.box(rim + 5), [&] { fretCorner(canvas, options.number("unit", 3.5f), line * 0.8f); });
}

// A plate for titles: a bar that fades out to both sides, between two gold lines. Options: color.
void paintRibbon(PaintCanvas &canvas, const PaintJob &job) {
    Rect box = canvas.box();
    Color color = job.color("color", "wine");
    auto fading = [&](Color c) {
        return Shade::across(box, {{0, faded(c, 0)}, {0.25f, c}, {0.75f, c}, {1, faded(c, 0)}});
    };
    canvas.fill(PaintPath::rect(canvas.box(1)), fading(color));
    canvas.fill(
        PaintPath::rect(canvas.box(1)),
        Shade::around(box.center(), box.width * 0.3f, {{0, faded(lit(color, 0.4f), 0.35f)}, {1, faded(color, 0)}}));
    for (float y : {1.f, box.height - 1})
        canvas.fill(PaintPath::rect({0, y - 0.6f, box.width, 1.2f}), fading(Color::rgb(0xd8ae5c)));
}

// A board for a window's name, with wings of cloud on both sides. Options: color.
void paintPlaque(PaintCanvas &canvas, const PaintJob &job) {
    Size size = canvas.size();
    Color color = job.color("color", "wine");
    float h = size.height, wing = h * 0.95f;
    Rect board{wing * 0.62f, 2, size.width - wing * 1.24f, h - 6};
    for (float side : {1.f, -1.f}) {
        canvas.moved({side * h / 50, 0, 0, h / 50, side > 0 ? 0 : size.width, 0}, [&] {
            PaintPath cloud = PaintPath::parse(
                "M46 9 C38 2 26 5 25 13 C17 9 8 14 10 21 C3 22 2 31 9 33 C16 35 20 30 17 27 C24 33 36 32 46 39 Z");
            canvas.shadow(cloud, {faded({0, 0, 0}, 0.6f), 3, {0, 1}});
            canvas.fill(cloud, gold({0, 2, 46, 38}));
            canvas.line(cloud, Color::rgb(0x3a220c), 1.2f);
            canvas.line(PaintPath::parse("M25 13 C24 18 28 20 31 18 M10 21 C13 20 16 22 15 25"), Color::rgb(0x6b4518),
                        1.2f);
        });
    }
    PaintPath edge = PaintPath::notched(board, h * 0.16f),
              face = PaintPath::notched({board.x + 3, board.y + 3, board.width - 6, board.height - 6}, h * 0.14f);
    canvas.shadow(edge, {faded({0, 0, 0}, 0.65f), 4, {0, 2}});
    canvas.fill(edge, gold(board));
    canvas.line(edge, Color::rgb(0x2b190b), 1.2f);
    canvas.fill(face, Shade::down(board, {{0, lit(color, 0.12f)}, {0.5f, color}, {1, lit(color, -0.45f)}}));
    canvas.innerShadow(face, {faded({0, 0, 0}, 0.5f), 5, {0, 1}});
    canvas.line(face, Color::rgb(0x3a160a), 1);
}

// A line between two parts of a window, with a diamond in its middle when `mark` is above 0.
void paintDivider(PaintCanvas &canvas, const PaintJob &job) {
    Rect box = canvas.box();
    Vec2 middle = box.center();
    Color color = job.color("color", "gold");
    bool upright = box.height > box.width;
    std::vector<Shade::Stop> stops{
        {0, faded(color, 0)}, {0.3f, faded(color, 0.8f)}, {0.7f, faded(color, 0.8f)}, {1, faded(color, 0)}};
    Rect line = upright ? Rect{middle.x - 0.6f, 0, 1.2f, box.height} : Rect{0, middle.y - 0.6f, box.width, 1.2f};
    canvas.fill(PaintPath::rect(line), upright ? Shade::down(box, stops) : Shade::across(box, stops));
    float mark = job.options.number("mark");
    if (mark <= 0) return;
    PaintPath diamond = PaintPath::star(middle, mark, mark * 0.7f, 2);
    canvas.fill(diamond, gold({middle.x - mark, middle.y - mark, 2 * mark, 2 * mark}));
    canvas.line(diamond, Color::rgb(0x3a220c), 0.8f);
}

// What somebody says, with a tail below. Options: fill, tail (its place, 0 left to 1 right).
void paintBubble(PaintCanvas &canvas, const PaintJob &job) {
    Rect box = canvas.box(4);
    box.height -= 10;
    Color fill = job.color("fill", "parchment");
    float x = box.x + box.width * job.options.number("tail", 0.3f);
    PaintPath shape = PaintPath::round(box, job.options.number("radius", 12));
    PaintPath tail = PaintPath::polygon({{x, box.top() - 1}, {x + 14, box.top() - 1}, {x + 2, box.top() + 11}});
    canvas.shadow(PaintPath(shape).add(tail), {faded({0, 0, 0}, 0.5f), 4, {0, 1}});
    canvas.line(tail, Color::rgb(0x6b4a20), 2);
    canvas.line(shape, Color::rgb(0x6b4a20), 2);
    canvas.fill(shape, Shade::down(box, lit(fill, 0.25f), fill));
    canvas.fill(tail, fill);
}

}  // namespace engine
