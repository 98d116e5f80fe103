// The character's money, its tasks, and the way into the world.
#include <gtest/gtest.h>

#include "app/InTheWorld.h"
#include "native/net/Protocol.h"

using namespace entrance;
using namespace resmng;

TEST(Character, OneLineTellsWhatChangedInThePurse) {
    InTheWorld game;
    // Starts the log from nothing, so that the entries counted at the end come from the cases.
    game.info().getPayRecord().clear();
    struct {
        int gold, ingots, boundGold, boundIngots, reason;
        std::string line;
    } cases[]{
        {100, 0, 0, 0, 0, "获得金币 100"},
        {100, -5, 0, 0, 0, "失去元宝 5"},
        {0, 50, 0, 0, 121, ""},
        {0, 0, 0, 0, 0, ""},
        {1, 2, 3, 4, 0, "获得绑定元宝 4"},
    };
    for (const auto &one : cases) {
        game.letItPass();
        // The balances in front stay zero, as the line is made from the changes behind them. When
        // several kinds change at once, a single one is told: 1, 2, 3 and 4 give only the 4 bound
        // ingots. With reason 121 the 50 ingots bring no line at all.
        game.receive(Packet::make(NetProtocol::cNotifyGameMoneyChange, 0, 0, 0, 0, 0, 0, one.gold, one.ingots,
                                  one.boundGold, one.boundIngots, one.reason));
        EXPECT_EQ(game.passing(), one.line);
    }
    // The first entry is the third row's 50, so neither the gold nor the loss of 5 before it was
    // logged.
    std::vector<NetPayRecord> &log = game.info().getPayRecord();
    ASSERT_EQ(log.size(), 2u);
    EXPECT_EQ(log[0].yuanBao, 50);
    EXPECT_EQ(log[0].account, "李白");
}

TEST(Character, ARefusedEntryIsTriedAgainWithPauses) {
    Game game;
    game.info().character_name_ = "李白";
    LoginController::getInstance()._role_list.assign(1, {});
    auto refuse = [&] { game.receive(Packet::make(NetProtocol::cResEnterGame, 103)); };
    std::vector<size_t> tries;
    for (double pause : {0.02, 0.02, 0.5, 0.6, 2.1, 4.1}) {
        // tries.size() is the number of finished rounds, so the fourth round sends no new refusal
        // and only waits on. That splits the third pause in two: nothing is sent within 0.5
        // seconds, but the try has come after 0.6 more. The next two refusals are followed by a
        // try within 2.1 and 4.1 seconds.
        if (tries.size() != 3) refuse();
        game.stage.advance(pause);
        tries.push_back(game.sent().size());
    }
    EXPECT_EQ(tries, (std::vector<size_t>{1, 1, 0, 1, 1, 1}));
    // The sixth refusal ends the tries: the name is cleared and the choice of roles comes back.
    refuse();
    EXPECT_EQ(game.info().character_name_, "");
    EXPECT_TRUE(LayerManager::getInstance().getShowLayerByIndex(SELECT_ROLE_INDEX));
    EXPECT_TRUE(game.stage.scene->find("Label_syscontent"));  // says why
}

TEST(Tasks, StepsAreAnnounced) {
    InTheWorld game;
    auto state = [](int state) { return "{{\"主线\"}, {\"title\"}, {\"x\"}, {" + std::to_string(state) + "}}"; };
    auto receive = [&](int code, int id = 1) {
        game.letItPass();
        // Called only to empty the list of sent messages, so that " and mounts" depends on what
        // this one task causes.
        game.sent();
        game.receive(task(id, code, state(code).c_str()));
        std::string stamp = game.passing();
        for (const char *word : {"任务完成", "任务进行中"})
            if (engine::Tour::find(word)) stamp += std::string(" ") + word;
        return stamp + (game.sent().empty() ? "" : " and mounts");
    };
    EXPECT_EQ(receive(3), "");  // was taken before
    EXPECT_EQ(receive(3), "");
    EXPECT_EQ(receive(4), "title 任务完成 and mounts");
    EXPECT_EQ(receive(1), "");
    EXPECT_EQ(receive(3), "title 任务进行中");

    // One of the main line is finished when the next one is there.
    const std::string steps[]{"", "title 任务进行中", " and mounts", "title 任务完成"};
    // i walks through the expected stamps alongside the codes. The 4 sends something but announces
    // nothing, and the 2 after it brings the announcement of the finished task.
    for (int i = 0; int code : {2, 3, 4, 2}) EXPECT_EQ(receive(code, 150), steps[i++]) << code;
}

TEST(Tasks, ANewStepOfTheMainLineIsFollowedOnce) {
    InTheWorld game;
    // Without this way from v103 to v105 the task's target map would not be connected to the
    // current one.
    game.receive(portal());
    std::vector<bool> followed;
    for (int state : {11, 11, 12, 21}) {
        // Ends the walk of the previous round, so that m_bAutoMove tells about this message alone:
        // a repeated 11 and the change to 12 don't set out, 21 does.
        game.role().stopAutoOperation();
        game.receive(task(150, state, R"({{"主线"},{"t"},{"x"},{2,{"local","goto","v105",3,4}}})"));
        followed.push_back(game.role().m_bAutoMove);
    }
    EXPECT_EQ(followed, (std::vector{true, false, false, true}));
}
