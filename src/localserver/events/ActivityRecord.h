// The record of what a character has left to do today. Each feature says what stands in its own fields; the client
// hears of a change by itself.
//
//     const ActivityFields fields{
//         {activity::BOTTLES_DRUNK, [](Player &player) { return std::to_string(countToday(player, "bottles")); }},
//     };
#pragma once

#include "app/game/data/ActivityFields.h"
#include "localserver/Answers.h"

namespace localserver {

struct ActivityField {
    int field;
    std::string (*text)(Player &player);
};
using ActivityFields = Rows<ActivityField>;

}  // namespace localserver
