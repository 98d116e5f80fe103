// A small offer at the bottom of the screen: wear this, use this, look at this new skill. ItemOffers shows them.
#pragma once

#include <functional>

#include "app/game/model/ItemRef.h"
#include "app/ui/LayoutView.h"

class BetterEquipPanel : public engine::Node {
public:
    enum Kind { ITEM = 1, SKILL = 2 };

    // Every button ends in `close`. The popup's place is its middle.
    explicit BetterEquipPanel(std::function<void()> close);

    void update(Kind kind, int position, int id);  // an item's position and type, or a skill

    // It has a second way to decline. `kind`: 1 to wear, 2 to look at, else to use.
    void setQuickUse(int kind);
    void setCloseDialogBtn(bool shown);
    void setBtnOkLabel(std::string_view text);
    void setDescription(std::string_view text);

private:
    void showItem();
    void showSkill(int skill);
    void accept();
    void useItem();
    void close();

    ui::LayoutView widget_{"interface/UI_Main_SmallSys"};
    std::function<void()> close_cb_;
    Kind tag_ = ITEM;
    ItemRef item_;
};
