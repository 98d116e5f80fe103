// Blades and staffs, drawn upright and then leaned to the right.
#include "engine/paint/PaintGear.h"

namespace engine {

namespace {

// The pivot (32, 32) lets the shapes be drawn past y 0 and 64 and still land inside that square.
// The sword's tip at (32, -9) is 41 above the pivot, so after the turn it lies near (61, 3).
void leaned(PaintCanvas &canvas, const std::function<void()> &draw) {
    canvas.moved(turnedAbout({32, 32}, 45), draw);
}

void grip(PaintCanvas &canvas, const GearColors &colors, float top, float bottom) {
    piece(canvas, PaintPath::round({29.4f, top, 5.2f, bottom - top}, 2), lit(colors.cloth, -0.2f));
    // Stopping short of bottom - 1 keeps the lower end of a slanted stripe, at y + 1, on the grip.
    // For the sword's 50 to 64 the stripes sit at 52.5, 55.5, 58.5 and 61.5.
    for (float y = top + 2.5f; y < bottom - 1; y += 3)
        canvas.line(PaintPath().moveTo({29.6f, y + 1}).lineTo({34.4f, y - 1}), lit(colors.trim, 0.1f), 0.9f);
}

void tassel(PaintCanvas &canvas, Vec2 from, Color color) {
    PaintPath cord = PaintPath().moveTo(from).curveTo(from + Vec2{2, 4}, from + Vec2{6, 2}, from + Vec2{7, 7});
    // The same cord twice: the dark, wide stroke first, so that it remains as a rim beside the
    // narrow one.
    canvas.line(cord, lit(color, -0.5f), 2);
    canvas.line(cord, color, 1.1f);
    // The threads are written relative to the origin and shifted to `from`. Their top edge is
    // centred on x 7 at y 6.5, just above the cord's end at (7, 7), so the two overlap. Move one
    // and the other must follow.
    PaintPath threads =
        PaintPath::parse("M5.4 6.5 L8.6 6.5 L10.5 15 L3.8 15 Z").transformed({1, 0, 0, 1, from.x, from.y});
    piece(canvas, threads, color);
}

// Two halves of a blade: one takes the light, the other has the shadow.
void blade(PaintCanvas &canvas, const PaintPath &whole, const PaintPath &shadowed, Color metal) {
    // The outline goes first: the fills then cover its inner half and leave a rim outside the
    // shape.
    canvas.line(whole, lit(metal, -0.8f), 2.4f);
    // Both gradients run over the box of the whole blade, so light and shadow change at matching
    // heights even if the shadowed part has other bounds.
    Rect box = whole.bounds();
    canvas.fill(whole, Shade::down(box, {{0, lit(metal, 0.85f)}, {0.5f, lit(metal, 0.35f)}, {1, lit(metal, 0.1f)}}));
    canvas.fill(shadowed,
                Shade::down(box, {{0, lit(metal, 0.1f)}, {0.6f, lit(metal, -0.3f)}, {1, lit(metal, -0.45f)}}));
}

}  // namespace

// The straight sword of a taoist.
void paintSword(PaintCanvas &canvas, const PaintJob &job) {
    GearColors colors = gearColors(job);
    int grade = gearGrade(job);
    paintGear(canvas, job, [&] {
        leaned(canvas, [&] {
            // The half width goes round with the grade: 3.6, 4.0, 4.4, then 3.6 again at grade 3.
            float w = 3.6f + 0.4f * float(grade % 3);
            blade(
                canvas,
                PaintPath::polygon({{32, -9}, {32 + w, -1}, {32 + w * 0.85f, 46}, {32 - w * 0.85f, 46}, {32 - w, -1}}),
                PaintPath::polygon({{32, -9}, {32 + w, -1}, {32 + w * 0.85f, 46}, {32, 46}}), colors.metal);
            if (grade >= 3)
                for (float y : {12.f, 20.f, 28.f})
                    canvas.fill(PaintPath::star({32, y}, 2.4f, 1.1f, 4), faded(colors.jewel, 0.9f));
            // The grip comes before its fittings. The guard reaches down to y 52 and the pommel up
            // to 62.6, so they hide the ends at 50 and 64.
            grip(canvas, colors, 50, 64);
            piece(canvas, bothSides("M32 44 L36 45 C42 45 44 43 46 40 C47 47 43 51 36 51 L32 52"), colors.trim);
            piece(canvas, PaintPath::circle({32, 66}, 3.4f), colors.trim);
            jewel(canvas, {32, 48}, 2.6f, colors.jewel);
            // Odd grades carry a tassel. It starts at y 69, just inside the pommel's lower rim at
            // 69.4, and leans with the sword.
            if (grade % 2) tassel(canvas, {32, 69}, colors.cloth);
        });
    });
}

// The broad sabre of a warrior.
void paintSabre(PaintCanvas &canvas, const PaintJob &job) {
    GearColors colors = gearColors(job);
    int grade = gearGrade(job);
    paintGear(canvas, job, [&] {
        leaned(canvas, [&] {
            PaintPath whole = PaintPath::parse("M28 47 C28 30 26 14 23 -6 C33 -7 41 3 42 17 C42 28 38 36 37 47 Z");
            // Runs up the right side of `whole` to the tip and returns inside the blade, which
            // leaves a shadowed band 4 wide at the guard. The right side is the same curve in
            // reverse, so change both paths together.
            PaintPath edge =
                PaintPath::parse("M37 47 C38 36 42 28 42 17 C41 3 33 -7 23 -6 C31 0 36 8 36 18 C36 29 33 36 33 47 Z");
            blade(canvas, whole, edge, colors.metal);
            // Ornaments add up with the grade: the groove from 2, the rings from 5, so grade 5
            // shows both.
            if (grade >= 2) {
                PaintPath groove = PaintPath::parse("M30.5 43 C30.5 30 30 17 27.5 3");
                canvas.line(groove, lit(colors.trim, -0.2f), 2);
                canvas.line(groove, lit(colors.trim, 0.5f), 0.8f);
            }
            if (grade >= 5)
                for (Vec2 ring : {Vec2{25, 4}, Vec2{26.5f, 14}, Vec2{27.5f, 24}})
                    canvas.line(PaintPath::circle(ring, 2.2f), lit(colors.trim, 0.3f), 1.3f);
            // Guard and pommel cover the grip's ends here too, so they have to be painted after
            // it.
            grip(canvas, colors, 51, 66);
            piece(canvas, PaintPath::parse("M20 45 C26 47 38 47 45 44 C46 49 42 52 32 52 C24 52 20 50 20 45 Z"),
                  colors.trim);
            piece(canvas, PaintPath::circle({32, 68}, 3.8f), colors.trim);
            jewel(canvas, {32, 48.5f}, 2.8f, colors.jewel);
        });
    });
}

// The staff of a mage, with a stone that is held by horns.
void paintStaff(PaintCanvas &canvas, const PaintJob &job) {
    GearColors colors = gearColors(job);
    int grade = gearGrade(job);
    paintGear(canvas, job, [&] {
        leaned(canvas, [&] {
            // Painted from back to front: the shaft, its bands, the horns, and then the stone over
            // them.
            piece(canvas, PaintPath::round({30, 14, 4, 60}, 2), lit(colors.trim, -0.25f));
            for (float y : {22.f, 44.f, 68.f})
                piece(canvas, PaintPath::round({28.6f, y, 6.8f, 3.4f}, 1.5f), colors.metal);
            // The outer horns appear at grades 2, 5, 8 and so on. They precede the inner pair,
            // which therefore overlaps them.
            if (grade % 3 == 2)
                piece(canvas, bothSides("M32 20 C38 18 47 14 49 2 C53 14 45 24 36 24 L32 24"), colors.metal);
            piece(canvas, bothSides("M32 19 L35 18 C43 14 45 4 39 -6 C40 3 38 8 32 10"), colors.metal);
            // The stone grows at grade 3 and the sparks join at 4, independently of the cycle of
            // the outer horns. Grade 5 thus has the outer horns, the large stone and the sparks.
            jewel(canvas, {32, 2}, grade < 3 ? 5.f : 6.5f, colors.jewel);
            if (grade >= 4)
                for (Vec2 star : {Vec2{22, -4}, Vec2{43, -7}, Vec2{24, 10}})
                    canvas.fill(PaintPath::star(star, 2.6f, 0.8f, 4), lit(colors.jewel, 0.6f));
        });
    });
}

}  // namespace engine
