// The main character on a pedestal, to try things on, with a combat power below it.
//
//     figure_ = ui::figureIn(*view().get("Panel_model"));
//     figure_->tryOn(resmng::AVATRA_TYPE_CLOAK, wing->res_id);
//     figure_->setPower(wing->fight);
#pragma once

#include <memory>
#include <vector>

#include "engine/ui/Widget.h"

namespace ui {

class HeroView;
class PowerDigits;

class TryOnFigure : public engine::Node {
public:
    // As the main character is dressed, with its combat power. The feet stand at the node's place.
    TryOnFigure();

    void tryOn(int part, int look);  // AVATAR_TYPE_CLOTH, _WEAPON or the cloak; 0 takes it off. The rest stays on.
    void dressAsIs();                // as the main character is now
    void setDress(std::vector<int> dress);
    void setPower(int power);
    void showPower(bool shown);
    void turnRight();

private:
    std::vector<int> dress_;
    HeroView *model_;
    PowerDigits *power_;
};

// A new one in a place of a layout, which should be 220 by 260 points or more.
TryOnFigure *figureIn(engine::Widget &place);

}  // namespace ui

// Null before a character has entered.
std::shared_ptr<ui::TryOnFigure> getHeroModel();
