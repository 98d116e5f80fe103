// When events are open, and what their rows and dots make of the server's texts.
#include <gtest/gtest.h>

#include "app/InTheWorld.h"
#include "app/game/data/Activities.h"
#include "app/game/login/LoginController.h"
#include "app/game/model/OpenTimes.h"
#include "app/game/panel/events/EventDots.h"
#include "app/game/panel/events/InviteCode.h"
#include "app/game/panel/events/MergeServerActivity.h"
#include "app/game/panel/events/NewServerRules.h"
#include "app/game/panel/events/Showcases.h"
#include "app/game/panel/events/SprintRules.h"
#include "app/resmng/PanelKeys.h"
#include "app/ui/Panels.h"
#include "app/ui/RedDots.h"
#include "engine/core/Clock.h"
#include "native/net/Protocol.h"
#include "native/world/GameData.h"
#include "native/world/GhostManager.h"
#include "tour/GameTour.h"

using namespace AlertDataCode;

namespace {

// One figure a row: 0 not met, 1 claimable, 2 claimed.
std::string statesOf(const RewardTiers &tiers) {
    std::string states;
    for (const RewardTier &tier : tiers) states += std::to_string(int(tier.state));
    return states;
}

// Delivers an alert the way the server would, so the parsing of the text is tested along with the
// rules that use it.
void push(InTheWorld &game, int code, const std::string &text) {
    game.receive(entrance::alert(code, ALERT_DATA_SUBTYPE, text.c_str()));
}

}  // namespace

TEST(OpenTimes, OnlyTheLastOpeningWhoseHourHasBegunCounts) {
    using Starts = std::vector<std::array<int, 2>>;
    // The first second is still closed and the last one open: 22:00 for 10 minutes is open from
    // 22:00:01 to 22:09:59. A duration of 0 means the rest of the hour, so 12:30 lasts until
    // 12:59:59. An opening may run into the next hour, as 9:50 with 20 minutes does at 10:09, but
    // not past midnight: 23:00 with 90 minutes is closed at 0:10.
    struct {
        Starts starts;
        int minutes, hour, minute, second;
        bool open;
    } cases[]{
        {{{22, 0}}, 10, 22, 0, 0, false},
        {{{22, 0}}, 10, 22, 0, 1, true},
        {{{22, 0}}, 10, 22, 9, 59, true},
        {{{22, 0}}, 10, 22, 10, 0, false},
        {{{12, 30}}, 0, 12, 30, 0, false},
        {{{12, 30}}, 0, 12, 59, 59, true},
        {{{12, 30}}, 0, 13, 0, 0, false},
        {{{9, 50}}, 20, 10, 9, 0, true},
        {{{23, 0}}, 90, 23, 59, 59, true},
        {{{23, 0}}, 90, 0, 10, 0, false},
        {{{12, 0}, {13, 20}}, 90, 13, 10, 0, false},
        {{{12, 0}, {13, 20}}, 90, 14, 49, 0, true},
    };
    // The last two cases have two openings. At 13:10 the one from 12:00 would run until 13:30, but
    // hour 13 already belongs to the 13:20 opening, which has not begun, so the event is closed.
    // From 13:20 the 90 minutes reach to 14:50, so 14:49 is open.
    data::Activity activity;
    activity.open_week_day = {1};
    activity.server_start_day = 1;
    for (const auto &one : cases) {
        activity.opentime = one.starts;
        activity.contime = one.minutes;
        engine::LocalTime now{.hour = one.hour, .minute = one.minute, .second = one.second, .weekday = 1};
        EXPECT_EQ(activity.isOpen(now, 1), one.open) << one.hour << ":" << one.minute << ":" << one.second;
        // Day 0 lies before server_start_day and weekday 2 is not in the list; either is enough to
        // keep the event closed at an hour that would suit.
        EXPECT_FALSE(activity.isOpen(now, 0));
        now.weekday = 2;
        EXPECT_FALSE(activity.isOpen(now, 1));
    }
}

TEST(OpenTimes, TheNextOpeningMayBeDaysAway) {
    data::Activity activity;
    activity.open_week_day = {3, 6};
    activity.server_start_day = 2;
    activity.opentime = {{10, 0}, {20, 0}};
    const engine::LocalTime tuesday{.hour = 21, .weekday = 2};
    // From Tuesday 21:00 to Wednesday 10:00 are 13 hours, plus the one second by which an opening
    // starts late; 600 is 10:00 in minutes. On server day 1, Wednesday is day 2 and just late
    // enough. On server day 0 it is only day 1, so the answer moves three days on to Saturday.
    const struct { int serverDay, hours, start; } cases[]{{5, 13, 600}, {1, 13, 600}, {0, 13 + 3 * 24, 600}};
    for (const auto &one : cases) {
        EXPECT_EQ(activity.nextOpening(tuesday, one.serverDay).seconds, one.hours * 3600 + 1);
        EXPECT_EQ(activity.nextOpening(tuesday, one.serverDay).start, one.start);
    }
    // On Wednesday at 10:30 the 10:00 opening has begun, so the next one is at 20:00, minute 1200
    // of the same day.
    EXPECT_EQ(activity.nextOpening({.hour = 10, .minute = 30, .weekday = 3}, 5).start, 1200);
}

TEST(OpenTimes, TheServersTimeHolds) {
    InTheWorld game;
    // The zone comes as seconds east, 28,800 for eight hours, after the server day and a comma.
    constexpr int EAST = 8 * 3600;
    const engine::LocalTime here = resmng::serverTime();
    push(game, SERVER_DAY, "3," + std::to_string(EAST));
    EXPECT_EQ(info().server_start_day, 3);
    EXPECT_EQ(resmng::serverTime().hour, (here.hour + 8) % 24);
    // The date is read in the server's zone too, as year, month and day in one number.
    EXPECT_EQ(resmng::todayAsNumber(), 20231115);
    push(game, SERVER_DAY, "4");
    EXPECT_EQ(resmng::serverTime().hour, (here.hour + 8) % 24) << "a server that says no more keeps its zone";
}

TEST(OpenTimes, AFieldBossIsOverWhenItIsDead) {
    constexpr int ROBBER = 5;
    // The clock is set once and not moved, so every change of the status below comes from the
    // server's news and not from the opening hours.
    GameTour tour({});
    ASSERT_EQ(tour.playText("date 2023-11-14 11:10\nenter 50"), "");
    EXPECT_TRUE(resmng::getActivityStatus(ROBBER));  // nothing is known of it
    ASSERT_EQ(tour.playText("server announce 3"), "");
    EXPECT_FALSE(resmng::getActivityStatus(ROBBER));
    ASSERT_EQ(tour.playText("server announce 5"), "");
    EXPECT_TRUE(resmng::getActivityStatus(ROBBER));
    ASSERT_EQ(tour.playText("server alert 100016 99 江洋大盗"), "");
    EXPECT_FALSE(resmng::getActivityStatus(ROBBER));
}

TEST(Sprint, RowsAndDots) {
    InTheWorld game;
    // The name contains #, which also separates name and flag in the strengthening text. 剑#心#0
    // must therefore be cut at its last #, and 剑#0 belongs to somebody else.
    role().mName = "剑#心";
    // A row whose flag is 1 is claimed, and one that is reached without being claimed is
    // claimable. The dots are stricter: they need a flag that says 0. So "30000" without flags
    // shows two claimable rows but no dot, and 剑#心#7 gives a claimable row without adding to the
    // dots.
    struct {
        Code code;
        const char *text;
        sprint::Contest contest;
        const char *states;
        int dots;
    } cases[]{
        {SPRINT_TOP_UP, "1,2,3,x,1", sprint::TOP_UP, "1200100", 2},
        {SPRINT_SPENT, "30000,0,1", sprint::SPENDING, "1200000", 1},
        {SPRINT_SPENT, "30000", sprint::SPENDING, "1100000", 0},
        {SPRINT_STRENGTHEN, "剑#心#0,剑#心#1,剑#0,剑#心#7", sprint::STRENGTHENING, "1201000000", 1},
        {SPRINT_SOUL, "4,甲,剑#心,,0,1,0", sprint::SOUL, "21000000000000010", 2},
        {SPRINT_SOUL, "13,剑#心,,,1,111111111,10", sprint::SOUL, "22222222212000200", 1},
        {SPRINT_GOD_POWER, "3,,,,0,1,0", sprint::GOD_POWER, "211000000", 2},
        {SPRINT_FAME, ",,剑#心,0,112", sprint::FAME, "21100001", 3},
    };
    // Long flags are packed as digits, the last digit for the first row. In the second soul text
    // 111111111 fills nine rows as claimed, and 10 makes the tenth claimable and the eleventh
    // claimed. The fame text carries the states themselves: 112 gives 2, 1, 1, and the name in
    // third place makes the last row claimable.
    for (const auto &one : cases) {
        push(game, one.code, one.text);
        EXPECT_EQ(statesOf(sprint::tiers(one.contest)), one.states) << one.text;
        EXPECT_EQ(sprint::claimable(one.contest), one.dots) << one.text;
    }
    // The latest text of each contest counts. Spending ended with 0 and soul with 1, so the sum is
    // 2 for top-ups, 1 for strengthening, 1 for soul, 2 for god power and 3 for fame.
    EXPECT_EQ(resmng::getAllButtonNumber(), 2 + 1 + 1 + 2 + 3);
}

TEST(MergeEvent, TheRankingPaysAfterThreeWholeDays) {
    InTheWorld game;
    info().character_name_ = "乙";
    // Exactly 259,200 seconds are not yet enough; one second more adds the dot for 乙, who stands
    // second in the ranking.
    const int64_t threeDaysAgo = GameData::clock().epochSeconds() - 3 * 86'400;
    auto dots = [&game](int64_t mergedAt) {
        push(game, MERGE_EVENT, "21,0,0,甲,乙,,1,2,0,0,0,0,0,0,0,1,9999,11," + std::to_string(mergedAt));
        return resmng::getHeFuNumber();
    };
    EXPECT_EQ(dots(threeDaysAgo), 3);  // a login gift, a tier, and a tier without a row; not what was spent
    EXPECT_EQ(dots(threeDaysAgo - 1), 4);
}

TEST(MergeEvent, TheTabWithoutAButtonPaysForTodaysSpending) {
    GameTour game({.engine = {.resources = {"res"}}});
    ASSERT_EQ(game.playText("enter 50\nserver merge\nserver did \"spent ingots\" 5000\nwait 1.1\n"
                            "open MERGE_ACTIVITY_INFO\nwait 0.5"),
              "");
    // Selected directly, since this tab has no button to tap. After 5000 spent, the second row can
    // be claimed and the third is not reached, and the tap must send the number of its own row.
    findPanel<MergeServerActivity>()->onSelect(MergeServerActivity::SPENDING);
    EXPECT_EQ(game.playText("wait 1\nexpect Label_PresentStatus = 今日累计消费：5000元宝\n"
                            "expect Row3/Label_GotFlag_1 = 条件未达到\ntap Row2/Button_GetReward_1\n"
                            "expect sent cReqGiftHandle onGetHeFuXiaoFei_2\nuntil Row2/ImageView_GotFlag_1"),
              "");
}

// Each source alone makes the total.
TEST(Hub, EveryEventCountsTowardsItsDot) {
    const std::pair<const char *, int> cases[]{
        {"server alert 100045 99 1,0", 1},
        {"server alert 100068 99 true", 1},
        {"server alert 100047 99 1,1", 2},
        {"server alert 100121 99 111", 3},
        {"server script s2c_huo_dong_567 0 0 1,0,21", 2},
        {"server script s2c_tehui_huodong 2 1001 \"{'',{{1,'',{},1}}}\"", 1},
        {"server script s2c_tiger_info 0 4 \"\"", 4},
        {"open LOTTERY_CARD_INFO", 1},
    };
    GameTour game({.engine = {.width = 96, .height = 64, .resources = {"res"}}});
    ASSERT_EQ(game.playText("date 2016-04-19 03:00\nenter 20\nwait 1.1"), "");
    for (const auto &[news, more] : cases) {
        // Counted again before each piece of news, because the sources stay lit and add up; the
        // difference belongs to the latest one alone.
        const int before = resmng::countNtips(resmng::ACTIVITY_ALL_BUTTON);
        ASSERT_EQ(game.playText(news), "");
        EXPECT_EQ(resmng::countNtips(resmng::ACTIVITY_ALL_BUTTON), before + more) << news;
    }
}

TEST(NewServer, LevelFlagsAndPoints) {
    InTheWorld game;
    role().mLevel = 45;
    NewServerRecord record;
    EXPECT_EQ(statesOf(record.levelTiers()), "11111000");
    // At level 45 five rows are reached. The flags 1010 mark two of them as claimed, and these
    // move behind the three that can still be claimed, so the first row shown has command 2.
    record.level_reward_gotflag_ = 1010;
    EXPECT_EQ(statesOf(record.levelTiers()), "11122000");
    EXPECT_EQ(record.levelTiers().front().command, "2");
    // Two marks are set here, but one falls on a row that is not reached yet and does not show: of
    // five reached rows just one is claimed.
    EXPECT_EQ(statesOf(NewServerRecord(resmng::Fields("1000001", ",")).levelTiers()), "11112000");

    // Each tier that the points reach gives a dot, the first at exactly 100.
    for (auto [points, dots] : {std::pair{99, 0}, {100, 1}, {3200, 5}, {5000, 6}}) {
        record.jifen = points;
        EXPECT_EQ(record.claimable(NewServerRecord::CHARGE_POINTS), dots);
    }
}

TEST(Discounts, APictureIsNamedPlainly) {
    // A name is one stem and one extension, in plain letters, digits, _ or -. A path, a second
    // dot, a # or a character outside ASCII rules it out, and so does a missing stem or extension.
    for (const char *name : {"Activity_Mall.jpg", "a-1.png"}) EXPECT_TRUE(showcase::isPictureName(name)) << name;
    for (const char *name : {"", ".png", "a", "../a.png", "a/b.png", "a.png.json", "a.b.png", "图.png", "#a.png"})
        EXPECT_FALSE(showcase::isPictureName(name)) << name;
}

TEST(Events, ABossEventEndsWithItsBoss) {
    constexpr int ROBBER = 5;
    GameTour game({.engine = {.width = 96, .height = 64, .resources = {"res"}}});
    ASSERT_EQ(game.playText("date 2023-11-14 11:01\nenter 120 100\nserver go v103 98 95\nwait 2"), "");
    EXPECT_TRUE(resmng::getActivityStatus(ROBBER));
    // A minute later it is only about 11:02, and the field boss test above finds the same event
    // open at 11:10, so what closes it here is the death of the boss and not the clock.
    ASSERT_EQ(game.playText("tap Button_276878\nwait 60"), "");
    EXPECT_FALSE(resmng::getActivityStatus(ROBBER));
}

TEST(Events, TheSiegeLastsForItsHalfHour) {
    GameTour game({.engine = {.width = 96, .height = 64, .resources = {"res"}}});
    ASSERT_EQ(game.playText("date 2023-11-14 20:58\nenter 50"), "");
    // The siege begins at 21:00 while the player is already in the world. One minute before it
    // there is no general, at 21:29 he stands there, and at 21:31 he must be gone again. The short
    // wait lets the game notice the new time.
    for (const auto &[time, besieged] : {std::pair{"20:59", false}, {"21:29", true}, {"21:31", false}}) {
        ASSERT_EQ(game.playText(std::string("date 2023-11-14 ") + time + "\nwait 1.5"), "");
        EXPECT_EQ(info().getGhostManager().getGhostByName("攻城魔将") != nullptr, besieged) << time;
    }
}

TEST(Events, AGiftServiceThatFailsIsToldAndAsksForNoGifts) {
    GameTour game({.engine = {.width = 96, .height = 64, .resources = {"res"}}});
    // What was sent on entering is forgotten, so the last check concerns what follows the code.
    ASSERT_EQ(game.playText("enter 40\nwait 1\nforget sent"), "");
    // An address that is not HTTP makes the request fail without needing a network.
    LoginController::getInstance()._gift_url = "file:///gift";
    getInviteCodeReward("WELCOME");
    EXPECT_EQ(game.playText("until text:领取邀请码HTTP访问失败\nexpect unsent cReqFreshGift"), "");
}
