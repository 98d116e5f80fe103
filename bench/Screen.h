// The screen that the benchmarks draw: icons and texts side by side.
#pragma once

#include "engine/core/Types.h"
#include "engine/graphics/Image.h"

// Gives the drawing benchmarks one common screen: its size, the places of icons and texts, and
// their contents. Places follow from the index alone, so different ways of drawing get the same
// picture.
inline constexpr int WIDTH = 960, HEIGHT = 640;
inline constexpr int ICONS = 1500, ICON = 32, KINDS = 40, TEXTS = 200;
inline constexpr float FONT_SIZE = 16;

// Rows of 50, closer than an icon is wide, so neighbours overlap: icon 73 stands at (437, 20).
inline engine::Vec2 iconPlace(int i) {
    return {float(i % 50 * 19), float(i / 50 * 20)};
}
inline engine::Vec2 textPlace(int i) {
    return {float(i % 8 * 118 + 5), float(i / 8 * 24 + 10)};
}
inline std::string textOf(int i) {
    return "等级" + std::to_string(i) + " 龙鳞宝剑";
}

// A disc with soft edges.
inline engine::Image iconImage(int kind) {
    engine::Image image(ICON, ICON);
    for (int y = 0; y < ICON; ++y) {
        for (int x = 0; x < ICON; ++x) {
            float distance = std::hypot(float(x) - 15.5f, float(y) - 15.5f);
            uint32_t alpha = uint32_t(std::clamp(16 - distance, 0.f, 1.f) * 255);
            image.at(x, y) = alpha << 24 | uint32_t(kind * 6) << 16 | uint32_t(y * 8) << 8 | uint32_t(x * 8);
        }
    }
    return image;
}
