/*
 * Escapes text byte by byte for use in a URL, so a UTF-8 character of several bytes becomes
 * several groups.
 */
#include "engine/net/Http.h"

namespace engine {

std::string percentEncoded(std::string_view text) {
    static constexpr char DIGITS[] = "0123456789ABCDEF";
    std::string encoded;
    for (char c : text) {
        bool plain = (c >= 'a' && c <= 'z') || (c >= 'A' && c <= 'Z') || (c >= '0' && c <= '9') || c == '-' ||
                     c == '.' || c == '_' || c == '~';
        if (plain) {
            encoded += c;
        } else {
            // The cast keeps bytes above 127 from indexing negatively: 0xC3 gives digits 12 and 3,
            // "%C3".
            encoded += {'%', DIGITS[uint8_t(c) >> 4], DIGITS[uint8_t(c) & 15]};
        }
    }
    return encoded;
}

}  // namespace engine
