// What a beginner is taught. A character that began at the first level gets its controls and its skills introduced one
// by one; any other has them from the start.
#pragma once

#include "localserver/Content.h"

namespace localserver {

class Player;

void teach(Player &player, const GuideRow &guide);  // a scene only once

}  // namespace localserver
