/*
 * Cuts a smaller picture out of a larger one that shares its texture, turning a rectangle in
 * points into one in texture pixels.
 */
#include "engine/graphics/Texture.h"

namespace engine {

Picture Picture::cut(const Rect &part) const {
    if (!texture || size.width <= 0 || size.height <= 0) return {};
    Rect inside = part.intersection({0, 0, size.width, size.height});
    // Pixels per point: 64 pixels shown 32 points wide give 2, so a part starting at 10 points
    // starts 20 pixels in.
    float x = pixels.width / size.width, y = pixels.height / size.height;
    return {texture,
            {pixels.x + inside.x * x, pixels.y + inside.y * y, inside.width * x, inside.height * y},
            {inside.width, inside.height},
            {},
            {}};
}

}  // namespace engine
