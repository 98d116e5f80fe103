// The system's fonts, found by name: which glyph a character has, how wide it is, and what it looks like.
#pragma once

#include <future>
#include <memory>
#include <string>
#include <unordered_map>
#include <vector>

#include "engine/graphics/Image.h"

struct FT_LibraryRec_;
struct FT_FaceRec_;

namespace engine {

// One shape of one font file.
struct Glyph {
    uint32_t face = 0, index = 0;  // index 0: the font has none
    float advance = 0;             // in ems
    bool colored = false;
};

class Fonts {
public:
    // Opens the bundled font in the background, or when it is first needed.
    explicit Fonts(bool background = false);
    ~Fonts();

    // The number of a family; unknown names give 0, the bundled one.
    int family(const std::string &name);

    // From the family, else from the emoji font. `emoji` asks that one first.
    const Glyph &find(int family, bool bold, char32_t character, bool emoji = false);

    struct Shape {
        Image image;
        int left = 0, top = 0;  // of the image's upper left corner, from the pen on the baseline; y upwards
    };
    // At `pixels` an em, the pen standing `shift` (0 to 1) right of a whole pixel.
    Shape draw(const Glyph &glyph, float pixels, float shift);

private:
    struct Face {
        FT_FaceRec_ *handle = nullptr;
        bool boldened = false;  // the family has no bold file: made from the regular one
        float pixels = 0;       // present size
    };
    struct Family {
        std::string name;
        uint32_t faces[2] = {0, 0};  // regular, bold; 0: not opened yet
        std::unordered_map<char32_t, Glyph> glyphs[2];
    };

    uint32_t open(const std::string &name, bool bold);
    uint32_t emojiFace();
    Shape drawOutline(Face &face, uint32_t glyph, float pixels, float shift);
    Shape drawEmoji(Face &face, uint32_t glyph, float pixels);

    struct CloseLibrary {
        void operator()(FT_LibraryRec_ *library) const;
    };
    std::unique_ptr<FT_LibraryRec_, CloseLibrary> library_;
    std::vector<Face> faces_;  // the first is none
    std::vector<Family> families_;
    std::unordered_map<std::string, int> familyNumbers_;
    uint32_t emojiFace_ = 0;
    std::future<FT_FaceRec_ *> bundled_;
};

}  // namespace engine
