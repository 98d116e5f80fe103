// Pieces of ground that fit together in all directions: grass, sand, cobbles, the face of a cliff.
//
// They are made from noise and brush strokes, once for each output scale and for all maps, and repeat every SIZE
// points. The painter of the ground mixes them so that nobody sees it.
#pragma once

#include <array>
#include <cstdint>
#include <memory>
#include <mutex>
#include <vector>

#include "engine/graphics/Image.h"
#include "native/view/MapLook.h"

struct Texel {
    uint8_t r, g, b;
    uint8_t height;  // 0 deep, 255 high: at a border the higher ground covers the lower one
};

struct GroundTexture {
    int width = 0, height = 0;  // pixels
    std::vector<Texel> texels;

    // Any place; it repeats.
    const Texel &at(int x, int y) const {
        x %= width, y %= height;
        return texels[size_t(y < 0 ? y + height : y) * size_t(width) + size_t(x < 0 ? x + width : x)];
    }
};

enum class Face : uint8_t { Earth, Stone, Bricks, Lacquer, Count };  // what raised ground shows to the south

class GroundTextures {
public:
    static constexpr int SIZE = 512, FACE_WIDTH = 512, FACE_HEIGHT = 96;  // points

    explicit GroundTextures(float pixelsPerPoint) : scale_(pixelsPerPoint) {}
    static std::shared_ptr<const GroundTextures> of(float pixelsPerPoint);

    // Made when first asked for; any thread, and several at a time.
    const GroundTexture &get(Ground ground) const;
    const GroundTexture &get(Face face) const;  // rows from the top down

    // Water or lava that goes on at its other side: layer 0 is what one sees, layer 1 the light on it.
    static engine::Image liquid(Ground kind, int layer, int size);

private:
    struct Slot {
        std::once_flag once;
        GroundTexture texture;
    };
    GroundTexture paint(Ground ground) const;
    GroundTexture paint(Face face) const;

    float scale_;
    mutable std::array<Slot, size_t(Ground::Count)> grounds_;
    mutable std::array<Slot, size_t(Face::Count)> faces_;
};
