// The menu of all challenges, under the top bar.
#pragma once

#include "app/ui/DropDown.h"

class ClgPanel : public ui::DropDown {
public:
    explicit ClgPanel(CloseCallback close);

    void refresh() override;
};
