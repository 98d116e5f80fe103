// The rewards of a new server, as the activity record has them.
#pragma once

#include "app/game/panel/events/RewardTier.h"
#include "app/resmng/Texts.h"

struct NewServerRecord {
    enum Tab : int { SUPER_CHARGE = 1, CHARGE_POINTS, CHARGE_RANK, LEVEL_REWARDS, DRAGON, NEWCOMERS };

    NewServerRecord() = default;  // before the first one
    explicit NewServerRecord(const resmng::Fields &fields);

    int64_t level_reward_gotflag_ = 0;
    int charge_reward_state = 0, helper_reward_state = 0, character_rank = 0;  // 0: not claimed
    int jifen = 0, charge_num = 0;
    std::vector<std::string> leaders{"", "", ""};  // of topping up
    int server_start_day = 0;

    bool weaponIsOver() const { return server_start_day >= data::OPENING_DAYS; }
    bool guildGiftIsOver() const { return server_start_day >= data::GUILD_GIFT_DAYS; }
    ui::RewardState weaponState() const;
    ui::RewardState guildGiftState() const;
    RewardTiers pointTiers() const;
    RewardTiers rankTiers() const;
    RewardTiers levelTiers() const;  // claimable ones first; a tier's command is its number
    int claimable(int tab) const;

    void markLevelReward(int row);  // from 1
    bool hasLevelReward(int row) const;
};
