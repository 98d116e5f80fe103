// The dice board: three floors of 26 cells, where a roll wins what lies on the cell that it reaches. The server rolls;
// the board shows the client state, and plays a single roll as a walk from the old cell to the new one.
#pragma once

#include <optional>
#include <string>
#include <vector>

#include "app/game/data/Lotteries.h"
#include "app/game/model/StateRecords.h"
#include "app/game/panel/shops/TreasureCangKU.h"
#include "app/game/panel/shops/XunBaoMallPanel.h"
#include "app/ui/HostedWindow.h"

class QbgPanel : public FeaturePanel {
public:
    explicit QbgPanel(CloseCallback close);

    void refresh() override;  // all but the board itself
    void updateNtips() override;
    engine::Widget *getActionBg() override { return nullptr; }

    void update();  // the board as the client state has it; asks for it when there is none
    // Places are numbered over all floors; prizes read "type=count,type=count".
    void showQbOne(int from, int to, const std::string &won);
    void showQbMore(const std::string &won);

    static std::vector<Gift> readPrizes(const std::string &text);  // each type once, with its sum

private:
    struct Walk {
        data::BoardPlace from, to;
        std::vector<Gift> won;
    };

    void roll(int times);
    void showFloor(int floor);
    void showPrice();
    void placeMarker(int cell);
    engine::Widget &cellWidget(int cell) const;  // 0 is the start; the floor's prizes follow behind 26

    engine::Action throwDice(int value);
    engine::Action hopTo(int cell) const;
    void finishWalk();
    void flyToStore(const Gift &prize, const Walk &walk) const;
    void showAwards(const std::vector<Gift> &awards);

    engine::Widget *marker_;
    std::optional<Walk> walk_;  // under way
    ui::HostedWindow<XunBaoMallPanel> shop_;
    ui::HostedWindow<TreasureCangKU> store_;
};
