/*
 * Checks the rules that derive an item's kind from its type id, name or flags, partly with chosen
 * ids at the edges of ranges and partly by running through the item table. The counts tie the
 * rules to that table, so a change to either may need a new number here.
 */
#include "app/resmng/ItemKinds.h"

#include <gtest/gtest.h>

#include "app/game/data/PropItem.h"
#include "native/items/NetItem.h"

using namespace resmng;

TEST(ItemKinds, WornPositionsFollowTheTypeId) {
    // A single place leaves second at 0, and two zeros mean that the item is not worn. Plain rings
    // and gloves have two places, whereas a wedding ring has one. Pairs such as 80012 and 80013
    // stand on either side of a range's end.
    const struct {
        int typeId, first, second;
    } CASES[] = {
        {20000, 0, 0},
        {20001, ITEM_WEAPON_POSITION, 0},
        {30000, 0, 0},
        {39999, ITEM_CLOTH_POSITION, 0},
        {50019, ITEM_RING1_POSITION, ITEM_RING2_POSITION},
        {50205, ITEM_FASHION_WEDDING_RING_POSITION, 0},
        {50355, ITEM_FASHION_SPECIAL_RING_POSITION, 0},
        {60019, ITEM_GLOVE1_POSITION, ITEM_GLOVE2_POSITION},
        {80012, -16, 0},
        {80013, 0, 0},
        {110010, ITEM_HUNQI_POSITION, 0},
        {110011, 0, 0},
        {120001, 0, 0},
        {140000, ITEM_FASHION_CLOTH_POSITION, 0},
        {159000, ITEM_FASHION_WEAPON_POSITION, 0},
        {180000, 0, 0},
    };
    for (const auto &c : CASES) {
        const WornPositions positions = get_equip_pos_by_typeid(c.typeId);
        EXPECT_EQ(positions.first, c.first) << c.typeId;
        EXPECT_EQ(positions.second, c.second) << c.typeId;
    }
}

TEST(ItemKinds, EveryTypeThatCodeNamesHasARow) {
    int known = 0;
    for (int id = 10001; id < 220000; ++id) {
        // An id counts as named when at least one of these rules knows it; a result of 10000 from
        // BatchUseTbl counts as not knowing it.
        const bool named = isMedicine(id) || isQuickUseItem(id) || isXunBaoLing(id) || isArtifcatEquip(id) ||
                           isWing(id) || IsWeddingRing(id) || jifenwuqi(id) || xianshizhuangbei(id) ||
                           BatchUseTbl(id) != 10000;
        if (!named) continue;
        ++known;
        EXPECT_TRUE(data::propItem.find(id)) << id;
    }
    // Without this, rules that accept nothing would pass the loop unnoticed.
    EXPECT_GT(known, 200);
}

TEST(ItemKinds, NamesThatMayNotBeDestroyedAreNamesOfItems) {
    int kept = 0;
    for (const data::PropItem &item : data::propItem) kept += isCannotDestroyItem(item.name);
    // A protected name that is misspelt matches no row and lowers this count.
    EXPECT_EQ(kept, 84);
    EXPECT_FALSE(isCannotDestroyItem("天玄战衣"));
}

TEST(ItemKinds, RecyclingTellsFourKinds) {
    EXPECT_EQ(getRecycleType(80001), 0);    // a medal
    EXPECT_EQ(getRecycleType(20049), 100);  // a set's weapon
    EXPECT_EQ(getRecycleType(30024), 101);
    EXPECT_EQ(getRecycleType(110003), 102);
    EXPECT_EQ(xianshizhuangbei(110003), 150);
    EXPECT_EQ(getRecycleType(10001), 0);
}

TEST(ItemKinds, StarsLieInTheFlagsUpperBits) {
    NetItem item;
    // The bit 0x100 lies just above the stars and would add 16 to them if it were not masked off.
    item.mItemFlags = 0x100 | 3 << 4 | ITEM_FLAG_BIND;
    EXPECT_EQ(getItemStarlv(item), 3);
}

TEST(ItemKinds, ChatLinksNameAnItemAndItsType) {
    EXPECT_EQ(isShowItem("回城卷,10002")->typeId, 10002);
    EXPECT_EQ(isShowItem("随便什么,10155")->name, "随便什么");  // strengthening charms go by any name
    // Refused in turn: a type that does not fit the name, no type, a third field, a type that is
    // no number, and one too large for an int.
    for (const char *text : {"回城卷,10001", "回城卷", "回城卷,10002,1", "回城卷,x", ",99999999999"})
        EXPECT_FALSE(isShowItem(text)) << text;
}
