/*
 * Maps each character to a cell of the strip by its distance from first_ and draws the cells side
 * by side. The node's size follows from the cell and the number of characters, so both setters end
 * in setText().
 */
#include "engine/ui/DigitLabel.h"

#include "engine/core/Utf8.h"

namespace engine {

DigitLabel::DigitLabel(std::string_view text, std::string_view strip, Size cell, char first) {
    setStrip(strip, cell, first);
    setText(text);
}

void DigitLabel::setStrip(std::string_view picture, Size cell, char first) {
    strip_.set(picture);
    cell_ = cell;
    first_ = first;
    // The text is the same, but the size depends on the new cell: "12" in cells of 18 x 21 is 36 x
    // 21.
    setText(std::string(text_));
}

void DigitLabel::setText(std::string_view text) {
    text_ = text;
    Node::setSize({cell_.width * float(utf8::length(text_)), cell_.height});
}

void DigitLabel::draw(Renderer &renderer, const DrawState &state) {
    const Picture &strip = strip_.get();
    Rect target{0, 0, cell_.width, cell_.height};
    for (std::string_view rest = text_; !rest.empty(); target.x += cell_.width) {
        // From "0" with cells 18 wide, "2" is cut at (50 - 48) * 18 = 36.
        float at = (float(utf8::next(rest)) - float(first_)) * cell_.width;
        if (at < 0 || at + cell_.width > strip.size.width) continue;
        renderer.draw(strip.cut({at, 0, cell_.width, cell_.height}), target, state, tint());
    }
}

std::shared_ptr<Widget> DigitLabel::cloneSelf() const {
    auto copy = std::make_shared<DigitLabel>();
    copy->strip_ = strip_;
    copy->text_ = text_;
    copy->cell_ = cell_;
    copy->first_ = first_;
    return copy;
}

}  // namespace engine
