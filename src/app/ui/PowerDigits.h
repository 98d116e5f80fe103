// Combat power: its caption and the number in golden digits.
#pragma once

#include "engine/ui/DigitLabel.h"
#include "engine/ui/Panel.h"

namespace ui {

class PowerDigits : public engine::Panel {
public:
    explicit PowerDigits(int power = 0);
    void setPower(int power);  // its width follows

private:
    engine::Node *caption_;
    engine::DigitLabel *digits_;
};

}  // namespace ui
