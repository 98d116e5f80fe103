/*
 * Draws worn items, their gems and the combat power around a figure, for the main character or a
 * viewed player. The constructor ties each slot's position to its cell, and updateView then goes
 * through the same slots and redraws those whose content differs from what was last shown. That
 * remembered content also serves taps and flashes, so they work on what is on the screen.
 * updateView dresses the figure only for the main character; for a viewed player setDress has to
 * be called from outside.
 */
#include "app/game/panel/items/PaperDoll.h"

#include "app/game/model/UserDataInfo.h"
#include "app/game/model/WornSlots.h"
#include "app/game/panel/items/ItemTipsPanel.h"
#include "app/ui/FrameEffect.h"
#include "app/ui/HeroView.h"
#include "app/ui/ItemCell.h"
#include "app/ui/Later.h"
#include "app/ui/PowerDigits.h"
#include "engine/ui/Button.h"
#include "native/role/GameRole.h"

namespace {

constexpr ui::FrameEffect FIRE{"fire", "fire%02d.png", 1, 8, 0.1}, BLINK{"itemblink", "blink%d.png", 1, 5, 0.05};
constexpr float FIGURE_SCALE = 2.1f;
constexpr double DRESS_DELAY = 0.5;  // the new look follows the item in a message of its own
constexpr int DRESSING = 1;

// The slot's name, which shows while it is empty.
engine::Label &captionOf(const engine::Widget &cell) {
    constexpr int CAPTION = 1;
    // The cast is to a reference, so a widget of another type under this tag throws instead of
    // giving null.
    return dynamic_cast<engine::Label &>(*cell.widgetByTag(CAPTION));
}

template <class Value>
Value valueAt(const std::map<int, Value> &values, int position) {
    const auto found = values.find(position);
    // A missing position gives an empty value (null, no gems) and, unlike operator[], adds no
    // entry to the map.
    return found == values.end() ? Value() : found->second;
}

}  // namespace

PaperDoll::PaperDoll(Whose whose)
    : Panel(SIZE), whose_(whose), wearer_(whose == Own ? 0 : unsigned(info().player_equip_.player_id)) {
    add(view_.take());
    for (const WornSlot &slot : WORN_SLOTS) {
        item_pos_[slot.position] = view_.get(slot.cell);
        captionOf(*item_pos_[slot.position]).setText(slot.label);
    }
    view_.get("Panel_fire")->add(FIRE.looping());
    hero_model_ = view_.get("Panel_model")->add(std::make_shared<ui::HeroView>());
    hero_model_->setScale(FIGURE_SCALE);
    gs_label_ = view_.get("Panel_power")->add(std::make_shared<ui::PowerDigits>());
    view_.onQuietTap("Button_page", [this] { toggleRoleEquipPage(); });

    showPage();
    updateView();
}

void PaperDoll::updateView() {
    for (const WornSlot &slot : WORN_SLOTS) insertNetItem(slot.position);
    updateGSValue();
    if (whose_ != Own) return;
    setDress(role().getDress());
    // The dress is read again when the delay ends, not now. If it is still the same, setDress does
    // nothing.
    ui::later(
        *this, DRESS_DELAY, [this] { setDress(role().getDress()); }, DRESSING);
}

void PaperDoll::updateGSValue() {
    gs_label_->setPower(std::max(whose_ == Own ? role().mGS : info().player_equip_.fight_point, 0));
}

void PaperDoll::setDress(const std::vector<int> &dress) {
    // exchange stores the new dress and returns the old one for the comparison, so the model is
    // touched only by a real change. An empty first dress equals the initial state and is skipped
    // too.
    if (std::exchange(dress_, dress) != dress) hero_model_->setDress(dress);
}

void PaperDoll::insertNetItem(int position) {
    const bool own = whose_ == Own;
    std::shared_ptr<NetItem> item = own ? role().getNetItem(position) : valueAt(info().others_items_, position);
    std::vector<int> gems =
        get_xqitemid(valueAt(own ? info().xiangqian_list_ : info().other_xiangqian_list_, position));
    Shown now{item, gems};
    // Items are compared by pointer, gems by value. A slot with neither equals the entry that
    // operator[] has just created, so on the first pass it stays as the layout has it.
    if (std::exchange(item_list[position], now) == now) return;  // its glow goes on undisturbed

    ui::ItemCell &cell = ui::cellIn(*item_pos_[position]);
    cell.setVisible(item != nullptr);
    captionOf(*item_pos_[position]).setVisible(!item);
    if (!item) return cell.clear();
    if (!own) {  // that it is broken is its wearer's affair
        // The state is cleared on a copy, because the original is shared with others_items_.
        // item_list keeps the original, which is also what the tip shows.
        item = std::make_shared<NetItem>(*item);
        item->mState = 0;
    }
    // The tap remembers the position rather than the item, so openTips looks up what the slot
    // holds at that moment.
    cell.show({.item = item, .stars = true, .gems = gems, .tapped = [this, position] { openTips(position); }});
}

void PaperDoll::toggleRoleEquipPage() {
    fashionPage_ = !fashionPage_;
    showPage();
}

void PaperDoll::showPage() {
    view_.setVisible("Panel_normal", !fashionPage_);
    view_.setVisible("Panel_fashion", fashionPage_);
    view_.get<engine::Button>("Button_page")->setNormal(fashionPage_ ? "#item.png" : "#avatar.png");
}

void PaperDoll::onBodyItemChange(int position) {
    if (isFashionPos(position) != fashionPage_) toggleRoleEquipPage();
}

void PaperDoll::showButtonAction() {
    // Goes through the slots of both pages, the hidden one too, and skips the empty ones.
    for (const auto &[position, cell] : item_pos_)
        if (getItemByPos(position)) ui::cellIn(*cell).add(BLINK.once());
}

std::shared_ptr<NetItem> PaperDoll::getItemByPos(int position) const {
    return valueAt(item_list, position).item;
}

engine::Widget *PaperDoll::getParentByIndex(int position) const {
    return valueAt(item_pos_, position);
}

void PaperDoll::openTips(int position) {
    const std::shared_ptr<NetItem> item = getItemByPos(position);
    // A viewed player without an id gets no tip: with wearer_ at 0 it would be opened under WORN,
    // the tag for the main character's own things.
    if (!item || (whose_ == Viewed && !wearer_)) return;
    tips_.open(ui::windowOf(*this), [&] {
        auto tip = std::make_shared<ItemTipsPanel>(item, position, wearer_ ? TipTag::OTHERS_WORN : TipTag::WORN, false,
                                                   wearer_);
        // The callbacks are kept by the tip itself, so they hold a plain pointer; a shared one
        // would keep the tip alive through itself.
        const auto closing = [tip = tip.get()] { tip->close(); };
        tip->setCallBackTable({closing, closing});
        return tip;
    });
}
