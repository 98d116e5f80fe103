// What the HUD offers to do with something that the player has got. Better equipment is offered one piece at a time,
// the best first, for as long as it lies in the bag and was not refused; nothing covers it. Items that a guide points
// at wait in the client state, so they come again on the next map.
#pragma once

#include "app/game/main/HudPart.h"

class BetterEquipPanel;

class ItemOffers : public HudPart {
public:
    explicit ItemOffers(GameUILayer &hud);
    void onEnter() override;

    void removeBetterEquip();  // until the window that opens now has gone

    void showUseView(int typeId);

    // Any number at once, and none waits. `kind`: 2 a skill, 0 an item, if it is of those that are offered.
    void showQuickItemUse(int position, int typeId, int kind = 0);
    void removeQuickUses();

    // While a game of chance has not shown its prize yet, no offer is to be seen.
    void setWithheld(bool withheld);

private:
    void initBetterEquip();
    void addBetterEquip(int position, int typeId);
    void initUseInfo();
    bool tryUseView(int typeId);
    BetterEquipPanel &enter(int tag, int position, int typeId, std::function<void()> closed);
    std::vector<BetterEquipPanel *> offers() const;  // from back to front
    void watch();

    engine::Node &layer_;
    bool withheld_ = false, removed_ = false;
};
