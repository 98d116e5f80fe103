// The movements of the activity points' window.
#pragma once

#include <vector>

#include "engine/scene/Node.h"

namespace VitalityLogic {

// One after another shows itself and wobbles for `step` seconds; whoever moves already is left out.
void shakeEffect(const std::vector<engine::Node *> &nodes, double step, double delay);
// A row hops in; the later its `number`, the later and slower.
void playListeffect(engine::Node &row, int number, double step = 0.1);
void playWindowEffect(engine::Node &window, double seconds = 0.3);

}  // namespace VitalityLogic
