/*
 * Adds up frames until they fill half a second, then shows their average rate, the longest one in
 * milliseconds and the last frame's draw calls, and begins again from zero.
 */
#include "engine/ui/FrameStatistics.h"

#include <cstdio>

namespace engine {

namespace {
constexpr double INTERVAL = 0.5;
}

FrameStatistics::FrameStatistics() : Label("", 16) {
    setOutline(2);
    setAnchor({0, 0});
    setPosition(8, 24);
}

void FrameStatistics::count(double seconds, int drawCalls) {
    ++frames_, seconds_ += seconds, longest_ = std::max(longest_, seconds);
    if (seconds_ < INTERVAL) return;
    char line[80];
    std::snprintf(line, sizeof line, "%.0f fps  %.0f ms  %d draw calls", frames_ / seconds_, longest_ * 1000,
                  drawCalls);
    setText(line);
    frames_ = 0, seconds_ = longest_ = 0;
}

}  // namespace engine
