// Pills, cakes and books that work for a while, also while their character is away. Each is a status of the client.
#pragma once

namespace localserver {

struct Character;
class Player;

int experienceWithBooks(const Character &me, int ofKill);
bool canLearn(const Player &player);  // false, with an alert, at the highest level: experience alone is worth nothing

void takeGuildLordsBlessing(Player &player);  // for those whose guild has won the war of the guilds

}  // namespace localserver
