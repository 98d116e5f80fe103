// The treasure hunt, on the whole screen: one or five draws from one of three boxes, now and then a free one. Only its
// tokens lead here since the dice board took its place.
#pragma once

#include <array>
#include <string>
#include <vector>

#include "app/game/model/StateRecords.h"
#include "app/game/panel/shops/TreasureCangKU.h"
#include "app/ui/HostedWindow.h"

class TreasureResult;

class TreasureHuntPanel : public FeaturePanel {
public:
    explicit TreasureHuntPanel(CloseCallback close);

    void refresh() override;
    engine::Widget *getActionBg() override { return ready_ ? view().root() : nullptr; }

    void updateTimer();
    void onLotteryResult(const std::string &name, int count);  // one prize

    // Why a draw can't be made; "" when it can.
    static std::string checkCondition(int box, int times, bool free);
    static bool isPaidByToken(int box);  // its next single draw

private:
    void playOpening();
    void build();
    void startCountdown(int box, int seconds, const std::string &ending);
    void setFree(int box, bool free);
    void askToDraw(int box, int times);
    void playLotteryResult();
    void showBoxes();
    void showBoxTips(int box);

    bool ready_ = false;          // the opening has played
    std::array<bool, 3> free_{};  // by box: its next single draw
    int target_box = 1, target_times = 1;
    std::vector<Gift> lottery_result;
    TreasureResult *result_ = nullptr;  // on view in place of the boxes
    ui::PopupSlot boxTipWgt_;
    ui::HostedWindow<TreasureCangKU> cangkuPanel;
};
