// The gift for the first top-up of all, with the weapon of the player's job on show. Its button claims the gift, or
// leads to the top-up when there has been none.
#pragma once

#include "app/ui/FeaturePanel.h"

class FirstCharge : public FeaturePanel {
public:
    explicit FirstCharge(CloseCallback close);

    void show() override;

private:
    void update();
    void showWeapon();
    void addButton();
};
