/*
 * Draws batches of quads into an image in memory and copies the changed parts to a window, if
 * there is one. Each draw() lists the quads by rows of tiles and gives Tiles a print of every
 * visible quad; only the areas reported as changed are painted again, with helper threads when
 * there is much to do. Their boxes pile up until show() copies them to the window. The prints rest
 * on a number for the texture's content, so pixels of a texture may change only through update().
 */
#include <SDL_events.h>
#include <SDL_hints.h>
#include <SDL_video.h>

#include <array>
#include <atomic>
#include <latch>

#include "engine/core/Worker.h"
#include "engine/graphics/Output.h"
#include "engine/graphics/Tiles.h"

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

    // Another one for each content that any texture ever had.
    static uint64_t newPrint() {
        // The counter is neither atomic nor locked, so textures are to be made and updated by one
        // thread at a time.
        static uint64_t latest = 0;
        return ++latest;
    }

    std::unique_ptr<uint32_t, FreeMemory> pixels;
    // Rows from inkTop up to inkBottom may hold something. The start values make an empty span,
    // and update() only widens it: blanking a row later doesn't shrink it.
    int inkTop = height(), inkBottom = 0;
    uint64_t print = newPrint();
};

const MemoryTexture &textureOf(const Batch &batch) {
    return static_cast<const MemoryTexture &>(*batch.texture);
}

uint64_t printOf(const Batch &batch) {
    uint64_t print = textureOf(batch).print;
    for (int edge : {batch.clip.left, batch.clip.top, batch.clip.right, batch.clip.bottom})
        print = Tiles::mix(print, uint64_t(edge));
    return print;
}

uint64_t mixQuad(uint64_t print, const SDL_Vertex *corners) {
    // Four vertices of 20 bytes are 80 bytes, ten words with nothing left over, so places, colours
    // and texture points all count.
    std::array<uint64_t, 4 * sizeof(SDL_Vertex) / sizeof(uint64_t)> words;
    std::memcpy(words.data(), corners, sizeof words);
    for (uint64_t word : words) print = Tiles::mix(print, word);
    return print;
}

// Draws and shows only what differs from the frame before.
class MemoryOutput : public Output {
public:
    MemoryOutput(int width, int height, SDL_Window *window) : frame_(width, height), window_(window) {
        if (window_) SDL_AddEventWatch(noteWindowEvent, this);
    }
    ~MemoryOutput() override {
        if (window_) SDL_DelEventWatch(noteWindowEvent, this);
    }

    SDL_Point size() const override {
        if (!window_) return {frame_.width, frame_.height};
        SDL_Point size;
        SDL_GetWindowSizeInPixels(window_, &size.x, &size.y);
        return size;
    }

    void resize(int width, int height) override {
        if (window_) {
            // The frame is not touched here: the next draw() sees the new window size and clears
            // it.
            SDL_SetWindowSize(window_, width, height);
        } else {
            clearFrame(width, height);
        }
    }

    std::shared_ptr<Texture> createTexture(int width, int height) override {
        return std::make_shared<MemoryTexture>(width, height);
    }

    void update(Texture &texture, int x, int y, const Image &part) override {
        auto &target = static_cast<MemoryTexture &>(texture);
        target.print = MemoryTexture::newPrint();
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
        if (present.x != frame_.width || present.y != frame_.height) clearFrame(present.x, present.y);
        // SDL_Color lies in memory as R, G, B, A, just as the pixels of an Image do.
        background_ = std::bit_cast<uint32_t>(background);
        sortIntoRows(batches, corners);
        std::vector<PixelBox> areas = tiles_.changed();
        drawAreas(areas);
        // Added to, not replaced, as draw() may run more than once before show().
        if (window_) unshown_.insert(unshown_.end(), areas.begin(), areas.end());
    }

    Image readFrame() override { return frame_; }

    void show() override {
        if (!window_) return;
        // The exchange takes the flag in one step, so an event that comes during the copying is
        // kept for the next show().
        if (uncovered_.exchange(false)) unshown_ = {{0, 0, frame_.width, frame_.height}};
        if (unshown_.empty()) return;
        SDL_Surface *screen = SDL_GetWindowSurface(window_);
        SDL_Surface *frame = SDL_CreateRGBSurfaceWithFormatFrom(frame_.pixels.data(), frame_.width, frame_.height, 32,
                                                                frame_.width * 4, SDL_PIXELFORMAT_RGBA32);
        SDL_SetSurfaceBlendMode(frame, SDL_BLENDMODE_NONE);
        std::vector<SDL_Rect> areas;
        for (const PixelBox &box : unshown_) {
            // SDL writes the clipped rectangle back into the target, hence a copy of the area.
            SDL_Rect area{box.left, box.top, box.right - box.left, box.bottom - box.top}, target = area;
            if (screen && frame) SDL_BlitSurface(frame, &area, screen, &target);
            areas.push_back(area);
        }
        SDL_FreeSurface(frame);
        SDL_UpdateWindowSurfaceRects(window_, areas.data(), int(areas.size()));
        unshown_.clear();
    }

private:
    static constexpr int MUCH = 300'000;  // pixels, from which on helpers are worth their call

    struct Quad {
        const Batch *batch;
        const SDL_Vertex *corners;
    };

    void clearFrame(int width, int height) {
        frame_ = Image(width, height);
        // The new image is blank, so what the tiles remember no longer describes it.
        tiles_.forget();
    }

    // What the window showed may be lost: it was covered, resized or shown anew. Also called on other threads.
    static int noteWindowEvent(void *output, SDL_Event *event) {
        if (event->type == SDL_WINDOWEVENT) static_cast<MemoryOutput *>(output)->uncovered_ = true;
        return 0;
    }

    void sortIntoRows(std::span<const Batch> batches, std::span<const SDL_Vertex> corners) {
        tiles_.begin(frame_.width, frame_.height, background_);
        rows_.resize(size_t((frame_.height + Tiles::HEIGHT - 1) / Tiles::HEIGHT));
        for (auto &row : rows_) row.clear();
        for (const Batch &batch : batches) {
            const uint64_t print = printOf(batch);
            const PixelBox clip = batch.clip.cut({0, 0, frame_.width, frame_.height});
            for (int i = 0; i < batch.corners; i += 4) {
                const SDL_Vertex *quad = &corners[size_t(batch.firstCorner + i)];
                PixelBox box = boxOf(quad, clip);
                if (box.empty()) continue;
                tiles_.add(box, mixQuad(print, quad));
                // The bottom edge is exclusive, hence the minus one. A tall quad is listed in
                // every row it touches, in the order of the batches, so later quads still cover
                // earlier ones. The entries point into the caller's spans and are good only during
                // this draw().
                for (int row = box.top / Tiles::HEIGHT; row <= (box.bottom - 1) / Tiles::HEIGHT; ++row)
                    rows_[size_t(row)].push_back({&batch, quad});
            }
        }
    }

    void drawArea(const PixelBox &area) {
        for (int y = area.top; y < area.bottom; ++y)
            std::fill_n(&frame_.at(area.left, y), area.right - area.left, background_);
        Bitmap target{frame_.pixels.data(), frame_.width, frame_.height};
        // Only the quads of the row at the area's top are looked at, so an area must not reach
        // into the next row. Each quad is clipped to the area, so threads painting separate areas
        // don't write the same pixels.
        for (const Quad &quad : rows_[size_t(area.top / Tiles::HEIGHT)]) {
            PixelBox clip = quad.batch->clip.cut(area);
            if (!clip.empty()) drawQuad(target, clip, textureOf(*quad.batch).bitmap(), quad.corners);
        }
    }

    // Whoever is free takes the next. A helper that comes too late finds none left.
    void drawAreas(const std::vector<PixelBox> &areas) {
        int pixels = 0;
        for (const PixelBox &area : areas) pixels += (area.right - area.left) * (area.bottom - area.top);
        if (pixels < MUCH) {
            for (const PixelBox &area : areas) drawArea(area);
            return;
        }

        // Shared, and with its own copy of the list, because a helper may start after drawAreas()
        // has returned. It then gets a number past the end and leaves without touching the output.
        // The latch counts areas, not helpers, so nobody waits for a helper that is busy
        // elsewhere.
        struct Work {
            explicit Work(const std::vector<PixelBox> &areas) : areas(areas), open(std::ptrdiff_t(areas.size())) {}
            const std::vector<PixelBox> areas;
            std::atomic<size_t> next = 0;
            std::latch open;
        };
        auto work = std::make_shared<Work>(areas);
        auto drawNext = [this, work] {
            for (size_t i; (i = work->next++) < work->areas.size();) {
                drawArea(work->areas[i]);
                work->open.count_down();
            }
        };
        for (Worker &helper : helpers_) helper.add(drawNext);
        drawNext();
        work->open.wait();
    }

    Image frame_;
    SDL_Window *window_;
    uint32_t background_ = 0;
    Tiles tiles_;
    std::vector<std::vector<Quad>> rows_;  // of the present frame, by rows of tiles
    std::vector<PixelBox> unshown_;
    std::atomic<bool> uncovered_ = false;
    // Declared last and so destroyed first, while the frame and the rows that their jobs use still
    // exist.
    std::array<Worker, 3> helpers_;
};

}  // namespace

std::unique_ptr<Output> memoryOutput(int width, int height, SDL_Window *window) {
    SDL_SetHint(SDL_HINT_FRAMEBUFFER_ACCELERATION, "0");  // or SDL opens a graphics driver to copy the frame
    return std::make_unique<MemoryOutput>(width, height, window);
}

}  // namespace engine
