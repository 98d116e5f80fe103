// One bit a tile, set where it is blocked, so that 64 tiles of a line are looked at in one go. Everything outside of
// the grid is blocked.
#pragma once

#include <cstdint>
#include <vector>

class BitGrid {
public:
    BitGrid(int lines, int length)
        : stride_(size_t(length) / 64 + 4), words_(stride_ * (size_t(lines) + 2), ~uint64_t(0)) {}

    void set(int line, int position, bool blocked) {
        uint64_t &word = words_[wordOf(line, position)], bit = uint64_t(1) << ((position + MARGIN) % 64);
        word = blocked ? word | bit : word & ~bit;
    }
    bool blocked(int line, int position) const {
        return words_[wordOf(line, position)] >> ((position + MARGIN) % 64) & 1;
    }

    // Bit i is the tile at position + i.
    uint64_t ahead(int line, int position) const {
        size_t word = wordOf(line, position);
        int shift = (position + MARGIN) % 64;
        return shift ? words_[word] >> shift | words_[word + 1] << (64 - shift) : words_[word];
    }
    // Bit 63 - i is the tile at position - i.
    uint64_t behind(int line, int position) const { return ahead(line, position - 63); }

private:
    static constexpr int MARGIN = 64;  // tiles before and behind each line, and a line above and below

    size_t wordOf(int line, int position) const { return size_t(line + 1) * stride_ + size_t(position + MARGIN) / 64; }

    size_t stride_;
    std::vector<uint64_t> words_;
};
