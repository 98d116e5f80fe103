// Whom the main character may strike: the one answer for taps, the attack button, skills, self-defence, auto-combat and
// the heads of targets.
#pragma once

class AliveGhost;
class GameRole;

// A monster always; people, and what belongs to them, as the attack mode says. Never its own beast or cart.
bool mayStrike(const GameRole &role, const AliveGhost &other);

// Whoever is no enemy, dead or alive, and what belongs to him: the main character's beast and cart, too.
bool isFriend(const GameRole &role, const AliveGhost &other);

bool mayHelp(const GameRole &role, const AliveGhost &other);  // a player who is no enemy

int reachOf(const GameRole &role);  // tiles
