/*
 * Hides each row and gives it delayed actions that show it and move it into place. All of them are
 * started at once, and only their delays differ.
 */
#include "engine/scene/Entrance.h"

#include "engine/scene/Action.h"
#include "engine/scene/Node.h"

namespace engine {

namespace {

Action slide(Vec2 from, double seconds) {
    return ease(Easing::SineOut, tween(seconds, 1, 0, [from](Node &node, float left) { node.setShift(from * left); }));
}

// With 0.15 s it grows to 1.2 in 0.1 s and settles at 1 in 0.05 s.
Action pop(double seconds) {
    return sequence({scaleTo(seconds * 2 / 3, 1.2f), scaleTo(seconds / 3, 1)});
}

}  // namespace

void enterStaggered(const std::vector<Node *> &rows, const Entrance &entrance) {
    bool slides = entrance.from != Vec2{};
    double wait = entrance.wait;
    for (Node *row : rows) {
        Node *mover = entrance.part.empty() ? row : row->find(entrance.part);
        row->setVisible(false);
        row->run(sequence({delay(wait), show()}));
        if (mover) {
            slides ? mover->setShift(entrance.from) : mover->setScale(0.2f);
            mover->run(
                sequence({delay(wait), slides ? slide(entrance.from, entrance.seconds) : pop(entrance.seconds)}));
        }
        // With a step of 0.07 and no wait, the third row starts at 0.14 s.
        wait += entrance.step;
    }
}

}  // namespace engine
