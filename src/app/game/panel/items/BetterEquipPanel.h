// A small offer at the bottom of the screen: wear this, use this, look at this new skill. ItemOffers shows them.
#pragma once

#include <functional>

#include "app/game/model/ItemRef.h"
#include "app/ui/LayoutView.h"

class BetterEquipPanel : public engine::Node {
public:
    enum Kind { ITEM = 1, SKILL = 2 };

    explicit BetterEquipPanel(std::function<void()> closed);  // runs when it has gone

    void update(Kind kind, int position, int id);  // an item's position and type, or a skill

    // It has a second way to decline. `kind`: 2 to look at, else to use.
    void setQuickUse(int kind);
    void setCloseDialogBtn(bool shown);
    void setBtnOkLabel(std::string_view text);
    void setDescription(std::string_view text);

    // As an icon it is out of the way. One that was opened by hand stays open until a window opens or closes.
    enum class Aside : uint8_t { No, Window, Fight, Way };
    void setFolded(Aside reason);
    bool isFolded() const { return folded_ != Aside::No && !unfolded_; }
    bool findItem();  // wherever it lies in the bag now; false: it has gone
    int position() const { return item_.position; }
    bool isFor(int position, int typeId) const { return item_.position == position && item_.typeId == typeId; }
    void close();  // what every button ends in

private:
    void showItem();
    void showSkill(int skill);
    void accept();
    void refuse();
    void useItem();
    void showForm();

    ui::LayoutView widget_{"interface/UI_Main_SmallSys"}, icon_{"interface/UI_Main_OfferIcon"};
    std::function<void()> closed_;
    Kind tag_ = ITEM;
    ItemRef item_;
    Aside folded_ = Aside::No;
    bool unfolded_ = false;  // by the player
};
