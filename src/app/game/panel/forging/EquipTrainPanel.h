// The smelter's prayer, over ordinary equipment. Each one takes a prayer jade.
#pragma once

#include "app/game/panel/forging/PrayerLines.h"
#include "app/game/panel/forging/SmelterTab.h"

class EquipTrainPanel : public SmelterTab {
public:
    explicit EquipTrainPanel(SmelterPanel &window);

    void pick(const ItemEntry &item) override { lines_.choose(ItemRef(*item)); }  // the same one again, too
    bool isPicked(const NetItem &item) const override { return lines_.piece() == ItemRef(item); }
    void redraw() override;
    void onPrayRes(int result);

private:
    bool takes(const NetItem &item) const override;
    void train();

    PrayerLines lines_;
    ForgeSlot pieceSlot_, jadeSlot_;
};
