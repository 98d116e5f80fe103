/*
 * Checks how a character's items are counted, compared with what he wears and found again after a
 * change. The fixture builds a user with one role in memory and registers it in GameData, so that
 * calls which take only a position or a type work on that role. The tests fill the role through
 * put and then ask for a verdict; a later put into the same position replaces the item there, and
 * several tests rely on that order.
 */
#include "app/resmng/OwnedItems.h"

#include <gtest/gtest.h>

#include "app/game/data/Wearing.h"
#include "app/game/model/ItemDefinitions.h"
#include "app/game/model/ItemQuery.h"
#include "app/game/model/ItemRef.h"
#include "native/items/NetItemDef.h"
#include "native/role/GameRole.h"
#include "native/shared/SharedValues.h"
#include "native/world/GameData.h"
#include "native/world/UserData.h"

using namespace resmng;

namespace {

// A male warrior of level 50 with nothing on.
struct OwnedItemsTest : testing::Test {
    std::shared_ptr<UserData> user = std::make_shared<UserData>();
    std::shared_ptr<GameRole> role = GameRole::create(0);

    // GameData is global, so each test registers a fresh user here, with the hook that turns a
    // type into its definition; the destructor takes the hook away again.
    OwnedItemsTest() {
        role->mJob = CARRER_ZS;
        role->mGender = SEX_MALE;
        role->mLevel = 50;
        user->m_pMainRole = role;
        GameData::setUserData(user);
        GameData::makeItemDefByID = makeItemDefByID;
    }
    ~OwnedItemsTest() override { GameData::makeItemDefByID = nullptr; }

    // The role keeps the very object that is returned, so a test can still set its number, level
    // or creation time after the call.
    std::shared_ptr<NetItem> put(int position, int typeId, int gainedPower = 0) {
        auto item = std::make_shared<NetItem>();
        item->mPosition = position;
        item->mTypeID = typeId;
        item->mNumber = 1;
        item->mUpdGS = gainedPower;
        role->insertRoleItem(position, item);
        return item;
    }
};

constexpr int RING = 50049, NECKLACE = 70049, WEDDING_RING = 50212;

}  // namespace

// The answer has three states: true for better, false for worse, nullopt for a tie or an empty
// position. With 50 and 5 worn, a ring of 10 counts as better because it is measured against the
// 5.
TEST_F(OwnedItemsTest, ANewRingIsComparedWithTheWeakerOne) {
    put(3, RING, 10);
    EXPECT_EQ(check_better_item2(3), true);  // both slots empty
    put(ITEM_RING1_POSITION, RING, 50);
    EXPECT_EQ(check_better_item2(3), true);  // one slot empty
    put(ITEM_RING2_POSITION, RING, 5);
    EXPECT_EQ(check_better_item2(3), true);
    put(ITEM_RING2_POSITION, RING, 10);
    EXPECT_EQ(check_better_item2(3), std::nullopt);  // a tie
    put(ITEM_RING2_POSITION, RING, 11);
    EXPECT_EQ(check_better_item2(3), false);
    EXPECT_EQ(check_better_item2(4), std::nullopt);  // nothing there
}

// The second round finds the wing still worn, yet the headdress is better at first, because only
// the slot of its own type counts.
TEST_F(OwnedItemsTest, WingsAndHolyEquipmentAreComparedWithWhatIsWorn) {
    constexpr int WING = 120001, HOLY_HEADDRESS = 180000;
    for (auto [typeId, slot] : {std::pair(WING, WING_ITEM_POS), {HOLY_HEADDRESS, ITEM_HEADDRESS_POSITION}}) {
        put(3, typeId, 10);
        EXPECT_EQ(check_better_item2(3), true) << typeId;
        put(slot, typeId, 20);
        EXPECT_EQ(check_better_item2(3), false) << typeId;
    }
}

TEST_F(OwnedItemsTest, ATypeThatIsWornAlreadyIsBetterWhenItHasGained) {
    put(ITEM_NICKLACE_POSITION, NECKLACE, 10);
    EXPECT_FALSE(isUpgrade(*put(0, NECKLACE, 10)));
    EXPECT_TRUE(isUpgrade(*put(1, NECKLACE, 11)));
    // The same item that isUpgrade accepts gives no verdict here, since a piece of its own type is
    // worn; the two functions are not interchangeable.
    EXPECT_EQ(comparedToWorn(*put(1, NECKLACE, 11)), std::nullopt) << "it has no arrow";
    put(ITEM_FASHION_WEDDING_RING_POSITION, WEDDING_RING, 100000);
    put(ITEM_RING1_POSITION, RING);
    put(ITEM_RING2_POSITION, RING);
    EXPECT_TRUE(isUpgrade(*put(2, RING, 1))) << "a wedding ring has a place of its own";
}

// The items are not put into the role: a type alone decides, checked against the fixture's gender
// and job and the level passed in. Type 29999 has no definition and must give false, not fail.
TEST_F(OwnedItemsTest, SaysWhatTheCharacterCanWear) {
    const struct {
        const char *what;
        int typeId;
        bool wearable;
    } CASES[] = {
        {"men's clothes", 30049, true},           {"women's clothes", 35049, false},
        {"a mage's staff", 20050, false},         {"a warrior's sword", 20049, true},
        {"too high a level", 20117, false},       {"an unknown type", 29999, false},
        {"men's fashion", 140003, true},          {"women's fashion", 144003, false},
        {"a medal for god power", 80001, false},  {"a vessel for the soul", 110011, false},
        {"a sword for the reborn", 20407, false},
    };
    for (const auto &c : CASES) {
        NetItem item;
        item.mTypeID = c.typeId;
        EXPECT_EQ(isNeedCompare(item) && data::whyNotWorn(c.typeId, {.level = 50}).empty(), c.wearable) << c.what;
    }
}

// The total is 1 worn + 2 in cell 5 + 1 in cell 7 = 4, in three stacks; the ring in the depot is
// left out. The stack of level 4 comes first although it was added after the others.
TEST_F(OwnedItemsTest, CountsStacksOfTheBagAndWhatIsWorn) {
    put(ITEM_RING1_POSITION, RING);
    put(5, RING)->mNumber = 2;
    put(7, RING)->mLevel = 4;
    put(ITEM_DEPOT_BEGIN, RING);
    const OwnedItems rings = getItemNumByID(RING);
    EXPECT_EQ(rings.number, 4);
    ASSERT_EQ(rings.items.size(), 3u);
    EXPECT_EQ(rings.items[0]->mPosition, 7);
    EXPECT_TRUE(rings.items[0]->m_pBaseInfo);
}

// With every basic cell taken, zero items still fit but one does not. Five bought cells then take
// exactly five.
TEST_F(OwnedItemsTest, BoughtCellsMakeRoom) {
    for (int position = 0; position < ITEM_BAG_SIZE; ++position) put(position, 10001);
    EXPECT_TRUE(canPutBagNumber(0));
    EXPECT_FALSE(canPutBagNumber(1));
    role->mBagSlotAdd = 5;
    EXPECT_TRUE(canPutBagNumber(5));
    EXPECT_FALSE(canPutBagNumber(6));
}

// The result is the position of the worn piece that has strengthening to give, or 0 for no offer.
TEST_F(OwnedItemsTest, OffersToTakeOverStrengtheningFromTheWornPiece) {
    put(2, RING);
    put(ITEM_RING1_POSITION, RING);
    EXPECT_EQ(check_rong_he_view(2), 0);
    role->getNetItem(ITEM_RING1_POSITION)->mLevel = 3;
    EXPECT_EQ(check_rong_he_view(2), ITEM_RING1_POSITION);
    put(ITEM_RING2_POSITION, RING, -1);  // the weaker one gives way
    EXPECT_EQ(check_rong_he_view(2), 0);
    // The worn ring has level 3 and is the only one left, but a new ring that has a level of its
    // own gets no offer.
    role->getNetItem(2)->mLevel = 1;
    role->removeNetItem(ITEM_RING2_POSITION);
    EXPECT_EQ(check_rong_he_view(2), 0);
}

// The second lookup of 10057 must return the same object, not an equal copy, and an unknown type
// gives null.
TEST_F(OwnedItemsTest, DefinitionsComeFromTheTablesOnceAndYieldToTheServers) {
    std::shared_ptr<NetItemDef> sunWater = makeItemDefByID(10057);
    EXPECT_EQ(sunWater->HPChange, 500);
    EXPECT_EQ(sunWater->MPChange, 400);
    EXPECT_EQ(makeItemDefByID(10057), sunWater);
    std::shared_ptr<NetItemDef> pack = makeItemDefByID(10058);
    EXPECT_EQ(pack->ZipType, 10057);
    EXPECT_EQ(pack->ZipNumber, 6);
    EXPECT_EQ(makeItemDefByID(110006)->mLastTime, 7 * 86400);
    EXPECT_EQ(makeItemDefByID(29999), nullptr);

    std::shared_ptr<NetItemDef> sword = makeItemDefByID(20117);
    ASSERT_TRUE(sword->findPlusAList(1003));
    EXPECT_EQ(sword->findPlusAList(1003)->mDCMax, 50);

    // This type is described in the user data before its first lookup, and that description wins
    // over the tables.
    auto described = std::make_shared<NetItemDef>();
    described->mTypeID = 20118;
    user->insertNetItemDef(described);
    EXPECT_EQ(makeItemDefByID(20118), described);
}

// A changed level makes exists false, but follow still finds the item and returns true. Another
// creation time means another item, even with the same type and position: follow fails and leaves
// the reference empty.
TEST_F(OwnedItemsTest, AReferenceKnowsItsItemFromOneThatTookItsPlace) {
    put(3, 20001)->mCreateTime = 100;
    ItemRef ref = ItemRef::at(3);
    EXPECT_TRUE(ref.exists());

    role->getNetItem(3)->mLevel = 1;
    EXPECT_FALSE(ref.exists());
    EXPECT_TRUE(ref.follow());

    put(3, 20001)->mCreateTime = 101;
    EXPECT_FALSE(ref.follow());
    EXPECT_EQ(ref, ItemRef());
}

// Cells 0 and 1 hold 5 each, so the bag counts 10 and ignores the depot's stack of the same type.
// Worn items come before those of the bag.
TEST_F(OwnedItemsTest, AQueryKeepsToItsRangeAndToTheCellsThatWereBought) {
    for (int position = 0; position < ITEM_BAG_SIZE; ++position)
        put(position, position < 2 ? 10045 : 20001)->mNumber = 5;
    put(ITEM_DEPOT_BEGIN, 10045);
    put(ITEM_WEAPON_POSITION, 20001);
    EXPECT_EQ(ItemQuery::bag().ofType(10045).count(), 10);
    EXPECT_EQ(ItemQuery::wornAndBag().ofType(20001).first()->mPosition, ITEM_WEAPON_POSITION);
    EXPECT_EQ(ItemQuery::bag().freeCells(), 0);
    EXPECT_EQ(ItemQuery::warehouse().freePositions().front(), ITEM_DEPOT_BEGIN + 1);

    // However many cells are said to be bought, the free ones end at ITEM_BAG_END and do not reach
    // into the positions behind it.
    role->mBagSlotAdd = 2'000'000'000;
    EXPECT_EQ(ItemQuery::bag().freeCells(), ITEM_BAG_END - ITEM_BAG_SIZE);
}
