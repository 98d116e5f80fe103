/*
 * Finds installed fonts with Fontconfig, and measures and draws their glyphs with FreeType. find()
 * picks the face for a character and remembers the glyph with its advance in ems; draw() turns
 * that glyph into a picture at a given pixel size. Faces are opened when first needed and referred
 * to by their index in faces_, where 0 means not opened yet. The bundled font may load on another
 * thread, and open() waits for it before it uses the shared FreeType library.
 */
#include "engine/graphics/Fonts.h"

#include <fontconfig/fontconfig.h>
#include <ft2build.h>

#include <cmath>
#include FT_FREETYPE_H
#include FT_OUTLINE_H

#include "engine/core/Log.h"

namespace engine {

namespace {

constexpr const char *BUNDLED = "Noto Sans CJK SC";
constexpr const char *EMOJI = "Noto Color Emoji";
constexpr float EMOJI_WIDTH = 1.15f, EMOJI_ADVANCE = 1.25f;  // in ems
constexpr float IDEOGRAPH_CENTER = 0.38f;                    // above the baseline

struct FontFile {
    std::string path, family;
    int index = 0;
    bool bold = false;
};

// The installed font that is nearest to what is asked for.
FontFile findFile(const std::string &family, bool bold) {
    auto text = [](const FcChar8 *value) { return value ? reinterpret_cast<const char *>(value) : ""; };
    FcPattern *wanted = FcPatternCreate();
    FcPatternAddString(wanted, FC_FAMILY, reinterpret_cast<const FcChar8 *>(family.c_str()));
    FcPatternAddInteger(wanted, FC_WEIGHT, bold ? FC_WEIGHT_BOLD : FC_WEIGHT_REGULAR);
    // Fontconfig needs both substitutions, the configured rules and the defaults, before it can
    // match.
    FcConfigSubstitute(nullptr, wanted, FcMatchPattern);
    FcDefaultSubstitute(wanted);
    FcResult result;
    FontFile file;
    if (FcPattern *found = FcFontMatch(nullptr, wanted, &result)) {
        FcChar8 *path = nullptr, *name = nullptr;
        int weight = 0;
        FcPatternGetString(found, FC_FILE, 0, &path);
        FcPatternGetString(found, FC_FAMILY, 0, &name);
        FcPatternGetInteger(found, FC_INDEX, 0, &file.index);
        FcPatternGetInteger(found, FC_WEIGHT, 0, &weight);
        // The strings belong to the pattern, so they are copied before it is destroyed.
        file.path = text(path), file.family = text(name), file.bold = weight >= FC_WEIGHT_DEMIBOLD;
        FcPatternDestroy(found);
    }
    FcPatternDestroy(wanted);
    return file;
}

FT_Face openFile(FT_Library library, const FontFile &file) {
    FT_Face face = nullptr;
    // No path or an unreadable file gives null, which the callers keep as a face without glyphs.
    if (file.path.empty() || FT_New_Face(library, file.path.c_str(), file.index, &face) != 0) return nullptr;
    return face;
}

FT_Face openBundled(FT_Library library) {
    FontFile file = findFile(BUNDLED, false);
    // Matching returns the nearest font even when the wanted one is absent, so only the name tells
    // whether it was found.
    if (file.family != BUNDLED) {
        logError("The font \"%s\" is missing, so Chinese text will not show. Debian has it in fonts-noto-cjk.",
                 BUNDLED);
    }
    return openFile(library, file);
}

// Each new pixel is the mean of the old ones that it covers. Colours are multiplied by their alpha.
Image shrink(const FT_Bitmap &bitmap, int size) {
    // Keeps the proportions: 136 by 128 shrunk to a width of 23 becomes 22 high. At least one row
    // remains.
    Image image(size, std::max(1, int(std::lround(float(size) * float(bitmap.rows) / float(bitmap.width)))));
    float stepX = float(bitmap.width) / float(image.width), stepY = float(bitmap.rows) / float(image.height);
    for (int y = 0; y < image.height; ++y) {
        for (int x = 0; x < image.width; ++x) {
            float sum[4] = {0, 0, 0, 0}, weight = 0;
            float top = float(y) * stepY, bottom = top + stepY, left = float(x) * stepX, right = left + stepX;
            for (int row = int(top); row < std::min(int(std::ceil(bottom)), int(bitmap.rows)); ++row) {
                float high = std::min(bottom, float(row + 1)) - std::max(top, float(row));
                for (int column = int(left); column < std::min(int(std::ceil(right)), int(bitmap.width)); ++column) {
                    // The share is the area of the old pixel inside the new one. With a step of
                    // 2.5, new column 1 spans 2.5 to 5 and takes half of column 2 and all of
                    // columns 3 and 4.
                    float share = high * (std::min(right, float(column + 1)) - std::max(left, float(column)));
                    const uint8_t *pixel = bitmap.buffer + row * bitmap.pitch + column * 4;
                    for (int i = 0; i < 4; ++i) sum[i] += share * float(pixel[i]);
                    weight += share;
                }
            }
            // The weights cancel out when a colour sum is divided by the alpha sum: colour 64 at
            // alpha 128 comes back as 128. Fully transparent pixels get 0 instead of a division by
            // zero.
            float alpha = sum[3] / weight, back = alpha > 0 ? 255 / sum[3] : 0;  // to colours not multiplied
            auto channel = [&](int i) { return uint32_t(std::min(255.f, sum[i] * back + 0.5f)); };
            // FreeType gives blue, green, red, alpha; the image wants red in the lowest byte.
            image.at(x, y) = channel(2) | channel(1) << 8 | channel(0) << 16 | uint32_t(alpha + 0.5f) << 24;
        }
    }
    return image;
}

}  // namespace

void Fonts::CloseLibrary::operator()(FT_Library library) const {
    FT_Done_FreeType(library);
}

// Place 0 in faces_ is filled at once so that it can mean "none". Family 0 is the bundled font,
// also under the empty name. Without `background` the loading is deferred and happens inside the
// first open().
Fonts::Fonts(bool background) : faces_(1) {
    FT_Library library = nullptr;
    FT_Init_FreeType(&library);
    library_.reset(library);
    families_.push_back({BUNDLED});
    familyNumbers_ = {{"", 0}, {BUNDLED, 0}};
    bundled_ = std::async(background ? std::launch::async : std::launch::deferred, openBundled, library);
}

Fonts::~Fonts() = default;

// A name that is not installed maps to family 0. That answer is stored as well, so each name is
// searched for once.
int Fonts::family(const std::string &name) {
    auto [known, added] = familyNumbers_.try_emplace(name, 0);
    if (added && findFile(name, false).family == name) {
        known->second = int(families_.size());
        families_.push_back({name});
    }
    return known->second;
}

uint32_t Fonts::open(const std::string &name, bool bold) {
    // get() waits for the loading and leaves the future invalid, so this branch runs once, and the
    // bundled regular face becomes number 1.
    if (bundled_.valid()) {  // the library serves one thread at a time
        faces_.push_back({bundled_.get()});
        families_[0].faces[0] = 1;
        if (name == BUNDLED && !bold) return 1;
    }
    FontFile file = findFile(name, bold);
    // Marks the face for artificial thickening when bold was asked for but the nearest file is not
    // bold. A face that failed to open takes a number too, so it is not tried again.
    faces_.push_back({openFile(library_.get(), file), bold && !file.bold});
    return uint32_t(faces_.size() - 1);
}

uint32_t Fonts::emojiFace() {
    if (emojiFace_ != 0) return emojiFace_;
    emojiFace_ = open(EMOJI, false);
    FT_Face face = faces_[emojiFace_].handle;
    // Colour bitmaps come in fixed sizes, so the first of them is selected here and drawEmoji()
    // scales the result.
    if (!face || !FT_HAS_COLOR(face) || FT_Select_Size(face, 0) != 0) {
        logError("The font \"%s\" is missing, so pictograms will not show. Debian has it in fonts-noto-color-emoji.",
                 EMOJI);
        // The number stays while the handle is null, so the search and the message are not
        // repeated.
        faces_[emojiFace_].handle = nullptr;
    }
    return emojiFace_;
}

const Glyph &Fonts::find(int number, bool bold, char32_t character, bool emoji) {
    Family &family = families_[size_t(number)];
    // Emoji that are asked for by a selector are kept beside the plain characters.
    auto [known, added] = family.glyphs[bold].try_emplace(emoji ? character | 0x80000000 : character);
    Glyph &glyph = known->second;
    // Known characters end here, including those that no font has.
    if (!added) return glyph;

    uint32_t &own = family.faces[bold];
    // open() may write this same entry for the bundled font, with the same number. It adds to
    // faces_ but not to families_, so the reference stays valid.
    if (own == 0) own = open(family.name, bold);
    auto lookUp = [&](uint32_t face) {
        FT_Face handle = faces_[face].handle;
        if (!handle) return false;
        // Each attempt overwrites the glyph, so the last lookUp() decides what is kept.
        glyph = {face, FT_Get_Char_Index(handle, character), 0, face == emojiFace_};
        if (glyph.colored) {
            glyph.advance = EMOJI_ADVANCE;
        } else {
            FT_Load_Glyph(handle, glyph.index, FT_LOAD_NO_SCALE);
            // Unscaled advances are in font units: 600 of 1000 units is 0.6 em, good for all
            // sizes.
            glyph.advance = float(handle->glyph->advance.x) / float(handle->units_per_EM);
        }
        return glyph.index != 0;
    };
    // A selector puts the emoji font first; without it the family's own font comes first.
    if (emoji && lookUp(emojiFace())) return glyph;
    // When neither font has the character, the third call goes back to the own face, whose glyph 0
    // is its sign for a missing character.
    if (!lookUp(own) && !lookUp(emojiFace())) lookUp(own);
    return glyph;
}

// `shift` reaches outlines only. A face without a handle gives an empty shape.
Fonts::Shape Fonts::draw(const Glyph &glyph, float pixels, float shift) {
    Face &face = faces_[glyph.face];
    if (!face.handle) return {};
    return glyph.colored ? drawEmoji(face, glyph.index, pixels) : drawOutline(face, glyph.index, pixels, shift);
}

Fonts::Shape Fonts::drawOutline(Face &face, uint32_t glyph, float pixels, float shift) {
    FT_Face handle = face.handle;
    // Sizes are in 64ths of a point, and at 72 dots per inch a point is a pixel: 12.5 pixels are
    // 800. The size stays set in the face, so it is changed only when it differs.
    if (face.pixels != pixels) FT_Set_Char_Size(handle, 0, FT_F26Dot6(std::lround(pixels * 64)), 72, 72);
    face.pixels = pixels;
    // Light hinting moves outlines up and down only: strokes are crisp, distances keep their truth.
    if (FT_Load_Glyph(handle, glyph, FT_LOAD_TARGET_LIGHT | FT_LOAD_NO_BITMAP) != 0) return {};
    FT_GlyphSlot slot = handle->glyph;
    // Thickens by a 24th of the size: one pixel, or 64 units, at 24 pixels. This has to happen
    // before the outline is rendered.
    if (face.boldened) FT_Outline_Embolden(&slot->outline, FT_Pos(pixels * 64 / 24));
    // Moves the outline by part of a pixel before rendering, so that the smoothing shows the true
    // position: 0.25 is 16 units.
    FT_Outline_Translate(&slot->outline, FT_Pos(shift * 64), 0);
    if (FT_Render_Glyph(slot, FT_RENDER_MODE_NORMAL) != 0) return {};

    const FT_Bitmap &bitmap = slot->bitmap;
    Shape shape{Image(int(bitmap.width), int(bitmap.rows)), slot->bitmap_left, slot->bitmap_top};
    for (int y = 0; y < shape.image.height; ++y) {
        const uint8_t *row = bitmap.buffer + y * bitmap.pitch;
        // The coverage becomes the alpha of a white pixel. White is not multiplied by the alpha
        // here.
        for (int x = 0; x < shape.image.width; ++x) shape.image.at(x, y) = 0x00FFFFFF | uint32_t(row[x]) << 24;
    }
    return shape;
}

Fonts::Shape Fonts::drawEmoji(Face &face, uint32_t glyph, float pixels) {
    if (FT_Load_Glyph(face.handle, glyph, FT_LOAD_COLOR) != 0) return {};
    const FT_Bitmap &bitmap = face.handle->glyph->bitmap;
    // shrink() reads four bytes a pixel and divides by the width, so other formats and empty
    // bitmaps stop here.
    if (bitmap.pixel_mode != FT_PIXEL_MODE_BGRA || bitmap.width == 0) return {};
    Image image = shrink(bitmap, std::max(1, int(std::lround(pixels * EMOJI_WIDTH))));
    // Centres the picture in its advance: at 20 pixels it is 23 wide in 25, so it starts at 1.
    int left = int(std::lround(pixels * (EMOJI_ADVANCE - EMOJI_WIDTH) / 2));
    // The top edge above the baseline, with the picture's middle at the height of an ideograph's:
    // at 20 pixels and 22 rows, 7.6 + 11 gives 19.
    int top = int(std::lround(pixels * IDEOGRAPH_CENTER + float(image.height) / 2));
    return {std::move(image), left, top};
}

}  // namespace engine
