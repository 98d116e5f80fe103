// Places in the three groups of auto-combat options that UserData keeps. Switches and flags are 0 or 1.
#pragma once

enum SwitchOption : int {  // bGroup
    PICK_GOLD = 0,
    PICK_OTHER = 1,
    PICK_POTION = 2,
    AUTO_PK = 3,
    SINGLE_SKILL = 4,
    GROUP_SKILL_A = 5,
    GROUP_SKILL_B = 6,
    SUPPORT_SKILL = 7,
    PICK_SUN_WATER = 8,
    PICK_SUPER_SUN_WATER = 9,
    PICK_EQUIPMENT = 10,  // of quality 1; the better ones follow, up to 15
    SAFE_AREA = 16,       // ENTER_SAFE_AREA or LEAVE_SAFE_AREA
};

enum FlagOption : int {  // fGroup
    DRINK_HP = 0,
    DRINK_MP = 1,
    RANDOM_TELEPORT = 4,
    HOME_TELEPORT = 5,
    FIGHT_STARTED = 6,
};

enum NumberOption : int {  // tGroup
    HP_THRESHOLD = 0,      // percent
    MP_THRESHOLD = 1,
};
