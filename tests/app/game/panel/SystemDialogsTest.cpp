/*
 * Drives the system dialogs without a player: text goes in, time is advanced or a button is tapped
 * by its name, and the resulting lines, labels and positions are compared. A dialog counts as
 * closed once its node has no parent, so the tests hold their own pointer to it and ask that.
 */
#include <gtest/gtest.h>

#include "app/Game.h"
#include "app/game/panel/system/ErrorInfoPanel.h"
#include "app/game/panel/system/GameNoticePanel.h"
#include "app/game/panel/system/LoginProcessPanel.h"
#include "app/resmng/ConstantsTexts.h"
#include "app/ui/StyledText.h"
#include "engine/tour/Tour.h"

using engine::Tour;

TEST(SystemDialogs, FailuresAreCutIntoLinesThatFit) {
    auto lengths = [](const std::string &text) {
        std::vector<size_t> lengths;
        for (const std::string &line : ErrorInfoPanel::linesOf(text)) lengths.push_back(line.size());
        return lengths;
    };
    std::string chinese;
    for (int i = 0; i < 30; ++i) chinese += "错";
    // The sizes are in bytes. The 120 letters are cut at 50, the empty line gives no entry, and
    // the 30 characters of three bytes each are cut after 25 of them, at 75 bytes, which leaves 5
    // characters in 15.
    EXPECT_EQ(lengths(std::string(120, 'x') + "\n\n" + chinese), (std::vector<size_t>{50, 50, 20, 75, 15}));
}

TEST(SystemDialogs, NoticesHaveRunsAndTwoSections) {
    Stage stage;
    auto runs = [](std::string_view line) {
        std::string all;
        for (const auto &run : ui::readStyled(line, "$", {.size = 24}))
            all += run.text + " " + std::to_string(int(run.style.size)) + " ";
        return all;
    };
    EXPECT_EQ(runs("{size=30}Hello$Bye"), "Hello 30 Bye 24 ");
    // A size without a number is not taken as a tag: it stays in the text, at the default size of
    // 24.
    EXPECT_EQ(runs("{size=}odd"), "{size=}odd 24 ");

    auto board = std::make_shared<GameNoticePanel>();
    auto login = std::make_shared<engine::Node>();
    stage.scene->add(login)->add(board);
    // Moved away first, so that its return to the origin after the tap can be seen.
    login->setPosition(0, -640);
    auto list = [&] { return Tour::textOf(*board->view().get("ListView_Notice")); };
    board->showContent("one###two");
    EXPECT_EQ(list(), "two one");
    board->toggleContent();
    EXPECT_EQ(list(), "");
    board->toggleContent();
    EXPECT_EQ(list(), "two one");

    board->view().get("Button_IKnow")->tap();
    stage.advance(1);
    EXPECT_EQ(login->position(), engine::Vec2{});
    EXPECT_FALSE(board->parent());
}

TEST(SystemDialogs, TheLoginsWaitNeverLocksTheClient) {
    StagedClient client;
    Stage &stage = client.stage;
    auto wait = std::make_shared<LoginProcessPanel>();
    stage.scene->add(wait);
    stage.advance(LoginProcessPanel::PATIENCE - 1);
    const std::string failure = std::string("text:") + resmng::cMSCLoginFail;
    EXPECT_FALSE(Tour::find(failure));
    // One second short of PATIENCE plus two makes one second past it, so the failure has to appear
    // without any answer from a server.
    stage.advance(2);
    EXPECT_TRUE(Tour::find(failure));
    EXPECT_EQ(Tour::tap("Button_accept"), "");
    EXPECT_FALSE(wait->parent());
}
