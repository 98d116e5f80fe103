#pragma once

#include <vector>

#include "app/game/data/DataTable.h"

namespace localserver {

const std::vector<const data::AnyTable *> &contentTables();  // all of res/data/server

}  // namespace localserver
