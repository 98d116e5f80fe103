// The lobby of the secret realm: how far one has climbed, the ranking, the reset to the first floor, and the mop-up,
// which takes its time and bars the way in meanwhile.
#pragma once

#include <array>
#include <string>

#include "app/ui/Panels.h"
#include "app/ui/Popup.h"
#include "app/ui/RowList.h"

class KunLunPanel : public FeaturePanel {
public:
    // The floor, the price of a reset, and "record||ranking||resets by scroll".
    KunLunPanel(CloseCallback close, const PanelArgs &args);

    engine::Widget *getActionBg() override { return nullptr; }

    void update(const PanelArgs &args);  // the same three, told anew
    void setMaxLv(int floor);
    void resetSucc(int nextPrice, int scrollResets);
    void setMopup(int start, int secondsLeft);  // a start of 0: none runs
    void onMopupPrize(int floor, const std::string &prizes);

private:
    enum class MopUp : uint8_t { Idle, Running, Finished };
    static constexpr int ROWS = 14;  // of ten floors

    void initWaveView();
    void setFloor(int floor);
    void updateStageView();
    void initRank(const std::string &ranks);
    void enterKunlun();
    void reset();
    void mopUp();
    void showMopUp(MopUp state);

    int nowlv_ = 0, resetNeed_ = 0, maxlv_ = 0, itemResetTimes_ = 0;
    MopUp mopUp_ = MopUp::Idle;
    std::array<ui::LayoutView, ROWS> stage_btn_list_;
    ui::RowList ranks_;
    ui::PopupSlot mopupPanel{ui::PopupSlot::Replace};
};
