/*
 * Lets monsters fight a signed-in player on a server within the test's own process, where time
 * moves only when the test moves it. A greeting puts the player's object into `hero`, through
 * which the tests reach past the protocol into the map to place, strike and count actors. One
 * fixture leaves the hero alone on a map; the other sets hour and server day, and counts who
 * stands where before and after a restart. What monsters do of themselves shows once ground.run()
 * has polled the server.
 */
#include "localserver/Answers.h"
#include "localserver/PlainClient.h"
#include "localserver/Player.h"
#include "localserver/instances/Challenges.h"
#include "localserver/world/Drop.h"
#include "localserver/world/Monster.h"
#include "localserver/world/Stroller.h"
#include "localserver/world/World.h"

namespace localserver {
namespace {

Player *hero = nullptr;
// `hero` belongs to the running server's world, so after a restart the tests call enter() before
// they use it again.
const Greetings greetings{{[](Player &player) { hero = &player; }}};

}  // namespace

struct Monsters : testing::Test {
    // Somebody whom the test knows as `hero` is alone on a map.
    void enter(const std::string &place) {
        client.signIn("monsters");
        ground.server->command("enter 60");
        ASSERT_TRUE(client.await(NetProtocol::cNotifyChangeCombatGS));
        ground.server->command("go " + place);
        // The loop walks a copy of the list, because remove() changes the map's own.
        for (auto actors = hero->map->actors(); const auto &[id, actor] : actors)
            if (actor.get() != hero) hero->map->remove(*actor);
    }

    ::Ground ground;
    PlainClient client{ground};
};

TEST_F(Monsters, PassThoseWhoStandInTheirWay) {
    enter("v106 45 56");

    const auto send = [](Tile from) {
        auto tiger = makeMonster("猛虎", hero->tile, 1);
        hero->map->add(tiger, hero->tile + from);
        return tiger;
    };
    // Three paralysed tigers fill the column beside the hero, at y -1, 0 and 1. The fourth starts
    // one column behind them, so it can end at distance 1 only by getting past.
    for (int y : {-1, 0, 1}) send({-1, y})->setStatus(PARALYSIS, 60);
    const auto last = send({-2, 0});
    last->attackNext(*hero);
    ground.run(6);
    EXPECT_EQ(distance(last->tile, hero->tile), 1);
    EXPECT_LT(hero->hp, hero->powers.maxHp);
}

TEST_F(Monsters, ABeastFightsBesideAPortalAsItsMasterDoes) {
    enter("v108 107 60");
    const Tile place = hero->tile + Tile{2, 0};
    const auto beast = makeMonster("神兽", hero->tile, 1, hero->self<Fighter>());
    const auto flower = makeMonster("万毒花", place, 1);
    hero->map->add(beast, place + Tile{-2, 1});
    hero->map->add(flower, place);
    // The test means something only if the flower is near the portal and the beast is not yet: the
    // flower stands at (2, 0) from the hero, the beast at (2, 0) + (-2, 1) = (0, 1).
    ASSERT_TRUE(hero->map->isNearPortal(place) && !hero->map->isNearPortal(beast->tile));
    flower->setStatus(PARALYSIS, 60);
    beast->attackNext(*flower);
    ground.run(8);
    EXPECT_LT(flower->hp, flower->powers.maxHp);
}

TEST_F(Monsters, AnEventsBossDefendsItselfInTheTownToo) {
    enter("v103 56 94");
    const Tile home = hero->tile + Tile{5, 0};
    const auto robber = makeMonster("江洋大盗", home, 1);
    robber->defendsItself = true;
    hero->map->add(robber, home);
    ground.run(6);
    EXPECT_EQ(hero->hp, hero->powers.maxHp) << "whoever leaves it alone has peace";

    // Struck from afar, it comes; one that keeps the peace gives up after a step.
    for (int shot = 0; shot < 3; ++shot, ground.run(4)) robber->suffer(*hero, {.damage = 1});
    EXPECT_LT(hero->hp, hero->powers.maxHp);
}

TEST_F(Monsters, TheBestGetsTheLootAlsoWhenARivalStrikesLast) {
    enter("v106 45 56");
    MonsterRow row = bossRow("山贼大王", 9101, 10, 1);
    row.drops = {{"女娲石"}};
    row.luck = 100;
    const auto boss = std::make_shared<Foe>(row, hero->tile);
    const auto other = std::make_shared<Stroller>(std::make_unique<Character>(rivalOf(rival(0), 60)));
    hero->map->add(boss, hero->tile);
    hero->map->add(other, hero->tile);
    // The hero takes all but one hit point and the rival the last one, so damage and final blow
    // point to different owners.
    boss->suffer(*hero, {.damage = boss->hp - 1, .passesArmour = true});
    boss->suffer(*other, {.damage = boss->hp, .passesArmour = true});
    ASSERT_FALSE(boss->alive());
    EXPECT_TRUE(hero->map->nearest<Drop>(hero->tile, 9, [](const Drop &drop) { return drop.owner == hero->me.seed; }));
}

TEST_F(Monsters, ABossTeachesWhoStrikesLastAllAndOthersTheirShare) {
    enter("v106 45 56");
    const auto other = std::make_shared<Stroller>(std::make_unique<Character>(rivalOf(rival(0), 60)));
    hero->map->add(other, hero->tile);
    for (const bool strikesLast : {true, false}) {
        const auto boss = makeMonster("山贼大王", hero->tile, 1);
        hero->map->add(boss, hero->tile);
        const auto strike = [&](Fighter &one, int percent) {
            const int most = boss->powers.maxHp / 100 * percent;
            // The limit counts what the boss has lost to everybody. In the second round the hero's
            // 25 percent are already gone, so the other adds about 50 here and the last 25 with
            // the final blow.
            while (boss->alive() && boss->powers.maxHp - boss->hp < most)
                boss->suffer(one, {.damage = 1, .magic = true});
        };
        if (!strikesLast) strike(*hero, 25);
        strike(*other, 75);
        const int exp = hero->me.exp;
        boss->suffer(strikesLast ? *hero->self<Fighter>() : *other, {.damage = boss->hp, .passesArmour = true});
        ASSERT_FALSE(boss->alive());
        const int whole = boss->experienceFor(hero->level);
        // Whoever strikes last gets exactly the whole. For a quarter of the damage, 2 percent of
        // the whole may be missing or too much: of 1000, anything from 230 to 270 passes.
        EXPECT_NEAR(hero->me.exp - exp, strikesLast ? whole : whole / 4, strikesLast ? 0 : whole / 50);
    }
}

struct EventFoes : testing::Test {
    void enterAt(int hour, int minute) {
        const engine::LocalTime now = ground.clock.local();
        // Seconds until the wanted time. From 20:31:10 to 11:01 it is -34210, which a day's 86400
        // turn into 52190, so the clock goes forward to tomorrow. At exactly the wanted time it
        // goes on a whole day.
        const int wait = ((hour - now.hour) * 60 + minute - now.minute) * 60 - now.second;
        ground.clock.advance(wait > 0 ? wait : wait + Calendar::SECONDS_A_DAY);
        enter();
    }
    void enter() {
        client.emplace(ground);
        client->signIn("ready");
        client->enter(client->roles.at(0));
        ground.server->command("serverday 5");
        ground.run(2);
    }
    static std::vector<Monster *> standing(std::string_view name, const std::string &map = "v103") {
        std::vector<Monster *> found;
        // The fallen may still be on the map, hence the look at alive().
        for (const auto &[id, actor] : hero->map->world.map(map).actors())
            if (auto *foe = dynamic_cast<Monster *>(actor.get()); foe && foe->alive() && foe->name == name)
                found.push_back(foe);
        return found;
    }
    void slay(std::string_view name) {
        // standing() has finished its list before the first blow, so a death cannot disturb the
        // walk over the map.
        for (Monster *foe : standing(name)) foe->suffer(*hero, {.damage = foe->hp, .passesArmour = true});
    }

    ::Ground ground;
    std::optional<PlainClient> client;
};

TEST_F(EventFoes, ComeBackAfterANewStartOfTheServerOnlyIfTheyHadNotFallen) {
    enterAt(20, 31);
    ground.restart();
    enter();
    ASSERT_EQ(standing("江洋大盗").size(), 1u);
    slay("江洋大盗");
    ground.restart();
    enter();
    EXPECT_EQ(standing("江洋大盗").size(), 0u);
    // It is past 20:31, so this is 11:01 of the next day, when the fallen robber is due again.
    enterAt(11, 1);
    EXPECT_EQ(standing("江洋大盗").size(), 1u);
}

TEST_F(EventFoes, OfAnArmyOnlyTheSurvivorsComeBackAfterANewStart) {
    enterAt(21, 5);
    slay("攻城魔将");
    Monster *soldier = standing("恶魔仆从").at(3);
    soldier->suffer(*hero, {.damage = soldier->hp, .passesArmour = true});
    ground.run(2);
    ground.restart();
    enter();
    EXPECT_EQ(standing("攻城魔将").size(), 0u);
    EXPECT_EQ(standing("恶魔仆从").size(), 14u);
}

TEST_F(EventFoes, ANewStartEndsNoBossesRest) {
    enter();
    const struct {
        const char *name, *map;
    } BOSSES[]{{"祭坛炎魔", "lieyan"}, {"山贼大王", "113"}};  // a day, and some minutes
    for (const auto &[name, map] : BOSSES) {
        Monster *boss = standing(name, map).at(0);
        // Read before the restart, which takes the boss and its row away.
        const int rest = boss->row.respawn;
        boss->suffer(*hero, {.damage = boss->hp, .passesArmour = true});
        ground.restart();
        enter();
        EXPECT_EQ(standing(name, map).size(), 0u) << name;
        ground.clock.advance(rest);
        ground.run(1);
        EXPECT_EQ(standing(name, map).size(), 1u) << name;
    }
}

TEST_F(EventFoes, AnArmyComesThoughNobodySawTheEndOfTheLastOne) {
    enterAt(21, 5);
    ASSERT_EQ(standing("恶魔仆从").size(), 15u);
    slay("恶魔仆从");
    slay("攻城魔将");
    // With the client gone nobody is there to see the army off. The next enterAt() then leaps to
    // 21:05 of the following day without a poll in between.
    client.reset();
    ground.run(10);
    enterAt(21, 5);
    EXPECT_EQ(standing("恶魔仆从").size(), 15u);
}

TEST_F(EventFoes, LeaveBetweenTheBlowsAndNotWithinOne) {
    enterAt(21, 29);
    const auto tiger = makeMonster("猛虎", hero->tile, 1);
    hero->map->add(tiger, hero->tile);
    // Past 21:30 now, but the server has not been polled, so the blow below comes before any
    // regular turn could send the army away.
    ground.clock.advance(60);
    tiger->suffer(*hero, {.damage = tiger->hp, .magic = true, .passesArmour = true});
    ASSERT_FALSE(tiger->alive());
    EXPECT_EQ(standing("恶魔仆从").size(), 15u) << "whoever has struck the tiger may be striking them as well";
    ground.run(1.1);
    EXPECT_EQ(standing("恶魔仆从").size(), 0u);
}

TEST_F(EventFoes, TheDragonLeavesWithItsDay) {
    enterAt(13, 1);
    // enter() has set day 5, so the day is changed after it.
    ground.server->command("serverday 1");
    ground.run(2);
    EXPECT_EQ(standing("至尊魔龙").size(), 1u);
    ground.server->command("serverday 2");
    ground.run(2);
    EXPECT_EQ(standing("至尊魔龙").size(), 0u);
}

}  // namespace localserver
