// Which of the events with opening hours (data::propActivity) run just now, by the device's clock.
#pragma once

namespace data {
struct Activity;
}

namespace resmng {

bool getActivityStatus(int id);  // false for an unknown one, and for a field boss who is dead
int getActivityOpenNumber();     // whatever the character's level

bool isShowItem(const data::Activity &activity);  // the character is high enough to be told of it

int todayAsNumber();  // 20160406

}  // namespace resmng
