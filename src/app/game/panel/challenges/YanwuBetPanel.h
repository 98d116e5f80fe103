// The two fighters of the contest side by side, and a stake on one of them.
#pragma once

#include <string>

#include "app/resmng/Texts.h"
#include "app/ui/Popup.h"

class YanwuBetPanel : public ui::Popup {
public:
    // Inside the contest's window it needs no close callback.
    YanwuBetPanel(CloseCallback close, const std::string &defender, const std::string &challenger, int stake);

    void updateBtnStatus(int stake);

    static resmng::Fields fighterOf(const std::string &record);  // "name&power&?&rate&gender&job&stakes"

private:
    void setFighterInfo(const std::string &record, const std::string &side, const char *rateLabel);
    void supportSend(int side);
};
