// What tells one face from another: beards, hats and masks, put onto a man's or a woman's head.
#pragma once

#include <string>

#include "engine/paint/Clay.h"

namespace engine {

struct Attire {
    std::string beard;  // "long", "full", "goatee", "moustache"
    std::string hat;    // "straw", "gauze", "cap", "scarf", "helmet", "kerchief", "flowers", "pins"
    bool mask = false;  // over mouth and nose
    Color hair, cloth, trim, metal;
};

void addAttire(ClayModel &m, const Joint &head, const Attire &attire);

}  // namespace engine
