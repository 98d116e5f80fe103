// What skills do. Each row of res/data/server/skills.json names one of these effects; whatever number its description
// tells (SkillNames.h) is the one that counts here.
#pragma once

#include <string_view>

#include "localserver/Content.h"
#include "localserver/world/Actor.h"

namespace localserver {

class Fighter;
class Player;
struct LearntSkill;

struct Cast {
    Player &player;
    const SkillRow &row;
    int level;        // of the skill
    Fighter *victim;  // null: none
};

struct SkillEffect {
    std::string_view name;
    void (*run)(Cast &cast);
    bool strikes = false;  // an enemy within reach
};
const SkillEffect *skillEffect(std::string_view name);  // null for a passive skill

void tellSkill(const Player &player, const LearntSkill &skill);

}  // namespace localserver
