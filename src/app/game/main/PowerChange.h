// The combat power rolls to its new value and tells the difference. Leaves by itself.
#pragma once

#include <string>

#include "engine/scene/Node.h"

namespace engine {
class DigitLabel;
}

class PowerChange : public engine::Node {
public:
    PowerChange(int before, int now);

private:
    void roll(size_t place, char digit, double start);
    void showDifference(int difference);

    engine::DigitLabel *digits_;
    std::string text_;  // a blank where there is no digit yet
    float end_;
};
