// Monsters drop what windows and townsmen say of them.
#include "localserver/world/Loot.h"

#include <gtest/gtest.h>

#include <set>

#include "engine/core/Clock.h"
#include "engine/core/Files.h"
#include "localserver/Calendar.h"
#include "localserver/world/World.h"

using namespace localserver;

namespace {

class LootTest : public testing::Test {
protected:
    LootTest() { files.addSearchPath("res"); }

    engine::Files files{""};
    engine::ManualClock clock;
    Characters characters{""};
    Calendar calendar{clock, ""};
    // Built last, since it is handed the files, characters and calendar above.
    World world{files, characters, calendar, 1};
};

TEST_F(LootTest, GoldIsAPrizeLikeOthers) {
    constexpr int PRIZE = 600'000;
    MonsterRow boss{.id = "地煞", .level = 60, .strength = 20};
    boss.drops = {{"金币", PRIZE}};
    boss.luck = 100;
    const std::vector<Stack> loot = lootOf(boss, world);
    // Gold comes as a stack without a type id, whose count is the amount: all 600'000 in one
    // stack.
    EXPECT_TRUE(std::ranges::any_of(loot, [](Stack stack) { return !stack.typeId && stack.count == PRIZE; }));
}

TEST_F(LootTest, EachGeneralOfTheDemonPrisonHasGearOfThreeSuits) {
    constexpr int MOST_KILLS = 300;
    int generals = 0;
    for (const MonsterRow &general : monsters) {
        if (!general.gear) continue;
        ++generals;
        std::set<int> missing{45, 50, 55};
        // Each kill strikes the levels it dropped off the set; the kills end once it is empty, or
        // after 300.
        for (int kill = 0; kill < MOST_KILLS && !missing.empty(); ++kill)
            for (const Stack &stack : lootOf(general, world))
                if (const data::PropItem *item = data::propItem.find(stack.typeId)) missing.erase(item->needlevel);
        // The message is built only on failure, when the set still has a first element to name.
        EXPECT_TRUE(missing.empty()) << general.id << " has none of level " << *missing.begin();
    }
    // Without this count the test would pass if no row had gear.
    EXPECT_EQ(generals, 6);
}

}  // namespace
