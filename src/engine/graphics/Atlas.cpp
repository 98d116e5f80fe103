/*
 * Packs pictures into pages by rows, called shelves, and hands out slots that name a page by a
 * running number. Adding tries the pages from the oldest on and makes a new one when none has
 * room. Numbers are not reused when pages go, so an old slot finds no texture rather than a wrong
 * one.
 */
#include "engine/graphics/Atlas.h"

#include "engine/graphics/Renderer.h"

namespace engine {

namespace {

// Filtering reads a little beyond a picture's edge and finds the edge again.
Image withEdge(const Image &image) {
    Image wide(image.width + 2, image.height + 2);
    for (int y = 0; y < wide.height; ++y) {
        // Clamping repeats the first and last row, which fills the corners too.
        const uint32_t *row = &image.pixels[size_t(std::clamp(y - 1, 0, image.height - 1)) * size_t(image.width)];
        wide.at(0, y) = row[0];
        std::copy_n(row, image.width, &wide.at(1, y));
        wide.at(wide.width - 1, y) = row[image.width - 1];
    }
    return wide;
}

}  // namespace

bool Atlas::Page::place(int width, int height, int &x, int &y) {
    Shelf *best = nullptr;
    for (Shelf &shelf : shelves) {
        bool fits = shelf.height >= height && shelf.used + width <= PAGE_SIZE;
        if (fits && (!best || shelf.height < best->height)) best = &shelf;
    }
    bool roomBelow = used + height <= PAGE_SIZE;
    // A picture 20 high finds a shelf wasteful above 20 + 5 + 4 = 29, and then opens its own if
    // there is room below.
    bool wasteful = best && best->height > height + height / 4 + 4;
    if (!best || (wasteful && roomBelow)) {
        if (!roomBelow) return false;
        // Rounding up to a multiple of 4 lets similar heights share a shelf: 22 takes 24.
        int shelfHeight = std::min((height + 3) / 4 * 4, PAGE_SIZE - used);
        shelves.push_back({used, shelfHeight, 0});
        used += shelfHeight;
        best = &shelves.back();
    }
    x = best->used, y = best->y;
    best->used += width;
    return true;
}

Atlas::Slot Atlas::add(const Image &image) {
    if (image.empty()) return {};
    Image wide = withEdge(image);
    int x = 0, y = 0;
    for (size_t i = 0;; ++i) {
        // A new page may push out the oldest, so the index is taken afresh. The loop ends only if
        // the picture with its edge fits an empty page.
        if (i == pages_.size()) addPage(), i = pages_.size() - 1;
        Page &page = pages_[i];
        if (!page.place(wide.width, wide.height, x, y)) continue;
        renderer_.updateTexture(*page.texture, x, y, wide);
        // The slot leaves out the added edge.
        return {firstPage_ + uint32_t(i), {float(x + 1), float(y + 1), float(image.width), float(image.height)}};
    }
}

void Atlas::addPage() {
    for (; pages_.size() >= maxPages_; ++firstPage_) pages_.pop_front();
    pages_.push_back({renderer_.createTexture(PAGE_SIZE, PAGE_SIZE), {}, 0});
    int x, y;
    // The first place on an empty page is 0, 0, so WHITE_SPOT lies in the middle of this white
    // square.
    pages_.back().place(4, 4, x, y);
    renderer_.updateTexture(*pages_.back().texture, x, y, Image(4, 4, 0xFFFFFFFF));
}

std::shared_ptr<Texture> Atlas::texture(const Slot &slot) const {
    size_t index = slot.page - firstPage_;  // huge for pages before the first
    return index < pages_.size() ? pages_[index].texture : nullptr;
}

void Atlas::clear() {
    firstPage_ += uint32_t(pages_.size());
    pages_.clear();
}

bool Atlas::owns(const Texture *texture) const {
    return std::any_of(pages_.begin(), pages_.end(), [&](const Page &page) { return page.texture.get() == texture; });
}

const std::shared_ptr<Texture> &Atlas::newestPage() {
    if (pages_.empty()) addPage();
    return pages_.back().texture;
}

}  // namespace engine
