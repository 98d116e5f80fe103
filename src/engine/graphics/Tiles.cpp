/*
 * Finds what must be repainted by hashing everything drawn on each tile and comparing the hashes
 * with those of the previous frame. A frame calls begin, then add in drawing order, then changed,
 * whose swap makes this frame's prints the reference for the next.
 */
#include "engine/graphics/Tiles.h"

namespace engine {

void Tiles::begin(int width, int height, uint64_t background) {
    width_ = width, height_ = height;
    columns_ = (width + WIDTH - 1) / WIDTH;
    prints_.assign(size_t(columns_) * size_t((height + HEIGHT - 1) / HEIGHT), background);
}

void Tiles::add(const PixelBox &area, uint64_t print) {
    // Right and bottom are exclusive, hence the - 1: an area ending at pixel 128 stays in column
    // 0, as 127 / 128 is 0.
    for (int row = area.top / HEIGHT; row <= (area.bottom - 1) / HEIGHT; ++row) {
        uint64_t *tiles = &prints_[size_t(row) * size_t(columns_)];
        for (int column = area.left / WIDTH; column <= (area.right - 1) / WIDTH; ++column)
            tiles[column] = mix(tiles[column], print);
    }
}

std::vector<PixelBox> Tiles::changed() {
    std::vector<PixelBox> areas;
    for (size_t i = 0; i < prints_.size(); ++i) {
        if (!before_.empty() && prints_[i] == before_[i]) continue;
        int left = int(i) % columns_ * WIDTH, top = int(i) / columns_ * HEIGHT;
        PixelBox tile{left, top, std::min(left + WIDTH, width_), std::min(top + HEIGHT, height_)};
        // A changed tile that touches the previous area in the same row widens it, so neighbours
        // come out as one box.
        if (!areas.empty() && areas.back().top == top && areas.back().right == left) {
            areas.back().right = tile.right;
        } else {
            areas.push_back(tile);
        }
    }
    std::swap(prints_, before_);
    return areas;
}

}  // namespace engine
