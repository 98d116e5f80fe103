/*
 * Checks how a ListView lays out, scrolls and shares touches, by driving it on a Stage. The
 * fixture builds a fresh list of known size for each test, so the expected places follow from
 * simple sums: twenty rows of 50 make 1000, of which 300 are in view, so the list can scroll by
 * 700. Tests press, move and release a finger or change the rows, let time pass with `step` and
 * `advance`, and read the outcome through `topOf`. A negative `topOf` means that the row has gone
 * up past the list's upper edge.
 */
#include "engine/ui/ListView.h"

#include <gtest/gtest.h>

#include "Stage.h"
#include "engine/scene/Entrance.h"
#include "engine/ui/Box.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/PageView.h"

using namespace engine;

namespace {

// A list of 200 x 300 at (100, 100) with twenty rows of 50.
struct ListViewTest : testing::Test {
    Stage stage;
    ListView *list = stage.scene->add(std::make_shared<ListView>(Size{200, 300}));

    ListViewTest() {
        list->setPosition(100, 100);
        fill(20);
    }
    // Tags start at 0 again with each call, so after `clear` and `fill` a tag equals the row's
    // index.
    void fill(int rows) {
        for (int i = 0; i < rows; ++i) list->append(std::make_shared<Panel>(Size{200, 50}))->setTag(i);
    }
    std::string tags() const {
        std::string tags;
        for (const auto &row : list->rows()) tags += std::to_string(row->tag()) + " ";
        return tags;
    }
    // Where a row's upper edge lies below the list's own.
    float topOf(int row) {
        // Laying out first makes changes count that no frame has seen yet, so tests can ask right
        // after a call. The list's upper edge is at 100 + 300 = 400: a first row whose top is at
        // 440 gives -40.
        list->layOut();
        return 400 - list->row(row)->screenArea().top();
    }
    // The finger stays down at the end, and the caller has to release it. The step before each
    // move lets time pass between them, so that the drag has a speed.
    void slide(Vec2 from, Vec2 to, int steps = 10) {
        stage.press(from);
        for (int i = 1; i <= steps; ++i) {
            stage.step();
            stage.move(from + (to - from) * (float(i) / float(steps)));
        }
    }
};

}  // namespace

// The cell goes on hearing moves after the list has taken over the drag, but it no longer shows as
// pressed, and the release reaches it as a cancel instead of an end.
TEST_F(ListViewTest, DraggingTheListCancelsThePressedCellOnceAtTheRelease) {
    Button *cell = list->row(1)->add(std::make_shared<Button>());
    cell->setSize({100, 40});
    cell->setPosition(100, 25);
    std::string phases;
    // The phase's number picks the letter: begun, moved, ended, cancelled. The string has to
    // follow the order of the enum.
    cell->onTouch([&](const Touch &touch) { phases += "bmec"[int(touch.phase)]; });
    stage.step();

    stage.press({200, 325});
    EXPECT_TRUE(cell->pressed());
    stage.move({200, 330});
    EXPECT_EQ(topOf(0), 0) << "a finger is never quite still";
    // The finger is now 50 above where it went down. The first ten are taken off, which leaves 40.
    stage.move({200, 375});
    EXPECT_EQ(topOf(0), -40) << "less the first ten points";
    EXPECT_FALSE(cell->pressed());
    stage.move({200, 365});
    stage.release({200, 365});
    EXPECT_EQ(phases, "bmmmc");

    // The next touch starts afresh: a plain tap has to give one begin and one end, with nothing
    // left over from the cancelled one.
    phases.clear();
    stage.advance(1);
    stage.tap({200, 345});
    EXPECT_EQ(phases, "be");
}

TEST_F(ListViewTest, IconThatHoldsItsTouchIsDraggedOutAndTheListStays) {
    Button *icon = list->row(0)->add(std::make_shared<Button>());
    icon->setSize({40, 40});
    icon->setPosition(25, 25);
    icon->holdTouch(true);
    TouchPhase last{};
    icon->onTouch([&](const Touch &touch) { last = touch.phase; });
    stage.step();

    // The finger leaves the icon and is let go far outside it, which cancels the touch.
    slide({125, 375}, {500, 200});
    stage.release({500, 200});
    EXPECT_EQ(last, TouchPhase::Cancelled);
    // These 20 points are more than the ten that would start a drag of the list. The finger stays
    // on the icon, so the touch ends as a normal one.
    slide({125, 365}, {125, 385});
    stage.release({125, 385});
    EXPECT_EQ(last, TouchPhase::Ended);
    EXPECT_EQ(topOf(0), 0);
}

// The handler takes away the window that holds its own button. The button and the handler's
// captures must outlive the call, although nothing else in the test owns the window by then.
TEST_F(ListViewTest, RowButtonRemovesItsOwnWindowAndRunsToItsEnd) {
    auto window = std::make_shared<Panel>(Size{400, 400});
    window->add(list->shared());
    stage.scene->add(window);
    std::weak_ptr<Panel> alive = window;
    std::string said, words = "what the handler holds lives as long as it runs";
    Button *button = list->row(0)->add(std::make_shared<Button>());
    button->setSize({400, 100});
    // `root` is a plain pointer, because a shared one would make the window own itself by way of
    // its button, and `alive` would never expire. `words` is a copy inside the handler and is read
    // only after the removal, so it would be gone if the handler died with the window.
    button->onTap([&said, words, root = window.get()] {
        root->remove();
        said = words;
    });
    // From here on the scene's hold is what keeps the window alive.
    window.reset();
    stage.step();
    stage.tap({150, 390});
    EXPECT_EQ(said, words);
    // The window may last until the handler has returned, but not beyond the next step.
    stage.step();
    EXPECT_TRUE(alive.expired());
}

TEST_F(ListViewTest, RowsComeAndGoWhileWalkingTheList) {
    list->clear();
    fill(5);
    // Removing rows inside the loop must not upset the walk: tags 1 and 3 go, 0, 2 and 4 stay.
    for (const auto &row : list->rows()) {
        if (row->tag() % 2) row->remove();
    }
    auto late = [&](int tag, int index) {
        auto row = std::make_shared<Panel>(Size{200, 50});
        row->setTag(tag);
        list->insert(row, index);
    };
    // An index below zero means the front and one past the end means the back. 0 2 4 becomes 10 0
    // 2 4, then 10 11 0 2 4, then 12 follows at the end.
    late(10, -3);
    late(11, 1);
    late(12, 99);
    EXPECT_EQ(tags(), "10 11 0 2 4 12 ");
    EXPECT_EQ(topOf(2), 100);
    EXPECT_EQ(list->row(6), nullptr);
    EXPECT_EQ(std::dynamic_pointer_cast<ListView>(list->clone())->rows()[1]->tag(), 11) << "copies keep the order";
}

TEST_F(ListViewTest, LaysOutAgainWhenARowChangesAndKeepsThePlaceOfHiddenOnes) {
    list->row(1)->setSize({200, 80});
    list->row(2)->setVisible(false);
    stage.step();
    // Row 2 lies below 50 + 80 = 130. It is hidden but still takes up its 50, so row 3 starts at
    // 180.
    EXPECT_EQ(topOf(2), 130);
    EXPECT_EQ(topOf(3), 180);

    list->clear();
    fill(2);
    list->setGap(10);
    list->setStackedFromEnd(true);
    list->setGravity(ListGravity::CenterHorizontal);
    list->row(0)->setSize({100, 50});
    // Two rows and the gap make 50 + 10 + 50 = 110. Stacked from the end they leave 300 - 110 =
    // 190 free above them. The narrow row is centred at (200 - 100) / 2 = 50.
    EXPECT_EQ(topOf(0), 190);
    EXPECT_EQ(list->row(0)->position().x, 50);
}

// A jump must work on rows that were appended in the same call, before any frame, and the next
// step must not change the result. Per cents are of the 700 that can be scrolled and are held
// between 0 and 100.
TEST_F(ListViewTest, JumpsRightAfterFillingAndClampsPerCents) {
    struct Case {
        std::function<void()> jump;
        float top;
    } cases[] = {
        {[&] { list->scrollToBottom(); }, -700},     {[&] { list->scrollToPercent(50); }, -350},
        {[&] { list->scrollToPercent(230); }, -700}, {[&] { list->scrollToPercent(-5); }, 0},
        {[&] { list->setOffset({0, -500}); }, -200}, {[&] { list->scrollToTop(); }, 0},
    };
    for (const Case &each : cases) {
        list->clear();
        fill(20);
        each.jump();
        EXPECT_EQ(topOf(0), each.top);
        stage.step();
        EXPECT_EQ(topOf(0), each.top);
    }
    list->scrollToBottom(0.5, true);
    stage.advance(0.25);
    // Half the time has brought it more than half the way, so the movement is faster at first. The
    // further 0.3 seconds take it past its end at 0.5.
    EXPECT_LT(topOf(0), -350);
    EXPECT_GT(topOf(0), -700);
    stage.advance(0.3);
    EXPECT_EQ(topOf(0), -700);
}

// The rows are given a height of 0 and grow with their labels, by turns one line and three.
// Jumping to the bottom needs the real heights at once: the last row has to sit on the list's
// lower edge at 100 before the first frame and stay there after it.
TEST_F(ListViewTest, KnowsTheSizeOfRowsThatFitTheirTexts) {
    list->clear();
    for (int i = 0; i < 10; ++i) {
        auto row = std::make_shared<Box>(Size{200, 0});
        BoxStyle style;
        style.flow = Flow::Column;
        style.fitHeight = true;
        row->setBoxStyle(style);
        row->add(std::make_shared<Label>(i % 2 ? "一\n二\n三" : "一"));
        list->append(row);
    }
    list->scrollToBottom();
    float bottom = list->row(9)->screenArea().y;
    EXPECT_EQ(bottom, 100);
    stage.step();
    EXPECT_EQ(list->row(9)->screenArea().y, bottom);
}

// What is kept is the distance from the top, not the offset. With 30 rows an offset of -500 would
// show the list 700 down, but it stays at 200.
TEST_F(ListViewTest, KeepsItsPlaceOverClearAndRefill) {
    list->setOffset({0, -500});
    list->clear();
    fill(30);
    EXPECT_EQ(topOf(0), -200) << "in one call";
    // Here the list stands empty for several frames, and these must not make it forget its place.
    list->clear();
    stage.advance(0.5);
    fill(30);
    stage.step();
    EXPECT_EQ(topOf(0), -200) << "when the rows come later";
    list->setSize({200, 200});
    stage.step();
    list->setSize({200, 300});
    EXPECT_EQ(topOf(0), -200) << "over a change of its height";
    list->clear();
    // Eight rows make 400, so no more than 100 can be scrolled, and the kept 200 is cut to that.
    fill(8);
    stage.step();
    EXPECT_EQ(topOf(0), -100) << "as far as there are rows";
}

// The entrance moves rows while a layout gives them new places. Row 1 must end below the grown row
// 0, at 90, and not at the 50 it had when it set out.
TEST_F(ListViewTest, RowsThatAreMovingInArriveAtTheirPlace) {
    std::vector<Node *> rows;
    for (const auto &row : list->rows()) rows.push_back(row.get());
    enterStaggered(rows, {.from = {80, 0}, .step = 0.05, .seconds = 0.2});
    stage.advance(0.12);
    list->row(0)->setSize({200, 90});  // lays out in the middle of it
    // Twenty rows at 0.05 apart and 0.2 each need about 1.2 seconds, so the last has arrived by
    // then.
    stage.advance(2);
    EXPECT_EQ(list->row(1)->position().x, 0);
    EXPECT_EQ(topOf(1), 90);
}

TEST_F(ListViewTest, GlidesOnAndSpringsBack) {
    slide({200, 200}, {200, 300});
    stage.release({200, 300});
    float atRelease = topOf(0);
    stage.advance(0.1);
    EXPECT_LT(topOf(0), atRelease - 30) << "it glides on";

    int taps = 0;
    for (const auto &row : list->rows()) row->onTap([&] { ++taps; });
    // The first tap lands on a gliding list and only stops it. The second finds the list at rest
    // and reaches the row.
    stage.tap({200, 250});
    float caught = topOf(0);
    stage.advance(0.5);
    EXPECT_NEAR(topOf(0), caught, 1) << "a finger stops it";
    EXPECT_EQ(taps, 0) << "and taps nothing";
    stage.tap({200, 250});
    EXPECT_EQ(taps, 1);

    list->scrollToTop();
    // The finger goes down 200 with the list already at its top. Following it fully would give 200
    // - 10 = 190, so the result has to stay below that.
    slide({200, 350}, {200, 150});
    EXPECT_GT(topOf(0), 20) << "it gives way";
    EXPECT_LT(topOf(0), 190) << "but not as far as the finger goes";
    stage.release({200, 150});
    stage.advance(1.5);
    EXPECT_EQ(topOf(0), 0);
    EXPECT_FALSE(list->moving());

    slide({200, 350}, {200, 150});
    // This reference keeps the list alive while it has no parent. The finger is still down when
    // the list leaves, so the list has to drop the drag by itself and be back at its top.
    auto held = list->shared();
    list->detach();
    stage.scene->add(held);
    stage.step();
    EXPECT_EQ(topOf(0), 0) << "off the stage the finger lost it";
}

TEST_F(ListViewTest, TheMouseWheelScrolls) {
    stage.step();
    // Two notches in a row add up although the first has not finished moving: 60 each, 120
    // together.
    for (int i = 0; i < 2; ++i) stage.engine.touches().wheel({200, 200}, {0, 1});
    stage.advance(0.5);
    EXPECT_EQ(topOf(0), -120);
    // Five notches back would be 300, more than the 120 there are, so the list stops at its top.
    stage.engine.touches().wheel({200, 200}, {0, -5});
    stage.advance(0.5);
    EXPECT_EQ(topOf(0), 0);
}

// Rows that count how often they are drawn and asked for their size.
TEST_F(ListViewTest, WorksOnlyOnWhatIsInViewAndOnWhatChanged) {
    // These are static because the methods of a local struct cannot use the test's ordinary
    // variables.
    static int drawn, settled;
    struct Row : Panel {
        using Panel::Panel;
        void draw(Renderer &, const DrawState &) override { ++drawn; }
        void settleSize() override { ++settled; }
    };
    list->clear();
    for (int i = 0; i < 500; ++i) list->append(std::make_shared<Row>(Size{200, 50}));
    stage.step();
    EXPECT_EQ(settled, 500);
    drawn = settled = 0;
    list->scrollToPercent(50);
    list->row(3)->setPosition(10, 10);
    stage.step();
    // At half way about six rows of 50 fill the 300 in view. Twelve leaves room for those at the
    // edges, but not for drawing all 500.
    EXPECT_LE(drawn, 12);
    // Moving a row or scrolling changes no size, so no row is asked again.
    EXPECT_EQ(settled, 0);
}

TEST_F(ListViewTest, TheDirectionOfTheFingerChoosesBetweenListAndPages) {
    PageView *pages = stage.scene->add(std::make_shared<PageView>(Size{200, 300}));
    pages->setPosition(100, 100);
    // The list becomes the first page, so a finger on it could mean either of the two.
    pages->addPage(std::static_pointer_cast<Widget>(list->shared()));
    pages->addPage(std::make_shared<Panel>(Size{200, 300}));
    list->setPosition(0, 0);
    int turned = -1;
    pages->onTurn([&](int page) { turned = page; });
    stage.step();

    // Mostly upwards: the list scrolls and the pages stay where they are.
    slide({200, 200}, {210, 260});
    stage.release({210, 260});
    EXPECT_EQ(list->position().x, 0);
    EXPECT_LT(topOf(0), 0);
    // Lets the list come to rest, so that the next touch does not merely catch its glide.
    stage.advance(2);

    // Mostly sideways: the finger goes 150 to the left, less the first ten, which puts the page at
    // -140.
    slide({280, 200}, {130, 212});
    EXPECT_EQ(list->position().x, -140) << "pages tell their place during the drag";
    pages->setCurrent(0);
    EXPECT_EQ(list->position().x, -140) << "and stay under the finger";
    stage.release({130, 212});
    EXPECT_EQ(turned, 1);
    stage.advance(0.5);
    EXPECT_EQ(pages->page(1)->position().x, 0);
}
