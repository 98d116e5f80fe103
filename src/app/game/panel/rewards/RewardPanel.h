// The menu under the rewards button: a button for each source of rewards that applies to the player. It shows how
// things stood when it opened, and claims nothing itself.
#pragma once

#include "app/ui/DropDown.h"

class RewardPanel : public ui::DropDown {
public:
    explicit RewardPanel(CloseCallback close);

private:
    void reOrderBtn();

    std::vector<engine::Widget *> btn_list;  // those to show
};
