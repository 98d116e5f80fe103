// The days on which a character has played. Each new one is told as the deeds "login days" and "login streak".
#pragma once

#include "app/game/data/Fields.h"

namespace localserver {

struct Attendance {
    static constexpr const char *KEY = "attendance";
    int days = 0;
    int streak = 0;  // days in a row
    int lastDate = 0;
    DATA_FIELDS(days, streak, lastDate)
};

}  // namespace localserver
