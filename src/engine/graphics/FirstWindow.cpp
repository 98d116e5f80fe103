#include "engine/graphics/FirstWindow.h"

#include <SDL.h>

#include <algorithm>

namespace engine {

namespace {
constexpr int WIDTH = 1280, HEIGHT = 720, TITLE_BAR = 40;
}

WindowSize firstWindowIn(WindowSize room) {
    const int widest = room.first, highest = room.second - TITLE_BAR;
    int times = 1;  // more where that leaves a quarter of the screen free
    while ((times + 1) * WIDTH * 4 <= widest * 3 && (times + 1) * HEIGHT * 4 <= highest * 3) ++times;
    const int width = std::min(times * WIDTH, widest);
    return {width, std::min({times * HEIGHT, highest, width * 2 / 3})};  // no narrower than 3:2
}

WindowSize firstWindow() {
    SDL_Rect room{};
    // This stays open: a display that the last program leaves may start anew, and refuse the window meanwhile.
    const bool isKnown = SDL_InitSubSystem(SDL_INIT_VIDEO) == 0 && SDL_GetDisplayUsableBounds(0, &room) == 0;
    return isKnown ? firstWindowIn({room.w, room.h}) : WindowSize{WIDTH, HEIGHT};
}

}  // namespace engine
