/*
 * Types into text fields through the engine's TextInputHost, as a keyboard, an input method or a
 * mouse would, and compares text, caret, clipboard and change events. The fixture puts one field
 * at (300, 300) and taps it, so each test starts with that field active and its changes gathered
 * in one string, a bar after each. Text and keys are given to the host, which passes them to the
 * active field. stage.step() matters between keys, because a key in the same frame as the end of a
 * composition still belongs to the input method.
 */
#include "engine/ui/TextField.h"

#include <gtest/gtest.h>

#include "Stage.h"
#include "engine/ui/Button.h"
#include "engine/ui/TextInputHost.h"

using namespace engine;

namespace {

struct TextFieldTest : testing::Test {
    Stage stage;
    TextInputHost &keyboard = stage.engine.textInput();
    // Must stay below stage: members are made in this order, and add() already uses the scene.
    TextField *field = add({300, 300});
    std::string changes;

    TextFieldTest() {
        field->onChange([this](const std::string &text) { changes += text + "|"; });
        // Makes the field active; without it the host would have no field to pass the text to.
        stage.tap({300, 300});
    }
    TextField *add(Vec2 at) {
        TextField *made = stage.scene->add(std::make_shared<TextField>(Size{200, 40}));
        made->setPosition(at);
        return made;
    }
    void press(std::initializer_list<TextKey> keys) {
        for (TextKey key : keys) keyboard.key(key);
    }
};

}  // namespace

TEST_F(TextFieldTest, EachEditOfThePlayerIsOneEventAndTextSetByCodeIsNone) {
    keyboard.text("剑");
    keyboard.text("ab");
    // Left and Backspace take the a, Home and Delete take the ideograph. The second Backspace
    // stands at the start, changes nothing and so adds no event.
    press({TextKey::Left, TextKey::Backspace, TextKey::Home, TextKey::Delete, TextKey::Backspace, TextKey::End});
    keyboard.text("法师");
    EXPECT_EQ(changes, "剑|剑ab|剑b|b|b法师|");

    // A handler corrects what it is told about.
    field->onChange([this](const std::string &) { field->setText("99"); });
    // setText() inside the handler raises no event of its own, otherwise the handler would call
    // itself without end.
    keyboard.text("1");
    EXPECT_EQ(field->text(), "99");
    // Control characters are dropped from typed text; they neither erase nor add a line.
    keyboard.text("\b\n");
    EXPECT_EQ(field->text(), "99");
}

TEST_F(TextFieldTest, HoldsWhatItsModeAndLengthAllow) {
    field->setMaxLength(4);
    // The length counts characters, not bytes: four ideographs fit, though each takes three bytes
    // in UTF-8.
    keyboard.text("一二三四五");
    EXPECT_EQ(field->text(), "一二三四");
    keyboard.text("六");
    // The sixth ideograph was refused whole, so it left no second event.
    EXPECT_EQ(changes, "一二三四|");
    field->setText("abcdef");
    EXPECT_EQ(field->text(), "abcd");

    field->setText("");
    // Zero lifts the limit, as the six characters expected below show.
    field->setMaxLength(0);
    field->setInputMode(InputMode::Decimal);
    // The x goes, and so do the second point and the minus that is not in front: what remains is
    // -12.53.
    keyboard.text("-1x2.5.-3");
    EXPECT_EQ(field->text(), "-12.53");
}

TEST_F(TextFieldTest, KeysBelongToTheInputMethodWhileItComposes) {
    keyboard.text("ab");
    press({TextKey::Left});
    changes.clear();
    keyboard.compose("zhong", 5);
    // Keys do nothing to the field here: Backspace erases no letter, and neither Enter nor Escape
    // ends the input.
    press({TextKey::Backspace, TextKey::Enter, TextKey::Escape});
    EXPECT_EQ(field->text(), "ab");
    EXPECT_TRUE(field->active());
    // The caret stands behind the composed letters although text() doesn't contain them yet. The
    // single ideograph that replaces them is narrower, so the caret moves back.
    float composing = field->caretArea().x;

    stage.step();
    keyboard.text("中");
    press({TextKey::Enter});  // the one that chose the candidate
    EXPECT_TRUE(field->active());
    EXPECT_EQ(changes, "a中b|");
    EXPECT_LT(field->caretArea().x, composing);

    stage.step();
    keyboard.compose("x", 1);
    stage.step();
    keyboard.compose("", 0);
    press({TextKey::Backspace});  // took the last letter of the composition
    EXPECT_EQ(field->text(), "a中b");
    // Only a new frame gives Backspace back to the field, where it takes the ideograph before the
    // caret.
    stage.step();
    press({TextKey::Backspace});
    EXPECT_EQ(field->text(), "ab");

    bool entered = false;
    // The field has stopped being active by the time its handler runs, so a handler may start
    // input elsewhere without its being ended afterwards.
    field->onEnterKey([&] { entered = !field->active(); });
    press({TextKey::Enter});
    EXPECT_TRUE(entered);
}

TEST_F(TextFieldTest, OneFieldIsActiveUntilATapElsewhere) {
    TextField *other = add({300, 400});
    stage.tap({300, 400});
    EXPECT_EQ(keyboard.active(), other);
    // A tap on the field that is already active must not end its input.
    other->tap();
    keyboard.text("x");
    EXPECT_EQ(other->text(), "x");
    EXPECT_EQ(field->text(), "");
    stage.tap({600, 100});
    EXPECT_EQ(keyboard.active(), nullptr);

    field->setEnabled(false);
    field->tap();
    EXPECT_FALSE(field->active());
    other->beginInput();
    // The host must let go of a field that leaves the scene; the step gives it the time to.
    other->remove();
    stage.step();
    EXPECT_EQ(keyboard.active(), nullptr);
}

// "[" and "]" stand around the selection, "|" at a caret without one, as the reader would see them.
TEST_F(TextFieldTest, SelectsCopiesAndPastesAsOnAnyDesktop) {
    enum { PLAIN, SHIFT };
    using Keys = std::vector<std::pair<TextKey, bool>>;
    const auto Left = TextKey::Left, Right = TextKey::Right, Home = TextKey::Home, End = TextKey::End;
    struct {
        const char *what, *text;
        Keys keys;
        // For cases that end with Paste, this is put on the clipboard beforehand and must still be
        // there afterwards. For the others the clipboard starts as "old", and this is what the
        // keys must have made of it.
        const char *clipboard, *expected;
        int maxLength = 0;
        InputMode mode = InputMode::Any;
        // A hidden text can be neither copied nor cut, and a step by words takes it whole, since
        // stopping at the gaps would tell where they are.
        bool hidden = false;
    } cases[] = {
        {"a character", "abc", {{Left, SHIFT}, {TextKey::Cut, PLAIN}}, "c", "ab"},
        {"there and back", "abc", {{Left, SHIFT}, {Right, SHIFT}, {TextKey::Cut, PLAIN}}, "old", "abc"},
        {"from the start",
         "剑客行",
         {{Home, PLAIN}, {Right, SHIFT}, {Right, SHIFT}, {TextKey::Cut, PLAIN}},
         "剑客",
         "行"},
        {"to the start", "abc", {{Left, PLAIN}, {Home, SHIFT}, {TextKey::Delete, PLAIN}}, "old", "c"},
        {"left ends it at its left",
         "abc",
         {{TextKey::SelectAll, PLAIN}, {Left, PLAIN}, {TextKey::Paste, PLAIN}},
         "old",
         "oldabc"},
        {"right at its right",
         "abc",
         {{Home, PLAIN}, {End, SHIFT}, {Right, PLAIN}, {TextKey::Paste, PLAIN}},
         "old",
         "abcold"},
        {"a word", "go 前往 town", {{TextKey::WordLeft, SHIFT}, {TextKey::Cut, PLAIN}}, "town", "go 前往 "},
        {"two words",
         "go 前往 town",
         {{Home, PLAIN}, {TextKey::WordRight, PLAIN}, {TextKey::WordRight, SHIFT}, {TextKey::Cut, PLAIN}},
         " 前往",
         "go town"},
        {"erases words",
         "one two three",
         {{TextKey::WordLeft, PLAIN}, {TextKey::WordBackspace, PLAIN}, {TextKey::WordDelete, PLAIN}},
         "old",
         "one "},
        {"copy and paste twice",
         "ab",
         {{TextKey::SelectAll, PLAIN}, {TextKey::Copy, PLAIN}, {TextKey::Paste, PLAIN}, {TextKey::Paste, PLAIN}},
         "ab",
         "abab"},
        {"nothing to copy", "ab", {{TextKey::Copy, PLAIN}, {TextKey::Cut, PLAIN}}, "old", "ab"},
        {"lines", "", {{TextKey::Paste, PLAIN}}, "\r\n one\r\ntwo\tthree\x7F\n", " one two three"},
        {"only breaks", "ab", {{TextKey::SelectAll, PLAIN}, {TextKey::Paste, PLAIN}}, "\n\n", "ab"},
        {"too long", "一二三", {{TextKey::Paste, PLAIN}}, "四五六", "一二三四", 4},
        {"in place of others",
         "一二三",
         {{Left, SHIFT}, {Left, SHIFT}, {TextKey::Paste, PLAIN}},
         "四五六七",
         "一四五六",
         4},
        {"no number", "1.5", {{TextKey::Paste, PLAIN}}, "a2.5x", "1.525", 0, InputMode::Decimal},
        {"another number",
         "1.5",
         {{TextKey::SelectAll, PLAIN}, {TextKey::Paste, PLAIN}},
         "-2.5",
         "-2.5",
         0,
         InputMode::Decimal},
        {"a secret stays one",
         "a b",
         {{TextKey::SelectAll, PLAIN}, {TextKey::Copy, PLAIN}, {TextKey::Cut, PLAIN}},
         "old",
         "a b",
         0,
         InputMode::Any,
         true},
        {"even its words", "a b", {{TextKey::WordBackspace, PLAIN}}, "old", "", 0, InputMode::Any, true},
    };
    for (const auto &c : cases) {
        SCOPED_TRACE(c.what);
        // Limits and mode come before the text, because setText() cuts to the length in force and
        // the last case may have left a shorter one.
        field->setMaxLength(c.maxLength);
        field->setInputMode(c.mode);
        field->setHidden(c.hidden);
        field->setText(c.text);
        // Each case starts with the caret at the end and nothing selected, wherever the last one
        // left them.
        press({End});
        bool takes = c.keys.back().first == TextKey::Paste;
        keyboard.setClipboard(takes ? c.clipboard : "old");
        for (auto [key, selecting] : c.keys) keyboard.key(key, selecting);
        EXPECT_EQ(field->text(), c.expected);
        EXPECT_EQ(keyboard.clipboard(), c.clipboard);
    }
}

TEST_F(TextFieldTest, IsSelectedByTheMouse) {
    // The field reaches from 200 to 400 and keeps a margin of 10 on each side.
    const float left = 210, width = 20;  // where the text begins, and an ideograph
    auto at = [&](float character) { return Vec2{left + character * width, 300}; };
    // Copy leaves the clipboard alone when nothing is selected, so emptying it first makes "" mean
    // no selection.
    auto selected = [&] {
        keyboard.setClipboard("");
        press({TextKey::Copy});
        return keyboard.clipboard();
    };
    keyboard.text("一二，三四五");
    // The pause keeps the next press from counting as another tap in a row with the one before.
    stage.advance(1);
    stage.drag(at(1), at(3));
    EXPECT_EQ(selected(), "二，");
    stage.advance(1);
    stage.drag(at(2), {left - 100, 500});
    EXPECT_EQ(selected(), "一二") << "a drag may end beside the field";
    stage.advance(1);
    // Taps in quick succession add up: the first sets the caret, the second takes the word as far
    // as the comma, the third takes the whole text.
    stage.tap(at(4.8f));
    EXPECT_EQ(selected(), "");
    stage.tap(at(4.8f));
    EXPECT_EQ(selected(), "三四五");
    stage.tap(at(4.8f));
    EXPECT_EQ(selected(), "一二，三四五");

    changes.clear();
    // Composing erases the selection at once, which is an event with an empty text, and the
    // finished ideograph is the second event.
    keyboard.compose("liu", 3);
    keyboard.text("六");
    EXPECT_EQ(changes, "|六|") << "what is composed takes the selection's place";
}

TEST_F(TextFieldTest, ASuggestionGivesWayToWhatIsTyped) {
    // Inside the field but to the right of the suggested text, so a tap here puts the caret at its
    // end.
    const Vec2 behind{380, 300};
    auto type = [&] { keyboard.text("me"); };
    // Waits first, so that it is a new tap and not the second of a double one.
    auto tap = [&] { stage.advance(1), stage.tap(behind); };
    auto leave = [&] { stage.tap({600, 100}), stage.advance(1); };
    // A drag of 3 units must count as a tap, not as selecting.
    auto tremble = [&] { stage.drag(behind, behind - Vec2{3, 0}); };
    const struct {
        const char *what;
        std::function<void()> deed;
        const char *expected;
    } cases[]{
        {"at once", [&] { type(); }, "me"},
        {"after erasing it", [&] { press({TextKey::Backspace}), type(); }, "me"},
        {"by an input method", [&] { keyboard.compose("wo", 2), keyboard.text("我"); }, "我"},
        {"after a look elsewhere", [&] { leave(), tap(), type(); }, "me"},
        {"by a hand that trembles", [&] { leave(), tremble(), type(); }, "me"},
        {"not behind an arrow", [&] { press({TextKey::Right}), type(); }, "test14me"},
        {"not after a second tap", [&] { tap(), type(); }, "test14me"},
        {"and is his own from then on", [&] { type(), leave(), tap(), type(); }, "meme"},
    };
    for (const auto &c : cases) {
        SCOPED_TRACE(c.what);
        // Ends the input of the last case, so that the tap below is what makes the field active
        // with the suggestion in it.
        leave();
        field->suggest("test14");
        tap();
        c.deed();
        EXPECT_EQ(field->text(), c.expected);
    }
}

TEST_F(TextFieldTest, TheCaretFollowsFingerAndLongTexts) {
    keyboard.text("一二三四");
    // 42 units into the text is 2.1 ideographs of 20, and the nearest gap is the one after the
    // second.
    stage.tap({200 + 10 + 42, 300});
    keyboard.text("x");
    EXPECT_EQ(field->text(), "一二x三四");

    press({TextKey::End});
    keyboard.text("五六七八九十一二三四五六七八九十");
    // Twenty ideographs and an x need over 400 units where 180 are visible, so the text has
    // scrolled and the caret stands at the right margin. Home scrolls it back.
    EXPECT_NEAR(field->caretArea().right(), 390, 1);
    press({TextKey::Home});
    EXPECT_NEAR(field->caretArea().x, 210, 1);

    field->setStyle({.size = 20, .align = HAlign::Center});
    field->setText("");
    // An empty centred text has its caret in the middle of the field.
    EXPECT_NEAR(field->caretArea().x, 300, 1);
}
