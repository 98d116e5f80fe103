#pragma once

#include "app/game/data/DataTable.h"

namespace data {

// The display name of a skill.
struct SkillName {
    int id = 0;
    std::string name;
    DATA_FIELDS(id, name)
};
inline const DataTable<SkillName> SKILL_NAME_LIST{"SKILL_NAME_LIST"};

}  // namespace data
