// Pixels in memory: what the painter makes, files decode to and screenshots are.
#pragma once

#include <cstdint>
#include <filesystem>
#include <optional>
#include <vector>

namespace engine {

struct Image {
    int width = 0, height = 0;
    std::vector<uint32_t> pixels;  // top row first; bytes R, G, B, A; colours not multiplied by alpha

    Image() = default;
    Image(int w, int h, uint32_t fill = 0) : width(w), height(h), pixels(size_t(w) * size_t(h), fill) {}

    bool empty() const { return pixels.empty(); }
    uint32_t at(int x, int y) const { return pixels[size_t(y) * size_t(width) + size_t(x)]; }
    uint32_t &at(int x, int y) { return pixels[size_t(y) * size_t(width) + size_t(x)]; }

    static std::optional<Image> load(const std::filesystem::path &file);
    bool savePng(const std::filesystem::path &file) const;
};

}  // namespace engine
