// Text from a glyph atlas: each glyph is rasterised once per size, at the output's resolution.
#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/Types.h"
#include "engine/graphics/Renderer.h"

namespace engine {

enum class HAlign : uint8_t { Left = 0, Center = 1, Right = 2 };
enum class VAlign : uint8_t { Top = 0, Center = 1, Bottom = 2 };

struct TextStyle {
    std::string font;  // "" and unknown names: the bundled font
    float size = 20;   // points
    bool bold = false;
    float wrapWidth = 0;  // 0: only at line breaks. An area narrower than a character holds one a line
    HAlign align = HAlign::Left;
    float lineHeight = 0;  // 0: the font's own, 1.25 times its size
    float detail = 1;      // more: glyphs are drawn finer, for texts that are shown enlarged
    bool operator==(const TextStyle &) const = default;
};

// A laid-out text. Its coordinates start at the lower left corner of its size.
struct TextBlock {
    struct Run {
        std::shared_ptr<Texture> page;
        std::vector<Renderer::Quad> quads;
        bool colored = false;  // emoji: drawn in their own colours
    };
    Size size;
    int lines = 0;
    std::vector<Run> runs;
    uint32_t generation = 0;
    float detail = 1;
};

class TextEngine {
public:
    explicit TextEngine(Renderer &renderer);
    ~TextEngine();

    // Measures and layouts are kept: asking again for an equal text costs a look-up. The size is the same at every
    // output scale. With a wrap width and an alignment other than left, lines are aligned within the wrap width.
    Size measure(std::string_view text, const TextStyle &style);
    std::shared_ptr<const TextBlock> layout(std::string_view text, const TextStyle &style);
    // x of a caret before each character of a one-line text, and of the one at its end.
    std::vector<float> caretsOf(std::string_view text, const TextStyle &style);
    // The text's lines by the rules of wrapping. The first goes on behind `used` points, and is empty when not even a
    // word fits there. For texts whose lines hold more than one style.
    std::vector<std::string_view> linesOf(std::string_view text, const TextStyle &style, float used = 0);

    // The detail that keeps a text sharp under this transform: 1, or in steps of a half what enlarges it.
    static float detailFor(const Affine &transform);

    void draw(const TextBlock &block, Color color, const DrawState &state);
    void drawShadow(const TextBlock &block, Color color, const DrawState &state);  // emoji in this colour too

    // Grows when the output's scale changes: blocks of an older one still draw, less sharp. Lay them out again.
    uint32_t generation() const;

private:
    struct Impl;
    std::unique_ptr<Impl> impl_;
};

}  // namespace engine
