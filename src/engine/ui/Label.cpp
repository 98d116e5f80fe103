#include "engine/ui/Label.h"

namespace engine {

Label::Label(std::string_view text, float fontSize, Color color) : color_(color) {
    TextStyle style;
    style.size = fontSize;
    text_.setStyle(style);
    text_.setText(text);
    fitText();
}

void Label::setText(std::string_view text) {
    if (text_.setText(text)) fitText();
}

void Label::setStyle(const TextStyle &style) {
    TextStyle whole = style;
    whole.wrapWidth = area_.width;
    if (text_.setStyle(whole)) fitText();
}

void Label::setFontSize(float points) {
    TextStyle style = text_.style();
    style.size = points;
    setStyle(style);
}

void Label::setFont(std::string_view name) {
    TextStyle style = text_.style();
    style.font = name;
    setStyle(style);
}

void Label::setArea(Size area, HAlign align, VAlign valign) {
    area_ = area;
    valign_ = valign;
    TextStyle style = text_.style();
    style.wrapWidth = area.width;
    style.align = align;
    text_.setStyle(style);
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

void Label::fitText() {
    Size text = area_.width > 0 && area_.height > 0 ? Size{} : text_.size();
    Node::setSize({area_.width > 0 ? area_.width : text.width, area_.height > 0 ? area_.height : text.height});
}

void Label::draw(Renderer &, const DrawState &state) {
    // Shares of what is left: the text's left edge follows its alignment when nothing wraps it.
    Size rest{size().width - text_.size().width, size().height - text_.size().height};
    Vec2 corner{0, valign_ == VAlign::Top ? rest.height : valign_ == VAlign::Center ? rest.height / 2 : 0};
    if (shadow_) text_.drawShadow(corner + shadowOffset_, shadowColor_, state);
    if (outline_ > 0) {
        for (Vec2 side : {Vec2{-1, -1}, {-1, 1}, {1, -1}, {1, 1}})
            text_.drawShadow(corner + side * outline_, outlineColor_, state);
    }
    text_.draw(corner, color_, state);
}

std::shared_ptr<Widget> Label::cloneSelf() const {
    auto copy = std::make_shared<Label>();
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
