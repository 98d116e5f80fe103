// What is carried and spent: potions, money, tokens, chests, ores.
#include "engine/paint/PaintGear.h"

namespace engine {

// Options: shape ("round", "tall", "gourd"), color, full (0 to 1).
void paintFlask(PaintCanvas &canvas, const PaintJob &job) {
    // The colour is that of the contents in a glass flask; on a gourd, which is opaque, it tints
    // the shading and colours the collar and the band.
    Color liquid = job.color("color", "red");
    std::string shape = job.options.text("shape", "round");
    paintGear(canvas, job, [&] {
        PaintPath glass =
            bothSides(shape == "tall"    ? "M32 14 L38 14 L38 24 C44 27 46 32 46 38 L46 54 C46 58 43 60 39 60 L32 60"
                      : shape == "gourd" ? "M32 14 L36 14 C44 15 45 27 39 31 C50 33 54 45 48 54 C45 59 40 60 32 60"
                                         : "M32 14 L38 14 L38 24 C48 28 52 36 52 43 C52 54 43 60 32 60");
        canvas.line(glass, Color::rgb(0x241a16), 2.6f);
        bool clay = shape == "gourd";
        canvas.fill(glass, clay ? Shade(Color::rgb(0xc98a3c)) : Shade(Color::rgb(0xcfdcdc)));
        // The clip lets plain shapes serve as contents: the rectangle and the big circle run past
        // the glass and are cut at its outline.
        canvas.clipped(glass, [&] {
            // For glass the liquid starts at y 33, the same height as the ellipse drawn below as
            // its surface; move both together.
            Rect fill{8, clay ? 0.f : 33.f, 48, 60};
            if (!clay) canvas.fill(PaintPath::rect(fill), lit(liquid, -0.1f));
            // Laid over glass, liquid and clay alike: a pale spot at the left, fading to a dark
            // rim that makes the body look round.
            canvas.fill(PaintPath::circle({32, 40}, 34), Shade::around({24, 34}, 34,
                                                                       {{0, faded(lit(liquid, 0.7f), 0.75f)},
                                                                        {0.5f, faded(liquid, 0.35f)},
                                                                        {1, faded(lit(liquid, -0.7f), 0.9f)}}));
            if (!clay) canvas.fill(PaintPath::ellipse({32, 33}, 19, 3), faded(lit(liquid, 0.6f), 0.9f));
        });
        // The gleam comes after the clipped layers, or the shading would dull it.
        canvas.line(PaintPath::parse("M17 42 C17 36 20 32 25 30"), faded({}, 0.85f), 2.6f);
        piece(canvas, PaintPath::round({25, 10, 14, 6}, 2), lit(liquid, clay ? 0.f : -0.25f));
        piece(canvas, PaintPath::round({27, 3, 10, 8}, 2.5f), Color::rgb(0x9c6b3c));
        if (clay) piece(canvas, PaintPath::round({20, 29, 24, 4}, 2), liquid);
    });
}

// A boat-shaped ingot; `count` makes a heap.
void paintIngot(PaintCanvas &canvas, const PaintJob &job) {
    Color metal = job.color("color", "#f5b93a");
    // The ingot is drawn around its own origin, 26 to each side, and placed by the transform: at
    // 1.1 and x 32 it spans 3.4 to 60.6, just within the box.
    auto one = [&](Vec2 at, float size) {
        canvas.moved({size, 0, 0, size, at.x, at.y}, [&] {
            piece(canvas,
                  PaintPath::parse(
                      "M-26 -8 C-24 12 -14 16 0 16 C14 16 24 12 26 -8 C18 -1 10 1 0 1 C-10 1 -18 -1 -26 -8 Z"),
                  metal);
            // The upper face goes over the hull and shares its corner points at (-26, -8) and (26,
            // -8), so the two meet without a gap.
            piece(canvas,
                  PaintPath::parse("M-26 -8 C-18 -13 -14 -6 -12 -5 C-10 -14 10 -14 12 -5 C14 -6 18 -13 26 -8 C18 0 10 "
                                   "3 0 3 C-10 3 -18 0 -26 -8 Z"),
                  lit(metal, 0.2f));
            canvas.fill(PaintPath::ellipse({-3, -7.5f}, 6, 2.6f), faded({}, 0.6f));
        });
    };
    paintGear(canvas, job, [&] {
        // Any count above 1 gives the same heap of three. The rear two come first so that the
        // larger front one overlaps them.
        if (job.options.number("count", 1) > 1)
            one({21, 25}, 0.62f), one({43, 25}, 0.62f), one({32, 43}, 0.85f);
        else
            one({32, 33}, 1.1f);
    });
}

// A round coin with a square hole; `count` makes a pile.
void paintCoin(PaintCanvas &canvas, const PaintJob &job) {
    Color metal = job.color("color", "#f0b545");
    auto one = [&](Vec2 at, float radius) {
        // A darker disc shifted down by 0.14 of the radius shows below the face as the coin's
        // thickness: 3.5 for a radius of 25.
        piece(canvas, PaintPath::circle(at + Vec2{0, radius * 0.14f}, radius), lit(metal, -0.35f));
        piece(canvas, PaintPath::circle(at, radius), metal);
        canvas.line(PaintPath::circle(at, radius * 0.8f), lit(metal, -0.45f), radius * 0.08f);
        // The same ring in a pale tone, half a unit lower, makes the dark line look like an
        // engraved groove.
        canvas.line(PaintPath::circle(at + Vec2{0, 0.5f}, radius * 0.8f), faded(lit(metal, 0.7f), 0.7f),
                    radius * 0.05f);
        // Half the side of the hole: radius 25 gives 6.75, a square of 13.5. It is painted dark,
        // not cut out, so what lies behind the coin does not show through.
        float hole = radius * 0.27f;
        PaintPath square = PaintPath::rect({at.x - hole, at.y - hole, 2 * hole, 2 * hole});
        canvas.fill(square, Color::rgb(0x3a230e));
        canvas.line(square, lit(metal, 0.4f), radius * 0.08f);
    };
    paintGear(canvas, job, [&] {
        // As with ingots, the number itself does not matter beyond 1; the top coin is drawn last
        // to lie on the other two.
        if (job.options.number("count", 1) > 1)
            one({20, 40}, 15), one({44, 41}, 15), one({32, 26}, 17);
        else
            one({32, 31}, 25);
    });
}

// A plaque of command with a word on it. Options: text, color.
void paintToken(PaintCanvas &canvas, const PaintJob &job) {
    Color color = job.color("color", "wine");
    paintGear(canvas, job, [&] {
        // The gold plate is larger than the field laid on it, and what remains uncovered forms the
        // rim.
        piece(canvas, bothSides("M32 3 C36 7 42 6 46 9 L47 14 C50 18 50 24 48 28 L46 56 L32 62"), Color::rgb(0xd8a548));
        PaintPath field = bothSides("M32 11 C36 13 40 13 42 15 C45 19 45 24 43 28 L41.5 52 L32 56");
        piece(canvas, field, color);
        TextLook look{.font = job.options.theme().font("title"), .size = 20};
        look.top = Color::rgb(0xfff0c0), look.bottom = Color::rgb(0xe8b050);
        // The outline is a dark tone of the field's own colour, so the word stays readable on
        // whatever colour is chosen.
        look.outline = lit(color, -0.7f), look.outlineWidth = 1.2f;
        // A job without text still gets a character, so the plaque is not left blank.
        canvas.text(job.text.empty() ? "令" : job.text, {32, 34}, look);
    });
}

void paintChest(PaintCanvas &canvas, const PaintJob &job) {
    Color color = job.color("color", "amber"), metal = job.color("metal", "gold");
    paintGear(canvas, job, [&] {
        piece(canvas, PaintPath::round({7, 30, 50, 28}, 3), color);
        // The lid reaches down to 32 while the box starts at 30; the metal strip added later, from
        // 29 to 34, hides this overlap.
        piece(canvas, PaintPath::parse("M7 32 L7 24 C7 12 16 8 24 8 L40 8 C48 8 57 12 57 24 L57 32 Z"),
              lit(color, 0.12f));
        // Bands 7 wide at 12 and 45 cover 12 to 19 and 45 to 52, mirrored about x 32. The lid's
        // part is written once near x 0 and shifted.
        for (float x : {12.f, 45.f}) {
            piece(canvas, PaintPath::rect({x, 30, 7, 28}), metal);
            piece(canvas, PaintPath::parse("M0 31 L0 12 C2 10 5 9 7 8.5 L7 31 Z").transformed({1, 0, 0, 1, x, 0}),
                  metal);
        }
        piece(canvas, PaintPath::rect({6, 29, 52, 5}), metal);
        // The lock follows the strip because it sits across it, and the keyhole goes on top of the
        // lock.
        piece(canvas, PaintPath::round({25, 26, 14, 16}, 3), lit(metal, 0.2f));
        canvas.fill(PaintPath::circle({32, 32.5f}, 2.4f), Color::rgb(0x2a180a));
        canvas.fill(PaintPath::polygon({{32, 32}, {34, 38.5f}, {30, 38.5f}}), Color::rgb(0x2a180a));
    });
}

// A lump of rock out of which crystals grow.
void paintOre(PaintCanvas &canvas, const PaintJob &job) {
    // Only the jewel colour is used, so grade, "color" and "jewel" change the crystals, while the
    // rock has its own option "stone".
    GearColors colors = gearColors(job);
    Color stone = job.color("stone", "#7a7268");
    paintGear(canvas, job, [&] {
        // The upright middle crystal is the largest and comes last, in front of the two that lean
        // outward.
        for (auto [x, turn, size] : {std::tuple{23.f, -24.f, 0.85f}, {43.f, 22.f, 0.9f}, {33.f, 0.f, 1.2f}}) {
            // Each crystal is turned about its own origin near the foot, which then lands at y 44,
            // so all three spring from one level.
            canvas.moved(Affine{size, 0, 0, size, x, 44} * turnedAbout({0, 0}, turn), [&, color = colors.jewel] {
                PaintPath whole = PaintPath::polygon({{0, -30}, {7, -20}, {7, 4}, {-7, 4}, {-7, -20}});
                canvas.line(whole, lit(color, -0.75f), 2.2f);
                canvas.fill(whole, Shade::down(whole.bounds(), lit(color, 0.55f), color));
                // A dark right facet and, below, a bright upper left one turn the flat outline
                // into a cut stone lit from the left.
                canvas.fill(PaintPath::polygon({{0, -30}, {7, -20}, {7, 4}, {2, 4}, {2, -18}}),
                            faded(lit(color, -0.6f), 0.65f));
                canvas.fill(PaintPath::polygon({{0, -30}, {-7, -20}, {-4, -18}}), faded({}, 0.7f));
            });
        }
        // The rock must follow the crystals to bury their feet: the tallest ends at 44 + 4 * 1.2 =
        // 48.8, well below the rock's upper edge.
        piece(canvas,
              PaintPath::polygon(
                  {{6, 50}, {14, 39}, {24, 43}, {34, 37}, {46, 42}, {56, 40}, {60, 52}, {52, 60}, {14, 60}}),
              stone);
        canvas.line(PaintPath::parse("M14 40 L22 50 L18 59 M34 38 L38 48 L50 52 M38 48 L34 59"), lit(stone, -0.5f),
                    1.1f);
    });
}

namespace {

// Writes the job's text as it is, without the fallback character that the token has. Called inside
// a turned block, it tilts together with the object.
void brushed(PaintCanvas &canvas, const PaintJob &job, Vec2 center, float size, Color color) {
    TextLook look{.font = job.options.theme().font("title"), .size = size, .top = color, .bottom = lit(color, -0.2f)};
    canvas.text(job.text, center, look);
}

}  // namespace

// A slip of yellow paper with a spell on it.
void paintTalisman(PaintCanvas &canvas, const PaintJob &job) {
    Color paper = job.color("color", "#f0c75a"), ink = job.color("ink", "#b3231a");
    paintGear(canvas, job, [&] {
        canvas.moved(turnedAbout({32, 32}, 9), [&] {
            piece(canvas, PaintPath::parse("M18 2 L46 2 C45 20 47 40 46 61 C37 63 27 60 18 62 C19 42 17 22 18 2 Z"),
                  paper, 0.7f);
            canvas.line(PaintPath::rect({21.5f, 5.5f, 21, 53}), faded(ink, 0.75f), 1.2f);
            // These flourishes keep to y 9 to 23 and 47 to 56, which leaves the middle free for
            // the text of size 19 centred at 36.
            canvas.line(
                PaintPath::parse("M26 12 L38 12 M32 9 L32 18 M25 18 C32 14 39 22 32 23 M26 52 C30 47 34 56 38 50"), ink,
                1.8f);
            brushed(canvas, job, {32, 36}, 19, ink);
        });
    });
}

// A book bound with thread.
void paintBook(PaintCanvas &canvas, const PaintJob &job) {
    Color cover = job.color("color", "azure");
    paintGear(canvas, job, [&] {
        canvas.moved(turnedAbout({32, 32}, -8), [&] {
            // The page block is set 4 right and 4 down from the cover, so its edge shows from x 51
            // to 56; the two thin lines at 52 and 54 fall in that strip as leaves.
            piece(canvas, PaintPath::round({13, 9, 43, 52}, 2), Color::rgb(0xe9dcbc));
            for (float x : {52.f, 54.f})
                canvas.line(PaintPath().moveTo({x, 11}).lineTo({x, 59}), Color::rgb(0xa8946a), 0.8f);
            piece(canvas, PaintPath::round({9, 5, 42, 53}, 2), lit(cover, -0.1f), 0.7f);
            canvas.line(PaintPath().moveTo({16, 6}).lineTo({16, 57}), faded(Color::rgb(0xfff3d6), 0.9f), 1.3f);
            // Short stitches from the spine to the long thread at x 16.
            for (float y : {12.f, 24.f, 39.f, 51.f})
                canvas.line(PaintPath().moveTo({9.5f, y}).lineTo({16, y}), faded(Color::rgb(0xfff3d6), 0.9f), 1.3f);
            // size() counts bytes, and a Chinese character takes three in UTF-8: one character
            // gets the short label, two or more the long one. A Latin word gets the long one from
            // four letters on.
            piece(canvas, PaintPath::rect({24, 11, 19, job.text.size() > 3 ? 40.f : 24.f}), Color::rgb(0xf3e6c4), 0.4f);
            brushed(canvas, job, {33.5f, 23}, 16, Color::rgb(0x3a1c10));
        });
    });
}

// A rolled letter with a ribbon.
void paintScroll(PaintCanvas &canvas, const PaintJob &job) {
    Color ribbon = job.color("color", "red");
    paintGear(canvas, job, [&] {
        canvas.moved(turnedAbout({32, 32}, -14), [&] {
            piece(canvas, PaintPath::rect({10, 14, 44, 36}), Color::rgb(0xeed9a6), 0.45f);
            // The shadow starts at 17, exactly where the upper roll ends (7 + 10).
            canvas.fill(PaintPath::rect({10, 17, 44, 5}), faded(Color::rgb(0x6b4a1e), 0.35f));
            for (float y : {7.f, 46.f}) {
                // The rod is 58 long and the roll over it 48, so 5 stick out at each end. Being 7
                // high and 1.5 lower, it sits centred in the roll's 10.
                piece(canvas, PaintPath::round({3, y + 1.5f, 58, 7}, 3), Color::rgb(0x7c4a24));
                piece(canvas, PaintPath::round({8, y, 48, 10}, 4), Color::rgb(0xe3c88e));
                // A second coat on the same shape, light above and dark below, makes the flat bar
                // look like a cylinder.
                canvas.fill(PaintPath::round({8, y, 48, 10}, 4),
                            Shade::down({8, y, 48, 10},
                                        {{0, faded({}, 0.5f)}, {0.35f, faded({}, 0)}, {1, faded({60, 30, 0}, 0.55f)}}));
            }
            piece(canvas, PaintPath::circle({32, 32}, 10.5f), ribbon);
            brushed(canvas, job, {32, 32}, 14, Color::rgb(0xfff0cf));
        });
    });
}

// A shining ball: a pill, a pearl, a spirit stone.
void paintPearl(PaintCanvas &canvas, const PaintJob &job) {
    Color color = job.color("color", "jade");
    paintGear(canvas, job, [&] {
        // The ground shadow comes first so that the ball, which reaches down to 54, covers its
        // upper part.
        canvas.fill(PaintPath::ellipse({32, 55}, 19, 5), faded({0, 0, 0}, 0.35f));
        PaintPath ball = PaintPath::circle({32, 32}, 22);
        canvas.line(ball, lit(color, -0.75f), 2.4f);
        // The darkest stop lies at 0.75, not at the end: the rim grows lighter again, like light
        // thrown back from below.
        canvas.fill(
            ball,
            Shade::around(
                {25, 22}, 36,
                {{0, lit(color, 0.8f)}, {0.3f, lit(color, 0.1f)}, {0.75f, lit(color, -0.5f)}, {1, lit(color, -0.1f)}}));
        // The veins begin and end outside the ball, whose edge is at x 10 and 54, so without the
        // clip they would stick out.
        canvas.clipped(ball, [&] {
            canvas.line(PaintPath::parse("M8 40 C18 26 28 48 40 36 C46 30 52 32 58 24"),
                        faded(lit(color, 0.65f), 0.65f), 3);
            canvas.line(PaintPath::parse("M14 50 C24 40 34 56 52 42"), faded(lit(color, 0.65f), 0.4f), 2);
        });
        canvas.fill(PaintPath::ellipse({24, 21}, 6.5f, 4.5f), faded({}, 0.85f));
        brushed(canvas, job, {32, 34}, 20, Color::rgb(0xfff6dc));
    });
}

// A bag tied with a cord.
void paintPouch(PaintCanvas &canvas, const PaintJob &job) {
    Color cloth = job.color("color", "amber");
    paintGear(canvas, job, [&] {
        piece(canvas, bothSides("M32 6 L38 9 L45 5 C46 12 42 17 40 20 L32 21"), lit(cloth, 0.1f));
        piece(canvas, bothSides("M32 20 L40 20 C52 28 59 40 57 51 C55 60 45 61 32 61"), cloth);
        canvas.line(PaintPath::parse("M14 50 C15 40 20 32 27 26 M50 52 C50 42 45 32 38 26"),
                    faded(lit(cloth, -0.6f), 0.6f), 1.5f);
        // The cord covers the seam where the ruffle ends at 21 and the bag begins at 20, so it has
        // to follow both.
        piece(canvas, PaintPath::round({21, 17, 22, 5.5f}, 2.5f), Color::rgb(0xe0b04e));
        piece(canvas, PaintPath::circle({32, 41}, 10), Color::rgb(0xe0b04e));
        // Radius 7.5 on top of 10 leaves a gold ring of 2.5 around the text.
        piece(canvas, PaintPath::circle({32, 41}, 7.5f), lit(cloth, -0.25f));
        brushed(canvas, job, {32, 41}, 11, Color::rgb(0xfff0cf));
    });
}

void paintKey(PaintCanvas &canvas, const PaintJob &job) {
    Color metal = job.color("color", "gold");
    paintGear(canvas, job, [&] {
        canvas.moved(turnedAbout({32, 32}, 42), [&] {
            piece(canvas,
                  PaintPath::parse("M29 22 L35 22 L35 62 L46 62 L46 56 L41 56 L41 52 L46 52 L46 46 L35 46 Z")
                      .add(PaintPath::parse("M29 22 L29 66 L35 66 L35 22 Z")),
                  metal);
            PaintPath bow = PaintPath::circle({32, 11}, 11.5f);
            // The ring is stroked, not filled, so its middle stays open. The dark stroke of 8.4
            // under the metal one of 6 shows 1.2 on both edges, which piece could not do for the
            // inner one.
            canvas.line(bow, lit(metal, -0.78f), 8.4f);
            canvas.line(bow, Shade({20, 0}, {44, 22}, {{0, lit(metal, 0.6f)}, {0.5f, metal}, {1, lit(metal, -0.45f)}}),
                        6);
            // The collar goes on after bow and shaft because it hides their joint.
            piece(canvas, PaintPath::round({25, 23, 14, 5}, 2), metal);
            jewel(canvas, {32, 11}, 4, job.color("jewel", "red"));
        });
    });
}

}  // namespace engine
