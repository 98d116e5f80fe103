// The player's own chain of weapons or of armour: four tiers, of which the first is exchanged for points, and each
// other one made of the tier below, points and stones.
#pragma once

#include "app/game/data/Artifacts.h"
#include "app/game/model/ItemRef.h"
#include "app/game/panel/forging/ForgePage.h"
#include "app/game/panel/forging/ForgeSlot.h"

class ArtifactPanelNew;

namespace ui {
class PowerDigits;
}

class ArtifactChainPage : public ForgePage {
public:
    enum Kind : uint8_t { WEAPONS, ARMOUR };
    ArtifactChainPage(ArtifactPanelNew &window, Kind kind);

    void update() override;  // starts at the first tier
    void redraw() override;

private:
    void showTiers();
    void select(size_t tier);
    void updateShenQiTips();
    std::string effectName() const;

    void pressed();
    void onSQUpgrade();
    const char *whyNoUpgrade();  // null: it may be asked for
    void sendUpgrade(const ItemRef &piece);
    bool isOfKind(const NetItem &item) const;

    ArtifactPanelNew &window_;
    const Kind kind_;
    data::ArtifactPlace target_item;  // without a chain for a job that has none
    bool have_best = false;           // a top tier of the kind was seen among the player's items
    ForgeSlot pointsSlot_, stonesSlot_, pieceSlot_;
    ui::PowerDigits *power_;
};
