// What the client knows of maps that it has not entered.
#pragma once

#include "app/game/data/DataTable.h"

namespace data {

// A way from one map to another, for walks across maps. Most pairs stand both ways.
struct MapLink {
    std::string from, to;
    DATA_FIELDS(from, to)
};
inline const DataTable<MapLink> MINI_MAP_TBL{"MINI_MAP_TBL"};

// Maps whose id contains the text end every automatic walk.
struct StopMap {
    std::string fragment;
    DATA_FIELDS(fragment)
};
inline const DataTable<StopMap> STOP_AUTO_TBL{"STOP_AUTO_TBL"};

// Where auto-combat wanders when it sees no monster, in this order. A map without a row: anywhere near.
struct Waypoints {
    std::string id;  // the map's name
    std::vector<std::array<int, 2>> points;
    DATA_FIELDS(id, points)
};
inline const DataTable<Waypoints> MAP_LIST_PARAM{"MAP_LIST_PARAM"};

// The music of a map, as GameAudio plays it.
struct MapMusic {
    std::string id;
    int music = 0;
    DATA_FIELDS(id, music)
};
inline const DataTable<MapMusic> GameMusic{"GameMusic"};

}  // namespace data
