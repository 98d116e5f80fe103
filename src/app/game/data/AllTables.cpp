// The tables that the validator checks: one line an include and one line a table. Lines may stand in any order.
#include "app/game/data/PropItem.h"
#include "app/game/data/PropItemPlus.h"
#include "app/game/data/SkillNames.h"

namespace data {

const std::vector<const AnyTable *> &allTables() {
    static const std::vector<const AnyTable *> TABLES{
        &itemPlus,
        &propItem,
        &propItemPlus,
        &SKILL_NAME_LIST,
    };
    return TABLES;
}

}  // namespace data
