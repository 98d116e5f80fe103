// The lobby of the trial tower: its six floors, the ranking, the tokens, and the ways to its depot and its shop.
#pragma once

#include <array>
#include <string>

#include "app/ui/Popup.h"
#include "app/ui/RowList.h"
#include "native/shared/TowerHeights.h"

class SlTowerPanel : public FeaturePanel {
public:
    explicit SlTowerPanel(CloseCallback close);

    void refresh() override { setBankInfo(); }
    engine::Widget *getActionBg() override { return nullptr; }

    void setInfo(int tickets, int bestWave, const std::string &ranks);  // "name,wave;..."
    void setBankInfo();

private:
    static constexpr int FLOORS = resmng::TRIAL_FLOORS;

    void enter(int floor);
    void showRanks(const std::string &ranks);
    void addBuyDialog();

    std::array<ui::LayoutView, FLOORS> stage_btn_list_;
    ui::RowList ranks_;
    ui::PopupSlot add_dialog_;
    int ticket_num_ = 0, max_level_ = 0;
};
