// Counts down to the next online gift, and then has the red dot of the rewards counted anew. The seconds are the client
// state's, so the next map's HUD goes on with them.
#pragma once

#include <cstdint>

#include "app/game/main/HudPart.h"

class GiftClock : public HudPart {
public:
    static constexpr int NO_GIFT = -10;  // as the delay

    explicit GiftClock(GameUILayer &hud);

    void startGiftTime();

private:
    void updateGiftTime();

    int64_t countedUntil_ = 0;  // monotonic milliseconds
};
