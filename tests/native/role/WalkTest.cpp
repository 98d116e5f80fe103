/*
 * Drives a role across tile maps in simulated time and checks where he ends and what he asked of
 * the server. A test sets a target or touches the screen, lets run pass some seconds, then reads
 * the tile, the flags and the sent lines. Reading sent also empties it, so each check sees only
 * what came since the last one. Walks start on tile 20,20 unless a test enters a map elsewhere.
 */
#include <gtest/gtest.h>

#include "native/World.h"
#include "native/net/Protocol.h"

using namespace resmng;
using Lines = World::Lines;

TEST(Walk, RunsStraightOnAndWalksTheRest) {
    World world;
    // The target is rounded to tile 23,20. Three tiles make one run of two, to 22, and one walk,
    // to 23.
    world.role->startAutoMoveTo(23.4, 19.6);
    world.run(0.1);
    EXPECT_TRUE(world.role->m_bAutoMove);
    world.run(2);
    EXPECT_EQ(world.sent(), (Lines{"cReqRun 2 22 20", "cReqWalk 2 23 20"}));
    EXPECT_FALSE(world.role->m_bAutoMove);
    EXPECT_EQ(world.role->m_nTargetX, -1);
    EXPECT_EQ(world.role->m_state, AVATAR_ACTION_IDLE);
}

TEST(Walk, ARefusedStepPutsTheCharacterOnTheServersTileAndFindsAWayRound) {
    World world;
    // The first run would end on 22,20, where this player stands, so the server refuses it and he
    // is back on 20,20.
    auto other = world.add<HeroAvatar>(GHOST_TYPE_PLAYER, 5, {22, 20});
    world.mayStandOn = [&](Tile tile) { return tile != other->tile(); };
    world.role->startAutoMoveTo(24, 20);
    world.run(0.05);
    EXPECT_EQ(world.role->tile(), (Tile{20, 20}));
    world.run(4);
    EXPECT_EQ(world.role->tile(), (Tile{24, 20}));

    // With every step refused he has to give up within the time, not try for ever.
    world.mayStandOn = [](Tile) { return false; };
    world.role->startAutoMoveTo(30, 20);
    world.run(5);
    EXPECT_FALSE(world.role->m_bAutoMove);
    EXPECT_EQ(world.role->tile(), (Tile{24, 20}));
}

TEST(Walk, GoesOnAfterStepsThatWereLost) {
    World world;
    world.role->startAutoMoveTo(30, 20);
    for (int i = 0; i < 2; ++i) {
        world.run(1);
        world.loses = true;
        world.run(1.5);
        world.loses = false;
    }
    world.run(10);
    EXPECT_EQ(world.role->tile(), (Tile{30, 20}));
}

TEST(Walk, TheGameMayPauseItAndGoOn) {
    World world;
    world.role->startAutoMoveTo(30, 20);
    world.run(0.7);
    // Clearing the flag only pauses: the target is kept, and setting the flag again resumes from
    // wherever he is by then.
    world.role->m_bAutoMove = false;
    world.run(2);
    Tile paused = world.role->tile();
    EXPECT_LT(paused.x, 30);
    world.role->forceMoveTo(0, 20, 25);  // and may have carried the character away meanwhile
    world.role->m_bAutoMove = true;
    world.run(5);
    EXPECT_FALSE(world.role->m_bAutoMove);

    world.role->m_bAutoMove = true;  // without a target there is nothing to resume
    world.run(0.1);
    EXPECT_FALSE(world.role->m_bAutoMove);
}

TEST(Walk, WhoArrivesWhereTheWantedMonsterLivesFights) {
    for (const char *name : {"wolf", "smith"}) {
        World world;
        // The two marks share a tile and differ in the level after the name. The wanted name comes
        // without it, so "wolf" must still match "wolf Lv:8".
        world.user->pushMiniMap({"field", "wolf Lv:8", 25, 20});
        world.user->pushMiniMap({"field", "smith", 25, 20});
        world.role->m_strTargetNPC = name;
        world.role->startAutoMoveTo(25, 20);
        world.run(3);
        EXPECT_EQ(world.user->m_isStartAutoFight, name == std::string("wolf"));
    }
}

// North of him he would be covered, south of him he would cover him.
TEST(Walk, EndsAtATownsmansSide) {
    // Starts due north, due south, diagonally next to him and already at his side. Each must end
    // in column 19 or 21.
    for (Tile from : {Tile{20, 10}, Tile{20, 30}, Tile{19, 21}, Tile{21, 20}}) {
        World world;
        world.enter("field", from);
        world.add(GHOST_TYPE_NPC, 40, {20, 20}, "smith");
        world.role->m_strTargetNPC = "smith";
        world.role->startAutoMoveTo(20, 20);
        world.run(5);
        EXPECT_EQ(std::abs(world.role->tile().x - 20), 1) << from.y;
        EXPECT_EQ(world.sent().back(), "cReqNPCTalk 40 0");
    }
}

TEST(Walk, CrossesMapsThroughTheirPortalsAndStopsWhereTheGameSaysSo) {
    World world;
    world.role->m_strTargetNPC = "smith";
    world.role->startAutoMoveTo("city", 5, 5);
    world.portal("wood", {25, 25});
    world.portal("swamp", {22, 20});
    world.run(1);
    EXPECT_EQ(world.role->tile(), (Tile{20, 20}));  // nobody knows yet how the maps are linked
    world.user->pushMiniMapConn("swamp", "field");
    world.user->pushMiniMapConn("wood", "city");
    // Of the two portals wood's is the one to take, though swamp's is nearer: wood is linked to
    // city, swamp only to field.
    world.run(4);
    EXPECT_EQ(world.role->tile(), (Tile{25, 25}));

    world.enter("wood", {3, 3});
    world.portal("city", {3, 9});
    // After a change of map the journey goes on through this call, which picks the next portal or,
    // on the last map, the target tile.
    world.role->checkAutoMove();
    world.run(4);
    EXPECT_EQ(world.role->tile(), (Tile{3, 9}));

    world.enter("city", {9, 9});
    world.add(GHOST_TYPE_NPC, 40, {5, 4}, "smith");
    world.role->checkAutoMove();
    world.run(0.1);
    // On the target's own map the map name is cleared, and what remains is an ordinary walk.
    EXPECT_EQ(world.role->m_targetMap, "");
    world.sent();
    world.run(4);
    EXPECT_EQ(world.role->tile(), (Tile{5, 5}));
    EXPECT_EQ(world.sent().back(), "cReqNPCTalk 40 0");

    world.role->startAutoMoveTo("wood", 1, 1);
    world.enter("prison", {1, 1});
    // Stopping before checkAutoMove drops the journey, so the call finds nothing to resume.
    world.role->stopAutoOperation();
    world.role->checkAutoMove();
    world.run(1);
    EXPECT_EQ(world.role->tile(), (Tile{1, 1}));
}

TEST(Walk, PassesByThePortalsOnItsWay) {
    World world;
    world.portal("wood", {24, 20});
    std::vector<Tile> steps;
    // Notes each tile the server is asked about, then allows it.
    world.mayStandOn = [&](Tile tile) { return steps.push_back(tile), true; };
    auto nearPortal = [](Tile tile) { return distance(tile, {24, 20}) <= 1; };

    world.role->startAutoMoveTo(29, 20);
    world.run(6);
    EXPECT_EQ(world.role->tile(), (Tile{29, 20}));
    // Tile 25,20 lies at distance 1 from the portal, so he stops on 26,20, at distance 2.
    world.role->startAutoMoveTo(25, 20);  // as near as it can
    world.run(3);
    EXPECT_EQ(world.role->tile(), (Tile{26, 20}));
    // Count before the last walk, which steps onto the portal on purpose.
    EXPECT_EQ(std::count_if(steps.begin(), steps.end(), nearPortal), 0);

    world.role->startAutoMoveTo(24, 20);  // which is what it wants now
    world.run(3);
    EXPECT_EQ(world.role->tile(), (Tile{24, 20}));
}

TEST(Walk, GivesUpWithoutARoute) {
    World world;
    world.role->startAutoMoveTo("nowhere", 5, 5);
    // Links between maps may still arrive, so he waits about five seconds: still trying at 4.9,
    // given up at 5.1.
    world.run(4.9);
    EXPECT_TRUE(world.role->m_bAutoMove);
    world.run(0.2);
    EXPECT_FALSE(world.role->m_bAutoMove || world.role->m_bCrossAutoMove);

    // A wall over rows 0 to 39 cuts off column 38. On his own map a missing way is known at once,
    // without the wait.
    for (int y = 0; y < 40; ++y) world.map->setBlocked({30, y}, true);
    world.role->startAutoMoveTo(38, 20);
    world.run(0.1);
    EXPECT_FALSE(world.role->m_bAutoMove);
}

TEST(Walk, FollowsTheStickUntilItIsReleased) {
    World world;
    GameRole &role = *world.role;
    role.m_bIsInControlPanel = true;
    // A touch on the character himself gives no direction, so no step follows.
    role.touchScreenBegin(role.getSceenPosition());
    world.run(0.5);
    EXPECT_TRUE(world.sent().empty());

    world.map->setBlocked({21, 20}, true);  // straight right: goes round it
    // Far beyond the screen, so just the direction matters. With the tile to the right blocked,
    // the slight lean downwards decides for the lower diagonal; rows grow downwards, hence 22,22.
    role.touchScreenMoved(role.getSceenPosition() + engine::Vec2{70000, -100});
    world.run(0.1);
    EXPECT_EQ(world.sent(), Lines{"cReqRun 3 22 22"});
    role.m_bIsInControlPanel = false;
    role.touchScreenEnded();
    // The run already asked for is finished, but no further one is sent.
    world.run(2);
    EXPECT_TRUE(world.sent().empty());
    EXPECT_EQ(role.tile(), (Tile{22, 22}));
}

TEST(Walk, GoesOnToATappedTile) {
    World world;
    GameRole &role = *world.role;
    // A move without a touch begun before it must not set him walking.
    role.touchScreenMoved({0, 0});  // of a tap that only showed a hint
    world.run(1);
    EXPECT_TRUE(world.sent().empty());

    role.touchScreenBegin(role.getSceenPosition() + engine::Vec2{5 * TILE_WIDTH, 0});
    world.run(0.1);
    role.touchScreenEnded();
    // A tapped walk outlasts the release without counting as an automatic one.
    EXPECT_FALSE(role.m_bAutoMove);
    world.run(4);
    EXPECT_EQ(role.tile(), (Tile{25, 20}));
}

TEST(Walk, ShowsTheCharacterOffCentreOnlyNearTheMapsEdge) {
    World world(40, 40);  // 1920 x 1280 pixels on a screen of 960 x 640
    // A tile is 48 x 32 pixels and screen y grows upwards. Tile 39,39 has its middle at 1896, 1264
    // from the top left; the view stops at 960, 640, which leaves 936 across and 624 down, or 16
    // from the bottom.
    struct {
        Tile tile;
        engine::Vec2 onScreen;
    } cases[] = {{{20, 20}, {480, 320}}, {{0, 0}, {24, 624}}, {{39, 39}, {936, 16}}};
    for (auto &[tile, onScreen] : cases) {
        world.role->forceMoveTo(0, tile.x, tile.y);
        EXPECT_EQ(world.role->getSceenPosition(), onScreen);
    }
}

TEST(Walk, ShowsTheCharacterLowerInAFightOfHisOwn) {
    World world;
    const engine::Vec2 middle = world.role->getSceenPosition();
    world.user->m_pMap->clearMMiniNpc();
    EXPECT_EQ(world.role->getSceenPosition(), middle);  // the next map's marks may still come
    // Having no marks counts only from this call on; then he is drawn 48 pixels lower.
    world.role->checkAutoMove();
    EXPECT_EQ(world.role->getSceenPosition().y, middle.y - 48);
}
