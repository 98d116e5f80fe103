/*
 * Turns a character into a picture taken from the system's colour emoji font. fontconfig names the
 * font file, FreeType loads the glyph, and its pixels are copied into an Image. Calls to
 * emojiPicture share one EmojiFont, which opens the font at the first request and keeps a result
 * per character; its mutex covers both the lookup and the loading.
 */
#include "engine/paint/PaintEmoji.h"

#include <fontconfig/fontconfig.h>
#include <ft2build.h>
#include FT_FREETYPE_H

#include <mutex>

#include "engine/core/Log.h"

namespace engine {

namespace {

std::string emojiFontFile() {
    FcPattern *wanted = FcNameParse(reinterpret_cast<const FcChar8 *>("emoji:color=true"));
    FcConfigSubstitute(nullptr, wanted, FcMatchPattern);
    FcDefaultSubstitute(wanted);
    FcResult result;
    FcPattern *font = FcFontMatch(nullptr, wanted, &result);
    FcChar8 *file = nullptr;
    std::string path;
    // The string belongs to the pattern, so it is copied before FcPatternDestroy; without a match
    // the path stays empty.
    if (font && FcPatternGetString(font, FC_FILE, 0, &file) == FcResultMatch) path = reinterpret_cast<char *>(file);
    if (font) FcPatternDestroy(font);
    FcPatternDestroy(wanted);
    return path;
}

// The font is opened once and kept; FreeType faces serve one thread at a time.
class EmojiFont {
public:
    std::shared_ptr<const Image> picture(char32_t character) {
        std::lock_guard lock(mutex_);
        if (!opened_) open();
        auto [entry, added] = pictures_.try_emplace(character);
        // A null from load stays in the map too, so a character without a picture is tried only
        // once.
        if (added) entry->second = load(character);
        return entry->second;
    }

private:
    void open() {
        // Set before the attempt, so a failed opening is logged once and not repeated; load then
        // finds a null face_.
        opened_ = true;
        std::string file = emojiFontFile();
        bool usable = FT_Init_FreeType(&library_) == 0 && FT_New_Face(library_, file.c_str(), 0, &face_) == 0 &&
                      face_->num_fixed_sizes > 0 && FT_Select_Size(face_, 0) == 0;
        if (usable) return;
        logError("no colour emoji font: install the package fonts-noto-color-emoji");
        face_ = nullptr;
    }

    std::shared_ptr<const Image> load(char32_t character) {
        if (!face_) return nullptr;
        FT_UInt glyph = FT_Get_Char_Index(face_, character);
        if (glyph == 0 || FT_Load_Glyph(face_, glyph, FT_LOAD_COLOR) != 0) return nullptr;
        const FT_Bitmap &bitmap = face_->glyph->bitmap;
        if (bitmap.pixel_mode != FT_PIXEL_MODE_BGRA || bitmap.width == 0) return nullptr;

        auto image = std::make_shared<Image>(int(bitmap.width), int(bitmap.rows));
        for (int y = 0; y < image->height; ++y) {
            const uint8_t *in = bitmap.buffer + y * bitmap.pitch;
            for (int x = 0; x < image->width; ++x, in += 4) {
                uint32_t alpha = in[3], half = alpha / 2;
                // FreeType's BGRA colours are premultiplied, so each is divided by alpha with
                // rounding: 64 at alpha 128 gives (16320 + 64) / 128 = 128. Alpha 0 must be
                // skipped before the first call.
                auto straight = [&](uint32_t value) { return std::min(255u, (value * 255 + half) / alpha); };
                if (alpha == 0) continue;
                // Blue, the first byte read, lands in bits 16 to 23 and red in the lowest byte.
                image->at(x, y) = alpha << 24 | straight(in[0]) << 16 | straight(in[1]) << 8 | straight(in[2]);
            }
        }
        return image;
    }

    std::mutex mutex_;
    bool opened_ = false;
    FT_Library library_ = nullptr;
    FT_Face face_ = nullptr;
    std::unordered_map<char32_t, std::shared_ptr<const Image>> pictures_;
};

}  // namespace

std::shared_ptr<const Image> emojiPicture(char32_t character) {
    static EmojiFont font;
    return font.picture(character);
}

}  // namespace engine
