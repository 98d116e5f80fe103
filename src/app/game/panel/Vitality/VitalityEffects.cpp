/*
 * Builds the wobble of the chests, the entrance of a row and the swelling of a window from small
 * actions. Each movement ends at the angle, scale or shift of rest, so a node that plays to its
 * end needs no tidying up.
 */
#include "app/game/panel/Vitality/VitalityEffects.h"

using namespace engine;

namespace VitalityLogic {

namespace {

Action swing(double seconds, float degrees) {
    return sequence({rotateBy(seconds, degrees), rotateBy(seconds, -degrees)});
}

Action swell(double seconds, float scale) {
    return sequence({scaleTo(seconds, scale), scaleTo(seconds, 1)});
}

// By shares of its own height; its list keeps its place.
Action hop(double seconds, float from, float to) {
    return tween(seconds, from, to, [](Node &node, float share) { node.setShift({0, share * node.size().height}); });
}

}  // namespace

void shakeEffect(const std::vector<Node *> &nodes, double step, double delay) {
    double wait = 0;
    for (Node *node : nodes) {
        // The wait grows before the check, so a skipped node still uses up its turn.
        wait += delay;
        if (node->runningActions() > 0) continue;
        // Both swings go out and back: 2 * 0.3 + 2 * 0.2 fills exactly one step.
        node->run(sequence({engine::delay(wait), show(), swing(0.3 * step, 30), swing(0.2 * step, 15)}));
    }
}

void playListeffect(Node &row, int number, double step) {
    const Action bounce = sequence({hop(0.03, 0, -0.3f), hop(0.05, -0.3f, 0.2f), hop(0.02, 0.2f, 0)});
    row.setVisible(false);
    row.setOpacity(0);
    // With a step of 0.1, row 3 waits 0.3 seconds and fades in over 0.6.
    row.run(sequence({delay(step * number), show(), parallel({bounce, fadeIn(2 * step * number)})}));
}

void playWindowEffect(Node &window, double seconds) {
    window.setOpacity(0);
    window.run(parallel({fadeIn(seconds), sequence({swell(0.2 * seconds, 1.2f), swell(0.3 * seconds, 1.1f)})}));
}

}  // namespace VitalityLogic
