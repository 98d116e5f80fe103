// The cards for days of login in a row: ten lie face down, and each draw turns one up to show its prize. The device
// remembers which were turned.
#pragma once

#include <array>

#include "app/ui/FeaturePanel.h"

namespace resmng {
int getLoginLotteryNumber();  // cards left, as the window last showed them
}

class LotteryCardPanel : public FeaturePanel {
public:
    explicit LotteryCardPanel(CloseCallback close);

    void redraw();                   // the prizes on offer, and the cards that are turned
    void updateUI();                 // the record has changed
    void show_net_item(int typeId);  // a prize, if a card waits for one

private:
    static constexpr int CARDS = 10, NO_CARD = 0;  // they count from 1

    struct Card {
        ui::LayoutView back, face;
    };

    void layCards();
    void addItemToBottom();
    void setCardLogUI();
    void drawCard(int card);
    bool showPrize(int card, int typeId);
    void flip(const Card &card);

    std::array<Card, CARDS> cards_;
    int pending_ = NO_CARD;
    bool flipping_ = false;  // the pending card has its prize
};
