// Another player, or one that the server plays.
#pragma once

#include "native/world/AliveGhost.h"

class HeroAvatar : public AliveGhost {};
