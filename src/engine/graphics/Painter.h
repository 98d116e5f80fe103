// Paints a picture from its name when no file has it, the same way every time.
//
// Names are those that code and layouts use: "#btn_close.png", "interface/image/bag_bg.png", "icon/item/20010.png".
// A name that the catalogue has no rule for is not painted: "does this frame exist?" is answered from it. PaintedArt.h
// is the painter of the game; its catalogue is the tables in res/art. tools/paint_sheet.cpp shows what they give.
//
// Frames of an animation end in their number; of an exported one the name is <path>/<animation>/<frame>.png, both from
// 0.
#pragma once

#include <array>
#include <optional>
#include <string>
#include <string_view>

#include "engine/core/Types.h"
#include "engine/graphics/Image.h"

namespace engine {

struct PictureInfo {
    Size size;                                 // natural size in points
    std::array<float, 4> borders{0, 0, 0, 0};  // nine-slice: left, right, top, bottom, in points; all 0 = thirds
    Vec2 foot;                                 // where it stands on the ground, from its lower left corner
    float seconds = 0.1f;                      // how long it stands as a frame of an animation
};

class Painter {
public:
    virtual ~Painter() = default;

    // What a picture of this name is like, or nothing when the name is not in the catalogue. Cheap.
    virtual std::optional<PictureInfo> find(std::string_view name) const = 0;

    // The picture at `pixelsPerPoint`; an empty image for an unknown name. Any thread may call it.
    virtual Image paint(std::string_view name, float pixelsPerPoint) const = 0;
};

}  // namespace engine
