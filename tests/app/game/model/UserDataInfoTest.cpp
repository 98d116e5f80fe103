/*
 * Fills the player's data by calls and by packets and reads back what it keeps: chat lines, groups
 * of instance maps, the goal of a task and the drawn cards. Two kinds of forgetting are told
 * apart: entering a map drops what belonged to the old one, while releaseData drops everything
 * held in memory. After a release the tests ask game.info() anew, and what is still there must
 * have come from the device.
 */
#include "app/game/model/UserDataInfo.h"

#include <gtest/gtest.h>

#include "app/Game.h"
#include "app/resmng/ConstantsTexts.h"
#include "native/net/Protocol.h"
#include "native/role/NetTask.h"
#include "native/world/GhostManager.h"
#include "native/world/NetMap.h"
#include "native/world/PixesMap.h"
#include "native/world/UserData.h"

using namespace resmng;

namespace {

std::string words(const UserDataInfo::ChatLines &lines) {
    std::string words;
    // Every line is followed by a space, the last one too, hence "first " in the expectations.
    for (const NetChat &line : lines) words += line.m_strMsg + " ";
    return words;
}

void say(UserDataInfo &info, const char *channel, std::string text) {
    NetChat line;
    line.m_strType = channel, line.m_strMsg = std::move(text);
    info.addMsgHistory(std::move(line));
}

}  // namespace

TEST(UserDataInfo, EachChannelKeepsItsLastLines) {
    Game game;
    say(game.info(), cChatMap, "first");
    say(game.info(), cChatHorn, "old horn");
    // One line more than a channel holds: of 31 the first falls out, so 30 remain and begin with
    // "2". The flood leaves the map channel's line alone.
    for (int i = 1; i <= 31; ++i) say(game.info(), cChatGuild, std::to_string(i));
    say(game.info(), cChatHorn, "horn");

    EXPECT_EQ(words(game.info().getMsgHistory(cChatMap)), "first ");
    EXPECT_EQ(game.info().getMsgHistory(cChatGuild).getSize(), 30);
    EXPECT_EQ(game.info().getMsgHistory(cChatGuild).front().m_strMsg, "2");
    // The horn spoken last is missing here: horns have a recent list of their own, which holds
    // just the newest.
    EXPECT_EQ(words(game.info().getRecentHistory()), "30 31 ");
    EXPECT_EQ(words(game.info().getRecentHornChatHistory()), "horn ");
    EXPECT_TRUE(game.info().getMsgHistory(cChatWorld).empty());
}

TEST(UserDataInfo, AMapOfTheInstanceMeansTheCopyThatOneIsIn) {
    Game game;
    // A group is a name, a colon and its maps parted by semicolons. The last text has no colon and
    // must do no harm.
    for (const char *group : {"tower:a1;a2", "cave:b1", "nothing"})
        game.receive(Packet::make(NetProtocol::cResScript2Client, int(scriptmsg::s2c_instance_map), 0, 0, group));
    game.info().getNetMap().mMap_ID = "a2";
    // The character is in a2, which shares a group with a1, so a1 is taken to mean a2. Maps of
    // other groups or of none stay as they are.
    EXPECT_EQ(game.info().getRealMapId("a1"), "a2");
    EXPECT_EQ(game.info().getRealMapId("b1"), "b1");
    EXPECT_EQ(game.info().getRealMapId("v103"), "v103");
}

TEST(UserDataInfo, ATaskTellsWhereToGo) {
    Game game;
    NetTask task;
    task.mName = "name";
    // One coordinate is written as text and the other as a number, and both have to be read.
    task.mShortDesp = R"({{"主线"}, {"title"}, {"kill"}, {2, {"local", "go", "v103", "52", 81, "smith"}}})";
    game.info().parseTask(task);
    UserData &user = game.info().getUserData();
    EXPECT_EQ(user.m_taskName, "title");
    EXPECT_EQ(user.m_mapName, "v103");
    EXPECT_EQ(user.m_taskX, 52);
    EXPECT_EQ(user.m_taskY, 81);
    EXPECT_EQ(game.role().m_strTargetNPC, "smith");

    // The long description goes before the short one, even when it cannot be read. The title then
    // falls back to the task's name, and the map of the earlier task stays.
    task.mDesp = "{broken";
    game.info().parseTask(task);
    EXPECT_EQ(user.m_taskName, "name");
    EXPECT_EQ(user.m_mapName, "v103");
}

TEST(UserDataInfo, AMapEntryKeepsTheCharacterAndDropsTheOldMap) {
    Game game;
    game.info().vip_over_day_ = 3;
    game.info().getNetMap().mMapFile = "v02";
    game.info().switch2GameScene();
    // Held weakly, so the test itself does not keep the old map alive.
    std::weak_ptr<PixesMap> first = game.info().getUserData().m_pPixesMap;
    auto actor = std::make_shared<AliveGhost>();
    actor->mID = 7;
    game.info().getGhostManager().addGhost(actor);
    game.info().safe_data_.emplace();

    game.info().switch2GameScene();
    EXPECT_TRUE(first.expired());
    // The actor with id 7 is gone and a single one is left.
    EXPECT_EQ(game.info().getGhostManager().all().size(), 1u);
    EXPECT_FALSE(game.info().safe_data_);
    EXPECT_EQ(game.info().vip_over_day_, 3);

    std::weak_ptr<UserData> user = GameData::userData();
    UserDataInfo::releaseData();
    EXPECT_TRUE(user.expired());
    EXPECT_EQ(game.info().vip_over_day_, 0);
}

TEST(UserDataInfo, TheDeviceRemembersDrawnCards) {
    Game game;
    for (int card = 1; card <= 12; ++card) game.info().getLotteryLog().push_back({"李白", card, 19000 + card});
    game.info().saveLotteryLog();
    UserDataInfo::releaseData();
    ASSERT_EQ(game.info().getLotteryLog().size(), 12u);
    // Index 9 is the tenth card, 19000 + 10, so the order has survived as well.
    EXPECT_EQ(game.info().getLotteryLog()[9].typeId, 19010);

    game.info().getLotteryLog().push_back({"杜甫", 1, 19000});
    game.info().character_name_ = "李白";
    // Removes the lines under the current character's name and leaves those of others. Nothing is
    // saved by hand before the release, so clearing must also write the log to the device.
    game.info().clearLotteryLog();
    UserDataInfo::releaseData();
    ASSERT_EQ(game.info().getLotteryLog().size(), 1u);
    EXPECT_EQ(game.info().getLotteryLog()[0].name, "杜甫");
}
