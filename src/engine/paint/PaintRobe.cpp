// The mage's robe: a short cape over the shoulders, and a jewel on the brow.
#include "engine/paint/PaintSewing.h"

namespace engine {

namespace {

// Dresses a figure in a long skirt with sash ends, a cape over crossed lapels, wide sleeves and a
// jewel. Skirt and sash take the same FLOOR, so the tips of the sash follow when the hem is moved.
constexpr float FLOOR = -15.5f;

void addLongSkirt(ClayModel &m, const FigureLook &look, const Stride &stride) {
    addSkirt(m, look, stride, FLOOR);
    addSashEnds(m, look, stride, FLOOR, 2);
}

void addCapelet(ClayModel &m, const FigureLook &look, const Trunk &trunk) {
    const float wide = look.female ? 10.6f : 12;
    addLapels(m, look, trunk, 0.28f, 14.5f);
    m.loft({{{0, 21.8f, 0}, 4.6f, 4.4f}, {{0, 19.6f, 0}, wide * 0.82f, 6.6f}, {{0, 16.2f, 0}, wide, 8}}, {look.second},
           18);
    // Begins 0.1 outside the cape's last ring, so that the trim isn't buried in the cloth.
    m.loft({{{0, 16.6f, 0}, wide + 0.1f, 8.1f}, {{0, 15, 0}, wide + 0.4f, 8.4f}}, {look.trim, 0.6f}, 18);
}

void addBrowJewel(ClayModel &m, const FigureLook &look) {
    m.ball({0, 20.4f, 12.6f}, {1.9f, 1.9f, 1.1f}, {look.trim, 0.9f, 0.3f});
}

}  // namespace

const FigureDress ROBE{addLongSkirt, addCapelet, addWideSleeve, addBrowJewel, true};

}  // namespace engine
