#include "localserver/Answers.h"
#include "localserver/PlainClient.h"
#include "localserver/Player.h"
#include "localserver/world/Monster.h"
#include "localserver/world/World.h"

namespace localserver {
namespace {

Player *hero = nullptr;
const Greetings greetings{{[](Player &player) { hero = &player; }}};

}  // namespace

TEST(Monsters, PassThoseWhoStandInTheirWay) {
    ::Ground ground;
    PlainClient client{ground};
    client.signIn("monsters");
    ground.server->command("enter 60");
    ASSERT_TRUE(client.await(NetProtocol::cNotifyChangeCombatGS));
    ground.server->command("go v106 45 56");
    for (auto actors = hero->map->actors(); const auto &[id, actor] : actors)
        if (actor.get() != hero) hero->map->remove(*actor);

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

}  // namespace localserver
