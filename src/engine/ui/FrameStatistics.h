// A line in the lower left corner for those who build the game: frames a second, the longest of them, draw calls.
#pragma once

#include "engine/ui/Label.h"

namespace engine {

class FrameStatistics : public Label {
public:
    FrameStatistics();

    // Once a frame; the text changes twice a second.
    void count(double seconds, int drawCalls);

private:
    int frames_ = 0;
    double seconds_ = 0, longest_ = 0;
};

}  // namespace engine
