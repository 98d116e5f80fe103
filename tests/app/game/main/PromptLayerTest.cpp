/*
 * Sends toasts, news and rolling announcements and compares the text on the prompt layer at chosen
 * moments. The helper moves the clock and then reads the layer, newest text first, so "b a" tells
 * both content and order. Waits within a test add up, since each goes on from the last.
 */
#include <gtest/gtest.h>

#include "app/InTheWorld.h"
#include "app/game/main/GamePromptLayer.h"
#include "app/game/main/GameView.h"
#include "app/resmng/PanelKeys.h"
#include "app/resmng/Settings.h"
#include "app/ui/FadeMsgPanel.h"

namespace {

struct WithMessages : InTheWorld {
    WithMessages() { resmng::IS_DOWNLOAD = false; }  // no reminder between the messages

    std::string seen() {
        // After CleanLayer there may be no view, which reads as nothing seen.
        GameView *view = LayerManager::getInstance().getGameView();
        return view ? engine::Tour::textOf(*view->prompt_layer_) : "";
    }
    // What can be seen after so many seconds.
    std::string after(double seconds) {
        stage.advance(seconds);
        return seen();
    }
};

}  // namespace

TEST(Prompts, ToastsComeOneByOneAndTheLastLeaveTogether) {
    WithMessages game;
    // The empty text takes no turn. At 1.4 seconds b has joined a, at 2.5 c has replaced a, and at
    // 3.6 both are gone.
    for (const char *text : {"", "a", "b", "c"}) FadeMsgPanel::show_common_msg(text);
    EXPECT_EQ(game.after(0.9), "a");
    EXPECT_EQ(game.after(0.5), "b a");
    EXPECT_EQ(game.after(1.1), "c b");
    EXPECT_EQ(game.after(1.1), "");

    // Equal texts are not queued: one d shows, and nothing follows it.
    for (const char *text : {"d", "d", "d"}) FadeMsgPanel::show_common_msg(text);
    EXPECT_EQ(game.after(0.5), "d");
    EXPECT_EQ(game.after(1.1), "");

    FadeMsgPanel::show_common_msg("d");
    EXPECT_EQ(game.after(0.5), "d");
    LayerManager::getInstance().showGameView();  // another map
    EXPECT_EQ(game.seen(), "");
    FadeMsgPanel::show_common_msg("e");
    EXPECT_EQ(game.after(0.5), "e");

    LayerManager::getInstance().CleanLayer();
    // Without a view the text is dropped, not kept for the next one.
    FadeMsgPanel::show_common_msg("f");
    LayerManager::getInstance().showGameView();
    EXPECT_EQ(game.after(0.5), "");
}

TEST(Prompts, FiveNewsStandAndOneReplacesTheOther) {
    WithMessages game;
    for (const char *text : {"1", "2", "3", "4", "5"}) FadeMsgPanel::show_middle_msg(text);
    EXPECT_EQ(game.after(0.5), "5 4 3 2 1");
    FadeMsgPanel::show_middle_msg("6");
    EXPECT_EQ(game.after(0.5), "6 5 4 3 2");
    // The older four are now 2.5 seconds old and gone, while 6 has stood for only 2.
    EXPECT_EQ(game.after(1.5), "6");

    FadeMsgPanel::show_simple_middle_msg("old");
    FadeMsgPanel::show_simple_middle_msg("new");
    EXPECT_EQ(game.after(1), "new");
    EXPECT_EQ(game.after(2.1), "");
}

TEST(Prompts, AnnouncementsRollOneAfterTheOther) {
    WithMessages game;
    std::string longer(200, 'x');  // wider than the screen
    game.info().addRollMsg(longer);
    game.info().addRollMsg("next");
    EXPECT_EQ(game.after(20), longer);
    EXPECT_EQ(game.after(20), "next");
    EXPECT_EQ(game.after(20), "");

    // Beside a window there is room for one: it lets an answer be read, and goes on.
    game.hud().openPanel(resmng::BOTTOM_BAG_INFO);
    game.stage.advance(1);
    game.info().addRollMsg("news");
    EXPECT_EQ(game.after(1), "news");
    FadeMsgPanel::show_common_msg("full");
    EXPECT_EQ(game.after(0.5), "full");
    EXPECT_EQ(game.after(2), "news");
}
