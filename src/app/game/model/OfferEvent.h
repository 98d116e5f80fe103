// The state of the short event with a login gift and top-up tiers.
#pragma once

#include <cstdint>
#include <optional>

struct OfferEvent {
    struct State {
        int loginGift = 0;  // 1 claimable, 2 claimed
        int64_t toppedUp = 0;
        int64_t tierStates = 0;  // a digit each
    };
    std::optional<State> huo_dong_567_info;  // nothing until the server tells
};
