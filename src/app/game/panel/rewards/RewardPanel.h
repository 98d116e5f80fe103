// The menu under the rewards button: a button for each source of rewards that applies to the player. It claims nothing
// itself.
#pragma once

#include "app/ui/DropDown.h"

class RewardPanel : public ui::DropDown {
public:
    explicit RewardPanel(CloseCallback close);

    void refresh() override;
    void updateNtips() override { refresh(); }

private:
    void reOrderBtn();

    std::vector<engine::Widget *> btn_list;  // those to show
};
