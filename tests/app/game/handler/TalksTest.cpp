/*
 * Sends the client the texts by which the server talks to the player and checks where they lead:
 * to a dialogue, a feature's panel, a toast, a walk or a stored state. Such a text may be plain
 * speech or a number with arguments, and npcSays() and notice() wrap it into the two most used
 * messages. Each test plays in a world of its own, so no panel is left from another.
 */
#include <gtest/gtest.h>

#include "app/InTheWorld.h"
#include "app/resmng/Constants.h"
#include "app/resmng/PanelKeys.h"
#include "app/ui/FeaturePanel.h"
#include "native/net/Protocol.h"

using namespace NetProtocol;
using namespace resmng;

namespace {

Packet npcSays(const char *text) {
    return Packet::make(cResNPCTalk, 9u, 0, 0, "", text);
}
Packet notice(int kind, const char *text) {
    return Packet::make(cNotifyListTalkContent, text, kind);
}

}  // namespace

TEST(Talks, SomeAnswersOpenAPanel) {
    // An empty key in opens means that no panel may appear. Then shows is the toast, otherwise it
    // is a part of the panel's text: "1000011,5" opens GOUHUO_INFO, which shows the 5.
    struct {
        const char *text;
        int level;
        PanelKey opens;
        std::string shows;
    } cases[]{
        {"你好,少侠", 1, NPC_TALK_INFO, "你好,少侠"},
        {"1000011,5", 1, GOUHUO_INFO, "5"},
        {"1000012,1", 1, PERSONCOPY, ""},
        {"1000012,2", 90, {}, ""},
        {"1000012,7", 29, {}, "您的等级不足30级,无法接领任务"},
        {"1000012,7", 30, KILLDEMON, ""},
        {"1000002,12", 1, {}, ""},  // the soul stones' panel is closed
    };
    for (const auto &one : cases) {
        InTheWorld game;
        game.role().mLevel = one.level;
        game.receive(npcSays(one.text));
        game.stage.advance(0.5);
        FeaturePanel *open = findPanel([](const FeaturePanel &) { return true; });
        EXPECT_EQ(open != nullptr, one.opens != PanelKey{}) << one.text;
        EXPECT_EQ(open, findPanel(one.opens)) << one.text;
        const std::string shown = open ? engine::Tour::textOf(*open) : game.toasts();
        // A panel has other labels too, so containing the text is enough; a toast must match
        // exactly, and an empty one means silence.
        EXPECT_TRUE(open ? shown.find(one.shows) != shown.npos : shown == one.shows) << one.text << ": " << shown;
    }
}

TEST(Talks, OneDialogueReplacesTheOther) {
    InTheWorld game;
    game.receive(npcSays("你好"));
    FeaturePanel *first = game.hud().getLayerTbl(NPC_TALK_INFO);
    game.receive(Packet::make(cNotifyItemTalk, 10041, 9, "", "去哪里"));
    EXPECT_TRUE(game.hud().getLayerTbl(NPC_TALK_INFO));
    // The old pointer is only compared, as its panel may be gone.
    EXPECT_NE(game.hud().getLayerTbl(NPC_TALK_INFO), first);
    EXPECT_EQ(game.info().talk_item_id_, 10041);
}

TEST(Talks, ARecordOfTheDayIsNoDialogue) {
    InTheWorld game;
    // The text splits at "*#@" into the code, 3 and 2; the 3 becomes the count of activity 1.
    game.receive(Packet::make(cNotifyPlayerTalk, 1, "1000001*#@3*#@2"));
    EXPECT_EQ(game.info().new_activity_info.num(1), 3);
    EXPECT_FALSE(game.hud().getLayerTbl(NPC_TALK_INFO));
    game.receive(notice(ACTIVITY_UPDATE, ""));
    EXPECT_EQ(game.requests("cReqServerScript"), 1);
}

TEST(Talks, AWayForgetsTheOldNpc) {
    InTheWorld game;
    auto find = [&](const char *npc) {
        game.receive(Packet::make(cNotifyFindRoadGotoNotify, "v103", 60, 60, npc, 0));
        return game.role().m_strTargetNPC;
    };
    EXPECT_EQ(find("铁匠"), "铁匠");
    // An empty name must clear the previous one, while the walk itself still starts.
    EXPECT_EQ(find(""), "");
    EXPECT_TRUE(game.role().m_bAutoMove);
}

TEST(Talks, NoticesCarryStates) {
    InTheWorld game;
    // A text counts as a whole or not at all: "{day=3}" is readable but lacks fields, so the day
    // stays 0.
    for (const char *broken : {"", "{day=3}", "nonsense("}) game.receive(notice(CONTINUE_LOGIN_INFO_TAG, broken));
    EXPECT_EQ(game.info().login_lottery_info_.day, 0);
    game.receive(notice(CONTINUE_LOGIN_INFO_TAG, "{day=3,timeLeft=2,autoOpen=1}"));
    EXPECT_EQ(game.info().login_lottery_info_.timeLeft, 2);
}
