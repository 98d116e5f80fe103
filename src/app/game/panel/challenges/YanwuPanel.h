// The martial contest: who fights now and who is overlord, with the ways into the ring, to the bets and to the list of
// overlords.
#pragma once

#include <string>

#include "app/ui/Popup.h"

class YanwuPanel : public FeaturePanel {
public:
    explicit YanwuPanel(CloseCallback close);

    engine::Widget *getActionBg() override { return nullptr; }

    // Records as YanwuBetPanel reads them; the overlord is "name&wins&dress".
    void updateYanwuInfo(const std::string &defender, const std::string &challenger, int spectators,
                         const std::string &overlord, int stake, int ownWins);
    void showRank(const std::string &overlords);
    void onBet(int stake);
    void onBetCancel() { onBet(0); }

private:
    void showOverlord(const std::string &record);
    void viewOverlord();
    void openBet();
    void openRank();

    std::string yanwuInfo, tiaozhanInfo, masterName_;
    int moneyBetted = 0;
    ui::PopupSlot betPanel, rankPanel;
};
