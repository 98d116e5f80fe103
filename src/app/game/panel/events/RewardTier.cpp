/*
 * Makes rows out of ladders and works out or counts their states. tiersOf does the joining: it
 * takes caption, rewards and command from the ladder and asks a callback for the state.
 * rankingTiers builds on it and adds the holders' names.
 */
#include "app/game/panel/events/RewardTier.h"

#include "app/game/model/UserDataInfo.h"

using ui::RewardState;

RewardTiers tiersOf(std::string_view ladderId, const RowLayout &layout, const TierState &stateOf) {
    const data::EventLadder &ladder = data::eventLadder(ladderId);
    RewardTiers tiers;
    for (int i = 0; i < ladder.size(); ++i) {
        const data::EventTier &tier = ladder.tiers[size_t(i)];
        // Only the layout's address is kept, so the layout must outlive the rows, as the rowlayout
        // constants do.
        tiers.push_back({.layout = &layout,
                         .caption = tier.caption,
                         .rewards = tier.rewards,
                         .state = stateOf(i, tier.need),
                         .command = ladder.commandOf(i)});
    }
    return tiers;
}

RewardState sentState(int64_t number) {
    return number == 1 ? RewardState::Claimable : number == 2 ? RewardState::Claimed : RewardState::NotMet;
}

// An unmet condition outweighs the claimed flag.
RewardState reachedState(bool reached, bool claimed) {
    if (!reached) return RewardState::NotMet;
    return claimed ? RewardState::Claimed : RewardState::Claimable;
}

int countClaimable(const RewardTiers &tiers) {
    return int(std::ranges::count(tiers, RewardState::Claimable, &RewardTier::state));
}

// Digits count from 1. The packed number 121 with three digits gives 2.
int countClaimableDigits(int64_t packedStates, int digits) {
    int count = 0;
    for (int digit = 1; digit <= digits; ++digit) count += resmng::getBitValue(packedStates, digit) == 1;
    return count;
}

RewardTiers rankingTiers(std::string_view ladder, const std::vector<std::string> &holders, bool over, bool claimed) {
    RewardTiers tiers = tiersOf(ladder, rowlayout::RANK, [&](int rank, int) {
        // Needs a holder, even an empty one, for each row of the ladder; at() throws otherwise,
        // before the loop below indexes unchecked.
        const std::string &holder = holders.at(size_t(rank));
        return reachedState(over && !holder.empty() && holder == info().character_name_, claimed);
    });
    for (size_t rank = 0; rank < tiers.size(); ++rank) {
        RewardTier &tier = tiers[rank];
        tier.texts = {{"Label_PrsentPlayerName", holders[rank].empty() ? "空缺" : holders[rank]}};
        // An empty text, unlike an unset one, replaces the state's own words, so the rows of other
        // players stay silent.
        if (tier.state == RewardState::NotMet) tier.gotText = "";
        tier.counts = ui::CountStyle::Stack;
        tier.claimedAtOnce = true;
    }
    return tiers;
}
