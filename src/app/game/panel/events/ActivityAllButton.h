// The menu under the top bar's events button: a button for each event that is live, with its red dot. It is as it was
// when it opened.
#pragma once

#include <vector>

#include "app/ui/DropDown.h"

class ActivityAllButton : public ui::DropDown {
public:
    explicit ActivityAllButton(CloseCallback close);

private:
    void placeInTwoRows(const std::vector<engine::Widget *> &buttons);
};
