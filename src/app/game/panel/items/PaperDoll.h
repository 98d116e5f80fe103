// What a character wears, around its figure: the cells of all worn slots on two pages, and its combat power. A tap on
// an item shows its tip.
//
//     doll_ = view().get("Panel_doll")->add(std::make_shared<PaperDoll>(PaperDoll::Own));
//     doll_->updateView();  // after every change
#pragma once

#include <map>
#include <memory>
#include <vector>

#include "app/ui/Popup.h"
#include "engine/ui/Panel.h"

struct NetItem;
namespace ui {
class HeroView;
class PowerDigits;
}  // namespace ui

class PaperDoll : public engine::Panel {
public:
    static constexpr engine::Size SIZE{420, 440};

    // Viewed: the player whom the server has described last; its window dresses the figure.
    enum Whose : uint8_t { Own, Viewed };
    explicit PaperDoll(Whose whose);

    void updateView();
    void updateGSValue();
    void setDress(const std::vector<int> &dress);

    void toggleRoleEquipPage();
    void onBodyItemChange(int position);  // turns to the page of that slot
    void showButtonAction();              // everything that is worn flashes once

    std::shared_ptr<NetItem> getItemByPos(int position) const;  // null: the slot is empty
    engine::Widget *getParentByIndex(int position) const;       // the slot's cell; null when there is none
    void openTips(int position);
    void removeTips() { tips_.close(); }

private:
    struct Shown {
        std::shared_ptr<NetItem> item;
        std::vector<int> gems;
        bool operator==(const Shown &) const = default;
    };

    void insertNetItem(int position);
    void showPage();

    const Whose whose_;
    const unsigned wearer_;  // the viewed player's id as it was at first; 0 for the main character
    ui::LayoutView view_{"interface/UI_PaperDoll"};
    std::map<int, engine::Widget *> item_pos_;
    std::map<int, Shown> item_list;
    std::vector<int> dress_;
    ui::HeroView *hero_model_;
    ui::PowerDigits *gs_label_;
    ui::PopupSlot tips_{ui::PopupSlot::Replace};
    bool fashionPage_ = false;
};
