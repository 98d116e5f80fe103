// Maps, the actors on them and their fights.
#include <gtest/gtest.h>

#include "app/InTheWorld.h"
#include "app/resmng/PanelKeys.h"
#include "native/net/FrameDecoder.h"
#include "native/net/Protocol.h"
#include "native/world/GhostManager.h"
#include "native/world/GhostView.h"
#include "native/world/NetMap.h"
#include "native/world/UserData.h"

#if __has_feature(address_sanitizer)
#include <sanitizer/allocator_interface.h>
#endif

using namespace entrance;
using namespace resmng;
using namespace NetProtocol;

namespace {

// Compares whole lines: a request that carries arguments is counted only if they are given too.
int count(const Game::Lines &lines, const std::string &line) {
    return int(std::count(lines.begin(), lines.end(), line));
}

struct Inside : InTheWorld {
    // Gives null for an actor that isn't there, which the tests use to see that one has gone or
    // never came.
    std::shared_ptr<AliveGhost> actor(unsigned id) { return info().getGhostManager().getGhostById(id); }
};

// Writes down the numbers that would be seen over the actors that come while it lives.
struct SeenNumbers {
    // Keeps a reference to the list in SeenNumbers, which therefore has to outlive the actors. The
    // tests declare it before the game, so that it is destroyed after it.
    struct View : GhostView {
        explicit View(std::vector<std::string> &seen) : seen(seen) {}
        void injured(int change, bool critical) override {
            seen.push_back(std::to_string(change) + (critical ? "!" : ""));
        }
        std::vector<std::string> &seen;
    };
    SeenNumbers() {
        // The factory holds on to this object, so it must be in place before the actors of
        // interest appear and must be taken back when the object dies.
        GhostView::factory() = [this](AliveGhost &) { return std::make_unique<View>(all); };
    }
    ~SeenNumbers() { GhostView::factory() = before; }

    // Initialised before the constructor's body runs, so it still gets the factory that the body
    // then replaces.
    GhostView::Factory before = GhostView::factory();
    std::vector<std::string> all;
};

}  // namespace

TEST(Maps, OnlyTheFirstEntryOpensTheSession) {
    Game game;
    game.receive(mapEnter());
    // Taking the lines also empties the list, so the next call gives just what the second entry
    // sent.
    Game::Lines first = game.sent();
    EXPECT_EQ(count(first, "cReqPing"), 1);
    EXPECT_FALSE(game.info().getUserData().miniMapConns().empty());
    // A map file that would lead out of the folder is dropped, and its name stays empty. The last
    // argument, 1, sets mRunMonster but not mRunPlayer.
    game.receive(mapEnter("v105", "../../etc/passwd", 1));
    Game::Lines second = game.sent();
    EXPECT_EQ(count(second, "cReqPing"), 0);
    EXPECT_EQ(first.size() - second.size(), 4u);  // the ping and three questions
    EXPECT_EQ(game.info().getNetMap().mMapFile, "");
    EXPECT_TRUE(game.info().getNetMap().mRunMonster && !game.info().getNetMap().mRunPlayer);
}

TEST(Maps, OnlyAWalkAcrossMapsGoesOn) {
    struct {
        const char *map;
        bool across, goesOn;
    } cases[]{{"v105", true, true}, {"v105", false, false}, {"jiehun", true, false}};
    // Passing v105 on the way to v107 keeps the walk going, while jiehun ends even a walk across
    // maps. An entry never starts such a walk by itself, as the second case shows.
    for (const auto &one : cases) {
        Inside game;
        game.role().m_bAutoMove = true;
        game.role().m_bCrossAutoMove = one.across;
        game.role().m_targetMap = one.across ? "v107" : "";
        // Set beforehand so that the entry has something to clear: the state belongs to the map
        // that was left.
        game.role().m_uiState |= STATE_SAFE_AREA;
        game.receive(mapEnter(one.map));
        EXPECT_EQ(game.role().m_bCrossAutoMove, one.goesOn) << one.map;
        EXPECT_FALSE(game.role().m_uiState & STATE_SAFE_AREA);
    }
}

TEST(Actors, BeforeTheGameRunsNobodyIsMet) {
    Inside game;
    GameData::s_game_state = GAME_STATE_LODING;
    // The level change comes behind the meeting in the same chain, so the meeting must be skipped
    // without losing what follows it.
    game.receive(meet(WOLF, 502, "wolf", 42, 41).chain(Packet::make(cNotifyLevelChange, 20)));
    EXPECT_FALSE(game.actor(WOLF));
    EXPECT_EQ(game.role().mLevel, 20);
}

TEST(Actors, ComeAndGo) {
    Inside game;
    // The second message carries the role's own id. It neither replaces the role nor asks who that
    // is, so two actors and one question remain.
    game.receive(meet(LIBAI, 501, "杜甫", 43, 41).chain(meet(ROLE, 502, "impostor", 43, 41)));
    EXPECT_EQ(game.sent().size(), 1u);  // who is that?
    EXPECT_EQ(game.info().getGhostManager().all().size(), 2u);
    // A farewell to the role itself is ignored; the one actor left is the role.
    game.receive(Packet::make(cNotifyMapBye, LIBAI).chain(Packet::make(cNotifyMapBye, ROLE)));
    EXPECT_EQ(game.info().getGhostManager().all().size(), 1u);
}

#if __has_feature(address_sanitizer)
TEST(Actors, AStepAllocatesNothing) {
    // Static because the hooks are plain functions and can't capture anything, and because they
    // stay installed after the test has ended.
    static int allocations;
    __sanitizer_install_malloc_and_free_hooks([](const volatile void *, size_t) { ++allocations; },
                                              [](const volatile void *) {});
    Inside game;
    game.receive(meet(WOLF, 502, "wolf", 42, 41));
    std::string stream;
    // One step to 43 and one back to 42: the wolf ends where it began, so the same bytes can be
    // played again.
    appendFrame(stream, Packet::make(cNotifyWalk, 43, 2, WOLF, 41).chain(Packet::make(cNotifyWalk, 42, 6, WOLF, 41)));
    FrameDecoder decoder;
    Packet packet;
    // Decoder and packet live outside and keep their buffers between the rounds. The bytes go
    // straight to the decoder and the handlers, so that nothing allocated by the test's own
    // receive() is counted.
    auto receive = [&] {
        allocations = 0;
        decoder.feed(stream);
        while (decoder.next(packet)) GameClient::handleFunc(packet, packet.read_short());
        return allocations;
    };
    EXPECT_GT(receive(), 0);  // the buffers
    EXPECT_EQ(receive(), 0);
}
#endif

TEST(Actors, AMountCarriesThemUntilTheyLeaveIt) {
    Inside game;
    auto ride = [&](int mount) {
        game.receive(Packet::make(cNotifyAvatarChange, int(ROLE), 5, 2, 6, 3, mount, "0"));
        return game.role().riding();
    };
    game.role().startAutoMoveTo(60, 60);
    // A walk that was interrupted for mounting: it has a destination but doesn't move. Once the
    // mount is there the walk goes on and the temporary flag is used up.
    game.role().m_bAutoMove = false;
    game.info().tmpAutoMoveFlag = true;
    EXPECT_TRUE(ride(1));
    EXPECT_TRUE(game.role().m_bAutoMove);
    EXPECT_FALSE(game.info().tmpAutoMoveFlag);
    EXPECT_EQ(game.role().dress(AVATRA_TYPE_CLOAK), 2);
    EXPECT_FALSE(ride(0));
    EXPECT_EQ(game.role().dress(AVATAR_TYPE_HORSE), 0);
}

TEST(Fight, EachHitShowsItsOwnNumberAndTheNewestHealthWins) {
    SeenNumbers seen;
    Inside game;
    game.receive(meet(WOLF, 502, "wolf", 42, 41));
    // The arguments are actor, health afterwards, change, delay in milliseconds and attacker. Ten
    // million on top of the delay marks a critical hit, so this one lands after 300 ms and shows
    // "-11!".
    game.receive(Packet::make(cNotifyInjury, WOLF, 39, -11, 300 + 10000000, int(ROLE)));
    game.receive(Packet::make(cNotifyInjury, WOLF, 17, -22, 300, int(LIBAI)));
    game.stage.advance(0.4);
    EXPECT_EQ(seen.all, (std::vector<std::string>{"-11!", "-22"}));
    EXPECT_EQ(game.actor(WOLF)->mHp, 17);

    game.receive(Packet::make(cNotifyInjury, WOLF, 7, -10, 600, int(ROLE)));
    // The healing arrives after the hit but takes effect before it. When the hit lands at 600 ms
    // it still shows its number, but its older health of 7 must not overwrite the 50.
    game.receive(Packet::make(cNotifyHPMPChange, int(WOLF), 50, 0));  // healed meanwhile
    game.stage.advance(0.7);
    EXPECT_EQ(seen.all.back(), "-10");
    EXPECT_EQ(game.actor(WOLF)->mHp, 50);
}

TEST(Fight, AHitLandsAfterItsTimeOrNotAtAll) {
    SeenNumbers seen;
    Inside game;
    game.receive(meet(WOLF, 502, "wolf", 42, 41));
    game.receive(Packet::make(cNotifyInjury, WOLF, 40, -10, 300 + 10000000, int(ROLE)));
    game.stage.advance(0.2);
    EXPECT_EQ(game.actor(WOLF)->mHp, 50);
    // Sent at 0.2 s, so due at 0.5 s. At 0.35 s only the first hit has landed, yet the health is
    // already 30 and not 40: a landing hit applies the newest health known.
    game.receive(Packet::make(cNotifyInjury, WOLF, 30, -10, 300, int(ROLE)));
    game.stage.advance(0.15);
    EXPECT_EQ(game.actor(WOLF)->mHp, 30);

    game.receive(Packet::make(cNotifyInjury, WOLF, 20, -10, 300 + 10000000, int(ROLE)));
    // The wolf leaves with two hits still on their way. Neither may show a number afterwards, so
    // the first one remains alone in the list.
    game.receive(Packet::make(cNotifyMapBye, WOLF));
    game.stage.advance(0.5);
    EXPECT_EQ(seen.all, (std::vector<std::string>{"-10!"}));
}

TEST(Fight, WhoHidesOthersStillSeesHisOwnWounds) {
    Inside game;
    game.info().getUserData().m_bHidePlayer = 1;
    // The attacked one is the role, whose wounds count although m_bHidePlayer is set. With a delay
    // of 0 the label follows within a tenth of a second.
    game.receive(Packet::make(cNotifyInjury, ROLE, 20, -70, 0, int(WOLF)));
    game.stage.advance(0.1);
    EXPECT_EQ(game.role().mHp, 20);
    EXPECT_EQ(engine::Tour::textOf(*engine::Tour::find("Label_hp")), "20");
    // Health below zero is stored as 0.
    game.receive(Packet::make(cNotifyHPMPChange, int(ROLE), -5, 3));
    EXPECT_EQ(game.role().mHp, 0);
}

TEST(Fight, TheDeadLieDownAndComeBack) {
    Inside game;
    game.receive(meet(WOLF, 502, "wolf", 42, 41));
    game.receive(Packet::make(cNotifyMapMeet, SMITH, 502, "herb", 43, 41, 0, 0, 0, 0, 1, 30, 1, 1, 0, 0, 0, 0));
    // What is gathered disappears with the message itself; the wolf and the role are looked at 0.6
    // s later, when they lie dead.
    for (int id : {int(WOLF), int(SMITH), int(ROLE)}) game.receive(Packet::make(cNotifyDie, unsigned(id), 0));
    EXPECT_FALSE(game.actor(SMITH));  // gathered
    game.stage.advance(0.6);
    EXPECT_EQ(game.actor(WOLF)->mDead, 1);
    EXPECT_EQ(game.role().mDead, 1);
    EXPECT_TRUE(findPanel(RELIVE_INFO));
    game.receive(Packet::make(cNotifyRelive, int(ROLE), 0));
    EXPECT_TRUE(game.role().alive());

    game.info().getNetMap().mMap_ID = "slzt3";  // death has its own end there
    game.receive(Packet::make(cNotifyDie, ROLE, 0));
    game.stage.advance(0.6);
    EXPECT_EQ(game.role().mDead, 1);
    // Also proves that the revival above closed the panel, since it would still be found here.
    EXPECT_FALSE(findPanel(RELIVE_INFO));
}

TEST(Fight, WhoIsRevivedAtOnceStaysAlive) {
    Inside game;
    // The deadly hit is due in 300 ms, but revival and new health arrive before that. When the
    // time is up, neither the old health of 0 nor the death may be applied.
    game.receive(Packet::make(cNotifyInjury, ROLE, 0, -90, 300, int(WOLF)).chain(Packet::make(cNotifyDie, ROLE, 0)));
    game.receive(Packet::make(cNotifyRelive, int(ROLE), 0).chain(Packet::make(cNotifyHPMPChange, int(ROLE), 90, 9)));
    game.stage.advance(1);
    EXPECT_TRUE(game.role().alive());
    EXPECT_EQ(game.role().mHp, 90);
}
