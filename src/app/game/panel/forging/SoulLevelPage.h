// The soul's levels: sixteen grades of ten stages about the character, what the next level costs, and beside them what
// the present level gives, with its daily gathering, and what the next one will. A tap on another grade shows a level
// of that grade in place of the next. The server makes every check.
#pragma once

#include "app/game/panel/forging/ForgePage.h"
#include "app/ui/Popup.h"

struct SoulMall;

namespace data {
struct SoulLevel;
}

class SoulLevelPage : public ForgePage {
public:
    explicit SoulLevelPage(const SoulMall &mall);

    void takeSoulInfo();  // celebrates a new level and a gathering, if the page is shown
    void update() override { viewLevel(set_level); }
    void redraw() override;

private:
    void chooseGrade(int grade);
    void viewLevel(int level);
    int detailLevel() const;  // of the lower section

    void showGrades() const;
    void revealStage() const;
    void showPresent();
    void showGathering();
    void showNext() const;
    void showCosts();
    void play_up_level(bool withReward) const;

    void gather();
    void showBuyView();

    const SoulMall &mall_;
    int my_level = 0, set_level = 0;  // the soul's, and the one that is looked at
    int gatheringsLeft_ = 0;
    int buy_id = 0;  // the type of the first item that the level lacks; 0: none
    ui::PopupSlot add_cell_dialog;
};
