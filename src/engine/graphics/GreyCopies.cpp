/*
 * Hands out grey twins of coloured pictures, remembered by the address of the coloured texture and
 * the rectangle used. On a miss the pixels are read back from the output, greyed, and put into the
 * atlas or, if it won't take them, into a texture of their own.
 */
#include "engine/graphics/GreyCopies.h"

#include "engine/graphics/Atlas.h"
#include "engine/graphics/Output.h"
#include "engine/graphics/Renderer.h"

namespace engine {

namespace {

Image greyed(Image image) {
    for (uint32_t &pixel : image.pixels) {
        pixel = unpremultiply(pixel);
        Color color{uint8_t(pixel), uint8_t(pixel >> 8), uint8_t(pixel >> 16)};
        pixel = (pixel & 0xFF000000) | color.grey().hex();
    }
    return image;
}

}  // namespace

Picture GreyCopies::get(const Picture &colored, Renderer &renderer, Output &output) {
    Picture result = colored;
    auto [first, last] = copies_.equal_range(colored.texture.get());
    for (auto it = first; it != last; ++it) {
        const Copy &copy = it->second;
        // An address may be used again once its texture is gone, so a match counts only while the
        // weak pointer is alive.
        if (copy.pixels != colored.pixels || copy.colored.expired()) continue;
        result.texture = copy.grey.texture, result.pixels = copy.grey.pixels;
        return result;
    }
    std::erase_if(copies_, [](const auto &entry) { return entry.second.colored.expired(); });

    PixelBox box = PixelBox::around(colored.pixels);
    Image image = greyed(output.read(colored.texture, box));
    // Only the box was copied, so the rectangle moves by its corner: x 130.5 in a box starting at
    // 130 becomes 0.5.
    result.pixels.x -= float(box.left), result.pixels.y -= float(box.top);
    if (Atlas::takes(image.width, image.height)) {
        Atlas::Slot slot = renderer.atlas().add(image);
        result.texture = renderer.atlas().texture(slot);
        result.pixels.x += slot.pixels.x, result.pixels.y += slot.pixels.y;
    } else {
        result.texture = renderer.createTexture(image);
    }
    copies_.emplace(colored.texture.get(), Copy{colored.texture, colored.pixels, result});
    return result;
}

}  // namespace engine
