// Names for new characters.
#pragma once

#include <string>

#include "native/shared/SharedValues.h"

namespace resmng {

constexpr int LONGEST_NAME = 12;  // a Chinese character counts 2

// A surname and two characters that suit the gender. It may be taken already.
std::string get_random_name(int gender = SEX_MALE);

}  // namespace resmng
