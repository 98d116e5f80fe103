// Gems in the sockets of the worn positions. They stay when the equipment changes, and count while something is worn
// there.
#pragma once

#include <cstdint>

namespace localserver {

class Player;
struct Character;

// All of them, to their owner's client or to another's.
void tellSockets(const Player &viewer, const Character &owner, uint32_t actor);

}  // namespace localserver
