// The taoist's vestment: pale, with borders in its colour, the sign of yin and yang on chest and back, and a black cap.
#include "engine/paint/PaintLight.h"
#include "engine/paint/PaintSewing.h"

namespace engine {

namespace {

constexpr float FLOOR = -15.5f;
const Clay INK{Color::rgb(0x26242e), 0.2f}, WHITE{Color::rgb(0xfffdf6), 0.1f, 0.3f};

void addLongSkirt(ClayModel &m, const FigureLook &look, const Stride &stride) {
    addSkirt(m, look, stride, FLOOR);
    m.leaf({0, 3, 6.5f}, {0, FLOOR * 0.95f, 10.6f + stride.wide + stride.forward}, 6, {0, 0.2f, 1}, {look.trim, 0.2f});
}

// On the back: two halves, each with the other's eye.
void addSign(ClayModel &m, const FigureLook &look) {
    const Vec3 at{0, 11.5f, -6.6f};
    m.ball(at, {5.6f, 5.6f, 1}, {look.trim, 0.3f});
    m.ball(at + Vec3{0, 0, -0.5f}, {4.6f, 4.6f, 1}, WHITE);
    m.ball(at + Vec3{2, 0, -0.9f}, {2.7f, 4.3f, 1}, INK);
    m.ball(at + Vec3{-0.2f, 2.1f, -1.2f}, {2.3f, 2.3f, 1}, INK);
    m.ball(at + Vec3{0.2f, -2.1f, -1.5f}, {2.3f, 2.3f, 1}, WHITE);
}

void addCoat(ClayModel &m, const FigureLook &look, const Trunk &trunk) {
    addLapels(m, look, trunk, 0.45f, 20.6f);
    addSign(m, look);
}

void addCap(ClayModel &m, const FigureLook &look) {
    m.loft({{{0, 31, -3}, 6.6f, 6}, {{0, 30.6f, -3}, 7.6f, 7}, {{0, 22, -2}, 10.6f, 10.2f}}, INK, 4, true);
    m.loft({{{0, 24.4f, -2}, 10.8f, 10.6f}, {{0, 21, -2}, 12, 11.6f}}, {look.trim, 0.5f}, 18);
    m.ball({0, 23.4f, 9}, {1.9f, 2.2f, 1.1f}, {Color::rgb(0x7ae0b8), 1, 0.4f});
    for (float side : {-1.f, 1.f}) m.leaf({side * 2.5f, 23, -11}, {side * 5.5f, 2, -16}, 4, {0, 0.3f, -1}, INK);
}

}  // namespace

const FigureDress VESTMENT{addLongSkirt, addCoat, addWideSleeve, addCap, true};

}  // namespace engine
