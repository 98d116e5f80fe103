#include "localserver/Names.h"

#include "engine/core/Utf8.h"
#include "localserver/Characters.h"
#include "localserver/Content.h"

namespace localserver {

bool isGoodName(std::string_view name) {
    int width = 0;
    while (char32_t letter = engine::utf8::next(name)) {
        bool plain = letter >= 0x80 || std::isalnum(int(letter));
        if (!plain || letter == 0xFFFD || letter == 0x3000) return false;
        width += letter < 0x80 ? 1 : 2;
    }
    return width > 0 && width <= 12;
}

bool isTaken(Characters &characters, std::string_view name) {
    for (const StrollerRow &stroller : strollers)
        if (stroller.name == name) return true;
    return characters.find(name) != nullptr;
}

}  // namespace localserver
