// What the server tells of the character's last visit.
#pragma once

#include <cstdint>

struct LoginState {
    int64_t LastLoginStamp = 0;  // seconds since 1970; 0: there was none
    bool isFirstLogin = false;   // of this day
};
