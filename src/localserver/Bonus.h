// What a feature adds to a character: to its powers, its combat power and its look. The rows stand beside the feature's
// answers; there is no list of them anywhere else:
//
//     const BonusSources bonuses{{[](const Character &me, Bonus &bonus) {
//         int level = me.number("soul level");
//         bonus.attack += {level, 2 * level};
//         bonus.power += 50 * level;
//     }}};
//     const LookSources looks{{[](const Character &me, Look &look) { look.title = me.note("title"); }}};
//
// After a change call `player.changeClothes()`: it counts everything anew, and tells the client and those who see it.
#pragma once

#include "localserver/Answers.h"

namespace localserver {

constexpr int PERCENT = 100;  // shares are hundredths of a percent

struct Bonus {
    int hp = 0, mp = 0;
    int hpShare = 0, mpShare = 0;  // of the whole, flat gains included
    Range armour, magicArmour, attack, magic, spirit;
    int accuracy = 0, dodge = 0, luck = 0;
    int critical = 0, criticalDamage = 0, criticalGuard = 0;  // as in Powers
    int armourIgnored = 0, magicArmourIgnored = 0;
    int absorbed = 0;
    Range reduction;
    int power = 0;  // combat power

    void addToAttacks(Range range) {  // of all three jobs
        attack += range;
        magic += range;
        spirit += range;
    }
    void addToArmours(Range range) {
        armour += range;
        magicArmour += range;
    }
    // What the player reads in a table, a line for each: "物理攻击 +50-100", "生命上限 +72". With its combat power.
    void addDescribed(std::string_view lines);
};

struct BonusSource {
    void (*add)(const Character &me, Bonus &bonus);
};
using BonusSources = Rows<BonusSource>;

// It finds the look as the worn items make it.
struct LookSource {
    void (*dress)(const Character &me, Look &look);
};
using LookSources = Rows<LookSource>;

}  // namespace localserver
