// The shop for the points that escorts earn.
#pragma once

#include "app/ui/FeaturePanel.h"
#include "app/ui/GoodsList.h"
#include "app/ui/TabGroup.h"

class ScoreShopPanel : public FeaturePanel {
public:
    explicit ScoreShopPanel(CloseCallback close);

    engine::Widget *getActionBg() override { return nullptr; }
    // Takes the new balance and redraws the goods against it.
    void update(int points);

private:
    void showItemListView(ui::ScrollPlace place);
    void exchange(int category, int typeId, int price) const;

    ui::TabGroup tabBtns_;
    ui::GoodsList goods_;
    // The last balance that update() was given; both the list and exchange() compare prices with
    // it.
    int scoreValue_ = 0;
};
