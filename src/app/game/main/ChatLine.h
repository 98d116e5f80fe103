// The newest chat lines above the lower edge, and the buttons of the chat and of who is near.
#pragma once

#include <string>

#include "app/game/main/HudPart.h"

class ChatLine : public HudPart {
public:
    explicit ChatLine(GameUILayer &hud);

    void updateChat(const std::string &channel) {}
};
