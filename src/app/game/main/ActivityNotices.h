// Shows that an event has begun, in the place of the top bar, or below whatever has taken that place. One notice is on
// the screen at a time, until it is answered or old; the next map shows it again. Whoever would go but can't keeps it
// as long as the event runs. Those that come meanwhile follow it, unless their event is over by then.
#pragma once

#include <string>

#include "app/game/main/HudPart.h"

class ActivityNotices : public HudPart {
public:
    using HudPart::HudPart;

    void onEnter() override;

    void showActivityNotice(int id, const std::string &text);
    bool removeActivityNotice();  // from the screen only; false: there was none

private:
    void show();
    void takePlace();
    void awaitEnd();
    void finish();
};
