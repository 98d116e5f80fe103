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
const Greetings greetings{{[](Player &player) { hero = &player; }}};

}  // namespace

struct Monsters : testing::Test {
    // Somebody whom the test knows as `hero` is alone on a map.
    void enter(const std::string &place) {
        client.signIn("monsters");
        ground.server->command("enter 60");
        ASSERT_TRUE(client.await(NetProtocol::cNotifyChangeCombatGS));
        ground.server->command("go " + place);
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
    for (int y : {-1, 0, 1}) send({-1, y})->setStatus(PARALYSIS, 60);
    const auto last = send({-2, 0});
    last->attackNext(*hero);
    ground.run(6);
    EXPECT_EQ(distance(last->tile, hero->tile), 1);
    EXPECT_LT(hero->hp, hero->powers.maxHp);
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
    boss->suffer(*hero, {.damage = boss->hp - 1, .passesArmour = true});
    boss->suffer(*other, {.damage = boss->hp, .passesArmour = true});
    ASSERT_FALSE(boss->alive());
    EXPECT_TRUE(hero->map->nearest<Drop>(hero->tile, 9, [](const Drop &drop) { return drop.owner == hero->id; }));
}

}  // namespace localserver
