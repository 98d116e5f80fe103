// How characters grow: experience, strength, equipment and skills by level.
#pragma once

#include <string>

#include "localserver/Character.h"
#include "localserver/world/Fighter.h"

namespace data {
struct PropItem;
}

namespace localserver {

class Player;
struct SkillRow;

constexpr int HIGHEST_LEVEL = 120;
bool hasLevel(const Player &player, int level);  // refuses with an alert

int experienceFor(int level);  // to leave it
// Beyond the main line a level costs so many times more, and kills and tasks teach as many times more.
int experienceFactor(int level);
Powers powersOf(const Character &character);  // with everything it wears, and what the features add (Bonus.h)
Look lookOf(const Character &character);
int combatPower(const Character &character);

// Notes of a character that several features read.
constexpr std::string_view REBIRTHS_NOTE = "rebirths", PK_VALUE_NOTE = "pk value";
constexpr std::string_view ACHIEVEMENT_POINTS_NOTE = "achievement points";
constexpr std::string_view SPOUSE_NOTE = "spouse", WEDDING_TIME_NOTE = "wedding";
int rebirthsOf(const Character &character);
int pkValueOf(const Character &character);
int pkStateOf(const Character &character);  // 0 blameless, 1 yellow name, 2 red name
constexpr int RED_NAME_STATE = 2;

int wornPosition(int typeId);                                       // the first slot of its kind; 0: can't be worn
bool fitsSlot(int typeId, int wornPosition);                        // of some kinds one wears two
bool fits(const Character &character, const data::PropItem &item);  // by job and gender
std::string whyNotWorn(const Character &character, int typeId);     // "" when it may wear it

// Equipment that monsters of its level drop: no medals, special rings, or pieces that last some days.
bool isOrdinaryGear(const data::PropItem &item);

Item makeItem(int typeId, int count = 1);
// What a character of its level has: something to wear, potions, money and its skills.
void equip(Character &character);
// Adds the skills that its level has brought. Returns the new ones.
std::vector<LearntSkill> learnSkills(Character &character);

// What a skill needs to leave a level: so many uses, and a character of this level.
struct SkillStep {
    int uses = 0, level = 0;
};
constexpr int TOP_SKILL_LEVEL = 3;
SkillStep nextStep(const SkillRow &skill, int level);

}  // namespace localserver
