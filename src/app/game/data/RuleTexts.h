// The rules of features, for the popup behind their "?" buttons.
#pragma once

#include "app/game/data/DataTable.h"

namespace data {

struct RuleText {
    std::string id;
    std::string text;
    DATA_FIELDS(id, text)
};
inline const DataTable<RuleText> ruleTexts{"ruleTexts"};

}  // namespace data
