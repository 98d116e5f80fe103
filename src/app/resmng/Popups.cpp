/*
 * Asks questions in a single slot on the HUD and adds lines to the chat history.
 */
#include "app/resmng/Popups.h"

#include "app/game/model/UserDataInfo.h"
#include "app/ui/Hud.h"

namespace resmng {

void popupConfirmCancelPanel(engine::Node &owner, std::string_view text, ui::Answer accept, ui::Answer cancel) {
    // Static, so all callers share it: a new question replaces the last, whoever asked that one.
    static ui::PopupSlot question(ui::PopupSlot::Replace);
    if (!ui::Hud::current()) return;
    question.open(owner, [&] { return ui::questionBox(text, std::move(accept), std::move(cancel)); });
}

void addToChat(const std::string &channel, const std::string &text) {
    NetChat line;
    line.m_strType = channel;
    line.m_strMsg = text;
    UserDataInfo::getInstance().addMsgHistory(std::move(line));
}

}  // namespace resmng
