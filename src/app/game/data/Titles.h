// Titles, the escort-points shop, the copies and the advice of the daily guide.
#pragma once

#include "app/game/data/DataTable.h"

namespace data {

// An achievement title; its id is the level that unlocks it.
struct AchievementTitle {
    int id = 0;
    std::string name, need;
    std::vector<std::string> add;
    DATA_FIELDS(id, name, need, add)
};
inline const DataTable<AchievementTitle> propAchieve{"propAchieve"};

struct HonourTitle {
    int id = 0;
    std::string name, desc;
    std::string add_title, add_desc;  // a bonus; "" for none
    DATA_FIELDS(id, name, desc, add_title, add_desc)
};
inline const DataTable<HonourTitle> propCoolName{"propCoolName"};

constexpr int SCORE_CATE_FASHION = 1, SCORE_CATE_STRENTHEN = 2;
struct ScoreShopItem {
    int category = 0;
    ItemId itemid;
    std::string name, desc;
    int costScore = 0;
    DATA_FIELDS(category, itemid, name, desc, costScore)
};
inline const DataTable<ScoreShopItem> propScoreShopItems{"propScoreShopItems"};

// A copy that is entered from the daily guide.
struct Stage {
    int id = 0;
    std::string name;
    int reslv = 0;  // level needed
    int type = 0;   // 1 for one player, 2 for a team
    std::string drop, annex;
    std::string callback;  // the server's word
    DATA_FIELDS(id, name, reslv, type, drop, annex, callback)
};
inline const DataTable<Stage> propStage{"propStage"};

// A way to become stronger, by what it belongs to: fabao, shen_li, yuan_shen, yu_yi, zhuang_bei, shen_qi.
struct Advice {
    std::string category;
    std::string name, desc;
    int need_level = 0;
    int xing = 0;  // how much it helps, 1 to 5
    DATA_FIELDS(category, name, desc, need_level, xing)
};
inline const DataTable<Advice> growthAdvice{"growthAdvice"};

struct GrowthTip {
    std::string title, desc;
    DATA_FIELDS(title, desc)
};
inline const DataTable<GrowthTip> cheng_chang{"cheng_chang"};

}  // namespace data
