/*
 * Turns a definition's colour into the layout's tone for its quality, or keeps it when it is none
 * of the listed ones.
 */
#include "native/items/QualityColors.h"

#include <algorithm>
#include <string>

#include "engine/ui/Layout.h"

engine::Color qualityColor(int color) {
    // The search skips entry 0, so black is no quality; 0x00FF00 is found at index 2 and gives
    // "quality2".
    const auto *quality = std::find(std::begin(QUALITY_COLORS) + 1, std::end(QUALITY_COLORS), color);
    if (quality != std::end(QUALITY_COLORS))
        return engine::Layout::color("quality" + std::to_string(quality - QUALITY_COLORS));
    return color < 0 || color > 0xFFFFFF ? engine::Color{} : engine::Color::rgb(uint32_t(color));
}
