/*
 * Exercises the shared parts that windows are built from: tabs, lists, countdowns, questions, item
 * cells, effects and count dialogs. Simple parts run on a bare Stage, while those that need the
 * HUD or a window get a Game or InTheWorld around it. Time moves only when a test calls step or
 * advance, so the results at a given moment are exact. Tour finds nodes by name or text and taps
 * them, and its tap returns an empty string when it worked.
 */
#include <gtest/gtest.h>

#include "CaughtLog.h"
#include "app/InTheWorld.h"
#include "app/resmng/Effects.h"
#include "app/resmng/PanelKeys.h"
#include "app/resmng/Popups.h"
#include "app/resmng/Widgets.h"
#include "app/ui/Badge.h"
#include "app/ui/CountDialog.h"
#include "app/ui/FeaturePanel.h"
#include "app/ui/Hud.h"
#include "app/ui/ItemCell.h"
#include "app/ui/ItemManager.h"
#include "app/ui/Later.h"
#include "app/ui/RowList.h"
#include "app/ui/TabGroup.h"
#include "app/ui/TimedQueue.h"
#include "engine/Stage.h"
#include "engine/tour/Tour.h"
#include "engine/ui/Layout.h"
#include "native/items/NetItem.h"

using namespace engine;

// A page is built when its tab is first selected and kept afterwards; while another tab is lit its
// timers stand still.
TEST(Kit, TabsKeepOneLitAndPauseTheirPages) {
    Stage stage;
    auto root = Layout::parse(R"({"type": "panel", "size": [300, 100], "children": [
        {"type": "panel", "name": "host"}, {"type": "button", "name": "a", "size": [50, 50], "pos": [50, 50]},
        {"type": "button", "name": "b", "size": [50, 50], "pos": [150, 50]}]})",
                              "test");
    stage.scene->add(root);
    int built = 0, ticks = 0;
    ui::TabGroup tabs;
    tabs.setHost(root->find("host"));
    auto page = [&] {
        ++built;
        auto node = std::make_shared<Node>();
        node->run(every(1, [&] { ++ticks; }));
        return node;
    };
    tabs.add(root->find<Widget>("a"), "first", page);
    tabs.add(root->find<Widget>("b"), "second", nullptr);
    tabs.add(nullptr, "hidden", nullptr);

    tabs.select("first");
    stage.advance(1.5);
    root->find<Widget>("b")->tap();
    EXPECT_EQ(tabs.selected(), 1);
    EXPECT_FALSE(root->find<Widget>("a")->focused());
    EXPECT_TRUE(root->find<Widget>("b")->focused());
    stage.advance(5);
    // The one tick came at 1 second of the first 1.5; the 5 seconds on the other tab add none.
    EXPECT_EQ(ticks, 1);

    // The gate holds back taps only: the tap on the first tab changes nothing, while select from
    // code passes.
    tabs.setGate([](int tab) { return tab != 0; });
    root->find<Widget>("a")->tap();
    EXPECT_EQ(tabs.selected(), 1);
    tabs.select(0);
    // The timer resumes with the half second it had saved: 0.5 + 0.6 passes 1 and ticks. A page
    // built anew would not have ticked yet.
    stage.advance(0.6);
    EXPECT_EQ(ticks, 2);
    EXPECT_EQ(built, 1);

    tabs.setNew(1, true);
    EXPECT_TRUE(ui::hasBadge(tabs.button(1)));
    tabs.button(1)->tap();
    EXPECT_FALSE(ui::hasBadge(tabs.button(1)));
}

// The list counts lines, not rows: 5 rows in 2 columns make 3 lines, and the sixth place is filled
// by a row that stays invisible.
TEST(Kit, RowsAreReusedAndFillTheirLines) {
    Stage stage;
    auto root = Layout::parse(R"({"type": "panel", "children": [
        {"type": "list", "name": "list", "size": [200, 100]},
        {"type": "panel", "name": "row", "visible": false, "size": [90, 30], "children": [{"type": "text", "name": "t"}]}]})",
                              "test");
    stage.scene->add(root);
    ui::RowList rows(root->find<ListView>("list"), root->find<Widget>("row"), 2, 10);
    auto fill = [](int i, const ui::LayoutView &row) { row.setText("t", i); };
    rows.fill(5, fill);
    EXPECT_EQ(rows.list()->count(), 3);
    EXPECT_EQ(rows.row(4).get<Label>("t")->text(), "4");
    EXPECT_FALSE(rows.row(5).root()->visible());
    // A shorter fill must keep the widgets that it still needs, so the first row has the same
    // address as before. A row beyond the lines converts to false.
    Widget *kept = rows.row(0).root();
    rows.fill(1, fill);
    EXPECT_EQ(rows.list()->count(), 1);
    EXPECT_EQ(rows.row(0).root(), kept);
    EXPECT_FALSE(rows.row(7));
}

// Seconds are rounded up: 2.5 shows as 3, and the 1.5 left after a second as 2. The callback takes
// the label off the stage, and the countdown must bear that without firing again.
TEST(Kit, ACountdownEndsOnceAndMayRemoveItsLabel) {
    Stage stage;
    auto label = std::make_shared<Label>();
    stage.scene->add(label);
    int ended = 0;
    ui::countdown(*label, 2.5, [&] {
        ++ended;
        label->remove();
    });
    EXPECT_EQ(label->text(), "00:03");
    stage.advance(1);
    EXPECT_EQ(label->text(), "00:02");
    stage.advance(3);
    EXPECT_EQ(ended, 1);
}

TEST(Kit, AWindowClosesOnce) {
    Stage stage;
    int closed = 0;
    auto panel = std::make_shared<FeaturePanel>([&] { ++closed; });
    panel->close();
    panel->close();
    EXPECT_EQ(closed, 1);
}

// Without the game view a question gets no dialog and neither of its answers is called. With it, a
// new question replaces the open one silently: the first never adds its "no".
TEST(Kit, QuestionsAnswerOnceAndTheHudAsksOne) {
    Game game;
    std::string answers;
    auto ask = [&](const std::string &name) {
        resmng::popupConfirmCancelPanel(
            ui::hudOrScene(), name, [&answers, name] { answers += name; }, [&] { answers += "no"; });
    };
    ask("nobody");
    EXPECT_FALSE(Tour::find("Button_accept"));
    LayerManager::getInstance().showGameView();
    ask("first"), ask("second");
    game.stage.step();
    EXPECT_FALSE(Tour::find("text:first"));
    EXPECT_EQ(Tour::tap("Button_accept"), "");
    EXPECT_EQ(answers, "second");
    EXPECT_FALSE(Tour::find("Button_accept"));

    // The last argument is asked when the player accepts, not when the question opens. The button
    // still works, but the action is skipped because its object has gone meanwhile.
    bool exists = true;
    ui::confirmThen(
        ui::hudOrScene(), "sell?", [&] { answers += "!"; }, nullptr, [&] { return exists; });
    exists = false;
    EXPECT_EQ(Tour::tap("Button_accept"), "");
    EXPECT_EQ(answers, "second");
}

TEST(Kit, ACellShowsWhatItKnows) {
    Game game;
    EXPECT_FALSE(ui::ItemCell::make({.typeId = 999999999}));
    EXPECT_FALSE(ui::ItemCell::make(ui::itemNamed("no such thing")));

    auto sword = ItemManager::getLocalNetItem(20037);
    // By default a count of 1 is hidden and shortening begins above 10000; with Every, 1 is shown
    // and 10000 is already shortened.
    struct {
        ui::ItemView view;
        std::string text;
    } const CASES[] = {
        {{.typeId = 10053, .number = 1}, ""},
        {{.typeId = 10053, .number = 10000}, "10000"},
        {{.typeId = 10053, .number = 10001}, "1万"},
        {{.typeId = 10053, .number = 10000, .count = ui::CountStyle::Every}, "1万"},
        {{.typeId = 10053, .number = 1, .count = ui::CountStyle::Every}, "1"},
        {{.item = sword, .stars = true}, ""},
    };
    for (const auto &[view, text] : CASES) EXPECT_EQ(Tour::textOf(*ui::ItemCell::make(view)), text);

    // One tip at a time; the next cell answers once it is closed.
    auto *cell = game.stage.scene->add(ui::ItemCell::make({.item = sword}));
    // The second tap must not stack another tip, so no second close button may exist.
    cell->tap(), cell->tap();
    game.stage.step();
    EXPECT_TRUE(Tour::find("Button_CloseTips"));
    EXPECT_FALSE(Tour::find("Button_CloseTips[1]"));
    EXPECT_EQ(Tour::tap("Button_CloseTips"), "");
    EXPECT_FALSE(Tour::find("Button_CloseTips"));
    cell->tap();
    EXPECT_TRUE(Tour::find("Button_CloseTips"));
}

// A path without an effect ends almost at once and still calls back, so whoever waits for the end
// is not left hanging. The real effect stays a child of the scene until it has played.
TEST(Kit, AnEffectLeavesWhenItHasPlayed) {
    Stage stage;
    int ended = 0;
    for (const char *path : {"interface/zuoqibaoji", "interface/no such thing"})
        resmng::playEffect({.path = path, .parent = stage.scene, .cb = [&] { ++ended; }});
    stage.advance(0.1);
    EXPECT_EQ(ended, 1);
    EXPECT_EQ(stage.scene->children().size(), 1u);
    stage.advance(5);
    EXPECT_EQ(ended, 2);
    EXPECT_TRUE(stage.scene->children().empty());
}

// The first thing is shown within push itself, the rest 0.3 seconds apart. Once the queue has run
// dry and the gap has passed, 'd' is again shown at once.
TEST(Kit, ABurstIsShownOneByOne) {
    Stage stage;
    std::string shown;
    ui::TimedQueue<char> queue(*stage.scene, 0.3, [&](char thing) { shown += thing; });
    for (char thing : {'a', 'b', 'c'}) queue.push(thing);
    EXPECT_EQ(shown, "a");
    stage.advance(0.4);
    EXPECT_EQ(shown, "ab");
    stage.advance(1);
    queue.push('d');
    EXPECT_EQ(shown, "abcd");
}

TEST(Kit, ACountStaysWithinItsBoundsAndRunsWhileAFingerStays) {
    Game game;
    int bought = 0;
    auto dialog =
        std::make_shared<ui::CountDialog>(ui::CountDialog::Question{.title = "?",
                                                                    .maximum = 30,
                                                                    .price = [](int count) { return count * 10; },
                                                                    .accept = [&](int count) { bought = count; }});
    ui::showPopup(ui::hudOrScene(), dialog);
    game.stage.advance(0.2);
    // The count starts at 1, its lower bound, so this tap succeeds without changing it; the next
    // one makes 2, at a price of 2 * 10 = 20.
    EXPECT_EQ(Tour::tap("Button_MinusNum"), "");
    EXPECT_EQ(Tour::tap("Button_PlusNum"), "");
    EXPECT_EQ(dialog->count(), 2);
    EXPECT_EQ(Tour::textOf(*Tour::find("Label_CostGoldIngot")), "20");

    Node *plus = Tour::find("Button_PlusNum");
    Vec2 finger = plus->screenRect().center();
    // Holding the button repeats the step, and 5 seconds are more than enough to reach the maximum
    // of 30, where it must stop.
    game.stage.press(finger);
    game.stage.advance(5);
    game.stage.release(finger);
    EXPECT_EQ(dialog->count(), 30);
    EXPECT_EQ(Tour::tap("Button_Ensure"), "");
    EXPECT_EQ(bought, 30);
}

TEST(Kit, AQuestionGoesWithTheWindowThatAskedIt) {
    InTheWorld game;
    FeaturePanel *window = openPanel(resmng::MINI_MAP_INFO);
    game.stage.advance(1);
    // Taken before the message opens, to show that nothing of it stays in the window once it is
    // answered.
    size_t children = window->children().size();
    ui::tell(*window, "read");
    game.stage.step();
    EXPECT_EQ(Tour::tap("Button_accept"), "");
    EXPECT_FALSE(Tour::find("text:read"));
    EXPECT_EQ(window->children().size(), children);

    ui::confirmThen(*window, "sure?", [] { FAIL(); });
    EXPECT_TRUE(Tour::find("text:sure?"));
    // Opening another window takes the question away without an answer; its action would fail the
    // test.
    openPanel(resmng::RELIVE_INFO);
    EXPECT_FALSE(Tour::find("text:sure?"));
}

TEST(Kit, APopupOfAWindowThatStillGrowsEndsInTheMiddle) {
    InTheWorld game;
    FeaturePanel *window = openPanel(resmng::MINI_MAP_INFO);
    game.stage.step();
    // Makes sure that the window is still less than half grown when the popup joins it; otherwise
    // the test would prove nothing about the changing scale.
    ASSERT_LT(window->scaleX(), 0.5f);
    auto popup = ui::messageBox("early");
    ui::showPopupIn(*window, popup);
    game.stage.advance(1);
    Vec2 middle = popup->view().root()->screenArea().center();
    EXPECT_NEAR(middle.x, Engine::get().center().x, 1);
    EXPECT_NEAR(middle.y, Engine::get().center().y, 1);
    EXPECT_EQ(Tour::tap("Button_accept"), "");
}

// The taps come at 0.6, 1.2 and 1.8 seconds with a gap of one second. The second is ignored; the
// third comes 1.2 seconds after the first and counts, which it would not if the ignored tap had
// restarted the gap.
TEST(Kit, ATapWithinTheGapIsIgnoredAndDoesNotProlongIt) {
    Stage stage;
    auto box = resmng::readUIJson("interface/UI_Main_BigSys");
    ui::showPopup(ui::hudOrScene(), box);
    int taps = 0;
    resmng::exBtn(box->find<Widget>("Button_accept")).setClickGap(1000).clicked([&] { ++taps; });
    for (int expected : {1, 1, 2}) {
        stage.advance(0.6);
        EXPECT_EQ(Tour::tap("Button_accept"), "");
        EXPECT_EQ(taps, expected);
    }
}

// Asking with has is silent. Setting a handler on a missing name logs an error, and so does a
// percentage on a button.
TEST(Kit, AMissingNameIsAnErrorUnlessItIsOptional) {
    Stage stage;
    CaughtLog log;
    ui::LayoutView view("interface/UI_Main_BigSys");
    EXPECT_FALSE(view.has("Button_acept"));
    EXPECT_EQ(log.take(), CaughtLog::Lines{});
    view.onTap("Button_acept", nullptr);
    view.setPercent("Button_accept", 1, 2);
    EXPECT_EQ(log.take().size(), 2u);
}

// Both "shrink" and "cut" keep the text on one line and leave text() whole, so code that reads the
// label back gets every character.
TEST(Kit, ALongNameStaysInItsLineAndOtherwiseFailsThePicture) {
    Stage stage;
    auto window = Layout::parse(R"({"type": "column", "style": "window", "size": [220, 140], "children": [
        {"type": "text", "name": "free", "text": "一二三四五六七八九十一二三四五六"},
        {"type": "text", "name": "shrunk", "text": "一二三四五六七八", "width": 120, "fit": "shrink"},
        {"type": "text", "name": "cut", "text": "一二三四五六七八", "width": 120, "fit": "cut"}]})",
                                "test");
    stage.scene->add(window);
    stage.step();
    for (const char *name : {"shrunk", "cut"}) {
        EXPECT_LE(window->find<Label>(name)->size().height, window->find("free")->size().height);
        EXPECT_EQ(window->find<Label>(name)->text(), "一二三四五六七八");
    }
    // The picture fails only while the overlong label without a fit is visible; the two that are
    // fitted pass.
    EXPECT_FALSE(Tour().runText("shot window"));
    window->find("free")->setVisible(false);
    EXPECT_TRUE(Tour().runText("shot window"));
}
