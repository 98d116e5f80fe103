// The bosses that the client lists, announces and draws. The server decides which one lives.
#pragma once

#include "app/game/data/Prizes.h"

namespace data {

struct Boss {
    int id = 0;
    std::string name;  // also the key of the server's times
    std::string mapname;
    // Decimal digits, from the lowest: two for the suit's level in the daily guide (50, 55, 60, 70); the tab of the
    // boss window (2 to 4; 1 stands in rotation); then 1 where it drops soul equipment, rebirth equipment, artifact
    // points, skill books, rebirth stones.
    int tag = 0;
    int interval = 0;  // minutes, or in words:
    std::string intervalText;
    int limit = 0;                  // rebirths needed
    int bloodType = 1;              // stacked health bars
    int res_id = 0;                 // look
    std::string bg_name;            // picture below interface/big_pucture/
    std::vector<std::string> drop;  // in words: equipment, rebirth stones, artifact points, skill books
    std::vector<NamedPrize> drop_items;
    DATA_FIELDS(id, name, mapname, tag, interval, intervalText, limit, bloodType, res_id, bg_name, drop, drop_items)

    int leastLevel() const;  // of who may fight it
    std::string intervalInWords() const { return interval ? std::to_string(interval) + "分钟" : intervalText; }
};
inline const DataTable<Boss> propBoss{"propBoss"};
inline const DataTable<Boss> propShengZhuangZC{"propShengZhuangZC"};  // guardians of the holy equipment's battlefield

// Bosses of propBoss that stand side by side, one entry after the other.
struct BossRotation {
    std::vector<int> ids;
    DATA_FIELDS(ids)
};
inline const DataTable<BossRotation> newboss{"newboss"};

struct PersonalBoss {
    int id = 0;
    int tag = 0;  // 1 ordinary, 2 advanced, 3 high
    std::string name, mapname;
    int time_cd = 0;  // seconds until it is back
    int res_id = 0;
    std::string bg_name;
    std::vector<NamedPrize> drop_items;
    DATA_FIELDS(id, tag, name, mapname, time_cd, res_id, bg_name, drop_items)
};
inline const DataTable<PersonalBoss> propPersonalBoss{"propPersonalBoss"};

// What the places of the damage ranking get, by the boss's name. Place 1 first; the last row is for taking part.
struct RankPrizes {
    std::string id;
    std::vector<std::vector<NamedPrize>> places;
    DATA_FIELDS(id, places)
};
inline const DataTable<RankPrizes> rankPrizeInfo{"rankPrizeInfo"};

int bloodTypeOf(std::string_view bossName);  // 1 for a name without a row

}  // namespace data
