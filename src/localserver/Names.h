// Which names a character may have, and what an account's name says.
#pragma once

#include <string_view>

namespace localserver {

class Characters;

bool isGoodName(std::string_view name);  // up to 12 columns, without blanks and signs
bool isTaken(Characters &characters, std::string_view name);

bool begins(std::string_view account, std::string_view word);  // whatever its capitals; the word has none

}  // namespace localserver
