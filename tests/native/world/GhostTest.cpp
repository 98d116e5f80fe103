/*
 * Checks how ghosts enter the world, move, die, get aimed at and answer taps, without looking at
 * pixels. Each test has a World of its own and feeds it through packets, server answers or taps.
 * It then lets time run and reads the ghosts' state, the events told and the messages sent. The
 * ghost manager decides who is present: a ghost that it has dropped may live on in a test's
 * pointer but no longer counts.
 */
#include <gtest/gtest.h>

#include "engine/scene/Node.h"
#include "native/World.h"
#include "native/net/Protocol.h"

using namespace resmng;

namespace {

// The fields stand in the order that init() reads them: 5 comes back as the first piece of dress
// and 70 as mHp, and `dead` is the third from the end.
Packet meeting(Tile tile, int dead = 0) {
    return Packet::scratch("boar", tile.x, tile.y, 2, 5, 0, 0, 30, 0, 70, 90, dead, 0, 0);
}

// Has id and type but is not on the map yet; init() puts it there if its record is accepted.
std::shared_ptr<AliveGhost> newcomer(uint32_t id) {
    auto ghost = std::make_shared<AliveGhost>();
    ghost->mID = id, ghost->mType = GHOST_TYPE_MONSTER;
    return ghost;
}

}  // namespace

TEST(Ghost, ComesOntoTheMapWithItsRecordOrNotAtAll) {
    World world;
    auto &ghosts = *world.user->m_pGhostManager;
    auto boar = newcomer(7);
    Packet record = meeting({3, 4});
    ASSERT_TRUE(boar->init(record));
    // The record must be read to its last byte, neither more nor less.
    EXPECT_EQ(record.byteAvailables(), 0u);
    EXPECT_EQ(ghosts.getGhostById(7), boar);
    EXPECT_EQ(boar->tile(), (Tile{3, 4}));
    EXPECT_EQ(boar->mHp, 70);
    EXPECT_EQ(boar->getDress(), (std::vector{5, 0, 0, 0}));

    // The same id again replaces the first boar instead of standing beside it, and the record's
    // dead flag makes the new one start out dying.
    auto next = newcomer(7);
    record = meeting({5, 5}, 1);
    EXPECT_TRUE(next->init(record));
    EXPECT_EQ(ghosts.getGhostMonsterList(), GhostManager::Ghosts{next});
    EXPECT_EQ(next->m_state, AVATAR_ACTION_DIE);

    Packet whole = meeting({3, 4}), cut = Packet::scratch("boar", 3), outside = meeting({40, 4});
    // Refused in turn: id 0, the character's own id, a record that ends after x, and a tile beyond
    // the map's edge.
    for (auto [id, packet] :
         {std::pair(0u, &whole), std::pair(World::ROLE_ID, &whole), std::pair(8u, &cut), std::pair(8u, &outside)}) {
        // Reading uses a packet up, and `whole` serves for two of the cases.
        Packet copy = *packet;
        EXPECT_FALSE(newcomer(id)->init(copy));
    }
    EXPECT_EQ(ghosts.all().size(), 2u);
}

TEST(Ghost, WalksToNearTilesAndJumpsToFarOnes) {
    World world;
    auto boar = world.add(GHOST_TYPE_MONSTER, 7, {10, 10});
    boar->handleRunRes(12, 10, 2);
    world.run(0.3);
    // The tile is the goal from the start, while the body is still halfway, at x 11, after 0.3
    // seconds. Two tiles thus take about 0.6 seconds, and at 0.8 the boar rests.
    EXPECT_EQ(boar->tile(), (Tile{12, 10}));
    EXPECT_EQ(boar->m_state, AVATAR_ACTION_RUN);
    EXPECT_NEAR(boar->m_pBodySprite->position().x, feetOf({11, 10}).x, 2);
    world.run(0.5);
    EXPECT_EQ(boar->m_state, AVATAR_ACTION_IDLE);

    // Four tiles are too far to walk: the body is there at once, with no time run in between.
    boar->handleWalkRes(16, 10, 2);
    EXPECT_EQ(boar->m_pBodySprite->position(), flipped(feetOf({16, 10})));
}

TEST(Ghost, TheMainCharactersDeathAndRevivalAreToldOnce) {
    World world;
    GameRole &role = *world.role;
    role.setState(AVATAR_ACTION_DIE, 0);
    world.run(0.5);
    // Neither the server's notice nor a second death may tell the event again.
    role.handleNotifyDie();
    role.setState(AVATAR_ACTION_DIE, 0);
    role.setState(AVATAR_ACTION_IDLE, 3);  // the dead don't get up by themselves
    world.run(1);
    EXPECT_EQ(role.m_state, AVATAR_ACTION_DIE);
    EXPECT_EQ(world.events, std::vector<int>{EventProtocol::EVENT_MAIN_ROLE_DIE});
    role.relive();
    world.run(0.1);
    EXPECT_EQ(world.events.back(), EventProtocol::EVENT_MAIN_ROLE_RELIVE);
    EXPECT_EQ(role.m_state, AVATAR_ACTION_IDLE);

    world.events.clear();
    // The new character takes the place of the old one in both user and world. He is dead before
    // the first map, and the change of map must not repeat the event.
    world.user->m_pMainRole = world.role = GameRole::create(0);  // signs in dead
    world.role->mID = World::ROLE_ID;
    world.enter("field", {20, 20});
    world.enter("town", {20, 20});
    world.run(0.1);
    EXPECT_EQ(world.events, std::vector<int>{EventProtocol::EVENT_MAIN_ROLE_DIE});
}

TEST(Ghost, ThingsOnTheGroundAreToldOnceAFrameAndOutliveTheirPlace) {
    World world;
    auto book = world.add<ItemGhost>(GHOST_TYPE_MAP_ITEM, 9, {21, 20}, "book");
    world.add<ItemGhost>(GHOST_TYPE_MAP_ITEM, 10, {21, 20});
    // Two things came within one frame and make one event; the removal below makes the second.
    world.run(0.05);
    EXPECT_EQ(world.events, std::vector<int>{EventProtocol::EVENT_REFESH_MAP_ITEM});
    world.user->m_pGhostManager->removeGhost(9);
    world.run(0.05);
    EXPECT_EQ(world.events.size(), 2u);
    EXPECT_EQ(book->mName, "book");
}

TEST(Ghost, ATargetThatIsGoneIsNoTarget) {
    World world;
    GameRole &role = *world.role;
    auto near = world.add(GHOST_TYPE_MONSTER, 7, {22, 20}), far = world.add(GHOST_TYPE_MONSTER, 8, {25, 20});
    auto tree = world.add(GHOST_TYPE_MONSTER, 6, {21, 20});
    // The tree is nearest at one tile, but what can be collected is passed over, so the monster at
    // two tiles is picked.
    tree->mCollectTime = 5;
    EXPECT_EQ(world.user->m_pGhostManager->getMonsterAim(), near);

    // Picking also sets the aim. The flag is up for one update after a change and gone with the
    // next, so whoever reads it must do so in between.
    world.run(0.001);
    role.update();
    EXPECT_TRUE(role.m_uiState & STATE_CHANGE_AIM);
    role.update();
    EXPECT_FALSE(role.m_uiState & STATE_CHANGE_AIM);

    world.user->m_pGhostManager->removeGhost(7);  // `near` is still held here
    // Being held by a pointer isn't enough: an aim that the manager has dropped reads as none, and
    // that counts as a change again.
    EXPECT_EQ(role.aim(), nullptr);
    role.update();
    EXPECT_TRUE(role.m_uiState & STATE_CHANGE_AIM);
    EXPECT_EQ(world.user->m_pGhostManager->getMonsterAim(), far);
    far->toBeSelected(false);
    EXPECT_EQ(role.aim(), nullptr);
}

TEST(Ghost, NamesPreferPlayers) {
    World world;
    world.add(GHOST_TYPE_MONSTER, 3, {5, 5}, "Fei");
    auto player = world.add<HeroAvatar>(GHOST_TYPE_PLAYER, 9, {6, 6}, "Fei");
    EXPECT_EQ(world.user->m_pGhostManager->getGhostByName("Fei"), player);
    EXPECT_EQ(world.user->m_pGhostManager->getGhostByName("Lin"), nullptr);
}

TEST(Ghost, TakesTheTapThatHitsIt) {
    World world;
    auto &ghosts = *world.user->m_pGhostManager;
    // Turns a tile into a point to tap. Tiles count downwards and the screen upwards, hence the
    // minus; the 10 lifts the point from the feet onto the body.
    auto at = [&](Tile tile) {
        engine::Vec2 way = feetOf(tile) - feetOf(world.role->tile());
        return world.role->getSceenPosition() + engine::Vec2{way.x, -way.y + 10};
    };
    world.add(GHOST_TYPE_NPC, 30, {23, 20}, "smith");
    auto player = world.add<HeroAvatar>(GHOST_TYPE_PLAYER, 31, {20, 24});
    world.add<ItemGhost>(GHOST_TYPE_MAP_ITEM, 32, {17, 20});
    EXPECT_FALSE(ghosts.handleTouches(at({15, 15})));
    EXPECT_FALSE(ghosts.handleTouches(at({20, 20})));  // the character itself

    EXPECT_TRUE(ghosts.handleTouches(at({20, 24})));
    EXPECT_EQ(world.role->aim(), player);
    EXPECT_TRUE(ghosts.handleTouches(at({23, 20})));
    // Gives him time to walk up to the smith. He stops on the tile beside him and only then is the
    // talk asked for.
    world.run(3);
    EXPECT_EQ(world.sent().back(), "cReqNPCTalk 30 0");
    EXPECT_EQ(world.role->tile(), (Tile{22, 20}));
    EXPECT_TRUE(ghosts.handleTouches(at({17, 20})));
    world.run(4);
    EXPECT_EQ(world.sent().back(), "cReqPickUp 32");
}
