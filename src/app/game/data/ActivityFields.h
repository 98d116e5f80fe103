// The places in the activity record, counted from 0. The server sends them joined by the separator.
#pragma once

namespace activity {

constexpr int RECORD_MARK = 1000001;  // stands first
constexpr const char *SEPARATOR = "*#@";

enum Field : int {
    STAGE_1 = 1,  // entries left; stages 2 to 7 follow
    FAMILY_EXERCISE_1 = 8,
    FAMILY_EXERCISE_2,
    BOTTLES_DRUNK,  // at the bonfire, today
    DEMON_TOKENS,   // held
    BOSS_FIGHTS_1,  // today: against personal bosses, and against those of the world event
    BOSS_FIGHTS_2,
    LEVEL_REWARDS,  // claimed: 10 to the power of each row's number, added up
    WEAPON_CLAIMED,
    CHARGE_POINTS,
    RANKING_CLAIMED,
    GUILD_GIFT_CLAIMED,
    TOPPED_UP,
    FIRST_PLACE,  // a name; the second and third follow
    SERVER_DAY = 23,
    STAGE_8,
    GATHERINGS_LEFT,  // on the island of ice and fire, today
    FIELDS,
};

}  // namespace activity
