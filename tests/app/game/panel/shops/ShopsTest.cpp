// The rules of the shops and the games of chance, and what tours/shops can't say.
#include <gtest/gtest.h>

#include "app/game/data/ShopPrices.h"
#include "app/game/login/LoginController.h"
#include "app/game/model/ChanceState.h"
#include "app/game/model/UserDataInfo.h"
#include "app/game/panel/shops/DialPanel.h"
#include "app/game/panel/shops/LimitBuyPanel.h"
#include "app/game/panel/shops/MallCatalogue.h"
#include "app/game/panel/shops/QbgPanel.h"
#include "app/game/panel/shops/ShopDots.h"
#include "app/game/panel/shops/TreasureHuntPanel.h"
#include "app/resmng/PanelKeys.h"
#include "app/ui/Hud.h"
#include "engine/tour/Tour.h"
#include "native/net/Protocol.h"
#include "tour/GameTour.h"

namespace {

TEST(ShopPrices, AreAThirdOfWhatIsLeftOrMissing) {
    constexpr int POTION = 10045, SWORD = 20001;
    // 10 * 5 / 3 is 16 when the division comes last; a third of each single price would give 15.
    EXPECT_EQ(data::sellPrice(POTION, 10, 5, {}), 16);
    // Half the durability is left, so half of the third: 900 / 3 * 3000 / 6000 = 150. The count of
    // 7 plays no part for a sword.
    EXPECT_EQ(data::sellPrice(SWORD, 900, 7, {3000, 6000}), 150);
    EXPECT_EQ(data::sellPrice(SWORD, 900, 1, {-1, 6000}), 0);
    // With a maximum of 0 there is no share to take, and the full third is paid.
    EXPECT_EQ(data::sellPrice(SWORD, 900, 1, {0, 0}), 300);
    // 4000 of 6000 are missing: 300 * 4000 / 6000 = 200.
    EXPECT_EQ(data::repairCost(900, {2000, 6000}), 200);
    // A negative durability counts as 0 and costs the full third; subtracting INT32_MIN from the
    // maximum as it stands would overflow an int.
    EXPECT_EQ(data::repairCost(900, {INT32_MIN, 6000}), 300);
    EXPECT_EQ(data::repairCost(900, {5, 0}), 0);
    EXPECT_FALSE((data::Durability{6000, 6500}.isWornDown()));
}

TEST(MallCatalogue, SortsGoodsIntoTabsAndListsAFashionOnce) {
    using Mall = MallCatalogue;
    auto goods = [](int page, int pos, int type, PriceKind kind, int discount = 0) {
        return ShopGoods{.pos = pos, .type_id = type, .price_type = kind, .discountprice = discount, .page = page};
    };
    MallState state;
    // The catalogue reads state on each call, so the pages filled in below change its answers
    // without a new Mall.
    Mall mall(state);
    // The discount tab draws on both pages. It asks for page 0 first, then for page 1, while the
    // ingots tab is content with page 0.
    EXPECT_EQ(mall.missingPage(Mall::DISCOUNT), 0);
    // Goods with a pos of 1000 or more are the featured ones and appear under HOT in the order of
    // pos: 10415 at 1000 comes before 140001 at 1001.
    state.mall_item_list[0] = {goods(0, 1001, 140001, PRICE_INGOTS), goods(0, 1000, 10415, PRICE_INGOTS, 5),
                               goods(0, 3, 140002, PRICE_INGOTS, 9), goods(0, 4, 140003, PRICE_INGOTS),
                               goods(0, 5, 10142, PRICE_INGOTS),     goods(0, 6, 10001, PRICE_INGOTS)};
    EXPECT_EQ(mall.missingPage(Mall::DISCOUNT), 1);
    EXPECT_EQ(mall.missingPage(Mall::INGOTS), std::nullopt);
    state.mall_item_list[1] = {goods(1, 2, 10075, PRICE_BOUND_INGOTS, 1), goods(1, 1002, 10002, PRICE_BOUND_INGOTS)};

    const struct {
        Mall::Tab tab;
        Mall::Category category;
        std::vector<int> types;
    } cases[]{
        {Mall::HOT, Mall::FASHION, {10415, 140001}},  {Mall::INGOTS, Mall::FASHION, {140003}},
        {Mall::INGOTS, Mall::STRENGTHENING, {10142}}, {Mall::INGOTS, Mall::OTHERS, {10001}},
        {Mall::BOUND_INGOTS, Mall::FASHION, {10075}}, {Mall::DISCOUNT, Mall::FASHION, {10075, 10415}},
    };
    for (const auto &one : cases) {
        std::vector<int> types;
        for (const ShopGoods &listed : mall.getItemList(one.tab, one.category)) types.push_back(listed.type_id);
        EXPECT_EQ(types, one.types) << "tab " << one.tab << ", category " << one.category;
    }
    ASSERT_TRUE(mall.variant({140003, 1}));
    // The list shows 140003 alone, and its variant 1 leads to the goods at pos 3, which are
    // 140002.
    EXPECT_EQ(mall.variant({140003, 1})->pos, 3);
    EXPECT_FALSE(mall.variant({140003, 2}));  // only among the featured goods
}

TEST(ShopTexts, ReadAsPlayersExpect) {
    auto timeToReset = [](const engine::LocalTime &now) {
        return LimitBuyPanel::timeText(LimitBuyPanel::secondsToReset(now));
    };
    // The reset is at noon: 65 seconds are left, written without leading zeros.
    EXPECT_EQ(timeToReset({.hour = 11, .minute = 58, .second = 55}), "0:1:5");
    // At noon exactly the next reset is a whole day away, not zero seconds.
    EXPECT_EQ(timeToReset({.hour = 12}), "24:0:0");
    EXPECT_EQ(LimitBuyPanel::goldText(50000), "5万金币");
    // A single prize needs no number. 15000 is still written out, while 200000 is shortened to
    // 20万.
    for (auto [count, text] : {std::pair{1, ""}, {10000, "x10000"}, {15000, "x15000"}, {200000, "x20万"}})
        EXPECT_EQ(DialPanel::countText(count), text);

    // Entries of one type are added up, and "x", which has no number, is dropped. 50 + 2147483647
    // would overflow and stays at INT32_MAX; 3 + 4 gives 7.
    const std::vector<Gift> won = QbgPanel::readPrizes("10415=50,x,10172=3,10415=2147483647,10172=4");
    ASSERT_EQ(won.size(), 2u);
    EXPECT_EQ(won[0].num, INT32_MAX);
    EXPECT_EQ(won[1].num, 7);
}

// The member game is built before the constructor's body runs, so play can already use it there.
struct Shopping : testing::Test {
    Shopping() { play("enter 40 100"); }
    // The login controller outlives the test, so it is reset here; otherwise the changed channel
    // and payment setting would reach the next test.
    ~Shopping() override { LoginController::getInstance() = {}; }

    void play(const std::string &text) { ASSERT_EQ(game.playText(text), ""); }

    GameTour game{{.engine = {.width = 96, .height = 64, .resources = {"res"}}}};
};

TEST_F(Shopping, AnotherServerTakesNoPayments) {
    LoginController::getInstance().channel_congzi_ = 1;
    LoginController::getInstance().trial_payments_ = false;
    play(R"(open BOTTOM_PAY_INFO
            tap Button_Pay10
            until text:此版本不支持支付
            expect unsent cReqServerScript TrialPay_1000)");
}

TEST_F(Shopping, AnUpgradeInThePointsMallNamesItsPiece) {
    const data::PointsMall mall{.goods = {{"虎头战刀", 5, "全职业", "精钢长刀"}}};
    auto window = std::make_shared<XunBaoMallPanel>(nullptr, mall);
    // The window is put up by hand, without the panel's usual opening, and therefore also taken
    // down by hand at the end.
    ui::showPopup(ui::hudOrScene(), window);
    // The first tap finds no 精钢长刀 in the bag and names it. After two strengthened pieces are
    // placed, the second tap has to be confirmed before the request goes out.
    play(R"(server alert 100060 99 1,5,玄武
            tap Button_buy
            until text:背包中至少需要一件精钢长刀才能进行升级.
            server place 30 20004 1 3
            server place 31 20004 1 7
            tap Button_buy
            wait 0.3
            tap Button_Confirm
            expect sent cReqGiftHandle onExchangeXunBao_10031)");
    window->remove();
}

TEST_F(Shopping, TheDialRestsOnThePrizeThatTheServerSent) {
    // The second box is opened before the first spin has had time to end, so the pointer must rest
    // on cell 8 and not on 3.
    play(R"(open DIAL_PANEL 10768
            server script s2c_open_box 1 3
            server script s2c_open_boxes_end
            server script s2c_open_box 1 8
            server script s2c_open_boxes_end
            wait 4.2)");
    const engine::Node &pointer = *engine::Tour::find("ImageView_pointer");
    const engine::Vec2 cell = engine::Tour::find("ImageView_icon8")->position();
    // atan2 gets x before y, which measures the angle from the upward axis towards the right: a
    // cell at (1, 1) lies at 45 degrees. fmod removes the full turns of the spin.
    EXPECT_NEAR(std::fmod(pointer.rotation(), 360), std::atan2(cell.x, cell.y) * 180 / M_PI, 1);
}

TEST_F(Shopping, TheDialStopsWhenTheServerHasOpenedNothing) {
    // The deaf server leaves the tap unanswered, so the dial is still turning when the angle is
    // read.
    play(R"(server item 青铜宝箱 1
            server item 青铜钥匙 1
            open DIAL_PANEL 10771
            server deaf
            tap Button_open_one
            wait 0.1)");
    const engine::Node &pointer = *engine::Tour::find("ImageView_pointer");
    const float turning = pointer.rotation();
    play("server script s2c_open_boxes_end\nwait 0.2");
    const float resting = pointer.rotation();
    play("wait 0.1");
    // The dial moved on after the first reading, so it really was turning; the equal angles in the
    // next line show that it has stopped since.
    EXPECT_NE(resting, turning);
    EXPECT_EQ(resting, pointer.rotation());
}

TEST_F(Shopping, TheTigersWheelRestsOnThePrizeAlsoAfterAnInterruptedSpin) {
    // The second result arrives 1.3 seconds into the first spin and must replace it, so the
    // highlight ends on item 4 and not on item 2.
    play(R"(open TIGER
            server script s2c_tiger_allkill 2 10037
            wait 1.3
            server script s2c_tiger_allkill 4 10148
            wait 7)");
    EXPECT_EQ(engine::Tour::find("ImageView_highlight")->position(), engine::Tour::find("ImageView_item4")->position());
}

TEST_F(Shopping, TigerHitsCountOnlyOnTheDaysOfTheEvent) {
    play("date 2016-04-19 12:01\nwait 1.1\nserver topup 3000");
    EXPECT_EQ(resmng::getTigerNum(), 2);
    // The same payment one day later gives no hits, and the two of the day before no longer count
    // either.
    play("date 2016-04-20 12:01\nwait 1.1\nserver topup 3000");
    EXPECT_EQ(resmng::getTigerNum(), 0);
}

TEST_F(Shopping, ATokenPaysOnlyForOneDrawAndTwentyTimesADay) {
    play("server money 0 -4000\nserver item 装备寻宝令 1");
    // With the token a single draw passes, but it doesn't cover five, which are refused for lack
    // of ingots.
    EXPECT_EQ(TreasureHuntPanel::checkCondition(2, 1, false), "");
    EXPECT_EQ(TreasureHuntPanel::checkCondition(2, 5, true), "元宝不足1000,无法抽取");
    // Reports 20 tokens used today. The single draw that passed above is now refused, while the
    // same draw with true as its last argument still passes.
    play("server script s2c_getXBLInfo 20 0");
    EXPECT_EQ(TreasureHuntPanel::checkCondition(2, 1, false), "已超过每日使用装备寻宝令上限");
    EXPECT_EQ(TreasureHuntPanel::checkCondition(2, 1, true), "");
}

TEST_F(Shopping, AShorterLotteryListLeavesTheRestAndATruncatedOneNothing) {
    // The second list has one entry and overwrites just the first, so 10416 stays in its place.
    // The third announces far more entries than it carries and must change nothing, not even the
    // first.
    play(R"(server send cNotifyLotteryList 2 10415 1 10416 2
            server send cNotifyLotteryList 1 10172 3
            server send cNotifyLotteryList 2000000000 10001 1
            expect error "is cut off")");
    const std::vector<Gift> &list = stateOf<TreasureHuntState>().lottery_list_;
    ASSERT_EQ(list.size(), 2u);
    EXPECT_EQ(list[0].type_id, 10172);
    EXPECT_EQ(list[1].type_id, 10416);
}

}  // namespace
