// Houses of the towns, in clay: plastered walls between dark posts under sweeping tiled roofs.
#include "engine/paint/PaintClay.h"
#include "engine/paint/PaintLight.h"

namespace engine {

namespace {

// Models a building in clay, draws it, and may then paint a sign over it. paintHouse turns the
// options into a House, which carries the model, the measures and the colours, and hands it to the
// function for the chosen form. The forms stack shared parts such as addWalls and addRoof, passing
// heights upwards from the ground at y = 0, with x = 0 in the middle and the front towards +z. The
// parts only add to the model; drawClay draws it once the form is finished, so the sign has to
// come after that.
const Color WOOD = Color::rgb(0x6e4630), DARK_WOOD = Color::rgb(0x4a2e20), GOLD = Color::rgb(0xe0b04a),
            STONE = Color::rgb(0xa8a090), LACQUER = Color::rgb(0xa83226), PAPER = Color::rgb(0xffe9b8);

// A building stands on its tiles: as wide as they are, and as deep as they look from above.
struct House {
    // Both references are borrowed from paintHouse, so a House must not outlive the call that made
    // it.
    ClayModel &model;
    const PaintJob &job;
    float width, depth, tall;  // of the walls
    Color roof, wall, post, door;
    uint32_t seed;

    float front() const { return depth / 2; }
    void beam(Vec3 from, Vec3 to, float thick, Color color) { model.limb(from, to, thick, thick, {color}); }
    // y is the lower edge of the bar, while box takes a centre, so half the height is added. x and
    // z remain centres.
    void bar(float x, float y, float z, float w, float h, Color color, float thick = 2) {
        model.box({x, y + h / 2, z}, {w, h, thick}, {color});
    }
};

// Callers fill this by position: width, depth, base, rise, then hip and lift if they differ from
// the defaults. A new field in between would shift the numbers at those calls.
struct RoofShape {
    float width, depth;  // at the eaves
    float base, rise;
    float hip = 0.16f;  // how much shorter the ridge is, at each end, as a share of the width
    float lift = 9;     // of the corners
    float z = 0;
};

// Two curved slopes of round tiles below a ridge with horned ends; the eaves swing up at the corners.
void addRoof(House &h, const RoofShape &r, Color color) {
    constexpr float RIB = 8;
    constexpr int PER_RIB = 5, ROWS = 15;
    // One rib for 8 units of width, but at least four: a width of 198 gives 24 ribs and 121
    // columns. The extra column closes the last rib.
    int ribs = std::max(4, int(r.width / RIB)), columns = ribs * PER_RIB + 1;
    auto surface = [&](float u, float t) {  // u from -1 to 1 along the ridge, t from the ridge to the eaves
        // At the eaves this is half the full width, at the ridge it is shortened by the hip: a
        // width of 200 and a hip of 0.16 give 100 and 68.
        float half = r.width / 2 * (1 - r.hip * 2 * (1 - t) * (1 - t * 0.35f));
        // The fourth power keeps the lift near the corners: halfway along the eaves, at u = 0.5,
        // only a sixteenth of it is left.
        float corner = std::pow(std::abs(u), 4.f) * t * t * r.lift;
        // The exponent makes the slope hollow: halfway down, 0.39 of the rise remains instead of
        // 0.5. z runs forward from the ridge by half the depth.
        return Vec3{u * half, r.base + r.rise * std::pow(1 - t, 1.35f) + corner, r.z + t * (r.depth / 2)};
    };
    std::vector<Vec3> points;
    for (int row = 0; row < ROWS; ++row) {
        float t = float(row) / (ROWS - 1);
        for (int column = 0; column < columns; ++column) {
            Vec3 p = surface(float(column) / float(columns - 1) * 2 - 1, t);
            // Half a sine wave over five columns: 0, 0.59, 0.95, 0.95, 0.59, then 0 again in the
            // valley where the next rib starts.
            float rib = std::sin(float(column % PER_RIB) / PER_RIB * TURN / 2);
            // Odd rows also stand 0.8 further forward, which breaks the slope into courses of
            // tiles.
            p.y += rib * 2.3f, p.z += rib * 1.6f + (row % 2 ? 0.8f : 0);
            points.push_back(p);
        }
    }
    h.model.sheet(points, columns, false, {color, 0.12f});
    for (int rib = 0; rib < ribs; ++rib) {  // round ends along the eaves
        // The half puts the ball on the crown of its rib, not in the valley between two.
        Vec3 p = surface((float(rib) + 0.5f) / float(ribs) * 2 - 1, 1);
        h.model.ball(p + Vec3{0, 0.4f, 1.6f}, {3, 2.8f, 1.4f}, {lit(color, 0.24f)});
    }
    for (int i = 0; i < 10; ++i) {  // the board below them
        // Ten straight pieces follow the swing of the eaves. Sampling at 0.985, then going 4 down
        // and 2 back, tucks the board under the edge of the tiles.
        Vec3 a = surface(float(i) / 5 - 1, 0.985f), b = surface(float(i + 1) / 5 - 1, 0.985f);
        h.beam(a + Vec3{0, -4, -2}, b + Vec3{0, -4, -2}, 2, h.post);
    }
    Color ridge = lit(color, -0.3f);
    // The ridge ends where the slope's top row ends, so a change of hip moves the ridge, its horns
    // and the tiles together.
    float half = surface(1, 0).x;
    for (int i = 0; i < 8; ++i) {
        auto at = [&](int k) {
            // u goes from -1 to 1 in eight pieces, and its square raises the two ends 3.5 above
            // the middle.
            float u = float(k) / 4 - 1;
            return Vec3{u * half, r.base + r.rise + 3 + u * u * 3.5f, r.z};
        };
        h.model.limb(at(i), at(i + 1), 4, 4, {ridge, 0.2f});
    }
    for (float side : {-1.f, 1.f}) {
        Vec3 end{side * half, r.base + r.rise + 7, r.z};
        h.model.limb(end, end + Vec3{side * -3, 9, 0}, 4.4f, 1.6f, {lit(ridge, 0.1f), 0.3f});
        for (int i = 0; i < 7; ++i) {  // down to the corner
            // Uses the same surface as the tiles, so this ridge follows the hollow slope and the
            // lifted corner; 2.5 raises it clear of them.
            Vec3 a = surface(side, float(i) / 7), b = surface(side, float(i + 1) / 7);
            h.model.limb(a + Vec3{0, 2.5f, 0}, b + Vec3{0, 2.5f, 0}, 3, 3, {ridge, 0.2f});
        }
        Vec3 corner = surface(side, 1);
        h.model.limb(corner + Vec3{0, 2, 0}, corner + Vec3{side * 5, 8, 2}, 3, 1, {ridge, 0.2f});
    }
}

void addWindow(House &h, float x, float y, float z, float w, float tall, bool lattice = true) {
    h.bar(x, y, z + 0.6f, w, tall, PAPER);
    h.model.box({x, y + tall / 2, z + 1.2f}, {w - 3, tall - 3, 1.2f}, {PAPER, 0, 0.7f});
    // side serves twice: as -0.5 or 0.5 it places the upright left or right of x, and with 0.5
    // added it becomes 0 or 1 and places the crossbar at the bottom or the top.
    for (float side : {-0.5f, 0.5f}) {
        h.bar(x + side * w, y - 1, z + 2, 2.6f, tall + 2, h.door, 3);
        h.bar(x, y + (side + 0.5f) * tall - 1.3f, z + 2, w + 2, 2.6f, h.door, 3);
    }
    if (!lattice) return;
    // At least two panes either way, so there is a bar in both directions. A width of 30 gives
    // four panes and three bars; the loops start at 1 because the frame already covers the edges.
    int across = std::max(2, int(w / 7)), down = std::max(2, int(tall / 8));
    for (int i = 1; i < across; ++i) h.bar(x - w / 2 + w * float(i) / float(across), y, z + 2, 1.1f, tall, h.door);
    for (int i = 1; i < down; ++i) h.bar(x, y + tall * float(i) / float(down) - 0.5f, z + 2, w, 1.1f, h.door);
}

void addDoor(House &h, float x, float y, float z, float w, float tall) {
    h.bar(x, y, z + 0.8f, w, tall, lit(h.door, -0.1f));
    // Two mirrored leaves, centred a quarter of the width from the middle. With a width of 52 the
    // window in a leaf is 18 wide. The knobs stand close to the line where the leaves meet.
    for (float side : {-1.f, 1.f}) {
        h.bar(x + side * w / 4, y + 1, z + 2, w / 2 - 2.4f, tall - 3, lit(h.door, 0.08f));
        addWindow(h, x + side * w / 4, y + tall * 0.5f, z + 2.2f, w / 2 - 8, tall * 0.36f);
        h.model.ball({x + side * 3, y + tall * 0.4f, z + 4}, {1.6f, 1.6f, 1}, {GOLD, 0.9f});
        h.bar(x + side * (w / 2 + 1.5f), y, z + 2, 4, tall + 3, h.post, 5);
    }
    h.bar(x, y + tall, z + 2, w + 8, 5, h.post, 5);
}

void addLantern(House &h, float x, float y, float z, float size = 1) {
    h.model.ball({x, y, z}, Vec3{7, 7.6f, 7} * size, {Color::rgb(0xe8402c), 0.2f, 0.55f});
    for (float end : {-1.f, 1.f})
        h.model.loft({{{x, y + end * 7.4f * size + 1.2f, z}, 3.6f * size, 3.6f * size},
                      {{x, y + end * 7.4f * size - 1.2f, z}, 3.6f * size, 3.6f * size}},
                     {GOLD, 0.8f}, 10, true);
    // The cord goes up from y, so y is the lantern's middle and the cord ends 15 sizes above it.
    h.beam({x, y - 9 * size, z}, {x, y - 15 * size, z}, 0.9f * size, GOLD);
}

// A storey: stone foot, plaster between posts, windows left and right of what is in the middle.
void addWalls(House &h, float y, float width, float depth, float tall, bool door, int bays) {
    // z is the front face of the wall. The plaster is a slab from 0.4 z to z, and posts, foot and
    // windows are set in front of it by small steps so that they show.
    float z = depth / 2;
    h.model.box({0, y + tall / 2, z * 0.7f}, {width, tall, z * 0.6f}, {h.wall});
    h.bar(0, y, z + 1, width + 2, tall * 0.16f, STONE);
    float bay = width / float(bays);
    // One post more than there are bays, since both ends of the wall need one.
    for (int i = 0; i <= bays; ++i) {
        float x = -width / 2 + bay * float(i);
        h.model.limb({x, y, z + 2}, {x, y + tall, z + 2}, 3.6f, 3.4f, {h.post, 0.15f});
        h.model.loft({{{x, y + 5, z + 2}, 4.6f, 4.6f}, {{x, y, z + 2}, 5.4f, 5.4f}}, {STONE}, 10);
    }
    h.bar(0, y + tall - 8, z + 2, width, 5, h.post, 4);
    for (int i = 0; i < bays; ++i) {
        float x = -width / 2 + bay * (float(i) + 0.5f);
        // Only an odd number of bays has a middle one: with 3 it is bay 1. With an even number the
        // door flag has no effect and windows fill the whole wall.
        bool middle = i == bays / 2 && bays % 2;
        if (middle && door)
            addDoor(h, x, y, z, std::min(bay - 12, 52.f), tall * 0.74f);
        else
            addWindow(h, x, y + tall * 0.3f, z, bay * 0.56f, tall * 0.4f);
    }
}

void addSteps(House &h, float width, int steps, float high) {
    for (int i = 0; i < steps; ++i) {
        // The first step is the highest and stands nearest the house: 4 steps to a height of 16
        // are 16, 12, 8 and 4 high. They are solid down to the ground, and being 7 deep but 6
        // apart they overlap.
        float y = high * (1 - float(i) / float(steps));
        h.model.box({0, y / 2, h.front() + 3 + float(i) * 6}, {width, y, 7}, {lit(STONE, 0.08f - 0.05f * float(i))});
    }
}

void addChimney(House &h, float x, float y) {
    // The shaft begins 3 below y, so that it sinks into the roof when y is close to the tiles.
    h.model.box({x, y + 14, 4}, {17, 34, 15}, {Color::rgb(0x8a7a70)});
    h.model.box({x, y + 32, 4}, {21, 5, 19}, {Color::rgb(0x6a5c54)});
}

void plainHouse(House &h) {
    int bays = h.width > 200 ? 3 : 3;
    addWalls(h, 0, h.width - 22, h.depth * 0.74f, h.tall, true, bays);
    // The roof starts 6 below the top of the walls, which leaves no gap under the eaves. With a
    // tall of 104 it runs from 98 up by 72.8.
    addRoof(h, {h.width + 6, h.depth * 1.1f, h.tall - 6, h.tall * 0.7f}, h.roof);
    if (h.job.options.has("chimney")) addChimney(h, h.width * 0.24f, h.tall * 1.3f);
    if (h.job.options.has("lanterns"))
        for (float side : {-1.f, 1.f}) addLantern(h, side * h.width * 0.2f, h.tall * 0.56f, h.depth * 0.37f + 16, 1);
}

void tallHouse(House &h) {
    float deep = h.depth * 0.74f, upper = h.tall * 0.74f;
    addWalls(h, 0, h.width - 24, deep, h.tall, true, 5);
    addRoof(h, {h.width + 4, h.depth * 1.08f, h.tall - 8, h.tall * 0.42f, 0.08f}, h.roof);
    // The upper storey starts inside the lower roof: with a tall of 104 that roof goes from 96 to
    // about 140, and this is 120.6. Starting above the ridge would leave the storey in the air.
    float y = h.tall * 1.16f;
    addWalls(h, y, h.width * 0.72f, deep * 0.5f, upper, false, 4);
    for (int i = 0; i <= 12; ++i) {  // a balcony
        // The rail stands 15 in front of the upper wall, whose face is at a quarter of deep
        // because that wall is half as deep as the lower one.
        float x = (float(i) / 12 - 0.5f) * h.width * 0.78f;
        h.beam({x, y, deep * 0.25f + 15}, {x, y + 14, deep * 0.25f + 15}, 1.2f, h.door);
    }
    h.beam({-h.width * 0.39f, y + 14, deep * 0.25f + 15}, {h.width * 0.39f, y + 14, deep * 0.25f + 15}, 1.7f, h.door);
    addRoof(h, {h.width * 0.86f, h.depth * 0.78f, y + upper - 6, h.tall * 0.66f, 0.14f, 10}, h.roof);
    for (float x : {-0.28f, -0.12f, 0.12f, 0.28f}) addLantern(h, x * h.width, h.tall * 0.56f, deep / 2 + 18, 1);
}

void greatHall(House &h) {
    float base = 16, deep = h.depth * 0.7f;
    h.model.box({0, base / 2, 0}, {h.width - 4, base, h.depth * 0.96f}, {lit(STONE, 0.2f)});
    h.bar(0, base - 3, h.depth * 0.48f + 1, h.width, 4, lit(STONE, 0.38f), 4);
    addSteps(h, h.width * 0.24f, 4, base);
    // Both counts are odd, which gives addWalls a middle bay for the door.
    int bays = h.width > 420 ? 9 : 7;
    addWalls(h, base, h.width * 0.84f, deep, h.tall, true, bays);
    for (int i = 0; i <= bays; ++i) {  // a row of columns before the wall
        // The columns spread over 0.9 of the width and the wall over 0.84, so they stand a little
        // further apart than the posts behind them.
        float x = (float(i) / float(bays) - 0.5f) * h.width * 0.9f;
        h.model.limb({x, base, deep / 2 + 20}, {x, base + h.tall, deep / 2 + 20}, 5, 4.6f, {LACQUER, 0.35f});
        h.model.loft({{{x, base + 5, deep / 2 + 20}, 6, 6}, {{x, base, deep / 2 + 20}, 7.5f, 7.5f}}, {lit(STONE, 0.3f)},
                     12);
    }
    h.bar(0, base + h.tall - 10, deep / 2 + 20, h.width * 0.92f, 8, Color::rgb(0x2f7a70), 7);
    h.bar(0, base + h.tall - 3, deep / 2 + 20, h.width * 0.92f, 3, GOLD, 8);
    addRoof(h, {h.width + 8, h.depth * 1.12f, base + h.tall - 6, h.tall * 0.5f, 0.09f, 13}, h.roof);
    float y = base + h.tall * 1.24f;
    addWalls(h, y, h.width * 0.56f, deep * 0.4f, h.tall * 0.36f, false, 7);
    addRoof(h, {h.width * 0.72f, h.depth * 0.8f, y + h.tall * 0.3f, h.tall * 0.82f, 0.12f, 14}, h.roof);
    for (float x : {-0.3f, -0.15f, 0.15f, 0.3f}) addLantern(h, x * h.width, base + h.tall * 0.56f, deep / 2 + 27, 1.1f);
}

void pagoda(House &h) {
    float y = 0, width = h.width * 0.78f, deep = h.depth * 0.6f;
    for (int storey = 0; storey < 4; ++storey) {
        // The storeys shrink to 1, 0.83, 0.66 and 0.49 of the ground floor. The last one gets a
        // steeper roof with a shorter ridge, as the tower's top.
        float tall = h.tall * (storey ? 0.5f : 0.86f), scale = 1 - float(storey) * 0.17f;
        addWalls(h, y, width * scale, deep * scale, tall, storey == 0, 3);
        addRoof(h,
                {width * scale + 44, deep * scale + 52, y + tall - 5, h.tall * (storey == 3 ? 0.66f : 0.3f),
                 storey == 3 ? 0.34f : 0.14f, 11},
                h.roof);
        // The step between storeys, 0.18 of tall, is less than the roof's rise of 0.3, so the next
        // storey grows out of the roof. After the loop y lies inside the last roof, and the spire
        // is measured from there.
        y += tall + h.tall * 0.18f;
    }
    h.model.limb({0, y + 26, 0}, {0, y + 62, 0}, 4, 1, {GOLD, 0.9f});
    for (float up : {30.f, 39.f, 47.f}) h.model.ball({0, y + up, 0}, Vec3{7, 3, 7} * (1.3f - up / 80), {GOLD, 0.9f});
}

void pavilion(House &h) {
    float base = 9;
    h.model.loft({{{0, base, 0}, h.width * 0.47f, h.depth * 0.42f}, {{0, 0, 0}, h.width * 0.48f, h.depth * 0.43f}},
                 {lit(STONE, 0.2f)}, 8, true);
    h.model.loft({{{0, base + 0.5f, 0}, 0.5f, 0.5f}, {{0, base, 0}, h.width * 0.47f, h.depth * 0.42f}},
                 {lit(STONE, 0.3f)}, 8);
    // Shares of the width and the depth for the four columns; they stay inside the platform.
    for (auto [x, z] : {std::pair{-0.38f, -0.3f}, {0.38f, -0.3f}, {-0.38f, 0.3f}, {0.38f, 0.3f}}) {
        Vec3 foot{x * h.width, base, z * h.depth};
        h.model.limb(foot, foot + Vec3{0, h.tall, 0}, 4, 3.6f, {LACQUER, 0.35f});
    }
    for (float z : {-0.3f, 0.3f}) h.bar(0, base + h.tall - 8, z * h.depth, h.width * 0.78f, 6, Color::rgb(0x2f7a70), 4);
    h.bar(0, base + 10, -0.3f * h.depth, h.width * 0.76f, 3, h.door, 4);
    // A hip of 0.42 at both ends leaves a ridge only 0.16 as long as the eaves, so the roof nearly
    // comes to a point under the ball.
    addRoof(h, {h.width + 14, h.depth * 1.12f, base + h.tall - 4, h.tall * 0.9f, 0.42f, 14}, h.roof);
    h.model.ball({0, base + h.tall * 1.9f + 8, 0}, {6, 7, 6}, {GOLD, 0.9f});
}

// Stands over the gap in a town wall: two towers of masonry, and a gatehouse that bridges them.
void townGate(House &h) {
    // The gate has fixed measures and does not use the tiles or tall. half is half of the gap, so
    // the passage is 240 wide and the towers stand from 120 to 186 on both sides.
    float half = 120, wide = 66, tall = 104;
    for (float side : {-1.f, 1.f}) {
        float x = side * (half + wide / 2);
        h.model.box({x, tall / 2, 0}, {wide, tall, 60}, {Color::rgb(0xb4a890)});
        for (int row = 0; row < 9; ++row)
            for (int i = 0; i < 3; ++i) {
                // Odd rows are shifted by 6 against even ones, so the joints between the stones do
                // not line up.
                float bx = x - wide / 2 + 11 + float(i) * 22 + (row % 2 ? 4.f : -2.f);
                h.model.box(
                    {bx, 6 + float(row) * 11.4f, 30.5f}, {19, 9.6f, 1.6f},
                    {lit(Color::rgb(0xbcb098), 0.14f * chance(uint32_t(row * 7 + i) + (side > 0 ? 50 : 0)) - 0.05f)});
            }
        h.model.box({x, tall + 2, 0}, {wide + 8, 6, 68}, {lit(STONE, 0.25f)});
        addLantern(h, x, tall * 0.62f, 44, 1.3f);
    }
    float y = tall - 4;
    h.model.box({0, y + 3, 0}, {2 * half + 2 * wide, 12, 58}, {DARK_WOOD});
    h.bar(0, y - 9, 30, 2 * half, 12, LACQUER, 5);
    h.bar(0, y - 10, 31, 2 * half, 2.4f, GOLD, 6);
    // A copy with lacquered posts. addWalls and addRoof take their measures as arguments and read
    // only the model and the colours from it.
    House upper{h.model, h.job, 2 * half + wide, 60, 56, h.roof, h.wall, LACQUER, h.door, h.seed};
    addWalls(upper, y + 9, 2 * half + wide * 0.7f, 44, 56, false, 7);
    addRoof(upper, {2 * half + wide * 1.5f, 96, y + 60, 58, 0.1f, 15}, h.roof);
}

void tent(House &h) {
    float top = h.tall * 1.2f, half = h.width * 0.44f, deep = h.depth * 0.42f;
    constexpr int SIDES = 24;
    std::vector<Vec3> points;
    for (int row = 0; row <= 8; ++row)
        for (int i = 0; i < SIDES; ++i) {
            // Eight folds round the tent. They are multiplied by t, so the cloth is smooth at the
            // top and swings by 5% at the hem.
            float t = float(row) / 8, a = float(i) / SIDES * TURN, fold = 1 + 0.05f * std::cos(a * 8) * t,
                  out = std::pow(t, 0.8f) * fold;
            points.push_back({std::cos(a) * half * out, top * (1 - t) + 2, std::sin(a) * deep * out});
        }
    // The points stop one short of a full turn, so the sheet is closed to join the last to the
    // first.
    h.model.sheet(points, SIDES, true, {h.roof});
    for (int i = 0; i < 8; ++i) {
        // The half step puts the seams in the hollows of the folds, where cos(a * 8) is -1;
        // reaching out to 1.03 keeps them in front of the cloth.
        float a = (float(i) + 0.5f) / 8 * TURN;
        h.model.limb({0, top, 0}, {std::cos(a) * half * 1.03f, 3, std::sin(a) * deep * 1.03f}, 1.4f, 1.6f,
                     {lit(h.roof, i % 2 ? 0.35f : -0.3f)});
    }
    h.model.leaf({0, -2, deep * 1.02f}, {0, h.tall * 0.95f, deep * 0.42f}, 34, {0, 0.3f, 1}, {Color::rgb(0x33241c)});
    h.beam({0, top - 4, 0}, {0, top + 16, 0}, 1.6f, WOOD);
    h.model.plate({{0, top + 16, 0}, {20, top + 11, 0}, {0, top + 6, 0}}, {GOLD});
}

void hut(House &h) {
    addWalls(h, 0, h.width - 20, h.depth * 0.62f, h.tall, true, 3);
    float half = h.width * 0.56f, deep = h.depth * 0.58f, top = h.tall * 1.75f;
    for (int row = 5; row >= 0; --row)  // layers of straw
        for (int i = 0; i < 26; ++i) {
            // The rows are a sixth apart, but a bundle covers about 0.27 of the slope, so it
            // overlaps the next row. The lowest bundles end just under the top of the wall.
            float t = float(row) / 6, u = float(i) / 25 * 2 - 1;
            float x = u * half * (0.72f + 0.28f * t);
            Vec3 from{x * 0.94f, top - (top - h.tall) * t, t * deep},
                to{x + (chance(h.seed + uint32_t(row * 40 + i)) - 0.5f) * 4, top - (top - h.tall) * (t + 0.27f),
                   (t + 0.26f) * deep};
            h.model.leaf(from, to, 12, {0, 0.6f, 1},
                         {lit(Color::rgb(0xd0a858), 0.22f * chance(h.seed + uint32_t(row * 31 + i * 7)) - 0.12f)});
        }
    h.model.limb({-half * 0.7f, top, 0}, {half * 0.7f, top, 0}, 6, 6, {Color::rgb(0xb08a48)});
}

// A shop's sign: one character on a board that hangs beside the door, and a cloth over it.
void addSign(PaintCanvas &canvas, const PaintJob &job, const House &h, Vec2 foot, float pitch) {
    std::string word = job.options.text("sign");
    if (word.empty()) return;
    std::vector<std::string> words;
    for (size_t at = 0; at < word.size();) {
        // In UTF-8 a first byte from 0xe0 up begins a character of three bytes, as common Chinese
        // ones are; an ASCII character is one byte.
        size_t length = uint8_t(word[at]) >= 0xe0 ? 3 : 1;
        words.push_back(word.substr(at, length)), at += length;
    }
    // The step wraps round: with three characters, step 5 takes the one at index 2. The return
    // above guarantees that there is at least one.
    const std::string &mine = words[size_t(job.step) % words.size()];
    float c = std::cos(pitch * TURN / 360), s = std::sin(pitch * TURN / 360);
    // Looking down at the pitch, height moves a point up by its cosine and depth moves it down by
    // its sine. With pitch 32, tall 104 and depth 181 this is 82 - 53, so the board hangs 29 above
    // the foot.
    Vec2 at{foot.x, foot.y - (h.tall * 0.93f * c - h.depth * 0.55f * s)};
    Rect board{at.x - 17, at.y - 15, 34, 30};
    canvas.shadow(PaintPath::round(board, 5), {faded(Color::rgb(0x1a0c08), 0.5f), 4, {1, 2}});
    canvas.fill(PaintPath::round(board, 5), Shade::down(board, Color::rgb(0x5a2a1c), Color::rgb(0x3a1a12)));
    canvas.line(PaintPath::round({board.x + 1.5f, board.y + 1.5f, 31, 27}, 4), GOLD, 1.6f);
    TextLook look{.font = job.options.theme().font("title"),
                  .size = 21,
                  .top = Color::rgb(0xffe9a8),
                  .bottom = Color::rgb(0xe8a83c),
                  .outline = Color::rgb(0x2a0e08),
                  .outlineWidth = 1.6f};
    canvas.text(mine, {at.x, at.y}, look);
}

Color pick(const PaintJob &job, const char *key, std::string_view fallback) {
    // The plural key holds the turn for one step: "roofs" of 40 turns the third step's colour by
    // 120, and step 0 keeps the base colour.
    return turned(job.color(key, fallback), job.options.number((std::string(key) + "s").c_str()) * float(job.step));
}

}  // namespace

// Options: form, tiles [columns, rows] that it stands on, tall (of a storey), roof, roofs (hue from kind to kind),
// wall, post, door, chimney, lanterns, sign (characters, one a kind).
void paintHouse(PaintCanvas &canvas, const PaintJob &job) {
    const PaintOptions &o = job.options;
    std::vector<float> tiles = o.numbers("tiles"), foot = o.numbers("foot");
    // The two numbers fall back separately, so tiles with a single entry still gets 3 rows.
    float pitch = o.number("pitch", 32), columns = tiles.empty() ? 4 : tiles[0], rows = tiles.size() > 1 ? tiles[1] : 3;
    ClayModel model;
    // The depth is stretched so that it looks rows * 32 high from the pitch: 3 rows at 32 degrees
    // need 96 / 0.53, about 181. The pitch must not be 0, since its sine divides. The values
    // follow the order of House's fields.
    House h{model,
            job,
            columns * 48,
            rows * 32 / std::sin(pitch * TURN / 360),
            o.number("tall", 104),
            pick(job, "roof", "#4f7f8c"),
            job.color("wall", "#f0e4cc"),
            job.color("post", "#7a3a28"),
            job.color("door", "#8a3324"),
            uint32_t(job.step) * 977 + 5};
    // A form that is missing or not listed here gives the plain house.
    std::string form = o.text("form");
    if (form == "tall")
        tallHouse(h);
    else if (form == "hall")
        greatHall(h);
    else if (form == "pagoda")
        pagoda(h);
    else if (form == "pavilion")
        pavilion(h);
    else if (form == "gate")
        townGate(h);
    else if (form == "tent")
        tent(h);
    else if (form == "hut")
        hut(h);
    else
        plainHouse(h);
    drawClay(canvas, job, model);
    // foot is measured from the left and from the bottom of the picture, so it is turned into a y
    // from the top; without both numbers there is no sign.
    if (foot.size() > 1) addSign(canvas, job, h, {foot[0], canvas.size().height - foot[1]}, pitch);
}

}  // namespace engine
