// What a status does, in the player's words, and its picture.
#pragma once

#include <string>

namespace resmng {

// Lines with breaks between them; "" for a status, or a value of it, that nobody knows.
std::string statusDescription(int id, int value);
std::string statusIcon(int id);

}  // namespace resmng
