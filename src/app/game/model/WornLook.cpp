/*
 * Takes the worn type ids from a live actor or from the device's storage and makes picture names
 * of them. Both sources pass through ifKnown(), so a look from either has clothes with an existing
 * animation.
 */
#include "app/game/model/WornLook.h"

#include <algorithm>
#include <sstream>

#include "app/resmng/LocalStorage.h"
#include "native/model/AnimationFile.h"
#include "native/world/AliveGhost.h"

using namespace resmng;
using std::to_string;

namespace {

std::string keyOf(const std::string &seedName, const std::string &name) {
    return "look_" + seedName + "_" + name;
}

std::optional<WornLook> ifKnown(int clothes, int weapon, int cloak) {
    // Clothes 12 are looked up as "hum/cloth/1200". Only the clothes decide; a negative weapon or
    // cloak becomes 0.
    if (clothes <= 0 || !isAnimateBinExists("hum/cloth/" + to_string(clothes) + "00")) return std::nullopt;
    return WornLook{clothes, std::max(weapon, 0), std::max(cloak, 0)};
}

}  // namespace

std::optional<WornLook> WornLook::of(const AliveGhost &ghost) {
    return ifKnown(ghost.dress(AVATAR_TYPE_CLOTH), ghost.dress(AVATAR_TYPE_WEAPON), ghost.dress(AVATRA_TYPE_CLOAK));
}

std::optional<WornLook> WornLook::remembered(const std::string &seedName, const std::string &name) {
    WornLook look;
    // Reads the three numbers in the order in which remember() writes them. Empty text leaves the
    // clothes at 0, which ifKnown() turns into nothing.
    std::istringstream(localStorage().text(keyOf(seedName, name))) >> look.clothes >> look.weapon >> look.cloak;
    return ifKnown(look.clothes, look.weapon, look.cloak);
}

void WornLook::remember(const std::string &seedName, const std::string &name) const {
    localStorage().set(keyOf(seedName, name), to_string(clothes) + " " + to_string(weapon) + " " + to_string(cloak));
}

std::string WornLook::head() const {
    return "worn/head_" + to_string(clothes) + ".png";
}

std::string WornLook::figure() const {
    return "worn/figure_" + to_string(clothes) + "_" + to_string(weapon) + "_" + to_string(cloak) + ".png";
}
