/*
 * Puts widgets on a stage and checks the pixels, sizes and tags that come out. Before the engine
 * starts, the fixture writes small one-coloured pictures and a strip of numbered cells into a
 * temporary folder, so that a pixel's colour tells which picture or glyph was drawn. A pixel is
 * read after one more step of the stage, so changes made just before it count.
 */
#include <gtest/gtest.h>

#include <filesystem>

#include "Stage.h"
#include "TemporaryFolder.h"
#include "engine/ui/Button.h"
#include "engine/ui/CheckBox.h"
#include "engine/ui/DigitLabel.h"
#include "engine/ui/ImageView.h"
#include "engine/ui/Label.h"
#include "engine/ui/ListView.h"
#include "engine/ui/ProgressBar.h"
#include "engine/ui/RichText.h"
#include "engine/ui/TextField.h"

using namespace engine;

namespace {

constexpr uint32_t RED = 0xFF0000FF, GREEN = 0xFF00FF00, BLACK = 0xFF000000;

// Pictures are real files, so that pixels are known.
struct WidgetsTest : testing::Test {
    TemporaryFolder temporary;
    std::filesystem::path folder = temporary.path;
    // options() writes the pictures into folder, and members are initialised in the order they are
    // declared, so the stage must come last.
    Stage stage{options()};

    EngineOptions options() {
        Image(40, 20, RED).savePng(folder / "red.png");
        Image(40, 20, GREEN).savePng(folder / "green.png");
        Image strip(15 * 20, 24);  // from "+": each cell has a colour of its own
        for (int y = 0; y < 24; ++y) {
            // Counting starts at 1, so that plain black still means that nothing was drawn. The
            // strip runs from "+" to "9": "-" gets 3 and "5" gets 11.
            for (int x = 0; x < strip.width; ++x) strip.at(x, y) = BLACK | uint32_t(x / 20 + 1);
        }
        strip.savePng(folder / "strip.png");
        EngineOptions options;
        options.resources = {folder};
        return options;
    }

    uint32_t pixel(float x, float y) {
        stage.step();
        // Stage heights count upwards and picture rows downwards, so y 110 is found in row 529.
        return stage.engine.renderer().readPixels().at(int(x), 639 - int(y));
    }
    // The scene keeps the widget and the test gets a plain pointer to it. The widget's lower left
    // corner lands on the given point.
    template <class T, class... Arguments>
    T *make(Vec2 at, Arguments &&...arguments) {
        T *widget = stage.scene->add(std::make_shared<T>(std::forward<Arguments>(arguments)...));
        widget->align({0, 0}, at);
        return widget;
    }
};

}  // namespace

TEST_F(WidgetsTest, DigitsFollowTheCharacterCodesFromTheFirstGlyphOn) {
    DigitLabel *digits = make<DigitLabel>({100, 100}, "-57 é", "strip.png", Size{20, 24}, '+');
    EXPECT_EQ(digits->size(), (Size{100, 24}));
    // The space and é have no cell in the strip. They stay black but take up their 20 units, hence
    // the width of 100.
    const uint32_t cells[] = {3, 11, 13, 0, 0};
    for (int i = 0; i < 5; ++i) EXPECT_EQ(pixel(110 + 20 * float(i), 112), BLACK | cells[i]) << i;
}

TEST_F(WidgetsTest, BarFillsFromTheLeftAndStopsAtHundred) {
    for (bool sliced : {false, true}) {
        ProgressBar *bar = make<ProgressBar>({100, 100}, "red.png");
        bar->setSize({200, 20});
        bar->setSliced(sliced);
        // A quarter of 200 is 50, so the filling ends at x 150, between the two pixels read here.
        bar->setPercent(25);
        EXPECT_EQ(pixel(145, 110), RED);
        EXPECT_EQ(pixel(155, 110), BLACK);

        bar->setPercent(0);
        int steps = 0;
        // Twelve steps of 8.33 would make 100 exactly, but the rounded sum is expected to stay
        // just below. A thirteenth step follows, which setPercent has to stop at 100. Two seconds
        // leave room for about forty calls, so it is the condition that ends the counting.
        bar->run(every(0.05, [&] {
            if (bar->percent() < 100) bar->setPercent(bar->percent() + 5 / 0.6), ++steps;
        }));
        stage.advance(2);
        EXPECT_EQ(steps, 13);
        EXPECT_EQ(bar->percent(), 100);
        bar->remove();
    }
}

TEST_F(WidgetsTest, ButtonLooksPressedWhileFocusedAndGreyWhenNotBright) {
    Button *button = make<Button>({100, 100}, "red.png", "green.png");
    int taps = 0;
    button->onTap([&] { ++taps; });
    EXPECT_EQ(pixel(110, 110), RED);
    stage.press({110, 110});
    EXPECT_EQ(pixel(110, 110), GREEN);
    stage.release({110, 110});
    EXPECT_EQ(pixel(110, 110), RED);
    // Focus keeps the pressed picture after the finger has gone; without it the release brought
    // red back.
    button->setFocused(true);
    stage.tap({110, 110});
    EXPECT_EQ(pixel(110, 110), GREEN);
    button->setFocused(false);
    button->setBright(false);
    // A button that isn't bright still takes taps: this is the third one counted.
    stage.tap({110, 110});
    uint32_t grey = pixel(110, 110);
    // Equal red and green parts mean grey; the red picture itself would give 255 against 0.
    EXPECT_EQ(grey & 0xFF, grey >> 8 & 0xFF);
    EXPECT_EQ(taps, 3);
}

TEST_F(WidgetsTest, CheckBoxTellsOfTheTapsOfPlayersOnly) {
    CheckBox *box = make<CheckBox>({100, 100}, "red.png", "green.png");
    std::string log;
    box->onChange([&](bool selected) { log += selected ? "+" : "-"; });
    // Neither of these calls may reach the log. They leave the box unselected, so the first tap
    // logs "+" and the second "-".
    box->setSelected(true);
    box->setSelected(false);
    stage.tap({110, 110});
    EXPECT_EQ(pixel(110, 110), GREEN);
    box->tap();
    EXPECT_EQ(log, "+-");
}

TEST_F(WidgetsTest, LabelKnowsItsSizeBeforeItIsShown) {
    Label label("剑客", 20);
    Size two = label.size();
    EXPECT_FLOAT_EQ(two.width, 40);
    // The longest line decides the width, so a shorter second line changes the height alone.
    label.setText("剑客\n剑");
    EXPECT_EQ(label.size().width, two.width);
    EXPECT_EQ(label.size().height, two.height * 2);
    label.setText(" ");
    EXPECT_GT(label.size().width, 0);

    // A height of 0 lets the text decide it. Of characters 20 wide just one fits into 30, which
    // makes four lines; a height of 50 is then kept as it is.
    label.setArea({30, 0});
    label.setText("上古神兵");
    EXPECT_EQ(label.size(), (Size{30, two.height * 4})) << "one character a line";
    label.setArea({30, 50});
    EXPECT_EQ(label.size(), (Size{30, 50}));
}

TEST_F(WidgetsTest, RichTextWrapsAcrossRunsAndNodes) {
    auto text = std::make_shared<RichText>(Size{100, 60});
    text->addText("一二三", {Color::rgb(0xFF0000)}, 1);
    // An empty run adds neither width nor a row.
    text->addText("", {}, 2);
    auto icon = std::make_shared<ImageView>("red.png");
    text->addNode(icon, 3);
    text->addText("四五六\n七", {}, 4);
    text->setRowGap(5);
    stage.scene->add(text);
    text->setPosition(300, 300);

    // Three characters of 20 and the icon's 40 fill the first row's 100 exactly. The next run
    // starts a second row, and its line break a third. Three rows of 25 and two gaps of 5 make 85,
    // more than the text's own height of 60.
    EXPECT_EQ(text->lineCount(), 3);
    EXPECT_FLOAT_EQ(text->lineWidth(0), 100);
    EXPECT_FLOAT_EQ(text->lineWidth(1), 60);
    EXPECT_EQ(text->contentSize(), (Size{100, 85}));
    EXPECT_EQ(text->size(), (Size{100, 60}));
    // The text is centred on (300, 300), so its first row covers y 305 to 330 from x 250 on. The
    // icon begins after 60 units and is centred in the row's height.
    EXPECT_EQ(icon->screenArea(), (Rect{310, 307.5, 40, 20}));
    // The fourth point lies to the right of the second row's 60 units and so has no tag. The last
    // one hits the third row, although that hangs below the text's own area, which ends at y 270.
    struct Case {
        Vec2 point;
        int tag;
    } cases[] = {{{255, 320}, 1}, {{330, 320}, 3}, {{305, 290}, 4}, {{345, 290}, Node::NO_TAG}, {{255, 250}, 4}};
    for (const Case &each : cases) EXPECT_EQ(text->tagAt(each.point), each.tag) << each.point.x << " " << each.point.y;
}

TEST_F(WidgetsTest, ClonesAreDeepAndHaveNoHandlers) {
    auto row = std::make_shared<Panel>(Size{200, 50});
    row->setName("row");
    row->setFill({1, 2, 3, 4});
    Button *button = row->add(std::make_shared<Button>("red.png"), 7, 42);
    button->setTitle("领取");
    button->setTitleColor({9, 8, 7, 255});
    button->setFocused(true);
    bool tapped = false;
    button->onTap([&] { tapped = true; });
    // A running action belongs to the original; the copy has to start with none.
    button->run(repeatForever(fadeOut(1)));
    Label *label = button->add(std::make_shared<Label>("99", 16, Color{1, 1, 1, 255}));
    label->setPosition(28, -30);
    label->setVisible(false);
    CheckBox *box = row->add(std::make_shared<CheckBox>());
    box->setName("box");
    box->setSelected(true);
    box->setTouchable(false);
    auto list = std::make_shared<ListView>(Size{200, 300});
    list->append(row);

    // A clone must keep its own class at each depth, or the casts here and below would give null.
    auto copy = std::dynamic_pointer_cast<ListView>(list->clone());
    ASSERT_EQ(copy->count(), 1);
    auto *panel = dynamic_cast<Panel *>(copy->row(0));
    EXPECT_EQ(panel->name(), "row");
    EXPECT_EQ(panel->fill(), row->fill());
    auto *twin = dynamic_cast<Button *>(panel->widgetByTag(42));
    EXPECT_EQ(twin->title(), "领取");
    EXPECT_EQ(twin->titleColor(), button->titleColor());
    EXPECT_EQ(twin->z(), 7);
    EXPECT_EQ(twin->size(), button->size());
    EXPECT_TRUE(twin->focused());
    EXPECT_EQ(twin->runningActions(), 0u);
    // The flag is set by the original's handler, so a tap on the copy must leave it false.
    twin->tap();
    EXPECT_FALSE(tapped);
    auto *count = dynamic_cast<Label *>(twin->children()[0].get());
    EXPECT_EQ(count->text(), "99");
    EXPECT_EQ(count->position(), label->position());
    EXPECT_EQ(count->size(), label->size());
    EXPECT_FALSE(count->visible());
    EXPECT_TRUE(panel->find<CheckBox>("box")->selected());
    EXPECT_FALSE(panel->find<CheckBox>("box")->touchable());

    // A copy's text still decides its size.
    count->setText("9999");
    EXPECT_GT(count->size().width, label->size().width);
}
