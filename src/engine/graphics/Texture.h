// A picture that can be drawn, and the rectangle of one that a sheet frame is.
#pragma once

#include <array>
#include <memory>

#include "engine/core/Types.h"
#include "engine/graphics/Image.h"

namespace engine {

// Pixels where the renderer can draw them. Made by Renderer::createTexture; lives as long as anyone holds it.
class Texture {
public:
    virtual ~Texture() = default;
    Texture(const Texture &) = delete;
    Texture &operator=(const Texture &) = delete;

    int width() const { return width_; }    // pixels
    int height() const { return height_; }  // pixels

protected:
    Texture(int width, int height) : width_(width), height_(height) {}

private:
    int width_, height_;
};

// What sprites and widgets draw. Null (no texture) draws nothing.
struct Picture {
    std::shared_ptr<Texture> texture;
    Rect pixels;                               // part of the texture, top-left origin
    Size size;                                 // natural size in points
    std::array<float, 4> borders{0, 0, 0, 0};  // nine-slice: left, right, top, bottom, in points; all 0 = thirds
    Vec2 foot;                                 // where a figure stands on the ground, from its lower left corner

    explicit operator bool() const { return texture != nullptr; }
    // The part of this picture at `part` (points, from its upper left corner).
    Picture cut(const Rect &part) const;
    bool operator==(const Picture &) const = default;
};

}  // namespace engine
