// Every key under which a window may open, by its name. Unlisted windows are among them, under their own.
#pragma once

#include <map>
#include <string>

#include "app/resmng/PanelKeyType.h"

std::map<std::string, resmng::PanelKey> windowKeys();
