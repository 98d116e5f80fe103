#include "localserver/Content.h"
#include "localserver/LimitedSale.h"
#include "localserver/Mall.h"
#include "localserver/events/EventContent.h"

#include <gtest/gtest.h>

#include <set>

#include "app/game/data/MapLinks.h"
#include "engine/core/Files.h"
#include "engine/core/Json.h"
#include "localserver/PlainReplies.h"
#include "localserver/SideTasks.h"
#include "localserver/world/Ground.h"

using namespace localserver;

namespace {

struct Checker {
    void known(bool is, const std::string &what, const std::string &where) {
        EXPECT_TRUE(is) << where << ": there is no " << what;
    }
    void spot(const MapRow &map, const std::string &place) {
        auto file =
            engine::Json::parse(engine::Files::readFile("res/interface/map/" + map.fileName() + ".json").value_or(""));
        known(place.empty() || file["places"][place].exists(), "place " + place, map.id);
    }
    void npc(const std::string &name, const std::string &where) { known(npcs.count(name), "townsman " + name, where); }
    std::set<std::string> npcs;
};

}  // namespace

TEST(ServerContent, WhatTheTablesNameExists) {
    data::Faults faults;
    const data::AnyTable *tables[]{&monsters, &maps,      &ways,    &skills,         &quests, &shops,
                                   &roles,    &strollers, &sayings, &gameParameters, &talks,  &sideTasks};
    for (const data::AnyTable *table : tables) table->check(faults);
    mallGoods.check(faults);
    inviteCodes.check(faults);
    discountTabs.check(faults);
    saleOffers.check(faults);
    for (const std::string &fault : faults.lines()) ADD_FAILURE() << fault;

    Checker check;
    for (const MapRow &map : maps) {
        check.known(maps.find(map.home), "home", map.id);
        check.spot(map, map.start.place);
        check.spot(map, map.safe.at.place);
        for (const NpcRow &npc : map.npcs) {
            check.spot(map, npc.at.place);
            check.known(npc.shop.empty() || shops.find(npc.shop), "shop " + npc.shop, npc.name);
            check.npcs.insert(npc.name);
        }
        for (const SpawnRow &spawn : map.spawns) {
            check.spot(map, spawn.at.place);
            check.known(monsters.find(spawn.monster), "monster " + spawn.monster, map.id);
        }
    }
    for (const QuestRow &quest : quests) {
        check.npc(quest.from, quest.title);
        check.npc(quest.to, quest.title);
        check.known(quest.monster.empty() || monsters.find(quest.monster), "monster " + quest.monster, quest.title);
    }
    for (const SkillRow &skill : skills) check.known(skill.pet.empty() || monsters.find(skill.pet), "pet", skill.pet);
}

// Automatic walks across maps follow the client's own list of links.
TEST(ServerContent, TheClientKnowsAllWays) {
    std::set<std::pair<std::string, std::string>> links;
    for (const data::MapLink &link : data::MINI_MAP_TBL) links.emplace(link.from, link.to);
    Checker check;
    for (const WayRow &way : ways) {
        ASSERT_TRUE(maps.find(way.map) && maps.find(way.otherMap)) << way.map << " " << way.otherMap;
        check.spot(*maps.find(way.map), way.place);
        check.spot(*maps.find(way.otherMap), way.otherPlace);
        EXPECT_TRUE(links.count({way.map, way.otherMap})) << way.map << " to " << way.otherMap;
        EXPECT_TRUE(links.count({way.otherMap, way.map})) << way.otherMap << " to " << way.map;
    }
}

// Auto-combat wanders from waypoint to waypoint until it sees a monster. It keeps away from the lairs of bosses.
TEST(ServerContent, AutoCombatFindsAllOrdinaryMonsters) {
    constexpr int SIGHT = 10, BOSS = 10;
    engine::Files files{""};
    files.addSearchPath("res");
    for (const MapRow &map : maps) {
        Ground ground(files, map.fileName());
        const data::Waypoints *way = data::MAP_LIST_PARAM.find(map.fileName());
        if (way)
            for (auto [x, y] : way->points) EXPECT_TRUE(ground.isFree({x, y})) << map.id << ": " << x << ", " << y;
        for (const SpawnRow &spawn : map.spawns) {
            if (monsters.find(spawn.monster)->strength >= BOSS) continue;
            Tile home = ground.at(spawn.at);
            bool found = way && std::any_of(way->points.begin(), way->points.end(), [&](const auto &point) {
                             return distance(home, {point[0], point[1]}) <= SIGHT;
                         });
            EXPECT_TRUE(found) << map.id << ": " << spawn.monster;
        }
    }
}
