// Which of the events with opening hours (data::propActivity) run just now, by the server's time of day.
#pragma once

#include "engine/core/Clock.h"

namespace data {
struct Activity;
}

namespace resmng {

bool getActivityStatus(int id);  // false for an unknown one, and for a field boss who is dead
int getActivityOpenNumber();     // whatever the character's level

bool isShowItem(const data::Activity &activity);  // the character is high enough to be told of it

engine::LocalTime serverTime();       // the device's until the server has told its zone
void setServerZone(int secondsEast);  // of UTC
int todayAsNumber();                  // 20160406

}  // namespace resmng
