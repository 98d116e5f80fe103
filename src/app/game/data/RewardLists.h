// Rewards that wait for the player, by the ids under which the server announces them.
#pragma once

#include "app/game/data/Prizes.h"

namespace data {

constexpr int FIRST_ONLINE_GIFT = 108, LAST_ONLINE_GIFT = 111;
constexpr int WIFI_REWARD_ID = 10001, DOWNLOAD_REWARD_ID = 10002, OFFLINE_REWARD_ID = 10211;
constexpr int FIRST_PUSHED_REWARD = 10262, LAST_PUSHED_REWARD = 10270;  // described by the server itself

struct RewardData {
    int id = 0;
    std::string name, title, short_desc;
    std::vector<std::string> desc;     // styled lines
    std::vector<std::string> actions;  // the second is the word that claims it
    std::vector<Prize> items;          // where they are the same for everybody
    int seconds = 0;                   // online, for an online gift
    int level = 0;                     // from which it can be claimed
    std::string icon = "gift_icon.png";
    DATA_FIELDS(id, name, title, short_desc, desc, actions, items, seconds, level, icon)

    std::string word() const { return actions.size() > 1 ? actions[1] : ""; }
};
inline const DataTable<RewardData> REWARD_DATA_LIST{"REWARD_DATA_LIST"};

// The lines of a reward that has steps, instead of its `desc`: those of the soul, the membership and the top-ups.
struct RewardStep {
    int reward = 0, step = 0;
    std::vector<std::string> desc;
    DATA_FIELDS(reward, step, desc)
};
inline const DataTable<RewardStep> rewardSteps{"rewardSteps"};

}  // namespace data
