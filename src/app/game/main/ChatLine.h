// The newest chat lines above the lower edge, the horn's banner above them, and the button of the chat. Line and
// banner show for a while after something was said.
#pragma once

#include <string>

#include "app/game/main/HudPart.h"

class ChatLine : public HudPart {
public:
    explicit ChatLine(GameUILayer &hud);

    void updateChat(const std::string &channel);  // shows its newest line; once a frame, however many have come

private:
    void update_chat_info();
    void updateHornchat();

    ui::LayoutView view_;
    ui::LayoutView hornBg;  // empty until the first horn
};
