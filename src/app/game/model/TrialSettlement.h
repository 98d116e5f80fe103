// What the trial tower offers at the end of a stretch, for its window: that one may be closed and come back.
#pragma once

#include <cstdint>
#include <map>
#include <string>

struct TrialSettlement {
    std::string items;           // as the server has told them
    std::map<int, int> redrawn;  // a card's slot to the type id that it shows now
    std::string rerolls;         // so many times; "": never
    bool isLast = false;         // the tower ends here
    int64_t shownAt = 0;         // of the monotonic clock: hidden until then
};
