// Time, money and goods balance: what somebody has won or paid for is never lost by the way, and no bet is sure.
#include <fstream>

#include "app/game/data/Artifacts.h"
#include "app/game/data/PropItem.h"
#include "app/game/data/Strengthening.h"
#include "localserver/Answers.h"
#include "localserver/Boxes.h"
#include "localserver/Days.h"
#include "localserver/Deeds.h"
#include "localserver/Elixirs.h"
#include "localserver/Growth.h"
#include "localserver/PlainClient.h"
#include "localserver/Player.h"
#include "localserver/Soul.h"
#include "localserver/events/Ladder.h"
#include "localserver/events/Standings.h"
#include "localserver/instances/Challenges.h"
#include "localserver/instances/Instance.h"
#include "localserver/social/Guilds.h"
#include "localserver/social/Teams.h"
#include "localserver/world/Stroller.h"
#include "localserver/world/World.h"

using namespace NetProtocol;
using namespace scriptmsg;

namespace localserver {
namespace {

std::shared_ptr<Player> hero;
// Gives the tests the server's own Player behind the client. The greeting sets hero anew whenever
// a player is greeted, so after a return it points to the new object, and pointers taken from the
// old one are stale.
const Greetings greetings{{[](Player &player) { hero = player.self<Player>(); }}};
int victories = 0;
const DeedRows deeds{{deed::WON_CHALLENGE, [](Player &, const Deed &) { ++victories; }}};

class Balance : public testing::Test {
protected:
    void enter(int job = resmng::CARRER_ZS) {
        client.signIn("balance");
        ground.server->command("enter 60 " + std::to_string(job));
        // A failed ASSERT leaves this helper but not the test that called it.
        ASSERT_TRUE(client.await(cNotifyChangeCombatGS));
    }
    // Runs before the fixture's members are destroyed, so the global pointer doesn't keep a player
    // beyond the server he belongs to.
    void TearDown() override { hero.reset(); }

    // Moving the clock alone does nothing yet: the short run afterwards lets the server notice
    // what has become due.
    void pass(int seconds) {
        ground.clock.advance(seconds);
        ground.run(1.5);
    }
    // Of one that is kept: after the server's end he comes back, so much later.
    void comeBack(int seconds) {
        // The old player is let go before the server restarts, and the client is made anew for the
        // new server. With 0 seconds this is also how a test first enters with the kept character.
        hero.reset();
        ground.clock.advance(seconds);
        ground.restart();
        client = PlainClient(ground);
        client.signIn("ready");
        client.enter(client.roles.at(0));
        ground.run(1.5);
    }
    void killServer() {
        // Ending the server in good order may store the characters once more. So the file is read
        // before that and written back after it, and what survives is what was stored at the
        // moment of the call. There is no server afterwards until comeBack() starts one.
        const auto file = ground.folder.path / "server" / "characters.json";
        const std::string stored = engine::Files::readFile(file).value_or("");
        hero.reset();
        ground.server.reset();
        std::ofstream(file, std::ios::trunc) << stored;
    }
    // False when it isn't used up.
    bool use(int type) {
        constexpr int CELL = 20;
        ground.server->command("place " + std::to_string(CELL) + " " + std::to_string(type));
        // Counted after the item was placed, so that the use alone can lower it. A refused item
        // stays in the bag.
        const int before = hero->bag.count(type);
        ground.server->command("use " + std::to_string(CELL));
        return hero->bag.count(type) < before;
    }
    // Calls the answer directly, without client or packet, so its effect can be checked on the
    // next line. What goes through client.send has to be waited for.
    void request(ToServer message, int a = 0, int b = 0) {
        ScriptAnswers::find([=](const ScriptAnswer &row) { return row.request == message; })->answer(*hero, a, b, "");
    }

    ::Ground ground;
    // Made from the ground, so it is declared after it and destroyed before it.
    PlainClient client{ground};
};

TEST_F(Balance, AWeakerBookGoesOnWhenTheStrongerOneIsOver) {
    constexpr int DOUBLE = 10163, TRIPLE = 10164, HOUR = 3600;
    enter();
    const auto learnt = [] { return experienceWithBooks(hero->me, 100); };
    // Books of the same strength add up their time: three give three hours.
    for (int i = 0; i < 3; ++i) EXPECT_TRUE(use(DOUBLE));
    EXPECT_EQ(learnt(), 200);
    EXPECT_TRUE(use(TRIPLE));
    EXPECT_EQ(learnt(), 300);
    // A weaker book is refused while a stronger one runs, and so isn't wasted.
    EXPECT_FALSE(use(DOUBLE));
    pass(HOUR);
    EXPECT_EQ(learnt(), 200);
    // The hour of the triple book took nothing from the three double ones. They end four hours
    // after the start: a minute before that 100 still becomes 200, and then it is 100 again.
    pass(3 * HOUR - 60);
    EXPECT_EQ(learnt(), 200);
    pass(60);
    EXPECT_EQ(learnt(), 100);
}

TEST_F(Balance, ASecondQilinStaysForAnotherWeek) {
    constexpr int QILIN = 12010, WEEK = 7 * Calendar::SECONDS_A_DAY;
    enter();
    EXPECT_TRUE(use(QILIN));
    EXPECT_TRUE(use(QILIN));
    // The second use must add to the stored end instead of counting from now, which would fall a
    // whole week short. The 60 seconds allow for the time that the commands take.
    EXPECT_NEAR(hero->me.number("qilin until") - calendarOf(*hero).seconds(), 2 * WEEK, 60);
}

TEST_F(Balance, ALoanThatIsOverLeavesItsCrystals) {
    constexpr int LOAN = 110009, WORN = -22, SWORD = 20002, WEEK = 7 * Calendar::SECONDS_A_DAY;
    comeBack(0);
    const auto crystals = [] {
        std::vector<int> counts;
        for (const int type : data::CRYSTALS) counts.push_back(hero->bag.count(type));
        return counts;
    };
    // One crystal for each level from 1 to 9, which is what a piece of level 9 holds, and none of
    // the three higher kinds.
    const std::vector<int> upToTheNinth{1, 1, 1, 1, 1, 1, 1, 1, 1, 0, 0, 0};
    ground.server->command("place -22 110009 1 9");
    // With the bag full of swords there is no room for the crystals when the loan ends.
    ground.server->command("fill 20002");
    comeBack(WEEK);
    EXPECT_FALSE(hero->bag.at(WORN));
    // The crystals still owed must outlast another restart before there is room for them.
    comeBack(0);
    for (int cell = 0; cell < 10; ++cell) hero->bag.takeKind(SWORD);
    pass(1);
    EXPECT_EQ(crystals(), upToTheNinth);

    comeBack(-WEEK);  // the clock was wrong
    // With the clock set back the loan is valid again and returns, but at level 0: its crystals
    // have been paid out and must not exist twice.
    ASSERT_TRUE(hero->bag.find(LOAN));
    EXPECT_EQ(hero->bag.find(LOAN)->level, 0);
    EXPECT_EQ(crystals(), upToTheNinth);
}

TEST_F(Balance, ADivorceLeavesTheCrystalsOfTheWeddingClothes) {
    constexpr int SUIT = 140015;
    enter();
    // An empty answer means that the command worked. The suit is placed with level 2, so it holds
    // the crystals of levels 1 and 2.
    for (const char *line :
         {"money 9000000", "note spouse 琉璃", "place 20 140015 1 2", "go jiehun", "talk 月老 ForceDivorce"})
        ASSERT_EQ(ground.server->command(line), "");
    EXPECT_FALSE(hero->bag.find(SUIT));
    // The suit goes at once, its crystals arrive a moment later.
    pass(1);
    EXPECT_EQ(hero->bag.count(data::crystalFor(1)), 1);
    EXPECT_EQ(hero->bag.count(data::crystalFor(2)), 1);
}

TEST_F(Balance, WhatHasHappenedCannotBeUndoneByKillingTheServer) {
    constexpr int CRYSTAL = 10150, CHEST = 10141, CELL = 20, SWORD = 20002, HELL = 4;
    constexpr const char *SHE = "夜雨听荷";
    const int artifact = data::artifactChains.begin()->tiers[0].typeId();
    // These requests take the real way through the client, so their effect shows after a while and
    // is waited for below.
    const auto ask = [this](ToServer request, int a = 0, int b = 0, const char *text = "") {
        client.send(cReqClient2Script, int(request), a, b, text);
    };
    // She agrees a moment after the last request.
    const auto sell = [&] {
        client.send(cReqTradeInvite, SHE);
        EXPECT_TRUE(client.await(cNotifyTradeInfo));
        client.send(cReqTradeAddItem, CELL, CHEST);
        client.send(cReqTradeSubmit);
    };
    // The steps build on each other: she has to be in his team before the wedding can be asked
    // for, and the pledge follows once that has been dealt with.
    const auto marry = [&] {
        ground.server->command("money 9000000");
        ground.server->command("go jiehun");
        client.send(cReqInviteGroup, SHE);
        EXPECT_TRUE(client.waitFor([] { return teamOf(hero->map->world, SHE) != nullptr; }));
        EXPECT_EQ(ground.server->command("talk 月老 MarryType1"), "");
        ground.run(1.5);
        ask(c2s_marry_pledge, 1, 1);
    };
    const struct {
        const char *name;
        int item;  // in his cell before
        std::function<void()> tryIt;
        // Counts that grow with the deed, such as today's free draws, are negated, so that "less
        // than before" fits each of the doors.
        std::function<int()> left;  // less of it afterwards
    } DOORS[]{
        {"a chest", CHEST, [&] { client.send(cReqBagUseItem, CELL, CHEST); }, [] { return hero->bag.count(CHEST); }},
        {"an upgrade", CRYSTAL, [&] { client.send(cReqUpgradeEquip, CELL + 1, CELL, -1, 0); },
         [] { return hero->bag.count(CRYSTAL); }},
        {"a prayer for points", artifact, [&] { ask(c2s_equip_pray, artifact, CELL, "0,0,"); },
         [] { return artifactPoints(hero->me); }},
        {"a free draw", 0, [&] { ask(c2s_xunbao, 1, 1); }, [] { return -countToday(*hero, "free treasure draws"); }},
        {"a free roll", 0, [&] { ask(c2s_qbg_qb_one); }, [] { return -countToday(*hero, "free dice roll"); }},
        {"a day's try", 0, [&] { ask(c2s_challenge, HELL); }, [] { return -countToday(*hero, "hell"); }},
        {"a sale to a stroller", CHEST, sell, [] { return hero->bag.count(CHEST); }},
        {"a wedding with a stroller", 0, marry, [] { return -hero->me.number("weddings"); }},
    };
    comeBack(0);
    gainArtifactPoints(*hero, 1000);
    for (const auto &door : DOORS) {
        ground.server->command("money 1000000");
        ground.server->command("fate bad");
        if (door.item) ground.server->command("place " + std::to_string(CELL) + " " + std::to_string(door.item));
        // The sword is what the upgrade works on; it lies in the cell after the crystal's.
        ground.server->command("place " + std::to_string(CELL + 1) + " " + std::to_string(SWORD) + " 1 8");
        // Time for the preparations to be stored. An item that was missing from the file would be
        // gone after the kill anyway, and the last check would prove nothing.
        ground.run(6);
        const int before = door.left();
        door.tryIt();
        // The kill comes as soon as the loss shows, with no wait for a later save. So the deed
        // must have been stored by the time its effect can be seen.
        ASSERT_TRUE(client.waitFor([&] { return door.left() < before; })) << door.name;
        killServer();
        comeBack(0);
        EXPECT_LT(door.left(), before) << door.name;
    }
}

TEST_F(Balance, ANightAwayCountsOnceAlsoWhenTheServerWasKilled) {
    constexpr int HOUR = 3600;
    const auto minutesAway = [this] {
        constexpr std::string_view RECORD = "10211,1,";
        int minutes = 0;
        // The last such alert counts. comeBack() makes a new client, so alerts of an earlier visit
        // don't mix in.
        for (const std::string &alert : client.alerts)
            if (alert.starts_with(RECORD)) minutes = std::stoi(alert.substr(RECORD.size()));
        return minutes;
    };
    comeBack(0);
    pass(HOUR);
    // The first round is a night of eight hours, the second a kill right after the return. Both
    // must report about 480 minutes: the night is neither lost with the killed server nor added up
    // to 960.
    for (const int absence : {8 * HOUR, 0}) {
        ground.run(6);
        killServer();
        comeBack(absence);
        EXPECT_TRUE(client.waitFor([&] { return minutesAway() > 0; }));
        EXPECT_NEAR(minutesAway(), 8 * 60, 5);
    }
}

TEST_F(Balance, ASettlementOfTheTrialTowerAwaitsItsAnswer) {
    constexpr int STRETCH = 5, PRIZES = STRETCH + 1;
    // Hides the fixture's enter() within this test and tells whether he got into the tower.
    const auto enter = [&] {
        request(c2s_slzt_enter);
        return bool(hero->map->instance);
    };
    const auto prizes = [] {
        int count = 0;
        for (const Item &item : hero->bag.itemsIn(Store::Tower)) count += item.count;
        return count;
    };
    comeBack(0);
    ground.server->command("level 60");
    ground.server->command({"note", "trial tower", "{\"tokens\":1}"});
    ASSERT_TRUE(enter());
    // A wave counts when "slay" answers with nothing. While the next one isn't there yet the
    // command fails, and the loop just lets another second pass.
    for (int waves = 0; waves < STRETCH; ground.run(1)) waves += ground.server->command("slay").empty();
    request(c2s_slzt_isgoon, 1);  // he has no token left
    ground.run(6);
    killServer();
    // Neither a restart nor a new day may settle the matter for him. No prize has come, and though
    // he gets in again there is nothing to slay until he has answered.
    for (int absence : {0, Calendar::SECONDS_A_DAY}) {
        comeBack(absence);
        EXPECT_EQ(prizes(), 0);
        ASSERT_TRUE(enter());
        EXPECT_NE(ground.server->command("slay"), "");
    }
    // The answer 0 takes the prizes instead of going on; the return afterwards must not hand them
    // out a second time.
    request(c2s_slzt_isgoon);
    pass(1);
    EXPECT_EQ(prizes(), PRIZES);
    comeBack(0);
    EXPECT_EQ(prizes(), PRIZES);
}

TEST_F(Balance, WhoeverLeavesAsTheLastFoeFallsHasWon) {
    const struct {
        const char *name;
        std::function<void()> go;
    } WAYS_OUT[]{
        {"the exit", [this] { request(c2s_leave_szzc); }},
        {"a way home", [] { hero->goTo(HOME_MAP); }},
        {"a broken line", [] { hero->leaveWorld(); }},
    };
    const size_t waves = instances.find("113")->waves.size();
    for (const auto &way : WAYS_OUT) {
        for (const size_t fought : {size_t(1), waves}) {
            // A new session for each round, as the last way out ends the one he is in.
            comeBack(Calendar::SECONDS_A_DAY);
            ground.server->command("level 60");
            ASSERT_EQ(ground.server->command("stage 113"), "");
            for (size_t wave = 1; wave < fought; ++wave) ground.server->command("slay");
            // The foes of the last wave are struck down directly, and he leaves before the server
            // has run again. So it is the leaving itself that has to notice the victory.
            for (const auto &foe : hero->map->instance->foes())
                foe->suffer(*hero, {.damage = 1'000'000'000, .magic = true});
            // Set back after the last blow, so that a victory counts here if it is told while he
            // leaves.
            victories = 0;
            way.go();
            // Exactly one victory when all waves were fought, and none when he left after the
            // first of several.
            EXPECT_EQ(victories, fought == waves) << way.name << " after wave " << fought;
        }
    }
}

TEST_F(Balance, NoBookIsReadForASkillThatWaitsForItsReader) {
    constexpr int SECRET_NOTES = 10073;
    enter();
    ground.server->command("level 33");
    // The limit of 100 ends the loop should no book be refused. The refusal has to come earlier,
    // once the skill's next step needs a higher level than 33.
    int read = 0;
    while (read < 100 && use(SECRET_NOTES)) ++read;
    EXPECT_GT(read, 0);
    EXPECT_LT(read, 100);
    ground.server->command("level 100");
    EXPECT_TRUE(use(SECRET_NOTES));
}

TEST_F(Balance, TheDemonTowerIsAQuickWayUpWhereItOpensOnly) {
    constexpr int DEMON_TOWER = 5, ENTER = 2;
    enter();
    // The bounds are shares of the experience that the level needs: one visit gives at least 0.7
    // of level 60 but at most a fifth of level 80 and a twentieth of level 119.
    for (const auto &[level, least, most] : {std::tuple{60, 0.7, 1.0}, {80, 0.0, 0.2}, {119, 0.0, 0.05}}) {
        ground.server->command("level " + std::to_string(level));
        ground.server->command("item 斩妖令 30");
        // Starts from nothing, so that the share below comes from this visit alone.
        hero->me.exp = 0;
        client.send(cReqClient2Script, int(c2s_challenge), DEMON_TOWER, ENTER, std::string("4"));
        ASSERT_TRUE(client.waitFor([] { return bool(hero->map->instance); }));
        ground.server->command("slay");
        const double share = double(hero->me.exp) / experienceFor(level);
        EXPECT_GE(share, least) << level;
        EXPECT_LE(share, most) << level;
        ground.server->command("go v103");
    }
}

TEST_F(Balance, NobodyPaysForExperienceThatHeCannotGain) {
    // The double book has to stand before the triple one, as it would be refused while that one
    // runs.
    std::vector<int> types{10163, 10164, 10165};  // books
    for (const Box &box : allBoxes())
        if (box.all.size() == 1 && box.all.front().name == "经验") types.push_back(box.type);
    // Makes sure that the search by name has found boxes; otherwise the loop would test little
    // more than the books.
    ASSERT_GT(types.size(), 9u);
    enter();
    // At the highest level each of them must be refused and kept, one level below each must be
    // used up.
    for (const int level : {HIGHEST_LEVEL, HIGHEST_LEVEL - 1}) {
        ground.server->command("level " + std::to_string(level));
        for (const int type : types) EXPECT_EQ(use(type), level < HIGHEST_LEVEL) << type;
    }
}

TEST_F(Balance, NothingIsGivenForMoneyThatAFullPurseCannotHold) {
    constexpr int GOLD_BAR = 10086, BOUND_INGOTS_BAG = 10206;
    enter();
    // Leaves room for 10 more, less than any of these things brings, and a sum beyond that would
    // overflow the int.
    hero->me.gold = hero->me.boundIngots = INT32_MAX - 10;
    for (int type : {GOLD_BAR, BOUND_INGOTS_BAG}) EXPECT_FALSE(use(type)) << type;
    ground.server->command("place 30 20019");
    // The sale of what lies in cell 30 is answered directly. It has to be refused as a whole: the
    // thing stays and the gold doesn't change.
    Packet sale = Packet::scratch(0u, 30, 20019);
    Answers::find([](const Answer &row) { return row.request == cReqNormalSell; })->answer(*hero, sale);
    EXPECT_TRUE(hero->bag.at(30));
    EXPECT_EQ(hero->me.gold, INT32_MAX - 10);
    // The same things work with an empty purse, so it was the missing room that stopped them.
    hero->me.gold = hero->me.boundIngots = 0;
    for (int type : {GOLD_BAR, BOUND_INGOTS_BAG}) EXPECT_TRUE(use(type)) << type;
}

TEST_F(Balance, AnEarnedGiftIsHandedOverAtMidnightAndOnce) {
    constexpr int GIFT = 10174;
    enter();
    // 500 isn't enough for the gift, 600 below is.
    ground.server->command("online 500");
    ground.server->command("nextday");
    EXPECT_EQ(hero->bag.count(GIFT), 0);
    ground.server->command("online 600");
    // The first midnight brings two, the second must add nothing: the count stays at 2.
    for (int day = 0; day < 2; ++day) {
        ground.server->command("nextday");
        EXPECT_EQ(hero->bag.count(GIFT), 2);
    }
}

TEST_F(Balance, WhoGathersTwoCrystalsAtOnceHasTheIslandsPrizeOnce) {
    constexpr int PRIZE = 10231, GATHERINGS_A_DAY = 10;
    constexpr int64_t OPENS = 11 * 3600 + 30 * 60;
    // With zone 0 the rest of the epoch seconds after whole days is the local time of day.
    engine::Clock::setZone(0);
    enter();
    // Adding a whole day keeps the wait positive and leads to half past eleven tomorrow: from
    // 10:00 it is 25.5 hours, from 20:00 it is 15.5.
    pass(int((Calendar::SECONDS_A_DAY + OPENS - ground.clock.epochSeconds() % Calendar::SECONDS_A_DAY)));
    ground.server->command("go v103");
    ground.server->command("talk 冰火岛使者 jrbhd");
    ASSERT_TRUE(hero->map->instance);
    // Runs eleven times, one more than the day's ten, as when two crystals are gathered at once.
    // The prize belongs to reaching ten and must not come again beyond it.
    for (int i = 0; i <= GATHERINGS_A_DAY; ++i) ground.server->command("did gathered");
    EXPECT_EQ(hero->bag.count(PRIZE), 1);
}

TEST_F(Balance, AContestForTheSoulCountsGradesAlsoWhereItTookLevels) {
    constexpr const char *RACE = "sprint.soulRanks";
    enter();
    ground.server->command("soul 18");
    // 18 stands for a sum that counted levels, 0 for one where nothing was counted. Both must be
    // put right to the 2 grades that soul level 18 makes.
    for (int64_t olderSum : {18, 0}) {
        // Adds the difference to what is there, so the sum becomes exactly olderSum.
        addToEventSum(*hero, RACE, olderSum - eventSum(*hero, RACE));
        // Puts him into the ranks with the sum of 18, so that the correction also has to take him
        // out of them.
        if (olderSum) setScore(*hero, RACE);
        pass(1);
        EXPECT_EQ(eventSum(*hero, RACE), 2);
        EXPECT_EQ(leadersOf(*hero, RACE, 1).front(), "");
    }
    // A soul high enough for the ranks puts him first, which shows that they do take him once he
    // has earned it.
    ground.server->command("soul 91");
    pass(1);
    EXPECT_EQ(leadersOf(*hero, RACE, 1).front(), hero->name);
}

TEST_F(Balance, NobodyIsMadeToHandOnHisGifts) {
    constexpr int RISING_STONE = 10415;
    enter();
    const int before = hero->bag.count(RISING_STONE);
    Packet claim = Packet::scratch("getPushReward_10262");
    Answers::find([](const Answer &row) { return row.request == cReqGiftHandle; })->answer(*hero, claim);
    // Stops here when nothing was given, as the next line needs a stone to look at.
    ASSERT_GT(hero->bag.count(RISING_STONE), before);
    EXPECT_TRUE(hero->bag.find(RISING_STONE)->flags & resmng::ITEM_FLAG_BIND);
}

TEST_F(Balance, NoGuildBeginsWithALevelInStock) {
    constexpr int YOUNG = 22;
    // Looks at the items one by one: none in a guild's store may be worth a whole level to a
    // player of level 22.
    enter();
    for (const Guild &guild : allGuilds(hero->map->world))
        for (const Item &item : guild.store)
            EXPECT_LT(data::propItem.find(item.type)->huishou_exp, experienceFor(YOUNG)) << item.type;
}

// --- bets

TEST_F(Balance, ABetOnAnyPairOfJobsIsEven) {
    constexpr int BOUTS = 90, MONEY = 1000, STAKE = 100, DEFENDER = 1;
    enter();
    int wins = 0;
    std::map<std::pair<int, int>, std::set<bool>> results;  // by the fighters' jobs
    std::map<std::pair<int, int>, int> bouts;
    for (int bout = 0; bout < BOUTS; ++bout) {
        // Set anew for each bout, so that more than 1000 at the end means a won bet and the
        // outcome of one bout doesn't reach into the next.
        hero->me.ingots = MONEY;
        request(c2s_yanwu_bet, DEFENDER, STAKE);
        request(c2s_yanwu_bystander);
        ASSERT_TRUE(hero->map->instance);
        while (hero->map->instance) ground.run(1);
        // Waits for something that cannot happen, so the client spends the whole 0.1 seconds
        // reading.
        client.waitFor([] { return false; }, 0.1);  // reads what it was told
        const bool won = hero->me.ingots > MONEY;
        // Fighters are numbered on from bout to bout: the first has rivals 1 and 2, the second 3
        // and 4.
        const std::pair jobs{rival(2 * bout + 1).job, rival(2 * bout + 2).job};
        results[jobs].insert(won);
        ++bouts[jobs];
        wins += won;
    }
    // Allows 27 to 63 wins out of 90, wide enough for plain chance.
    EXPECT_NEAR(wins, BOUTS / 2, BOUTS / 5);
    // A pair that met ten times or more must have gone both ways. At even odds ten equal results
    // come about twice in a thousand, while fewer bouts would say little.
    for (const auto &[jobs, count] : bouts)
        if (count > 9) EXPECT_EQ(results[jobs].size(), 2u) << jobs.first << " against " << jobs.second;
}

TEST_F(Balance, NoSpectatorTakesAHand) {
    enter(resmng::CARRER_DS);
    hero->me.ingots = 1000;
    request(c2s_yanwu_bet, 1, 100);
    request(c2s_yanwu_bystander);
    // Takes any stroller, so the nearest one within 100 tiles serves as the target.
    const auto isFighter = [](Stroller &) { return true; };
    Stroller *fighter = hero->map->nearest<Stroller>(hero->tile, 100, isFighter);
    ASSERT_TRUE(fighter);
    // Each skill he has is ordered straight at the fighter, past anything the client might hold
    // back.
    for (const LearntSkill &skill : hero->me.skills) {
        Packet order = Packet::scratch(skill.id, fighter->tile.x, fighter->tile.y, fighter->id);
        Answers::find([](const Answer &row) { return row.request == cReqUseSkill; })->answer(*hero, order);
    }
    // A skill that was carried out would now be resting, and a summoning one would have left a
    // pet.
    EXPECT_TRUE(hero->restingSkills.empty());
    EXPECT_FALSE(hero->pet());
}

}  // namespace
}  // namespace localserver
