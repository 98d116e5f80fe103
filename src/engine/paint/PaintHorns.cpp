// What stands on a head: horns and crowns.
#include "engine/paint/PaintFigure.h"

namespace engine {

namespace {

// Puts horns, a crown or both on a head, as the figure's look asks. addHorns sets the model's
// joint to the head first, since addCrown and the horns add their shapes in the head's space. The
// two are chosen separately, so a tyrant's face with ox horns gets both; the horns named "crown"
// are bone spikes, not the gold crown.
const Clay BONE{Color::rgb(0xe8dcc0), 0.4f};

void addCrown(ClayModel &m, const FigureLook &look) {
    const Clay gold{look.trim, 0.9f};
    m.loft({{{0, 23, -0.6f}, 12, 12}, {{0, 17.6f, -0.4f}, 14.6f, 14.4f}}, gold, 20);
    for (int i = -2; i <= 2; ++i) {  // the middle one is the tallest
        // The points follow the curve of the band: x of 0, 5 and 10 gives z of 13.8, 12.4 and 8.3.
        float x = 5 * float(i), z = 13.8f - 0.055f * x * x;
        m.leaf({x, 17.5f, z}, {x * 1.25f, 33 - 2.4f * std::abs(float(i)), z - 1.5f}, 6, {x * 0.06f, 0, 1}, gold);
    }
    m.ball({0, 20.6f, 14.8f}, {2.2f, 2.8f, 1.3f}, {look.eyes, 1, 0.7f});
}

}  // namespace

void addHorns(ClayModel &m, const Joint &head, const FigureLook &look) {
    m.joint = head;
    if (look.horns == "tiara" || look.face == "tyrant") addCrown(m, look);
    auto horn = [&](std::initializer_list<Vec3> way, float thick) {
        const std::vector<Vec3> points(way);
        for (size_t i = 0; i + 1 < points.size(); ++i) {
            // Thickness falls evenly to a tenth at the tip: four points and a thick of 3.4 give
            // 3.4, 2.38, 1.36 and 0.34. A piece ends as thick as the next begins, so no step
            // shows.
            auto at = [&](size_t k) { return thick * (1 - 0.9f * float(k) / float(points.size() - 1)); };
            m.limb(points[i], points[i + 1], at(i), at(i + 1), BONE);
        }
    };
    for (float side : {-1.f, 1.f}) {
        if (look.horns == "ox")
            horn({{side * 7.5f, 20, 1}, {side * 16, 23, 2}, {side * 21, 29, 4}, {side * 20, 37, 6}}, 3.4f);
        if (look.horns == "demon")
            horn({{side * 6.5f, 20, 2}, {side * 12, 27, 1}, {side * 13, 34, -2}, {side * 9, 41, -3}}, 3.2f);
        if (look.horns == "ram")
            horn({{side * 7, 20, 1},
                  {side * 15, 24, -4},
                  {side * 20, 18, -5},
                  {side * 19, 10, 0},
                  {side * 16, 7, 6},
                  {side * 18, 11, 10}},
                 3.8f);
        if (look.horns == "crown")
            for (float x : {3.5f, 8.f, 11.5f})
                horn({{side * x, 21 - x * 0.3f, 4 - x * 0.5f}, {side * x * 1.45f, 34 - x * 0.7f, 1 - x * 0.5f}}, 2.2f);
    }
}

}  // namespace engine
