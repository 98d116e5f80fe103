// The menu under the top bar's events button: a button for each event that is live, with its red dot.
#pragma once

#include <vector>

#include "app/ui/DropDown.h"

class ActivityAllButton : public ui::DropDown {
public:
    explicit ActivityAllButton(CloseCallback close);

    void refresh() override;
    void updateNtips() override { refresh(); }

private:
    void placeInTwoRows(const std::vector<engine::Widget *> &buttons);
};
