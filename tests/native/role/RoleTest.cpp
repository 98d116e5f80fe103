/*
 * Checks three agreements the game code rests on, with GoogleTest. Slot numbers are compared as
 * plain constants, while the skill and item tests work through a role, mostly the one a World sets
 * up. Both of those change something twice and look at the result through the role's own getters,
 * so what counts is the state left behind.
 */
#include <gtest/gtest.h>

#include "native/World.h"

using namespace resmng;

// Panels and the server agree on these: a slot that slipped into another range would show up in two windows.
TEST(SharedValues, EveryPositionLiesInOneRange) {
    // Each pair is half-open: first slot, then one past the last. Keep them ascending, because the
    // loop below compares neighbours only, and keep the first three in the order of the pages.
    std::vector<std::pair<int, int>> ranges = {
        {-43, -35},  // upper fashion slots, without gems
        {-33, -25},  // fashion slots
        {-24, -3},   // worn slots
        {ITEM_BAG_BEGIN, ITEM_BAG_END + 1},
        {ITEM_DEPOT_BEGIN, 2000},
        {ITEM_XUANJING_BEGIN, ITEM_XUANJING_END},
        {ITEM_GUILD_CANGKU_BEGIN, ITEM_GUILD_CANGKU_END},
        {ITEM_TREASURE_DEPOT_BEGIN, ITEM_TREASURE_DEPOT_END},
        {ITEM_COPYDEPOT_BEGIN, ITEM_COPYDEPOT_END},
        {ITEM_KUNLUN_BEGIN, ITEM_KUNLUN_END},
        {ITEM_SLZTDEPOT_BEGIN, ITEM_SLZTDEPOT_END},
    };
    for (size_t i = 1; i < ranges.size(); ++i) EXPECT_LE(ranges[i - 1].second, ranges[i].first);

    std::vector<std::vector<int>> pages = {
        {ITEM_HEADDRESS_POSITION, ITEM_ORNAMENTS_POSITION, ITEM_PIFENG_POSITION, ITEM_PAULDRON1_POSITION,
         ITEM_PAULDRON2_POSITION},
        {ITEM_LIGHT_CLOAK_POSITION, ITEM_FASHION_CLOTH_POSITION, ITEM_FASHION_WEAPON_POSITION,
         ITEM_FASHION_WEDDING_RING_POSITION, ITEM_FASHION_SPECIAL_RING_POSITION},
        {ITEM_WEAPON_POSITION, ITEM_CLOTH_POSITION, ITEM_HAT_POSITION, ITEM_RING1_POSITION, ITEM_RING2_POSITION,
         ITEM_GLOVE1_POSITION, ITEM_GLOVE2_POSITION, ITEM_NICKLACE_POSITION, ITEM_HUIZHANG_POSITION, ITEM_BELT_POSITION,
         ITEM_BOOT_POSITION, ITEM_HUNQI_POSITION, ITEM_CLOAK_POSITION},
    };
    std::set<int> seen;
    for (size_t page = 0; page < pages.size(); ++page)
        for (int slot : pages[page]) {
            // The set spans all pages, so two names for one number fail even on different pages.
            EXPECT_TRUE(seen.insert(slot).second) << slot;
            EXPECT_TRUE(slot >= ranges[page].first && slot < ranges[page].second) << slot;
        }
}

TEST(Role, NewSkillsWaitForTheWheelUnlessTheyCameWithTheCharacter) {
    World world;
    auto learn = [](GameRole &role, int skill, int level) {
        Packet record = Packet::scratch(skill, level, 0, 0);
        role.addOneSkill(record);
    };
    auto fresh = GameRole::create(0);
    // A role made by create alone learns without queueing anything for the wheel.
    learn(*fresh, 101, 1);
    EXPECT_TRUE(fresh->getSkillAddList().empty());

    learn(*world.role, 101, 1);
    learn(*world.role, 103, 1);
    // Learning 101 again raises its level to 2 but must not queue it twice.
    learn(*world.role, 101, 2);
    // This record ends after the skill number, so nothing of it may be kept.
    Packet cut = Packet::scratch(104);
    world.role->addOneSkill(cut);
    EXPECT_EQ(world.role->getSkillAddList(), (std::vector{101, 103}));
    EXPECT_TRUE(world.role->m_uiState & STATE_CHANGE_SKILLSHORTCUT);
    EXPECT_EQ(world.role->getNetSkill(world.role->getIndexSKill(101))->mLevel, 2);
    EXPECT_GT(world.role->getIndexSKill(101), 0);
    // Index 0 means unknown here, whereas convertSkillIndex answers -1.
    EXPECT_EQ(world.role->getIndexSKill(104), 0);
    EXPECT_EQ(world.role->m_skill.convertSkillIndex(104), -1);
}

TEST(Role, DefinitionsAreChangedInPlace) {
    World world;
    world.define(10400).mName = "herb";
    auto item = world.give(0, 10400);
    // The item holds a pointer into the definitions, so a later define of the same number must
    // alter that entry, not replace it.
    item->m_pBaseInfo = world.user->getItemDefByID(10400);
    EXPECT_FALSE(world.role->hasReliveDrug());
    world.define(10400).mName = "九转还魂丹";
    EXPECT_EQ(item->m_pBaseInfo->mName, "九转还魂丹");
    // The drug is recognised by its definition's name, so renaming is enough.
    EXPECT_TRUE(world.role->hasReliveDrug());
    EXPECT_EQ(world.user->getItemDefByID(1), nullptr);
}
