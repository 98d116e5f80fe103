/*
 * Looks up a rule text by its id and shows it in a popup; an unknown id gives an empty message.
 */
#include "app/game/model/ShowRuleManager.h"

#include "app/game/data/RuleTexts.h"
#include "app/scenes/LayerManager.h"
#include "app/ui/BriefPopup.h"

void ShowRuleManager::show(std::string_view textId) {
    const data::RuleText *rule = data::ruleTexts.find(textId);
    showMessage(rule ? rule->text : "");
}

void ShowRuleManager::showMessage(std::string_view message) {
    // Static, so that all calls share one slot.
    static ui::PopupSlot rules;
    if (!LayerManager::getInstance().getUILayer()) return;
    rules.open([&] { return std::make_shared<ui::BriefPopup>(message); });
}
