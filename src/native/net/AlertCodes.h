// Data that the server sends inside an info alert: cNotifyAlert with subtype ALERT_DATA_SUBTYPE, one of these codes as
// its type, and the text described here. "a,b" are fields with commas between, "literal" is a table literal.
#pragma once

constexpr int ALERT_DATA_SUBTYPE = 99;

namespace AlertDataCode {

enum Code : int {
    // --- VIP, month card, top-up
    VIP_DAYS_LEFT = 10002,         // number
    VIP_MINUTES_LEFT = 100074,     // number
    VIP_ACTIONS = 100082,          // number
    VIP_LEVEL = 100089,            // number
    VIP_ROW = 100096,              // literal: a row of propVip
    TOPPED_UP = 100097,            // ingots ever
    CARD_KIND = 100098,            // 0 none
    CARD_ITEMS = 100099,           // literal: {gift, blessing, clearing}, type ids
    CARD_PK_CLEARS = 100100,       // left
    CARD_END = 100101,             // seconds since 1970
    VIP_REWARDS = 100104,          // literal: list by level, 0 not reached, 1 claimable, 2 claimed
    CARD_GIFT_TAKEN = 100106,      // today: 0 or 1
    CARD_BLESSING_TAKEN = 100107,  // today: 0 or 1
    DAILY_TOP_UP = 100045,         // number,number

    // --- rewards
    REWARD = 100013,                // reward,state (0: gone),more...
    OFFICIAL_REWARD = 100120,       // literal: {state, {{type, count}, ...}}
    OFFICIAL_REWARD_TEXT = 100134,  // text
    WIFI_REWARD = 100022,           // 0 or 1
    OFFLINE_EXPERIENCE = 100095,    // minutes gained,still open,three counts
    SEVEN_LOGINS = 100132,          // literal: 7 claimed flags, days
    MONTH_SIGN = 100133,  // literal: 31 days, sign day, today, make-up day, count, days, make-ups, month, open
    CHEST_ITEM = 100090,  // item name,count

    // --- growth
    GOD_POWER_ENCHANTED = 13,          // number
    ARTIFACT_POINTS = 14,              // number
    SOUL_LEVEL = 100019,               // level,soul stones,reward time,reward waits,rewards left
    GOD_POWER = 100023,                // level,power
    ARTIFACT_WEAPON_RAISED = 100025,   // nothing
    ARTIFACT_CLOTHES_RAISED = 100026,  // nothing
    ARTIFACT_DISCOUNT = 100056,        // fields
    SOUL_STONES = 100066,              // number
    TITLE_STATES = 100055,             // literal
    TITLE_STATE = 100054,              // number
    DEMON_TOKENS = 100112,             // number
    FORGING_EVENT = 100117,            // percent,text
    CULTIVATION = 100076,              // three numbers
    CULTIVATION_SHOWN = 100077,        // text

    // --- events
    EVENT_STARTS = 100012,          // event,text
    FIELD_BOSS_DEAD = 100016,       // name
    EVENT_BOSS = 100068,            // "true": alive
    SPRINT_TOP_UP = 100047,         // states of the tiers
    SPRINT_SPENT = 100049,          // ingots,states of the tiers
    SPRINT_STRENGTHEN = 100050,     // name#claimed, ten times
    SPRINT_SOUL = 100051,           // level,three names,claimed,two packed numbers
    SPRINT_GOD_POWER = 100052,      // level,three names,claimed,six flags
    SPRINT_FAME = 100053,           // three names,claimed,packed number
    SERVER_DAY = 100111,            // days since the server opened[,seconds east of UTC of its clock]
    MYSTERY_EVENT = 100114,         // nothing
    MYSTERY_EVENT_STATE = 100115,   // two fields
    SPENDING_EVENT = 100119,        // nothing
    SPENDING_EVENT_STATE = 100118,  // number,number
    MERGE_EVENT = 100121,           // 19 fields
    MERGE_DAY = 100122,             // number
    EVENT_TOP_UP = 100135,          // ingots
    MALL_DISCOUNT = 100061,         // 1: on,more...
    MARRIAGE_EVENT = 100062,        // on,line,line,price factor

    // --- games of chance
    DICE_POINTS = 100059,      // fields
    TREASURE_POINTS = 100060,  // fields
    TREASURE_WON = 100088,     // item name,count

    // --- fights and instances
    WORLD_BOSSES = 100067,            // name,seconds...#index#times left#name,seconds...#"true": open
    BATTLE_SCORES = 100017,           // ours,theirs,leader,leader's
    BATTLE_OWN_SCORE = 100018,        // score,kills
    TASK_MONSTERS_LEFT = 100065,      // fields
    GATHERING = 100070,               // name,seconds
    GATHERING_BROKEN = 100071,        // name
    GATHERED = 100072,                // name
    MAY_GATHER = 100073,              // "true" or not
    INSTANCE_REWARD = 100085,         // bound ingots,experience
    DEMON_TOWER_ENTERED = 100086,     // experience,...
    DEMON_TOWER = 100087,             // monsters left
    FREE_REVIVALS = 100102,           // left
    NO_AUTO_REVIVAL = 100113,         // nothing
    PERSONAL_BOSSES_BOUGHT = 100126,  // number
    DRINKING = 100130,                // text,milliseconds
    DRINKING_BROKEN = 100131,         // text
    BONFIRE = 100140,                 // number

    // --- other players
    GUILD_APPLICANT = 100014,       // two words: the second is a name
    GUILD_APPLICANT_GONE = 100015,  // as above
    WEDDING = 100136,               // name
    VIEWED_DRESS = 100103,          // literal: clothes, weapon, cloak, unused; the same three of the fashion
    VIEWED_PLAYER = 100105,         // VIP level##level##rebirths##job##spouse
    VIEWED_ITEMS_CLEARED = 100110,  // nothing

    // --- the client itself
    PACKS_NOT_LOADED = 100027,      // nothing
    OPEN_TASKS = 100078,            // tab
    OPEN_SKILL_SETTINGS = 100079,   // nothing
    OPEN_NEARBY = 100080,           // nothing
    TELEPORTS_LEFT = 100081,        // number
    GUIDE = 100116,                 // ronglu, wing, xiangqian, task, fabao
    SHOW_FASHION_CLOTHES = 100123,  // 0 or 1
    SHOW_FASHION_WEAPON = 100124,   // 0 or 1
    SHOW_FASHION_CLOAK = 100125,    // 0 or 1
};

}  // namespace AlertDataCode
