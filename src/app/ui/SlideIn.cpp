/*
 * Brings nodes in one after another: each starts shifted from its place, waits for its turn and
 * then moves home as the shift falls to zero.
 */
#include "app/ui/SlideIn.h"

namespace ui {

namespace {
constexpr double STAGGER = 0.07;  // seconds from row to row
constexpr int SLIDING = 7270;
}  // namespace

void slideIn(const RowList &rows, engine::Vec2 offset, double seconds) {
    auto shift = [offset](engine::Node &row, float share) { row.setShift({offset.x * share, offset.y * share}); };
    for (int i = 0; i < rows.count(); ++i) {
        engine::Widget *row = rows.row(i).root();
        // A slide left from an earlier call would go on setting the shift against the new one.
        row->stopByTag(SLIDING);
        row->setVisible(false);
        shift(*row, 1);
        // The share falls from 1 to 0. Row 2 waits 2 * 0.07 = 0.14 seconds, then shows at the full
        // offset.
        row->run(engine::sequence({engine::delay(i * STAGGER), engine::show(), engine::tween(seconds, 1, 0, shift)}),
                 SLIDING);
    }
}

void riseIn(engine::Node &card, int place) {
    constexpr float DEPTH = -200;
    constexpr double SECONDS = 0.15;
    auto lift = [](engine::Node &node, float height) { node.setShift({0, height}); };
    // Set at once, because the tween has no effect until the delay is over.
    lift(card, DEPTH);
    card.run(engine::sequence({engine::delay(place * STAGGER), engine::tween(SECONDS, DEPTH, 0, lift)}), SLIDING);
}

}  // namespace ui
