// Which of the events with opening hours (data::propActivity) run just now, by the device's clock.
#pragma once

namespace resmng {

bool getActivityStatus(int id);  // false for an unknown one, and for a field boss who is dead
int getActivityOpenNumber();     // whatever the character's level

int todayAsNumber();  // 20160406

}  // namespace resmng
