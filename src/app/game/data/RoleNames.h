// What names for new characters are made of: surnames, and the characters of male and female given names.
#pragma once

#include "app/game/data/DataTable.h"

namespace data {

struct NameParts {
    std::string id;     // "surnames", "male", "female"
    std::string parts;  // apart by blanks
    DATA_FIELDS(id, parts)
};
inline const DataTable<NameParts> roleNames{"roleNames"};

}  // namespace data
