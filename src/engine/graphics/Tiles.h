// Which parts of a frame differ from the one before. Each tile keeps a fingerprint of all that is drawn on it, in its
// order: equal fingerprints, equal pixels.
#pragma once

#include <cstdint>
#include <vector>

#include "engine/graphics/Raster.h"

namespace engine {

class Tiles {
public:
    static constexpr int WIDTH = 128, HEIGHT = 32;  // pixels

    void begin(int width, int height, uint64_t background);  // a frame
    void add(const PixelBox &area, uint64_t print);          // lies within the frame
    std::vector<PixelBox> changed();                         // each within one row of tiles; ends the frame
    void forget() { before_.clear(); }                       // all of the next frame differs

    static uint64_t mix(uint64_t print, uint64_t value) {
        print = (print ^ value) * 0x9E3779B97F4A7C15;
        return print ^ print >> 32;
    }

private:
    int width_ = 0, height_ = 0, columns_ = 0;
    std::vector<uint64_t> prints_, before_;
};

}  // namespace engine
