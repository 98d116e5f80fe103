/*
 * Hosts the two membership pages as tabs and passes refreshes on to the one on view. Selecting a
 * tab leaves a dot only on the other tab, if something waits there, and refreshes the page now
 * shown. The pages' makers and the select handler have to be in place before the constructor
 * selects the first tab.
 */
#include "app/game/panel/shops/VipPanel.h"

#include "app/game/panel/shops/ShopDots.h"
#include "app/game/panel/shops/VipCards.h"
#include "app/game/panel/shops/VipLevels.h"
#include "app/resmng/PanelKeys.h"
#include "app/ui/Badge.h"

namespace {

const PanelRow row = panelRow<VipPanel>(resmng::VIP_INFO);

}  // namespace

// A first argument other than CARDS opens the levels.
VipPanel::VipPanel(CloseCallback close, const PanelArgs &args)
    : FeaturePanel(std::move(close), "interface/UI_VIP_BG_New", "Button_CloseVIP"),
      openingTab_(args.num(0) == CARDS ? CARDS : LEVELS) {
    tabs_.setHost(view().get("ImageView_131300"));
    tabs_.setSound(false);
    tabs_.add(view().get("Button_VipOp"), "levels", [] { return std::make_shared<VipLevels>(); });
    tabs_.add(view().get("Button_VipT"), "cards", [] { return std::make_shared<VipCards>(); });
    tabs_.onSelect([this](int shown) {
        // Tabs count from 0 but Tab from 1, hence the shift by one.
        showDots(shown + 1 == LEVELS ? CARDS : LEVELS);
        refresh();
    });
    tabs_.select(openingTab_ - 1);
}

void VipPanel::refresh() {
    // The cast relies on both pages being FeaturePanels, so the page of a new tab has to be one as
    // well.
    static_cast<FeaturePanel *>(tabs_.page())->refresh();
}

void VipPanel::updateNtips() {
    showDots(openingTab_);
}

void VipPanel::showDots(Tab watched) {
    const resmng::VipNum waiting = resmng::getVipNum();
    ui::setBadge(tabs_.button(LEVELS - 1), watched == LEVELS && waiting.levelWaits);
    ui::setBadge(tabs_.button(CARDS - 1), watched == CARDS && waiting.cardWaits);
}
