// After a month, or by the console's "merge", this is a server that two have become: it has that event, and no sprint.
#pragma once

namespace localserver {

class Player;

bool isMerged(const Player &player);

}  // namespace localserver
