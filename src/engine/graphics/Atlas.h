// Packs small pictures and glyphs into few large textures, so that a whole screen is drawn in few calls.
#pragma once

#include <deque>
#include <memory>
#include <vector>

#include "engine/core/Types.h"
#include "engine/graphics/Image.h"
#include "engine/graphics/Texture.h"

namespace engine {

class Renderer;

class Atlas {
public:
    static constexpr int PAGE_SIZE = 2048;
    static constexpr size_t MAX_PAGES = 6;

    // Where a picture lies. The first page ever made is 1.
    struct Slot {
        uint32_t page = 0;
        Rect pixels;
    };

    explicit Atlas(Renderer &renderer, size_t maxPages = MAX_PAGES) : renderer_(renderer), maxPages_(maxPages) {}

    static bool takes(int width, int height) { return width <= 512 && height <= 512 && width * height <= 256 * 256; }

    // When all pages are full, the oldest is given up: what is on the screen keeps it alive, everybody else finds out
    // by texture() and adds the picture anew.
    Slot add(const Image &image);
    std::shared_ptr<Texture> texture(const Slot &slot) const;  // null when the page was given up
    uint32_t pagesGivenUp() const { return firstPage_ - 1; }
    void clear();  // gives up all
    void setMaxPages(size_t pages) { maxPages_ = pages; }

    // Every page has a white spot, so that plain colours are drawn in the same call as its pictures.
    static constexpr Vec2 WHITE_SPOT{2, 2};
    bool owns(const Texture *texture) const;
    const std::shared_ptr<Texture> &newestPage();

private:
    struct Shelf {
        int y, height, used;
    };
    struct Page {
        std::shared_ptr<Texture> texture;
        std::vector<Shelf> shelves;
        int used = 0;  // height taken by shelves

        bool place(int width, int height, int &x, int &y);
    };

    void addPage();

    Renderer &renderer_;
    size_t maxPages_;
    std::deque<Page> pages_;
    uint32_t firstPage_ = 1;  // number of pages_.front()
};

}  // namespace engine
