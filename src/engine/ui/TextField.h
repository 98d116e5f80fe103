// A line that the player types into, also with an input method: what is being composed is drawn underlined at the
// caret. One field at a time is active; a tap elsewhere ends the input. It selects, copies and pastes as the fields of
// any desktop do; what is hidden can't be copied.
#pragma once

#include "engine/graphics/NamedPicture.h"
#include "engine/ui/CachedText.h"
#include "engine/ui/EditedLine.h"
#include "engine/ui/Widget.h"

namespace engine {

enum class InputMode : uint8_t { Any = 0, Decimal = 5 };
enum class TextKey : uint8_t {
    Left,
    Right,
    WordLeft,
    WordRight,
    Home,
    End,
    Backspace,
    Delete,
    WordBackspace,
    WordDelete,
    SelectAll,
    Copy,
    Cut,
    Paste,
    Enter,
    Escape,
};

class TextField : public Widget {
public:
    explicit TextField(Size size = {}, float fontSize = 20);
    ~TextField() override;
    // A new field for the place of another: with its size, tag, position, anchor, z-order and maximum length.
    static std::shared_ptr<TextField> inPlaceOf(const TextField &field);

    void setText(std::string_view text);  // no event; what exceeds the maximum is cut off
    void suggest(std::string_view text);  // the same; until it is edited, the input begins with all of it selected
    const std::string &text() const { return line_.text(); }
    void setPlaceholder(std::string_view text, float fontSize = 0);  // 0: the field's own size
    void setPlaceholderColor(Color color) { placeholderColor_ = color; }
    void setMaxLength(int characters);  // 0: as long as one likes
    int maxLength() const { return maxLength_; }
    void setInputMode(InputMode mode) { mode_ = mode; }
    void setHidden(bool hidden);  // a dot for each character
    void setEnabled(bool enabled);
    bool enabled() const { return enabled_; }

    void setColor(Color color) { color_ = color; }
    Color color() const { return color_; }
    void setStyle(const TextStyle &style);
    void setFontSize(float points);
    void setBackground(std::string_view picture, PictureSource source = PictureSource::File);  // sliced; "" for none

    // Once for each insertion and each deletion by the player.
    void onChange(std::function<void(const std::string &text)> changed) { changed_ = std::move(changed); }
    void onEnterKey(std::function<void()> entered) { entered_ = std::move(entered); }  // the input ends first

    void beginInput();  // the caret and the soft keyboard come
    void endInput();
    bool active() const;

    // From the TextInputHost while the field is active.
    void insert(std::string_view typed);
    void compose(std::string_view text, int caret);  // not yet part of the text; "" ends it
    void key(TextKey key, bool selecting = false);   // with Shift, what moves the caret selects
    const std::string &composition() const { return composition_; }
    Rect caretArea() const;  // on the screen

    void touch(const Touch &touch) override;
    void onExit() override { endInput(); }

protected:
    std::shared_ptr<Widget> cloneSelf() const override;
    void draw(Renderer &renderer, const DrawState &state) override;

private:
    size_t placeBy(TextKey key) const;  // where such a key takes the caret
    void eraseTo(size_t place);         // or the selection
    void replaceSelection(std::string_view text);
    std::string allowedOf(std::string_view typed) const;  // what of it may take the selection's place
    bool copy() const;
    void press(const Touch &touch);

    void show();  // after any change: what stands in the line, and how far it is pushed left
    float leftOf(const CachedText &line) const;
    float xOf(size_t character) const { return carets_[std::min(character, carets_.size() - 1)]; }
    size_t characterAt(Vec2 screen) const;
    size_t placeAt(Vec2 screen) const;  // between two characters
    size_t shownCaret() const { return line_.caret() + (composition_.empty() ? 0 : composedCaret_); }

    EditedLine line_;
    std::string composition_;
    size_t composedCaret_ = 0;
    CachedText shown_, placeholder_;
    std::vector<float> carets_{0};  // their places in the shown line
    int presses_ = 0;               // shortly after each other, at one place
    int64_t lastPressMs_ = 0;
    Vec2 lastPress_;
    NamedPicture background_;
    Color color_, placeholderColor_{150, 140, 120, 255};
    std::function<void(const std::string &)> changed_;
    std::function<void()> entered_;
    int64_t blinksFrom_ = 0;  // ms
    float pushed_ = 0;        // points of the line beyond the left edge
    int maxLength_ = 0;
    InputMode mode_ = InputMode::Any;
    bool suggested_ = false, hidden_ = false, enabled_ = true;
};

}  // namespace engine
