// What is worn: garments, helmets, boots, belts, jewellery, wings.
#include "engine/paint/PaintGear.h"

namespace engine {

namespace {

// Built from discs that cover one another, so their order counts. `disc` takes its place and its
// size as shares of the radius.
void addYinYang(PaintCanvas &canvas, Vec2 center, float radius) {
    const Color ink = Color::rgb(0x26242e), white = Color::rgb(0xfffdf6);
    auto disc = [&](float x, float y, float share, Color color) {
        canvas.fill(PaintPath::circle(center + Vec2{x, y} * radius, share * radius), color);
    };
    disc(0, 0, 1.15f, ink), disc(0, 0, 1, white);
    // Cut to the right half, this leaves the left half white and the right one dark; the next two
    // discs, half as large, bend the straight border into an S.
    canvas.clipped(PaintPath::rect({center.x, center.y - radius, radius, 2 * radius}), [&] { disc(0, 0, 1, ink); });
    disc(0, -0.5f, 0.5f, ink), disc(0, 0.5f, 0.5f, white);
    disc(0, -0.5f, 0.16f, white), disc(0, 0.5f, 0.16f, ink);
}

}  // namespace

// Options: cut ("plate" for warriors, "robe" for mages, "vestment" for taoists, "gown" for
// feasts), female 1.
void paintGarment(PaintCanvas &canvas, const PaintJob &job) {
    // A cut that is not named below is painted like a robe. "plate" has outlines of its own;
    // "vestment" and "gown" share the robe's and differ by an ornament, the vestment by its
    // colours too.
    const std::string cut = job.options.text("cut", "robe");
    const GearColors colors = cut == "vestment" ? vestmentColors(gearColors(job)) : gearColors(job);
    bool plate = cut == "plate", female = job.options.number("female") > 0;
    paintGear(canvas, job, [&] {
        // Sleeves, skirt and chest, from back to front.
        piece(canvas,
              bothSides(plate ? "M32 12 L44 14 C52 18 56 28 57 37 L49 39 C47 32 45 28 42 26 L32 30"
                              : "M32 11 L43 13 C52 18 58 32 60 44 L47 47 C46 37 44 30 42 26 L32 30"),
              lit(colors.cloth, -0.15f));
        piece(canvas,
              bothSides(female ? "M32 36 L41 37 C45 46 50 54 53 60 C46 63 38 63 32 63"
                               : "M32 36 L42 37 C45 46 47 54 48 61 C42 63 37 63 32 63"),
              colors.cloth);
        piece(canvas,
              bothSides(female ? "M32 14 L38 10 C42 12 45 14 46 18 C46 26 40 32 41 39 L32 41"
                               : "M32 14 L38 10 C42 12 46 14 47 18 C47 27 43 32 42 39 L32 41"),
              plate ? colors.metal : lit(colors.cloth, 0.08f));
        if (plate) {
            for (float y : {22.f, 27.f, 32.f})
                canvas.line(PaintPath::parse("M19 0 Q32 5 45 0").transformed({1, 0, 0, 1, 0, y}),
                            lit(colors.metal, -0.55f), 1.1f);
            // The folds fan out from the middle by 1.35: the one at x 23 ends at 19.85, the one at
            // 32 hangs straight.
            for (float x : {23.f, 32.f, 41.f})
                canvas.line(PaintPath().moveTo({x, 42}).lineTo({32 + (x - 32) * 1.35f, 62}), lit(colors.cloth, -0.5f),
                            1.2f);
            // The pad is drawn around x 0. With `side` as the x scale and 32 as the shift it lands
            // on both shoulders: x 12 becomes 44, then 20.
            for (float side : {1.f, -1.f}) {
                PaintPath pad =
                    PaintPath::parse("M12 -3 C18 -4 26 2 27 11 C22 9 16 8 11 9 Z").transformed({side, 0, 0, 1, 32, 14});
                piece(canvas, pad, colors.trim);
            }
        } else {
            PaintPath collar = PaintPath::parse("M24 11 L32 30 L40 11");
            // The wide dark line goes first; the narrower one leaves 0.8 of it on either side as
            // an outline.
            canvas.line(collar, lit(colors.trim, -0.6f), 4.6f);
            canvas.line(collar, lit(colors.trim, 0.15f), 3);
            canvas.line(bothSides("M32 62 C38 62 43 61.5 47.5 59.5"), faded(lit(colors.trim, 0.2f), 0.9f), 1.6f);
            canvas.line(PaintPath().moveTo({32, 42}).lineTo({32, 61}), lit(colors.cloth, -0.45f), 1.1f);
        }
        // Skirt and chest overlap between y 36 and 41. The belt, from 36 to 41.4, comes after both
        // and hides the joint.
        piece(canvas, PaintPath::round({21.5f, 36, 21, 5.4f}, 2), colors.trim);
        jewel(canvas, {32, 38.6f}, 3, colors.jewel);
        if (cut == "vestment") addYinYang(canvas, {32, 51}, 6);
        if (cut == "gown") jewel(canvas, {32, 50}, 4, lit(colors.trim, 0.2f));
    });
}

void paintHelmet(PaintCanvas &canvas, const PaintJob &job) {
    GearColors colors = gearColors(job);
    int grade = gearGrade(job);
    paintGear(canvas, job, [&] {
        // Odd grades have a plume, painted first so that the shell covers its root.
        if (grade % 2)
            piece(canvas, PaintPath::parse("M31 13 C26 2 38 -2 48 2 C56 6 58 16 54 26 C52 17 44 12 34 14 Z"),
                  colors.cloth);
        // The dark of the face opening. The shell's outline, painted next, comes back up along an
        // inner edge, so this stays visible between its sides.
        canvas.fill(bothSides("M32 26 L50 27 L48 52 L32 56"), lit(colors.metal, -0.82f));
        piece(canvas, bothSides("M32 9 C46 9 54 19 55 32 L55 54 C50 57 47 56 45 53 L45 36 C41 33 37 32 32 37"),
              colors.metal);
        piece(canvas, bothSides("M32 7 C34 12 35 20 35 28 L32 35"), colors.trim);
        PaintPath brow = PaintPath::parse("M10 33 C18 25 46 25 54 33");
        canvas.line(brow, lit(colors.trim, -0.6f), 4.4f);
        canvas.line(brow, lit(colors.trim, 0.25f), 2.6f);
        // Horns from grade 4 on, mirrored like the shoulder pads: the tip at x 28 lands on 60 and
        // on 4.
        if (grade >= 4)
            for (float side : {1.f, -1.f})
                piece(canvas,
                      PaintPath::parse("M20 12 C27 9 29 1 28 -7 C36 3 32 16 23 20 Z")
                          .transformed({side, 0, 0, 1, 32, 12}),
                      colors.trim);
        jewel(canvas, {32, 26}, 3.6f, colors.jewel);
    });
}

void paintBoots(PaintCanvas &canvas, const PaintJob &job) {
    GearColors colors = gearColors(job);
    paintGear(canvas, job, [&] {
        // One boot's outlines serve twice. The first is moved 9 right and 3 up, the second 4 left
        // and 3 down, so the second stands in front.
        for (float x : {9.f, -4.f}) {
            canvas.moved({1, 0, 0, 1, x, x > 0 ? -3.f : 3.f}, [&] {
                piece(canvas,
                      PaintPath::parse("M15 9 L32 9 C33 22 32 32 34 38 C42 40 50 43 51 52 L14 52 C13 38 16 24 15 9 Z"),
                      colors.cloth);
                piece(canvas, PaintPath::parse("M13 51 L52 51 C52 55 51 56 49 56 L15 56 C13 56 13 54 13 51 Z"),
                      lit(colors.cloth, -0.55f));
                piece(canvas, PaintPath::round({13.5f, 7, 20, 6}, 2.4f), colors.trim);
                piece(canvas, PaintPath::parse("M34 38 C42 40 50 43 51 51 L40 51 C40 45 37 41 32 41 Z"), colors.metal);
                canvas.line(PaintPath::parse("M16 30 Q24 34 33 31"), lit(colors.trim, 0.2f), 2.2f);
            });
        }
    });
}

void paintBelt(PaintCanvas &canvas, const PaintJob &job) {
    GearColors colors = gearColors(job);
    paintGear(canvas, job, [&] {
        // The far side of the loop, darker and 6 high at its ends; the near side, 14 high there,
        // is painted over it.
        piece(canvas, PaintPath::parse("M5 24 C14 14 50 14 59 24 L59 30 C50 22 14 22 5 30 Z"),
              lit(colors.cloth, -0.5f));
        piece(canvas, PaintPath::parse("M4 26 C14 42 50 42 60 26 L60 40 C50 56 14 56 4 40 Z"), colors.cloth);
        for (Vec2 stud : {Vec2{10, 40}, Vec2{18, 45.5f}, Vec2{46, 45.5f}, Vec2{54, 40}})
            jewel(canvas, stud, 2.5f, colors.metal);
        // Both plates and the jewel share the centre 32, 45. The inner plate is 3.5 smaller on
        // each side, which leaves a frame of the outer one.
        piece(canvas, PaintPath::chamfered({22, 35, 20, 20}, 5), colors.trim);
        piece(canvas, PaintPath::chamfered({25.5f, 38.5f, 13, 13}, 3.5f), colors.metal);
        jewel(canvas, {32, 45}, 4.2f, colors.jewel);
    });
}

namespace {

// A closed band seen from above its front: the far side, then the near one.
void band(PaintCanvas &canvas, Vec2 center, float rx, float ry, float width, Color metal) {
    PaintPath loop = PaintPath::ellipse(center, rx, ry);
    Rect box{center.x - rx, center.y - ry, 2 * rx, 2 * ry};
    canvas.line(loop, lit(metal, -0.8f), width + 2.2f);
    // Bright at the upper left, darker towards the lower right. Since y grows downwards, top() is
    // the lower edge, as in Shade::down.
    canvas.line(loop,
                Shade({box.x, box.y}, {box.right(), box.top()},
                      {{0, lit(metal, 0.6f)},
                       {0.35f, metal},
                       {0.6f, lit(metal, -0.45f)},
                       {0.85f, lit(metal, 0.15f)},
                       {1, lit(metal, -0.3f)}}),
                width);
    canvas.line(PaintPath::ellipse(center - Vec2{0, width * 0.22f}, rx, ry), faded(lit(metal, 0.8f), 0.5f),
                width * 0.16f);
}

// Corners are shares of `size` around the centre, with the flat top at -0.7 and the point at 1. At
// size 10 the stone reaches 7 up but 10 down, so `center` is not its middle.
void cutStone(PaintCanvas &canvas, Vec2 center, float size, Color color) {
    auto at = [&](float x, float y) { return center + Vec2{x, y} * size; };
    PaintPath whole = PaintPath::polygon({at(-0.6f, -0.7f), at(0.6f, -0.7f), at(1, -0.15f), at(0, 1), at(-1, -0.15f)});
    canvas.line(whole, lit(color, -0.78f), 2.2f);
    // The facets below leave out the triangle under the flat top, which keeps this plain colour.
    // Their shades run from 0.75 at the top to -0.45 at the lower right, as if lit from the upper
    // left.
    canvas.fill(whole, color);
    canvas.fill(PaintPath::polygon({at(-0.6f, -0.7f), at(0.6f, -0.7f), at(0.4f, -0.15f), at(-0.4f, -0.15f)}),
                lit(color, 0.75f));
    canvas.fill(PaintPath::polygon({at(-0.6f, -0.7f), at(-0.4f, -0.15f), at(-1, -0.15f)}), lit(color, 0.4f));
    canvas.fill(PaintPath::polygon({at(-1, -0.15f), at(-0.4f, -0.15f), at(0, 1)}), lit(color, 0.2f));
    canvas.fill(PaintPath::polygon({at(0.4f, -0.15f), at(1, -0.15f), at(0, 1)}), lit(color, -0.45f));
    canvas.fill(PaintPath::polygon({at(0.6f, -0.7f), at(1, -0.15f), at(0.4f, -0.15f)}), lit(color, -0.15f));
}

}  // namespace

void paintRing(PaintCanvas &canvas, const PaintJob &job) {
    GearColors colors = gearColors(job);
    int grade = gearGrade(job);
    paintGear(canvas, job, [&] {
        // Odd or even picks the band, the remainder by 3 the stone, so grades 1 to 6 give six
        // different rings. Grade 4 has a band of trim and the smaller cut stone.
        band(canvas, {32, 41}, 17.5f, 16.5f, 6, grade % 2 ? colors.metal : colors.trim);
        piece(canvas, bothSides("M32 30 L38 30 C42 27 44 23 43 18 L32 22"), colors.trim);
        if (grade % 3 == 0)
            jewel(canvas, {32, 17}, 8.5f, colors.jewel);
        else
            cutStone(canvas, {32, 17}, grade % 3 == 1 ? 10.5f : 12.5f, colors.jewel);
    });
}

void paintBracelet(PaintCanvas &canvas, const PaintJob &job) {
    GearColors colors = gearColors(job);
    paintGear(canvas, job, [&] {
        canvas.moved(turnedAbout({32, 32}, -18), [&] {
            band(canvas, {32, 31}, 22, 15, 9.5f, colors.metal);
            // The stones follow the band's own ellipse, 22 by 15 around 32, 31. The angles run
            // from 0.35 to 2.79, where the sine is above 0: the lower, near half. Stone 2, at
            // 1.57, is the very front.
            for (int i = 0; i < 5; ++i) {
                float angle = 0.35f + float(i) * 0.61f;
                jewel(canvas, {32 + 22 * std::cos(angle), 31 + 15 * std::sin(angle)}, i == 2 ? 4.4f : 2.9f,
                      i == 2 ? colors.jewel : colors.trim);
            }
        });
    });
}

void paintNecklace(PaintCanvas &canvas, const PaintJob &job) {
    GearColors colors = gearColors(job);
    int grade = gearGrade(job);
    paintGear(canvas, job, [&] {
        for (int i = 0; i < 15; ++i) {
            float t = float(i) / 14 * 2 - 1;
            // The two minus signs cancel, so the cosine pushes downwards: bead 7 hangs lowest, at
            // y 42 after the shift by 4, and the ends stay apart near y 10.
            Vec2 bead{32 + 22 * std::sin(t * 2.2f), 26 - 20 * std::cos(t * 2.2f) * -1};
            // Beads 1, 4, 7, 10 and 13 take the jewel's colour, which is even on both sides of the
            // middle one.
            jewel(canvas, {bead.x, bead.y - 4}, grade % 2 ? 2.6f : 2.1f, i % 3 == 1 ? colors.jewel : colors.trim);
        }
        piece(canvas, PaintPath::star({32, 49}, 11, 7.5f, 6), colors.metal);
        cutStone(canvas, {32, 49.5f}, 6.8f, colors.jewel);
    });
}

void paintWings(PaintCanvas &canvas, const PaintJob &job) {
    GearColors colors = gearColors(job);
    paintGear(canvas, job, [&] {
        for (float side : {1.f, -1.f}) {
            canvas.moved({side, 0, 0, 1, 32, 0}, [&] {
                for (int i = 0; i < 7; ++i) {  // the long feathers first
                    // From first to last the feathers turn from -62 to 40 degrees and shorten from
                    // 31 to 15.4.
                    float turn = -62 + 17 * float(i), length = 31 - 2.6f * float(i);
                    // Stretched along its length only, so a short feather keeps its full breadth.
                    PaintPath feather = PaintPath::parse("M0 -2.4 C10 -5 22 -5 30 0 C22 4 10 4 0 2.4 Z")
                                            .transformed({length / 30, 0, 0, 1, 0, 0});
                    canvas.moved(turnedAbout({0, 0}, turn), [&] { canvas.moved({1, 0, 0, 1, 2, 0}, [&] {}); });
                    Affine place =
                        Affine{1, 0, 0, 1, 3 + float(i) * 0.4f, 30 + float(i) * 1.7f} * turnedAbout({0, 0}, turn);
                    piece(canvas, feather.transformed(place), lit(colors.jewel, 0.45f - 0.05f * float(i)), 0.7f);
                }
                piece(canvas, PaintPath::parse("M1 44 C3 34 6 24 16 14 C12 26 9 36 5 46 Z"), colors.trim);
            });
        }
        // Outside the mirrored part, as it sits on the axis between the two wings.
        jewel(canvas, {32, 38}, 4, colors.jewel);
    });
}

void paintMedal(PaintCanvas &canvas, const PaintJob &job) {
    GearColors colors = gearColors(job);
    paintGear(canvas, job, [&] {
        piece(canvas, PaintPath::parse("M20 4 L31 4 L35 30 L27 32 Z"), colors.cloth);
        piece(canvas, PaintPath::parse("M44 4 L33 4 L29 30 L37 32 Z"), lit(colors.cloth, 0.15f));
        // This star, the disc and the small star share a centre and shrink from 19 to 11.5 to 8.5,
        // so a rim of each remains. It also hides the lower ends of the ribbon.
        piece(canvas, PaintPath::star({32, 42}, 19, 13.5f, 8), colors.trim);
        piece(canvas, PaintPath::circle({32, 42}, 11.5f), colors.metal);
        piece(canvas, PaintPath::star({32, 42}, 8.5f, 3.8f, 5), colors.jewel);
    });
}

void paintGem(PaintCanvas &canvas, const PaintJob &job) {
    GearColors colors = gearColors(job);
    int grade = gearGrade(job);
    paintGear(canvas, job, [&] {
        // Grows by 1.6 with each grade up to 26: grade 5 gives 24, and from 7 on the size stays.
        cutStone(canvas, {32, 32}, 16 + std::min(10.f, 1.6f * float(grade)), colors.jewel);
        // One spark below grade 3, another with every third grade, and four from grade 9 on.
        for (int i = 0; i < std::min(4, grade / 3 + 1); ++i)
            canvas.fill(PaintPath::star({18 + 10 * float(i), 14 + 5 * float(i % 2)}, 4, 1, 4), faded({}, 0.95f));
    });
}

// A bronze vessel in which a spirit burns.
void paintVessel(PaintCanvas &canvas, const PaintJob &job) {
    GearColors colors = gearColors(job);
    paintGear(canvas, job, [&] {
        PaintPath flame = PaintPath::parse(
            "M32 2 C36 10 46 14 43 25 C41 31 37 33 32 33 C26 33 21 30 21 23 C21 18 25 17 25 11 C29 13 31 8 32 2 Z");
        // Without an offset the shadow spreads evenly and becomes a glow. The flame is painted
        // before the vessel, since bowl and rim hide its lower end.
        canvas.shadow(flame, {faded(colors.jewel, 0.9f), 8});
        canvas.fill(
            flame, Shade::around({32, 27}, 24,
                                 {{0, lit(colors.jewel, 0.85f)}, {0.5f, colors.jewel}, {1, lit(colors.jewel, -0.3f)}}));
        // Legs come before the bowl, which covers their upper ends: they begin at y 48, and the
        // bowl reaches down to 55.
        for (float x : {18.f, 42.f}) piece(canvas, PaintPath::round({x, 48, 4.5f, 13}, 2), lit(colors.trim, -0.2f));
        for (float side : {1.f, -1.f}) {
            PaintPath ear = PaintPath::parse("M20 32 C30 26 30 44 20 41");
            ear = ear.transformed({side, 0, 0, 1, 32, 0});
            canvas.line(ear, lit(colors.trim, -0.78f), 5), canvas.line(ear, colors.trim, 3);
        }
        piece(canvas, bothSides("M32 31 L52 31 C53 46 46 54 32 55"), colors.metal);
        piece(canvas, PaintPath::round({10, 28, 44, 6}, 3), colors.trim);
        canvas.line(PaintPath::parse("M15 41 C22 47 42 47 49 41"), lit(colors.metal, -0.5f), 1.3f);
        jewel(canvas, {32, 42}, 4.4f, colors.jewel);
    });
}

}  // namespace engine
