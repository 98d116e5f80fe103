/*
 * Keeps the text as given in whole_ and what is shown of it in text_. Setters that can change the
 * extent end in fitText(), which wraps, shrinks or cuts the text and then sets the node's size.
 * Colours, shadow and outline matter only to draw() and need no new fit.
 */
#include "engine/ui/Label.h"

namespace engine {

Label::Label(std::string_view text, float fontSize, Color color) : whole_(text), color_(color) {
    style_.size = fontSize;
    fitText();
}

void Label::setText(std::string_view text) {
    // Compared with whole_, since text_ may hold a shortened form.
    if (text == whole_) return;
    whole_ = text;
    fitText();
}

void Label::setStyle(const TextStyle &style) {
    style_ = style;
    // The area decides the wrap width, whatever the given style says.
    style_.wrapWidth = area_.width;
    fitText();
}

void Label::setFontSize(float points) {
    style_.size = points;
    fitText();
}

void Label::setArea(Size area, HAlign align, VAlign valign) {
    area_ = area;
    valign_ = valign;
    style_.wrapWidth = area.width;
    style_.align = align;
    fitText();
}

void Label::setFit(Fit fit) {
    fit_ = fit;
    fitText();
}

void Label::setAlign(HAlign align, VAlign valign) {
    setArea(area_, align, valign);
}

void Label::setShadow(bool shadow, Color color, Vec2 offset) {
    shadow_ = shadow;
    shadowColor_ = color;
    shadowOffset_ = offset;
}

void Label::setOutline(float width, Color color) {
    outline_ = width;
    outlineColor_ = color;
}

void Label::squeezeIntoLine() {
    constexpr float SMALLEST = 13;   // points
    constexpr size_t LONGEST = 600;  // bytes: more than any line shows
    CachedText line;
    TextStyle style = style_;
    // Measured unwrapped, or a long text would take more lines and seem to fit. The area's width
    // returns below for drawing.
    style.wrapWidth = 0;
    std::string shown = whole_;
    auto fits = [&](const std::string &text) {
        line.setStyle(style);
        line.setText(text);
        return line.size().width <= area_.width;
    };
    while (fit_ == Fit::Shrink && style.size > SMALLEST && !fits(shown)) style.size -= 1;
    // Reached at once with Fit::Cut, and with Fit::Shrink when stepping down by a point at a time
    // to SMALLEST wasn't enough.
    if (!fits(shown)) {
        // True in the middle of a UTF-8 character. "é" is two bytes, and a cut between them would
        // leave half of it.
        auto continues = [&](size_t at) { return (uint8_t(shown[at]) & 0xc0) == 0x80; };
        size_t length = std::min(shown.size(), LONGEST);
        while (length > 0 && (continues(length) || !fits(shown.substr(0, length) + "…"))) --length;
        // If nothing fits beside it, the "…" stands alone.
        shown = shown.substr(0, length) + "…";
    }
    style.wrapWidth = area_.width;
    text_.setStyle(style);
    text_.setText(shown);
}

void Label::fitText() {
    if (fit_ != Fit::Wrap && area_.width > 0) {
        squeezeIntoLine();
    } else {
        text_.setStyle(style_);
        text_.setText(whole_);
    }
    // The text is measured only when a side of the area is open.
    Size text = area_.width > 0 && area_.height > 0 ? Size{} : text_.size();
    Node::setSize({area_.width > 0 ? area_.width : text.width, area_.height > 0 ? area_.height : text.height});
}

void Label::draw(Renderer &, const DrawState &state) {
    // Shares of what is left: the text's left edge follows its alignment when nothing wraps it.
    Size rest{size().width - text_.size().width, size().height - text_.size().height};
    // y grows upwards, so the rest lies below a text at the top: an area 100 high and a text of 40
    // give 60 for Top, 30 for Center and 0 otherwise.
    Vec2 corner{0, valign_ == VAlign::Top ? rest.height : valign_ == VAlign::Center ? rest.height / 2 : 0};
    if (shadow_) text_.drawShadow(corner + shadowOffset_, shadowColor_, state);
    if (outline_ > 0) {
        // Four shifted copies make the outline. They come before the text, which then covers their
        // middle.
        for (Vec2 side : {Vec2{-1, -1}, {-1, 1}, {1, -1}, {1, 1}})
            text_.drawShadow(corner + side * outline_, outlineColor_, state);
    }
    text_.draw(corner, color_, state);
}

std::shared_ptr<Widget> Label::cloneSelf() const {
    auto copy = std::make_shared<Label>();
    copy->whole_ = whole_;
    copy->style_ = style_;
    copy->fit_ = fit_;
    copy->text_ = text_;
    copy->color_ = color_;
    copy->area_ = area_;
    copy->valign_ = valign_;
    copy->setShadow(shadow_, shadowColor_, shadowOffset_);
    copy->setOutline(outline_, outlineColor_);
    copy->fitText();
    return copy;
}

}  // namespace engine
