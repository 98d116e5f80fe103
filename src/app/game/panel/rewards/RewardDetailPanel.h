// One source of the rewards menu: what it gives, and the button that claims it. Its argument is the kind.
#pragma once

#include "app/game/model/StateRecords.h"
#include "app/ui/Panels.h"

class RewardDetailPanel : public FeaturePanel {
public:
    enum Kind : int { ONLINE = 4, WIFI = 6, DOWNLOAD = 7, OFFICIAL = 8 };  // the numbers of their buttons in the menu

    RewardDetailPanel(CloseCallback close, const PanelArgs &args);

    void refresh() override;  // only the online gift changes while it is shown
    engine::Widget *getActionBg() override { return nullptr; }

private:
    void setDailyOnline();
    void setWIFI();
    void setDownloadFile();
    void setOfficialReward();

    void claimOnlineGift();
    void claimsAndCloses(std::string word);

    void setDesc(std::string_view title, std::string_view text);
    void setRewardItem(const std::vector<Gift> &items);
    void setBtn(bool shown);

    int kind_;
    int shownGift_ = -1;  // the online gift whose items are shown
};
