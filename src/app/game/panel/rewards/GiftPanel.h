// Everything that the player can collect, in one list with a row for each: the ground of the rewards menu and its
// popups. No button opens it.
#pragma once

#include <map>

#include "app/game/panel/rewards/GiftRow.h"
#include "app/ui/Popup.h"

namespace data {
struct RewardData;
}
namespace engine {
class ListView;
}

class GiftPanel : public FeaturePanel {
public:
    explicit GiftPanel(CloseCallback close);

    void show() override { update(); }
    void refresh() override;  // a reward may have come or gone
    void update();            // builds the list anew, and lets its rows rise

    // Rows that the list doesn't hold by itself.
    void genOnlineGiftItem();        // the gift of the HUD's countdown
    void createOffLineExpDetail();   // how offline time is earned
    void fengcelibao(int rewardId);  // the gift for those who tested the game

private:
    void fill();
    void getVipItem();
    void getWiFiReward();
    void getDownReward();
    void createOffLineExp();
    void addPushedRewards();
    void addListedRewards();

    GiftRow createItem(const data::RewardData &reward);
    void append(GiftRow &row);
    void showTip(const data::RewardData &reward);

    engine::ListView *list_;
    ui::PopupSlot tip_{ui::PopupSlot::Replace};
    std::map<int, std::vector<std::string>> listed_;  // what the rows were built from
    int wifiState_ = 0;
};
