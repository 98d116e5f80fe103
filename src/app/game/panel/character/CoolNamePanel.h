// The titles that the character's job can hold, its own ones first. The server is asked about each that is selected.
#pragma once

#include <vector>

#include "app/ui/FeaturePanel.h"
#include "app/ui/RowList.h"

class CoolNamePanel : public FeaturePanel {
public:
    explicit CoolNamePanel(CloseCallback close);

    void onReceiveServerData(const std::string &text);  // "{[125]=1,[130]=1,using=125}"
    void setNameStatus(int status);                     // of the selected title; 1 held, 0 and 2 not

private:
    void clickCoolNameBtn(int title);  // the server puts it on him if it is his
    void showTitle(int title);

    std::vector<int> titles_;  // as they are listed
    int selected_ = 0;         // 0 before the first answer
    ui::RowList rows_;
};
