// The magic treasure and its spirit: two lines of stages with ten stars each, raised with stones. It shows the levels
// that the server has told it since it opened.
#pragma once

#include "app/game/data/MagicTreasure.h"
#include "app/ui/AttributeTable.h"
#include "app/ui/FeaturePanel.h"
#include "app/ui/MaterialNeed.h"
#include "app/ui/RowList.h"
#include "app/ui/StarRow.h"

class FaBao : public FeaturePanel {
public:
    explicit FaBao(CloseCallback close);

    void show() override;
    void refresh() override;
    void update(int stage, int star, const std::string &spirit);  // the spirit's "stage,star"

private:
    const data::TreasureLevel &own() const { return showsSpirit_ ? spirit_ : treasure_; }

    void changeShowTab(bool spirit);
    void updateShow();
    void updateLeftList(int viewedStage);
    void viewStage(int stage);
    void showFigure(const data::TreasureLevel &level);
    void advance();

    data::TreasureLevel treasure_{false}, spirit_{true};
    bool showsSpirit_ = false, isTold_ = false;
    int figure_ = 0;  // the look that floats there

    ui::RowList left_list_;
    ui::AttributeTable attributes_;
    ui::StarRow stars_;
    ui::MaterialNeed stones_;
};
