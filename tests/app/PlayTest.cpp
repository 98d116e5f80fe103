/*
 * Plays stretches of the game and checks what they leave in the client's state. Each test enters
 * the world, starts something by a client call, a NetSend request or a server command, and lets
 * frames run with until() until the result shows or the time is up. Where errors() is compared
 * with an empty list, anything logged since the last such call fails the test too.
 */
#include "app/Play.h"

#include "native/net/Protocol.h"
#include "native/world/GhostManager.h"
#include "native/world/UserData.h"

using namespace resmng;

TEST(Play, AWalkAFightADeathAndARevival) {
    Play play;
    play.enter();
    GameRole &role = play.role();
    EXPECT_EQ(play.errors(), Play::Lines{});
    EXPECT_EQ(play.map(), "v103");
    EXPECT_GT(role.getNetItemMap().size(), 10u);
    EXPECT_GT(role.getNetSkillList().size(), 5u);

    play.stage.advance(2);  // the main task leads the way at first
    role.startAutoMoveTo("v105", 30, 30);
    // The map changes while he is still on his way to the tile, so the end of the walk has to be
    // awaited as well; otherwise the check of the tile would come too early.
    ASSERT_TRUE(play.until([&] { return play.map() == "v105" && !role.m_bAutoMove; }, 120))
        << role.mTx << " " << role.mTy;
    EXPECT_EQ(role.tile(), (Tile{30, 30}));

    int experience = role.mExperience, gold = role.mGameMoney;
    play.info().getUserData().m_isStartAutoFight = 1;
    // Experience only has to differ, while gold has to grow. The two may change in different
    // frames, and the wait goes on until both have.
    EXPECT_TRUE(play.until([&] { return role.mExperience != experience && role.mGameMoney > gold; }, 120));

    play.server.command("die");
    ASSERT_TRUE(play.until([&] { return role.mDead == 1; }, 5));
    NetSend::addRelive(TAG_RELIVE_BACK_TO_HOME);
    EXPECT_TRUE(play.until([&] { return play.map() == "v103" && role.alive() && role.mHp > 0; }, 5));
}

// What the server sends in play, in its own bytes: a message that is read wrongly leaves an error in the log.
TEST(Play, EveryMessageIsReadToItsLastByte) {
    Play play;
    play.enterAs(CARRER_DS, SEX_FEMALE, 60);
    // The condition never holds, so until() uses up all its frames: 0.1 seconds are 6, 10 seconds
    // are 600. Its false result means nothing here.
    auto wait = [&](double seconds) { play.until([] { return false; }, seconds); };
    for (const char *line : {"place -4 20003", "item 10057 5", "item 10289", "place 5 0", "drop", "drop 10057 2",
                             "money 500 20 30 40", "exp 100", "level 61", "status 2 5 1"}) {
        EXPECT_EQ(play.server.command(line), "") << line;
        wait(0.1);
    }
    NetSend::setMode(TAG_PK_STATE);
    NetSend::itemPositionExchange(0, 1);
    NetSend::send(NetProtocol::cReqUseSkill, SKILL_TYPE_ZhaoHuanShenShou, play.role().mTx, play.role().mTy, 0u);
    wait(1);
    // These two fields show that the summoning and the change of mode came back from the server.
    // The exchange of items has only the log to speak for it.
    EXPECT_EQ(play.info().getUserData().mSlaveState, 1);
    EXPECT_EQ(play.role().mAttackMode, TAG_PK_STATE);

    EXPECT_EQ(play.server.command("hp 50 20"), "");
    EXPECT_EQ(play.server.command("monster 山贼大王"), "");
    play.info().getUserData().m_isStartAutoFight = 1;
    // The fight needs no particular outcome; it is there for the messages it causes.
    wait(10);
    for (const char *line : {"die", "revive", "go v103", "go v105 30 30"}) {
        EXPECT_EQ(play.server.command(line), "") << line;
        wait(0.5);
    }
    EXPECT_EQ(play.map(), "v105");

    // This is the first call of errors() in the test, so it covers everything since the start.
    EXPECT_EQ(play.errors(), Play::Lines{});
}

// They walk to their prey, and a new level brings a skill in the middle of a blow.
TEST(Play, EveryJobGrowsByFighting) {
    // Each job gets its own server and client, so no state passes from one to the next.
    for (int job : {CARRER_ZS, CARRER_FS, CARRER_DS}) {
        Play play;
        play.enterAs(job, SEX_MALE, 6);
        play.server.command("exp 520");
        play.server.command("go v02 60 68");
        GameRole &role = play.role();
        size_t skills = role.getNetSkillList().size();
        play.info().getUserData().m_isStartAutoFight = 1;
        EXPECT_TRUE(play.until([&] { return role.mLevel == 7; }, 120)) << job << ": " << role.mExperience;
        EXPECT_GT(role.getNetSkillList().size(), skills) << job;
        EXPECT_EQ(play.errors(), Play::Lines{}) << job;
    }
}

TEST(Play, TheFirstTasksOfTheMainLine) {
    constexpr int MAIN_LINE = 150;
    Play play;
    play.enterAs(CARRER_ZS, SEX_FEMALE, 2);  // the welcome of level 1 would keep the townsmen waiting
    GameRole &role = play.role();
    auto becomes = [&](int state, double seconds = 2) {
        return play.until([&] { return role.getTask(MAIN_LINE)->mState == state; }, seconds);
    };
    // Walks to a townsman the client already knows by name and talks only once the walk is over.
    // The ASSERTs leave just this lambda, and they compile only because it returns nothing.
    auto visit = [&](const char *name, const char *word) {
        auto townsman = play.info().getGhostManager().getGhostByName(name);
        ASSERT_TRUE(townsman) << name;
        role.meet(townsman);
        ASSERT_TRUE(play.until([&] { return !role.m_bAutoMove; }, 20)) << name;
        NetSend::NpcTalk(int(townsman->mID), word);
    };
    EXPECT_TRUE(becomes(11));
    visit("村长", "accept");
    EXPECT_TRUE(becomes(13));  // only a way to go
    visit("老猎人", "finish");
    EXPECT_TRUE(becomes(21));
    visit("老猎人", "accept");
    // The first digit is the task and the second its stage: accepting turns 21 into 22, the kills
    // make it 23, and "finish" leads on to 31.
    EXPECT_TRUE(becomes(22));

    int gold = role.mGameMoneyBind;
    play.server.command("monster 鸡 5");
    play.info().getUserData().m_isStartAutoFight = 1;
    EXPECT_TRUE(becomes(23, 60)) << role.getTask(MAIN_LINE)->mParam_1;
    // The fight is ended first, so that it doesn't compete with the walk back to the hunter.
    role.stopAutoOperation();
    visit("老猎人", "finish");
    EXPECT_TRUE(becomes(31));
    EXPECT_GT(role.mGameMoneyBind, gold);
}

// Around a corner, over a long distance and into another map.
TEST(Play, ABeastFindsItsMaster) {
    Play play;
    play.enterAs(CARRER_DS, SEX_MALE, 60);
    play.server.command("go 116 20 40");
    ASSERT_TRUE(play.until([&] { return play.map() == "116"; }, 5));
    play.server.command("level 80");
    play.role().useSkill(SKILL_TYPE_ZhaoHuanShenShou);
    // No owner is compared, since the test has a single player: a slave at most 2 away from him
    // will do.
    auto isBesideHim = [&] {
        const auto &all = play.info().getGhostManager().all();
        return std::ranges::any_of(all, [&](const auto &entry) {
            return entry.second->mType == GHOST_TYPE_SLAVE && distance(entry.second->tile(), play.role().tile()) <= 2;
        });
    };
    ASSERT_TRUE(play.until(isBesideHim, 3));
    for (const char *line : {"go 116 13 49", "go 116 61 63", "go 116 67 56", "go v106 32 47", "go v106 24 42"}) {
        play.server.command(line);
        // These 18 frames let the jump take effect. Without them the beast could still count as
        // beside him at the old place, and the wait would end at once.
        play.until([] { return false; }, 0.3);
        EXPECT_TRUE(play.until(isBesideHim, 12)) << line;
    }
    EXPECT_EQ(play.errors(), Play::Lines{});
}
