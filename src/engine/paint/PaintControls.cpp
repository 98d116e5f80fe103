// What a finger touches: buttons, tabs, check boxes, item slots, bars.
#include "engine/paint/PaintOrnaments.h"

namespace engine {

namespace {

// Paints the controls as layers, from the ground up: each painter reads its options, builds shapes
// from boxes set in from the canvas border, and lays fills, inner shadows and lines on one
// another, so the order of the calls is what one sees. Nothing is kept between two calls. Only the
// button knows states: a word from the options becomes a State, which changes its colors first,
// then its shading, and moves its mark and text. Shapes that lie in one another must shrink their
// box and their radius together, or the rim grows uneven.
enum class State { Normal, Pressed, Disabled };

// Any other word, a misspelt one too, counts as Normal.
State stateOf(const PaintJob &job) {
    std::string state = job.options.text("state");
    return state == "pressed" ? State::Pressed : state == "disabled" ? State::Disabled : State::Normal;
}

// The button sends both its face color and its mark color through here, so that they change
// together. Normal gives the color back untouched.
Color forState(Color color, State state) {
    if (state == State::Disabled) return lit(turned(color, 0, 0.1f), -0.15f);
    return state == State::Pressed ? lit(color, -0.22f) : color;
}

}  // namespace

// A sign from the option "mark": a path in a box of 24 by 24, drawn as lines of the width "stroke" or filled.
void paintMark(PaintCanvas &canvas, const PaintOptions &options, const Rect &box, Color color) {
    std::string commands = options.text("mark");
    if (commands.empty()) return;
    // Measured by the shorter side, so the sign keeps its proportions on a wide button: in a box
    // of 100 by 40 with markSize 0.5 it is 20 by 20.
    float size = std::min(box.width, box.height) * options.number("markSize", 1);
    Vec2 corner = box.center() - Vec2{size / 2, size / 2};
    // Scales first, then moves: the point 12, 12 of the path lands on size / 2 from the corner,
    // which is the center of the box.
    PaintPath path = PaintPath::parse(commands).transformed({size / 24, 0, 0, size / 24, corner.x, corner.y});
    // The width is given in units of the 24 box too, so lines grow with the sign.
    float stroke = options.number("stroke") * size / 24;
    PaintPath below = path.transformed({1, 0, 0, 1, 0, 1});
    Color shade = faded({0, 0, 0}, 0.55f);
    if (stroke > 0)
        canvas.line(below, shade, stroke + 0.6f), canvas.line(path, color, stroke);
    else
        canvas.fill(below, shade), canvas.fill(path, color);
}

// Options: color, state ("normal", "pressed", "disabled"), shape, radius, rim (width of the metal edge), mark, text.
void paintButton(PaintCanvas &canvas, const PaintJob &job) {
    const PaintOptions &options = job.options;
    State state = stateOf(job);
    Color color = forState(job.color("color", "red"), state);
    Color markColor = forState(job.color("markColor", "title"), state);
    float radius = options.number("radius", 9), rim = options.number("rim", 2),
          metal = state == State::Disabled ? 0.35f : 1;
    Rect outer = canvas.box(1), body = canvas.box(1 + rim);
    // Both boxes lose the same unit below, which leaves room for the shadow that falls 1 lower and
    // keeps the rim even.
    outer.height -= 1, body.height -= 1;
    // The inner corner is rounder by less: radius 9 and rim 2 give 7. The floor of 1 holds when
    // the rim is as wide as the radius or wider.
    PaintPath edge = paintShape(options, outer, radius), face = paintShape(options, body, std::max(1.f, radius - rim));

    canvas.shadow(edge, {faded({0, 0, 0}, 0.55f), 2, {0, 1}});
    canvas.fill(edge, Color::rgb(0x2b190b));
    canvas.fill(edge, gold(outer, metal));
    canvas.line(edge, Color::rgb(0x2b190b), 0.8f);
    bool pressed = state == State::Pressed;
    // Light comes from above: a raised face is bright at the top and dark below, a pressed one the
    // other way round, so that it looks hollow.
    canvas.fill(face, Shade::down(body, {{0, lit(color, pressed ? -0.25f : 0.12f)},
                                         {0.5f, lit(color, -0.06f)},
                                         {1, lit(color, pressed ? 0.05f : -0.45f)}}));
    if (pressed)
        canvas.innerShadow(face, {faded({0, 0, 0}, 0.6f), 6, {0, 2}});
    else
        gloss(canvas, face, body, 0.22f);
    canvas.line(face, faded({0, 0, 0}, 0.5f), 0.8f);

    // The face stays where it is and only the sign sinks by 1. The text below adds the same 1 by
    // itself, so the two numbers must agree.
    canvas.moved({1, 0, 0, 1, 0, pressed ? 1.f : 0.f}, [&] { paintMark(canvas, options, body, markColor); });
    if (job.text.empty()) return;
    TextLook look{.font = options.theme().font("text"), .size = options.number("letters", 22), .bold = false};
    // Letters take the mark's color, already changed by the state, and their outline is a dark
    // tone of the face.
    look.top = lit(markColor, 0.3f), look.bottom = lit(markColor, -0.12f);
    look.outline = lit(color, -0.7f), look.outlineWidth = 1.3f;
    canvas.text(job.text, body.center() + Vec2{0, pressed ? 1.f : 0.f}, look);
}

// An item's or a skill's place. Options: color (of the quality), lit (how strongly it shines inside), radius.
void paintSlot(PaintCanvas &canvas, const PaintJob &job) {
    Color color = job.color("color", "brass");
    float strength = job.options.number("lit", 0.4f);
    Rect box = canvas.box(1), inner = canvas.box(3);
    float radius = job.options.number("radius", 7);
    // The field lies 2 further in than the edge, hence the radius less 2.
    PaintPath edge = PaintPath::round(box, radius), field = PaintPath::round(inner, radius - 2);
    canvas.fill(edge, Shade::down(box, {{0, lit(color, 0.35f)}, {0.5f, lit(color, -0.15f)}, {1, lit(color, -0.45f)}}));
    canvas.line(edge, Color::rgb(0x120b07), 1);
    canvas.fill(field, Shade::down(inner, Color::rgb(0x1a120d), Color::rgb(0x2b1e15)));
    // The light fills a plain rectangle, whose corners would stick out of the rounded field
    // without the clip.
    canvas.clipped(field, [&] {
        // y grows downwards and top() is the end with the larger y, so the light rises from the
        // slot's lower edge and is gone one slot height above it.
        Vec2 floor{inner.center().x, inner.top()};
        canvas.fill(PaintPath::rect(inner),
                    Shade::around(floor, inner.height, {{0, faded(color, strength)}, {1, faded(color, 0)}}));
    });
    canvas.innerShadow(field, {faded({0, 0, 0}, 0.7f), 7, {0, 1}});
    canvas.line(field, faded(lit(color, -0.6f), 0.9f), 1);
}

// Marks the chosen one of several: a shining edge around nothing.
void paintSelection(PaintCanvas &canvas, const PaintJob &job) {
    Color color = job.color("color", "shine");
    float radius = job.options.number("radius", 7);
    // A wide faint line under a thin full one makes the shine. Half of the width 4 is just the
    // inset of 2, so the glow ends at the canvas border.
    canvas.line(PaintPath::round(canvas.box(2), radius), faded(color, 0.35f), 4);
    canvas.line(PaintPath::round(canvas.box(2), radius), color, 1.6f);
}

// A filled bar, or with `empty` 1 the trough that it runs in. Options: color.
void paintBar(PaintCanvas &canvas, const PaintJob &job) {
    Rect box = canvas.box(0.5f);
    // Half the height as radius makes the ends half circles. Trough and filling share this shape,
    // so they fit on one another.
    PaintPath shape = PaintPath::round(box, job.options.number("radius", box.height / 2));
    if (job.options.number("empty") > 0) {
        canvas.fill(shape, Shade::down(box, Color::rgb(0x0c0806), Color::rgb(0x2a1d14)));
        canvas.innerShadow(shape, {faded({0, 0, 0}, 0.8f), 4, {0, 1}});
        goldLine(canvas, shape, box, 1, 0.6f);
        return;
    }
    Color color = job.color("color", "red");
    canvas.fill(
        shape,
        Shade::down(box, {{0, lit(color, 0.1f)}, {0.35f, lit(color, 0.3f)}, {0.6f, color}, {1, lit(color, -0.45f)}}));
    // The streak keeps about a third of the height away from either end, clear of the rounding: a
    // box of 100 by 12 has it from 4 to 96. It is at least 1 high, so that thin bars show it too.
    Rect shine{box.x + box.height / 3, box.y + box.height * 0.16f, box.width - box.height * 0.66f,
               std::max(1.f, box.height * 0.16f)};
    canvas.fill(PaintPath::round(shine, shine.height / 2), faded({}, 0.4f));
    canvas.line(shape, faded(lit(color, -0.7f), 0.8f), 0.8f);
}

// A dot that says "look here"; with `text`, a sign on it.
void paintBadge(PaintCanvas &canvas, const PaintJob &job) {
    Rect box = canvas.box(2);
    Color color = job.color("color", "#e0281e");
    // Round on a square canvas; on a wider one the same radius makes a pill with room for longer
    // text.
    PaintPath dot = PaintPath::round(box, box.height / 2);
    canvas.shadow(dot, {faded({0, 0, 0}, 0.6f), 3, {0, 1}});
    canvas.fill(dot, Shade::around({box.x + box.width * 0.4f, box.y + box.height * 0.3f}, box.width * 0.75f,
                                   {{0, lit(color, 0.45f)}, {0.45f, color}, {1, lit(color, -0.35f)}}));
    canvas.line(dot, Color::rgb(0xffe9c4), 1.2f);
    std::string text = job.text;
    TextLook look{.font = job.options.theme().font("text"), .size = box.height * 0.72f};
    if (!text.empty()) canvas.text(text, box.center(), look);
}

// The ground of a stick or a wheel: one can see the game through it. Options: color, arrows (how many point outwards).
void paintDial(PaintCanvas &canvas, const PaintJob &job) {
    Vec2 center = canvas.box().center();
    // Taken from the width alone, so the canvas has to be at least as high as it is wide.
    float reach = center.x - 2;
    Color color = job.color("color", "ink");
    canvas.fill(
        PaintPath::circle(center, reach),
        Shade::around(center, reach, {{0, faded(color, 0.25f)}, {0.8f, faded(color, 0.5f)}, {1, faded(color, 0.7f)}}));
    Rect box = canvas.box(2);
    goldLine(canvas, PaintPath::circle(center, reach - 1), box, 2, 0.8f);
    goldLine(canvas, PaintPath::circle(center, reach * 0.62f), box, 1, 0.35f);
    int arrows = int(job.options.number("arrows"));
    for (int i = 0; i < arrows; ++i) {
        // Every arrow is drawn at the top and the canvas is turned under it: 4 arrows stand at 0,
        // 90, 180 and 270 degrees. With 0 arrows the loop does not run, nor does the division.
        canvas.moved(turnedAbout(center, 360 * float(i) / float(arrows)), [&] {
            Vec2 tip{center.x, center.y - reach * 0.9f};
            canvas.fill(PaintPath::polygon(
                            {tip, tip + Vec2{reach * 0.11f, reach * 0.13f}, tip - Vec2{reach * 0.11f, -reach * 0.13f}}),
                        faded(Color::rgb(0xf4dca0), 0.7f));
        });
    }
}

}  // namespace engine
