// What a program does with the static tables before it uses any.
#pragma once

#include <filesystem>
#include <vector>

#include "app/game/data/DataTable.h"

namespace data {

// They are read from "data" below the folder with all resources. Throws when a table of the client is not there.
void readTablesFrom(const std::filesystem::path &resources);

void expectTables(const std::vector<const AnyTable *> &tables);  // throws when one is not there

}  // namespace data
