// Where the renderer's batches go: a graphics card through SDL, or memory. Both give the same picture.
// Pixels and colours are multiplied by their alpha, so that filtered edges have no dark fringes, and a colour without
// alpha adds light.
#pragma once

#include <SDL_render.h>

#include <memory>
#include <span>
#include <vector>

#include "engine/graphics/Image.h"
#include "engine/graphics/Raster.h"
#include "engine/graphics/Texture.h"

struct SDL_Window;

namespace engine {

// Quads that one call can draw: four corners each, going round.
struct Batch {
    std::shared_ptr<Texture> texture;
    PixelBox clip;
    int firstCorner = 0, corners = 0;
};

class Output {
public:
    virtual ~Output() = default;

    virtual SDL_Point size() const = 0;  // pixels
    virtual void resize(int width, int height) = 0;

    virtual std::shared_ptr<Texture> createTexture(int width, int height) = 0;
    virtual void update(Texture &texture, int x, int y, const Image &part) = 0;
    virtual Image read(const std::shared_ptr<Texture> &texture, const PixelBox &part) = 0;

    virtual void draw(SDL_Color background, std::span<const Batch> batches, std::span<const SDL_Vertex> corners) = 0;
    virtual Image readFrame() = 0;  // after draw(), before show()
    virtual void show() = 0;
};

// With a window, for machines that can't draw by graphics card; without one, for tests and tours.
std::unique_ptr<Output> memoryOutput(int width, int height, SDL_Window *window = nullptr);
// Null when the machine has no accelerated drawing.
std::unique_ptr<Output> acceleratedOutput(SDL_Window *window);

}  // namespace engine
