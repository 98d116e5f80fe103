// Names for characters: drawn, and typed by a player.
#pragma once

#include <string>
#include <string_view>

#include "native/shared/SharedValues.h"

namespace resmng {

constexpr int LONGEST_NAME = 12;  // a Chinese character counts 2

// A surname and two characters that suit the gender. It may be taken already.
std::string get_random_name(int gender = SEX_MALE);

// Any typed name without the blanks around it, also the wide ones of an input method.
std::string trimmed(std::string_view name);

}  // namespace resmng
