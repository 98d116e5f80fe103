// What starts anew each day.
//
//     if (!takeTry(player, "escorts", 3)) return;
//
//     const NewDays days{{tellEscorts}};
#pragma once

#include <string_view>

#include "localserver/Answers.h"
#include "localserver/Calendar.h"

namespace localserver {

Calendar &calendarOf(const Player &player);
void tellServerDay(const Player &player);  // and the zone of its clock

// Counters of a character that are 0 again tomorrow.
int countToday(const Player &player, std::string_view key);
void setToday(Player &player, std::string_view key, int count);
int addToday(Player &player, std::string_view key, int more = 1);  // returns the new count

// Both refuse with an alert.
bool hasTriesLeft(const Player &player, int left);
bool takeTry(Player &player, std::string_view key, int aDay);  // counts one more, while fewer are counted

// Runs for each day on which a character plays, its first one too: at midnight, or at its login before the greetings.
struct NewDay {
    void (*run)(Player &player);
};
using NewDays = Rows<NewDay>;

// What a day gives or takes, after the rows above: not again when a clock that was wrong brings the day back.
struct DailyDue {
    void (*settle)(Player &player);
};
using DailyDues = Rows<DailyDue>;

void watchDay(Player &player);  // runs the rows if the character hasn't seen this day yet

}  // namespace localserver
