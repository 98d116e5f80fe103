// The rectangles of one frame, cut to the clip and gathered into batches.
#pragma once

#include <memory>
#include <vector>

#include "engine/core/Types.h"
#include "engine/graphics/Output.h"

namespace engine {

// Corners clockwise from the upper left one. `texels` run from 0 to 1 over the texture.
std::array<SDL_Vertex, 4> quadOf(const Affine &toPixels, const Rect &target, const Rect &texels, SDL_Color color);

class Quads {
public:
    // Starts a frame. Nothing is ever drawn outside `stage`.
    void clear(const PixelBox &stage);
    void setClip(const PixelBox &clip) { clip_ = clip; }

    // `target`, with y upwards, goes through `toPixels`; `texels` are the part of the texture that is stretched over
    // it.
    void add(const std::shared_ptr<Texture> &texture, const Affine &toPixels, const Rect &target, const Rect &texels,
             SDL_Color color);

    const std::vector<Batch> &batches() const { return batches_; }
    const std::vector<SDL_Vertex> &corners() const { return corners_; }

private:
    void addUpright(const std::shared_ptr<Texture> &texture, Vec2 topLeft, Vec2 bottomRight, const Rect &texels,
                    SDL_Color color);
    void push(const std::shared_ptr<Texture> &texture, const PixelBox &clip, const std::array<SDL_Vertex, 4> &quad);

    PixelBox stage_, clip_;
    std::vector<Batch> batches_;
    std::vector<SDL_Vertex> corners_;
};

}  // namespace engine
