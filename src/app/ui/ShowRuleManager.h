// The rules behind the "?" buttons, over the HUD; one popup at a time.
//
//     ShowRuleManager::show(*this, "qbg");
#pragma once

#include <string_view>

namespace engine {
class Node;
}

namespace ShowRuleManager {

void show(engine::Node &owner, std::string_view textId);          // a row of data::ruleTexts
void showMessage(engine::Node &owner, std::string_view message);  // any other text

}  // namespace ShowRuleManager
