// A text, of one line or many. Its size is exact as soon as the text is set.
#pragma once

#include "engine/ui/CachedText.h"
#include "engine/ui/Widget.h"

namespace engine {

class Label : public Widget {
public:
    explicit Label(std::string_view text = {}, float fontSize = 20, Color color = {});

    void setText(std::string_view text);  // with line breaks and tabs
    const std::string &text() const { return whole_; }
    void setColor(Color color) { color_ = color; }
    Color color() const { return color_; }
    void setFontSize(float points);
    float fontSize() const { return style_.size; }
    void setStyle(const TextStyle &style);
    const TextStyle &style() const { return style_; }

    // Wraps and aligns within a fixed area; a side of 0 stays as long as the text needs. {0, 0} ends it.
    // An area narrower than a character holds one a line.
    void setArea(Size area, HAlign align = HAlign::Left, VAlign valign = VAlign::Top);
    Size area() const { return area_; }
    void setAlign(HAlign align, VAlign valign = VAlign::Top);
    void setSize(Size size) override { setArea(size, style_.align, valign_); }

    // What a text does that is wider than the area: it takes more lines, gets smaller, or ends in "…". One that is
    // still too wide when it is as small as can be read ends so too.
    enum class Fit : uint8_t { Wrap, Shrink, Cut };
    void setFit(Fit fit);
    Size textSize() const { return text_.size(); }  // of what is drawn

    void setShadow(bool shadow, Color color = {0, 0, 0, 160}, Vec2 offset = {2, -2});
    // For texts on pictures and in the world: can be read on any ground.
    void setOutline(float width, Color color = {0, 0, 0, 190});

protected:
    std::shared_ptr<Widget> cloneSelf() const override;
    void draw(Renderer &renderer, const DrawState &state) override;

private:
    void fitText();
    void squeezeIntoLine();

    std::string whole_;
    TextStyle style_;
    CachedText text_;  // what is drawn of them
    Fit fit_ = Fit::Wrap;
    Color color_, shadowColor_, outlineColor_;
    Vec2 shadowOffset_;
    Size area_;
    float outline_ = 0;
    VAlign valign_ = VAlign::Top;
    bool shadow_ = false;
};

}  // namespace engine
