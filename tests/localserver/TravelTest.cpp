/*
 * Builds the world from res and asks, map by map, where a traveller is put for each place gathered
 * there: the start, the townsmen, the activity points and, on one map, the dragon's place. Each
 * arrival must be a free tile within distance 4 of its place and clear of the townsmen, and a
 * failure names the map and tile.
 */
#include "localserver/Travel.h"

#include <gtest/gtest.h>

#include "app/game/data/Activities.h"
#include "app/game/data/Events.h"
#include "engine/core/Clock.h"
#include "engine/core/Files.h"
#include "localserver/Calendar.h"
#include "localserver/world/Npc.h"
#include "localserver/world/World.h"

using namespace localserver;

// Scrolls and doors lead to a map's start; events, tasks, guides and the lists of townsmen to a place on it.
TEST(Travel, WhoArrivesNeitherHidesATownsmanNorStandsBehindOne) {
    engine::Files files{""};
    files.addSearchPath("res");
    engine::ManualClock clock;
    Characters characters{""};
    Calendar calendar{clock, ""};
    World world{files, characters, calendar, 1};

    for (const MapRow &row : maps) {
        const Map &map = world.map(row.id);
        std::vector<Tile> places{map.ground.at(row.start)}, townsmen;
        for (const NpcRow &npc : row.npcs) townsmen.push_back(map.ground.at(npc.at));
        places.insert(places.end(), townsmen.begin(), townsmen.end());
        for (const data::Activity &event : data::propActivity)
            if (event.point.map == row.id) places.push_back({event.point.x, event.point.y});
        if (row.id == data::DRAGON_MAP) places.push_back({data::DRAGON_X, data::DRAGON_Y});
        for (const Tile place : places) {
            const Tile arrival = placeInSight(map, place);
            const std::string where = row.id + " " + std::to_string(place.x) + ", " + std::to_string(place.y);
            EXPECT_TRUE(map.ground.isFree(arrival)) << where;
            EXPECT_LE(distance(arrival, place), 4) << where;  // within earshot
            // Both offsets count: for a townsman at 10, 10 an arrival at 11, 12 fails, while 12,
            // 10 or 10, 13 passes.
            for (const Tile townsman : townsmen)
                EXPECT_TRUE(std::abs(arrival.x - townsman.x) > 1 || std::abs(arrival.y - townsman.y) > 2) << where;
        }
    }
}
