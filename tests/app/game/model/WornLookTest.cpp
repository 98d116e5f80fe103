/*
 * Checks that a look is read back for the pair of names it was stored under and for no other name,
 * and that damaged storage counts as nothing remembered.
 */
#include "app/game/model/WornLook.h"

#include <gtest/gtest.h>

#include "app/Game.h"
#include "app/resmng/LocalStorage.h"

TEST(WornLook, isRememberedForEachCharacter) {
    Game game;
    const WornLook look{.clothes = 1140, .weapon = 140, .cloak = 2111};
    look.remember("seed", "林间风");
    EXPECT_EQ(WornLook::remembered("seed", "林间风"), look);
    EXPECT_EQ(WornLook::remembered("seed", "游侠"), std::nullopt);

    // In turn: no number, a negative one, one too large for an int, and one number where three are
    // needed.
    for (const char *damaged : {"x", "-5 1 1", "99999999999 1 1", "2147483647"}) {
        resmng::localStorage().set("look_seed_林间风", damaged);
        EXPECT_EQ(WornLook::remembered("seed", "林间风"), std::nullopt) << damaged;
    }
}
