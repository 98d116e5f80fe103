// The taoist's gown.
#include "engine/paint/PaintSewing.h"

namespace engine {

namespace {

// Skirt and sash ends share this lower limit, so a change moves both hems together.
constexpr float FLOOR = -15.5f;

void addLongSkirt(ClayModel &m, const FigureLook &look, const Stride &stride) {
    addSkirt(m, look, stride, FLOOR);
    addSashEnds(m, look, stride, FLOOR, 3.2f);
}

void addCoat(ClayModel &m, const FigureLook &look, const Trunk &trunk) {
    addLapels(m, look, trunk, 0.45f, 20.6f);
}

void addRibbon(ClayModel &m, const FigureLook &look) {
    // Male figures only: a band that widens as it falls from y 27 to 8 and drifts away from the
    // back.
    if (!look.female) m.limb({0, 27, -7}, {0, 8, -15}, 1.3f, 2, {look.trim, 0.8f});
}

}  // namespace

const FigureDress GOWN{addLongSkirt, addCoat, addWideSleeve, addRibbon, true};

}  // namespace engine
