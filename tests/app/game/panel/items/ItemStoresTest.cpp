/*
 * Checks what the client keeps about items: the order of the bag and warehouse lists, the cells
 * reserved while a move is under way, what is known of another player's equipment, and the
 * descriptions of item types. Server messages are fed in as packets or through the local server,
 * and the results are read from the stores, from the requests sent or from the tip on the screen.
 * Positions carry the meaning throughout: the same number says whether an item is worn, in the bag
 * or in the warehouse.
 */
#include <gtest/gtest.h>

#include "app/InTheWorld.h"
#include "app/game/model/InlayState.h"
#include "app/game/model/ItemDefinitions.h"
#include "app/game/model/ItemMoves.h"
#include "app/game/model/WornSlots.h"
#include "app/game/panel/items/ItemLists.h"
#include "app/game/panel/items/PaperDoll.h"
#include "app/game/protocol/NetSend.h"
#include "app/resmng/PanelKeys.h"
#include "localserver/Bag.h"
#include "native/items/NetItemDef.h"
#include "native/net/Protocol.h"
#include "tour/GameTour.h"

using namespace resmng;
using entrance::item;

TEST(ItemStores, TheBagAndTheWarehouseEachHaveTheirOrder) {
    Game game;
    // White, green, cyan, blue, orange; a helmet; a green one of a higher level; two potions of different quality.
    int position = 0;
    for (int type : {20001, 20004, 20013, 20043, 20126, 40004, 20007, 10047, 10045})
        game.receive(item(position++, type));
    const auto types = [](ItemLists::Order order, ItemTab tab) {
        std::vector<int> types;
        const ItemLists lists(ItemQuery::bag(), order);
        for (const auto &item : lists[tab]) types.push_back(item->mTypeID);
        return types;
    };
    using enum ItemLists::Order;
    // Both lists come from the same nine items, so they differ by the order argument alone. The
    // orange weapon leads in both, and the green one of higher level stands before the other, but
    // white is last in the bag and second in the warehouse, where cyan is last.
    EXPECT_EQ(types(Bag, ItemTab::Equipment), (std::vector{20126, 20013, 20043, 20007, 20004, 40004, 20001}));
    EXPECT_EQ(types(Warehouse, ItemTab::Equipment), (std::vector{20126, 20001, 20007, 20004, 40004, 20043, 20013}));
    EXPECT_EQ(types(Bag, ItemTab::Medicine), (std::vector{10047, 10045}));
    EXPECT_EQ(types(Warehouse, ItemTab::Medicine), (std::vector{10045, 10047}));
}

TEST(ItemStores, ACellStaysTakenUntilItsChangeHasComeOrTwoSecondsHavePassed) {
    Game game;
    // The second 1 sends nothing, since that item is already on its way. The others take 1000,
    // 1001 and 1002.
    for (int position : {0, 1, 1, 2}) moveItemInto(ItemQuery::warehouse(), position);
    // The server's news about cell 1001 frees it, so item 3 goes there although 1000 is still
    // reserved.
    game.receive(item(ITEM_DEPOT_BEGIN + 1, 0));
    moveItemInto(ItemQuery::warehouse(), 3);
    // After more than two seconds without an answer the reservations lapse, and item 0 may be sent
    // to 1000 again.
    game.stage.advance(2.1);
    moveItemInto(ItemQuery::warehouse(), 0);
    game.stage.step(0);
    const std::string move = "cReqItemPositionExchange ";
    EXPECT_EQ(game.sent(),
              (Game::Lines{move + "0 1000", move + "1 1001", move + "2 1002", move + "3 1001", move + "0 1000"}));
}

TEST(ItemStores, AnotherPlayersDollShowsHisItemsAndHisGems) {
    InTheWorld game;
    constexpr int HIS_ID = 777;
    game.receive(
        localserver::Bag::shown({.position = ITEM_WEAPON_POSITION, .type = 20126, .level = 7, .upgradeDc = 9}));
    Packet gems = Packet::make(NetProtocol::cNotifyScriptItemInfoChange, HIS_ID, ITEM_WEAPON_POSITION, 0.f, 321.f);
    // The packet holds 24 values: the two written above and 22 zeros.
    for (int i = 2; i < 24; ++i) gems.write_float(0);
    game.receive(gems);
    Packet sockets = Packet::make(NetProtocol::cNotifyScriptItemInfo, HIS_ID, "10300,0    ,10312");
    // There are 18 texts, one for each slot, and all but the first are empty. In the first the
    // padded "0    " must be read as 0, and the fourth socket, which is not mentioned, counts as 0
    // too.
    for (int i = 1; i < 18; ++i) sockets.write_string("");
    game.receive(sockets);
    // The gems of another player must not end up among one's own.
    EXPECT_TRUE(game.info().xiangqian_list_.empty());
    EXPECT_EQ(get_xqitemid(game.info().other_xiangqian_list_[ITEM_WEAPON_POSITION]), (std::vector{10300, 0, 10312, 0}));

    game.info().player_equip_.player_id = HIS_ID;
    game.hud().msg_layer_->add(std::make_shared<PaperDoll>(PaperDoll::Viewed))->setPosition(200, 100);
    game.stage.advance(0.1);
    EXPECT_EQ(engine::Tour::tap("ImageView_Weapon"), "");
    const std::string tip = engine::Tour::textOf(*engine::Tour::find("UI_ItemTips_BG"));
    for (const char *piece : {"最大物理攻击+9", "最大生命值增加: 321", "展示"})
        EXPECT_NE(tip.find(piece), tip.npos) << tip;
}

TEST(ItemStores, TheServerDescribesATypeAsTheTablesDoAndMayAddABonus) {
    constexpr int SWORD = 20013, BONUS = 77;
    GameTour game({.engine = {.width = 96, .height = 64, .resources = {"res"}}});
    ASSERT_EQ(game.playText("enter 40"), "");
    // A copy, because the next line changes the stored definition itself.
    const NetItemDef known = *makeItemDefByID(SWORD);
    // The name is spoiled on purpose, so it can be right again only if the server's description
    // really arrived and was stored.
    makeItemDefByID(SWORD)->mName = "forgotten";
    const auto facts = [](const NetItemDef &type) {
        return std::tuple(type.mName, type.mIconID, type.mColor, type.mDC, type.mDCMax, type.mNeedParam, type.mBaseGS);
    };
    NetSend::addGetItemDesp(SWORD);
    ASSERT_EQ(game.playText("wait 0.2\nserver fine"), "");
    EXPECT_EQ(facts(*makeItemDefByID(SWORD)), facts(known));

    std::string bonus = "server send cNotifyItemPlusDesp " + std::to_string(BONUS) + " " + std::to_string(SWORD);
    // Every field holds its own number. If the first is read as 1 and the last as 33, none was
    // skipped or read twice on the way.
    for (int field = 1; field <= 33; ++field) bonus += " " + std::to_string(field);
    ASSERT_EQ(game.playText(bonus + "\nserver place -4 20013\nopen BOTTOM_BAG_INFO\ntap ImageView_Weapon"), "");
    const auto stored = makeItemDefByID(SWORD)->findPlusAList(BONUS);
    ASSERT_TRUE(stored);
    EXPECT_EQ(std::pair(stored->mNeedType, stored->MaxMPPres), std::pair(1, 33));
}
