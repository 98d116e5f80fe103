// Greets a character of the first level in its first village, once. The one button sets out to the first task.
#pragma once

#include "app/game/main/HudPart.h"

class WelcomeView : public HudPart {
public:
    using HudPart::HudPart;
    void onEnter() override;

private:
    void showWelcomeView();
};
