// Which names a character may have.
#pragma once

#include <string_view>

namespace localserver {

class Characters;

bool isGoodName(std::string_view name);  // up to 12 columns, without blanks and signs
bool isTaken(Characters &characters, std::string_view name);

}  // namespace localserver
