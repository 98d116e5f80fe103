// What all features of the server rely on: words, days, records and rewards.
#include "localserver/Days.h"
#include "localserver/Kept.h"
#include "localserver/PlainClient.h"
#include "localserver/Rewards.h"
#include "native/net/Protocol.h"

using namespace NetProtocol;

namespace localserver {
namespace {

// A record kept with the player. The fields named in DATA_FIELDS are those that have to outlast a
// restart, an array among them.
struct Diary {
    static constexpr const char *KEY = "test diary";
    int days = 0;
    std::array<bool, 2> seen{};
    DATA_FIELDS(days, seen)
};

// The text is put together before seen[1] is set, so only the first answer ever given lacks ",
// again". Asking also counts: addToday() raises today's number and returns it.
void tellDiary(Player &player, uint32_t, const std::string &) {
    Diary &diary = kept<Diary>(player);
    player.alert("day " + std::to_string(diary.days) + " of server day " +
                 std::to_string(calendarOf(player).serverDay()) + ", time " + std::to_string(addToday(player, "test")) +
                 (diary.seen[1] ? ", again" : ""));
    diary.seen[1] = true;
}

const NewDays days{{[](Player &player) { ++kept<Diary>(player).days; }}};
const DailyDues dues{{[](Player &player) { player.me.addNumber("test dues"); }}};
// An entry is found by the beginning of what is sent, and gets the rest without a leading
// underscore: "testword_-4_2" hands over "-4_2". "testword10_3" fits two entries, and the longer
// one takes it.
const WordAnswers words{
    {cReqGiftHandle, "testdiary", tellDiary},
    {cReqGiftHandle, "testdues",
     [](Player &player, uint32_t, const std::string &) { player.alert("paid " + player.me.note("test dues")); }},
    {cReqGiftHandle, "testword",
     [](Player &player, uint32_t, const std::string &rest) { player.alert("short " + rest); }},
    {cReqGiftHandle, "testword10",
     [](Player &player, uint32_t, const std::string &rest) { player.alert("long " + rest); }},
    {cReqGiftHandle, "testgift",
     [](Player &player, uint32_t, const std::string &bound) {
         if (give(player, {{"元宝", 7}, {10045, 1, bound == "1"}})) player.alert("given");
     }},
};

class CommonGround : public testing::Test {
protected:
    void enter() {
        // After a restart the old line is of no use, so each entry gets a new client, which signs
        // in afresh with the first role.
        client = std::make_unique<PlainClient>(ground);
        client->signIn("ready");
        client->enter(client->roles.at(0));
    }
    // The last thing that the server says to it.
    std::string say(const std::string &word) {
        // Alerts still on their way from earlier, such as those of the login, get 1.2 to arrive
        // and are then dropped, so that they can't pass for the answer. Without an answer the
        // result is empty.
        client->waitFor([] { return false; }, 1.2);
        client->alerts.clear();
        client->send(cReqGiftHandle, word);
        client->waitFor([this] { return !client->alerts.empty(); });
        return client->alerts.empty() ? "" : client->alerts.back();
    }

    ::Ground ground;
    std::unique_ptr<PlainClient> client;
};

TEST_F(CommonGround, TheLongestWordAnswers) {
    enter();
    EXPECT_EQ(say("testword"), "short ");
    EXPECT_EQ(say("testword25"), "short 25");
    EXPECT_EQ(say("testword_-4_2"), "short -4_2");
    EXPECT_EQ(say("testword10_3"), "long 3");
}

TEST_F(CommonGround, DaysBeginAtMidnightOrAtTheLoginAndOutlastTheServer) {
    enter();
    EXPECT_EQ(say("testdiary"), "day 1 of server day 1, time 1");
    ground.restart();
    enter();
    EXPECT_EQ(say("testdiary"), "day 1 of server day 1, time 2, again");
    ground.clock.advance(Calendar::SECONDS_A_DAY);
    EXPECT_EQ(say("testdiary"), "day 2 of server day 2, time 1, again");
    // Thirty days go by, yet both counts rise only from 2 to 3: days that nobody played aren't
    // made up for.
    ground.clock.advance(30 * Calendar::SECONDS_A_DAY);
    ground.restart();
    enter();
    EXPECT_EQ(say("testdiary"), "day 3 of server day 3, time 1, again");
}

TEST_F(CommonGround, AWrongClockBringsNoDayTwice) {
    enter();
    // The login pays once and the first step forward a second time. Going back and forward again
    // reaches a day already paid, so it stays at 2.
    for (const int days : {1, -1, 1}) {
        ground.clock.advance(days * Calendar::SECONDS_A_DAY);
        ground.restart();
        enter();
    }
    EXPECT_EQ(say("testdues"), "paid 2");
}

TEST_F(CommonGround, WhoIsOnlineHearsThatTheClocksHaveChanged) {
    constexpr int MINUTES_EAST = 97;
    enter();
    engine::Clock::setZone(MINUTES_EAST);
    // 97 minutes are 5820 seconds, so the awaited alert ends in ",5820".
    const std::string zone = "," + std::to_string(MINUTES_EAST * 60);
    const bool isTold = client->waitFor(
        [&] {
            return std::ranges::any_of(client->alerts, [&](const std::string &text) { return text.ends_with(zone); });
        },
        3);
    // The zone holds for the whole process. It is set back before the check, so that later tests
    // find it at 0 whatever comes out.
    engine::Clock::setZone(0);
    EXPECT_TRUE(isTold);
}

TEST_F(CommonGround, RewardsComeWholeOrNotAtAll) {
    enter();
    ground.server->command("place 0 10045 98");  // one more fits onto this stack, unless it is bound
    while (ground.server->command("item 生铁短刀").empty()) {
    }
    // All cells are full now. A bound 10045 can't join the 98 free ones and needs a cell of its
    // own, so the ingots must stay away too; a free one makes the stack 99, and all arrives.
    const int ingots = client->ingots;
    EXPECT_EQ(say("testgift_1"), "背包空间不足，请先整理");
    EXPECT_EQ(client->ingots, ingots);
    EXPECT_EQ(say("testgift_0"), "given");
    EXPECT_EQ(client->ingots, ingots + 7);
}

}  // namespace
}  // namespace localserver
