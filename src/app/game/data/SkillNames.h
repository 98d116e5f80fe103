#pragma once

#include "app/game/data/DataTable.h"

namespace data {

// How a skill is called and what it does.
struct SkillName {
    int id = 0;
    std::string name;
    std::string desc;  // "{}" stands for a number that depends on the skill's level
    DATA_FIELDS(id, name, desc)
};
inline const DataTable<SkillName> SKILL_NAME_LIST{"SKILL_NAME_LIST"};

}  // namespace data

namespace resmng {

// What a skill does at a level from 0 to 3; "" for a skill without a description.
std::string getSkillDesc(int skillId, int level);
std::vector<double> numbersOfSkill(int skillId, int level);  // that its description names, in order

}  // namespace resmng
