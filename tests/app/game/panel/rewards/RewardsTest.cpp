/*
 * Checks the rules for rewards, partly as plain functions on made-up records and partly in a
 * running game. The game tests share Collector, which enters at a given level; they then write
 * into role() and info() directly or send messages, and call settle before they read what the
 * server changed. The last three tests drive the windows themselves with lines of a tour.
 */
#include <gtest/gtest.h>

#include "app/BuildConfig.h"
#include "app/game/data/Achievements.h"
#include "app/game/model/UserDataInfo.h"
#include "app/game/panel/rewards/GiftPanel.h"
#include "app/game/panel/rewards/OfflineTraining.h"
#include "app/game/panel/rewards/RewardCounters.h"
#include "app/game/panel/rewards/SignInRules.h"
#include "app/game/protocol/NetSend.h"
#include "app/resmng/PanelKeys.h"
#include "app/ui/Panels.h"
#include "engine/core/Device.h"
#include "engine/core/Engine.h"
#include "engine/ui/ListView.h"
#include "native/bridge/Bridges.h"
#include "native/net/Protocol.h"
#include "native/role/GameRole.h"
#include "tour/GameTour.h"

namespace {

struct Collector : GameTour {
    explicit Collector(int level = 50) : GameTour({.engine = {.resources = {"res"}}}) {
        play("enter " + std::to_string(level));
    }
    void play(const std::string &lines) { ASSERT_EQ(playText(lines), ""); }
    // Gives the server time to answer and then checks that it has reported no trouble. Without it
    // a test would compare values from before the answer.
    void settle() { play("wait 0.1\nserver fine"); }
};

TEST(Rewards, PointsUnlockTitlesByBands) {
    // Each band is tried at its edges: 999 is still level 0 and 1000 is level 1. Points below zero
    // or above 10'000'000 belong to no band and give 0.
    for (auto [points, level] : {std::pair{-1, 0},
                                 {999, 0},
                                 {1000, 1},
                                 {2499, 1},
                                 {2500, 2},
                                 {199'999, 9},
                                 {200'000, 10},
                                 {10'000'000, 10},
                                 {10'000'001, 0}})
        EXPECT_EQ(data::achievementLevel(points), level) << points;
}

TEST(Rewards, TheSignInRecordTellsEachDaysStatus) {
    MonthSign month{.signedDays = {1, 1, 0, 0, 1}, .signDay = 4, .today = 10, .makeUpDay = 6, .makeUpCount = 5};
    using enum DayStatus;
    for (auto [day, status] :
         {std::pair{-1, Locked}, {3, Signed}, {4, SignNow}, {5, Signed}, {6, MakeUp}, {7, Locked}, {11, Locked}})
        EXPECT_EQ(dayStatus(month, day), status) << day;
    // One less than the signDay of 4, so it counts from zero; an empty record gives -1, for no day
    // at all.
    EXPECT_EQ(dayToSign(month), 3);
    EXPECT_EQ(makeUpQuestion(month), "是否花费250绑定元宝进行补签?");
    EXPECT_EQ(dayToSign({}), -1);
    EXPECT_EQ(daysInMonth({}), 30);
}

TEST(Rewards, TheButtonCountsWhatTheLevelAllows) {
    Collector game(3);
    // The number at level 3 is the base, and the checks below count what each change adds to it.
    const int gifts = resmng::getRewardNumber();
    EXPECT_FALSE(resmng::getSignNum().badged);
    role().mLevel = 4;
    EXPECT_EQ(resmng::getRewardNumber(), gifts + 1);
    role().mLevel = 40;
    // Together with level 40 this adds two more to the one that level 4 brought.
    info().total_login_reward_ = SevenLogins{{1}, 3};
    EXPECT_EQ(resmng::getRewardNumber(), gifts + 3);
    // 59 is too little for the offline experience to be shown.
    info().reward_id_list_[10211] = {"59"};
    EXPECT_FALSE(resmng::getOfflineExpNum().shown);

    info().reward_id_list_ = {{8, {}}, {9, {}}, {108, {"0"}}, {109, {"1800"}}, {10211, {"59"}}};
    EXPECT_EQ(resmng::getRewardNumberBak(), 3);  // 8, 109 and Wi-Fi
}

TEST(Rewards, TheServerPaysNothingThatIsNotDue) {
    Collector game;
    // Bound coins and the number of entries among the items; equal tuples before and after mean
    // that nothing was paid.
    const auto possessions = [] { return std::tuple(role().mVCoinBind, role().getNetItemMap().size()); };
    // This reward is claimed once and settled before the possessions are noted, so the same claim
    // in the list below is a repeated one.
    NetSend::to_server(scriptmsg::c2s_get_achieve_reward, 5, 1401);
    game.settle();
    const auto before = possessions();

    for (auto [list, id] : {std::pair{5, 1401}, {5, 1409}, {1, 1402}, {0, 0}})
        NetSend::to_server(scriptmsg::c2s_get_achieve_reward, list, id);
    for (const char *word : {"monthSign_2", "monthSign_-1", "cxzx10_s", "cxzx120_s"}) NetSend::getGiftReward(word);
    NetSend::to_server(scriptmsg::c2s_pinglun_prize);
    game.settle();
    EXPECT_EQ(possessions(), before);
}

TEST(Rewards, KillsMoveAchievementsAndATitleGivesItsBonus) {
    Collector game;
    game.play("server did killed 99 野猪\nserver did killed 1 白虎王");
    // The 99 boars and the one 白虎王 add up to 100 here, while 1852 counts the 白虎王 alone.
    EXPECT_EQ(info().achieve_data[1801], (std::array{100, 100, 0}));
    EXPECT_EQ(info().achieve_data[1852], (std::array{1, 1, 0}));
    // Read before the claim, as the title raises the attack itself.
    const int attack = role().mMaxDC;
    NetSend::to_server(scriptmsg::c2s_get_achieve_reward, 5, 1404);
    game.settle();
    EXPECT_EQ(role().mMaxDC, attack + 10);
}

TEST(Rewards, AReviewIsPaidAfterTheWayToTheStore) {
    Collector game;
    // A copy, because the configuration is shared by the whole process and has to be put back at
    // the end.
    const Edition edition = BuildConfig::get().edition;
    std::string opened;
    engine::Engine::get().device().platform = engine::Platform::Ios;
    BuildConfig::get().edition.storePage = "store page";
    // The callback holds a reference to the local opened, so it is cleared before the test
    // returns.
    bridges().openStorePage = [&opened](const std::string &page) { opened = page; };

    // The same button is tapped twice: first it leads to the store, and once it reads 领取奖励 it
    // claims the reward and closes the window.
    game.play(
        "tap Button_jiang\nwait 0.5\ntap Button_9\nwait 0.5\nexpect Label_1207587 = 前往评论\n"
        "tap Button_1207574\nuntil text:领取奖励\ntap Button_1207574\nwait 0.5\nexpect closed PINGLUN");
    EXPECT_EQ(opened, "store page");
    EXPECT_FALSE(resmng::getPingLunNum().shown);
    bridges().openStorePage = nullptr;
    BuildConfig::get().edition = edition;
}

TEST(Rewards, TheGiftCountdownOutlastsAMapAndOpensItsRow) {
    Collector game;
    // About 2.6 of the 5 seconds pass before the window opens, with a change of map in between;
    // the wait of 5 below covers the rest.
    game.play("server send cNotifyCountDown 5 礼包\nwait 2.1\nserver go v105\nwait 0.5\nopen GIFT_INFO");
    info().count_down_msg_ = "3";  // a reward's id as a text, which the console would send as a number
    findPanel<GiftPanel>()->genOnlineGiftItem();
    game.play("wait 5");
    EXPECT_EQ(info().count_down_delay_, 0);
    auto *list = findPanel<GiftPanel>()->view().get<engine::ListView>("ListView_RewardList");
    // The new gift is in the last row. It gets a name of its own so that the tour can address its
    // button, and the list is scrolled down to bring it into view.
    list->row(list->count() - 1)->setName("newest");
    list->scrollToBottom();
    game.play("wait 0.1\ntap newest/Button_GetReward\nexpect sent cCountDownFinish 1");
    // Claiming moves the delay from 0 to -10, so a finished countdown can be told from one already
    // claimed.
    EXPECT_EQ(info().count_down_delay_, -10);
}

TEST(Rewards, OfflineTrainingShowsItsConditionsAndClaims) {
    Collector game;
    // The first number of the first alert is a time in minutes: 90 appears as 01:30:00. The 1000
    // in the second is the experience shown by Label_Exp.
    game.play(
        "server alert 100095 99 \"90,30,3,2,9\"\nserver alert 100013 99 \"10211,1,125,0,1000,5,6\"\nopen GIFT_INFO");
    showOffLineDetail(*findPanel<GiftPanel>());
    game.play(
        "wait 0.2\nexpect Label_gained = 01:30:00\nexpect Panel_condition1/ImageView_flag\n"
        "expect Panel_condition2/Label_count = 2/10\nshot conditions\ntap Button_close");
    showGetOffLineView(*findPanel<GiftPanel>());
    // With the server deaf no answer can close the window, so the tap itself has to.
    game.play(
        "server deaf\nwait 0.2\nexpect Label_Exp = 1000\nshot ways\ntap Button_GetExpx2\n"
        "expect sent cReqGiftHandle getExpOffLine_2\nexpect gone Label_Exp");
}

}  // namespace
