// Magic treasures that float beside their owner, and faces that show a mood.
#include "engine/paint/PaintGear.h"
#include "engine/paint/PaintLight.h"

namespace engine {

// Paints treasures as flat layered shapes on a grid centred on x 32, and two animated pictures
// built from other art. The five treasure painters take their colours from gearColors and hand
// paintGear a lambda that lays down the parts. Order inside a lambda matters, because later shapes
// cover earlier ones. paintFloating looks up another painter by name and runs it on a shrunken,
// bobbing canvas, between a glow behind and sparks in front. paintMood moves an emoji instead;
// both take their motion from phaseOf, through a sine.
void paintMirror(PaintCanvas &canvas, const PaintJob &job) {
    GearColors colors = gearColors(job);
    paintGear(canvas, job, [&] {
        piece(canvas, PaintPath::round({29, 50, 6, 13}, 3), colors.trim);
        piece(canvas, PaintPath::star({32, 28}, 27, 23, 16), colors.trim);
        piece(canvas, PaintPath::circle({32, 28}, 21), colors.metal);
        // The stops at 0.45 and 0.5 lie close together, so the colour jumps there and reads as a
        // streak of light across the glass.
        canvas.fill(PaintPath::circle({32, 28}, 16.5f), Shade({20, 14}, {44, 44},
                                                              {{0, Color::rgb(0xf4fbff)},
                                                               {0.45f, Color::rgb(0xa8cfe8)},
                                                               {0.5f, Color::rgb(0xe0f2ff)},
                                                               {1, Color::rgb(0x5a88b0)}}));
        canvas.line(PaintPath::circle({32, 28}, 16.5f), lit(colors.metal, -0.6f), 1.2f);
        jewel(canvas, {32, 54}, 2.4f, colors.jewel);
    });
}

void paintBell(PaintCanvas &canvas, const PaintJob &job) {
    GearColors colors = gearColors(job);
    paintGear(canvas, job, [&] {
        PaintPath ring = PaintPath::circle({32, 9}, 5);
        // The dark ring is 5 wide and the bright one 3, which leaves a dark rim of 1 on either
        // side.
        canvas.line(ring, lit(colors.trim, -0.78f), 5), canvas.line(ring, colors.trim, 3);
        // The clapper comes before the body, which then hides its upper half.
        piece(canvas, PaintPath::circle({32, 57}, 5), colors.jewel);
        piece(canvas, bothSides("M32 12 C44 12 47 22 48 36 C49 46 53 50 54 55 L32 57"), colors.metal);
        // The bands widen with the flare of the bell: the factor is 1.13 at y 26 and 1.2 at y 40.
        for (float y : {26.f, 40.f})
            canvas.line(PaintPath::parse("M-15 0 Q0 5 15 0").transformed({1 + y / 200, 0, 0, 1, 32, y}), colors.trim,
                        2.4f);
        for (float x : {24.f, 32.f, 40.f}) jewel(canvas, {x, 34.5f - std::abs(x - 32) * 0.12f}, 1.9f, colors.trim);
        canvas.line(PaintPath::parse("M11 55 Q32 60 53 55"), lit(colors.trim, 0.2f), 3);
    });
}

void paintBowl(PaintCanvas &canvas, const PaintJob &job) {
    GearColors colors = gearColors(job);
    paintGear(canvas, job, [&] {
        // The vapour goes first so that the bowl covers its foot. Where the three faint ellipses
        // overlap, their colour builds up.
        for (int i = 0; i < 3; ++i)
            canvas.fill(PaintPath::ellipse({32, 24.f - 6 * float(i)}, 20.f - 4 * float(i), 10),
                        faded(lit(colors.jewel, 0.3f), 0.3f));
        piece(canvas, PaintPath::round({22, 54, 20, 6}, 2), colors.trim);
        piece(canvas, bothSides("M32 26 L58 26 C58 44 46 56 32 56"), colors.metal);
        piece(canvas, PaintPath::ellipse({32, 26}, 26, 7), colors.trim);
        canvas.fill(PaintPath::ellipse({32, 26.5f}, 21.5f, 4.8f), lit(colors.jewel, 0.2f));
        for (float x : {20.f, 32.f, 44.f}) jewel(canvas, {x, 42 - std::abs(x - 32) * 0.25f}, 2.6f, colors.jewel);
    });
}

void paintSeal(PaintCanvas &canvas, const PaintJob &job) {
    GearColors colors = gearColors(job);
    paintGear(canvas, job, [&] {
        piece(canvas, PaintPath::parse("M20 28 C14 16 24 6 32 11 C38 4 50 8 47 19 C52 23 48 30 43 29 Z"), colors.jewel);
        canvas.line(PaintPath::parse("M24 24 C26 16 34 15 37 20 C40 24 34 28 31 25"), lit(colors.jewel, -0.5f), 1.6f);
        // This lighter trapezoid is the top face seen from above; its lower edge matches the width
        // of the front block.
        piece(canvas, PaintPath::polygon({{12, 30}, {52, 30}, {56, 36}, {8, 36}}), lit(colors.jewel, 0.2f));
        piece(canvas, PaintPath::round({8, 36, 48, 20}, 2), colors.jewel);
        piece(canvas, PaintPath::round({8, 54, 48, 6}, 2), Color::rgb(0xc0281e));
        TextLook look{.font = job.options.theme().font("title"),
                      .size = 15,
                      .top = Color::rgb(0xfff0c0),
                      .bottom = Color::rgb(0xf0c060)};
        canvas.text("印", {32, 45}, look);
    });
}

void paintTower(PaintCanvas &canvas, const PaintJob &job) {
    GearColors colors = gearColors(job);
    paintGear(canvas, job, [&] {
        for (int floor = 0; floor < 5; ++floor) {
            // The floors rise from the ground up, from y 58 and w 17 to y 16.4 and w 7. A roof
            // peaks at y - 10.5, just past the next floor's foot at y - 10.4, so no gap shows.
            float y = 58 - 10.4f * float(floor), w = 17 - 2.5f * float(floor);
            piece(canvas, PaintPath::rect({32 - w * 0.72f, y - 8, w * 1.44f, 8}), colors.metal);
            canvas.fill(PaintPath::round({30, y - 6, 4, 6}, 1.6f), lit(colors.jewel, 0.5f));
            piece(canvas,
                  PaintPath::parse("M-1.3 -0.1 C-0.8 0.14 0.8 0.14 1.3 -0.1 C0.9 -0.16 0.6 -0.34 0.5 -0.5 L-0.5 -0.5 "
                                   "C-0.6 -0.34 -0.9 -0.16 -1.3 -0.1 Z")
                      .transformed({w, 0, 0, 9, 32, y - 6}),
                  colors.cloth);
        }
        jewel(canvas, {32, 4.5f}, 3.6f, colors.jewel);
    });
}

// Another painter's thing that hovers in its own light, in a run of frames. Option: thing.
void paintFloating(PaintCanvas &canvas, const PaintJob &job) {
    PaintFunction thing = findPainter(job.options.text("thing"));
    // An unknown name leaves the canvas untouched, without even the glow.
    if (!thing) return;
    float t = phaseOf(job), size = canvas.size().width;
    Color light = gearColors(job).jewel;
    glow(canvas, {size / 2, canvas.size().height / 2}, size * 0.5f, light, 0.5f + 0.15f * std::sin(TURN * t));
    // A scale of 0.78 with a margin of 0.11 on both sides keeps the thing centred; the sine then
    // lifts and lowers it by 0.04 of the width.
    canvas.moved({0.78f, 0, 0, 0.78f, size * 0.11f, canvas.size().height * 0.11f + size * 0.04f * std::sin(TURN * t)},
                 [&] { thing(canvas, job); });
    for (uint32_t i = 0; i < 4; ++i) {
        float life = part(t + float(i) / 4), angle = TURN * (float(i) / 4 + t * 0.5f);
        twinkle(canvas,
                Vec2{size / 2, canvas.size().height / 2} + Vec2{std::cos(angle), std::sin(angle) * 0.5f} * size * 0.42f,
                size * 0.1f * swell(life), light, 1);
    }
}

// A face that nods, shakes, hops or swells, in a run of frames. Option: dance (0 to 3).
void paintMood(PaintCanvas &canvas, const PaintJob &job) {
    float wave = std::sin(TURN * phaseOf(job)), size = canvas.size().width;
    // A negative number stays negative after the remainder and matches no dance, so the face keeps
    // still at 0.88.
    int dance = int(job.options.number("dance")) % 4;
    float turn = dance == 0 ? 12 * wave : 0, scale = dance == 3 ? 0.9f + 0.1f * wave : 0.88f;
    // The absolute value gives two hops to a wave, from 0.04 below the middle to 0.06 above it.
    Vec2 shift{dance == 1 ? wave * size * 0.06f : 0, dance == 2 ? -std::abs(wave) * size * 0.1f + size * 0.04f : 0};
    // Half of what the scale leaves free goes to each side: 0.06 of the width at 0.88, just the
    // room that the sideways shake needs.
    Rect box = canvas.box(size * (1 - scale) / 2);
    canvas.emoji(job.text, {box.x + shift.x, box.y + shift.y, box.width, box.height}, turn);
}

}  // namespace engine
