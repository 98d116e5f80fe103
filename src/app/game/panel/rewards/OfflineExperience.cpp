/*
 * Reads the stored offline reward into minutes and one share of experience, and sends the claim.
 * The record is read anew at each call, so claim() goes by its state at the tap.
 */
#include "app/game/panel/rewards/OfflineExperience.h"

#include <algorithm>

#include "app/game/data/RewardLists.h"
#include "app/game/model/UserDataInfo.h"
#include "app/game/protocol/NetSend.h"
#include "app/resmng/NumberText.h"
#include "app/ui/FadeMsgPanel.h"

OfflineExperience OfflineExperience::stored() {
    const auto record = info().reward_id_list_.find(data::OFFLINE_REWARD_ID);
    if (record == info().reward_id_list_.end()) return {};
    // A missing or negative field counts as 0.
    auto number = [&fields = record->second](size_t i) {
        return i < fields.size() ? std::max(resmng::toNumber(fields[i]), 0) : 0;
    };
    return {.minutes = number(0), .share = number(2)};
}

void OfflineExperience::claim(int shares) {
    if (stored().share == 0) return FadeMsgPanel::show_common_msg("没有经验可以领取");
    NetSend::getGiftReward("getExpOffLine_" + std::to_string(shares));
}

std::string OfflineExperience::timeText() const {
    // 125 minutes become 7500 seconds, shown as "02:05:00".
    return resmng::hoursMinutesSeconds(int64_t(minutes) * 60);
}
