// What mop-ups have brought, a row for each. It stands alone, or in the window of the copies or of the secret realm.
#pragma once

#include <string>
#include <vector>

#include "app/ui/Popup.h"
#include "app/ui/RowList.h"

class MopUpPanel : public ui::Popup {
public:
    // Inside another window it needs no close callback. Kind and copy 0: of the secret realm, which can't be repeated.
    MopUpPanel(CloseCallback close, const std::string &prizes, int kind, int copyId);

    engine::Widget *getActionBg() override { return nullptr; }
    void addPrizeShow(const std::string &prizes);  // "name&count&bound,..."

private:
    void leave();

    CloseCallback close_cb_;
    ui::RowList rows_;
    std::vector<std::string> results_;
};
