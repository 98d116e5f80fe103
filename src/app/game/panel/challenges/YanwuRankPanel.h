// The overlords of the contest, with their wins.
#pragma once

#include <string>

#include "app/ui/Popup.h"
#include "app/ui/RowList.h"

class YanwuRankPanel : public ui::Popup {
public:
    YanwuRankPanel();

    void showRank(const std::string &text);  // "1=name&wins,2=..."; it ends at the first place that is missing

private:
    ui::RowList rows_;
};
