// A number in picture digits, cut from a strip of equal cells that follow the character codes: with 18 x 21 from "0"
// the first cell is "0"; with 20 x 24 from "+" it is "+". A character that the strip lacks leaves a blank cell.
#pragma once

#include "engine/graphics/NamedPicture.h"
#include "engine/ui/Widget.h"

namespace engine {

class DigitLabel : public Widget {
public:
    explicit DigitLabel(std::string_view text = {}, std::string_view strip = {}, Size cell = {}, char first = '0');

    void setStrip(std::string_view picture, Size cell, char first = '0');
    void setText(std::string_view text);
    const std::string &text() const { return text_; }

protected:
    std::shared_ptr<Widget> cloneSelf() const override;
    void draw(Renderer &renderer, const DrawState &state) override;

private:
    NamedPicture strip_;
    std::string text_;
    Size cell_;
    char first_ = '0';
};

}  // namespace engine
