// Letters as outlines, so that text is painted like any other shape.
#pragma once

#include <string>
#include <string_view>

#include "engine/paint/PaintPath.h"

namespace engine {

struct TextOutline {
    PaintPath path;  // the base line starts at (0, 0)
    float width = 0;
    Rect ink;  // what the letters really cover
};

TextOutline textOutline(std::string_view text, const std::string &font, bool bold, float size);

}  // namespace engine
