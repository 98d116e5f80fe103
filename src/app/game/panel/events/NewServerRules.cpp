/*
 * Turns the activity record of a new server into reward states, rows and counts. The constructor
 * copies the fields once, so a record object stays as it was sent, except for markLevelReward; the
 * character's level and guild are read live at each call. The state methods check the deadline,
 * then the claimed flag, then the condition. claimable counts through the same methods that build
 * the rows, so dots and rows agree.
 */
#include "app/game/panel/events/NewServerRules.h"

#include "app/game/model/ActivityRecord.h"
#include "native/role/GameRole.h"
#include "native/shared/GuildTitles.h"

using ui::RewardState;

namespace {

// LEVEL_ROWS must be no less than the highest row in use: hasLevelReward strips the flags of
// higher rows from there downwards.
constexpr int NO_LEVEL_FLAGS = 99, LEVEL_ROWS = 8;

int64_t powerOfTen(int exponent) {
    return exponent > 0 ? 10 * powerOfTen(exponent - 1) : 1;
}

}  // namespace

NewServerRecord::NewServerRecord(const resmng::Fields &fields)
    : level_reward_gotflag_(fields.num(activity::LEVEL_REWARDS, NO_LEVEL_FLAGS)),
      charge_reward_state(fields.num(activity::WEAPON_CLAIMED)),
      helper_reward_state(fields.num(activity::GUILD_GIFT_CLAIMED)),
      character_rank(fields.num(activity::RANKING_CLAIMED)),
      jifen(fields.num(activity::CHARGE_POINTS)),
      charge_num(fields.num(activity::TOPPED_UP)),
      server_start_day(fields.num(activity::SERVER_DAY)) {
    // leaders already has three empty strings from its declaration, and this loop relies on that
    // size.
    for (size_t i = 0; i < leaders.size(); ++i) leaders[i] = fields.text(activity::FIRST_PLACE + int(i));
}

// The deadline comes first, so even a claimed weapon turns NotMet from OPENING_DAYS on, the same
// day on which rankTiers opens its prizes.
RewardState NewServerRecord::weaponState() const {
    if (weaponIsOver()) return RewardState::NotMet;
    if (charge_reward_state != 0) return RewardState::Claimed;
    return reachedState(charge_num >= data::eventLadder("newServer.weapon").tiers.front().need, false);
}

RewardState NewServerRecord::guildGiftState() const {
    if (guildGiftIsOver()) return RewardState::NotMet;
    if (helper_reward_state != 0) return RewardState::Claimed;
    // Someone whose title is still the entering one has a guild name but doesn't count as a
    // member.
    const bool isMember = !role().mGuildName.empty() && role().mGuildTitle != resmng::GUILD_TITLE_TYPE_ENTERING;
    return reachedState(isMember, false);
}

// Nothing is ever claimed for good here: the points are the price.
RewardTiers NewServerRecord::pointTiers() const {
    RewardTiers tiers = tiersOf("newServer.points", rowlayout::POINTS,
                                [this](int, int points) { return reachedState(jifen >= points, false); });
    for (RewardTier &tier : tiers) tier.counts = ui::CountStyle::Stack;
    return tiers;
}

RewardTiers NewServerRecord::rankTiers() const {
    return rankingTiers("newServer.ranks", leaders, server_start_day >= data::OPENING_DAYS, character_rank != 0);
}

RewardTiers NewServerRecord::levelTiers() const {
    RewardTiers tiers = tiersOf("newServer.levels", rowlayout::LEVEL, [this](int i, int level) {
        return reachedState(role().mLevel >= level, hasLevelReward(i + 1));
    });
    for (RewardTier &tier : tiers) {
        const data::NamedPrize &prize = tier.rewards.front();
        tier.texts = {{"Label_8713", std::to_string(prize.count) + " " + prize.name}};
        tier.claimedAtOnce = true;
    }
    // Rows change places only now, when state and command are already fixed by ladder index, so a
    // moved row still claims its own prize. States claimed, claimable, not met, claimable give the
    // order 2, 4, 1, 3.
    std::stable_partition(tiers.begin(), tiers.end(),
                          [](const RewardTier &tier) { return tier.state == RewardState::Claimable; });
    return tiers;
}

int NewServerRecord::claimable(int tab) const {
    switch (tab) {
        case SUPER_CHARGE:
            return weaponState() == RewardState::Claimable;
        case CHARGE_POINTS:
            return countClaimable(pointTiers());
        case CHARGE_RANK:
            return countClaimable(rankTiers()) > 0;
        case DRAGON:
            return info().zzml_is_alive;
        case NEWCOMERS:
            return guildGiftState() == RewardState::Claimable;
        default:
            return 0;
    }
}

// Call it once for a row at most: a second mark makes the digit 2, and hasLevelReward then takes
// the remainder for a lower row's flag.
void NewServerRecord::markLevelReward(int row) {
    level_reward_gotflag_ += powerOfTen(row);
}

// Each claimed row adds its power of ten. For rows 2 and 3 the flags are 1100: asked for row 2,
// the loop takes off 1000 and 100 is left, so it is claimed; asked for row 1, nothing is left.
bool NewServerRecord::hasLevelReward(int row) const {
    int64_t rest = level_reward_gotflag_;
    for (int higher = LEVEL_ROWS; higher > row; --higher)
        if (powerOfTen(higher) <= rest) rest -= powerOfTen(higher);
    return powerOfTen(row) <= rest;
}
