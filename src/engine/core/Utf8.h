// Texts are UTF-8. Bytes that are none count as one character each and read as U+FFFD.
#pragma once

#include <cstddef>
#include <string>
#include <string_view>

namespace engine::utf8 {

// Takes the first character off `rest`; 0 at the end.
char32_t next(std::string_view &rest);

size_t length(std::string_view text);                    // in characters
size_t offset(std::string_view text, size_t character);  // in bytes; the text's end for one beyond it
void append(std::string &text, char32_t character);

bool isControl(char32_t character);  // line breaks among them

}  // namespace engine::utf8
