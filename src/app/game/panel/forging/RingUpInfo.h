// Raising a special ring: it takes a second one of its type, a corundum and gold. A crystal makes it likelier to
// succeed.
#pragma once

#include "app/game/model/ItemRef.h"
#include "app/game/panel/forging/ForgeSlot.h"
#include "app/game/panel/forging/SmelterItemList.h"
#include "app/ui/Popup.h"

class RingUpInfo : public ForgePage {
public:
    RingUpInfo();

    void update() override;  // empties the slots
    void redraw() override;
    void showResult();  // of the last request

private:
    std::function<void()> cleanItem(ItemRef &choice);
    void selectRing(const NetItem &ring);
    void openSelectJiejing();

    void updateRingList();
    void updateLevelupProb() const;

    void pressed();
    void giveMaterial();  // asks first about a prayed one
    void sendLevelUp();

    ItemRef main_ring_info_, sub_ring_info_, jiejing_info_;
    ItemRef sent_;  // the main ring of the last request
    ForgeSlot mainSlot_, subSlot_, crystalSlot_;
    SmelterItemList ring_list_;
    ui::PopupSlot jiejing_list_view_{ui::PopupSlot::Toggle};
};
