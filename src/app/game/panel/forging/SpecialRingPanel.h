// The window of the special rings: their catalogue, raising one, and composing their materials. Only the page that is
// shown exists, so a page begins empty when its tab is chosen again.
//
//     openPanel(resmng::TEJIE, 2);                     // the tab, from 1
//     openPanel(resmng::TEJIE, {3, material, bound});  // composing, with a material chosen
#pragma once

#include "app/ui/Panels.h"
#include "app/ui/Popup.h"
#include "app/ui/TabGroup.h"

class ForgePage;

class SpecialRingPanel : public FeaturePanel {
public:
    SpecialRingPanel(CloseCallback close, const PanelArgs &args);

    engine::Widget *getActionBg() override { return nullptr; }
    void refresh() override;

    void openRingMix(int typeId, bool bound);
    void onFreshSpecialRing(bool raising);  // the server has tried to raise a ring, or has composed
    void showAllRing();

private:
    void changeTab(int index);
    template <class Page, class... Arguments>
    void open(Arguments &...arguments);

    ui::TabGroup tab_list_;
    ForgePage *page_ = nullptr;
    ui::PopupSlot allring_view_;
};
