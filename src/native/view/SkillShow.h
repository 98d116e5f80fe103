// How each skill looks when it is cast: what flies, what strikes, what opens on the ground. One row a skill.
#pragma once

#include <memory>

#include "native/view/FigureArt.h"

class AliveGhost;
struct StateInfo;

// Plays the effects of a cast among the actors. Only looks: damage comes from the server.
void showSkill(const std::shared_ptr<FigureArt> &art, AliveGhost &caster, const StateInfo &cast);
