// When the server last told how long the bosses stay away: their seconds count from then.
#pragma once

#include <cstdint>

class BossTimes {
public:
    void toldNow();
    double left(int secondsTold) const;  // 0 or less: the boss is up

private:
    int64_t toldAt_ = 0;  // monotonic milliseconds
};
