/*
 * Takes each side task from its acceptance to the kills it asks for, and checks on the way that
 * the description names a place within reach. follow() reads that place from the end of the
 * description, looks for a way there from the map's start, then asks to be taken there and waits
 * for the named figure to be in sight. moveOn() accepts the task in between. All tasks share one
 * client and one world, whose clock is set before he signs in.
 */
#include "localserver/SideTasks.h"

#include <regex>

#include "localserver/PlainClient.h"
#include "localserver/world/Ground.h"

using namespace NetProtocol;
using namespace localserver;

// The board's own are accepted and rewarded there.
TEST(SideTasks, EachStepLeadsToWhomItNames) {
    constexpr int SIGHT = 10, FARTHEST = 400, HOURS_OF_THE_FLOWERS = 14 * 3600 + 60, DAY = 86'400;
    const std::regex place(R"re("(\w+)",(\d+),(\d+),"([^"]+)"\}\}\}$)re");
    engine::Clock::setZone(0);
    ::Ground ground;
    // On to 14:01 of the next day: from 10:00 that is 14 hours to midnight and 14 hours and a
    // minute more.
    ground.clock.advance(double(DAY - ground.clock.epochSeconds() % DAY + HOURS_OF_THE_FLOWERS));
    PlainClient he(ground);
    he.signIn("errands");
    ground.server->command("enter 60");
    ASSERT_TRUE(he.await(cNotifyChangeCombatGS));

    const auto follow = [&](const SideTaskRow &task) {
        he.send(cReqTaskDesp, task.id);
        if (!he.await(cResTaskDesp)) return false;
        he.last.read_int();
        he.last.read_short();
        const std::string description = he.last.read_string();
        std::smatch way;
        if (!std::regex_search(description, way, place)) return false;
        const Tile goal{std::stoi(way[2]), std::stoi(way[3])};
        const MapRow &map = *maps.find(way[1].str());
        const localserver::Ground tiles(ground.files, map.fileName());
        EXPECT_FALSE(tiles.way(tiles.at(map.start), goal, FARTHEST).empty()) << description;
        he.send(cReqGiftHandle,
                "directGoTo_" + way[1].str() + "_" + way[2].str() + "_" + way[3].str() + "_" + way[4].str());
        return he.waitFor([&] {
            return he.map == map.id && std::ranges::any_of(he.ghosts, [&](const auto &one) {
                       const auto &[id, ghost] = one;
                       return ghost.name == way[4] && distance({ghost.x, ghost.y}, goal) <= SIGHT;
                   });
        });
    };
    const auto moveOn = [&](const SideTaskRow &task, size_t word) {
        if (task.npc.empty()) {
            he.send(cReqGiftHandle, "sideTask_" + std::to_string(task.id));
        } else {
            ground.server->command({"talk", task.npc, task.words[word]});
        }
        ground.run(1);
    };
    for (const SideTaskRow &task : sideTasks) {
        EXPECT_TRUE(follow(task)) << task.title;
        moveOn(task, 0);
        EXPECT_TRUE(follow(task)) << task.title;
        ground.server->command({"kills", task.monster, std::to_string(task.count)});
        // After the kills there is a place to go to only if an npc gave the task; otherwise
        // follow() has to fail.
        EXPECT_EQ(follow(task), !task.npc.empty()) << task.title;
    }
}
