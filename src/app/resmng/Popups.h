// How the game speaks to the player. New windows use ui::confirmThen and ui::tell (app/ui/Question.h).
#pragma once

#include "app/ui/Question.h"

namespace resmng {

// The boxes alone: the caller places them.
inline std::shared_ptr<ui::Popup> popupConfirm(std::string_view text, ui::Answer accept = nullptr) {
    return ui::messageBox(text, std::move(accept));
}
inline std::shared_ptr<ui::Popup> popupConfirmCancel(std::string_view text, ui::Answer accept = nullptr,
                                                     ui::Answer cancel = nullptr) {
    return ui::questionBox(text, std::move(accept), std::move(cancel));
}

// A question on the HUD, in place of the one before, which gets no answer. Nothing happens without a HUD.
void popupConfirmCancelPanel(engine::Node &owner, std::string_view text, ui::Answer accept = nullptr,
                             ui::Answer cancel = nullptr);

// A line of the system in the chat.
void addToChat(const std::string &channel, const std::string &text);

}  // namespace resmng
