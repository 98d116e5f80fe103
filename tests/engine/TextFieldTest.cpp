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
    TextField *field = add({300, 300});
    std::string changes;

    TextFieldTest() {
        field->onChange([this](const std::string &text) { changes += text + "|"; });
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
    press({TextKey::Left, TextKey::Backspace, TextKey::Home, TextKey::Delete, TextKey::Backspace, TextKey::End});
    keyboard.text("法师");
    EXPECT_EQ(changes, "剑|剑ab|剑b|b|b法师|");

    // A handler corrects what it is told about.
    field->onChange([this](const std::string &) { field->setText("99"); });
    keyboard.text("1");
    EXPECT_EQ(field->text(), "99");
    keyboard.text("\b\n");
    EXPECT_EQ(field->text(), "99");
}

TEST_F(TextFieldTest, HoldsWhatItsModeAndLengthAllow) {
    field->setMaxLength(4);
    keyboard.text("一二三四五");
    EXPECT_EQ(field->text(), "一二三四");
    keyboard.text("六");
    EXPECT_EQ(changes, "一二三四|");
    field->setText("abcdef");
    EXPECT_EQ(field->text(), "abcd");

    field->setText("");
    field->setMaxLength(0);
    field->setInputMode(InputMode::Decimal);
    keyboard.text("-1x2.5.-3");
    EXPECT_EQ(field->text(), "-12.53");
}

TEST_F(TextFieldTest, KeysBelongToTheInputMethodWhileItComposes) {
    keyboard.text("ab");
    press({TextKey::Left});
    changes.clear();
    keyboard.compose("zhong", 5);
    press({TextKey::Backspace, TextKey::Enter, TextKey::Escape});
    EXPECT_EQ(field->text(), "ab");
    EXPECT_TRUE(field->active());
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
    stage.step();
    press({TextKey::Backspace});
    EXPECT_EQ(field->text(), "ab");

    bool entered = false;
    field->onEnterKey([&] { entered = !field->active(); });
    press({TextKey::Enter});
    EXPECT_TRUE(entered);
}

TEST_F(TextFieldTest, OneFieldIsActiveUntilATapElsewhere) {
    TextField *other = add({300, 400});
    stage.tap({300, 400});
    EXPECT_EQ(keyboard.active(), other);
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
    other->remove();
    stage.step();
    EXPECT_EQ(keyboard.active(), nullptr);
}

TEST_F(TextFieldTest, TheCaretFollowsFingerAndLongTexts) {
    keyboard.text("一二三四");
    stage.tap({200 + 10 + 42, 300});
    keyboard.text("x");
    EXPECT_EQ(field->text(), "一二x三四");

    press({TextKey::End});
    keyboard.text("五六七八九十一二三四五六七八九十");
    EXPECT_NEAR(field->caretArea().right(), 390, 1);
    press({TextKey::Home});
    EXPECT_NEAR(field->caretArea().x, 210, 1);

    field->setStyle({.size = 20, .align = HAlign::Center});
    field->setText("");
    EXPECT_NEAR(field->caretArea().x, 300, 1);
}
