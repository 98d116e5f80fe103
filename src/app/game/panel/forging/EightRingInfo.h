// The catalogue of the special rings, one at a time: what it does, which boss drops it, and how it is had for nothing.
// The server checks whatever is asked for here.
#pragma once

#include "app/game/panel/forging/ForgePage.h"

class SpecialRingPanel;

namespace data {
struct RingEntry;
}

class EightRingInfo : public ForgePage {
public:
    explicit EightRingInfo(SpecialRingPanel &window);

    void update() override { showRingInfo(1); }
    void showRingInfo(int index);  // from 1

private:
    const data::RingEntry *shown_ = nullptr;
};
