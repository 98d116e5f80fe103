// What stands about in streets, camps, caves and halls, in clay.
#include <unordered_map>

#include "engine/paint/PaintClay.h"
#include "engine/paint/PaintLight.h"

namespace engine {

namespace {

// Builds small models of street, camp, cave and hall furnishings out of clay primitives and has
// them drawn on a canvas. The job's form picks a builder from a table; the builder fills one
// ClayModel with balls, limbs, boxes, lofts and sheets, and the finished model goes to drawClay in
// one piece. A Thing carries what the builders share: the model, the job, two colours, the kind
// and the state of the random draws. Builders stand their things on y = 0 around the origin, with
// the front towards +z, so much of the fine detail sits on that side. Because the seed comes from
// the job's step, the order and number of draws in a builder decide how its result looks.
const Color WOOD = Color::rgb(0x9a6a40), DARK_WOOD = Color::rgb(0x5e3d26), IRON = Color::rgb(0x5a5e6a),
            GOLD = Color::rgb(0xe0b04a), RED = Color::rgb(0xc43a28), PALE = Color::rgb(0xf2e6cc),
            ROPE = Color::rgb(0xc8a468);

// One object under construction. It holds references to the model and the job, so it must not
// outlive either. paintThing fills it by position, so the order of the fields matters.
struct Thing {
    ClayModel &m;
    const PaintJob &job;
    Color color, second;
    // Chooses the variant inside a builder. Some builders test it for non-zero, some compare it
    // with certain values and some calculate with it, so a new kind must be checked against the
    // builder it is meant for.
    int kind;  // of its kinds, from 0
    // State of the draws, changed by roll. Two things with the same seed and the same sequence of
    // calls get the same numbers.
    uint32_t seed;

    // Moves the seed on before drawing, so that successive calls hand chance a different number;
    // the unsigned addition simply wraps round. An extra call anywhere in a builder shifts the
    // draws that follow it and so changes the rest of that thing.
    float roll() { return chance(seed += 0x9e3779b9u); }
    // Stretches one draw over the range from low to high, at the price of one step of the seed.
    float between(float low, float high) { return low + (high - low) * roll(); }
    // An upright limb from the ground, 6 percent thinner at its top so that it does not look like
    // a pipe.
    void post(float x, float z, float tall, float thick, Color c) {
        m.limb({x, 0, z}, {x, tall, z}, thick, thick * 0.94f, {c});
    }
    // The foot is the centre of the underside. A top of 0 means the same radius above as below;
    // any positive value makes the drum taper or flare.
    void drum(Vec3 foot, float radius, float tall, const Clay &clay,
              float top = 0) {  // an upright cylinder, closed above
        // A stump passes radius 15 and top 12.6, so r becomes 12.6 and the sides lean inwards.
        float r = top > 0 ? top : radius;
        // Rings run from top to bottom. The first two share a height, and the tiny first one
        // closes the lid; the third, 0.8 lower and slightly wider, gives the edge a small bevel.
        // No ring closes the underside, which rests on something.
        m.loft({{foot + Vec3{0, tall, 0}, 0.3f, 0.3f},
                {foot + Vec3{0, tall, 0}, r * 0.98f, r * 0.98f},
                {foot + Vec3{0, tall - 0.8f, 0}, r, r},
                {foot, radius, radius}},
               clay, 18);
    }
    // Rock: a ball whose surface is pushed in and out, with flat sides.
    void rock(Vec3 center, Vec3 radii, Color c, float edge = 0.22f) {
        // Six rows of nine points make 54 draws for a rock, including those at the two poles.
        constexpr int SIDES = 9, ROWS = 6;
        std::vector<Vec3> points;
        for (int row = 0; row < ROWS; ++row)
            for (int i = 0; i < SIDES; ++i) {
                // Odd rows are turned by half a step, so corners lie between those of the row
                // above. The angle b runs from 0 at the top pole to half a turn at the bottom one,
                // in five equal steps.
                float a = TURN * (float(i) + (row % 2 ? 0.5f : 0)) / SIDES, b = TURN / 2 * float(row) / (ROWS - 1);
                // Pushes a point out or in by at most the share in edge: with 0.22 the factor lies
                // between 0.78 and 1.22 for draws from 0 to 1. The condition counts as 0 on the
                // first and last row, so the nine points of a pole stay together and leave no
                // hole.
                float far = 1 + (roll() - 0.5f) * 2 * edge * (row > 0 && row < ROWS - 1);
                points.push_back(center + Vec3{std::cos(a) * std::sin(b) * radii.x * far, std::cos(b) * radii.y * far,
                                               std::sin(a) * std::sin(b) * radii.z * far});
            }
        // Rows hold nine points without repeating the first, so the sheet has to be closed around.
        m.sheet(points, SIDES, true, {c}, true);
    }
};

// --- towns

void barrel(Thing &t) {
    // One barrel, scaled as a whole by size. The rings start at the lid's middle, dip to 33 and
    // rise to 35 at the rim, so the rim stands above the lid; the widest part, 14, lies between
    // heights 10 and 26.
    auto one = [&](float x, float z, float size) {
        t.m.loft({{{x, 34 * size, z}, 0.3f, 0.3f},
                  {{x, 33 * size, z}, 11 * size, 11 * size},
                  {{x, 35 * size, z}, 12 * size, 12 * size},
                  {{x, 26 * size, z}, 14 * size, 14 * size},
                  {{x, 10 * size, z}, 14 * size, 14 * size},
                  {{x, 0, z}, 12 * size, 12 * size}},
                 {t.color}, 20);
        // Iron hoops 3.6 high. Their radius of 14.6 is larger than the belly's 14, so they stand
        // out from the wood instead of vanishing inside it.
        for (float y : {6.f, 18.f, 30.f})
            t.m.loft({{{x, (y + 1.8f) * size, z}, 14.6f * size, 14.6f * size},
                      {{x, (y - 1.8f) * size, z}, 14.6f * size, 14.6f * size}},
                     {IRON, 0.6f}, 20);
    };
    // Kind 0 is a single barrel in the middle. For other kinds it moves to the left to make room
    // for a smaller one in front on the right.
    one(t.kind ? -9.f : 0.f, 0, 1);
    if (t.kind) one(12, 7, 0.82f);
}

// The foot is the middle of the underside. Boxes are placed by their centre and given full sizes,
// hence the half size added to the height.
void crate(Thing &t, Vec3 foot, float size) {
    t.m.box(foot + Vec3{0, size / 2, 0}, {size, size, size}, {t.color});
    // Two upright and two level battens on the front face. For size 25 their centres lie 11 from
    // the middle, and being 4 wide they reach 13, half a unit beyond the edge at 12.5.
    for (float side : {-0.5f, 0.5f}) {
        t.m.box(foot + Vec3{side * (size - 3), size / 2, size / 2 + 0.5f}, {4, size, 2}, {lit(t.color, 0.16f)});
        // Level battens lie 0.3 further forward than the uprights, so that the crossing faces do
        // not share a plane.
        t.m.box(foot + Vec3{0, size / 2 + side * (size - 3), size / 2 + 0.8f}, {size, 4, 2}, {lit(t.color, 0.2f)});
    }
    // A diagonal brace from low on the left to high on the right, ending inside the frame of
    // battens.
    t.m.limb(foot + Vec3{-size * 0.36f, size * 0.14f, size / 2 + 1},
             foot + Vec3{size * 0.36f, size * 0.86f, size / 2 + 1}, 1.7f, 1.7f, {lit(t.color, 0.1f)});
}

void crates(Thing &t) {
    crate(t, {-8, 0, -3}, 25), crate(t, {13, 0, 5}, 19);
    // The height 25 is the size of the first crate, on which this one stands; change both
    // together.
    if (t.kind) crate(t, {-5, 25, -3}, 18);
    // Kind 2 also gets a rope-coloured bundle on the smaller crate. Its centre at 23 less its
    // radius of 7 gives 16, so it sinks 3 into the crate's top at 19 and seems to weigh on it.
    if (t.kind == 2) t.m.ball({13, 23, 5}, {8, 7, 7}, {ROPE}), t.m.ball({13, 30, 5}, {3, 3, 3}, {lit(ROPE, -0.2f)});
}

// Here at is the middle of the foot and s scales the whole jar, so that the stall can use the same
// shape at 0.4 for its goods.
void jar(Thing &t, Vec3 at, float s, Color c) {
    t.m.loft({{at + Vec3{0, 25 * s, 0}, 5 * s, 5 * s},
              {at + Vec3{0, 22 * s, 0}, 4.4f * s, 4.4f * s},
              {at + Vec3{0, 17 * s, 0}, 9.4f * s, 9.4f * s},
              {at + Vec3{0, 9 * s, 0}, 10 * s, 10 * s},
              {at, 5.6f * s, 5.6f * s}},
             {c, 0.5f}, 18);
    // The loft begins with an open mouth of radius 5, and this ball of radius 5.6 closes it.
    t.m.ball(at + Vec3{0, 25 * s, 0}, {5.6f * s, 3.2f * s, 5.6f * s}, {RED});
}

void jars(Thing &t) {
    jar(t, {-11, 0, 0}, 1, t.color), jar(t, {11, 0, -3}, 1.12f, lit(t.color, -0.15f)),
        jar(t, {2, 0, 9}, 0.74f, t.second);
}

// A wheel upright in the x-y plane, facing the front, with at as its hub.
void wheel(Thing &t, Vec3 at, float r) {
    // Sixteen straight pieces make the rim; the even ones also add a spoke, which gives eight.
    for (int i = 0; i < 16; ++i) {
        float a = TURN * float(i) / 16, b = TURN * float(i + 1) / 16;
        t.m.limb(at + Vec3{std::cos(a) * r, std::sin(a) * r, 0}, at + Vec3{std::cos(b) * r, std::sin(b) * r, 0}, 2, 2,
                 {DARK_WOOD});
        if (i % 2 == 0) t.m.limb(at, at + Vec3{std::cos(a) * r, std::sin(a) * r, 0}, 1.1f, 1.1f, {WOOD});
    }
    t.m.ball(at + Vec3{0, 0, 1}, {3, 3, 3}, {IRON, 0.5f});
}

// The bed reaches from y 18 to 22, and the side boards start a little below its top so that no gap
// shows. Stakes and the wheel are built at the front alone.
void cart(Thing &t) {
    t.m.box({0, 20, 0}, {66, 4, 30}, {t.color});
    t.m.box({0, 27, 15}, {66, 11, 2.4f}, {lit(t.color, 0.08f)}), t.m.box({0, 27, -15}, {66, 11, 2.4f}, {t.color});
    for (float x : {-30.f, -10.f, 10.f, 30.f}) t.m.limb({x, 18, 16.5f}, {x, 35, 16.5f}, 1.5f, 1.5f, {DARK_WOOD});
    t.m.limb({33, 20, 8}, {56, 12, 8}, 1.8f, 1.6f, {WOOD}), t.m.limb({33, 20, -8}, {56, 12, -8}, 1.8f, 1.6f, {WOOD});
    for (int i = 0; i < 9; ++i) {
        // Five goods lie in the front row at z 6, from x -24 to 24, and the other four behind at z
        // -5, from -24 to 12.
        float x = -24 + float(i % 5) * 12, z = i > 4 ? -5.f : 6.f;
        if (t.kind)
            t.m.ball({x, 33, z}, {7.5f, 6, 7}, {lit(ROPE, t.roll() * 0.2f - 0.1f)});
        else
            t.m.ball({x + t.between(-2, 2), 32, z}, {5.6f, 5.2f, 5.6f},
                     {i % 2 ? Color::rgb(0xf08a2c) : Color::rgb(0xd8402c), 0.3f});
    }
    // Hub height and radius are both 14, so that the rim comes down to the ground.
    wheel(t, {-12, 14, 19}, 14);
}

void stall(Thing &t) {
    // The back posts are 84 high and the front ones 66, to follow the slope of the awning: its
    // cloth is near 85 above the back posts and near 68 above the front ones.
    for (float x : {-66.f, 66.f}) t.post(x, -14, 84, 2.6f, WOOD), t.post(x, 15, 66, 2.6f, WOOD);
    t.m.box({0, 13, 2}, {126, 26, 26}, {lit(WOOD, -0.1f)}), t.m.box({0, 27, 2}, {134, 3.4f, 32}, {lit(WOOD, 0.18f)});
    for (int i = 0; i < 7; ++i)
        t.m.box({-54 + float(i) * 18, 13, 15.6f}, {15, 21, 1.4f}, {lit(WOOD, i % 2 ? 0.02f : 0.1f)});
    constexpr int STRIPES = 9;  // the awning
    for (int i = 0; i < STRIPES; ++i) {
        // Nine stripes share a width of 148, about 16.4 for each, and a stripe starts where the
        // one before it ends.
        float a = -74 + 148.f * float(i) / STRIPES, b = a + 148.f / STRIPES;
        Clay cloth{i % 2 ? PALE : t.color};
        std::vector<Vec3> points;
        for (int row = 0; row <= 5; ++row)
            for (int k = 0; k <= 4; ++k) {
                // Five points across the stripe; down goes from 0 at the back edge to 1 at the
                // front edge.
                float x = a + (b - a) * float(k) / 4, down = float(row) / 5;
                // The last row hangs down as a scallop: 5 lower at the stripe's edges and 9 in its
                // middle, so the front edge at 64 becomes 59 and 55. The separate sine over down
                // lets the cloth sag by 3 halfway.
                bool hem = row == 5;
                points.push_back({x,
                                  88 - down * 24 - std::sin(down * TURN / 2) * 3 -
                                      (hem ? 5 + 4 * std::sin(float(k) / 4 * TURN / 2) : 0),
                                  -18 + down * 44});
            }
        // A sheet for each stripe, because a sheet takes one clay. The 5 is the number of points
        // in a row and must match the loop over k.
        t.m.sheet(points, 5, false, cloth);
    }
    // One line of three colours for each of five sorts of goods.
    const Color goods[5][3] = {{Color::rgb(0xe8502c), Color::rgb(0xf0a02c), Color::rgb(0x8ac04a)},
                               {Color::rgb(0x4a8ad0), Color::rgb(0xd04a8a), Color::rgb(0xe8d8a8)},
                               {Color::rgb(0xe8d090), Color::rgb(0xc88a4a), Color::rgb(0xf4ecd8)},
                               {Color::rgb(0x8a5ad0), Color::rgb(0x4ac0a8), Color::rgb(0xf0c84a)},
                               {Color::rgb(0xb8c4d0), Color::rgb(0x8890a0), Color::rgb(0xd8a040)}};
    for (int i = 0; i < 27; ++i) {
        // Three rows of nine pieces, 14 apart across the counter and 8 apart in depth.
        float x = -56 + float(i % 9) * 14, z = -4 + float(i / 9) * 8;
        // The remainder keeps the line inside the table for kinds of 5 and more. Along a row the
        // colour changes after three pieces: columns 0 to 2 take the first, 3 to 5 the second, 6
        // to 8 the third.
        Color c = goods[t.kind % 5][i % 9 / 3];
        // Shapes go by the kind itself: rolls for 1, jars for 3, slanting pointed pieces for 4 and
        // round goods for the rest. The heights fit the counter, whose top is at 28.7, so the
        // pieces sink in slightly rather than float.
        if (t.kind == 1)
            t.m.limb({x - 4, 32, z}, {x + 4, 32, z}, 3.4f, 3.4f, {c});
        else if (t.kind == 3)
            jar(t, {x, 28, z}, 0.4f, c);
        else if (t.kind == 4)
            t.m.limb({x, 29, z}, {x + 3, 40, z - 3}, 1.4f, 0.5f, {c, 0.9f});
        else
            t.m.ball({x, 32, z}, {4.6f, 4.2f, 4.6f}, {c, 0.3f});
    }
}

void well(Thing &t) {
    for (int row = 0; row < 3; ++row)
        for (int i = 0; i < 14; ++i) {
            // The middle row is turned by half a stone, so that joints do not stand above each
            // other.
            float a = TURN * (float(i) + (row % 2 ? 0.5f : 0)) / 14;
            t.m.ball({std::cos(a) * 23, 5 + float(row) * 8.5f, std::sin(a) * 23}, {6.6f, 5, 5},
                     {lit(t.color, t.roll() * 0.24f - 0.12f)});
        }
    // A water disc at height 17: two rings at the same height, a tiny one to close the middle and
    // one of radius 20 that ends within the stones.
    t.m.loft({{{0, 17, 0}, 0.5f, 0.5f}, {{0, 17, 0}, 20, 20}}, {Color::rgb(0x2a4a6a), 0.6f}, 18);
    t.post(-27, 0, 74, 2.8f, WOOD), t.post(27, 0, 74, 2.8f, WOOD);
    t.m.limb({-27, 56, 0}, {27, 56, 0}, 3, 3, {DARK_WOOD}), t.m.limb({4, 56, 0}, {4, 38, 0}, 0.7f, 0.7f, {ROPE});
    // The bucket's foot at 28 plus its height of 10 gives 38, exactly where the rope ends. It is
    // wider above than below.
    t.drum({4, 28, 0}, 5.6f, 10, {lit(WOOD, 0.12f)}, 6.6f);
    // Two roof slopes share the ridge at height 86 and come down to 70 on either side; the limb
    // after them covers the seam.
    for (float side : {-1.f, 1.f})
        t.m.sheet({{-38, 86, 0}, {38, 86, 0}, {-40, 70, side * 22}, {40, 70, side * 22}}, 2, false,
                  {Color::rgb(0x4f7a8c)});
    t.m.limb({-39, 87, 0}, {39, 87, 0}, 2.6f, 2.6f, {Color::rgb(0x35586a)});
}

void fountain(Thing &t) {
    // A basin from its underside y, outer radius r and height. The rings go from the inside over
    // the rim and down the outside, so the rim has a thickness of 7.
    auto basin = [&](float y, float r, float tall) {
        t.m.loft({{{0, y + tall - 3, 0}, r - 9, r - 9},
                  {{0, y + tall, 0}, r - 7, r - 7},
                  {{0, y + tall, 0}, r, r},
                  {{0, y + tall * 0.6f, 0}, r - 2, r - 2},
                  {{0, y, 0}, r + 1, r + 1}},
                 {t.color}, 28);
        // Water lies 4 below the rim, as a disc that reaches under the inner lip. For the lower
        // basin that is height 15 and radius 76, for the upper one 49 and 28.
        t.m.loft({{{0, y + tall - 4, 0}, 0.5f, 0.5f}, {{0, y + tall - 4, 0}, r - 8, r - 8}},
                 {Color::rgb(0x58b4dc), 0.5f, 0.3f}, 28);
    };
    basin(0, 84, 19);
    t.m.limb({0, 10, 0}, {0, 46, 0}, 9, 7, {t.color});
    basin(42, 36, 11);
    t.m.limb({0, 50, 0}, {0, 72, 0}, 6, 5, {t.color});
    // A dragon's coils hold a pearl.
    Vec3 before{10, 52, 6};
    // Twenty-two short limbs climb from about 54 to 103 in a little over two turns, while the
    // radius shrinks from 10.8 to 6.2.
    for (int i = 1; i <= 22; ++i) {
        float a = float(i) * 0.62f, r = 11.f - float(i) * 0.22f;
        Vec3 at{std::cos(a) * r, 52 + float(i) * 2.3f, std::sin(a) * r};
        t.m.limb(before, at, 4.2f, 4.2f, {Color::rgb(0x4aa08a), 0.5f});
        // The scale uses the new point, and before moves on last, so that the next limb starts
        // where this one ended. After the loop before is the end of the neck, and the head, horns
        // and eyes are placed from it.
        t.m.leaf(at, at + Vec3{std::cos(a) * 6, 4, std::sin(a) * 6}, 4, {0, 1, 0}, {GOLD, 0.7f}), before = at;
    }
    t.m.ball(before + Vec3{0, 3, 4}, {7, 6, 8}, {Color::rgb(0x4aa08a), 0.5f});
    for (float side : {-1.f, 1.f})
        t.m.limb(before + Vec3{side * 3, 7, 2}, before + Vec3{side * 9, 16, -3}, 1.6f, 0.6f, {GOLD, 0.8f}),
            t.m.ball(before + Vec3{side * 3.4f, 5, 10}, {1.5f, 1.9f, 1}, {Color::rgb(0x201418)});
    t.m.ball({0, 122, 0}, {8, 8, 8}, {Color::rgb(0xffe9a0), 0.9f, 0.6f});
    // Twelve jets in two pieces, the second steeper. They start inside the upper rim at height 50
    // and radius 33 and end at height 16 and radius 43, just above the lower water at 15.
    for (int i = 0; i < 12; ++i) {  // falling water
        float a = TURN * float(i) / 12;
        Vec3 from{std::cos(a) * 33, 50, std::sin(a) * 33};
        t.m.limb(from, from + Vec3{std::cos(a) * 7, -12, std::sin(a) * 7}, 1.2f, 1.5f,
                 {Color::rgb(0xc8ecff), 0.6f, 0.6f});
        t.m.limb(from + Vec3{std::cos(a) * 7, -12, std::sin(a) * 7},
                 from + Vec3{std::cos(a) * 10, -34, std::sin(a) * 10}, 1.5f, 2.2f, {Color::rgb(0xc8ecff), 0.6f, 0.6f});
    }
}

void fence(Thing &t) {
    for (float x : {-46.f, -23.f, 0.f, 23.f, 46.f})
        t.post(x, 0, 27, 2.6f, t.color), t.m.ball({x, 29, 0}, {3, 3, 3}, {lit(t.color, 0.15f)});
    // Rails lie at z 1, slightly before the posts' centre line, and run 2 beyond the outer posts.
    for (float y : {11.f, 21.f}) t.m.limb({-48, y, 1}, {48, y, 1}, 1.7f, 1.7f, {lit(t.color, 0.1f)});
}

void hedge(Thing &t) {
    for (int i = 0; i < 150; ++i) {
        float x = t.between(-46, 46), y = t.between(3, 25), z = t.between(2, 10);
        // Leaves grow lighter with height: at y 3 the shade starts at -0.17, at y 25 at about
        // +0.2, with up to 0.16 of chance on top.
        t.m.leaf({x, y, z}, {x + t.between(-4, 4), y + t.between(1, 6), z + 3}, 5.4f, {0, 0.4f, 1},
                 {lit(t.color, y / 60 - 0.22f + t.roll() * 0.16f)});
    }
    // A dark core behind the leaves, so that gaps between them show shade and not what lies behind
    // the hedge.
    t.m.box({0, 11, 0}, {94, 23, 14}, {lit(t.color, -0.3f)});
    // The kind stands in the loop's condition: kind 0 gets no blossoms, other kinds get 14 in the
    // second colour.
    for (int i = 0; t.kind && i < 14; ++i)
        t.m.ball({t.between(-44, 44), t.between(8, 26), 13}, {2.6f, 2.6f, 1.6f}, {t.second, 0, 0.3f});
}

void bench(Thing &t) {
    for (float x : {-30.f, 30.f}) t.m.box({x, 8, 0}, {7, 16, 16}, {Color::rgb(0xa8a090)});
    // The plank's place doubles as its shade: z / 60 gives -0.1 at the back, 0 in the middle and
    // +0.1 at the front.
    for (float z : {-6.f, 0.f, 6.f}) t.m.box({0, 18, z}, {80, 3.4f, 5}, {lit(t.color, z / 60)});
}

void haystack(Thing &t) {
    float wide = t.kind ? 30.f : 36.f;
    // The body under the straw. Its centre height and its three radii are used again for the
    // blades below, so both must be changed together.
    t.m.ball({0, 14, 0}, {wide, t.kind ? 36.f : 24.f, 20}, {lit(t.color, -0.12f)});
    for (int i = 0; i < 190; ++i) {
        // Picks a point on the front half of a unit ball: a covers half a turn, where the sine is
        // not negative, and r follows from the height. An up of 0.6 gives r 0.8, and for the tall
        // stack a height of 14 + 0.6 * 36 = 35.6. The root needs draws no greater than 1.
        float a = t.between(0, TURN / 2), up = t.roll(), r = std::sqrt(1 - up * up), tall = t.kind ? 36.f : 24.f;
        Vec3 at{std::cos(a) * r * wide, 14 + up * tall, std::sin(a) * r * 20};
        t.m.leaf(at, at + Vec3{std::cos(a) * 5 + t.between(-3, 3), -9, 4}, 2.6f, {0, 0.3f, 1},
                 {lit(t.color, t.roll() * 0.3f - 0.08f)});
    }
    // The tall stack ends at 14 + 36 = 50, so a pole that starts at 46 is rooted in it.
    if (t.kind) t.m.limb({0, 46, 0}, {0, 60, 0}, 1.8f, 1.4f, {WOOD});
}

void scarecrow(Thing &t) {
    t.post(0, 0, 74, 2.2f, WOOD), t.m.limb({-27, 48, 0}, {27, 48, 0}, 2, 2, {WOOD});
    t.m.loft({{{0, 54, 0}, 7, 6}, {{0, 46, 0}, 11, 7}, {{0, 22, 0}, 14, 9}}, {t.color});
    for (float side : {-1.f, 1.f}) t.m.limb({side * 7, 49, 0}, {side * 23, 47, 0}, 5, 6, {t.color});
    // Straw starts at 23, just above the robe's lower edge at 22, and hangs down to 11, so that it
    // seems to come out from under the cloth.
    for (int i = 0; i < 22; ++i)
        t.m.leaf({t.between(-12, 12), 23, t.between(0, 8)}, {t.between(-15, 15), 11, t.between(2, 10)}, 2.4f, {0, 0, 1},
                 {ROPE});
    t.m.ball({0, 64, 0}, {10, 10, 9}, {lit(ROPE, 0.2f)});
    for (float side : {-1.f, 1.f}) t.m.ball({side * 3.8f, 65, 8.4f}, {1.4f, 1.8f, 1}, {Color::rgb(0x2a1a14)});
    // The hat is a loft from its tip to the brim; it comes down over the head, whose top is at 74.
    t.m.loft({{{0, 90, 0}, 0.4f, 0.4f}, {{0, 73, 0}, 13, 13}, {{0, 69, 0}, 21, 20}}, {lit(ROPE, -0.1f)}, 20);
}

void signpost(Thing &t) {
    t.post(0, 0, 66, 2.8f, WOOD);
    // Kind 0 has two boards, and each further kind adds one. They point right and left in turn, 13
    // lower each time: 56, 43, 30.
    for (int i = 0; i < 2 + t.kind; ++i) {
        float side = i % 2 ? -1.f : 1.f, y = 56 - float(i) * 13;
        // A five-cornered arrow board. Multiplying x by side mirrors it, and the short end reaches
        // 6 past the post so that the board looks nailed on.
        t.m.plate({{-6 * side, y + 5, 3},
                   {19 * side, y + 5, 3},
                   {26 * side, y, 3},
                   {19 * side, y - 5, 3},
                   {-6 * side, y - 5, 3}},
                  {lit(t.color, i * 0.06f)});
        t.m.limb({-2 * side, y, 4}, {15 * side, y, 4}, 0.8f, 0.8f, {DARK_WOOD});
    }
}

void noticeBoard(Thing &t) {
    for (float x : {-34.f, 34.f}) t.post(x, 0, 64, 3, lit(RED, -0.2f));
    t.m.box({0, 40, 0}, {66, 34, 3}, {t.color});
    // Centre, width and height of three sheets of paper. The first entry names std::array so that
    // the bare braces after it can take the same type.
    for (auto [x, y, w, h] : {std::array{-19.f, 41.f, 17.f, 23.f}, {2.f, 44.f, 16.f, 17.f}, {22.f, 40.f, 14.f, 22.f}}) {
        t.m.box({x, y, 2.2f}, {w, h, 0.8f}, {PALE});
        // Lines of writing from 4 below the paper's top down to 3 above its foot. A height of 23
        // gives five lines, at 4, 7.6, 11.2, 14.8 and 18.4.
        for (float line = 4; line < h - 3; line += 3.6f)
            t.m.box({x, y + h / 2 - line, 3}, {w - 5, 1, 0.5f}, {Color::rgb(0x8a7a68)});
    }
    for (float side : {-1.f, 1.f})
        t.m.sheet({{-43, 80, 0}, {43, 80, 0}, {-46, 66, side * 13}, {46, 66, side * 13}}, 2, false,
                  {Color::rgb(0x4f7a8c)});
    t.m.limb({-44, 81, 0}, {44, 81, 0}, 2.4f, 2.4f, {Color::rgb(0x35586a)});
}

void streetLamp(Thing &t) {
    t.m.box({0, 4, 0}, {15, 8, 15}, {Color::rgb(0xa8a090)});
    t.post(0, 0, 66, 2.6f, DARK_WOOD), t.m.limb({-2, 66, 0}, {15, 69, 0}, 2, 1.6f, {DARK_WOOD}),
        t.m.limb({14, 68, 0}, {14, 60, 0}, 0.8f, 0.8f, {GOLD});
    // The numbers after a clay's colour are shine and glow, so this red globe shines little and
    // glows by itself. It reaches from 40 to 60, and the two gold caps sit around those ends.
    t.m.ball({14, 50, 0}, {9, 10, 9}, {Color::rgb(0xf4482c), 0.2f, 0.65f});
    for (float y : {59.5f, 40.5f}) t.drum({14, y - 1.4f, 0}, 4.6f, 2.8f, {GOLD, 0.8f});
    t.m.limb({14, 39, 0}, {14, 30, 0}, 1.3f, 0.8f, {GOLD});
}

void banner(Thing &t) {
    t.m.box({0, 3, 0}, {14, 6, 14}, {Color::rgb(0xa8a090)}), t.post(-8, 0, 104, 2, DARK_WOOD),
        t.m.limb({-10, 99, 0}, {21, 99, 0}, 1.6f, 1.6f, {GOLD, 0.7f});
    std::vector<Vec3> points;
    for (int row = 0; row <= 10; ++row)
        for (int k = 0; k <= 6; ++k) {
            // Here y runs down the cloth and x across it, both from 0 to 1. Sines of them bend the
            // cloth sideways and to the front, so that it seems to hang in a breeze.
            float y = float(row) / 10, x = float(k) / 6;
            // The bottom row is drawn out to a point: nothing is added at the edges and 7 in the
            // middle, so the cloth ends at 39 there and at 32 in the centre.
            points.push_back({-5 + x * 25 + std::sin(y * 5) * 1.6f,
                              97 - y * 58 - (row == 10 ? 7 * (1 - std::abs(x - 0.5f) * 2) : 0),
                              2 + std::sin(y * 7 + x * 3) * 2.4f});
        }
    t.m.sheet(points, 7, false, {t.color});
    // A smaller disc in the banner's colour lies before the gold one and leaves a ring. Both stand
    // at z 6 and more, in front of the deepest fold at 4.4.
    t.m.ball({7.5f, 74, 6}, {8, 8, 1.2f}, {GOLD, 0.7f}), t.m.ball({7.5f, 74, 7}, {5, 5, 1.2f}, {t.color});
    t.m.ball({-8, 107, 0}, {3, 4, 3}, {GOLD, 0.9f});
}

void lion(Thing &t) {
    t.m.box({0, 7, 0}, {38, 14, 28}, {lit(t.color, -0.12f)}), t.m.box({0, 15, 0}, {34, 3, 25}, {t.color});
    t.m.ball({0, 27, -3}, {12, 12, 11}, {t.color}), t.m.ball({0, 36, 2}, {10, 11, 9}, {t.color});
    for (float side : {-1.f, 1.f})
        t.m.limb({side * 7, 33, 6}, {side * 7.5f, 19, 9}, 4, 4, {t.color}),
            t.m.ball({side * 7.5f, 18, 12}, {4.4f, 3, 5}, {t.color});
    t.m.ball({0, 51, 4}, {11.5f, 10.5f, 10}, {t.color});
    for (int i = 0; i < 17; ++i) {  // curls
        // Curls sit on a circle of 12.5, just outside the head's 11.5, and alternate in depth by
        // 1. The whole lion is one colour, so shades alone set off mane, nose and eyes.
        float a = TURN * (float(i) / 17), r = 12.5f;
        t.m.ball({std::cos(a) * r, 52 + std::sin(a) * r * 0.92f, 1 + float(i % 2)}, {4, 4, 4}, {lit(t.color, -0.06f)});
    }
    t.m.ball({0, 47, 13}, {6, 4.4f, 4}, {lit(t.color, 0.06f)}),
        t.m.ball({0, 51, 15.4f}, {3.2f, 2.2f, 2}, {lit(t.color, -0.2f)});
    for (float side : {-1.f, 1.f}) t.m.ball({side * 4.8f, 55, 12}, {2, 2.4f, 1.6f}, {lit(t.color, -0.65f)});
}

void statue(Thing &t) {
    t.m.box({0, 9, 0}, {64, 18, 46}, {lit(t.color, -0.1f)}), t.m.box({0, 20, 0}, {54, 6, 38}, {t.color});
    Color c = t.color;
    t.m.loft({{{0, 82, 0}, 7, 6}, {{0, 74, 0}, 15, 10}, {{0, 52, 0}, 12, 9}, {{0, 23, 0}, 18, 14}},
             {c});  // a robed hero
    t.m.ball({0, 93, 0}, {11, 11, 10}, {c}), t.m.ball({0, 104, -1}, {5, 4, 5}, {c}),
        t.m.ball({0, 97, -3}, {12, 10, 10}, {lit(c, -0.08f)});
    // Both forearms come forward to x 9 and -9 at height 56, where the object chosen below seems
    // to be held.
    for (float side : {-1.f, 1.f}) t.m.limb({side * 14, 74, 0}, {side * 9, 56, 11}, 5, 5, {c});
    // Kind 0 holds an upright bar with a crosspiece, kind 1 has a long staff at its side, and
    // other kinds hold a ball.
    if (t.kind == 0)
        t.m.limb({0, 24, 14}, {0, 66, 13}, 2.6f, 2.6f, {c}), t.m.limb({-8, 58, 14}, {8, 58, 14}, 2.4f, 2.4f, {c});
    else if (t.kind == 1)
        t.m.limb({19, 22, 8}, {19, 112, 4}, 2, 2, {c}), t.m.ball({19, 114, 4}, {5, 6, 5}, {c});
    else
        t.m.ball({0, 60, 15}, {7, 7, 7}, {lit(c, 0.1f)});
}

void censer(Thing &t) {
    // Three legs: two towards the front, at the right and the left, and one straight behind.
    for (float a : {0.6f, 2.54f, 4.71f})
        t.m.limb({std::cos(a) * 15, 18, std::sin(a) * 12}, {std::cos(a) * 20, 0, std::sin(a) * 16}, 4, 3,
                 {t.color, 0.5f});
    t.m.loft(
        {{{0, 39, 0}, 21, 21}, {{0, 42, 0}, 23, 23}, {{0, 40, 0}, 24, 24}, {{0, 30, 0}, 22, 22}, {{0, 16, 0}, 14, 14}},
        {t.color, 0.5f}, 24);
    // The ash has the height and radius of the bowl's innermost ring, 39 and 21, so it closes the
    // bowl without a gap.
    t.m.loft({{{0, 39, 0}, 0.5f, 0.5f}, {{0, 39, 0}, 21, 21}}, {Color::rgb(0x8a8078)}, 20);
    for (float side : {-1.f, 1.f}) t.m.limb({side * 23, 38, 0}, {side * 30, 52, 0}, 2.4f, 2, {t.color, 0.5f});
    for (int i = 0; i < 7; ++i) {
        // Seven sticks, 4 apart, that spread by 15 percent towards the top. Their lengths vary in
        // steps of 3, and the glowing tip has to use the same sum plus 1.
        float x = -12 + float(i) * 4;
        t.m.limb({x, 38, 2}, {x * 1.15f, 58 + float(i % 3) * 3, 2}, 0.9f, 0.8f, {Color::rgb(0xa8402c)}),
            t.m.ball({x * 1.15f, 59 + float(i % 3) * 3, 2}, {1.3f, 1.3f, 1.3f}, {Color::rgb(0xffc04a), 0, 1});
    }
}

void flowerPot(Thing &t) {
    t.m.loft({{{0, 17, 0}, 11, 11}, {{0, 19, 0}, 13, 13}, {{0, 15, 0}, 13, 13}, {{0, 0, 0}, 9, 9}},
             {Color::rgb(0x4a7aa8), 0.6f}, 18);
    t.m.loft({{{0, 17, 0}, 0.4f, 0.4f}, {{0, 17, 0}, 12, 12}}, {Color::rgb(0x5a3a28)}, 16);
    for (int i = 0; i < 46; ++i) {
        float a = t.roll() * TURN, r = t.roll();
        // The leaves form a dome: a draw lifts a leaf by up to 18 in the middle, where r is 0, but
        // by no more than 3 at the edge, where r is 1.
        Vec3 at{std::cos(a) * r * 10, 20 + t.roll() * 15 * (1.2f - r), std::sin(a) * r * 10};
        t.m.leaf(at, at + Vec3{std::cos(a) * 7, t.between(1, 6), std::sin(a) * 5 + 2}, 5, {0, 0.6f, 1},
                 {lit(Color::rgb(0x5a9a3c), t.roll() * 0.3f - 0.15f)});
    }
    for (int i = 0; i < 9; ++i) {
        // Of nine flowers, every third stands near the middle at radius 4 and the others at 9. The
        // five petals are 1.257 apart, a fifth of a turn.
        float a = float(i) / 9 * TURN, r = i % 3 ? 9.f : 4.f;
        Vec3 at{std::cos(a) * r, 33 + float(i % 2) * 5, 6 + std::sin(a) * r * 0.7f};
        for (int petal = 0; petal < 5; ++petal)
            t.m.ball(at + Vec3{std::cos(petal * 1.257f) * 2.5f, std::sin(petal * 1.257f) * 2.5f, 0}, {2, 2, 1.2f},
                     {t.color, 0, 0.25f});
        t.m.ball(at + Vec3{0, 0, 1.2f}, {1.3f, 1.3f, 1}, {Color::rgb(0xffe070)});
    }
}

void weaponRack(Thing &t) {
    for (float x : {-34.f, 34.f})
        t.m.limb({x, 0, 8}, {x, 40, -3}, 2.6f, 2.2f, {DARK_WOOD}),
            t.m.limb({x, 0, -12}, {x, 40, -3}, 2.4f, 2, {DARK_WOOD});
    // The upper rail lies further back than the lower one, since the legs lean from z 8 at the
    // ground to -3 at the top.
    for (float y : {15.f, 36.f}) t.m.limb({-38, y, y > 20 ? -1.f : 6.f}, {38, y, y > 20 ? -1.f : 6.f}, 2, 2, {WOOD});
    // Five weapons lean on the rails. Odd ones have a long red shaft with a point on its end; even
    // ones have a shorter handle and a blade from 44 to 80 with a gold guard.
    for (int i = 0; i < 5; ++i) {
        float x = -26 + float(i) * 13;
        t.m.limb({x, 4, 11}, {x, i % 2 ? 78.f : 62.f, -4}, 1.3f, 1.3f, {i % 2 ? RED : WOOD});
        if (i % 2)
            t.m.leaf({x, 76, -4}, {x, 94, -6}, 7, {0, 0, 1}, {Color::rgb(0xc8d4e0), 0.9f}),
                t.m.ball({x, 76, -3}, {3, 4, 3}, {RED});
        else
            t.m.leaf({x, 44, 0}, {x + 2, 80, -6}, 8, {0, 0, 1}, {Color::rgb(0xc8d4e0), 0.9f}),
                t.m.ball({x, 44, 1}, {4.4f, 1.6f, 2}, {GOLD, 0.8f});
    }
}

void bigDrum(Thing &t) {
    for (float side : {-1.f, 1.f})
        t.m.limb({side * 16, 0, 8}, {side * 13, 24, 0}, 2.6f, 2.4f, {DARK_WOOD}),
            t.m.limb({side * 16, 0, -8}, {side * 13, 24, 0}, 2.6f, 2.4f, {DARK_WOOD});
    std::vector<Vec3> points;
    // Four hoops along z make a drum lying on its side: 20 wide in the belly, 16 and 17 at the
    // ends. Each hoop has 22 points without repeating the first, so the sheet is closed around and
    // its row length must stay 22.
    for (auto [z, r] : {std::pair{-11.f, 16.f}, {-5.f, 20.f}, {5.f, 20.f}, {12.f, 17.f}})
        for (int i = 0; i < 22; ++i)
            points.push_back({std::cos(TURN * float(i) / 22) * r, 36 + std::sin(TURN * float(i) / 22) * r, z});
    t.m.sheet(points, 22, true, {t.color, 0.3f});
    // A flattened ball serves as the skin over the front opening.
    t.m.ball({0, 36, 12}, {16.4f, 16.4f, 1.4f}, {PALE}), t.m.ball({0, 36, 13}, {5, 5, 1}, {RED});
    for (int i = 0; i < 18; ++i)
        t.m.ball({std::cos(TURN * float(i) / 18) * 17.4f, 36 + std::sin(TURN * float(i) / 18) * 17.4f, 10},
                 {1.3f, 1.3f, 1.3f}, {GOLD, 0.9f});
}

void anvil(Thing &t) {
    // The wooden block is 17 high, and the iron parts are stacked upwards from there.
    t.drum({0, 0, 0}, 13, 17, {WOOD});
    t.m.box({0, 21, 0}, {16, 7, 11}, {IRON, 0.4f}), t.m.box({0, 28, 0}, {30, 7, 14}, {lit(IRON, 0.1f), 0.6f}),
        t.m.limb({14, 28, 0}, {24, 29, 0}, 5, 1, {lit(IRON, 0.1f), 0.6f});
    t.m.limb({-9, 33, 3}, {8, 36, 6}, 1.5f, 1.5f, {WOOD}), t.m.box({-9, 34, 3}, {7, 6, 10}, {IRON, 0.7f});
}

// --- the wild and what lies below it

void rocks(Thing &t) {
    // The height option scales the whole group. Above 30 two big rocks lean together; up to 30
    // there is one, whose width and height vary by chance. A small one in front belongs to both.
    float s = t.job.options.number("height", 26);
    if (s > 30)
        t.rock({-s * 0.5f, s * 0.42f, -4}, {s * 0.95f, s * 0.78f, s * 0.7f}, t.color),
            t.rock({s * 0.62f, s * 0.3f, 4}, {s * 0.72f, s * 0.55f, s * 0.6f}, lit(t.color, 0.05f));
    else
        t.rock({0, s * 0.36f, 0}, {s * (0.62f + 0.1f * t.roll()), s * (0.46f + 0.16f * t.roll()), s * 0.55f}, t.color);
    t.rock({s * 0.6f, s * 0.12f, s * 0.5f}, {s * 0.26f, s * 0.2f, s * 0.24f}, lit(t.color, -0.05f));
    // Moss appears only if the job names it: 26 flat balls scattered near the upper part, between
    // 0.66 and 0.86 of the height.
    if (t.job.options.has("moss"))
        for (int i = 0; i < 26; ++i)
            t.m.ball({t.between(-0.5f, 0.5f) * s, s * t.between(0.66f, 0.86f), t.between(-4, 8)}, {3, 1.4f, 3},
                     {lit(t.job.color("moss", ""), t.roll() * 0.2f)});
}

void stump(Thing &t) {
    t.drum({0, 0, 0}, 15, 17, {t.color}, 12.6f);
    // Rings of the wood, drawn as thin bands 0.4 above the cut so that the lid does not swallow
    // them.
    for (float r : {10.f, 6.f, 2.4f})
        t.m.loft({{{0, 17.4f, 0}, r - 1, r - 1}, {{0, 17.4f, 0}, r, r}}, {lit(WOOD, 0.2f)}, 16);
    for (int i = 0; i < 5; ++i)
        t.m.limb({std::cos(i * 1.26f) * 12, 5, std::sin(i * 1.26f) * 12},
                 {std::cos(i * 1.26f) * 21, 0, std::sin(i * 1.26f) * 18}, 4, 1.6f, {t.color});
    // Any kind but 0 grows a red-capped mushroom beside the stump.
    if (t.kind)
        t.m.limb({13, 0, 10}, {14, 8, 10}, 1.6f, 1.4f, {PALE}), t.m.ball({14, 9, 10}, {5, 3.4f, 5}, {RED, 0.3f});
}

void fallenLog(Thing &t) {
    t.m.limb({-40, 11, 0}, {38, 10, 0}, 11, 10, {t.color});
    t.m.ball({40, 10, 0}, {7.4f, 9.4f, 9.4f}, {lit(WOOD, 0.25f)}),
        t.m.limb({-12, 18, 0}, {-20, 34, 2}, 3.4f, 2, {t.color});
    for (int i = 0; i < 24; ++i)
        t.m.ball({t.between(-36, 26), 20, t.between(-3, 5)}, {4, 1.6f, 3},
                 {lit(Color::rgb(0x6f9a48), t.roll() * 0.2f - 0.1f)});
}

void pillar(Thing &t) {
    bool broken = t.job.options.has("broken"), lacquer = t.job.options.has("lacquer");
    // A broken pillar is 34, 52 or 70 high for kinds 0, 1 and 2. A whole one measures 118 whatever
    // its kind.
    float tall = broken ? 34.f + 18.f * float(t.kind) : 118;
    t.m.box({0, 4, 0}, {38, 8, 32}, {lit(t.color, -0.06f)});
    t.m.loft({{{0, 15, 0}, 13, 13}, {{0, 8, 0}, 16, 16}}, {lit(t.color, 0.1f)}, 18);
    if (lacquer) t.m.loft({{{0, tall, 0}, 11, 11}, {{0, 12, 0}, 12, 12}}, {RED, 0.5f}, 20);
    // Without lacquer the shaft is a bundle of twelve limbs whose round backs form the flutes. If
    // it is broken, each ends between 9 below and 4 above the nominal height, which makes the
    // break ragged.
    for (int i = 0; !lacquer && i < 12; ++i) {  // flutes
        float a = TURN * float(i) / 12;
        t.m.limb({std::cos(a) * 9.4f, 12, std::sin(a) * 9.4f},
                 {std::cos(a) * 9, tall + (broken ? t.between(-9, 4) : 0), std::sin(a) * 9}, 3.1f, 3.1f, {t.color});
    }
    if (broken) {
        if (t.kind != 1) t.rock({24, 6, 8}, {9, 6, 7}, t.color);
        // A broken pillar ends here, without capital, dragon or ivy.
        return;
    }
    t.m.loft({{{0, tall + 8, 0}, 17, 17}, {{0, tall, 0}, 12, 12}},
             {lacquer ? GOLD : lit(t.color, 0.1f), lacquer ? 0.8f : 0}, 18),
        t.m.box({0, tall + 11, 0}, {38, 7, 32}, {lit(t.color, 0.05f)});
    Vec3 before{14, 30, 0};
    for (int i = 1; lacquer && i <= 34; ++i) {  // a golden dragon winds up it
        // Winds a little over two turns from about 32 to 101, at radius 13.4, so that it lies on
        // the shaft, whose radius is 11 to 12.
        Vec3 at{std::cos(float(i) * 0.42f) * 13.4f, 30 + float(i) * 2.1f, std::sin(float(i) * 0.42f) * 13.4f};
        t.m.limb(before, at, 2.4f, 2.4f, {GOLD, 0.8f}), before = at;
    }
    // Ivy is for whole stone pillars of kinds other than 0. Half a turn of a keeps the leaves on
    // the front.
    for (int i = 0; t.kind && !lacquer && i < 40; ++i) {  // ivy
        float a = t.between(0, TURN / 2), y = t.between(12, 84);
        t.m.leaf({std::cos(a) * 12, y, std::sin(a) * 12}, {std::cos(a) * 14, y - 6, std::sin(a) * 14}, 5,
                 {std::cos(a), 0, std::sin(a)}, {lit(Color::rgb(0x5f9444), t.roll() * 0.2f - 0.1f)});
    }
}

void ruinWall(Thing &t) {
    for (int row = 0; row < 6; ++row)
        for (int i = 0; i < 8; ++i) {
            // Odd rows shift by 5 and even ones by -4, a difference of 9, which is half the
            // spacing of 18, so the joints are staggered.
            float x = -63 + float(i) * 18 + (row % 2 ? 5.f : -4.f),
                  edge = 2.4f + 2.6f * std::abs(std::sin(float(i) * 0.9f + float(t.kind) * 2.1f));
            // Skipped before any draw is made, so a missing block uses up no random numbers.
            if (float(row) > edge) continue;
            t.m.box({x + t.between(-1, 1), 7 + float(row) * 13.4f, t.between(-1, 1)}, {17, 12.4f, 18},
                    {lit(t.color, t.roll() * 0.2f - 0.1f)});
        }
    t.rock({50, 6, 17}, {9, 6, 6}, t.color), t.rock({-20, 5, 18}, {7, 5, 5}, lit(t.color, 0.06f));
    for (int i = 0; i < 34; ++i) {
        float x = t.between(-66, 60);
        t.m.leaf({x, t.between(10, 44), 10.4f}, {x + t.between(-3, 3), t.between(2, 34), 12}, 5, {0, 0, 1},
                 {lit(Color::rgb(0x5f9444), t.roll() * 0.2f - 0.1f)});
    }
}

void tomb(Thing &t) {
    t.m.box({0, 3, 3}, {34, 6, 24}, {lit(t.color, -0.12f)});
    // Kind 2 is a small tower of four shrinking drums, 10 apart, and returns before the headstone
    // is built. The top radius must stay above 0, as drum reads 0 as straight sides; the last one
    // is 3.4.
    if (t.kind == 2) {
        for (int i = 0; i < 4; ++i)
            t.drum({0, 6 + float(i) * 10, 0}, 13.f - float(i) * 2.4f, 9, {lit(t.color, i % 2 ? 0.1f : 0)},
                   10.f - float(i) * 2.2f);
        t.m.ball({0, 48, 0}, {3, 4.4f, 3}, {lit(t.color, 0.15f)});
        return;
    }
    // Width and depth of the rings differ, 13 against about 4, which makes a flat stone; the small
    // rings on top round it off.
    t.m.loft({{{0, 45, 0}, 2, 1}, {{0, 42, 0}, 9, 3.6f}, {{0, 34, 0}, 13, 4.2f}, {{0, 5, 0}, 13.4f, 4.6f}}, {t.color},
             16);
    // Three dark strokes as an inscription, the top one shorter: 36 is above 33 and gets 9, the
    // others get 14.
    for (float y : {36.f, 30.f, 24.f})
        t.m.box({0, y - float(t.kind) * 2, 4.8f}, {y > 33 ? 9.f : 14.f, 1.6f, 0.8f}, {lit(t.color, -0.45f)});
}

void bones(Thing &t) {
    for (int i = 0; i < 4; ++i) {
        float x = -18 + float(i) * 10, z = t.between(-9, 9);
        t.m.limb({x, 1.6f, z}, {x + t.between(6, 14), 1.6f, z + t.between(-6, 6)}, 1.4f, 1.4f, {t.color});
    }
    // Kind 2 is loose bones without a skull.
    if (t.kind == 2) return;
    t.m.ball({8, 6, 2}, {6.4f, 6, 6}, {t.color}), t.m.box({8, 1.6f, 6}, {7, 3.4f, 4}, {t.color});
    for (float side : {-1.f, 1.f}) t.m.ball({8 + side * 2.5f, 5.6f, 7.4f}, {1.7f, 1.9f, 1}, {Color::rgb(0x2a2024)});
}

void spikes(Thing &t) {
    // The job sets size, shine, glow and the number of sides, so one builder can serve for
    // different kinds of spikes.
    float s = t.job.options.number("height", 50), shine = t.job.options.number("shine"),
          glow = t.job.options.number("glow");
    int sides = int(t.job.options.number("sides", 7)), count = 4 + t.kind % 2;
    for (int i = 0; i < count; ++i) {
        // The first spike stands in the middle at full height. The others go left and right in
        // turn, 0.16 to 0.36 of the height away, and are 0.36 to 0.7 as tall.
        float x = i == 0 ? 0 : (i % 2 ? -1.f : 1.f) * t.between(0.16f, 0.36f) * s, z = i == 0 ? 0 : t.between(-4, 9),
              tall = s * (i == 0 ? 1 : t.between(0.36f, 0.7f)), r = tall * t.between(0.15f, 0.2f);
        // Tips lean outwards by 0.45 of their distance: a spike at x -10 ends at -14.5. With fewer
        // than 7 sides the middle ring sits at 72 percent of the height with nearly the full
        // radius, giving a prism with a short tip; otherwise it lies at 40 percent with 0.6 of the
        // radius, which is an even taper.
        float lean = x * 0.45f, body = sides < 7 ? 0.72f : 0.4f;
        std::vector<ClayModel::Ring> rings{
            {{x + lean, tall, z}, 0.4f, 0.4f},
            {{x + lean * body, tall * body, z}, r * (sides < 7 ? 0.95f : 0.6f), r * (sides < 7 ? 0.95f : 0.6f)},
            {{x, 0, z}, r, r}};
        std::vector<Vec3> points;  // flat sides: each has corners of its own
        for (int k = 0; k < sides; ++k) {
            float a = TURN * (float(k) + 0.3f) / float(sides), b = TURN * (float(k) + 1.3f) / float(sides);
            // Joins neighbouring rings by one plate per side, so a spike has twice as many plates
            // as sides. The plates draw their own mix of the two colours, which makes the facets
            // differ.
            for (size_t ring = 0; ring + 1 < rings.size(); ++ring) {
                auto at = [&](const ClayModel::Ring &g, float turn) {
                    return g.center + Vec3{std::cos(turn) * g.rx, 0, std::sin(turn) * g.rz};
                };
                t.m.plate({at(rings[ring], a), at(rings[ring], b), at(rings[ring + 1], b), at(rings[ring + 1], a)},
                          {lit(mix(t.color, t.second, t.roll() * 0.5f), t.roll() * 0.12f - 0.04f), shine, glow});
            }
        }
    }
    for (int i = 0; i < 4; ++i)
        t.rock({t.between(-0.36f, 0.36f) * s, 2, t.between(2, 12)}, {4, 3, 4},
               lit(t.job.color("rubble", "#6a6672"), t.roll() * 0.1f));
}

void torch(Thing &t) {
    t.post(0, 0, 50, 2.4f, DARK_WOOD);
    for (float a : {0.5f, 2.6f, 4.7f})
        t.m.limb({0, 10, 0}, {std::cos(a) * 10, 0, std::sin(a) * 8}, 1.8f, 1.6f, {DARK_WOOD});
    t.m.loft({{{0, 60, 0}, 7, 7}, {{0, 50, 0}, 3.6f, 3.6f}}, {IRON, 0.4f}, 14),
        t.m.ball({0, 59, 0}, {6, 2.6f, 6}, {Color::rgb(0xffa03a), 0, 1});
}

void brazier(Thing &t) {
    for (int i = 0; i < 4; ++i)
        t.m.limb({std::cos(i * 1.57f + 0.78f) * 11, 22, std::sin(i * 1.57f + 0.78f) * 11},
                 {std::cos(i * 1.57f + 0.78f) * 17, 0, std::sin(i * 1.57f + 0.78f) * 13}, 2.4f, 2.4f, {t.color, 0.4f});
    t.m.loft({{{0, 34, 0}, 16, 16}, {{0, 37, 0}, 18, 18}, {{0, 34, 0}, 19, 19}, {{0, 20, 0}, 9, 9}}, {t.color, 0.5f},
             20);
    // Coals heaped in the bowl. Every third one, starting with the first, is dark and does not
    // glow; the other ten of the sixteen do.
    for (int i = 0; i < 16; ++i)
        t.m.ball({t.between(-12, 12), 35, t.between(-11, 11)}, {3.6f, 3, 3.6f},
                 {i % 3 ? Color::rgb(0xf06a2a) : Color::rgb(0x4a3634), 0, i % 3 ? 1.f : 0.f});
}

void campfire(Thing &t) {
    for (int i = 0; i < 10; ++i)
        t.rock({std::cos(i * 0.628f) * 19, 3, std::sin(i * 0.628f) * 16}, {5, 4, 4.6f},
               lit(Color::rgb(0x8a847c), t.roll() * 0.16f));
    // Logs start on a ring and end 3 past the centre on the other side, raised to 13, so that they
    // lean across each other.
    for (int i = 0; i < 5; ++i)
        t.m.limb({std::cos(i * 1.257f) * 14, 2, std::sin(i * 1.257f) * 12},
                 {std::cos(i * 1.257f) * -3, 13, std::sin(i * 1.257f) * -3}, 2.8f, 2.4f, {DARK_WOOD});
    t.m.ball({0, 3, 0}, {10, 3, 9}, {Color::rgb(0xff8a2a), 0, 1});
}

void chest(Thing &t) {
    Clay wood{t.color}, metal{t.kind ? GOLD : IRON, 0.8f};
    t.m.box({0, 10, 0}, {38, 20, 25}, wood);
    // The lid is two rows of 11 points, one at each end of the chest, along half a circle from z
    // -12.5 over the top at 31 to z 12.5.
    std::vector<Vec3> points;
    for (float x : {-19.f, 19.f})
        for (int i = 0; i <= 10; ++i)
            points.push_back(
                {x, 20 + std::sin(TURN / 2 * float(i) / 10) * 11, -std::cos(TURN / 2 * float(i) / 10) * 12.5f});
    t.m.sheet(points, 11, false, {lit(t.color, 0.06f)});
    for (float x : {-17.f, 0.f, 17.f}) {
        t.m.box({x, 10, 12.8f}, {4, 20, 1.4f}, metal);
        // The bands start just behind the crest, which is at i = 5, and run down the front. They
        // lie slightly above the lid's arc so that they stay visible.
        for (int i = 4; i < 10; ++i) {
            float a = TURN / 2 * float(i) / 10, b = TURN / 2 * float(i + 1) / 10;
            t.m.limb({x, 20.6f + std::sin(a) * 11, -std::cos(a) * 12.8f},
                     {x, 20.6f + std::sin(b) * 11, -std::cos(b) * 12.8f}, 1.9f, 1.9f, metal);
        }
    }
    t.m.box({0, 20, 13.4f}, {9, 9, 2}, {GOLD, 0.9f}), t.m.ball({0, 19, 15}, {1.5f, 2.2f, 0.8f}, {Color::rgb(0x2a1a14)});
}

void coffin(Thing &t) {
    // One six-cornered slab, 10 thick below its top y. A positive grow pushes the outline
    // outwards.
    auto slab = [&](float y, float grow, Color c) {
        std::vector<Vec3> rim{{-11 - grow, y, -44 - grow}, {11 + grow, y, -44 - grow}, {18 + grow, y, -16},
                              {12 + grow, y, 46 + grow},   {-12 - grow, y, 46 + grow}, {-18 - grow, y, -16}};
        t.m.plate(rim, {c});
        for (size_t i = 0; i < rim.size(); ++i) {
            // The remainder joins the last corner to the first, so that the sixth side is closed
            // too.
            Vec3 a = rim[i], b = rim[(i + 1) % rim.size()];
            t.m.plate({a, b, {b.x, y - 10, b.z}, {a.x, y - 10, a.z}}, {lit(c, -0.12f)});
        }
    };
    // Two slabs fill 0 to 10 and 10 to 20. The lid spans 15 to 25 and is 2 wider, so it overlaps
    // the upper slab and hides the seam.
    slab(10, 0, t.color), slab(20, 0, t.color), slab(25, 2, lit(t.color, 0.08f));
    for (float z : {-30.f, 24.f}) t.m.box({0, 25.8f, z}, {28, 1.4f, 5}, {GOLD, 0.6f});
    t.m.ball({0, 26, -6}, {7, 1.6f, 9}, {GOLD, 0.6f});
}

void mineCart(Thing &t) {
    for (float x : {-40.f, -20.f, 0.f, 20.f, 40.f}) t.m.box({x, 1, 2}, {5, 2, 36}, {DARK_WOOD});
    for (float z : {-9.f, 13.f}) t.m.box({0, 3, z}, {94, 3, 2.4f}, {IRON, 0.5f});
    // The tub is two rows of four corners, wide above and narrow below, closed around. It has no
    // floor or cover of its own; the heap of ore fills the top.
    t.m.sheet({{-30, 36, -15},
               {30, 36, -15},
               {30, 36, 15},
               {-30, 36, 15},
               {-23, 12, -12},
               {23, 12, -12},
               {23, 12, 12},
               {-23, 12, 12}},
              4, true, {t.color, 0.3f});
    t.m.limb({-30, 36, 15}, {30, 36, 15}, 2, 2, {lit(t.color, 0.2f), 0.5f});
    // Sixteen lumps near the rim's height of 36; every fourth one is golden.
    for (int i = 0; i < 16; ++i)
        t.rock({t.between(-22, 22), 36 + t.between(-2, 5), t.between(-10, 10)}, {6, 5, 6},
               i % 4 ? Color::rgb(0x6a6672) : Color::rgb(0xf0b840));
    for (float x : {-14.f, 14.f}) wheel(t, {x, 9, 15}, 6.6f);
}

void throne(Thing &t) {
    // Three steps, 7 apart but 8 thick, so that they overlap. Each is 12 less deep and moved 5
    // back, which keeps the rear almost flush, from -33 to -31, while the front recedes by 11 for
    // each step. The last top, at 22, carries the seat.
    for (int i = 0; i < 3; ++i)
        t.m.box({0, 4 + float(i) * 7, -6 + float(2 - i) * 5}, {136 - float(i) * 20, 8, 74 - float(i) * 12},
                {lit(t.color, 0.06f * float(i))});
    t.m.box({0, 40, -14}, {54, 36, 26}, {RED, 0.3f}), t.m.box({0, 56, -8}, {48, 6, 30}, {lit(RED, 0.1f)});
    t.m.loft({{{0, 128, -26}, 10, 3}, {{0, 118, -26}, 26, 5}, {{0, 60, -26}, 30, 5}}, {GOLD, 0.7f}, 18),
        t.m.ball({0, 92, -20}, {18, 22, 3}, {RED, 0.3f});
    for (float side : {-1.f, 1.f}) {
        t.m.limb({side * 28, 54, -22}, {side * 28, 68, 8}, 5, 5, {GOLD, 0.8f}),
            t.m.ball({side * 28, 70, 10}, {7, 7, 7}, {GOLD, 0.8f});
        t.m.limb({side * 26, 110, -26}, {side * 42, 138, -24}, 5, 1.6f, {GOLD, 0.8f});
    }
    t.m.ball({0, 136, -24}, {9, 9, 6}, {Color::rgb(0xe8402c), 0.9f, 0.4f});
}

void dragonStatue(Thing &t) {
    t.m.box({0, 8, 0}, {70, 16, 48}, {lit(t.color, -0.15f)});
    Vec3 before{-22, 20, 4};
    for (int i = 1; i <= 26; ++i) {
        // Here s goes from 0 to 1 along the body: it rises 66, drifts 30 to the right, sways
        // nearly one and a half times and thins from 9 to 7.
        float s = float(i) / 26, a = s * 9;
        Vec3 at{-22 + s * 30 + std::sin(a) * 15, 20 + s * 66, 4 + std::cos(a) * 9};
        t.m.limb(before, at, 9 - s * 2, 9 - s * 2, {t.color, 0.3f});
        // Fins on the odd pieces alone, pointing up and back.
        if (i % 2) t.m.leaf(at + Vec3{0, 6, -3}, at + Vec3{-7, 16, -7}, 7, {0, 0, 1}, {lit(t.color, -0.2f)});
        before = at;
    }
    // The body's last point is where the head joins on, and the remaining features are placed from
    // the head. Their added x offsets turn the face to the right.
    Vec3 head = before + Vec3{8, 4, 6};
    t.m.ball(head, {13, 11, 13}, {t.color, 0.3f}), t.m.ball(head + Vec3{7, -3, 8}, {9, 6, 9}, {t.color, 0.3f});
    for (float side : {-1.f, 1.f}) {
        t.m.limb(head + Vec3{side * 7 - 4, 8, -2}, head + Vec3{side * 14 - 12, 26, -8}, 3, 1, {lit(t.color, 0.2f)});
        t.m.ball(head + Vec3{side * 5 + 2, 4, 11}, {2.4f, 2.4f, 2}, {t.second, 0.3f, 1});
        t.m.limb(head + Vec3{side * 5 + 9, -5, 14}, head + Vec3{side * 16 + 10, -14, 16}, 1.2f, 0.5f,
                 {lit(t.color, 0.2f)});
    }
}

void altar(Thing &t) {
    for (int i = 0; i < 3; ++i)
        t.m.box({0, 4 + float(i) * 8, 0}, {134 - float(i) * 24, 8, 76 - float(i) * 16},
                {lit(t.color, 0.05f * float(i) - 0.05f)});
    // The block starts at 23, 1 inside the top tier that ends at 24, and the table top ends at 58,
    // where horns and candles begin.
    t.m.box({0, 38, 0}, {66, 30, 28}, {t.color}), t.m.box({0, 55, 0}, {78, 6, 36}, {lit(t.color, 0.14f)});
    for (int i = 0; i < 5; ++i) t.m.ball({-24 + float(i) * 12, 38, 14.6f}, {3.4f, 5, 0.8f}, {t.second, 0, 1});
    t.m.ball({0, 76, 0}, {13, 14, 13}, {t.second, 0.8f, 0.7f});
    for (float side : {-1.f, 1.f})
        t.m.limb({side * 11, 58, 0}, {side * 17, 88, 0}, 3, 0.8f, {GOLD, 0.8f}),
            t.m.limb({side * 34, 58, 0}, {side * 34, 74, 0}, 2.6f, 2.6f, {PALE}),
            t.m.ball({side * 34, 78, 0}, {2, 4, 2}, {Color::rgb(0xffc04a), 0, 1});
}

void candles(Thing &t) {
    t.post(0, 0, 44, 2, IRON);
    for (float a : {0.5f, 2.6f, 4.7f})
        t.m.limb({0, 8, 0}, {std::cos(a) * 9, 0, std::sin(a) * 8}, 1.6f, 1.4f, {IRON, 0.4f});
    for (int i = 0; i < 5; ++i) {
        // Five arms from one point on the post, the outer ones lower: 48 in the middle, 45.6
        // beside it and 43.2 at the ends. Candle and flame are set from the same y.
        float x = -16 + float(i) * 8, y = 48 - std::abs(x) * 0.3f;
        t.m.limb({0, 40, 0}, {x, y, 0}, 1.1f, 1.1f, {IRON, 0.4f}),
            t.m.limb({x, y, 0}, {x, y + 10, 0}, 2.2f, 2.1f, {PALE}),
            t.m.ball({x, y + 14, 0}, {1.7f, 3.4f, 1.7f}, {Color::rgb(0xffb83a), 0, 1});
    }
}

void egg(Thing &t) {
    // Forty twigs lie around the egg, each from its random angle to one 0.9 further on and 3
    // higher, so that they cross like a nest.
    for (int i = 0; i < 40; ++i) {
        float a = t.roll() * TURN;
        t.m.limb({std::cos(a) * 17, 3, std::sin(a) * 14}, {std::cos(a + 0.9f) * 19, 6, std::sin(a + 0.9f) * 15}, 1.4f,
                 1, {lit(DARK_WOOD, t.roll() * 0.3f)});
    }
    t.m.ball({0, 20, 0}, {14, 19, 14}, {t.color, 0.5f});
    for (int i = 0; i < 14; ++i) {
        // Spots on the front half of the egg, by the same ball formula as the straw of the
        // haystack. Keeping up between -0.6 and 0.8 holds them off both ends, and radii slightly
        // below the egg's own sink them into the shell.
        float a = t.between(0, TURN / 2), up = t.between(-0.6f, 0.8f), r = std::sqrt(1 - up * up);
        t.m.ball({std::cos(a) * r * 13.6f, 20 + up * 18.6f, std::sin(a) * r * 13.6f}, {2.4f, 2.6f, 1.4f}, {t.second});
    }
}

using Build = void (*)(Thing &);
// The names a job may give as its form, some of which differ from the function, such as lantern
// for streetLamp or log for fallenLog. A new builder can be reached only after it is entered here.
const std::unordered_map<std::string, Build> BUILDS = {{"barrel", barrel},       {"crates", crates},
                                                       {"jars", jars},           {"cart", cart},
                                                       {"stall", stall},         {"well", well},
                                                       {"fountain", fountain},   {"fence", fence},
                                                       {"hedge", hedge},         {"bench", bench},
                                                       {"haystack", haystack},   {"scarecrow", scarecrow},
                                                       {"signpost", signpost},   {"noticeboard", noticeBoard},
                                                       {"lantern", streetLamp},  {"banner", banner},
                                                       {"lion", lion},           {"statue", statue},
                                                       {"censer", censer},       {"flowerpot", flowerPot},
                                                       {"weapons", weaponRack},  {"drum", bigDrum},
                                                       {"anvil", anvil},         {"rock", rocks},
                                                       {"stump", stump},         {"log", fallenLog},
                                                       {"pillar", pillar},       {"ruinwall", ruinWall},
                                                       {"tomb", tomb},           {"bones", bones},
                                                       {"spikes", spikes},       {"torch", torch},
                                                       {"brazier", brazier},     {"campfire", campfire},
                                                       {"chest", chest},         {"coffin", coffin},
                                                       {"minecart", mineCart},   {"throne", throne},
                                                       {"dragon", dragonStatue}, {"altar", altar},
                                                       {"candles", candles},     {"egg", egg}};

}  // namespace

// Options: form, color, second; hues (from kind to kind); more with each form.
void paintThing(PaintCanvas &canvas, const PaintJob &job) {
    auto build = BUILDS.find(job.options.text("form"));
    // An unknown form leaves the canvas untouched and reports nothing.
    if (build == BUILDS.end()) return;
    ClayModel model;
    // Steps turn the main colour by hues: with 30, step 0 keeps it, step 1 turns it by 30 and step
    // 2 by 60. The seed is 7, 138, 269 and so on, so a step gives the same shapes each time it is
    // painted while different steps vary.
    Thing thing{model,
                job,
                turned(job.color("color", "#b0a898"), job.options.number("hues") * float(job.step)),
                job.color("second", "#e8c060"),
                job.step,
                uint32_t(job.step) * 131 + 7};
    // The builder only adds to the model; drawing comes afterwards, when the shape is complete.
    build->second(thing);
    drawClay(canvas, job, model);
}

}  // namespace engine
