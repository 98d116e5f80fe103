/*
 * Measures, breaks and lays out texts, and draws them as quads from atlas pages. A text goes
 * through `read`, then `wrap` or `breakLines`, then `place`; these pass their results on in the
 * shared `characters` and `lines`, so the steps for one text must not be mixed with those for
 * another. `keep` remembers sizes, and `layout` adds a block of placed glyphs when first asked.
 * Sizes are in points and outlive a change of scale, while blocks and glyphs belong to one
 * generation of the atlas.
 */
#include "engine/graphics/Text.h"

#include <functional>
#include <limits>
#include <utility>

#include "engine/core/Census.h"
#include "engine/core/Utf8.h"
#include "engine/graphics/Atlas.h"
#include "engine/graphics/Fonts.h"
#include "engine/graphics/LineBreaks.h"

namespace engine {

namespace {

constexpr float LINE_HEIGHT = 1.25f;  // in ems, as are the next two
constexpr float TAB = 2;
constexpr float BASELINE = 0.38f;  // below a line's middle: there, ideographs stand in the middle
constexpr float ROUNDING = 0.05f;  // an area that was measured for a text holds it
constexpr size_t KEPT_TEXTS = 2000;
constexpr float ENDLESS = std::numeric_limits<float>::infinity();

// `glyph` is null for line breaks, tabs and invisible codes. They stay in the list so that offsets
// and carets still count them.
struct Character {
    char32_t code;
    uint32_t offset;  // in the text's bytes
    const Glyph *glyph;
    float advance;  // points
};

// `next` differs from `last` only after a line break, which belongs to neither line. Blanks before
// a wrap are within the line but not in its `width`.
struct Line {
    size_t first, last;  // characters, the last not included
    size_t next;         // where the next line starts
    float width;
};

bool isBlank(char32_t code) {
    return code == U' ' || code == U'\t';
}
// Everything below the bound counts, punctuation too, and is placed in quarter pixels. The rest,
// emoji included, is placed like ideographs.
bool isDigitOrLetter(char32_t code) {
    return code < 0x2E80;
}

// Joiners, selectors and skin tones: what they ask for isn't drawn, so they aren't either.
bool isInvisible(char32_t code) {
    return code < 0x20 || (code >= 0x200B && code <= 0x200F) || (code >= 0xFE00 && code <= 0xFE0F) || code == 0xFEFF ||
           (code >= 0x1F3FB && code <= 0x1F3FF);
}

struct TextKey {
    std::string text;
    TextStyle style;
};
struct TextView {
    std::string_view text;
    const TextStyle &style;
};
TextView view(const TextKey &key) {
    return {key.text, key.style};
}
TextView view(const TextView &key) {
    return key;
}

struct HashText {
    using is_transparent = void;
    // Only the text and three numbers are hashed. Styles that differ elsewhere, as in their font,
    // share a hash, and `EqualText` tells them apart by comparing the whole style.
    size_t operator()(const auto &key) const {
        TextView text = view(key);
        size_t hash = std::hash<std::string_view>()(text.text);
        for (float value : {text.style.size, text.style.wrapWidth, text.style.detail})
            hash = hash * 31 + std::hash<float>()(value);
        return hash;
    }
};
struct EqualText {
    using is_transparent = void;
    bool operator()(const auto &a, const auto &b) const {
        TextView first = view(a), second = view(b);
        return first.text == second.text && first.style == second.style;
    }
};

struct KeptText {
    Size size;
    std::shared_ptr<const TextBlock> block;  // made when first asked for
};
using KeptTexts = std::unordered_map<TextKey, KeptText, HashText, EqualText>;

}  // namespace

struct TextEngine::Impl {
    explicit Impl(Renderer &renderer) : renderer(renderer), fonts(renderer.window() != nullptr) {}

    Renderer &renderer;
    Fonts fonts;

    // Texts asked for lately, and those of the time before: what is not asked for again is forgotten.
    KeptTexts recent, older;
    uint32_t generation = 0, pagesGivenUp = 0;

    struct DrawnGlyph {
        Atlas::Slot slot;
        int left = 0, top = 0, width = 0, height = 0;
        bool blank = false;
    };
    std::unordered_map<uint64_t, DrawnGlyph> glyphs;

    std::vector<Character> characters;  // of the text at hand
    std::vector<Line> lines;

    KeptText &keep(std::string_view text, const TextStyle &style);
    void forgetOldArt();
    void read(std::string_view text, const TextStyle &style);
    bool nextLine(size_t first, float width, float size, bool atLeastOne, Line &line) const;
    float breakLines(float limit, float size, float used = 0);  // the width of the longest line
    Size wrap(const TextStyle &style);
    float advanceAt(const Character &character, float x, float size) const;
    std::shared_ptr<const TextBlock> place(const TextStyle &style, Size size);
    const DrawnGlyph &drawnGlyph(const Glyph &glyph, float pixels, int quarter);
    void drawRuns(const TextBlock &block, Color color, Color emojiColor, const DrawState &state);
};

TextEngine::TextEngine(Renderer &renderer) : impl_(std::make_unique<Impl>(renderer)) {}
TextEngine::~TextEngine() = default;

// --- measuring

void TextEngine::Impl::read(std::string_view text, const TextStyle &style) {
    int family = fonts.family(style.font);
    characters.clear();
    for (std::string_view rest = text; !rest.empty();) {
        uint32_t offset = uint32_t(text.size() - rest.size());
        char32_t code = utf8::next(rest);
        if (code == U'\n' || code == U'\t' || isInvisible(code)) {
            characters.push_back({code, offset, nullptr, 0});
            continue;
        }
        // `rest` already starts behind the character, so this looks at the three bytes of the
        // selector that may follow. The next round reads the selector itself as invisible.
        bool emoji = rest.substr(0, 3) == "\uFE0F";  // asks for the coloured form
        const Glyph &glyph = fonts.find(family, style.bold, code, emoji);
        characters.push_back({code, offset, &glyph, glyph.advance * style.size});
    }
}

float TextEngine::Impl::advanceAt(const Character &character, float x, float size) const {
    if (character.code != U'\t') return character.advance;
    float stop = TAB * size;
    // Goes to the next multiple of two ems: at size 20 the stops are 40 apart, so a tab at x = 50
    // is 30 wide. The 0.01 treats 39.99 as already on the stop; otherwise rounding could leave a
    // tab of almost no width.
    return (std::floor(x / stop + 0.01f) + 1) * stop - x;
}

// The line that starts at `first`. False when nothing fits and nothing has to.
bool TextEngine::Impl::nextLine(size_t first, float width, float size, bool atLeastOne, Line &line) const {
    float x = 0, inked = 0;  // with and without the blanks at the end
    size_t goodBreak = first;
    float widthAtBreak = 0;
    for (size_t i = first; i < characters.size(); ++i) {
        const Character &character = characters[i];
        if (character.code == U'\n') return line = {first, i, i + 1, x}, true;
        if (i > first && mayBreakBetween(characters[i - 1].code, character.code)) goodBreak = i, widthAtBreak = inked;
        float advance = advanceAt(character, x, size);
        // Blanks never overflow; they hang over the edge. With five characters of 10 each and a
        // width of 35, "ab cd" overflows at the c. If a break is allowed there, the line takes
        // three characters but is 20 wide.
        if (!isBlank(character.code) && x + advance > width + ROUNDING) {
            if (goodBreak > first) return line = {first, goodBreak, goodBreak, widthAtBreak}, true;
            if (!atLeastOne) return false;
            // Without a break to go back to, the word is cut here. A first character that is too
            // wide is taken all the same, or the caller's loop would never advance.
            if (i > first) return line = {first, i, i, inked}, true;
        }
        x += advance;
        if (!isBlank(character.code)) inked = x;
    }
    return line = {first, characters.size(), characters.size(), x}, true;
}

float TextEngine::Impl::breakLines(float limit, float size, float used) {
    lines.clear();
    float width = 0;
    size_t first = 0;
    bool goesOn = true;
    while (goesOn) {
        Line line{first, first, first, 0};
        // When `used` is not 0 and nothing fits beside it, `line` keeps its preset empty range.
        // The text then starts on the second line with the full width, where at least one
        // character is taken.
        nextLine(first, limit - used, size, used == 0, line);
        used = 0;
        lines.push_back(line);
        width = std::max(width, line.width);
        bool afterBreak = line.next > line.last;  // a line break at the very end opens one more line
        first = line.next;
        goesOn = first < characters.size() || afterBreak;
    }
    return width;
}

Size TextEngine::Impl::wrap(const TextStyle &style) {
    lines.clear();
    if (characters.empty()) return {};
    float limit = style.wrapWidth > 0 ? style.wrapWidth : ENDLESS;
    float width = breakLines(limit, style.size);
    // Centred lines are about equally long, so that no last character stands alone below the others.
    if (size_t count = lines.size(); count > 1 && style.wrapWidth > 0 && style.align == HAlign::Center) {
        // Halves the range between a width that needs more lines and one that doesn't, down to a
        // quarter of the type size. At size 20 and a limit of 200 that takes six steps. `limit`
        // always keeps to the line count, but the last trial may not, so the lines are broken once
        // more afterwards.
        float tooNarrow = 0;
        while (limit - tooNarrow > style.size / 4) {
            float between = (limit + tooNarrow) / 2;
            breakLines(between, style.size);
            (lines.size() > count ? tooNarrow : limit) = between;
        }
        width = breakLines(limit, style.size);
    }
    // Lines are aligned within the whole wrap width, so the block must be at least that wide.
    if (style.wrapWidth > 0 && style.align != HAlign::Left) width = std::max(width, style.wrapWidth);
    float lineHeight = style.lineHeight > 0 ? style.lineHeight : style.size * LINE_HEIGHT;
    return {width, lineHeight * float(lines.size())};
}

void TextEngine::Impl::forgetOldArt() {
    uint32_t givenUp = renderer.atlas().pagesGivenUp();
    if (generation == renderer.generation() && pagesGivenUp == givenUp) return;
    // A new generation has emptied the atlas, so no drawn glyph is left to use. When only pages
    // were given up, `drawnGlyph` replaces the lost ones by itself, but the blocks still go, as
    // their runs hold the old pages.
    if (generation != renderer.generation()) glyphs.clear();
    generation = renderer.generation(), pagesGivenUp = givenUp;
    for (KeptTexts *texts : {&recent, &older}) {
        for (auto &[key, kept] : *texts) kept.block = nullptr;
    }
}

KeptText &TextEngine::Impl::keep(std::string_view text, const TextStyle &style) {
    ++census.textsAsked;
    forgetOldArt();
    TextView key{text, style};
    if (auto known = recent.find(key); known != recent.end()) return known->second;
    // A full map becomes the older one, and the former older one is dropped, so at most 4000 texts
    // are kept. A text found in `older` moves back to `recent` and lives on.
    if (recent.size() >= KEPT_TEXTS) older = std::exchange(recent, {});
    if (auto known = older.find(key); known != older.end()) return recent.insert(older.extract(known)).position->second;
    read(text, style);
    return recent.emplace(TextKey{std::string(text), style}, KeptText{wrap(style), nullptr}).first->second;
}

Size TextEngine::measure(std::string_view text, const TextStyle &style) {
    return impl_->keep(text, style).size;
}

std::vector<float> TextEngine::caretsOf(std::string_view text, const TextStyle &style) {
    impl_->read(text, style);
    // One more entry than there are characters: the start, then the end of each. Characters
    // without an advance repeat the caret before them, and no wrapping takes place.
    std::vector<float> carets{0};
    for (const Character &character : impl_->characters)
        carets.push_back(carets.back() + impl_->advanceAt(character, carets.back(), style.size));
    return carets;
}

std::vector<std::string_view> TextEngine::linesOf(std::string_view text, const TextStyle &style, float used) {
    impl_->read(text, style);
    impl_->breakLines(style.wrapWidth > 0 ? style.wrapWidth : ENDLESS, style.size, used);
    const std::vector<Character> &characters = impl_->characters;
    // An index behind the last character stands for the end of the text. The views point into the
    // caller's text and must not outlive it.
    auto offset = [&](size_t index) { return index < characters.size() ? characters[index].offset : text.size(); };
    std::vector<std::string_view> lines;
    for (const Line &line : impl_->lines)
        lines.push_back(text.substr(offset(line.first), offset(line.last) - offset(line.first)));
    return lines;
}

// --- laying out

std::shared_ptr<const TextBlock> TextEngine::layout(std::string_view text, const TextStyle &style) {
    KeptText &kept = impl_->keep(text, style);
    if (!kept.block) {
        // Done again even for a known size, because `characters` and `lines` may hold another text
        // by now.
        impl_->read(text, style);
        impl_->wrap(style);
        kept.block = impl_->place(style, kept.size);
    }
    return kept.block;
}

// Puts every glyph on whole pixels of the output. Letters are drawn in four positions between two pixels, so that
// they stand evenly; ideographs in one, or in two where their size is no whole number of pixels.
std::shared_ptr<const TextBlock> TextEngine::Impl::place(const TextStyle &style, Size size) {
    float scale = renderer.artScale() * style.detail, em = style.size * scale;
    int ideographStep = std::abs(em - std::round(em)) < 0.01f ? 4 : 2;
    float lineHeight = size.height / std::max(1.f, float(lines.size()));
    auto block = std::make_shared<TextBlock>();
    block->size = size, block->lines = int(lines.size()), block->generation = generation;
    block->detail = style.detail;

    for (size_t i = 0; i < lines.size(); ++i) {
        const Line &line = lines[i];
        float x = (size.width - line.width) * float(style.align) / 2;
        // Points count upwards, so the first line is the highest. One line of size 20 and height
        // 25 has its baseline at 25 - 12.5 - 7.6 = 4.9.
        float y = size.height - (float(i) + 0.5f) * lineHeight - BASELINE * style.size;
        int baseline = int(std::lround(y * scale));
        for (size_t k = line.first; k < line.last; ++k) {
            const Character &character = characters[k];
            float pen = x;
            // Tab stops count from the line's own start, so the shift from alignment is taken off
            // again.
            x += advanceAt(character, x - (size.width - line.width) * float(style.align) / 2, style.size);
            if (!character.glyph || isBlank(character.code)) continue;
            int step = isDigitOrLetter(character.code) ? 1 : ideographStep;
            // A pen at pixel 10.3 gives 41 quarters for a letter: pixel 10 and position 1. An
            // ideograph gets 40, the whole pixel, or with a step of 2 it gets 42, which is pixel
            // 10 and a half.
            int quarters = int(std::lround(pen * scale * 4 / float(step))) * step;
            const DrawnGlyph &glyph = drawnGlyph(*character.glyph, em, quarters & 3);
            std::shared_ptr<Texture> page = renderer.atlas().texture(glyph.slot);
            if (!page) continue;
            bool colored = character.glyph->colored;
            if (block->runs.empty() || block->runs.back().page != page || block->runs.back().colored != colored) {
                block->runs.push_back({page, {}, colored});
            }
            float left = float((quarters >> 2) + glyph.left), bottom = float(baseline + glyph.top - glyph.height);
            block->runs.back().quads.push_back(
                {{left / scale, bottom / scale, float(glyph.width) / scale, float(glyph.height) / scale},
                 glyph.slot.pixels});
        }
    }
    return block;
}

const TextEngine::Impl::DrawnGlyph &TextEngine::Impl::drawnGlyph(const Glyph &glyph, float pixels, int quarter) {
    // Packs face, glyph index, size in 64ths of a pixel and position into one number. The fields
    // stay apart while the index is below 2^24 and the size below 65536 pixels.
    uint64_t key = uint64_t(glyph.face) << 48 | uint64_t(glyph.index) << 24 | uint64_t(std::lround(pixels * 64)) << 2 |
                   uint64_t(quarter);
    DrawnGlyph &drawn = glyphs[key];
    // A glyph without any pixels is remembered as blank, or it would be drawn again each time for
    // want of a texture.
    if (drawn.blank || renderer.atlas().texture(drawn.slot)) return drawn;
    Fonts::Shape shape = fonts.draw(glyph, pixels, float(quarter) / 4);
    drawn = {renderer.atlas().add(shape.image),
             shape.left,
             shape.top,
             shape.image.width,
             shape.image.height,
             shape.image.empty()};
    return drawn;
}

// --- drawing

float TextEngine::detailFor(const Affine &transform) {
    float enlarged = std::hypot(transform.a, transform.b);
    // Rounds up to halves, at most 4: an enlargement of 1.2 gives 1.5. Each detail is a style of
    // its own with its own glyphs, so coarse steps keep a growing text from filling the atlas.
    return enlarged < 1.1f ? 1 : std::min(4.f, std::ceil(enlarged * 2) / 2);
}

void TextEngine::Impl::drawRuns(const TextBlock &block, Color color, Color emojiColor, const DrawState &state) {
    DrawState sharp = state;
    sharp.transform = renderer.onPixelGrid(state.transform);
    // The callers have settled the plain colour already. Only coloured glyphs still need grey
    // copies of their pixels.
    sharp.grey = false;
    for (const TextBlock::Run &run : block.runs) {
        DrawState own = sharp;
        own.grey = run.colored && state.grey;
        renderer.drawQuads(run.page, run.quads, own, run.colored ? emojiColor : color);
    }
}

void TextEngine::draw(const TextBlock &block, Color color, const DrawState &state) {
    // White leaves coloured glyphs as they are, and they fade with the text through its alpha. A
    // shadow instead tints them with its own colour.
    impl_->drawRuns(block, state.grey ? color.grey() : color, {255, 255, 255, color.a}, state);
}

void TextEngine::drawShadow(const TextBlock &block, Color color, const DrawState &state) {
    impl_->drawRuns(block, color, color, state);
}

uint32_t TextEngine::generation() const {
    return impl_->renderer.generation();
}

}  // namespace engine
