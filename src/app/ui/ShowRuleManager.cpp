/*
 * Finds a rule's text by its id and shows it in a popup; an unknown id gives an empty message.
 */
#include "app/ui/ShowRuleManager.h"

#include "app/game/data/RuleTexts.h"
#include "app/ui/BriefPopup.h"
#include "app/ui/Hud.h"

void ShowRuleManager::show(engine::Node &owner, std::string_view textId) {
    const data::RuleText *rule = data::ruleTexts.find(textId);
    showMessage(owner, rule ? rule->text : "");
}

void ShowRuleManager::showMessage(engine::Node &owner, std::string_view message) {
    // Static, so that calls from different owners share one slot.
    static ui::PopupSlot rules;
    if (!ui::Hud::current()) return;
    rules.open(owner, [&] { return std::make_shared<ui::BriefPopup>(message, ui::Popup::Outside::Nothing); });
}
