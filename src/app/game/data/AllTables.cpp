// The tables that the validator checks: one line an include and one line a table. Lines may stand in any order.
#include "app/game/data/Achievements.h"
#include "app/game/data/ActivityLimits.h"
#include "app/game/data/Composing.h"
#include "app/game/data/Gems.h"
#include "app/game/data/GodPower.h"
#include "app/game/data/MagicTreasure.h"
#include "app/game/data/MapLinks.h"
#include "app/game/data/PropItem.h"
#include "app/game/data/PropItemPlus.h"
#include "app/game/data/SkillNames.h"
#include "app/game/data/SoulAtlas.h"
#include "app/game/data/Tasks.h"

namespace data {

const std::vector<const AnyTable *> &allTables() {
    static const std::vector<const AnyTable *> TABLES{
        &GODPOWER_DESC,    &MAP_LIST_PARAM,  &MERGE_ITEM_INFO, &MERGE_ITEM_MAX, &MINI_MAP_TBL, &SKILL_NAME_LIST,
        &STOP_AUTO_TBL,    &TASK_LIST_PARAM, &TASK_LIST_STATE, &achieveData,    &fabao_data,   &fabaoqiling_data,
        &hc_data,          &hcfu_data,       &itemPlus,        &propItem,       &propItemPlus, &sortTujian,
        &system_openlimit, &tujianTB,        &xj_data,
    };
    return TABLES;
}

}  // namespace data
