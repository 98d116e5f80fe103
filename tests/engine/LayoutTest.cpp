/*
 * Builds widgets from layout texts and compares their places and sizes with sums worked out from
 * the gaps, padding and fixed sizes. Where a width depends on the font, the test takes it from the
 * label itself. Changes made after parsing take effect with a step of the stage, and one step has
 * to settle the whole tree. Mistakes in a layout are collected aside, and the good parts are still
 * built.
 */
#include "engine/ui/Layout.h"

#include <gtest/gtest.h>

#include "engine/Stage.h"
#include "engine/ui/Box.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"

using namespace engine;

namespace {

class Layouts : public ::testing::Test {
protected:
    Layouts() { Layout::reload(); }  // other tests read other files
    // Mistakes are collected for the whole process, so what a test leaves behind is dropped for
    // the next one.
    ~Layouts() override { Layout::takeMistakes(); }
    Stage stage_;
};

}  // namespace

TEST_F(Layouts, ARowSharesItsSpaceAndFollowsATextThatGrows) {
    auto row = Layout::parse(R"({"type": "row", "size": [400, 40], "gap": 10, "align": "center", "children": [
        {"type": "text", "name": "label", "text": "一"},
        {"type": "panel", "name": "rest", "height": 20, "grow": 1},
        {"type": "button", "name": "button", "size": [80, 40], "text": "好"}]})",
                             "test");
    ASSERT_TRUE(row);
    EXPECT_TRUE(Layout::takeMistakes().empty());
    stage_.scene->add(row);

    auto *label = row->find<Label>("label");
    Node *rest = row->find("rest"), *button = row->find("button");
    // Two gaps of 10 make the 20. What the label and the button leave over goes to the widget that
    // grows.
    EXPECT_FLOAT_EQ(rest->size().width, 400 - 80 - 20 - label->size().width);
    EXPECT_FLOAT_EQ(button->screenRect().right(), 400);
    // Centred in the height of the row: (40 - 20) / 2.
    EXPECT_FLOAT_EQ(rest->screenRect().y, 10);

    float before = rest->size().width, grown = label->size().width;
    label->setText("一二三四五");
    stage_.step();
    // The variable grown holds the label's old width, so the bracket is what the label has gained
    // and the panel must lose.
    EXPECT_FLOAT_EQ(rest->size().width, before - (label->size().width - grown));
    EXPECT_FLOAT_EQ(rest->screenRect().x, label->size().width + 10);
}

TEST_F(Layouts, WhatGrowsDeepInsideMovesAllAroundItInTheSameFrame) {
    auto window = Layout::parse(R"({"type": "column", "children": [
        {"type": "column", "children": [{"type": "column", "children": [{"type": "text", "name": "text"}]}]},
        {"type": "panel", "name": "below", "size": [10, 10]}]})",
                                "test");
    stage_.scene->add(window);
    stage_.step();
    float low = window->size().height;
    auto *text = window->find<Label>("text");
    text->setText("一\n二\n三");
    // A single step: the new height has to pass through three columns at once, or the window would
    // lag behind its text.
    stage_.step();
    EXPECT_FLOAT_EQ(window->size().height, text->size().height + 10);
    EXPECT_GT(window->size().height, low);
}

TEST_F(Layouts, AWrappedTextMakesItsColumnHigher) {
    auto column = Layout::parse(R"({"type": "column", "width": 100, "pad": 10, "children": [
        {"type": "text", "name": "text", "wrap": true, "text": "一二三四五六七八九十"}]})",
                                "test");
    auto *text = column->find<Label>("text");
    // The width of 100 less a pad of 10 on both sides. No stage is stepped here, so parsing alone
    // must have laid the column out.
    EXPECT_FLOAT_EQ(text->size().width, 80);
    EXPECT_FLOAT_EQ(column->size().height, text->size().height + 20);
    EXPECT_GT(text->size().height, 50);
}

TEST_F(Layouts, ACopyPlacesItsChildrenToo) {
    auto row = Layout::parse(R"({"type": "row", "gap": 5, "children": [
        {"type": "panel", "name": "a", "size": [10, 10]}, {"type": "panel", "name": "b", "size": [10, 10]}]})",
                             "test");
    auto copy = row->clone();
    stage_.scene->add(copy);
    copy->find("a")->setSize({50, 10});
    stage_.step();
    // The copy must arrange its own children: 50 + 5 gives 55, while the original stays at 10 + 5.
    EXPECT_FLOAT_EQ(copy->find("b")->position().x, 55);
    EXPECT_FLOAT_EQ(row->find("b")->position().x, 15);
}

TEST_F(Layouts, MistakesNameTheFileTheNodeAndTheKey) {
    auto root = Layout::parse(R"({"type": "panel", "name": "root", "children": [
        {"type": "buton", "name": "x"}, {"type": "text", "name": "t", "colour": "red"},
        {"type": "text", "name": "u", "color": "#12", "text": "还在"},
        {"type": "image", "name": "i", "picture": "no_such_thing.png"}, 5]})",
                              "screen.json");
    ASSERT_TRUE(root);
    // A bad colour costs only the colour; the text is still built and shown.
    EXPECT_EQ(root->find<Label>("u")->text(), "还在");
    std::vector<std::string> mistakes = Layout::takeMistakes();
    // One for each faulty child, in the order of the text. The third, about the colour "#12", is
    // counted but its wording is not checked.
    ASSERT_EQ(mistakes.size(), 5u);
    EXPECT_EQ(mistakes[0], "screen.json: x: \"type\": no such kind: buton");
    EXPECT_EQ(mistakes[1], "screen.json: t: \"colour\": this kind of widget has no such key");
    EXPECT_EQ(mistakes[3], "screen.json: i: \"picture\": no such picture: no_such_thing.png");
    EXPECT_EQ(mistakes[4], "screen.json: not a widget");

    // Text that is not JSON and a layout that cannot be found both give a null pointer, so callers
    // must check.
    EXPECT_FALSE(Layout::parse("{", "broken.json"));
    EXPECT_FALSE(Layout::load("interface/there_is_no_such_layout"));
}
