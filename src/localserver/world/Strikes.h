// Who may strike whom.
#pragma once

namespace localserver {

class Fighter;

// Every blow asks this when it falls, whatever brings it: modes, teams, guilds and safe areas change while a fight goes
// on. Beasts and carts stand for their masters. Whom monsters hate is their own affair.
bool mayAttack(Fighter &attacker, Fighter &victim);

}  // namespace localserver
