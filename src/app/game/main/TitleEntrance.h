// The way to the character's titles: a button that the windows of the bag and the character put up.
#pragma once

#include <memory>

#include "engine/ui/Widget.h"

std::shared_ptr<engine::Widget> getCoolNameButton();  // a new one; null when its layout is missing
