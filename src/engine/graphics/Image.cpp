/*
 * Reads picture files into plain RGBA pixels and writes such pixels as PNG, with SDL surfaces as
 * short-lived go-betweens that free themselves.
 */
#include "engine/graphics/Image.h"

#include <SDL_image.h>

#include <cstring>

#include "engine/core/Log.h"

namespace engine {

namespace {

struct FreeSurface {
    void operator()(SDL_Surface *surface) const { SDL_FreeSurface(surface); }
};
using Surface = std::unique_ptr<SDL_Surface, FreeSurface>;

}  // namespace

std::optional<Image> Image::load(const std::filesystem::path &file) {
    Surface decoded(IMG_Load(file.c_str()));
    Surface surface(decoded ? SDL_ConvertSurfaceFormat(decoded.get(), SDL_PIXELFORMAT_RGBA32, 0) : nullptr);
    if (!surface) {
        logWarning("picture not readable: %s (%s)", file.c_str(), IMG_GetError());
        return std::nullopt;
    }
    Image image(surface->w, surface->h);
    for (int y = 0; y < image.height; ++y) {
        // SDL may pad its rows, so the pitch can exceed four bytes a pixel and each row is copied
        // by itself.
        const char *row = static_cast<const char *>(surface->pixels) + size_t(y) * size_t(surface->pitch);
        std::memcpy(&image.at(0, y), row, size_t(image.width) * sizeof(uint32_t));
    }
    return image;
}

bool Image::savePng(const std::filesystem::path &file) const {
    // The surface only borrows the pixels, and freeing it leaves them alone. The cast is there
    // because SDL asks for a writable pointer.
    Surface surface(SDL_CreateRGBSurfaceWithFormatFrom(const_cast<uint32_t *>(pixels.data()), width, height, 32,
                                                       width * int(sizeof(uint32_t)), SDL_PIXELFORMAT_RGBA32));
    return surface && IMG_SavePNG(surface.get(), file.c_str()) == 0;
}

}  // namespace engine
