// The two windows in which an NPC deals in medals. They lie above the HUD's other windows: they close none, and none
// closes them.
#pragma once

#include "app/game/panel/character/ExchangeShop.h"
#include "app/ui/Popup.h"
#include "app/ui/RowList.h"

// Medals for points.
class MedalPanel : public ui::Popup {
public:
    MedalPanel();

    void setBalance(int points);

private:
    ExchangeShop shop_;
};

// Points for the medals in the bag.
class MedalExchangePanel : public ui::Popup {
public:
    MedalExchangePanel();

    void refresh() override;

private:
    void sell(int medal);

    ui::RowList rows_;
};

// Each opens its window unless that is open.
void showExchangeMedal(int points);
void showMedal();

MedalPanel *findMedalShop();  // null: not open
void updateMedal();           // the bag has changed
