// A character's mounts. Every line that it owns adds to its powers, whichever it rides.
#pragma once

namespace localserver {

class Player;
struct Character;

// A row of data::propHorsesBase. False, with an alert, when it has that mount or a better one of its line already.
bool giveMount(Player &player, int mount);
void dismount(Player &player);
int highestMountLevel(const Character &me);  // within its line, of those that grow; 0 without one

}  // namespace localserver
