/*
 * Sets a table source that reads JSON files from a folder, then constructs a reader for each table
 * of the client, so that a missing file shows at the start.
 */
#include "app/game/data/TablesAtStart.h"

#include <stdexcept>

#include "engine/core/Files.h"

namespace data {

void readTablesFrom(const std::filesystem::path &resources) {
    setTableSource([folder = resources / "data"](const std::string &table) {
        const std::filesystem::path file = folder / (table + ".json");
        std::optional<std::string> text = engine::Files::readFile(file);
        if (!text) throw std::runtime_error("the table " + file.string() + " can't be read");
        return text;
    });
    expectTables(allTables());
}

void expectTables(const std::vector<const AnyTable *> &tables) {
    // The reader is a temporary; no rows are kept here.
    for (const AnyTable *table : tables) TableReader(table->name());
}

}  // namespace data
