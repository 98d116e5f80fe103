// Pills, cakes and books that work for a while, also while their character is away. Each is a status of the client.
#pragma once

namespace localserver {

struct Character;

int experienceWithBooks(const Character &me, int ofKill);

}  // namespace localserver
