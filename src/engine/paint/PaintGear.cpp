/*
 * Turns a job into a grade, the grade into four colours, and gives the painters of gear their
 * common frame and brushes. A painter hands paintGear a callback; the glow is laid down first,
 * then the callback runs in a scaled and centred box of 64 by 64, and stars and the corner sign
 * come last, on top. Inside the callback, piece and jewel give parts the same outline and light,
 * and bothSides makes symmetric outlines from one half. Colours are settled in steps: the table,
 * then a finish for high grades, then the job's own options.
 */
#include "engine/paint/PaintGear.h"

namespace engine {

namespace {

constexpr Color hex(uint32_t value) {
    return Color::rgb(value);
}

// From plain iron to dragon gold.
const GearColors GRADES[] = {
    {hex(0x9aa0a6), hex(0x8b6a45), hex(0x7d6a55), hex(0xb9b2a0)},
    {hex(0xb98a52), hex(0x7a4a22), hex(0x8c4a32), hex(0xd0493a)},
    {hex(0xb9c4cf), hex(0xb98b3f), hex(0x3d6ea5), hex(0x4aa3e8)},
    {hex(0x9ccfb0), hex(0xc79c48), hex(0x2f8462), hex(0x46d08a)},
    {hex(0xd9dfe6), hex(0xcfa347), hex(0x4f5fb8), hex(0x7f8cff)},
    {hex(0xe3b653), hex(0xa83226), hex(0xa8322a), hex(0xff5a45)},
    {hex(0xb49ce0), hex(0xd8ae5c), hex(0x6d3fa0), hex(0xd56bff)},
    {hex(0xd86a52), hex(0xf0c260), hex(0x8c1f2b), hex(0xffb03a)},
    {hex(0xa9e4f2), hex(0xe6eef5), hex(0x2e86a8), hex(0x9ff6ff)},
    {hex(0xffd466), hex(0xe8502a), hex(0xc23a1a), hex(0xffe27a)},
};
// Kept as a signed int so that a negative grade compares as smaller and ends at entry 0 instead of
// turning into a huge unsigned number.
constexpr int GRADE_COUNT = int(std::size(GRADES));

}  // namespace

// An explicit "grade" wins and loses its fraction; the fallback step is raised to at least 0. A
// negative option passes through here and is clamped in gearColors.
int gearGrade(const PaintJob &job) {
    return int(job.options.number("grade", float(std::max(0, job.step))));
}

// Above the ten plain grades the noble colours come again: in gold, in black and gold, in ivory and gold.
GearColors gearColors(int grade) {
    // The two humblest rows are left out of the repeats, so each finish covers eight grades: 10 to
    // 17, 18 to 25, and 26 onward.
    constexpr int HUMBLE = 2, NOBLE = GRADE_COUNT - HUMBLE;
    struct Finish {
        uint32_t metal, trim;
        float metalShare, clothLight;
    };
    constexpr Finish FINISHES[]{
        {0xf6e3b0, 0xf0bd52, 0.4f, -0.3f}, {0x2b2433, 0xffc747, 0.68f, -0.6f}, {0xfffaf0, 0xffd36b, 0.7f, 0.55f}};
    // This return also guarantees that grade - GRADE_COUNT is not negative below, where it becomes
    // an unsigned index.
    if (grade < GRADE_COUNT) return GRADES[std::max(0, grade)];

    // Grade 21 gives 11 / 8 = 1, the second finish, and 11 % 8 = 3, row 2 + 3 = 5. From 34 on the
    // finish stays at the last one while the rows go on cycling.
    const Finish &finish = FINISHES[std::min<size_t>((grade - GRADE_COUNT) / NOBLE, std::size(FINISHES) - 1)];
    GearColors colors = GRADES[HUMBLE + (grade - GRADE_COUNT) % NOBLE];
    colors.metal = mix(colors.metal, Color::rgb(finish.metal), finish.metalShare);
    colors.cloth = lit(colors.cloth, finish.clothLight);
    colors.trim = Color::rgb(finish.trim);
    colors.jewel = turned(colors.jewel, 0, 1.25f);
    return colors;
}

GearColors gearColors(const PaintJob &job) {
    GearColors colors = gearColors(gearGrade(job));
    // Must come first: "jewel" then replaces its part of this colour, while "cloth" is only mixed
    // into it.
    if (job.options.has("color")) colors.metal = colors.cloth = colors.jewel = job.color("color", "");
    if (job.options.has("jewel")) colors.jewel = job.color("jewel", "");
    if (job.options.has("cloth")) colors.cloth = mix(colors.cloth, job.color("cloth", ""), 0.6f);
    return colors;
}

GearColors vestmentColors(GearColors colors) {
    // The trim has to take the cloth's colour before the cloth is paled, or the borders would
    // vanish into it.
    colors.trim = colors.cloth;
    colors.cloth = mix(colors.cloth, Color::rgb(0xfff8ea), 0.8f);
    return colors;
}

void paintGear(PaintCanvas &canvas, const PaintJob &job, const std::function<void()> &draw) {
    float side = std::min(canvas.size().width, canvas.size().height);
    // The default fit leaves a margin: a side of 128 gives 2 * 0.84 = 1.68 per unit, a box of
    // about 107.5. The corner then puts the box's point (32, 32) on the canvas centre.
    float size = side / 64 * job.options.number("fit", 0.84f);
    Vec2 corner = canvas.box().center() - Vec2{32, 32} * size;
    int grade = gearGrade(job);
    Color light = gearColors(job).jewel;
    // Without the option, grades below 12 get no glow, 12 to 19 a weaker one, and 20 up the full
    // one.
    float glow = job.options.number("glow", grade >= 20 ? 1.f : grade >= 12 ? 0.6f : 0.f);
    if (glow > 0)
        canvas.fill(
            PaintPath::circle(canvas.box().center(), side / 2),
            Shade::around(canvas.box().center(), side / 2,
                          {{0, faded(light, 0.75f * glow)}, {0.5f, faded(light, 0.3f * glow)}, {1, faded(light, 0)}}));
    canvas.moved({size, 0, 0, size, corner.x, corner.y}, draw);
    // Placed as shares of the side and not in the box of 64, so "fit" neither moves nor scales
    // these stars.
    if (grade >= 20)
        for (Vec2 star : {Vec2{0.16f, 0.2f}, Vec2{0.82f, 0.3f}, Vec2{0.3f, 0.84f}})
            canvas.fill(PaintPath::star(star * side, side * 0.07f, side * 0.014f, 4), lit(light, 0.75f));
    cornerSign(canvas, job, canvas.box(1));
}

void piece(PaintCanvas &canvas, const PaintPath &path, Color color, float contrast) {
    Rect box = path.bounds();
    // Stroked before the fill, which then covers the inner half, so about 1.1 of the 2.2 remains
    // visible outside the shape.
    canvas.line(path, lit(color, -0.78f), 2.2f);
    canvas.fill(path, Shade({box.x, box.y}, {box.right(), box.top()},
                            {{0, lit(color, 0.5f * contrast)}, {0.4f, color}, {1, lit(color, -0.5f * contrast)}}));
}

void jewel(PaintCanvas &canvas, Vec2 center, float radius, Color color) {
    PaintPath stone = PaintPath::circle(center, radius);
    canvas.line(stone, lit(color, -0.75f), 1.6f);
    canvas.fill(stone, Shade::around(center - Vec2{radius * 0.3f, radius * 0.35f}, radius * 1.4f,
                                     {{0, lit(color, 0.75f)}, {0.4f, color}, {1, lit(color, -0.55f)}}));
    canvas.fill(PaintPath::ellipse(center - Vec2{radius * 0.32f, radius * 0.4f}, radius * 0.3f, radius * 0.2f),
                faded({}, 0.85f));
}

PaintPath bothSides(std::string_view half) {
    PaintPath path = PaintPath::parse(half);
    // A copy, because the loop appends to the path while it reads the old steps.
    std::vector<PaintPath::Step> steps = path.steps();
    auto other = [](Vec2 p) { return Vec2{64 - p.x, p.y}; };
    auto end = [](const PaintPath::Step &step) { return step.kind == PaintPath::Step::Curve ? step.c : step.a; };
    // Walks the half backwards from its last step to step 1; step 0 is the opening move and serves
    // only as an end point. "M32 3 L40 10 L32 20" gains lines to (24, 10) and (32, 3).
    for (size_t i = steps.size(); i-- > 1;) {
        Vec2 to = other(end(steps[i - 1]));
        if (steps[i].kind == PaintPath::Step::Curve)
            path.curveTo(other(steps[i].b), other(steps[i].a), to);
        else
            path.lineTo(to);
    }
    return path.close();
}

}  // namespace engine
