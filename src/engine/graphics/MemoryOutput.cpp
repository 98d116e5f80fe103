#include <SDL_hints.h>
#include <SDL_video.h>

#include <array>
#include <atomic>
#include <latch>

#include "engine/core/Worker.h"
#include "engine/graphics/Output.h"

namespace engine {

namespace {

struct FreeMemory {
    void operator()(void *memory) const { std::free(memory); }
};

struct MemoryTexture : Texture {
    // Zeros from the system: pages of an atlas that nothing was put on yet cost nothing.
    MemoryTexture(int width, int height)
        : Texture(width, height),
          pixels(static_cast<uint32_t *>(std::calloc(size_t(width) * size_t(height), sizeof(uint32_t)))) {}

    Bitmap bitmap() const { return {pixels.get(), width(), height(), inkTop, inkBottom}; }
    uint32_t *at(int x, int y) const { return pixels.get() + size_t(y) * size_t(width()) + x; }

    std::unique_ptr<uint32_t, FreeMemory> pixels;
    int inkTop = height(), inkBottom = 0;
};

class MemoryOutput : public Output {
public:
    MemoryOutput(int width, int height, SDL_Window *window) : frame_(width, height), window_(window) {}

    SDL_Point size() const override {
        if (!window_) return {frame_.width, frame_.height};
        SDL_Point size;
        SDL_GetWindowSizeInPixels(window_, &size.x, &size.y);
        return size;
    }

    void resize(int width, int height) override {
        if (window_) {
            SDL_SetWindowSize(window_, width, height);
        } else {
            frame_ = Image(width, height);
        }
    }

    std::shared_ptr<Texture> createTexture(int width, int height) override {
        return std::make_shared<MemoryTexture>(width, height);
    }

    void update(Texture &texture, int x, int y, const Image &part) override {
        auto &target = static_cast<MemoryTexture &>(texture);
        for (int row = 0; row < part.height; ++row) {
            const uint32_t *pixels = &part.pixels[size_t(row) * size_t(part.width)];
            std::copy_n(pixels, part.width, target.at(x, y + row));
            if (std::all_of(pixels, pixels + part.width, std::logical_not())) continue;
            target.inkTop = std::min(target.inkTop, y + row);
            target.inkBottom = std::max(target.inkBottom, y + row + 1);
        }
    }

    Image read(const std::shared_ptr<Texture> &texture, const PixelBox &part) override {
        auto &source = static_cast<const MemoryTexture &>(*texture);
        Image image(part.right - part.left, part.bottom - part.top);
        for (int row = 0; row < image.height; ++row) {
            std::copy_n(source.at(part.left, part.top + row), image.width, &image.at(0, row));
        }
        return image;
    }

    void draw(SDL_Color background, std::span<const Batch> batches, std::span<const SDL_Vertex> corners) override {
        SDL_Point present = size();
        if (present.x != frame_.width || present.y != frame_.height) frame_ = Image(present.x, present.y);
        auto drawRows = [&](int top, int bottom) {
            std::fill(&frame_.at(0, top), &frame_.at(0, top) + size_t(frame_.width) * size_t(bottom - top),
                      std::bit_cast<uint32_t>(background));
            Bitmap target{frame_.pixels.data(), frame_.width, frame_.height};
            for (const Batch &batch : batches) {
                PixelBox clip = batch.clip;
                clip.top = std::max(clip.top, top), clip.bottom = std::min(clip.bottom, bottom);
                if (clip.empty()) continue;
                Bitmap texture = static_cast<const MemoryTexture &>(*batch.texture).bitmap();
                for (int i = 0; i < batch.corners; i += 4) {
                    drawQuad(target, clip, texture, &corners[size_t(batch.firstCorner + i)]);
                }
            }
        };
        if (areaOf(corners) < MUCH) return drawRows(0, frame_.height);

        // Bands of rows: whoever is free takes the next. A helper that comes too late finds none left.
        struct Bands {
            explicit Bands(int count) : count(count), open(count) {}
            const int count;
            std::atomic<int> next = 0;
            std::latch open;
        };
        auto bands = std::make_shared<Bands>((frame_.height + BAND - 1) / BAND);
        auto drawBands = [&drawRows, bands, height = frame_.height] {
            for (int band; (band = bands->next++) < bands->count;) {
                drawRows(band * BAND, std::min((band + 1) * BAND, height));
                bands->open.count_down();
            }
        };
        for (Worker &helper : helpers_) helper.add(drawBands);
        drawBands();
        bands->open.wait();
    }

    Image readFrame() override { return frame_; }

    void show() override {
        if (!window_) return;
        SDL_Surface *screen = SDL_GetWindowSurface(window_);
        SDL_Surface *frame = SDL_CreateRGBSurfaceWithFormatFrom(frame_.pixels.data(), frame_.width, frame_.height, 32,
                                                                frame_.width * 4, SDL_PIXELFORMAT_RGBA32);
        SDL_SetSurfaceBlendMode(frame, SDL_BLENDMODE_NONE);
        if (screen && frame) SDL_BlitSurface(frame, nullptr, screen, nullptr);
        SDL_FreeSurface(frame);
        SDL_UpdateWindowSurface(window_);
    }

private:
    static constexpr int BAND = 32;
    static constexpr float MUCH = 2e6f;  // pixels, from which on helpers are worth their call

    static float areaOf(std::span<const SDL_Vertex> corners) {
        float area = 0;
        for (size_t i = 0; i + 3 < corners.size(); i += 4) {
            SDL_FPoint a = corners[i].position, b = corners[i + 1].position, d = corners[i + 3].position;
            area += std::abs((b.x - a.x) * (d.y - a.y) - (b.y - a.y) * (d.x - a.x));
        }
        return area;
    }

    Image frame_;
    SDL_Window *window_;
    std::array<Worker, 3> helpers_;
};

}  // namespace

std::unique_ptr<Output> memoryOutput(int width, int height, SDL_Window *window) {
    SDL_SetHint(SDL_HINT_FRAMEBUFFER_ACCELERATION, "0");  // or SDL opens a graphics driver to copy the frame
    return std::make_unique<MemoryOutput>(width, height, window);
}

}  // namespace engine
