// A member of the main character's team, or somebody who wants to be one.
#pragma once

#include <string>

#include "native/shared/SharedValues.h"

struct NetGroupMember {
    std::string name;
    int state = 0;
    int hp = 0, mp = 0;
    int job = resmng::CARRER_ZS;
};
