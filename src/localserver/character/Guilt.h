// The PK value: it rises with each killing of an innocent, colours the name, and fades while its bearer is in the
// world.
#pragma once

namespace localserver {

class Fighter;
class Person;
class Player;

void setPkValue(Player &player, int value);  // and tells all who see him; never below 0

// A pet's deed is its master's, and who strikes his pet or cart strikes him. Whoever began may be killed without guilt.
void judgeBlow(Fighter &attacker, Fighter &victim);
void judgeKilling(Fighter &killer, const Person &victim);

}  // namespace localserver
