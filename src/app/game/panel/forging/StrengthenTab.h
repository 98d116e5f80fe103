// Strengthening. The player chooses a piece; the tab finds the crystal for its next level and the best charm in the
// bag, and offers to buy what is missing. The server rolls the rate that is shown.
#pragma once

#include "app/game/panel/forging/SmelterTab.h"
#include "app/ui/Popup.h"

class StrengthenTab : public SmelterTab {
public:
    explicit StrengthenTab(SmelterPanel &window);

    void preselect(const ItemEntry &piece);
    void onResult(bool success);  // the piece stays, with the materials of its next level

    void pick(const ItemEntry &item) override;
    bool isPicked(const NetItem &item) const override { return equipment_ == ItemRef(item); }
    void update() override;
    void redraw() override;

private:
    bool takes(const NetItem &item) const override;

    void findMaterials();
    void dropCrystal();
    void chooseCharm();
    void showMaterials() const;
    void showOffer(const ui::LayoutView &row, const char *label, int typeId) const;

    ItemRef crystalInBag() const;  // for the next level: a bound one goes first
    // Type ids; 0: none.
    int crystalOffered() const;
    int charmOffered() const;
    int crystalToBuy() const { return isTicked("CheckBox_AutoBuy_4") ? crystalOffered() : 0; }
    int charmToBuy() const { return isTicked("CheckBox_AutoBuy_5") ? charmOffered() : 0; }
    int crystalUsed() const { return crystal_.exists() ? crystal_.typeId : crystalToBuy(); }
    int charmUsed() const { return charm_.exists() ? charm_.typeId : charmToBuy(); }
    int rate() const;
    bool isSureWithoutCharm() const;
    int cost() const;

    void strengthen();
    void sendStength();

    ItemRef equipment_, crystal_, charm_;
    int target_ = 0;               // the level that the crystal is for; 0: none
    bool crystalDropped_ = false;  // by a tap on its slot, until a piece is chosen
    int charmOffer_ = 0;           // none was in the bag when the piece was chosen
    ForgeSlot equipmentSlot_, crystalSlot_, charmSlot_;
    ui::PopupSlot item_list_view;
};
