// Recycling: up to ten pieces from the bag are given for soul stones and experience. Each is a request of its own, and
// each rare one a question first.
#pragma once

#include <array>

#include "app/game/panel/forging/SmelterTab.h"

class RecycleTab : public SmelterTab {
public:
    explicit RecycleTab(SmelterPanel &window);

    void pick(const ItemEntry &item) override;
    bool isPicked(const NetItem &item) const override;
    void update() override;
    void redraw() override;
    void onResult(bool taken);

private:
    static constexpr size_t SLOTS = 10;

    bool takes(const NetItem &item) const override;
    void put(const NetItem &item);
    void add_all();
    void sendEquipequipRecycle();

    std::array<ItemRef, SLOTS> pieces_;
    std::vector<ForgeSlot> slots_;
    bool answered_ = false;  // the next update empties the slots
};
