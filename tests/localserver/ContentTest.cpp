/*
 * Holds the tables that the server plays by against one another, against the map files under res
 * and against the tables in data that tell players about events, bosses and ways. No server is
 * started: the tests walk through rows and look up whatever these mention by name or id. Places
 * become tiles through a Ground read from the map's file, and distances and free tiles are judged
 * on that. The tests share nothing but the tables, so their order doesn't matter. Paths are
 * relative, so they have to run in the folder that holds res.
 */
#include "localserver/Content.h"
#include "localserver/LimitedSale.h"
#include "localserver/Mall.h"
#include "localserver/events/EventContent.h"

#include <gtest/gtest.h>

#include <set>

#include "app/game/data/Activities.h"
#include "app/game/data/Bosses.h"
#include "app/game/data/Events.h"
#include "app/game/data/MapLinks.h"
#include "app/game/data/TalkPages.h"
#include "engine/core/Files.h"
#include "engine/core/Json.h"
#include "localserver/ContentTables.h"
#include "localserver/PlainReplies.h"
#include "localserver/Rewards.h"
#include "localserver/SideTasks.h"
#include "localserver/Townsfolk.h"
#include "localserver/events/EventBosses.h"
#include "localserver/world/Ground.h"
#include "native/net/Protocol.h"

using namespace localserver;

namespace {

// Its checks use EXPECT, so a missing name is noted and the walk goes on: one run lists them all.
// npc() knows only the names put into npcs before, so the maps have to be walked first.
struct Checker {
    void known(bool is, const std::string &what, const std::string &where) {
        EXPECT_TRUE(is) << where << ": there is no " << what;
    }
    // A row without a place passes. Any other place has to be a key under "places" in the file of
    // the map, whose name comes from the row and not from its id.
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
    std::set<std::string> known;
    // Every table writes its faults into the same list, which is reported further down, one
    // failure for each line, so that a fault in one table doesn't hide those of the next.
    for (const data::AnyTable *table : contentTables()) {
        table->check(faults);
        known.insert(table->name());
    }
    // The other direction: a file that no table reads would go unnoticed. The file
    // discountTabs.json, for one, needs a table by the name of "server/discountTabs". Folders
    // within this one aren't searched.
    for (const auto &file : std::filesystem::directory_iterator("res/data/server"))
        EXPECT_TRUE(known.contains("server/" + file.path().stem().string())) << file.path() << " is in no list";
    for (const std::string &fault : faults.lines()) ADD_FAILURE() << fault;

    Checker check;
    for (const MapRow &map : maps) {
        check.known(maps.find(map.home), "home", map.id);
        check.spot(map, map.start.place);
        check.spot(map, map.safe.at.place);
        for (const NpcRow &npc : map.npcs) {
            check.spot(map, npc.at.place);
            check.known(npc.shop.empty() || shops.find(npc.shop), "shop " + npc.shop, npc.name);
            // Collected here for the quests below, whose givers may live on any map, so no quest
            // can be checked before all maps are through.
            check.npcs.insert(npc.name);
        }
        for (const SpawnRow &spawn : map.spawns) {
            check.spot(map, spawn.at.place);
            check.known(monsters.find(spawn.monster), "monster " + spawn.monster, map.id);
        }
    }
    // A quest without a monster is allowed, but both its ends need a townsman.
    for (const QuestRow &quest : quests) {
        check.npc(quest.from, quest.title);
        check.npc(quest.to, quest.title);
        check.known(quest.monster.empty() || monsters.find(quest.monster), "monster " + quest.monster, quest.title);
    }
    for (const SkillRow &skill : skills) check.known(skill.pet.empty() || monsters.find(skill.pet), "pet", skill.pet);
}

// Texts that name an event's hours or its level go by the table.
TEST(ServerContent, EventsAreToldAsTheyAre) {
    // Taken as plain text: it is only searched for the hours of one event, wherever in the file
    // they stand.
    const std::string rules = engine::Files::readFile("res/data/server/discountTabs.json").value_or("");
    for (const data::Activity &event : data::propActivity) {
        std::string hours;
        // Builds the hours as the texts write them: 9:05 and 20:30 become "9:05、20:30", with two
        // digits for the minutes only. An event without hours leaves this empty, and an empty
        // string is found in any text.
        for (const auto [hour, minute] : event.opentime) {
            char text[16];
            std::snprintf(text, sizeof text, "%s%d:%02d", hours.empty() ? "" : "、", hour, minute);
            hours += text;
        }
        EXPECT_NE(event.timetext.find(hours), std::string::npos) << event.name;
        // A description needn't speak of a level, but if it does, the number needed must stand
        // right before the sign, as in "40级" for 40.
        const size_t level = event.desc_txt.find("级");
        if (level != std::string::npos)
            EXPECT_NE(event.desc_txt.find(std::to_string(event.need_level) + "级"), std::string::npos) << event.name;
        // The same hours are written down a second time in the row of a boss that shares the
        // event's name.
        for (const data::Boss &boss : data::propBoss)
            if (boss.name == event.name) EXPECT_EQ(boss.intervalText, event.timetext);
        if (event.name == "江洋大盗") EXPECT_NE(rules.find(event.timetext), std::string::npos);
    }
    const NpcRow *guide = nullptr;
    for (const MapRow &map : maps)
        for (const NpcRow &npc : map.npcs)
            if (npc.name == "地图传送员") guide = &npc;
    // Stops the test here, since the guide is dereferenced below. His first button has to be the
    // one to the treasure event, with that event's level in its text.
    ASSERT_TRUE(guide);
    const int level = data::propActivity.find(data::Activity::PK_TREASURE)->need_level;
    EXPECT_EQ(guide->buttons.at(0).text, "进入夺宝地宫 (" + std::to_string(level) + "级)");
}

// Notice, calendar and guides lead to an event's point: there stands who keeps it.
TEST(ServerContent, EventsAreWhereTheirKeepersStand) {
    // By the id of the event. Those that aren't listed have no keeper to compare, and for them
    // only the point itself has to be free.
    const std::map<int, std::string> keepers{
        {1, "接引使者"},  {2, "接引使者"},    {4, "武林长老"},  {8, "篝火使者"},    {9, "夏镖头"},
        {10, "行会使者"}, {12, "冰火岛使者"}, {13, "百花仙子"}, {14, "麒麟殿使者"}, {15, "地图传送员"}};
    engine::Files files{""};
    files.addSearchPath("res");
    for (const data::Activity &event : data::propActivity) {
        const MapRow &map = *maps.find(event.point.map);
        const Ground ground(files, map.fileName());
        const Tile point{event.point.x, event.point.y};
        EXPECT_TRUE(ground.isFree(point)) << event.name;
        if (!keepers.contains(event.id)) continue;
        const auto keeper = std::ranges::find(map.npcs, keepers.at(event.id), &NpcRow::name);
        // The name has to be found on the very map that the event's point names; a keeper on
        // another map ends the test before he is dereferenced.
        ASSERT_NE(keeper, map.npcs.end()) << event.name;
        EXPECT_EQ(ground.at(keeper->at), point) << event.name;
    }
}

// A boss hides whoever stands where it comes.
TEST(ServerContent, NoTownsmanStandsInABoss) {
    constexpr int HALF_A_BOSS = 3;  // tiles
    engine::Files files{""};
    files.addSearchPath("res");
    for (const data::Boss &boss : data::propBoss) {
        if (!comesAtItsHour(boss.name)) continue;
        const data::Activity *event = data::activityNamed(boss.name);
        // A boss without an event of its own name stands at the dragon's spot, so that spot takes
        // the place of the event's point.
        const data::MapPoint point =
            event ? event->point : data::MapPoint{data::DRAGON_MAP, data::DRAGON_X, data::DRAGON_Y};
        const MapRow &map = *maps.find(point.map);
        const Ground ground(files, map.fileName());
        for (const NpcRow &npc : map.npcs)
            EXPECT_GE(distance(ground.at(npc.at), {point.x, point.y}), HALF_A_BOSS) << npc.name << " " << boss.name;
    }
}

// The boss window leads into the field, too, and its row tells the truth about the boss that stands there.
TEST(ServerContent, BossesOfTheHourCarryWhatTheirWindowShows) {
    for (const data::Boss &boss : data::propBoss) {
        if (!comesAtItsHour(boss.name)) continue;
        const data::Activity *event = data::activityNamed(boss.name);
        // The window shows the name of a map while events hold its id, so the id is looked up
        // first.
        EXPECT_EQ(boss.mapname, maps.find(event ? event->point.map : data::DRAGON_MAP)->name) << boss.name;
        const MonsterRow *monster = monsters.find(boss.name);
        ASSERT_TRUE(monster) << boss.name;
        // Asked in one direction only: what the window or the event promises must be among the
        // drops, but a monster may drop more than is shown.
        const auto has = [monster](std::string_view item) {
            return std::ranges::count(monster->drops, item, &data::NamedPrize::name) > 0;
        };
        for (const data::NamedPrize &item : boss.drop_items) EXPECT_TRUE(has(item.name)) << boss.name << item.name;
        if (!event) continue;
        for (const data::ItemName &item : event->reward) EXPECT_TRUE(has(item)) << boss.name << item;
    }
}

// Who pays for a place, or uses up a try, gets into that one alone, and nobody reaches it for less.
TEST(ServerContent, APlaceThatIsPaidForHasNoOtherDoor) {
    // Pointers into the rows of talks, which stay valid because nothing changes the table
    // meanwhile. Only replies that lead to a map are collected.
    std::vector<const Reply *> doors;
    for (const TalkRow &npc : talks)
        for (const Reply &reply : npc.replies)
            if (!reply.go.map.empty()) doors.push_back(&reply);
    for (const Reply *door : doors) {
        // A price in ingots or a limit makes a place one that is paid for. Every reply that leads
        // to the same map must then agree in its after, and no way may touch that map at either
        // end.
        if (!door->ingots && door->limit.empty()) continue;
        for (const Reply *other : doors)
            if (other->go.map == door->go.map) EXPECT_EQ(other->after, door->after) << door->go.map;
        for (const WayRow &way : ways) EXPECT_TRUE(way.map != door->go.map && way.otherMap != door->go.map);
    }
}

// Automatic walks across maps follow the client's own list of links.
TEST(ServerContent, TheClientKnowsAllWays) {
    std::set<std::pair<std::string, std::string>> links;
    for (const data::MapLink &link : data::MINI_MAP_TBL) links.emplace(link.from, link.to);
    Checker check;
    for (const WayRow &way : ways) {
        // Both ends are dereferenced in the lines below, so a missing map has to end the test
        // here.
        ASSERT_TRUE(maps.find(way.map) && maps.find(way.otherMap)) << way.map << " " << way.otherMap;
        check.spot(*maps.find(way.map), way.place);
        check.spot(*maps.find(way.otherMap), way.otherPlace);
        // A way is one row but can be walked in both directions, while a link has one, so each way
        // needs two links.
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
        // May be null. That is no fault in itself, but then each ordinary monster on the map
        // counts as not found.
        const data::Waypoints *way = data::MAP_LIST_PARAM.find(map.fileName());
        if (way)
            for (auto [x, y] : way->points) EXPECT_TRUE(ground.isFree({x, y})) << map.id << ": " << x << ", " << y;
        for (const SpawnRow &spawn : map.spawns) {
            // From a strength of 10 on a monster counts as a boss, and no waypoint has to come
            // near it.
            if (monsters.find(spawn.monster)->strength >= BOSS) continue;
            Tile home = ground.at(spawn.at);
            // One waypoint is enough, and the limit belongs to it: a monster 10 tiles away is
            // seen, one 11 away isn't. The test of way comes first because there may be no list.
            bool found = way && std::any_of(way->points.begin(), way->points.end(), [&](const auto &point) {
                             return distance(home, {point[0], point[1]}) <= SIGHT;
                         });
            EXPECT_TRUE(found) << map.id << ": " << spawn.monster;
        }
    }
}

// Where nobody but bosses lives, each is seen from where one arrives, or from a waypoint.
TEST(ServerContent, WhoComesForABossFindsIt) {
    constexpr int SIGHT = 10, BOSS = 10;
    engine::Files files{""};
    files.addSearchPath("res");
    for (const MapRow &map : maps) {
        auto isBoss = [](const SpawnRow &spawn) { return monsters.find(spawn.monster)->strength >= BOSS; };
        // One ordinary monster is enough to leave a map out. A map without any spawns gets
        // through, but then has nothing to check below.
        if (!std::ranges::all_of(map.spawns, isBoss)) continue;
        Ground ground(files, map.fileName());
        std::vector<Tile> places{ground.at(map.start)};
        if (const data::Waypoints *way = data::MAP_LIST_PARAM.find(map.fileName()))
            for (auto [x, y] : way->points) places.push_back({x, y});
        // Whoever is sent here by a townsman may arrive elsewhere than at the start, so these
        // places count too. A reply that names no place leads to the start of the map.
        for (const TalkRow &npc : talks)
            for (const Reply &reply : npc.replies)
                if (reply.go.map == map.id)
                    places.push_back(ground.at(reply.go.at.place.empty() ? map.start : reply.go.at));
        for (const SpawnRow &spawn : map.spawns) {
            auto sees = [home = ground.at(spawn.at)](Tile place) { return distance(home, place) <= SIGHT; };
            EXPECT_TRUE(std::ranges::any_of(places, sees)) << map.id << ": " << spawn.monster;
        }
    }
}

// Each page that a townsman shows gets all its values, and each of its words an answer.
TEST(ServerContent, NoButtonOfATownsmanIsDead) {
    // A word is answered by the first page, by a row of talks, by a side task, or by code. All
    // have to match it exactly but WordAnswers, for which the beginning is enough, as the rest is
    // handed on as an argument.
    auto isAnswered = [](const std::string &npc, const std::string &word) {
        const TalkRow *row = talks.find(npc);
        auto isTasks = [&](const SideTaskRow &task) { return task.npc == npc && std::ranges::count(task.words, word); };
        return word == FIRST_PAGE || (row && std::ranges::count(row->replies, word, &Reply::word)) ||
               std::ranges::any_of(sideTasks.rows(), isTasks) ||
               NpcAnswers::find([&](auto &one) { return one.npc == npc && one.word == word; }) ||
               WordAnswers::find(
                   [&](auto &one) { return one.request == NetProtocol::cReqNPCTalk && word.starts_with(one.word); });
    };
    // Each marker in the lines uses up one of the values. With one value and two markers, the
    // first compares 1 with 0 and passes, the second compares 0 with 0 and fails. Values left over
    // are no fault. The ASSERTs leave this page only, and the next is still checked.
    auto checkPage = [&](const std::string &npc, int id, size_t values) {
        const data::TalkPage *page = data::npc_msg.find(id);
        ASSERT_TRUE(page) << npc << " " << id;
        for (const std::string &line : page->lines)
            for (size_t at = 0; (at = line.find(resmng::NPC_param, at)) != std::string::npos; ++at)
                ASSERT_GT(values--, 0u) << "page " << id;
        // Only buttons of the kind "talk" carry a word that somebody must answer.
        for (const data::TalkPageButton &button : page->btn)
            EXPECT_TRUE(button.param.at(0) != "talk" || isAnswered(npc, button.param.at(1))) << id << button.txt;
    };

    for (const TalkRow &npc : talks) {
        for (const Reply &reply : npc.replies) {
            if (reply.page) checkPage(npc.id, reply.page, reply.values.size());
            EXPECT_TRUE(reply.go.map.empty() || maps.find(reply.go.map)) << reply.go.map;
            for (const Reply::Gift &gift : reply.give) {
                // A gift is either a quantity that the code counts or an item, and an item's name
                // that leads to no type gives 0.
                bool counted = Quantities::find([&](auto &quantity) { return quantity.name == gift.name; });
                EXPECT_TRUE(counted || Reward(gift.name).typeId) << gift.name;
            }
        }
    }
    // Page 0 stands for none, and the pages of side tasks are each checked with a single value.
    for (const SideTaskRow &task : sideTasks)
        for (int page : task.pages)
            if (page) checkPage(task.npc, page, 1);
    // Buttons over a townsman's head or in his window come from the map's row and not from a page,
    // so the walks above don't reach them.
    for (const MapRow &map : maps)
        for (const NpcRow &npc : map.npcs)
            for (const TalkButton &button : npc.buttons)
                EXPECT_TRUE(button.kind != "talk" || isAnswered(npc.name, button.word)) << npc.name << button.word;
}
