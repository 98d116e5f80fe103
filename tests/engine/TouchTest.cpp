/*
 * Sends fingers to a Stage and checks who hears of them, in which order and how each touch ends.
 * Widgets from make() write a letter for themselves and one for the phase into a shared log, so a
 * whole exchange is compared as one string; take() reads and empties it. Time passes only through
 * the stage, which makes the pauses between taps exact. The tests about mistaken taps use touch(),
 * which goes straight through, because tap() waits until TapSense would accept the point.
 */
#include "engine/scene/Touch.h"

#include <gtest/gtest.h>

#include "Stage.h"
#include "engine/tour/Tour.h"
#include "engine/ui/Button.h"

using namespace engine;

namespace {

// Scrolls when a finger moves far enough.
struct Scroller : Area {
    using Area::Area;
    // Ten units from the start begin the scrolling; from then on each move is taken, even one back
    // near the start. The end is taken too and clears the state for the next finger.
    bool pan(const Touch &touch) override {
        if (std::abs(touch.current.y - touch.start.y) < 10 && !panning) return false;
        panning = touch.phase != TouchPhase::Ended;
        ++pans;
        return true;
    }
    bool panning = false;
    int pans = 0;
};

struct TouchTest : testing::Test {
    Stage stage;
    std::string log;

    // Writes a letter for its name, then one for each phase: began, moved, ended, cancelled.
    template <class T = Area>
    T *make(Node *parent, Rect area, const char *name) {
        T *widget = parent->add(std::make_shared<T>(area));
        // The widget is held by a plain pointer: a shared one inside its own handler would keep it
        // alive forever.
        widget->onTouch([this, name, widget](const Touch &touch) {
            EXPECT_EQ(touch.sender, widget);
            log += name;
            // Picks the letter by the phase's number, so it depends on the order of the values in
            // TouchPhase.
            log += "bmec"[int(touch.phase)];
        });
        return widget;
    }
    // Empties the log as it reads it, so each check sees only what came after the last.
    std::string take() { return std::exchange(log, ""); }
};

}  // namespace

TEST_F(TouchTest, GoesToTheInnermostWidgetThatCanBeTouched) {
    // The point (40, 45) used below lies in all three: the icon covers 30 to 90 both ways, counted
    // from the window's corner.
    Area *window = make(stage.scene, {0, 0, 200, 200}, "W");
    Area *row = make(window, {20, 20, 100, 50}, "R");
    Area *icon = make(row, {10, 10, 60, 60}, "I");
    struct Case {
        const char *what;
        std::function<void()> change;
        const char *taker;
    } cases[] = {
        {"as it is", [] {}, "IbIe"},
        {"switched off", [&] { icon->setTouchable(false); }, "RbRe"},
        {"hidden above", [&] { row->setVisible(false); }, "WbWe"},
        {"lets through", [&] { row->setVisible(true), row->setTouchable(false), icon->setTouchable(true); }, "IbIe"},
        {"behind its parent", [&] { row->setTouchable(true), icon->setZ(-1); }, "RbRe"},
        {"in front again", [&] { icon->setZ(0); }, "IbIe"},
        {"clipped away",
         [&] {
             // The row now ends at a height of 35, below the finger at 45. The icon still reaches
             // there, but the clipping row hides that part of it.
             row->clipping = true, row->setSize({100, 15});
         },
         "WbWe"},
        {"off the stage", [&] { window->detach(); }, ""},
    };
    // The changes add up: each case starts from the tree the one before it left, so their order
    // matters.
    for (const Case &each : cases) {
        each.change();
        stage.tap({40, 45});
        EXPECT_EQ(take(), each.taker) << each.what;
    }
}

TEST_F(TouchTest, EndsInsideATurnedWidgetAndIsCancelledBesideIt) {
    Area *bar = make(stage.scene, {}, "B");
    bar->setSize({200, 20});
    bar->align({0.5f, 0.5f}, {300, 300});
    bar->setRotation(90);
    stage.drag({300, 390}, {300, 210});
    EXPECT_EQ(take(), "BbBmBe");
    // Turned by 90 degrees, the bar covers 290 to 310 across and 200 to 400 upwards. The point
    // (390, 300) would lie inside it if the turn were ignored.
    stage.drag({300, 390}, {390, 300});
    EXPECT_EQ(take(), "BbBmBc");
}

TEST_F(TouchTest, PannedListCancelsTheCellOnceAtTheRelease) {
    Scroller *list = make<Scroller>(stage.scene, {0, 0, 100, 300}, "L");
    Area *cell = make(list, {0, 0, 100, 40}, "C");
    stage.press({50, 20});
    stage.move({50, 25});
    // The finger has gone 5 units, which is short of the 10 that the list wants.
    EXPECT_EQ(list->pans, 0);
    stage.move({50, 39});
    // Only 2 units from the start, but the list is already scrolling and keeps the touch. The cell
    // goes on hearing moves and learns at the release that it was no tap.
    stage.move({50, 22});
    EXPECT_EQ(take(), "CbCmCmCm");
    stage.release({50, 20});
    EXPECT_EQ(take(), "Cc");
    EXPECT_EQ(list->pans, 3);

    stage.drag({50, 100}, {50, 200});
    EXPECT_EQ(take(), "LbLmLe") << "its own touch ends although it scrolled";

    // A cell that holds its touch keeps the list from scrolling under it.
    cell->holdTouch(true);
    int before = list->pans;
    stage.drag({50, 20}, {50, 200});
    stage.drag({50, 10}, {50, 35});
    EXPECT_EQ(take(), "CbCmCcCbCmCe") << "dragged out, then released on itself";
    EXPECT_FALSE(list->panning);
    // One for each release at most: a move that reached the list would have added more.
    EXPECT_LE(list->pans, before + 2) << "heard of the ends only";
}

TEST_F(TouchTest, EachWidgetFollowsOneFinger) {
    make(stage.scene, {0, 0, 100, 100}, "S");
    make(stage.scene, {200, 0, 100, 100}, "A");
    stage.press({50, 50}, 1);
    stage.press({250, 50}, 2);
    // The first finger already holds this widget, so the third is ignored from its beginning to
    // its end, without disturbing the first.
    stage.press({60, 60}, 3);
    stage.release({60, 60}, 3);
    stage.release({250, 50}, 2);
    stage.move({70, 70}, 1);
    stage.release({70, 70}, 1);
    EXPECT_EQ(log, "SbAbAeSmSe");
}

TEST_F(TouchTest, ListenersClaimAndObserversOnlySee) {
    make(stage.scene, {0, 0, 300, 300}, "B");
    Node *guide = stage.scene->add(std::make_shared<Node>());
    guide->listen([](const Touch &touch) { return touch.current.x > 100; },
                  [&](const Touch &touch) { log += touch.phase == TouchPhase::Began ? "(" : ")"; });
    // The observer writes one letter for each tap, before the widget or listener hears of it, and
    // takes nothing from them.
    int observer = stage.engine.touches().observe([&](const Touch &) { log += "o"; });
    stage.tap({50, 50});
    stage.tap({150, 50});
    EXPECT_EQ(take(), "oBbBeo()");
    // A place that a listener claims counts as having no widget, although one lies there.
    EXPECT_EQ(stage.engine.touches().widgetAt({150, 50}), nullptr);
    stage.engine.touches().stopObserving(observer);
    // A hidden node claims nothing, so the widget below gets its touches back.
    guide->setVisible(false);
    stage.tap({150, 50});
    EXPECT_EQ(take(), "BbBe");
}

// The first tap on a button changes what lies under the finger; then the finger taps again.
TEST_F(TouchTest, SecondTapMeansWhatTheFirstOneMeant) {
    struct Case {
        const char *what;
        // Runs between the two taps; the pause is counted after it.
        std::function<void(Area &window, Area &button)> change;
        double pause;
        Vec2 second;
        const char *heard;
    };
    // The button covers 20 to 70 across and 20 to 80 upwards. So "near" is on its neighbour, and
    // "far" is just above it, 40 units from the first tap.
    const Vec2 same{50, 50}, near{75, 50}, far{50, 90};
    auto cover = [this](Area &window, Area &) { make(window.parent(), {0, 0, 300, 300}, "T"); };
    const Case cases[] = {
        {"nothing", [](Area &, Area &) {}, 0, same, "BbBeBbBe"},
        {"nothing, and the finger goes on to the neighbour", [](Area &, Area &) {}, 0, near, "BbBeNbNe"},
        {"a tip opens", cover, 0.4, same, "BbBe"},
        {"a tip opens, and is seen", cover, 0.45, same, "BbBeTbTe"},
        {"a tip opens, and another place is meant", cover, 0.1, far, "BbBeTbTe"},
        {"the window closes", [](Area &window, Area &) { window.remove(); }, 0.1, same, "BbBe"},
        {"the button makes way", [](Area &, Area &button) { button.setVisible(false); }, 0.1, same, "BbBe"},
        {"another button stands there",
         [this](Area &window, Area &button) {
             // Another name at the same place means another button, and the tap is dropped. In the
             // next case the name is the same, so the new object is taken for the old button and
             // hears it.
             button.remove();
             make(&window, {20, 20, 50, 60}, "O")->setName("other");
         },
         0.1, same, "BbBe"},
        {"a refresh makes it anew",
         [this](Area &window, Area &button) {
             button.remove();
             make(&window, {20, 20, 50, 60}, "A")->setName("button");
         },
         0.1, same, "BbBeAbAe"},
    };
    for (const Case &each : cases) {
        stage.scene->removeAllChildren();
        // Long enough for the last case's taps to be forgotten.
        stage.advance(1);
        // Lies under everything, so a second tap that fell through a closed window would show up
        // as "U" instead of vanishing.
        make(stage.scene, {0, 0, 300, 300}, "U");
        Area *window = make(stage.scene, {0, 0, 200, 200}, "W");
        Area *button = make(window, {20, 20, 50, 60}, "B");
        button->setName("button");
        make(window, {70, 20, 50, 60}, "N");
        stage.tap(same);
        each.change(*window, *button);
        stage.advance(each.pause);
        // Must not be tap(), which would wait out the very moment this test is about.
        stage.touch(each.second);
        EXPECT_EQ(take(), each.heard) << each.what;
    }
}

TEST_F(TouchTest, ACrossBehindACrossIsMeant) {
    auto closes = [this](bool isCross) {
        auto *button = stage.scene->add(std::make_shared<Button>());
        button->setCross(isCross);
        button->setSize({40, 40});
        button->align({0, 0}, {0, 0});
        button->onTap([button] { button->remove(); });
    };
    // Added first, so the plain button lies below both crosses.
    closes(false);
    for (int i = 0; i < 2; ++i) closes(true);
    // The first two touches each close a cross, though only 0.1 s apart. The third would hit the
    // plain button, which is not what the finger was after, so it stays.
    for (size_t left : {2, 1, 1}) {
        stage.advance(0.1);
        stage.touch({20, 20});
        EXPECT_EQ(stage.scene->children().size(), left);
    }
}

TEST_F(TouchTest, WhoTapsOnIsHeardAgainAndADragIsNoTap) {
    make(stage.scene, {0, 0, 100, 100}, "B");
    Area *box = make(stage.scene, {0, 0, 100, 100}, "X");
    stage.touch({50, 50});
    box->remove();
    // No single pause is long enough, but together they last 0.6 s and one of the three taps is
    // heard: a dropped tap doesn't start the wait anew.
    for (int i = 0; i < 3; ++i) {
        stage.advance(0.2);
        stage.touch({50, 50});
    }
    EXPECT_EQ(take(), "XbXeBbBe");

    box = make(stage.scene, {0, 0, 100, 100}, "Y");
    stage.advance(1);
    // If this counted as a tap, the touch below would be dropped, because the widget under the
    // finger changes right after it.
    stage.drag({50, 90}, {50, 10});
    box->remove();
    stage.touch({50, 10});
    EXPECT_EQ(take(), "YbYmYeBbBe");
}

TEST_F(TouchTest, UnaskedBoxSleepsUntilItIsNoticed) {
    make(stage.scene, {0, 0, 300, 300}, "G");
    const auto tapFor = [this](double pause) {
        Area *box = make(stage.scene, {0, 0, 200, 200}, "B");
        make(box, {0, 0, 100, 100}, "X");
        // Called once the box has its content, before any finger comes near it.
        TapSense::get().letSleep(*box);
        for (int i = 0; i < 4; ++i) {
            stage.advance(pause);
            stage.touch({50, 50});
        }
        box->remove();
        stage.advance(1);
        return take();
    };
    EXPECT_EQ(tapFor(0.6), "XbXeXbXeXbXeXbXe");
    // Four taps in 1.2 s, of which one gets through. Those that are dropped don't fall through to
    // "G" below the box either.
    EXPECT_EQ(tapFor(0.3), "XbXe") << "on and on";
    EXPECT_EQ(tapFor(0.1), "");
}

TEST_F(TouchTest, GapBetweenTapsIsMeasuredFromTheLastAccepted) {
    int taps = 0;
    Area *button = make(stage.scene, {0, 0, 100, 100}, "");
    button->onTap([&] { ++taps; });
    button->setTapGap(1000);
    // The taps come at 0, 0.5 and 1.1 s, with a gap of 1000 ms. The second is refused, and the
    // third is 1.1 s after the first although only 0.6 s after the refused one.
    const int expected[] = {1, 1, 2};
    const double times[] = {0, 0.5, 0.6};
    for (int i = 0; i < 3; ++i) {
        stage.advance(times[i]);
        stage.tap({50, 50});
        EXPECT_EQ(taps, expected[i]) << i;
    }
}

// What the handler holds must live until it ends, whatever it tears down.
TEST_F(TouchTest, HandlersMayRemoveWhatTheyStandOn) {
    // They take away the window, the button twice, the row's children, the handler itself along
    // with the window, and the whole scene.
    const std::function<void(Area & button)> removals[] = {
        [](Area &button) { button.parent()->parent()->remove(); },
        [](Area &button) { button.remove(), button.remove(); },
        [](Area &button) { button.parent()->removeAllChildren(); },
        [](Area &button) { button.onTouch(nullptr), button.parent()->parent()->removeAllChildren(); },
        [](Area &) { Engine::get().replaceScene(std::make_shared<Scene>()); },
    };
    for (const auto &removal : removals) {
        // Asks the engine for the scene, because the last removal replaces the one that
        // stage.scene points to.
        Area *window = make(stage.engine.scene(), {0, 0, 200, 200}, "");
        Area *row = make(window, {0, 0, 200, 50}, "");
        Area *button = make(row, {0, 0, 50, 50}, "");
        // A weak pointer, so that the test itself doesn't keep the button alive.
        std::weak_ptr<Node> alive = button->shared();
        std::string message = "a text long enough to stand on the heap, where its end would be seen";
        // The message is copied into the handler. If the handler were destroyed while it runs, the
        // line after the removal would read freed memory.
        button->onTouch([&removal, this, button, message](const Touch &touch) {
            // Removes during the move, so a release is still to come for a widget that is gone.
            if (touch.phase == TouchPhase::Began) return;
            removal(*button);
            log = message;
        });
        stage.drag({25, 25}, {30, 30});
        EXPECT_EQ(take(), message);
        stage.advance(1);
        // After the touch and some time nothing may hold the button any longer, neither the
        // touches nor its own handler.
        EXPECT_FALSE(alive.lock());
    }
}

TEST_F(TouchTest, WidgetThatLeavesDuringItsTouchHearsNoMore) {
    // A shared pointer keeps the icon alive while it has no parent.
    auto icon = make(stage.scene, {0, 0, 50, 50}, "I")->shared();
    stage.press({20, 20});
    icon->detach();
    // Back at the same place under the same finger, yet the touch is not taken up again: leaving
    // the scene ended it without a word.
    stage.scene->add(icon);
    stage.move({25, 25});
    stage.release({25, 25});
    EXPECT_EQ(log, "Ib");
}

// What it meant when the finger came down may be gone with it.
TEST_F(TouchTest, WidgetThatIsHiddenDuringItsTouchIsCancelled) {
    Area *page = make(stage.scene, {0, 0, 100, 100}, "P");
    make(page, {0, 0, 50, 50}, "I");
    stage.press({20, 20});
    // Hides the parent, not the widget that holds the touch, which must be cancelled all the same.
    page->setVisible(false);
    stage.release({20, 20});
    EXPECT_EQ(log, "IbIc");
}

TEST_F(TouchTest, LostFingersCancelWhatTheyHold) {
    make(stage.scene, {0, 0, 50, 50}, "I");
    auto *node = stage.scene->add(std::make_shared<Node>());
    node->listen([](const Touch &touch) { return touch.start.x > 50; },
                 [this](const Touch &touch) { log += "Nn"[touch.phase == TouchPhase::Cancelled]; });
    stage.press({20, 20}, 1);
    stage.press({80, 20}, 2);
    // Both kinds of holders hear of it once, and what the same fingers do afterwards reaches
    // nobody.
    stage.engine.touches().cancelAll();
    stage.move({30, 30}, 1);
    stage.release({80, 20}, 2);
    EXPECT_EQ(log, "IbNIcn");
}

TEST_F(TouchTest, ATourTellsWhenItsTapIsCancelled) {
    Area *button = make(stage.scene, {100, 100, 50, 50}, "B");
    button->setName("button");
    // An empty answer means that the tap went through; anything else tells what went wrong.
    EXPECT_EQ(Tour::tap("button"), "");
    EXPECT_EQ(take(), "BbBe");
    // The button moves 600 units in 0.05 s, so it has left the finger before the tour lifts it and
    // the tap ends as cancelled.
    button->run(moveBy(0.05, {600, 0}));
    EXPECT_NE(Tour::tap("button"), "");
    EXPECT_EQ(take(), "BbBc");
}
