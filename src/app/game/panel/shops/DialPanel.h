// Opens treasure chests with their keys: a pointer spins over the eight prizes of a chest and rests on the one that the
// server drew. Beside it stands the log of the whole server's openings.
//
//     openPanel(DIAL_PANEL, typeId);  // of a chest or a key
#pragma once

#include <deque>
#include <string>
#include <vector>

#include "app/game/data/Lotteries.h"
#include "app/ui/Panels.h"
#include "app/ui/TabGroup.h"

class DialPanel : public FeaturePanel {
public:
    explicit DialPanel(CloseCallback close);

    void onExit() override;
    void refresh() override;
    engine::Widget *getActionBg() override { return nullptr; }

    void selectItem(int typeId);
    void addEffect(const std::string &name, int chest, int cell);  // one result of the player's own
    void showEffects();                                            // all of them have come
    void updateServerBoxInfo(const std::string &text);

    static std::string countText(int count);  // as the log writes it behind a name

private:
    struct Opening {
        std::string name;
        int box = 0, index = 0;  // the chest and the dial's cell, from 1

        const data::Prize *prize() const { return data::dialPrize(box, index); }
    };

    const data::Chest *chest() const;  // null: none is chosen
    bool isLocked() const;
    void showChest();
    void tapOpen(bool all);
    void openNum(const data::Chest &chest, bool all);
    void stopWaiting();  // nothing was opened
    void spinTo(const Opening &result);
    void addToLog(const Opening &opening);
    void updateLog();

    ui::TabGroup tabs_;
    std::deque<Opening> log_;       // oldest first
    std::vector<Opening> effects_;  // not yet spun to
    bool dialing_ = false;
};
