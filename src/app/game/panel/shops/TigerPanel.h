// Beat the tiger: eight tigers, each of which hides a prize and takes one of the hits that top-ups earn. Beating all
// of them spins a row of great prizes.
#pragma once

#include <array>

#include "app/game/data/Lotteries.h"
#include "app/game/model/ChanceState.h"
#include "app/ui/FeaturePanel.h"

class TigerPanel : public FeaturePanel {
public:
    explicit TigerPanel(CloseCallback close);

    engine::Widget *getActionBg() override { return nullptr; }

    // Each shows what the client state has.
    void updateTigerInfo();
    void updateTigerKill(int cell);
    void updateTigerScore();

    void showKillAllReward(int prize, int typeId);  // the prize's place in the row, from 1

private:
    engine::Widget *drawCell(int number, const TigerCell &cell);  // null for a number that the board lacks
    void addTiger(engine::Widget &place, int number, bool white);
    void moveHighlight(int prize);

    std::array<engine::Widget *, data::TIGER_NUM_MAX> places_;
    int highlighted_ = 1;
};
