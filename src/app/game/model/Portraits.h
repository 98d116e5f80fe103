// The head that stands for a player, by job and gender: a picture of the loaded sheets.
#pragma once

#include <string>

#include "native/shared/SharedValues.h"

inline std::string portraitOf(int job, int gender) {
    const char *name = job == resmng::CARRER_FS ? "fs" : job == resmng::CARRER_DS ? "ds" : "zs";
    bool known = job >= resmng::CARRER_ZS && job <= resmng::CARRER_DS;
    return (gender == resmng::SEX_MALE || !known ? "m" : "f") + std::string(name) + ".png";
}
