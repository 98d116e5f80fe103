/*
 * Passes short texts to the current HUD, each function with its own kind of message.
 */
#include "app/ui/FadeMsgPanel.h"

#include "app/ui/Hud.h"

namespace FadeMsgPanel {

namespace {

void show(ui::Hud::Message kind, const std::string &text) {
    ui::Hud *hud = ui::Hud::current();
    // With no HUD or an empty text the message is dropped, so callers needn't check either.
    if (hud && !text.empty()) hud->showMessage(kind, text);
}

}  // namespace

void show_common_msg(const std::string &text) {
    show(ui::Hud::Message::Toast, text);
}
void show_middle_msg(const std::string &text) {
    show(ui::Hud::Message::Stacked, text);
}
void show_simple_middle_msg(const std::string &text) {
    show(ui::Hud::Message::Single, text);
}

}  // namespace FadeMsgPanel
