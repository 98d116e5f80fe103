// The rules behind the "?" buttons, over the HUD; one popup at a time.
//
//     ShowRuleManager::show("qbg");
#pragma once

#include <string_view>

namespace ShowRuleManager {

void show(std::string_view textId);          // a row of data::ruleTexts
void showMessage(std::string_view message);  // any other text

}  // namespace ShowRuleManager
