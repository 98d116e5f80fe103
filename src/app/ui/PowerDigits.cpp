/*
 * Sets a number 6 units to the right of a caption picture, both centred on the caption's height.
 * The constructor ends in setPower, which needs both children to exist.
 */
#include "app/ui/PowerDigits.h"

#include "engine/scene/Sprite.h"

namespace ui {

PowerDigits::PowerDigits(int power) {
    caption_ = add(std::make_shared<engine::Sprite>("#zhandouli.png"));
    digits_ = add(std::make_shared<engine::DigitLabel>("", "interface/big_pucture/power.png", engine::Size{18, 21}));
    caption_->align({0, 0.5}, {0, caption_->size().height / 2});
    digits_->align({0, 0.5}, {caption_->size().width + 6, caption_->size().height / 2});
    setPower(power);
}

void PowerDigits::setPower(int power) {
    digits_->setText(std::to_string(power));
    // The digits' x is their left edge, so adding their width gives the right end of the whole.
    setSize({digits_->position().x + digits_->size().width, caption_->size().height});
}

}  // namespace ui
