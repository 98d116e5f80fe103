// Poor people's clothes, and none.
#include "engine/paint/PaintSewing.h"

namespace engine {

namespace {

// Makes two dresses from the shared sewing functions by fixing their measures: a hem at -9, lapels
// that begin at 0.45 and 20.6, sleeves in the colour of the skin. BARE keeps just these arms.
void addShortSkirt(ClayModel &m, const FigureLook &look, const Stride &stride) {
    addSkirt(m, look, stride, -9);
}

void addCoat(ClayModel &m, const FigureLook &look, const Trunk &trunk) {
    addLapels(m, look, trunk, 0.45f, 20.6f);
}

void addBareArm(ClayModel &m, const FigureLook &look, const FigureArm &arm) {
    addNarrowSleeve(m, arm, {look.skin});
}

}  // namespace

const FigureDress RAGS{addShortSkirt, addCoat, addBareArm, nullptr}, BARE{nullptr, nullptr, addBareArm, nullptr};

}  // namespace engine
