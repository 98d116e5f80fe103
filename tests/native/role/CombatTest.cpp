/*
 * Plays fights of the main character in a World and checks whom he strikes, with what, and when he
 * walks, picks up, drinks or does nothing. A test gives an order by a skill, the attack button
 * (m_bEasyAi), a tap or auto-combat, then lets time pass. runCasting() answers casts and collects
 * them in casts and struck, which grow until a test clears them; plain run() leaves a cast without
 * an answer. runCasting() uses up the list behind sent(), so a test that compares requests as text
 * uses run().
 */
#include <gtest/gtest.h>

#include "native/World.h"
#include "native/net/Protocol.h"
#include "native/role/AutoFight.h"
#include "native/role/Foes.h"
#include "native/role/OptionGroups.h"
#include "native/shared/GuildTitles.h"

using namespace resmng;
using Lines = World::Lines;

namespace {

constexpr int HP_POTION = 10100, MP_POTION = 10101, SUN_WATER = 10102, SUPER_SUN_WATER = 10103, BOOK = 10104;
constexpr int TELEPORT_STONE = 10001;

struct CombatWorld : World {
    CombatWorld() {
        define(HP_POTION).HPChange = 50;
        define(MP_POTION).MPChange = 50;
        auto &water = define(SUN_WATER);
        water.HPChange = water.MPChange = 50;
        auto &strong = define(SUPER_SUN_WATER);
        strong.HPChange = strong.MPChange = 90, strong.mColor = 0x00FFFF;
        define(BOOK);
        // All options are on except revenge on players, so a test only switches off what would
        // disturb it.
        for (int i = 0; i < 16; ++i) user->setBGroup(i, 1);
        user->setBGroup(AUTO_PK, 0);
    }
    void learn(std::initializer_list<int> skills) {
        for (int skill : skills) role->m_skill.addOrUpdate({skill, 1});
    }
    void fight() { user->m_isStartAutoFight = 1; }

    void strike(int attacker) {
        // The new health alternates between 89 and 90, so each blow differs from the one before
        // it, and it sinks no further however long a test goes on.
        role->m_attacker = attacker, role->m_newHP = 90 - ++blows_ % 2, role->m_changeHP = -10;
    }

    // Answers each cast as the game's handlers do.
    void runCasting(
        double seconds, std::function<bool(int skill)> allowed = [](int) { return true; }) {
        // Looks every 0.05 s, which is three frames, whether a cast waits for its answer;
        // m_isReadyAttack is false for that long. The answer sets the time of the cast and makes
        // the role ready again, after a refusal too.
        for (; seconds > 0; seconds -= 0.05) {
            run(0.05);
            if (role->m_isReadyAttack) continue;
            int skill = lastSkill();
            if (!allowed(skill)) role->skillRefused();
            role->m_castSkillTime = UserData::getTime();
            role->m_isReadyAttack = true;
        }
    }
    // Takes a line such as cReqUseSkill 100 24 20 7 apart: the skill begins behind the 13 letters
    // of the name and its blank, the target is the last number. Other requests are thrown away.
    // Without a new cast the last one is returned again, or 0 if there was none.
    int lastSkill() {
        for (auto line : sent())
            if (line.starts_with("cReqUseSkill ")) {
                casts.push_back(std::stoi(line.substr(13)));
                struck.push_back(std::stoi(line.substr(line.rfind(' '))));
            }
        return casts.empty() ? 0 : casts.back();
    }
    std::vector<int> casts;
    std::vector<int> struck;  // by them

private:
    int blows_ = 0;
};

}  // namespace

TEST(Combat, WalksIntoRangeAndStrikesOncePerWish) {
    CombatWorld world;
    auto wolf = world.add(GHOST_TYPE_MONSTER, 7, {24, 20});
    world.role->useSkill(SKILL_TYPE_YiBanGongJi);
    world.run(0.1);
    EXPECT_TRUE(world.role->m_isMoveAndAttack);
    EXPECT_EQ(world.role->aim(), wolf);
    world.run(3);
    // From 20 to the wolf on 24 he runs two tiles, then walks one, since a second run would end on
    // the wolf's own tile. From 23 he strikes, and only once, because the order is spent with the
    // blow.
    EXPECT_EQ(world.sent(), (Lines{"cReqRun 2 22 20", "cReqWalk 2 23 20", "cReqUseSkill 100 24 20 7"}));
    EXPECT_FALSE(world.role->m_isMoveAndAttack);
    EXPECT_TRUE(world.role->m_isReadyAttack);  // nobody answered; it doesn't wait for ever
}

TEST(Combat, StandsBesideItsTargetWhereBothAreSeen) {
    for (int way : {-5, 5}) {
        CombatWorld world;
        auto wolf = world.add(GHOST_TYPE_MONSTER, 7, world.role->tile() + Tile{0, way});
        world.add(GHOST_TYPE_PLAYER, 8, wolf->tile() + Tile{-1, way < 0 ? 1 : -1});
        world.role->useSkill(SKILL_TYPE_YiBanGongJi);
        world.run(4);
        // For -5 the wolf stands on 20, 15 and the other player on 19, 16. The role doesn't stop
        // on 20, 16, though it is free and straight ahead, but on 21, 16, diagonal to the wolf and
        // away from the other player.
        EXPECT_EQ(world.role->tile(), wolf->tile() + (Tile{1, way < 0 ? 1 : -1}));
    }
}

TEST(Combat, TheAttackButtonMeansThePlayerUnderAttackUnlessThereIsPeace) {
    for (int mode : {TAG_PEACE_STATE, TAG_ALL_STATE}) {
        CombatWorld world;
        world.role->mAttackMode = mode;
        // The chosen player stands as near as the monster. In peace he may not be struck, and the
        // button turns to the monster instead.
        world.role->changeTheAim(world.add<HeroAvatar>(GHOST_TYPE_PLAYER, 5, {21, 20}));
        world.add(GHOST_TYPE_MONSTER, 7, {20, 21});
        world.role->m_bEasyAi = true;
        world.run(1);
        EXPECT_EQ(world.sent().back(),
                  mode == TAG_PEACE_STATE ? "cReqUseSkill 100 20 21 7" : "cReqUseSkill 100 21 20 5");
    }
}

TEST(Combat, AMonsterIsFoughtUntilItIsDead) {
    auto tapped = [](GameRole &role) {
        // A point one tile to the right of the role and a little above its feet's row, where the
        // wolf is drawn.
        auto point = role.getSceenPosition() + engine::Vec2{float(TILE_WIDTH), 20};
        EXPECT_TRUE(GameData::userData()->m_pGhostManager->handleTouches(point));
    };
    auto buttonPressed = [](GameRole &role) { role.m_bEasyAi = true; };
    auto struckByIt = [](GameRole &role) { role.m_attacker = 7, role.m_newHP = 90, role.m_changeHP = -10; };
    // The plus turns each lambda into a plain function pointer. The lambdas have different types,
    // and a list in braces needs a single one.
    for (std::function<void(GameRole &)> cause : {+tapped, +buttonPressed, +struckByIt}) {
        CombatWorld world;
        auto wolf = world.add(GHOST_TYPE_MONSTER, 7, {21, 20});
        cause(*world.role);
        world.runCasting(5);
        // At 0.8 s a blow, five seconds have room for seven, at 0, 0.8 and so on up to 4.8 s.
        EXPECT_GE(world.casts.size(), 4u);
        EXPECT_LE(world.casts.size(), 7u);  // 0.8 s apart
        wolf->handleNotifyDie();
        EXPECT_EQ(world.role->aim(), nullptr);
        // What began the fight must not go on working after the death: three more seconds bring no
        // blow.
        world.casts.clear();
        world.runCasting(3);
        EXPECT_TRUE(world.casts.empty());
    }
}

// A taoist has chosen another player, and a wolf bites him.
TEST(Combat, WhomThePlayerHasChosenStaysTheTarget) {
    // ATTACK and AUTO are no skills but the button and auto-combat; real skills are above 0, which
    // is what the test below asks for.
    constexpr int HEAL = SKILL_TYPE_ZhiYuShu, TALISMAN = SKILL_TYPE_LingHunHuoFu, ATTACK = 0, AUTO = -1;
    constexpr int OTHER = 5, WOLF = 7, HIMSELF = World::ROLE_ID;
    // In peace the other player is a friend: he is healed, and blows go to the wolf. When all may
    // be struck he is a foe: the talisman and the button hit him, and the healing falls on the
    // role himself. Auto-combat takes the wolf that bites in both modes.
    struct {
        int mode, order, struck;
    } cases[]{{TAG_PEACE_STATE, HEAL, OTHER}, {TAG_PEACE_STATE, TALISMAN, WOLF}, {TAG_PEACE_STATE, ATTACK, WOLF},
              {TAG_PEACE_STATE, AUTO, WOLF},  {TAG_ALL_STATE, HEAL, HIMSELF},    {TAG_ALL_STATE, TALISMAN, OTHER},
              {TAG_ALL_STATE, ATTACK, OTHER}, {TAG_ALL_STATE, AUTO, WOLF}};
    for (auto [mode, order, struck] : cases) {
        CombatWorld world;
        world.role->mJob = CARRER_DS;
        world.role->mAttackMode = mode;
        world.learn({HEAL, TALISMAN});
        auto other = world.add<HeroAvatar>(GHOST_TYPE_PLAYER, OTHER, {25, 21});
        auto wolf = world.add(GHOST_TYPE_MONSTER, WOLF, {21, 20});
        world.role->changeTheAim(other);
        // The wolf bites each half second, and after each bite the aim must still be the chosen
        // player, whoever is struck meanwhile.
        auto bitten = [&](double seconds) {
            for (; seconds > 0; seconds -= 0.5) {
                world.strike(WOLF);
                world.runCasting(0.5);
                EXPECT_EQ(world.role->aim(), other);
            }
        };
        // Without any order he defends himself against the wolf. These blows are cleared, so that
        // the first one left afterwards is what the order has caused.
        bitten(2);
        EXPECT_EQ(world.struck.back(), WOLF);
        world.struck.clear();
        if (order == AUTO) world.fight();
        if (order == ATTACK) world.role->m_bEasyAi = true;
        if (order > 0) world.role->useSkill(order);
        bitten(1);
        ASSERT_FALSE(world.struck.empty());
        EXPECT_EQ(world.struck.front(), struck) << mode << " " << order;
        // An order doesn't last: two seconds later he is back at the wolf in all eight cases.
        bitten(2);
        EXPECT_EQ(world.struck.back(), WOLF);
        wolf->handleNotifyDie();
        EXPECT_EQ(world.role->aim(), other);
    }
}

TEST(Combat, AFriendBeyondTheScreenIsNotHealed) {
    for (int away : {9, 18}) {
        CombatWorld world;
        world.learn({SKILL_TYPE_ZhiYuShu});
        world.role->mJob = CARRER_DS;
        world.role->changeTheAim(world.add<HeroAvatar>(GHOST_TYPE_PLAYER, 5, {20 + away, 20}));
        world.role->useSkill(SKILL_TYPE_ZhiYuShu);
        world.runCasting(4);
        // Exactly one cast in either case. The friend 9 tiles away gets it; for the one 18 tiles
        // away the role heals himself instead of running after him.
        EXPECT_EQ(world.struck, std::vector{away == 9 ? 5 : int(World::ROLE_ID)});
    }
}

// A beast and a cart are as their master.
TEST(Combat, OneAnswerSaysWhomItMayStrike) {
    // The values are ids of ghosts: 0 for no master, then 5 to 8 for the four players. The role's
    // own id 1 lies below STRANGER, which the loop uses to tell whether there is a player to ask
    // about.
    enum { NOBODY, STRANGER = 5, MATE, FELLOW, MURDERER };
    static constexpr int MODES[]{TAG_ALL_STATE, TAG_PEACE_STATE, TAG_GROUP_STATE, TAG_GUILD_STATE, TAG_PK_STATE};
    CombatWorld world;
    world.role->mGroupID = 3;
    world.role->mGuildName = "wolves";
    for (uint32_t id : {STRANGER, MATE, FELLOW, MURDERER}) world.add<HeroAvatar>(GHOST_TYPE_PLAYER, id, {21, 20});
    auto ghost = [&](uint32_t id) { return world.user->m_pGhostManager->getGhostById(id); };
    ghost(MATE)->mGroupID = 3;
    ghost(FELLOW)->mGuildName = "wolves";
    ghost(MURDERER)->mPKState = 1;

    // The columns follow MODES. The mate's row, for example, reads: yes when all may be struck, no
    // in peace, no in group mode, yes in guild mode because he is in another guild, no in PK mode
    // because he is no murderer.
    struct {
        uint32_t master;
        std::array<bool, std::size(MODES)> may;
    } cases[]{{NOBODY, {1, 1, 1, 1, 1}}, {World::ROLE_ID, {0, 0, 0, 0, 0}}, {STRANGER, {1, 0, 1, 1, 0}},
              {MATE, {1, 0, 0, 1, 0}},   {FELLOW, {1, 0, 1, 0, 0}},         {MURDERER, {1, 0, 1, 1, 1}}};
    for (auto &[master, may] : cases) {
        auto cart = world.add(GHOST_TYPE_MONSTER, 20, {21, 20}), beast = world.add(GHOST_TYPE_SLAVE, 21, {21, 20});
        cart->mMaster = beast->mMaster = master;
        for (size_t i = 0; i < may.size(); ++i) {
            world.role->mAttackMode = MODES[i];
            // The cart, the beast and their master must get the same answer. Where there is no
            // such player, the cart is simply asked twice.
            for (const auto &one : {cart, beast, master >= STRANGER ? ghost(master) : cart})
                EXPECT_EQ(mayStrike(*world.role, *one), may[i]) << master << " " << MODES[i] << " " << one->mType;
            // Of all who stand on this tile only the cart may become the monster to aim at. The
            // aim is emptied afterwards so that it has no influence on the next mode.
            EXPECT_EQ(world.user->m_pGhostManager->getMonsterAim(), may[i] ? cart : nullptr);
            world.role->changeTheAim(nullptr);
        }
    }
    world.role->mAttackMode = TAG_GUILD_STATE;
    world.role->mGuildTitle = GUILD_TITLE_TYPE_ENTERING;
    EXPECT_TRUE(mayStrike(*world.role, *ghost(FELLOW))) << "who has only applied is none of them yet";
}

// What rests for longer is refused at once, and done only when it is ordered anew.
TEST(Combat, AnOrderWaitsForAShortRestAndTheFightGoesOn) {
    constexpr int HEAL = SKILL_TYPE_ZhiYuShu;
    // The shorter rest is waited for, the longer one is not: there the second order is sent at
    // once and refused.
    for (int rest : {2500, 8000}) {
        CombatWorld world;
        world.role->mJob = CARRER_DS;
        world.learn({HEAL});
        world.role->insertSkillsDesp(world.role->getIndexSKill(HEAL), {.skill_id = HEAL, .spell = rest});
        world.add(GHOST_TYPE_MONSTER, 7, {21, 20});
        world.role->m_bEasyAi = true;
        const bool waits = rest < 8000;
        auto healsAfter = [&](double seconds) {
            // Refused casts are counted too, since casts holds what was asked for. With the long
            // rest a heal passes only among the first two casts and is refused from the third on.
            world.runCasting(seconds, [&](int skill) { return waits || skill != HEAL || world.casts.size() < 3; });
            return std::ranges::count(world.casts, HEAL);
        };
        world.role->useSkill(HEAL);
        EXPECT_EQ(healsAfter(1), 1);
        // Pressed twice, but one more heal is all that follows. With the short rest it comes
        // within the next eight seconds; with the long one it was sent and refused, and isn't
        // tried again by itself.
        world.role->useSkill(HEAL);
        world.role->useSkill(HEAL);
        EXPECT_EQ(healsAfter(1), waits ? 1 : 2);
        EXPECT_EQ(healsAfter(8), 2);
        world.role->useSkill(HEAL);
        EXPECT_EQ(healsAfter(1), 3);
    }
}

TEST(Combat, AnOrderForSomebodyWhoLeavesStrikesNobodyElse) {
    for (int kind : {GHOST_TYPE_PLAYER, GHOST_TYPE_MONSTER}) {
        CombatWorld world;
        world.role->mAttackMode = TAG_ALL_STATE;
        world.role->meet(world.add<HeroAvatar>(kind, 5, {25, 20}));
        // This one stands right beside the role, so a blow that looked for the next best target
        // would show in casts.
        world.add(GHOST_TYPE_MONSTER, 7, {20, 21});
        world.role->useSkill(SKILL_TYPE_YiBanGongJi);
        world.runCasting(0.3);
        // After 0.3 s he is still on his way to the target five tiles off, so the order is open
        // when the target goes.
        world.user->m_pGhostManager->removeGhost(5);
        world.runCasting(3);
        EXPECT_TRUE(world.casts.empty());
        EXPECT_LT(world.role->tile().x, 24);  // nor does he go on
    }
}

// By the stick he goes from a wolf, or towards it, and presses a strike on the way.
TEST(Combat, WhoSteersAwayFromAFoeDoesNotRunBackToIt) {
    for (bool flees : {true, false}) {
        for (bool byButton : {true, false}) {
            CombatWorld world;
            auto wolf = world.add(GHOST_TYPE_MONSTER, 7, {flees ? 23 : 26, 20});
            world.role->changeTheAim(wolf);
            // Computed anew for each touch, because the point must stay on the same side of a role
            // that moves.
            auto point = [&] { return world.role->getSceenPosition() + engine::Vec2{flees ? -300.f : 300.f, 0}; };
            world.role->m_bIsInControlPanel = true;
            world.role->touchScreenBegin(point());
            world.run(0.2);
            // The cast to void gives both branches the same type, as the conditional operator
            // wants it.
            byButton ? void(world.role->m_bEasyAi = true) : world.role->useSkill(SKILL_TYPE_YiBanGongJi);
            // Fleeing takes ten steps of 0.1 s, the way towards the wolf only two, so that he lets
            // go of the stick before he has reached it.
            for (int i = 0; i < (flees ? 10 : 2); ++i) world.run(0.1), world.role->touchScreenMoved(point());
            world.role->m_bIsInControlPanel = false;
            world.role->touchScreenEnded();
            const int left = distance(world.role->tile(), wolf->tile());
            world.runCasting(4);
            // Who fled stays as far away as he was when he let go. Who went towards the wolf goes
            // on until he stands beside it, and strikes.
            EXPECT_EQ(distance(world.role->tile(), wolf->tile()), flees ? left : 1);
            EXPECT_EQ(world.casts.empty(), flees);
        }
    }
}

TEST(Combat, TheAttackButtonPassesWhomItCannotComeNearTo) {
    for (int job : {CARRER_ZS, CARRER_FS}) {
        CombatWorld world;
        world.role->mJob = job;
        // The whole column is blocked, from the first row to the last, so there is no way round.
        for (int y = 0; y < 40; ++y) world.map->setBlocked({22, y}, true);  // a river
        world.add(GHOST_TYPE_MONSTER, 7, {24, 20});
        world.add(GHOST_TYPE_MONSTER, 8, {14, 20});
        world.role->m_bEasyAi = true;
        world.runCasting(3);
        ASSERT_FALSE(world.struck.empty());
        // The warrior has to stand beside his foe and takes the monster on his own bank, though it
        // is 6 tiles away and the other only 4. The other job strikes across the river.
        EXPECT_EQ(world.struck.front(), job == CARRER_ZS ? 8 : 7);
    }
}

// By the button, a skill or auto-combat; in the open he would lose himself.
TEST(Combat, TheLastFoeOfAFightOfOnesOwnIsFoundWhereverItIs) {
    for (bool isOwnFight : {true, false}) {
        for (int job : {CARRER_ZS, CARRER_FS, CARRER_DS}) {
            for (int way = 0; way < 3; ++way) {
                CombatWorld world;
                world.role->mJob = job;
                // World lists somebody who lives on this map; without that entry it counts as a
                // fight of one's own.
                if (isOwnFight) world.user->m_pMap->clearMMiniNpc();
                world.enter("field", {5, 20}, 60, 40);
                // The wall leaves only the rows 0 to 4 open. The foe stands 40 tiles away behind
                // it, so he is found only by somebody who looks for him over the whole map and
                // walks round.
                for (int y = 5; y < 40; ++y) world.map->setBlocked({25, y}, true);
                world.add(GHOST_TYPE_MONSTER, 7, {45, 20})->insertDress(AVATAR_TYPE_CLOTH, 9114);  // a boss
                if (way == 0) world.role->m_bEasyAi = true;
                if (way == 1) world.role->useSkill(SKILL_TYPE_YiBanGongJi);
                if (way == 2) world.fight();
                world.runCasting(25);
                EXPECT_EQ(std::ranges::count(world.struck, 7) > 0, isOwnFight) << job << " " << way;
            }
        }
    }
}

TEST(Combat, ACartIsRobbedForAsLongAsTheModeAllowsIt) {
    CombatWorld world;
    world.role->mAttackMode = TAG_ALL_STATE;
    auto cart = world.add(GHOST_TYPE_MONSTER, 7, {21, 20});
    // The master is another player, so the attack mode decides about the cart as it would about
    // him.
    cart->mMaster = 5;
    world.role->meet(cart);
    world.runCasting(3);
    EXPECT_GE(world.casts.size(), 3u);
    world.casts.clear();
    // Changed in the middle of the fight: the blows end, but the cart stays the aim.
    world.role->mAttackMode = TAG_PEACE_STATE;
    world.runCasting(3);
    EXPECT_TRUE(world.casts.empty());
    EXPECT_EQ(world.role->aim(), cart);
}

TEST(Combat, ANewLifeBeginsInPeace) {
    CombatWorld world;
    world.add(GHOST_TYPE_MONSTER, 7, {21, 20});
    world.role->m_bEasyAi = true;
    world.runCasting(1);
    world.role->handleNotifyDie();
    // Time passes while he is dead, and the monster stays beside him. Neither the button pressed
    // before nor the monster's presence may start the fight again after relive().
    world.runCasting(1);
    world.casts.clear();
    world.role->relive();
    world.runCasting(3);
    EXPECT_TRUE(world.casts.empty());
}

// Whatever is pressed shortly after something else, while a monster strikes and while one walks.
TEST(Combat, NoOrderIsLost) {
    constexpr int HEAL = SKILL_TYPE_ZhiYuShu, POISON = SKILL_TYPE_ShiDuShu, TALISMAN = SKILL_TYPE_LingHunHuoFu;
    constexpr int ATTACK = 0, BEAST = SKILL_TYPE_ZhaoHuanKuLou;
    // Pairs of orders, the second one given 0.05, 0.2 or 0.5 s after the first, so before, around
    // and after the moment when the first cast goes out.
    const std::pair<int, int> pairs[]{{HEAL, ATTACK}, {ATTACK, HEAL}, {POISON, ATTACK},
                                      {HEAL, BEAST},  {POISON, HEAL}, {BEAST, TALISMAN}};
    for (auto [first, second] : pairs) {
        for (double gap : {0.05, 0.2, 0.5}) {
            for (bool walks : {false, true}) {
                CombatWorld world;
                world.role->mJob = CARRER_DS;
                world.learn({HEAL, POISON, TALISMAN, BEAST});
                world.add(GHOST_TYPE_MONSTER, 7, {21, 20});
                if (walks) world.role->startAutoMoveTo(20, 35);
                auto press = [&](int skill) {
                    skill ? world.role->useSkill(skill) : void(world.role->m_bEasyAi = true);
                };
                // Struck beforehand, so that he is already defending himself when the first order
                // comes and the orders have to get in between his own blows.
                world.strike(7);
                world.runCasting(0.3);
                press(first);
                world.runCasting(gap);
                press(second);
                for (int i = 0; i < 10; ++i) world.strike(7), world.runCasting(0.25);
                // The button has no skill number of its own. This role's attack is the talisman,
                // so that is what must appear for it.
                for (int skill : {first ? first : TALISMAN, second ? second : TALISMAN})
                    EXPECT_TRUE(std::ranges::count(world.casts, skill))
                        << first << " " << second << " " << gap << (walks ? " walking" : "");
            }
        }
    }
}

TEST(Combat, WhoWalksStopsForHisOwnBlowsOnly) {
    for (bool attacks : {false, true}) {
        CombatWorld world;
        auto wolf = world.add(GHOST_TYPE_MONSTER, 7, {21, 20});
        world.role->startAutoMoveTo(20, 35);
        world.strike(7);
        // In both cases he is struck on the way. Without the button he walks on to the end; with
        // it he stays where he is until the wolf is dead, and the walk is still remembered then.
        world.role->m_bEasyAi = attacks;
        world.runCasting(5);
        EXPECT_EQ(world.role->tile(), attacks ? (Tile{20, 20}) : (Tile{20, 35}));
        EXPECT_EQ(world.casts.size() > 3, attacks);
        wolf->handleNotifyDie();
        world.run(5);
        EXPECT_EQ(world.role->tile(), (Tile{20, 35}));  // and then goes on
    }
}

TEST(Combat, AutoCombatEndsTheWalkThatGoesOn) {
    CombatWorld world;
    auto wolf = world.add(GHOST_TYPE_MONSTER, 7, {24, 20});
    world.role->startAutoMoveTo("far", 5, 5);
    world.run(0.1);
    // Unlike fight(), which sets the flag alone, this also ends the walk, here one to another map.
    // Otherwise he would go on and leave the wolf behind.
    AutoFight::start(*world.role);
    world.runCasting(3);
    EXPECT_EQ(world.role->aim(), wolf);
    EXPECT_FALSE(world.role->m_bAutoMove || world.role->m_bCrossAutoMove);
    EXPECT_FALSE(world.casts.empty());
}

TEST(Combat, EachPickUpOptionDecidesAboutItsOwnThings) {
    struct {
        int typeId, color;
        SwitchOption option;
    } cases[] = {
        {0, 0, PICK_GOLD},
        {BOOK, 0xFFFFFF, PICK_OTHER},
        {99999, -1, SwitchOption(PICK_EQUIPMENT)},
        {HP_POTION, 0xFFFFFF, PICK_POTION},
        {MP_POTION, 0xFFFFFF, PICK_POTION},
        {SUN_WATER, 0x00FF00, PICK_SUN_WATER},
        {SUPER_SUN_WATER, 0x00FFFF, PICK_SUPER_SUN_WATER},
        {30100, 0xFFFFFF, SwitchOption(PICK_EQUIPMENT)},
        {30100, 0x3300FF, SwitchOption(PICK_EQUIPMENT + 3)},
        {30100, 0xFF8A00, SwitchOption(PICK_EQUIPMENT + 5)},
    };
    for (auto &[typeId, color, option] : cases) {
        for (bool on : {true, false}) {
            CombatWorld world;
            if (typeId > 20000) world.define(typeId);
            // A colour of -1 in the table leaves the definition's own one, and the 0 of the gold
            // may have no definition at all.
            if (auto def = world.user->getItemDefByID(typeId); def && color >= 0) def->mColor = color;
            // With on, this option is the only one set; without it, all others are. One pick-up in
            // the first case and none in the second prove that this option decides and no other.
            for (int i = 0; i < 16; ++i) world.user->setBGroup(i, (i == option) == on);
            world.add<ItemGhost>(GHOST_TYPE_MAP_ITEM, 9, {21, 20})->mMapItemType = typeId;
            world.fight();
            world.run(2);
            EXPECT_EQ(world.count("cReqPickUp"), on) << typeId << " " << option;
        }
    }
}

TEST(Combat, LeavesTheThingsOfOthersAndTellsOnceThatTheBagIsFull) {
    CombatWorld world;
    // Belongs to somebody else and is never asked for, though it lies nearer than the book.
    world.add<ItemGhost>(GHOST_TYPE_MAP_ITEM, 9, {21, 20})->mMapItemOwner = 77;
    auto book = world.add<ItemGhost>(GHOST_TYPE_MAP_ITEM, 10, {22, 20});
    book->mMapItemOwner = World::ROLE_ID, book->mMapItemType = BOOK;
    for (int i = 0; i < ITEM_BAG_SIZE; ++i) world.give(i, BOOK);
    world.fight();
    // The message isn't repeated with each try: one in the first nine seconds, the second within
    // the next two.
    world.run(9);
    EXPECT_EQ(std::count(world.events.begin(), world.events.end(), EventProtocol::EVENT_BAG_FULL), 1);
    EXPECT_EQ(world.count("cReqPickUp"), 0);
    world.run(2);
    EXPECT_EQ(std::count(world.events.begin(), world.events.end(), EventProtocol::EVENT_BAG_FULL), 2);

    // A reference into the live definition, so the changes below work at once. With stacks of 99
    // the book needs no free place; with 0 it does again.
    int &fullStack = world.user->getItemDefByID(BOOK)->maxNumber;
    fullStack = 99;  // it would lie on its like
    world.run(2);
    EXPECT_EQ(world.count("cReqPickUp"), 1);
    fullStack = 0;
    world.run(4);
    EXPECT_EQ(world.count("cReqPickUp"), 1);
    // One free place is enough. The counts include the earlier requests, so 2 means one more.
    world.role->removeNetItem(3);
    world.run(2);
    EXPECT_EQ(world.count("cReqPickUp"), 2);
}

TEST(Combat, ChoosesTheSkillThatTheMomentAsksFor) {
    // What is in off is set to 0, and only the first casts are compared. With 405, 411 and 412
    // learnt, three monsters get the shield 412 and then the group skill 411; for two monsters the
    // single skill 405 is used.
    struct Case {
        const char *what;
        int job;
        std::initializer_list<int> learnt;
        std::initializer_list<int> off;  // options
        int monsters;
        std::vector<int> casts;  // the first ones
    } cases[] = {
        {"nothing learnt", CARRER_FS, {}, {}, 3, {100, 100}},
        {"shield, then group, then single", CARRER_FS, {405, 411, 412}, {}, 3, {412, 411, 411}},
        {"too few for a group", CARRER_FS, {405, 411, 412}, {SUPPORT_SKILL}, 2, {405, 405}},
        {"the stronger group skill", CARRER_FS, {405, 411, 414}, {}, 3, {414}},
        {"group A only", CARRER_FS, {405, 411, 414}, {GROUP_SKILL_B}, 3, {411}},
        {"single off", CARRER_FS, {405}, {SINGLE_SKILL}, 1, {100}},
        {"the better beast", CARRER_DS, {504, 513, 518}, {}, 1, {518, 504}},
        {"the first one", CARRER_DS, {504, 511}, {}, 1, {511, 504}},
        {"switches once, the strong blow, plain blows",
         CARRER_ZS,
         {103, 104, 106, 107},
         {},
         1,
         {103, 104, 107, 100, 100}},
        {"one switch off", CARRER_ZS, {103, 104}, {SINGLE_SKILL}, 1, {104, 100, 100}},
    };
    for (const Case &c : cases) {
        CombatWorld world;
        world.role->mJob = c.job;
        world.learn(c.learnt);
        for (int option : c.off) world.user->setBGroup(option, 0);
        // On 21, 19 to 21, 21, all of them beside the role, so the choice depends on their number
        // and not on the way to them.
        for (int i = 0; i < c.monsters; ++i) world.add(GHOST_TYPE_MONSTER, uint32_t(50 + i), {21, 19 + i});
        world.fight();
        // 1.2 s for each expected cast leave some room above the 0.8 s between two blows.
        world.runCasting(1.2 * double(c.casts.size()), [&](int skill) {
            // Plays what the server would report after a success: the shield is up, the beast is
            // there, the switch is on. Only by this does the role see that the skill is done and
            // go on to the next one.
            if (skill == SKILL_TYPE_MoFaDun) world.role->changeNetStatus(STATUS_TYPE_FASHENDUN, 60, 1);
            if (skill == SKILL_TYPE_ZhaoHuanYueLing || skill == SKILL_TYPE_ZhaoHuanKuLou) world.user->mSlaveState = 1;
            if (auto learnt = world.role->m_skill.find(skill)) learnt->mParam1 = 1;
            return true;
        });
        ASSERT_GE(world.casts.size(), c.casts.size()) << c.what;
        world.casts.resize(c.casts.size());
        EXPECT_EQ(world.casts, c.casts) << c.what;
    }
}

TEST(Combat, AfterARefusedSkillComesAPlainBlowAndWithoutManaSeveral) {
    auto byItself = [](CombatWorld &world) { world.fight(); };
    auto buttonPressed = [](CombatWorld &world) { world.role->m_bEasyAi = true; };
    auto struck = [](CombatWorld &world) { world.strike(7); };
    for (std::function<void(CombatWorld &)> cause : {+byItself, +buttonPressed, +struck}) {
        for (int mana : {100, 0}) {
            CombatWorld world;
            world.role->mJob = CARRER_FS;
            world.role->mMaxMp = 100;
            world.role->mMp = mana;
            world.learn({405});
            world.add(GHOST_TYPE_MONSTER, 7, {21, 20});
            cause(world);
            // Everything but the plain blow is refused. With mana the skill is tried again after
            // one plain blow, without mana after five.
            world.runCasting(8, [](int skill) { return skill == 100; });
            // If there were fewer than seven casts, this would fill up with zeros and the
            // comparison would fail.
            world.casts.resize(7);
            EXPECT_EQ(world.casts, mana ? (std::vector{405, 100, 405, 100, 405, 100, 405})
                                        : (std::vector{405, 100, 100, 100, 100, 100, 405}));
        }
    }
}

TEST(Combat, AnAimThatWasLeftBehindGivesWayToWhatIsNear) {
    CombatWorld world;
    // 18 tiles away, while the other monster is 2 tiles away. Auto-combat doesn't hold on to an
    // aim so far off.
    world.role->changeTheAim(world.add(GHOST_TYPE_MONSTER, 7, {38, 20}));
    world.add(GHOST_TYPE_MONSTER, 8, {18, 20});
    world.fight();
    world.run(1);
    EXPECT_EQ(world.role->aim()->mID, 8u);
}

// Else the monsters have their turn.
TEST(Combat, RevengeIsAnOptionWithinTheAttackModeAndEndsInSafeAreas) {
    struct {
        int on, area, mode;
        bool fights;
    } cases[]{
        {1, 0, TAG_ALL_STATE, true},    {0, 0, TAG_ALL_STATE, false},   {1, ENTER_SAFE_AREA, TAG_ALL_STATE, false},
        {1, 0, TAG_PEACE_STATE, false}, {1, 0, TAG_GROUP_STATE, false}, {1, 0, TAG_GUILD_STATE, true},
        {1, 0, TAG_PK_STATE, false}};
    for (auto [on, area, mode, fights] : cases) {
        CombatWorld world;
        world.user->setBGroup(AUTO_PK, on);
        world.user->setBGroup(SAFE_AREA, area);
        world.role->mAttackMode = mode;
        world.role->mGroupID = 3;
        // The attacker is in the role's group but in no guild and no murderer. So group and PK
        // mode protect him from revenge, guild mode doesn't.
        world.add<HeroAvatar>(GHOST_TYPE_PLAYER, 5, {21, 20})->mGroupID = 3;
        world.add(GHOST_TYPE_MONSTER, 7, {20, 21});
        world.strike(5);
        world.fight();
        world.run(1.3);
        EXPECT_EQ(world.sent().front(), fights ? "cReqUseSkill 100 21 20 5" : "cReqUseSkill 100 20 21 7")
            << on << area << mode;
    }
}

TEST(Combat, WhomAnEventIsAboutComesFirst) {
    struct {
        const char *what;
        int level, clothes;
        bool first;
    } cases[]{{"a soldier", 36, 4061, true}, {"far too strong", 50, 4061, false}, {"a boss", 36, 9114, false}};
    for (auto [what, level, clothes, first] : cases) {
        CombatWorld world;
        world.role->mLevel = 35;
        // Boars live on this map, a guest doesn't, and that is what makes him part of an event. He
        // comes first although he is 18 tiles away and the boar 2, unless he is far above level 35
        // or wears a boss's clothes.
        world.user->pushMiniMap({"field", "boar Lv:6", 22, 20});
        world.add(GHOST_TYPE_MONSTER, 7, {22, 20}, "boar");
        auto guest = world.add(GHOST_TYPE_MONSTER, 8, {38, 20}, "guest");
        // A monster's level is carried in mHair.
        guest->mHair = level;
        guest->insertDress(AVATAR_TYPE_CLOTH, clothes);
        world.fight();
        world.run(5);
        EXPECT_EQ(world.role->aim()->mID == 8, first) << what;
    }
}

// An event's boss in the town leaves everybody alone who leaves him alone.
TEST(Combat, NobodyChallengesByHimselfInTheTownWhoIsFarAboveHim) {
    // For a role of level 12, the 55 is too much in the safe area but not outside it, and a 13 is
    // fought in either place.
    struct {
        int area, level;
        bool fights;
    } cases[]{{ENTER_SAFE_AREA, 55, false}, {ENTER_SAFE_AREA, 13, true}, {LEAVE_SAFE_AREA, 55, true}};
    for (auto [area, level, fights] : cases) {
        CombatWorld world;
        world.role->mLevel = 12;
        world.user->setBGroup(SAFE_AREA, area);
        world.add(GHOST_TYPE_MONSTER, 7, {21, 20}, "dragon")->mHair = level;
        world.fight();
        world.run(5);
        EXPECT_EQ(world.role->aim() != nullptr, fights) << area << " " << level;
    }
}

TEST(Combat, AWholeArmyIsFoughtBeforeThePigsAround) {
    CombatWorld world;
    world.enter("field", {50, 20}, 100, 40);
    world.user->pushMiniMap({"field", "pig Lv:6", 50, 20});
    std::vector<std::string> killed;
    // Each soldier has a pig in the same column, two rows on the other side of the role's row, so
    // distance alone would mix the two kinds.
    for (int i = 0; i < 8; ++i) world.add(GHOST_TYPE_MONSTER, uint32_t(50 + i), {28 + 6 * i, 18}, "soldier");
    for (int i = 0; i < 8; ++i) world.add(GHOST_TYPE_MONSTER, uint32_t(70 + i), {28 + 6 * i, 22}, "pig");
    world.fight();
    // At most 1000 rounds of 0.1 s, so a fight that gets stuck ends in a failed comparison.
    for (int frames = 0; killed.size() < 8 && frames < 1000; ++frames) {
        world.runCasting(0.1);
        if (world.casts.empty()) continue;
        auto foe = world.user->m_pGhostManager->getGhostById(uint32_t(world.struck.back()));
        world.casts.clear();
        // A blow may still be aimed at somebody who has just died; he must not be counted twice.
        if (!foe || !foe->alive()) continue;
        killed.push_back(foe->mName);
        foe->handleNotifyDie();
    }
    EXPECT_EQ(killed, std::vector<std::string>(8, "soldier"));
}

// However many others come, and wherever the fight with them has led.
TEST(Combat, WhoHuntsComesBackToHisQuarry) {
    CombatWorld world;
    world.user->pushMiniMap({"field", "scarecrow Lv:4", 20, 20});
    world.user->pushMiniMap({"field", "wolf Lv:8", 38, 20});
    // Scarecrows live around 20, 20, but none is there yet, so the wolf that turns up 9 tiles away
    // is fought first.
    AutoFight::start(*world.role, "scarecrow");
    auto wolf = world.add(GHOST_TYPE_MONSTER, 7, {29, 20}, "wolf");
    world.run(5);
    EXPECT_EQ(world.role->aim(), wolf);
    world.add(GHOST_TYPE_MONSTER, 8, {35, 20}, "wolf");
    wolf->handleNotifyDie();
    world.run(6);
    // The second wolf is nearer to him than the hunting ground, yet he goes back there as soon as
    // the first is dead.
    EXPECT_LE(distance(world.role->tile(), {20, 20}), 2);
    world.add(GHOST_TYPE_MONSTER, 9, world.role->tile() + Tile{1, 0}, "wolf");
    auto scarecrow = world.add(GHOST_TYPE_MONSTER, 10, {20, 32}, "scarecrow");
    world.run(3);
    // The wolf stands beside him and the scarecrow some 12 tiles away, but the quarry has
    // precedence.
    EXPECT_EQ(world.role->aim(), scarecrow);
}

TEST(Combat, AsksForAWalkWhenNobodyIsThereAndEndsItWhenSomebodyIs) {
    CombatWorld world;
    world.onEvent = [&](int event) {
        if (event != EventProtocol::EVENT_RANDOM_MOVE || world.role->m_bAutoMove) return;
        // Answers the event as a wandering walk: the two flags mark it as one that ends when
        // something worth fighting is seen. While he already walks, the event is ignored.
        world.role->m_bMovingAndPick = world.role->m_bMovingAndFindMonster = true;
        world.role->startAutoMoveTo(38, 20);
    };
    world.fight();
    // He doesn't ask at once; the first 0.9 s pass without an event.
    world.run(0.9);
    EXPECT_TRUE(world.events.empty());
    world.run(2);
    EXPECT_TRUE(world.role->m_bAutoMove);
    auto wolf = world.add(GHOST_TYPE_MONSTER, 7, {30, 22});
    world.run(6);
    EXPECT_FALSE(world.role->m_bAutoMove);
    EXPECT_EQ(world.role->aim(), wolf);

    // Any other walk only pauses the fight.
    world.role->startAutoMoveTo(20, 20);
    world.run(8);
    EXPECT_EQ(distance(world.role->tile(), wolf->tile()) > 1, false);  // it came back
}

TEST(Combat, WhoIsNotStruckDrinksToo) {
    CombatWorld world;
    for (auto flag : {DRINK_HP, DRINK_MP, HOME_TELEPORT}) world.user->setfGroup(flag, 1);
    world.user->settGroup(HP_THRESHOLD, 80);
    world.user->settGroup(MP_THRESHOLD, 80);
    world.give(0, MP_POTION);
    world.role->mHp = world.role->mMp = 10;
    world.run(2.5);
    // One potion a second, at about 0, 1 and 2 s. The server answers nothing, so the single potion
    // stays in the bag and is asked for again each time.
    EXPECT_EQ(world.count("cReqBagUseItem"), 3);
    EXPECT_TRUE(world.events.empty());  // but he doesn't flee
}

TEST(Combat, DrinksAndFleesAsTheOptionsSay) {
    // The limit itself is still enough: with a threshold of 80 he drinks at 79, not at 80. The
    // random teleport comes at 39, not at 40. He goes home only when no healing potion is left;
    // one in the bag prevents it even if drinking is off.
    struct Case {
        const char *what;
        int hp, mp;
        std::initializer_list<int> flags;
        std::initializer_list<int> bag;
        Lines requests;
        bool home;
    } cases[] = {
        {"healthy", 80, 80, {DRINK_HP, DRINK_MP, RANDOM_TELEPORT, HOME_TELEPORT}, {HP_POTION, MP_POTION}, {}, false},
        {"wounded", 79, 80, {DRINK_HP, DRINK_MP}, {MP_POTION, HP_POTION}, {"cReqBagUseItem 1 10100 1"}, false},
        {"tired", 80, 79, {DRINK_HP, DRINK_MP}, {MP_POTION, HP_POTION}, {"cReqBagUseItem 0 10101 1"}, false},
        {"no drinking", 30, 30, {}, {HP_POTION, MP_POTION}, {}, false},
        {"near death", 39, 90, {RANDOM_TELEPORT}, {TELEPORT_STONE}, {"cReqBagUseItem 0 10001 1"}, false},
        {"not near enough", 40, 90, {RANDOM_TELEPORT}, {TELEPORT_STONE}, {}, false},
        {"no potion left", 79, 90, {DRINK_HP, HOME_TELEPORT}, {MP_POTION}, {}, true},
        {"one left", 79, 90, {HOME_TELEPORT}, {HP_POTION}, {}, false},
    };
    for (const Case &c : cases) {
        CombatWorld world;
        world.user->settGroup(HP_THRESHOLD, 80);
        world.user->settGroup(MP_THRESHOLD, 80);
        for (int flag : c.flags) world.user->setfGroup(flag, 1);
        int position = 0;
        for (int typeId : c.bag) world.give(position++, typeId);
        world.role->mHp = c.hp, world.role->mMp = c.mp;
        world.role->autoUseItem();
        world.run(0.9);
        world.role->autoUseItem();  // too early for another one
        // A single frame, so that a request of the second call would be served and show in sent().
        // In all it stays below one second, and the role's own check doesn't add a second potion.
        world.run(0.02);
        EXPECT_EQ(world.sent(), c.requests) << c.what;
        EXPECT_EQ(world.events, c.home ? std::vector<int>{EventProtocol::EVENT_GOTO_BORN_POINT} : std::vector<int>{})
            << c.what;
    }
}
