// The buttons, bars and red dots of the main screen.
#include <gtest/gtest.h>

#include "app/InTheWorld.h"
#include "app/game/data/Guides.h"
#include "app/game/main/TopBar.h"
#include "app/resmng/Guide.h"
#include "app/resmng/PanelKeys.h"
#include "app/ui/Badge.h"
#include "app/ui/FeaturePanel.h"
#include "app/ui/RedDots.h"
#include "engine/ui/Button.h"
#include "engine/ui/ProgressBar.h"
#include "native/net/Protocol.h"

using namespace entrance;
using namespace resmng;
using engine::Tour;

namespace {

// Gives "" both when nothing of that name is found and when what is found is no Button, since the
// cast yields null either way. An expected "" therefore also holds for a button that is not there.
std::string pictureOf(const char *button) {
    auto *widget = dynamic_cast<engine::Button *>(Tour::find(button));
    return widget ? widget->normal() : "";
}

// Asks by panel key and not by widget name, so it follows whichever button the main screen has for
// that key at the moment.
bool dotted(InTheWorld &game, PanelKey key) {
    return ui::hasBadge(game.hud().buttonOf(key));
}

}  // namespace

TEST(Hud, EveryButtonOpensItsPanel) {
    InTheWorld game;
    struct {
        const char *button;
        PanelKey key;
        // How the panel is closed again: true by a second tap on its own button, false by calling
        // close() on the panel.
        bool toggles;
    } cases[]{
        {"Button_callsys", MAIN_BUTTON_INFO, false},  {"Button_vip", VIP_INFO, false},
        {"Button_bufflist", BUFF_INFO, true},         {"Button_recharge", BOTTOM_PAY_INFO, false},
        {"Button_chong", FIRST_CHARGE_INFO, false},   {"Button_jiang", GIFT_INFO_BTN, true},
        {"Button_xinqu", ACTIVITY_ALL_BUTTON, true},  {"Button_tiaozhan", SYS_BTN_CLG, true},
        {"Button_shenqi", SHENQITIANBING, true},      {"Button_liveness", VITALILY, false},
        {"Panel_field", MINI_MAP_INFO, false},        {"Button_itemmall", MALL_INFO, false},
        {"Button_bag", BOTTOM_BAG_INFO, false},       {"Button_seting", BOTTOM_SETTING_INFO, false},
        {"Button_showchat", BOTTOM_CHAT_INFO, false}, {"Button_near", BOTTOM_AROUND_INFO, false},
    };
    // All rows share one world, so each has to leave its panel closed before the next button is
    // tapped.
    for (const auto &one : cases) {
        EXPECT_EQ(Tour::tap(one.button), "") << one.button;
        FeaturePanel *panel = game.hud().getLayerTbl(one.key);
        // The panel is used just below, so a missing one has to end the test here and not merely
        // be noted.
        ASSERT_TRUE(panel) << one.button;
        game.stage.advance(0.5);
        one.toggles ? game.hud().buttonOf(one.key)->tap() : panel->close();
        // Checked before any time passes: the entry goes with the closing itself, not at the end
        // of a fade. The half second afterwards is for what is still moving on the screen.
        EXPECT_FALSE(game.hud().getLayerTbl(one.key)) << one.button;
        game.stage.advance(0.5);
    }
}

TEST(Hud, APanelThatFadesTakesNoSecondTap) {
    InTheWorld game;
    // The panel does not take itself out of the main screen's table. This callback does it, and
    // the last expectation of the test depends on it.
    auto panel = std::make_shared<FeaturePanel>([&] { game.hud().removeLayerTbl(MALL_INFO); },
                                                "interface/UI_FriendBoard", "Button_closefriend");
    int bought = 0;
    // The handler is kept by the panel's own view, so it captures a plain pointer. A shared one
    // would make the panel own itself and never be freed.
    panel->view().onTap("Button_closefriend", [&bought, panel = panel.get()] { ++bought, panel->close(); });
    panel->setPosition(480, 320);
    EXPECT_TRUE(game.hud().addLayerTbl(MALL_INFO, panel));
    game.stage.advance(0.5);
    // The place is read before the first tap, because both taps must hit the same spot whether or
    // not the button can still be found after the first.
    engine::Vec2 button = game.placeOf("Button_closefriend");
    // No time passes between the two taps, so the second one arrives while the panel is only
    // beginning to go. It must not count as another purchase.
    for (int i = 0; i < 2; ++i) game.stage.tap(button);
    EXPECT_EQ(bought, 1);
    EXPECT_FALSE(game.hud().getLayerTbl(MALL_INFO));
}

TEST(Hud, APanelIsRefreshedOnceAFrame) {
    struct Counter : FeaturePanel {
        using FeaturePanel::FeaturePanel;
        void refresh() override { ++refreshed; }
        int refreshed = 0;
    };
    InTheWorld game;
    auto panel = std::make_shared<Counter>(nullptr);
    EXPECT_TRUE(game.hud().addLayerTbl(BOTTOM_BAG_INFO, panel));
    // Three requests within a frame end in one refresh when the stage steps. The second round
    // shows that a request counts again once the earlier one is served: the counter reads 1 after
    // the first frame and 2 after the second.
    for (int frame = 1; frame <= 2; ++frame) {
        for (int i = 0; i < 3; ++i) game.hud().refreshPanel(BOTTOM_BAG_INFO);
        game.stage.step();
        EXPECT_EQ(panel->refreshed, frame);
    }
}

TEST(Hud, TheServerDecidesWhomOneMayAttack) {
    InTheWorld game;
    // Starts from mode 102, so that the later change to 101 can be seen in the picture.
    game.receive(Packet::make(NetProtocol::cResChangeAttackMode, 102));
    Tour::tap("Button_attmode");
    game.stage.advance(0.3);
    EXPECT_EQ(Tour::tap("Button_listpeace"), "");
    EXPECT_EQ(game.sent(), Game::Lines{"cReqChangeAttackMode 101"});
    EXPECT_FALSE(Tour::find("Button_listpeace"));
    // The tap has only sent a request. The picture stays that of mode 102 until the answer with
    // 101 arrives, so a refusal would leave nothing to undo.
    EXPECT_EQ(pictureOf("Button_attmode"), "#state_group.png");
    game.receive(Packet::make(NetProtocol::cResChangeAttackMode, 101));
    EXPECT_EQ(pictureOf("Button_attmode"), "#state_peace.png");

    // The list also has to go when another panel opens, without a choice being made.
    Tour::tap("Button_attmode");
    game.hud().openPanel(BOTTOM_BAG_INFO);
    EXPECT_FALSE(Tour::find("Button_listpeace"));
}

TEST(Hud, BarsWithoutAMaximumAreEmpty) {
    InTheWorld game;
    // With a maximum of 0 the share cannot be found by dividing, so both bars must settle on 0
    // percent.
    game.role().mMaxHp = 0, game.role().mExperienceNext = 0;
    game.hud().updateHPMPInfo();
    game.hud().updateExpInfo();
    for (const char *bar : {"LoadingBar_hpbar", "LoadingBar_expbar"})
        EXPECT_EQ(dynamic_cast<engine::ProgressBar *>(Tour::find(bar))->percent(), 0) << bar;
}

TEST(Hud, TheFirstTapOnTheGroundOnlyWarnsWhileTheCharacterWalksByItself) {
    InTheWorld game;
    GameRole &role = game.role();
    const engine::Vec2 ground{480, 400};
    // Waits, taps the ground and gives the toast a tenth of a second to appear. That tenth adds to
    // the time before the next tap.
    auto tapAfter = [&](double seconds) {
        game.stage.advance(seconds);
        game.stage.tap(ground);
        game.stage.advance(0.1);
        return game.toasts();
    };
    const std::string warning = "再次点击场景退出自动寻路";
    game.stage.advance(10);  // the reminder of the download has passed
    role.startAutoMoveTo(60, 60);
    EXPECT_EQ(tapAfter(0), warning);
    EXPECT_TRUE(role.m_bAutoMove);
    // This tap comes 4.1 seconds after the first, warns anew and starts the wait again. The next
    // one follows 1.6 seconds later, which is soon enough to stop the walk, and by then the
    // warning has left the screen.
    EXPECT_EQ(tapAfter(4), warning);  // too late for a second one
    EXPECT_EQ(tapAfter(1.5), "");
    EXPECT_FALSE(role.m_bAutoMove);
}

TEST(Hud, SomeMapsLetNobodyReviveOnTheSpot) {
    InTheWorld game;
    // The names v04 and v041 differ by one character and in their answer, so comparing only the
    // beginning of a name would fail. One world enters all four maps, which makes the flag change
    // in both directions.
    for (auto [map, may] : {std::pair{"v103", true}, {"v04", false}, {"v041", true}, {"slzt_12", false}}) {
        game.receive(mapEnter(map));
        EXPECT_EQ(game.hud().is_auto_relive, may) << map;
    }
}

TEST(Hud, TheTopBarIsThereWhileNoReasonHolds) {
    InTheWorld game;
    // Lets the movement end before reading the place. The button stands for the whole bar.
    auto slide = [&] { return game.stage.advance(0.3), game.placeOf("Button_liveness").x; };
    float place = slide();
    TopBar &bar = *game.hud().topBar;
    // Two reasons overlap here: the target sends the bar away, then the fold does too. Dropping
    // the first must not bring the bar back while the second holds, so it returns only after the
    // second tap on the fold button.
    bar.setAway(TopBar::Target, true);
    Tour::tap("Button_68474");  // folds what is away already
    bar.setAway(TopBar::Target, false);
    EXPECT_GT(slide(), place + 600);
    Tour::tap("Button_68474");
    EXPECT_EQ(slide(), place);
}

TEST(Hud, TheFoldedBarsDotsShowOnTheFoldButton) {
    InTheWorld game;
    // While the bar is out, its own button shows the dot and the fold button stays clear. Folding
    // hands the dot over, and a count that falls to 0 while folded clears it at once.
    game.hud().updateNtips(1, GIFT_INFO_BTN);
    EXPECT_FALSE(dotted(game, MINI_MAP_ZOOM));
    Tour::tap("Button_68474");
    EXPECT_TRUE(dotted(game, MINI_MAP_ZOOM));
    game.hud().updateNtips(0, GIFT_INFO_BTN);
    EXPECT_FALSE(dotted(game, MINI_MAP_ZOOM));
}

TEST(Hud, EventsOfTheActivityListShowOnItsButton) {
    InTheWorld game;
    // Sets a dot by hand that nothing in the data supports. The update for one event of the list
    // must count again for the list's button too, and so remove it.
    game.hud().updateNtips(1, ACTIVITY_ALL_BUTTON);
    updateNtips(SPRINT_ACTIVITY_INFO);  // nothing is left there
    EXPECT_FALSE(dotted(game, ACTIVITY_ALL_BUTTON));
}

TEST(Hud, AGuideGoesOnWithAnyTouch) {
    InTheWorld game;
    int steps = 0;
    // The callback removes itself during its second call. Touches after that find none, so the
    // count stays at 2.
    game.hud().guide_call_back = [&] {
        if (++steps == 2) game.hud().guide_call_back = nullptr;
    };
    Tour::tap("Button_bag");
    // The guide's touch does not swallow the tap: the bag opens all the same.
    EXPECT_TRUE(game.hud().getLayerTbl(BOTTOM_BAG_INFO));
    for (int i = 0; i < 2; ++i) game.stage.tap({480, 500});
    EXPECT_EQ(steps, 2);
}

TEST(Hud, TheChargeButtonOffersWhatIsLeft) {
    struct {
        const char *what;
        int taken, ever;
        std::array<int, 2> daily;
        const char *picture;
        bool dot;
    } cases[]{
        {"nothing topped up", 0, 0, {0, 1}, "#sys2btn_shouchong1.png", false},
        {"the first gift waits", 0, 1, {0, 1}, "#sys2btn_shouchong1.png", true},
        {"taken, the day is unknown", 1, 1, {0, 1}, "", false},
        {"today's reward waits", 1, 1, {1, 0}, "#sys2btn_richong1.png", true},
        {"today's is still to earn", 1, 1, {0, 0}, "#sys2btn_richong1.png", false},
    };
    InTheWorld game;
    for (const auto &one : cases) {
        // Each row sets all the values the button depends on, so nothing is left over from the row
        // before.
        game.role().mVFirstCharge = one.taken, game.role().mVCoinAccu = one.ever;
        game.info().daily_reward_info = one.daily;
        game.hud().updateFirstCharge();
        EXPECT_EQ(pictureOf("Button_chong"), one.picture) << one.what;
        // The same button answers to one of two keys. Once the first gift is taken its dot is kept
        // under the daily key, otherwise under the first charge.
        EXPECT_EQ(dotted(game, one.taken ? DAILY_FIRST_CHARGE : FIRST_CHARGE_INFO), one.dot) << one.what;
    }
}

TEST(TextGuide, CountsAsSeenAfterItsLastPage) {
    InTheWorld game;
    const data::Guide &guide = *data::prop_guide.find(BOTTOM_SMELTER_INFO);
    // Steps count from 1 here, while guide.steps counts from 0: step 1 is steps[0].
    GuideInfo info{BOTTOM_SMELTER_INFO, 1};
    showGuide(info.panel, info.step);
    // The first page is already open, so the loop turns one page fewer than there are. With three
    // pages it runs twice and stops on the last, where the guide must still count as unseen.
    for (size_t page = 1; page < guide.steps[0].size(); ++page) {
        game.stage.tap({480, 320});
        game.stage.tap({480, 320});  // too early
        game.stage.advance(0.4);
    }
    EXPECT_FALSE(checkGuideIsPlay(info));
    EXPECT_TRUE(Tour::find("NewUserGuidePanel"));
    game.stage.tap({480, 320});
    EXPECT_TRUE(checkGuideIsPlay(info));
    EXPECT_FALSE(Tour::find("NewUserGuidePanel"));
}

TEST(RedDots, CountWhatWaits) {
    struct {
        PanelKey key;
        void (*change)(UserDataInfo &info);
        int count;
    } cases[]{
        {BOTTOM_GUILD_INFO,
         [](UserDataInfo &info) {
             info.guild_apply_list = {"李白", "杜甫"};
         },
         2},
        {BOTTOM_FRIEND_INFO, [](UserDataInfo &info) { info.new_enemy_list = {"李白"}; }, 1},
        // progress, target, claimed: reached, claimed, not yet
        {ACHIEVE_INFO,
         [](UserDataInfo &info) {
             info.achieve_data = {{1, {5, 5, 0}}, {2, {5, 5, 1}}, {3, {4, 5, 0}}};
         },
         1},
        {WING_EQUIP_INFO, [](UserDataInfo &info) { info.is_can_get_guangyi = 1; }, 1},
        {VIP_INFO,
         [](UserDataInfo &info) {
             info.vip_reward_getinfo = {2, 1, 1, 0};
         },
         2},
        {VIP_INFO, [](UserDataInfo &info) { info.current_card_type = 1; }, 4},  // and the card's two
        {BOTTOM_RANK_INFO, [](UserDataInfo &info) { info.setRankLikeStatus(1); }, 0},
        {BOTTOM_RANK_INFO, [](UserDataInfo &info) { info.getMainRole().mLevel = 30; }, 1},
        {BOTTOM_RANK_INFO, [](UserDataInfo &info) { info.isEnterRank = 1; }, 0},
        {MILESTONES_INFO, [](UserDataInfo &) {}, 0},
    };
    InTheWorld game;
    // The changes add up in one world, so the order of the rows matters. The second VIP row gives
    // 4 because the 2 of the first still wait, and level 30 gives 1 only on top of the status set
    // a row earlier.
    for (const auto &one : cases) {
        one.change(game.info());
        EXPECT_EQ(countNtips(one.key), one.count) << one.key;
    }
    game.hud().ReloadAllNtips();
    EXPECT_TRUE(dotted(game, MAIN_BUTTON_INFO));  // stands for all in its menu
    EXPECT_TRUE(dotted(game, VIP_INFO));
}

TEST(RewardTip, TheMostUrgentOneShows) {
    InTheWorld game;
    UserDataInfo &info = game.info();
    // The check runs first and sets the button, then its picture is read.
    auto tip = [&] { return game.hud().checkYuanShenAndShenLiTips(), pictureOf("Button_tip"); };
    game.role().mLevel = 1;
    EXPECT_EQ(tip(), "");
    // From here on nothing is taken back. Each step adds a reason to those that already hold, so
    // every new picture shows that its reason goes before the earlier ones.
    game.role().mLevel = 160, info.shen_li_power_num = 1 << 30;
    EXPECT_EQ(tip(), "#godlvup.png");
    info.yuan_shen_soulnum = 1 << 30, game.role().mGameMoney = 1 << 30, game.role().mGameMoneyBind = 1 << 30;
    EXPECT_EQ(tip(), "#soullvup.png");
    info.yuan_shen_level = info.yuan_shen_reward_times = info.is_have_yuan_shen_reward = 1;
    EXPECT_EQ(tip(), "#getreward.png");
    info.isGetRankPrize = "1";
    EXPECT_EQ(tip(), "#prize01.png");
    EXPECT_EQ(Tour::tap("Button_tip"), "");
    EXPECT_TRUE(game.hud().getLayerTbl(WORLD_BOSS_GETREWARD_INFO));
}
