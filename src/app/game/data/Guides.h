#pragma once

#include "app/game/data/DataTable.h"

namespace data {

// The text guides of a panel. A step has pages, a page has lines of rich text, of which segments may open with a style.
struct Guide {
    int id = 0;  // resmng::PanelKey
    std::string panel;
    std::vector<std::vector<std::vector<std::string>>> steps;
    DATA_FIELDS(id, panel, steps)
};
inline const DataTable<Guide> prop_guide{"prop_guide"};

}  // namespace data
