// Which skills a job has, and what windows need to know of each.
#pragma once

#include <functional>
#include <string>
#include <vector>

namespace resmng {

// By ascending id, without those that a learnt one has replaced.
std::vector<int> skillsOfJob(int job, const std::function<bool(int skill)> &isLearnt);

bool IsPassiveSkill(int skill);  // works by itself, and is never on the wheel
int getNeedLevel(int skill);     // of the character, to learn it; 0: not known
std::string skillName(int skill);
std::string getSkillIcon(int skill);

}  // namespace resmng
