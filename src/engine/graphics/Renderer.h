// Draws textured rectangles in few large batches: through SDL to a window, or to memory where there is no display.
// Coordinates are design points with the origin at the lower left; the renderer scales them to the output.
#pragma once

#include <memory>
#include <span>
#include <string>

#include "engine/core/Types.h"
#include "engine/graphics/Image.h"
#include "engine/graphics/Texture.h"

struct SDL_Window;

namespace engine {

class Atlas;

enum class Blend : uint8_t { Normal, Additive };

// How a node's picture is drawn: where, how opaque, with or without its colours.
struct DrawState {
    Affine transform;   // node to screen, in points
    float opacity = 1;  // multiplied down the tree
    bool grey = false;  // inherited
};

struct RendererOptions {
    int width = 960, height = 640;  // output pixels
    bool headless = false;          // draw to memory; readPixels gives the frame
    std::string title;
    bool everyFrame = true;  // false: only frames that readPixels asks for are drawn
};

class Renderer {
public:
    explicit Renderer(const RendererOptions &options);
    ~Renderer();
    Renderer(const Renderer &) = delete;
    Renderer &operator=(const Renderer &) = delete;

    // --- the output
    Size size() const;                        // of the screen in points; the height is always 640
    float scale() const;                      // output pixels per point
    bool resized();                           // true once after size() changed: what is placed by it is placed anew
    SDL_Window *window() const;               // null when headless
    void resize(int width, int height);       // in pixels; the window, or the memory drawn to
    Vec2 toPoint(Vec2 windowPosition) const;  // where on the screen a mouse or finger event is

    // Texts and paintings are made for this scale. It follows scale() once a resize has come to rest; the generation
    // grows then, and whoever keeps such art fetches it again.
    float artScale() const;
    uint32_t generation() const;
    // The transform moved to the nearest whole pixel, unless it turns or scales. Small art is sharp there; what moves
    // slowly over a long way is better left as it is.
    Affine onPixelGrid(const Affine &transform) const;

    // --- textures
    std::shared_ptr<Texture> createTexture(const Image &image);
    std::shared_ptr<Texture> createTexture(int width, int height);  // for updateTexture to fill
    // Replaces a part of a texture.
    void updateTexture(Texture &texture, int x, int y, const Image &part);
    Atlas &atlas();                            // many small pictures in few textures
    Picture greyCopy(const Picture &colored);  // made once; drawing with DrawState::grey does this by itself

    // --- a frame
    void begin(Color background = {0, 0, 0, 255});
    void end();  // draws all that was asked for and shows it

    // The picture stretched over `target`, a rectangle in the node's own coordinates.
    void draw(const Picture &picture, const Rect &target, const DrawState &state, Color tint = {},
              Blend blend = Blend::Normal);
    // The same with fixed corners and stretched edges.
    void drawSliced(const Picture &picture, const Rect &target, const DrawState &state, Color tint = {});
    void fill(const Rect &target, Color color, const DrawState &state);

    struct Quad {
        Rect target;  // node coordinates
        Rect pixels;  // part of the texture
    };
    // Many quads of one texture in one call: a laid-out text.
    void drawQuads(const std::shared_ptr<Texture> &texture, std::span<const Quad> quads, const DrawState &state,
                   Color tint = {});

    // An inverted clip: `color` over `target`, except where a stencil has any alpha.
    struct Stencil {
        Picture picture;
        Rect target;       // in its own coordinates
        Affine transform;  // own to screen
        bool operator==(const Stencil &) const = default;
    };
    void fillAround(std::span<const Stencil> holes, const Rect &target, Color color, const DrawState &state);

    // Restricts drawing to a screen rectangle, within the present one. An empty rest draws nothing.
    void pushClip(const Rect &screen);
    void popClip();
    const Rect &clip() const;

    Image readPixels();     // the last frame; headless or not
    int drawCalls() const;  // of the last frame

private:
    struct Impl;
    std::unique_ptr<Impl> impl_;
};

}  // namespace engine
