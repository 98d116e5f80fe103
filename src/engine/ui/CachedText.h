// A text with its look, as widgets hold it: laid out when it is first drawn after a change, and not before.
#pragma once

#include <string>
#include <string_view>

#include "engine/graphics/Text.h"

namespace engine {

class CachedText {
public:
    // Both return whether anything changed.
    bool setText(std::string_view text);
    bool setStyle(const TextStyle &style);
    const std::string &text() const { return text_; }
    const TextStyle &style() const { return style_; }

    Size size() const;  // exact, also before the first drawing
    // With its lower left corner at `corner` of the node's coordinates.
    void draw(Vec2 corner, Color color, const DrawState &state) const;
    void drawShadow(Vec2 corner, Color color, const DrawState &state) const;

private:
    const TextBlock &block(const Affine &transform) const;

    std::string text_;
    TextStyle style_;
    mutable std::shared_ptr<const TextBlock> block_;
};

}  // namespace engine
