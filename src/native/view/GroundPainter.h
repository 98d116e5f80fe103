// Paints the ground of a map piece by piece: pieces fit together, whatever their size and order.
//
// Kinds of ground flow into one another, the higher one over the lower; raised ground shows a face to the south; props
// and walls throw soft shadows to the right; below ground, lamps light the place. Water is left half transparent: what
// lies behind the picture moves.
#pragma once

#include <memory>

#include "engine/graphics/Image.h"
#include "native/view/GroundTextures.h"
#include "native/view/MapLook.h"

class GroundPainter {
public:
    GroundPainter(std::shared_ptr<const MapLook> look, float pixelsPerPoint);

    // A rectangle of the map, in pixels of this painter's scale. Any thread.
    engine::Image paint(int left, int top, int width, int height) const;

    const std::shared_ptr<const GroundTextures> &textures() const { return textures_; }
    float scale() const { return scale_; }

private:
    class Piece;

    void findOpenGround();

    std::shared_ptr<const MapLook> look_;
    float scale_;
    std::shared_ptr<const GroundTextures> textures_;
    Ground usual_ = Ground::Grass;  // what covers most of the open country
    std::vector<Ground> open_;      // of built and raised tiles: the ground of the nearest open one
    std::vector<uint8_t> depth_;    // tiles from here to the next open ground, for raised tiles
};
