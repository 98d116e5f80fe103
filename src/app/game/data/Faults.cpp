/*
 * Turns faults into lines of text and runs the check over all listed tables.
 */
#include "app/game/data/Faults.h"

#include "app/game/data/DataTable.h"

namespace data {

void Faults::add(const std::string &fault) {
    lines_.push_back(std::string(table_) + " row " + std::to_string(row_) + ": " + fault);
}

void Faults::addUnknown(std::string_view field, const std::string &value) {
    add(std::string(field) + " \"" + value + "\" names nothing that exists");
}

std::vector<std::string> checkAllTables() {
    Faults faults;
    // A table file that can't be read throws here, so no list is returned at all.
    for (const AnyTable *table : allTables()) table->check(faults);
    return faults.lines();
}

}  // namespace data
