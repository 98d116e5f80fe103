/*
 * Draws batches of textured quads through SDL's renderer. Textures made here hold an SDL handle
 * and a shared note of whether the renderer still lives, so the two may be destroyed in either
 * order. A frame goes through draw(), then readFrame() if its pixels are wanted, then show().
 * Colours are expected multiplied by their alpha, which the blend mode shared by the textures
 * relies on.
 */
#include <SDL_hints.h>
#include <SDL_platform.h>
#include <SDL_video.h>

#include <filesystem>
#include <string_view>

#include "engine/graphics/Output.h"

namespace engine {

namespace {

using Device = std::shared_ptr<SDL_Renderer *>;  // holds null once the renderer is gone

struct CardTexture : Texture {
    CardTexture(SDL_Texture *handle, int width, int height, Device device)
        : Texture(width, height), handle(handle), device(std::move(device)) {}
    ~CardTexture() override {
        // SDL destroys a renderer's textures along with it, so a texture that outlives the
        // renderer must not free its handle again.
        if (*device) SDL_DestroyTexture(handle);  // or it went with the renderer
    }

    SDL_Texture *handle;
    Device device;
};

// The cast is unchecked: only textures that came from createTexture() of this kind of output may
// be passed in.
SDL_Texture *handleOf(const Texture &texture) {
    return static_cast<const CardTexture &>(texture).handle;
}

// The result is source + target * (1 - source alpha). The source is not scaled by its alpha again,
// because its colours already are: half-transparent white comes as 128, 128, 128, 128.
SDL_BlendMode multipliedBlend() {
    return SDL_ComposeCustomBlendMode(SDL_BLENDFACTOR_ONE, SDL_BLENDFACTOR_ONE_MINUS_SRC_ALPHA, SDL_BLENDOPERATION_ADD,
                                      SDL_BLENDFACTOR_ONE, SDL_BLENDFACTOR_ONE_MINUS_SRC_ALPHA, SDL_BLENDOPERATION_ADD);
}

class AcceleratedOutput : public Output {
public:
    explicit AcceleratedOutput(SDL_Renderer *renderer, SDL_Window *window)
        : renderer_(renderer), window_(window), device_(std::make_shared<SDL_Renderer *>(renderer)) {}

    // The shared note is cleared first, so textures that are released later leave their handles
    // alone. The window is not destroyed here.
    ~AcceleratedOutput() override {
        *device_ = nullptr;
        SDL_DestroyRenderer(renderer_);
    }

    // In pixels of the output, which can differ from the window's own units on dense screens.
    SDL_Point size() const override {
        SDL_Point size;
        SDL_GetRendererOutputSize(renderer_, &size.x, &size.y);
        return size;
    }

    void resize(int width, int height) override { SDL_SetWindowSize(window_, width, height); }

    std::shared_ptr<Texture> createTexture(int width, int height) override {
        SDL_Texture *handle = createHandle(SDL_TEXTUREACCESS_STATIC, width, height);
        return std::make_shared<CardTexture>(handle, width, height, device_);
    }

    void update(Texture &texture, int x, int y, const Image &part) override {
        SDL_Rect area{x, y, part.width, part.height};
        // The pitch says that the rows of `part` follow each other without gaps.
        SDL_UpdateTexture(handleOf(texture), &area, part.pixels.data(), part.width * int(sizeof(uint32_t)));
    }

    // The card gives back only what was drawn, so the part is drawn to a texture of its own first.
    Image read(const std::shared_ptr<Texture> &texture, const PixelBox &part) override {
        Image image(part.right - part.left, part.bottom - part.top);
        SDL_Rect source{part.left, part.top, image.width, image.height}, whole{0, 0, image.width, image.height};
        SDL_Texture *copy = createHandle(SDL_TEXTUREACCESS_TARGET, image.width, image.height);
        SDL_SetRenderTarget(renderer_, copy);
        SDL_RenderSetClipRect(renderer_, nullptr);
        // Without blending the copy takes colour and alpha unchanged, instead of mixing them with
        // what the new texture held.
        SDL_SetTextureBlendMode(handleOf(*texture), SDL_BLENDMODE_NONE);
        SDL_RenderCopy(renderer_, handleOf(*texture), &source, &whole);
        SDL_RenderReadPixels(renderer_, &whole, SDL_PIXELFORMAT_RGBA32, image.pixels.data(), image.width * 4);
        // The mode belongs to the texture, so it must be put back or later draws would show it
        // without transparency.
        SDL_SetTextureBlendMode(handleOf(*texture), blend_);
        // Null means the window again; later drawing would otherwise miss it.
        SDL_SetRenderTarget(renderer_, nullptr);
        SDL_DestroyTexture(copy);
        return image;
    }

    void draw(SDL_Color background, std::span<const Batch> batches, std::span<const SDL_Vertex> corners) override {
        SDL_RenderSetClipRect(renderer_, nullptr);
        SDL_SetRenderDrawColor(renderer_, background.r, background.g, background.b, background.a);
        SDL_RenderClear(renderer_);
        for (const Batch &batch : batches) {
            const PixelBox &clip = batch.clip;
            SDL_Rect area{clip.left, clip.top, clip.right - clip.left, clip.bottom - clip.top};
            SDL_RenderSetClipRect(renderer_, &area);
            // Indices count from the batch's first corner, so one table serves all batches. Eight
            // corners are two quads and take twelve indices.
            SDL_RenderGeometry(renderer_, handleOf(*batch.texture), &corners[size_t(batch.firstCorner)], batch.corners,
                               triangles(batch.corners / 4), batch.corners / 4 * 6);
        }
    }

    // Belongs before show(), since the back buffer's content is undefined once it has been
    // presented.
    Image readFrame() override {
        SDL_Point now = size();
        Image image(now.x, now.y);
        SDL_RenderSetClipRect(renderer_, nullptr);
        SDL_RenderReadPixels(renderer_, nullptr, SDL_PIXELFORMAT_RGBA32, image.pixels.data(), image.width * 4);
        // Makes each pixel opaque: alpha is the top byte of RGBA32 on a little-endian machine.
        for (uint32_t &pixel : image.pixels) pixel |= 0xFF000000;
        return image;
    }

    void show() override { SDL_RenderPresent(renderer_); }

private:
    // Both kinds of texture, static and target, get the same blending and linear filtering here.
    SDL_Texture *createHandle(int access, int width, int height) {
        SDL_Texture *handle = SDL_CreateTexture(renderer_, SDL_PIXELFORMAT_RGBA32, access, width, height);
        SDL_SetTextureBlendMode(handle, blend_);
        SDL_SetTextureScaleMode(handle, SDL_ScaleModeLinear);
        return handle;
    }

    // Two triangles a quad, always numbered alike.
    const int *triangles(int quads) {
        // Continues where the table ends: 12 indices are 2 quads, so the next corner is 8. The
        // table only grows, and growing may move it, so the pointer holds until the next call.
        for (int first = int(indices_.size()) / 6 * 4; first < quads * 4; first += 4) {
            indices_.insert(indices_.end(), {first, first + 1, first + 2, first + 2, first + 3, first});
        }
        return indices_.data();
    }

    SDL_Renderer *renderer_;
    SDL_Window *window_;
    Device device_;
    SDL_BlendMode blend_ = multipliedBlend();
    std::vector<int> indices_;
};

// Without a card the system would imitate one on the processor, which starts late and draws slower than we do.
bool hasGraphicsCard() {
    // A driver hint is an explicit choice and skips the search. The device paths are only looked
    // for on Linux.
    if (SDL_GetHint(SDL_HINT_RENDER_DRIVER) || std::string_view(SDL_GetPlatform()) != "Linux") return true;
    constexpr const char *DEVICES[] = {"/dev/dri", "/dev/nvidiactl", "/dev/dxg"};
    return std::any_of(std::begin(DEVICES), std::end(DEVICES), [](auto path) { return std::filesystem::exists(path); });
}

}  // namespace

// Null means that there is no card or that SDL could not make a renderer, and leaves the caller to
// choose another output.
std::unique_ptr<Output> acceleratedOutput(SDL_Window *window) {
    if (!hasGraphicsCard()) return nullptr;
    // With vertical sync, presenting a frame may wait for the display.
    SDL_Renderer *renderer = SDL_CreateRenderer(window, -1, SDL_RENDERER_ACCELERATED | SDL_RENDERER_PRESENTVSYNC);
    if (!renderer) return nullptr;
    return std::make_unique<AcceleratedOutput>(renderer, window);
}

}  // namespace engine
