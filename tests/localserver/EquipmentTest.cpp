// What worn equipment does beyond its plain attributes.
#include <functional>

#include "localserver/Answers.h"
#include "localserver/Forge.h"
#include "localserver/Growth.h"
#include "localserver/PlainClient.h"
#include "localserver/Player.h"
#include "localserver/RingPowers.h"
#include "localserver/world/Monster.h"
#include "localserver/world/World.h"

using namespace resmng;

namespace localserver {
namespace {

constexpr int ARTIFACT_BLADE = 20138;

// Filled by the greeting below with the Player it is handed, so that the tests can read and change
// the server's own character past the client. It points at nothing until SetUp has entered the
// world.
Player *entered = nullptr;
const Greetings greetings{{[](Player &player) { entered = &player; }}};

class Equipment : public testing::Test {
protected:
    void SetUp() override {
        client.signIn("ready");
        client.enter(client.roles.at(0));
        ground.server->command("level 60");
    }
    // Takes the item by value, so the position set here doesn't reach the caller's piece, which
    // can be altered and worn again. A later call with the same position replaces what was worn
    // there.
    void wear(Item item, int position) {
        item.position = position;
        entered->bag.put(item);
    }
    void wearRing(int type) { wear(makeItem(type), ITEM_FASHION_SPECIAL_RING_POSITION); }

    ::Ground ground;
    PlainClient client{ground};
};

TEST_F(Equipment, BonusesOpenAsTheTipSays) {
    Item blade = makeItem(ARTIFACT_BLADE);
    blade.level = 4;
    wear(blade, ITEM_WEAPON_POSITION);
    // Level 4 without prayers is the base for the three states below. Level 5 and prayerDc 30
    // together must raise maxHp and add 1 to luck.
    const Powers plain = entered->powers;

    blade.level = 5;
    blade.prayerDc = 30;  // three stars
    wear(blade, ITEM_WEAPON_POSITION);
    EXPECT_GT(entered->powers.maxHp, plain.maxHp);
    EXPECT_EQ(entered->powers.luck, plain.luck + 1);

    blade.prayerMc = 1;  // a weak line closes it again
    wear(blade, ITEM_WEAPON_POSITION);
    EXPECT_EQ(entered->powers.luck, plain.luck);

    // Breaking goes further than closing the bonus: the attack falls below the base as well, and
    // the extra life is gone though the level is still 5.
    blade.state = 1;  // broken
    wear(blade, ITEM_WEAPON_POSITION);
    EXPECT_LT(entered->powers.attack.high, plain.attack.high);
    EXPECT_EQ(entered->powers.maxHp, plain.maxHp);
}

TEST_F(Equipment, WhatAPieceHasGainedCountsInItsPower) {
    constexpr int SWORD = 20049, HEADDRESS = 180000;  // a warrior's sword
    const struct {
        const char *what;
        int type;
        std::function<void(Item &)> gain;
        bool counts;
    } CASES[] = {
        {"nothing", SWORD, [](Item &) {}, false},
        {"strengthening", SWORD, [](Item &piece) { setStrengthening(piece, 3); }, true},
        {"attack by prayer", SWORD, [](Item &piece) { piece.prayerDc = 20; }, true},
        {"life by prayer", SWORD, [](Item &piece) { piece.hp = 100; }, true},
        {"critical blows by prayer", SWORD, [](Item &piece) { piece.critical = 50; }, true},
        {"another job's attack", SWORD, [](Item &piece) { piece.prayerMc = 200; }, false},
        {"stars", HEADDRESS, [](Item &piece) { piece.flags |= 1 << STAR_SHIFT; }, true},
    };
    for (const auto &c : CASES) {
        const Item plain = makeItem(c.type);
        Item piece = plain;
        c.gain(piece);
        // The plain piece is worn first, so the bag's comparison and the power taken before both
        // measure the gain against the same piece.
        wear(plain, wornPosition(c.type));
        const int before = combatPower(entered->me);
        EXPECT_EQ(entered->bag.isBetterThanWorn(piece), c.counts) << c.what;
        wear(piece, wornPosition(c.type));
        EXPECT_EQ(combatPower(entered->me) > before, c.counts) << c.what;
        // Equal isn't better: in the first case both pieces are alike, and the bag must prefer
        // neither.
        EXPECT_FALSE(entered->bag.isBetterThanWorn(plain)) << c.what;
    }
}

TEST_F(Equipment, RingsChangeABlow) {
    Player &wearer = *entered;
    const auto foe = makeMonster("黑熊", wearer.tile, 1);
    wearer.map->add(foe, wearer.tile);

    wearRing(50341);
    EXPECT_EQ(damageByRings(wearer, *foe, 100), 105);
    // This ring takes the place of the last one, so its effect stands alone. The wearer is now the
    // one struck, hence the swapped arguments.
    wearRing(50316);
    EXPECT_EQ(damageByRings(*foe, wearer, 100), 80);
    wearRing(50336);
    wearer.mp = 30;
    EXPECT_EQ(damageByRings(*foe, wearer, 100), 70) << "it pays what MP there are";
    EXPECT_EQ(wearer.mp, 0);

    wearRing(50361);
    wearer.hp = 10;
    afterBlow(wearer, *foe, 100);
    EXPECT_EQ(wearer.hp, 15);
    EXPECT_FALSE(foe->has(PARALYSIS));

    wearRing(50306);
    // One blow needn't paralyse, so many are struck. The check above, with the other ring, shows
    // that the foe was free before.
    for (int blow = 0; blow < 200; ++blow) afterBlow(wearer, *foe, 1);
    EXPECT_TRUE(foe->has(PARALYSIS));
    ground.run(4);
    EXPECT_FALSE(foe->has(PARALYSIS));
}

}  // namespace
}  // namespace localserver
