// The newest chat lines above the lower edge.
#pragma once

#include <string>

#include "app/game/main/HudPart.h"

class ChatLine : public HudPart {
public:
    using HudPart::HudPart;

    void updateChat(const std::string &channel) {}
};
