// The tables that the validator checks: one line an include and one line a table. Lines may stand in any order.
#include "app/game/data/Achievements.h"
#include "app/game/data/Activities.h"
#include "app/game/data/ActivityLimits.h"
#include "app/game/data/Artifacts.h"
#include "app/game/data/Bosses.h"
#include "app/game/data/Composing.h"
#include "app/game/data/Events.h"
#include "app/game/data/Gems.h"
#include "app/game/data/GodPower.h"
#include "app/game/data/Guides.h"
#include "app/game/data/HolyEquipment.h"
#include "app/game/data/LoginCalendars.h"
#include "app/game/data/Lotteries.h"
#include "app/game/data/MagicTreasure.h"
#include "app/game/data/MapLinks.h"
#include "app/game/data/Mounts.h"
#include "app/game/data/PropItem.h"
#include "app/game/data/PropItemPlus.h"
#include "app/game/data/Rebirth.h"
#include "app/game/data/RewardLists.h"
#include "app/game/data/RoleNames.h"
#include "app/game/data/RuleTexts.h"
#include "app/game/data/SkillNames.h"
#include "app/game/data/SoulAtlas.h"
#include "app/game/data/SoulProtection.h"
#include "app/game/data/SoulStoneShop.h"
#include "app/game/data/SoulVessels.h"
#include "app/game/data/SpecialRings.h"
#include "app/game/data/TalkPages.h"
#include "app/game/data/Tasks.h"
#include "app/game/data/Titles.h"
#include "app/game/data/Vip.h"
#include "app/game/data/VitalityData.h"

namespace data {

// DataTable.h declares these two instantiations extern, so other sources rely on the code
// generated here, and without these lines the program may fail to link. KeyOf picks int for an id
// that converts to int and std::string_view for any other id. Rows without an id get an empty key
// type of their own, which needs no line here.
template class RowIndex<int>;
// With std::string ids these keys are views into the rows themselves, which is why load() fills
// the index only after the last row has been read.
template class RowIndex<std::string_view>;

// checkAllTables() walks this list through AnyTable, whose virtual check() hides the different row
// types. A table left out still works for the game, because it loads itself at its first use, but
// its references are then never checked. One listed twice would have its faults reported twice.
const std::vector<const AnyTable *> &allTables() {
    // Built once, at the first call, and kept to the end, so callers may hold on to the reference.
    // Taking the addresses reads no file; a table is loaded only when its rows are first asked
    // for, for instance by check(). The order here is also the order in which faults are reported.
    static const std::vector<const AnyTable *> TABLES{
        &GODPOWER_DESC,
        &GameMusic,
        &MAP_LIST_PARAM,
        &MERGE_ITEM_INFO,
        &MERGE_ITEM_MAX,
        &MINI_MAP_TBL,
        &REWARD_DATA_LIST,
        &SKILL_NAME_LIST,
        &STOP_AUTO_TBL,
        &TASK_LIST_PARAM,
        &TASK_LIST_STATE,
        &achieveData,
        &boardFloors,
        &cheng_chang,
        &eventDates,
        &eventLadders,
        &demonMedals,
        &fabao_data,
        &fabaoqiling_data,
        &growthAdvice,
        &hc_data,
        &hcfu_data,
        &itemPlus,
        &newboss,
        &npc_msg,
        &propAchieve,
        &propActivity,
        &propAllKillTigerItem,
        &propBaoXiang,
        &propBoss,
        &propCoolName,
        &propFaBao,
        &propHorseAdds,
        &propHorseForbiddenMaps,
        &propHorsesBase,
        &propItem,
        &propItemPlus,
        &propPersonalBoss,
        &propScoreShopItems,
        &propServerGift,
        &propShengZhuangZC,
        &propSoulStone,
        &propStage,
        &propThirtyLogin,
        &propTotalLogin,
        &propVip,
        &memberCards,
        &priceTiers,
        &dailyTopUpGift,
        &firstTopUpWeapons,
        &pointsMalls,
        &propTiger,
        &propNormalTigerItem,
        &propXunBaoBox,
        &prop_guide,
        &rankPrizeInfo,
        &rewardSteps,
        &roleNames,
        &ruleTexts,
        &sortTujian,
        &soulLevels,
        &soulVessels,
        &artifactChains,
        &pointGear,
        &ringCatalogue,
        &ringLevels,
        &ringRecipes,
        &system_openlimit,
        &VitalityData::rewardStage,
        &VitalityData::taskList,
        &tujianTB,
        &upStarAttr,
        &upStarCost,
        &xj_data,
        &zhuansheng_chuang_bei,
        &zhuansheng_data,
        &zhuansheng_skill,
        &zhuansheng_skill_shengji,
    };
    return TABLES;
}

}  // namespace data
