// The better equipment that lies in the bag. It is read from the bag whenever somebody asks; kept is only what the
// player has answered, until he leaves the game.
#pragma once

#include <map>

struct NetItem;

namespace BetterEquipment {

// By bag position, the types of all pieces that can be put on now and are better than what is worn in their place, of
// two rings the weaker one.
std::map<int, int> inBag();
int bestOf(const std::map<int, int> &pieces);  // the position of the one that brings most

// Wherever it lies, the piece is not offered again until it would bring more than now: it was strengthened, or what is
// worn has gone.
void refuse(const NetItem &piece);

// Both ask the server. Who takes a piece off himself, or puts on a weaker one, is only offered better ones than that,
// until he changes again.
void takeOff(const NetItem &worn);
void putOn(int position, int typeId);

// A piece was asked for: nothing else is offered for its place until what is worn there has changed, or no answer has
// come for some seconds.
void awaitChange(int typeId);

}  // namespace BetterEquipment
