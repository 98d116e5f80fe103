// Gives a character another name, when the server doesn't let it in under its own. Renamed, it enters at once.
#pragma once

#include "app/game/login/LoginController.h"
#include "app/game/login/NameBox.h"
#include "app/ui/Popup.h"

class RenamePanel : public ui::Popup {
public:
    explicit RenamePanel(const RoleEntry &role);

private:
    void rename();
    void renamed(const std::string &name);
    void refused(const std::string &reason);

    RoleEntry role_;
    NameBox name_;
    bool waits_ = false;  // for the answer
};
