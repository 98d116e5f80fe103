// What waits behind the rewards button: a counter for each source, read from the client state.
#pragma once

#include <cstdint>

namespace data {
struct RewardData;
}

namespace resmng {

struct RewardStatus {
    int count = 0;        // towards the dot of the rewards button
    bool shown = false;   // the menu offers it
    bool badged = false;  // with a dot
};

RewardStatus getSignNum();
RewardStatus getMonthCardNum();
RewardStatus getSevenLoginNum();
RewardStatus getDailyOnlineNum();
RewardStatus getOfflineExpNum();
RewardStatus getWIFILoginNum();
RewardStatus getDownloadNum();
RewardStatus getOfficialRewardNum();
RewardStatus getPingLunNum();

int getRewardNumber();     // of all but the store review
int getRewardNumberBak();  // as the reward list counts

struct OnlineGift {
    int id = 0;           // 0: none is left today
    int64_t counted = 0;  // seconds, when the server announced it
};
OnlineGift getDailyOnlineInfo();
const data::RewardData *getDailyOnlineProp(int id);  // null: no online gift

// Seconds to count down; 0 once its time is reached. A countdown ends a little late, so that the server agrees.
int64_t secondsToOnlineGift(OnlineGift gift);

}  // namespace resmng
