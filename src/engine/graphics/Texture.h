// A picture that can be drawn, and the rectangle of one that a sheet frame is.
#pragma once

#include <array>
#include <memory>

#include "engine/core/Types.h"
#include "engine/graphics/Image.h"

struct SDL_Texture;

namespace engine {

// Made by Renderer::createTexture. Lives as long as anyone holds it.
class Texture {
public:
    Texture(SDL_Texture *handle, int width, int height, float pixelsPerPoint);
    ~Texture();
    Texture(const Texture &) = delete;
    Texture &operator=(const Texture &) = delete;

    SDL_Texture *handle() const { return handle_; }
    int width() const { return width_; }    // pixels
    int height() const { return height_; }  // pixels
    float pixelsPerPoint() const { return pixelsPerPoint_; }

private:
    SDL_Texture *handle_;
    int width_, height_;
    float pixelsPerPoint_;
};

// What sprites and widgets draw. Null (no texture) draws nothing.
struct Picture {
    std::shared_ptr<Texture> texture;
    Rect pixels;                               // part of the texture, top-left origin
    Size size;                                 // natural size in points
    std::array<float, 4> borders{0, 0, 0, 0};  // nine-slice: left, right, top, bottom, in points

    explicit operator bool() const { return texture != nullptr; }
    // The part of this picture at `part` (points, from its upper left corner).
    Picture cut(const Rect &part) const;
};

}  // namespace engine
