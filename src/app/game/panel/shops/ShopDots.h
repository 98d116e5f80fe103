// What waits for the player behind the buttons of the membership and the games of chance.
#pragma once

namespace resmng {

struct VipNum {
    int count = 0;
    bool cardWaits = false, levelWaits = false;
};
VipNum getVipNum();  // all 0 until the server has told the states of the level gifts

bool getFirstChargeStatus();   // the gift for the first top-up is earned, and not taken
int getDailyFirstChargeNum();  // that for the day's first one

int getQibaoNum();  // free rolls
int getTigerNum();  // hits left, on the days of the event

}  // namespace resmng
