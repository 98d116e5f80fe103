// The controls of a fight as a finger and the server move them.
#include <gtest/gtest.h>

#include "app/InTheWorld.h"
#include "app/game/main/AimMonsterPanel.h"
#include "app/game/main/BottomSkillLayer.h"
#include "app/game/main/HudEffects.h"
#include "app/game/main/InstanceHead.h"
#include "app/game/main/TargetHeads.h"
#include "app/ui/FadeMsgPanel.h"
#include "engine/ui/ProgressBar.h"
#include "native/net/Protocol.h"
#include "native/world/GhostManager.h"
#include "native/world/UserData.h"

using namespace entrance;
using namespace resmng;
using engine::Tour;
using engine::Vec2;

namespace {

// The name has to be the same in the message that opens the bar and in the ranking, since the
// ranking is matched to the boss by it.
constexpr const char *BOSS = "[世界]山贼大王";

struct Fighting : InTheWorld {
    void learn(int skill, int tag = 0, int level = 1) {
        receive(Packet::make(NetProtocol::cNotifySkillChange, skill, level, 0, 0, tag));
    }
    // What lies in the eight slots; "103 0 0 0 0 0 0 0".
    std::string wheel() {
        std::string skills;
        // Slots count from 1. Each number is followed by a space, which is why the expected texts
        // end with one.
        for (int slot = 1; slot <= 8; ++slot) skills += std::to_string(role().getRoleShortCut(slot).param) + " ";
        return skills;
    }
};

}  // namespace

TEST(SkillWheel, NewSkillsFindAPlaceAndKeepIt) {
    // A new skill takes the lowest free slot unless it continues a line that is already there: 107
    // replaces 106 in slot 6, though slot 2 is free. If 107 lies there already nothing moves, and
    // 414 doesn't push out the stronger 416. The tag 101 places a skill that the client would have
    // left to the player, as for the mage of level 40.
    struct {
        const char *what;
        int job, level;
        std::vector<std::pair<int, int>> before;  // slot, skill
        int learnt, tag;
        const char *wheel;
    } cases[]{
        {"the lowest free slot", 100, 12, {{1, 103}, {3, 105}}, 104, 0, "103 104 105 0 0 0 0 0 "},
        {"one that is there stays", 100, 12, {{4, 104}}, 104, 0, "0 0 0 104 0 0 0 0 "},
        {"nothing to press", 100, 12, {}, 101, 0, "0 0 0 0 0 0 0 0 "},
        {"a plain blow is for warriors", 101, 12, {}, 100, 0, "0 0 0 0 0 0 0 0 "},
        {"experienced mages choose", 101, 40, {}, 412, 0, "0 0 0 0 0 0 0 0 "},
        {"unless the server says so", 101, 40, {}, 412, 101, "412 0 0 0 0 0 0 0 "},
        {"the stronger one of a line", 100, 70, {{1, 103}, {6, 106}}, 107, 0, "103 0 0 0 0 107 0 0 "},
        {"which also stays", 100, 75, {{2, 106}, {6, 107}}, 107, 0, "0 106 0 0 0 107 0 0 "},
        {"a weaker one pushes nobody out", 101, 75, {{6, 416}}, 414, 0, "0 0 0 0 0 416 0 0 "},
        {"a taoist's push takes nobody's place", 102, 70, {{1, 513}}, 514, 101, "513 514 0 0 0 0 0 0 "},
    };
    for (const auto &one : cases) {
        Fighting game;
        // Job and level come first, because they decide whether and where a skill is placed.
        game.role().mJob = one.job, game.role().mLevel = one.level;
        for (auto [slot, skill] : one.before) game.role().replaceShortCut({slot, 2, skill, 1}, slot);
        game.learn(one.learnt, one.tag);
        // The same skill again, one level higher: it must neither move nor appear twice.
        game.learn(one.learnt, one.tag, 2);
        EXPECT_EQ(game.wheel(), one.wheel) << one.what;
    }
}

TEST(SkillWheel, ShowsWhereANewSkillLiesButNotAStrongerOne) {
    struct {
        const char *what;
        int learnt;
        const char *shown;
    } cases[]{{"new", 104, "Button_-4"}, {"takes over the sixth slot", 107, "Button_04"}};
    for (const auto &one : cases) {
        Fighting game;
        game.role().mLevel = 70;
        game.learn(101);  // the first news turn nothing
        int slot = 0;
        // The zero leaves slot 5 free, while the counter still moves on, so 106 lands in slot 6.
        // Skill 104 then goes to slot 5, and 107 takes over from 106.
        for (int skill : {100, 103, 105, 408, 0, 106})
            if (++slot, skill) game.role().replaceShortCut({slot, 2, skill, 1}, slot);
        game.learn(one.learnt);
        game.stage.advance(0.3);
        // Button_04 is visible on page 0, so finding it after 107 means that the wheel has not
        // turned.
        EXPECT_TRUE(Tour::find(one.shown)) << one.what;
    }
}

TEST(SkillWheel, TurnsUnderTheFinger) {
    Fighting game;
    BottomSkillLayer &wheel = *game.hud().wheel;
    Vec2 middle = game.placeOf("Button_attack");
    // A point on a circle of radius 95 around the attack button, where the finger can turn the
    // wheel.
    auto at = [&](double degrees) {
        return middle + Vec2{float(std::cos(degrees * M_PI / 180)), float(std::sin(degrees * M_PI / 180))} * 95;
    };
    // Slot 9 holds no skill but the page of the wheel.
    auto page = [&] { return game.role().getRoleShortCut(9).param; };
    auto turn = [&](double from, double to) {
        game.stage.press(at(from));
        // Ends only when the angle equals the target exactly, so the two angles must differ by a
        // multiple of 5.
        for (double angle = from; angle != to; angle += to > from ? 5 : -5) game.stage.move(at(angle));
        game.stage.move(at(to));
        game.stage.release(at(to));
        game.stage.advance(0.3);
    };
    turn(150, 160);
    EXPECT_EQ(page(), 0);  // not far enough
    turn(140, 170);        // across the left, where angles begin anew
    EXPECT_EQ(page(), -1);
    // Falling angles raise the page: this quarter turn leads from -1 back to 0, the next one from
    // 0 to 1, although both are far longer than the 30 degrees that were enough before.
    turn(190, 100);
    turn(170, 90);
    EXPECT_EQ(page(), 1);  // one page a turn
    // Saving waits until the wheel has rested, so three turned pages cost one request.
    EXPECT_EQ(game.requests("cReqSaveShortcut"), 0);
    game.stage.advance(5);
    EXPECT_EQ(game.requests("cReqSaveShortcut"), 1);
    wheel.setPage(0);
    game.stage.advance(0.3);
    EXPECT_TRUE(Tour::find("Button_04"));
    EXPECT_FALSE(Tour::find("Button_05"));
}

TEST(SkillWheel, APressActsAtOnce) {
    Fighting game;
    game.role().mDead = 0;
    game.learn(103);
    game.learn(106);
    game.info().getUserData().m_isStartAutoFight = 1;
    auto press = [&](const char *button) {
        Vec2 place = game.placeOf(button);
        game.stage.press(place);
        // The role is updated while the finger is still down, since the press and not the release
        // is what starts a skill.
        game.role().update();
        game.stage.release(place);
        return game.requests("cReqUseSkill");
    };
    game.stage.advance(1);
    EXPECT_EQ(press("Button_04"), 1);
    EXPECT_EQ(game.info().getUserData().m_isStartAutoFight, 1);  // a switch doesn't end the fight
    game.stage.advance(1);
    EXPECT_EQ(press("Button_03"), 1);
    EXPECT_EQ(game.info().getUserData().m_isStartAutoFight, 0);
}

TEST(Stick, SteersAndComesBack) {
    Fighting game;
    GameRole &role = game.role();
    // The finger lands a little beside the middle, so that the stick visibly has to jump under it.
    Vec2 rest = game.placeOf("Button_walkarea"), finger = rest + Vec2{20, 10};
    auto steps = [&] {
        // Lets the role and the stage run for 60 frames, as the game's loop would, and counts the
        // steps asked for, run or walked.
        for (int i = 0; i < 60; ++i) role.update(), game.stage.step();
        return game.requests("cReqRun") + game.requests("cReqWalk");
    };
    game.stage.press(finger);
    EXPECT_EQ(game.placeOf("Button_walkarea"), finger);
    game.stage.move(finger + Vec2{200, 0});
    // The stick follows the finger for at most 83 units from where it was pressed; the 200 units
    // of this move are cut to that.
    EXPECT_EQ(game.placeOf("Button_walkarea"), (finger + Vec2{83, 0}));
    EXPECT_TRUE(role.m_bIsInControlPanel);
    EXPECT_GT(steps(), 0);
    EXPECT_EQ(role.m_direction, 2);
    game.stage.move(finger + Vec2{0, 25});  // the middle rests
    // The answers settle the steps that are still open, so that the silence afterwards comes from
    // the resting stick and not from a role that waits for the server.
    game.receive(Packet::make(NetProtocol::cResRun, role.mTx, 0, 2, role.mTy));
    game.receive(Packet::make(NetProtocol::cResRun, role.mTx, 0, 2, role.mTy));
    game.sent();
    EXPECT_EQ(steps(), 0);
    // The finger may leave the stick far behind; the release still counts and brings it home.
    game.stage.release(finger + Vec2{300, 300});
    EXPECT_EQ(game.placeOf("Button_walkarea"), rest);
    EXPECT_FALSE(role.m_bIsInControlPanel);
}

TEST(TargetHead, FollowsAPlayersLevel) {
    Fighting game;
    game.receive(meet(LIBAI, GHOST_TYPE_PLAYER, "李白", 42, 41));
    game.hud().targets->changeAim(game.info().getGhostManager().getGhostById(LIBAI));
    // Two levels in a row: the second one shows that the label follows changes and isn't just
    // filled once.
    for (const char *level : {"45", "46"}) {
        game.receive(Packet::make(NetProtocol::cNotifyPlayerAddInfo, LIBAI, std::stoi(level), 101, 201, 310, 0));
        EXPECT_EQ(Tour::textOf(*Tour::find("Label_otherlv")), level);
    }
}

TEST(TargetHead, FollowsDeathAndDisappearance) {
    Fighting game;
    auto strike = [&](unsigned actor, int before, int hp) { game.hud().showAimHP(actor, before, hp, 100); };
    // Changes the aim of the role and the head together. No actor has the id 0, so aimAt(0) takes
    // the aim away.
    auto aimAt = [&](unsigned id) {
        std::shared_ptr<AliveGhost> ghost = game.info().getGhostManager().getGhostById(id);
        game.role().changeTheAim(ghost);
        game.hud().targets->changeAim(ghost);
    };
    auto shown = [] { return Tour::find("Label_name") ? Tour::textOf(*Tour::find("Label_name")) : ""; };
    game.receive(meet(WOLF, GHOST_TYPE_MONSTER, "狼", 42, 41));
    game.receive(meet(CART, GHOST_TYPE_MONSTER, "鹿", 43, 41));
    aimAt(WOLF);
    EXPECT_EQ(shown(), "狼");
    // The cart is not the target, so its death must not touch the head that shows the wolf.
    strike(CART, 50, 0);  // somebody else's death
    game.stage.advance(1);
    EXPECT_EQ(shown(), "狼");

    strike(WOLF, 80, 0);
    // The wolf has just dropped from 80 to 0. The head stays although the aim is gone, so that the
    // loss can be seen, and has vanished 0.4 s later.
    aimAt(0);
    EXPECT_EQ(shown(), "狼");  // what it lost trails for a moment
    game.stage.advance(0.4);
    EXPECT_EQ(shown(), "");

    aimAt(CART);
    EXPECT_EQ(shown(), "鹿");
    FadeMsgPanel::show_simple_middle_msg("离开安全区");  // makes room
    game.stage.advance(0.3);
    const engine::Node *news = Tour::find("text:离开安全区"), *name = Tour::find("Label_name");
    // Both are used as pointers below, so the test has to stop here if one is missing.
    ASSERT_TRUE(news && name);
    EXPECT_TRUE(news->screenArea().intersection(name->screenArea()).empty());

    game.receive(Packet::make(NetProtocol::cNotifyMapBye, CART));
    // The aim is asked for again after the farewell: the role no longer has one, and the head goes
    // without any trailing.
    game.hud().targets->changeAim(game.role().aim());
    EXPECT_EQ(shown(), "");
}

TEST(TargetHead, StandsBelowWhatAnInstanceShows) {
    Fighting game;
    game.receive(meet(WOLF, GHOST_TYPE_MONSTER, "狼", 42, 41));
    game.hud().targets->changeAim(game.info().getGhostManager().getGhostById(WOLF));
    game.hud().part<InstanceHead>()->startCopyTime(60);
    // Clock and rewards take the room at the top where the head would otherwise stand.
    game.hud().part<InstanceHead>()->addRewardList({{"经验值", 8000}});
    game.stage.advance(0.2);
    const engine::Node *rewards = Tour::find("Panel_rewards"), *name = Tour::find("Label_name");
    ASSERT_TRUE(rewards && name);
    EXPECT_TRUE(rewards->screenArea().intersection(name->screenArea()).empty());
}

TEST(TargetHead, SaysThatTheModeForbidsTheTarget) {
    Fighting game;
    // Clears away what the entry into the game has shown, so that toasts() tells only of the taps.
    game.letItPass();
    game.receive(meet(CART, GHOST_TYPE_DART, "镖车", 43, 41));
    const std::shared_ptr<AliveGhost> cart = game.info().getGhostManager().getGhostById(CART);
    // Somebody else's cart: the peaceful mode forbids attacking it, the other mode allows it.
    cart->mMaster = WOLF;
    for (const auto &[mode, said] : {std::pair{TAG_ALL_STATE, ""}, {TAG_PEACE_STATE, "当前攻击模式不能攻击该目标"}}) {
        game.role().mAttackMode = mode;
        // The second tap meets a target that is already chosen. The message must come again, not
        // only when the aim changes.
        for (int tap = 0; tap < 2; ++tap) {
            game.role().meet(cart);
            game.role().update();
            if (game.role().m_uiState & STATE_CHANGE_AIM) game.hud().targets->changeAim(cart);
            game.stage.advance(0.3);
            EXPECT_EQ(game.toasts(), said) << tap;
            game.letItPass();
        }
    }
}

TEST(BossBlood, KnowsItsWholeHealthFromTheRanking) {
    Fighting game;
    // Gives the number of layers after the message, or an empty text once the bar has gone.
    auto tell = [&](int id, int a, int b, const char *text) {
        game.receive(Packet::make(NetProtocol::cResScript2Client, id, a, b, text));
        engine::Node *count = Tour::find("Label_count");
        return count ? Tour::textOf(*count) : "";
    };
    // Three layers. Until the maximum is known, the first health counts as full.
    EXPECT_EQ(tell(scriptmsg::s2c_open_worldboss_blood, 1, 1500, BOSS), "X 3");
    // A ranking that breaks off in the middle changes nothing.
    EXPECT_EQ(tell(scriptmsg::s2c_world_boss_rank, 0, 0, "{bname = "), "X 3");
    // With a maximum of 3000 each of the three layers holds 1000. The health of 1500 needs one and
    // a half of them, shown as 2; the 1000 of the next message fill exactly one.
    EXPECT_EQ(tell(scriptmsg::s2c_world_boss_rank, 0, 0,
                   ("{bname = \"" + std::string(BOSS) + "\", chp = 1500, mhp = 3000, rank = {}, pinj = 0}").c_str()),
              "X 2");
    EXPECT_EQ(tell(scriptmsg::s2c_world_boss_update_blood, 1000, 0, ""), "X 1");
    EXPECT_EQ(tell(scriptmsg::s2c_open_worldboss_blood, 0, 0, ""), "");
}

TEST(Effects, ABurstOfGainsIsSpreadOut) {
    Fighting game;
    for (int amount = 71; amount <= 73; ++amount) game.hud().showExpAction(amount);
    // The messages only wait in this queue; one call of showFadeMsg starts the first, and the
    // second follows by itself.
    for (const char *text : {"城门已开", "敌军来袭"}) game.info().fade_out_msg.pushBack(text);
    game.hud().showFadeMsg();
    // Keeps the first tenth at which a text was found, since emplace leaves an existing entry
    // alone. The gains begin 0.3 s apart, whereas the second message waits until 2.9 s.
    std::map<std::string, int> begins;  // tenths of a second
    for (int tenth = 0; tenth < 40; ++tenth, game.stage.advance(0.1))
        for (const char *text : {"71", "72", "73", "城门已开", "敌军来袭"})
            if (Tour::find("text:" + std::string(text))) begins.emplace(text, tenth);
    EXPECT_EQ(begins, (std::map<std::string, int>{{"71", 0}, {"72", 3}, {"73", 6}, {"城门已开", 0}, {"敌军来袭", 29}}));
}

TEST(Relive, OnTheSpotForAPrice) {
    // A pill, 100 ingots or membership is enough on its own, and 99 ingots are not. A map that
    // forbids it wins over all three.
    struct {
        const char *what;
        int ingots, pills, vip;
        bool allowed;
        const char *answer;
    } cases[]{
        {"a pill", 0, 1, 0, true, "cReqRelive 2"},
        {"ingots", 100, 0, 0, true, "cReqRelive 2"},
        {"a member", 0, 0, 1, true, "cReqRelive 2"},
        {"nothing", 99, 0, 0, true, "元宝和还魂丹不足，无法原地复活"},
        {"a map that forbids it", 100, 1, 1, false, "此地图禁止原地复活!"},
    };
    for (const auto &one : cases) {
        Fighting game;
        game.role().mVCoin = one.ingots;
        if (one.pills) game.receive(item(0, 10297));
        game.info().current_vip_level = one.vip;
        game.hud().is_auto_relive = one.allowed;
        game.hud().showRelivePanel();
        game.stage.advance(0.5);
        // Throws away what was sent before the tap.
        game.sent();
        EXPECT_EQ(Tour::tap("Button_confirm"), "") << one.what;
        Game::Lines answers = game.sent();
        std::erase(answers, "cReqPing");  // behind whatever pays
        // Request and toast go into the same list, so one comparison proves that exactly one of
        // them came.
        if (!game.toasts().empty()) answers.push_back(game.toasts());
        EXPECT_EQ(answers, Game::Lines{one.answer}) << one.what;
        EXPECT_TRUE(Tour::find("Button_confirm")) << one.what;  // until the character lives
    }
}

TEST(Relive, AtHomeClosesTheChoice) {
    Fighting game;
    game.hud().showRelivePanel();
    game.stage.advance(0.5);
    game.sent();
    EXPECT_EQ(Tour::tap("Button_cancel"), "");
    EXPECT_EQ(game.sent(), Game::Lines{"cReqRelive 1"});
    // Unlike revival on the spot, this choice closes the panel at once, without waiting for the
    // server.
    EXPECT_FALSE(Tour::find("Button_confirm"));
}
