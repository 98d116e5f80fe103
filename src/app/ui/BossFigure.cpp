/*
 * Shows a boss without its other dress parts and switches between two actions on a repeating
 * timer.
 */
#include "app/ui/BossFigure.h"

namespace ui {

namespace {
constexpr int WALK = 1, ATTACK = 4, NOTHING = -1;
constexpr double TURN = 1.6;  // seconds
}  // namespace

BossFigure::BossFigure(int look) {
    auto play = [this, look](int action) { setDress({look, NOTHING, NOTHING, NOTHING, action}); };
    setName("BossFigure");
    turnHalfRight();
    play(WALK);
    // The walk has already begun above, so the flag starts as true and the first tick, after 1.6
    // seconds, strikes.
    run(engine::every(TURN, [play, walks = true]() mutable {
        walks = !walks;
        play(walks ? WALK : ATTACK);
    }));
}

void BossFigure::showIn(engine::Node &place, int look) {
    place.removeAllChildren();
    if (look > 0) place.add(std::make_shared<BossFigure>(look));
}

}  // namespace ui
