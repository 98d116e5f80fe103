/*
 * Calls GameClient::onClientRecvEvent directly and checks what the event makes of the world: a
 * message sent to the server or a new target for the character's walk. Each test sets up its own
 * World, and in the waypoint test the choice of a target also depends on the events before it.
 */
#include <gtest/gtest.h>

#include "app/game/data/MapLinks.h"
#include "app/game/handler/GameClient.h"
#include "native/World.h"
#include "native/net/Protocol.h"

using namespace EventProtocol;

TEST(GameClientEvents, TheWayHomeNeedsAScroll) {
    World world;
    GameClient::onClientRecvEvent(EVENT_GOTO_BORN_POINT, 0);
    // A scroll in the depot doesn't count as carried, so the event still sends nothing.
    world.give(resmng::ITEM_DEPOT_BEGIN, 10002);
    GameClient::onClientRecvEvent(EVENT_GOTO_BORN_POINT, 0);
    EXPECT_EQ(world.count("cReqBagUseItem"), 0);

    world.give(7, 10002);
    GameClient::onClientRecvEvent(EVENT_GOTO_BORN_POINT, 0);
    world.run(0.02);
    EXPECT_EQ(world.sent(), World::Lines{"cReqBagUseItem 7 10002 1"});
}

TEST(GameClientEvents, WaypointsAreTakenInTurnFromTheLast) {
    auto point = [](size_t index) {
        auto [x, y] = data::MAP_LIST_PARAM.find("v105")->points[index];
        return Tile{x, y};
    };
    size_t last = data::MAP_LIST_PARAM.find("v105")->points.size() - 1;
    World world;
    world.enter("v105", {5, 5}, 110, 110);
    // A blocked waypoint gives no target, hence the -1, but its turn is used up: the next event
    // goes on with point 1.
    world.map->setBlocked(point(0), true);

    std::vector<Tile> targets;
    for (int i = 0; i < 4; ++i) {
        GameClient::onClientRecvEvent(EVENT_RANDOM_MOVE, 0);
        targets.push_back({world.role->m_nTargetX, world.role->m_nTargetY});
        // Needed because an event during a walk keeps the old target.
        world.role->stopAutoOperation();
    }
    EXPECT_EQ(targets, (std::vector<Tile>{point(last), {-1, -1}, point(1), point(2)}));
}

TEST(GameClientEvents, ElsewhereAFewStepsAreTaken) {
    World world;
    GameClient::onClientRecvEvent(EVENT_RANDOM_MOVE, 0);
    EXPECT_TRUE(world.role->m_bMovingAndPick && world.role->m_bMovingAndFindMonster);
    EXPECT_LE(distance(world.role->tile(), {world.role->m_nTargetX, world.role->m_nTargetY}), 3);

    int x = world.role->m_nTargetX;
    // Repeated twenty times, since a single new choice among so few tiles could hit the same x by
    // chance.
    for (int i = 0; i < 20; ++i) GameClient::onClientRecvEvent(EVENT_RANDOM_MOVE, 0);
    EXPECT_EQ(world.role->m_nTargetX, x);  // a walk that goes on is left alone
}
