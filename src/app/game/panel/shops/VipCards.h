// The VIP window's page of the week, month and year card: on offer, or, the one that is held, with what it brings
// today.
#pragma once

#include <cstdint>
#include <string>

#include "app/game/data/Vip.h"
#include "app/ui/FeaturePanel.h"

class VipCards : public FeaturePanel {
public:
    VipCards();

    void refresh() override { updateMonthCardUI(); }

private:
    void updateMonthCardUI();
    void showHeld(const ui::LayoutView &card);
    void buy(int card);
};
