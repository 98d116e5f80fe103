// What a figure in a window wears while the resource pack is not complete: looks whose animations are not on the device
// yet are drawn as a similar one that is.
#pragma once

namespace resmng {

// Each takes and gives the id of a look.
int get_weapon_replace(int id);
int get_cloak_replace(int id);
int get_cloth_replace(int id);  // players, monsters, mounts and escort carts

}  // namespace resmng
