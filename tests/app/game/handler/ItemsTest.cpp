/*
 * Feeds item messages to a fresh client in each test and checks what the bag and everything that
 * watches it make of them: the marks of new items, the texts and icons of a gain, the skill
 * wheel's item places. A message from item() starts with position and type; its fourth argument
 * tells a gain from a plain update. What receive() changed is then read from the role, the shared
 * info or, with InTheWorld, the screen.
 */
#include <gtest/gtest.h>

#include "app/InTheWorld.h"
#include "engine/scene/Sprite.h"
#include "native/items/NetItemDef.h"
#include "native/net/Protocol.h"

using namespace entrance;
using namespace resmng;

using Marks = std::map<int, int>;

TEST(Items, AnUnknownTypeLeavesWhatLiesThere) {
    Game game;
    game.receive(item(3, 10057, 2, 0, 25));
    EXPECT_EQ(game.role().getNetItem(3)->mLevel, 0);  // no item is strengthened so often
    // The unknown type stands first in the chain, so its message must be read to its end although
    // nothing is stored, or the item for position 4 would be lost.
    game.receive(item(3, 29999).chain(item(4, 10002)));
    EXPECT_EQ(game.role().getNetItem(3)->mTypeID, 10057);
    EXPECT_TRUE(game.role().getNetItem(4));
    // Type 0 empties a position.
    game.receive(item(3, 0));
    EXPECT_FALSE(game.role().getNetItem(3));
}

TEST(Items, NewOnesAreMarkedUntilTheyMoveOrAreWorn) {
    Game game;
    game.receive(item(0, 20001, 1, 1));
    game.receive(item(1, 20001, 1, 1002));
    game.receive(item(2, 10002, 1, 1));
    game.receive(item(5, 10057));                   // a plain update
    game.receive(item(ITEM_BAG_END, 10002, 1, 1));  // no place of the bag
    game.receive(item(ITEM_DEPOT_BEGIN, 10002, 1, 1));
    EXPECT_EQ(game.info().newItem, (Marks{{0, 20001}, {1, 20001}, {2, 10002}}));
    game.receive(item(2, 10057));
    // Wearing a 20001 clears the marks of positions 0 and 1 together, although neither position
    // was touched: this message takes marks away by type, the one before by position.
    game.receive(item(ITEM_WEAPON_POSITION, 20001));
    EXPECT_TRUE(game.info().newItem.empty());
}

TEST(Items, WhatIsGainedIsTold) {
    struct {
        const char *what;
        Packet message;
        std::string gain, toast;
        bool fliesIntoBag;
    } cases[]{
        {"medicine", item(0, 10057, 1, 1), "获得 强效太阳水", "", false},
        {"a piece of equipment", item(1, 20001, 1, 1), "", "", true},
        {"without a word", item(2, 20001, 1, 100), "", "", false},
        {"an update", item(3, 20001), "", "", false},
        {"into a depot", item(ITEM_SLZTDEPOT_BEGIN, 10057, 1, 1), "", "", false},
        {"uses left", item(4, 10289, 1, 0, 0, 7), "", "回城石剩余使用7次数", false},
    };
    // The flying icon is a Sprite directly below middle_layer_; other children there don't count.
    auto isIcon = [](const auto &node) { return dynamic_cast<engine::Sprite *>(node.get()) != nullptr; };
    for (const auto &one : cases) {
        InTheWorld game;
        game.receive(item(ITEM_WEAPON_POSITION, 20001));  // so that nothing is offered as better
        game.receive(one.message);
        game.stage.advance(0.1);
        EXPECT_EQ(game.passing(), one.gain) << one.what;
        EXPECT_EQ(game.toasts(), one.toast) << one.what;
        EXPECT_EQ(std::ranges::any_of(game.hud().middle_layer_->children(), isIcon), one.fliesIntoBag) << one.what;
    }
}

TEST(Items, TheSkillWheelFindsItsItems) {
    InTheWorld game;
    auto stoneIsLit = [&] { return game.hud().find("Button_07")->children().front()->tint().r == 255; };
    game.receive(item(7, 10289));
    game.receive(item(9, 10057));
    // Each entry holds a bag position, -1 for none: the 10057 in position 9 fills entry 1, the
    // 10289 in position 7 entry 2.
    EXPECT_EQ(game.info().item_key_use_pos_, (std::array{-1, 9, 7, -1}));
    EXPECT_TRUE(stoneIsLit());
    game.receive(item(7, 0));
    EXPECT_FALSE(stoneIsLit());
    EXPECT_EQ(game.info().item_key_use_pos_, (std::array{-1, 9, -1, -1}));
    EXPECT_EQ(game.info().item_key_use_id_, (std::array{0, 10057, 0, 0}));
}

TEST(Items, AnyPotionLightsItsPlaceOnTheSkillWheel) {
    const struct {
        std::vector<int> bag;
        int health, mana;
    } cases[]{
        {{10045, 10048}, 10045, 10048},                       // small ones
        {{10042, 10047, 10044, 10052, 10050}, 10047, 10052},  // the strongest of each
        {{10055}, 10055, 10055},                              // restores both
        {{10075, 10227, 10228}, 10075, 10228},                // what belongs there comes first
        {{10063, 10002, 10053}, 0, 0},                        // no potions
    };
    for (const auto &one : cases) {
        InTheWorld game;
        // Positions count up from 0 in the order of the list, and the strongest potions stand
        // neither first nor last in the second case, so taking simply the first or the latest find
        // would fail.
        for (int position = 0; int type : one.bag) game.receive(item(position++, type));
        EXPECT_EQ(game.info().item_key_use_id_[0], one.health) << one.bag.front();
        EXPECT_EQ(game.info().item_key_use_id_[1], one.mana) << one.bag.front();
    }
}

TEST(Items, AnAwaitedItemIsUsedOnce) {
    Game game;
    game.info().quick_use_item_flag_ = 10002;
    game.receive(item(5, 10057));
    game.receive(item(6, 10002));
    // A larger count of the same item must not trigger a second use.
    game.receive(item(6, 10002, 2));
    EXPECT_EQ(game.sent(), Game::Lines{"cReqBagUseItem 6 10002 1"});
}

TEST(Items, ADescriptionChangesTheItemsThatAreThere) {
    Game game;
    game.receive(item(0, 10002));
    Packet description = Packet::make(NetProtocol::cNotifyItemDesp, "new name", "", 10002);
    // The reader takes the fields in order, so the numbers have to be there before the last text.
    for (int i = 0; i < 46; ++i) description.write_int(0);
    game.receive(description.write_string("0"));
    EXPECT_EQ(game.role().getNetItem(0)->m_pBaseInfo->mName, "new name");
    EXPECT_TRUE(game.role().getNetItem(0)->m_pBaseInfo->getPlusAList().empty());
}
