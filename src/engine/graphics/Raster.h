// Draws textured parallelograms into memory, the way a graphics card does: a pixel belongs to a quad when its centre
// does, and textures are filtered. All pixels here are multiplied by their alpha.
#pragma once

#include <SDL_render.h>

#include <cstdint>

#include "engine/core/Types.h"

namespace engine {

struct Bitmap {
    uint32_t *pixels;
    int width, height;
    int inkTop = 0, inkBottom = height;  // the rows above and from there on are clear
};

struct PixelBox {
    int left = 0, top = 0, right = 0, bottom = 0;

    static PixelBox around(const Rect &area) {
        return {int(std::floor(area.x)), int(std::floor(area.y)), int(std::ceil(area.right())),
                int(std::ceil(area.top()))};
    }
    PixelBox cut(const PixelBox &by) const {
        return {std::max(left, by.left), std::max(top, by.top), std::min(right, by.right), std::min(bottom, by.bottom)};
    }
    bool empty() const { return left >= right || top >= bottom; }
    bool operator==(const PixelBox &) const = default;
};

// Around the pixels of the clip that a quad may touch.
PixelBox boxOf(const SDL_Vertex corners[4], const PixelBox &clip);

// `corners` go round the quad. Texture coordinates run from 0 to 1, colours are multiplied by their alpha too.
void drawQuad(const Bitmap &target, const PixelBox &clip, const Bitmap &texture, const SDL_Vertex corners[4]);

uint32_t premultiply(uint32_t pixel);
uint32_t unpremultiply(uint32_t pixel);

}  // namespace engine
