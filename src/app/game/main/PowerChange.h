// The combat power rolls to its new value and tells the difference.
#pragma once

#include <functional>
#include <string>

#include "engine/scene/Node.h"

namespace engine {
class DigitLabel;
}

class PowerChange : public engine::Node {
public:
    PowerChange(int before, int now, std::function<void()> faded);

private:
    void roll(size_t place, char digit, double start);

    engine::DigitLabel *digits_;
    std::string text_;  // a blank where there is no digit yet
};
