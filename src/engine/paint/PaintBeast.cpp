// Animals, mounts and monsters. A look says how one is built; the same few builds make a whole bestiary.
#include "engine/paint/PaintBeast.h"

namespace engine {

namespace {

// The order is that of the action numbers in the pictures. Everything up to PREPARE is a repeating
// motion, which the frame timing relies on.
enum Action { IDLE, WALK, RUN, PREPARE, ATTACK, MAGIC, INJURY, DIE };

Move moveOf(int action, float t) {
    Move m{t};
    // Half a sine wave: it peaks at t = 0.43, is back at 0 by 0.87 and rests there.
    float strike = std::sin(std::min(1.f, t * 1.15f) * TURN / 2);
    switch (action) {
        case WALK:
            m.stride = 26, m.rise = 0.8f * std::abs(wave(t));
            break;
        case RUN:
            m.stride = 48, m.rise = 3 * std::abs(wave(t)), m.rear = 5 * wave(t + 0.25f);
            break;
        case ATTACK:
            // The second term pulls the beast back by 4 at t = 0 and is gone at 0.25, a short
            // crouch before the leap.
            m.lunge = 13 * strike - 4 * std::max(0.f, 0.25f - t) * 4, m.rear = 20 * wave(t * 0.9f), m.bite = strike,
            m.stride = 14;
            break;
        case MAGIC:
            m.rear = 26 * strike, m.rise = 2 * strike, m.bite = strike;
            break;
        case INJURY:
            m.lunge = -6 * strike, m.rear = 12 * strike;
            break;
        case DIE:
            // Squaring makes the fall gather speed: 41 degrees at t = 0.5, and the full 90 from
            // 0.74 on.
            m.fall = 90 * std::min(1.f, t * 1.35f) * std::min(1.f, t * 1.35f), m.rise = 0;
            break;
        default:
            m.rise = 0.5f * wave(t), m.rear = 1.5f * wave(t + 0.3f);
    }
    return m;
}

Coat coatOf(const PaintJob &job) {
    Color coat = job.color("coat", "#a8794a");
    float shine = job.options.number("shine", 0.1f);
    Coat c;
    c.fur = {coat, shine};
    // A colour that is not given is derived from the coat, so one option is enough for a whole
    // beast.
    c.belly = {job.options.has("belly") ? job.color("belly", "") : lit(coat, 0.35f), shine};
    c.dark = {job.options.has("dark") ? job.color("dark", "") : lit(coat, -0.6f), shine};
    c.accent = {job.options.has("accent") ? job.color("accent", "") : lit(coat, -0.35f), 0.5f,
                job.options.number("glow", 0)};
    c.eye = {job.options.has("eye") ? job.color("eye", "") : Color::rgb(0x1c1216), 0.6f,
             job.options.has("eye") ? 1.f : 0.f};
    return c;
}

}  // namespace

void addEyes(ClayModel &m, const Coat &c, Vec3 place, float size) {
    for (float side : {-1.f, 1.f}) {
        m.ball({side * place.x, place.y, place.z}, {size * 0.8f, size * 1.15f, size * 0.6f}, c.eye);
        // The glint is shifted to the same side on both eyes, not mirrored, as if from one light.
        m.ball({side * place.x - size * 0.25f, place.y + size * 0.45f, place.z + size * 0.45f},
               {size * 0.3f, size * 0.35f, size * 0.25f}, {Color{}, 0, 1});
    }
}

// The picture's numbers are id * 100 + action, direction and frame. Options: build, those of the build (PaintBeast.h),
// and the colours coat, belly, dark, accent and eye.
void paintBeast(PaintCanvas &canvas, const PaintJob &job) {
    static const std::unordered_map<std::string, BeastBuild *> BUILDS = {
        {"quadruped", buildQuadruped}, {"dragon", buildDragon}, {"spider", buildSpider}, {"snake", buildSnake},
        {"flyer", buildFlyer},         {"blob", buildBlob},     {"cart", buildCart},     {"flower", buildFlower},
        {"frog", buildFrog},           {"golem", buildGolem}};
    auto build = BUILDS.find(job.options.text("build", "quadruped"));
    if (build == BUILDS.end()) return;

    int action = job.number() % 100, direction = job.numbers.size() > 1 ? job.numbers[1] : 3;
    // Repeating actions divide by all steps, so with 8 frames the last is at 7/8 and does not
    // double the first. The others divide by 7 and end at exactly 1, the final pose.
    float t = float(job.step) / float(std::max(1, action <= PREPARE ? job.steps : job.steps - 1));
    Move move = moveOf(action, t);
    // These sink down instead of falling over.
    const bool soft = build->second == buildBlob || build->second == buildSnake || build->second == buildFlower;
    // Direction 4 faces the viewer. The move comes after the turn so that the lunge follows the
    // gaze, and before the roll so that the lift of up to 5.4 for a fallen body points up.
    Joint root =
        Joint{}.yawed(float(4 - direction) * 45).moved({0, move.rise + (soft ? 0 : move.fall * 0.06f), move.lunge});
    const bool looksLeft = direction > 4;
    if (!soft) root = root.rolled(looksLeft ? move.fall : -move.fall);  // the legs towards the viewer

    ClayModel model;
    build->second(model, job, coatOf(job), root, move);
    drawClay(canvas, job, model);
}

}  // namespace engine
