/*
 * Turns stencils into a mask of the output's size: their pictures are read back, made solid and
 * drawn white in memory, then the whole is inverted and kept until the holes, the transform or the
 * size differ.
 */
#include "engine/graphics/StencilMask.h"

#include "engine/graphics/Output.h"
#include "engine/graphics/Quads.h"

namespace engine {

const std::shared_ptr<Texture> &StencilMask::get(std::span<const Renderer::Stencil> holes, const Affine &toPixels,
                                                 Output &output) {
    SDL_Point size = output.size();
    bool fits = texture_ && texture_->width() == size.x && texture_->height() == size.y;
    if (fits && toPixels == toPixels_ && std::equal(holes.begin(), holes.end(), holes_.begin(), holes_.end())) {
        return texture_;
    }
    Image drawn(size.x, size.y);
    Bitmap bitmap{drawn.pixels.data(), drawn.width, drawn.height};
    for (const Renderer::Stencil &hole : holes) {
        if (!hole.picture) continue;
        Image stencil = output.read(hole.picture.texture, PixelBox::around(hole.picture.pixels));
        for (uint32_t &pixel : stencil.pixels) pixel = pixel >> 24 ? 0xFFFFFFFF : 0;  // filtering rounds the edges
        auto quad = quadOf(toPixels * hole.transform, hole.target, {0, 0, 1, 1}, {255, 255, 255, 255});
        drawQuad(bitmap, {0, 0, size.x, size.y}, {stencil.pixels.data(), stencil.width, stencil.height}, quad.data());
    }
    // Inverts the alpha and copies it to all four bytes, so the white stays premultiplied: alpha
    // 255 becomes 0, and 55 becomes 200, or 0xC8C8C8C8.
    for (uint32_t &pixel : drawn.pixels) pixel = (255 - (pixel >> 24)) * 0x01010101;
    if (!fits) texture_ = output.createTexture(size.x, size.y);
    output.update(*texture_, 0, 0, drawn);
    holes_.assign(holes.begin(), holes.end());
    toPixels_ = toPixels;
    return texture_;
}

}  // namespace engine
