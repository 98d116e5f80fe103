// The pictograms of the colour emoji font, as pictures.
#pragma once

#include <memory>

#include "engine/graphics/Image.h"

namespace engine {

// The font's own picture of a character (about 136 pixels wide), shared by all threads; null when it has none.
std::shared_ptr<const Image> emojiPicture(char32_t character);

}  // namespace engine
