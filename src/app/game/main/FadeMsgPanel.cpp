/*
 * Puts each non-empty message into the HUD's list told as one string, its kind in front, so
 * "Hello" as a toast becomes "toast Hello".
 */
#include "app/game/main/FadeMsgPanel.h"

#include "app/game/main/Hud.h"

namespace FadeMsgPanel {

namespace {

void tell(const char *kind, const std::string &text) {
    if (!text.empty()) hud([&](GameUILayer &hud) { hud.told.push_back(kind + text); });
}

}  // namespace

void show_common_msg(const std::string &text) {
    tell("toast ", text);
}
void show_middle_msg(const std::string &text) {
    tell("middle ", text);
}
void show_simple_middle_msg(const std::string &text) {
    tell("simple ", text);
}

}  // namespace FadeMsgPanel
