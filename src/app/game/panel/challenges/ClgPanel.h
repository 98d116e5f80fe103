// The menu of all challenges, under the top bar. What is locked stays so until it is opened again.
#pragma once

#include "app/ui/DropDown.h"

class ClgPanel : public ui::DropDown {
public:
    explicit ClgPanel(CloseCallback close);
};
