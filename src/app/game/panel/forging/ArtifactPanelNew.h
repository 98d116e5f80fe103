// The artifact window: a frame with the balance of artifact points, and a page for each tab: the player's own weapons
// and armour, those of everybody else, and prayer.
//
//     openPanel(resmng::BOTTOM_ARTIFACT_INFO, 4);  // the tab, from 1
#pragma once

#include "app/ui/Panels.h"
#include "app/ui/TabGroup.h"

class ForgePage;

namespace data {
struct ArtifactPlace;
struct ArtifactTier;
}  // namespace data

class ArtifactPanelNew : public FeaturePanel {
public:
    ArtifactPanelNew(CloseCallback close, const PanelArgs &args);

    void refresh() override { update(); }
    void update();  // the balance and the page, half a second after the last call
    void changeTabByName(std::string_view name) { tab_array.select(name); }
    void onPrayRes(int result);  // dropped unless the prayer is shown
    void onUpgradeSuccess();

    // --- for the pages. The discount may begin and end while they are shown.
    bool hasDiscount() const;
    const std::string &discountText() const;
    int priceOf(const data::ArtifactTier &tier) const;
    void askToExchange(const data::ArtifactPlace &artifact);  // of the first tier
    void lockBuyNV();                                         // stones were bought: no upgrade for three seconds
    bool isCanBuy() const;

private:
    ForgePage &page() const;
    void showBalance() const;

    ui::TabGroup tab_array;
};
