/*
 * Shows one offer in two forms, a full box or a small icon, and carries out the player's answer.
 * update() fills both forms, while setFolded() and a tap on the icon decide which is visible. The
 * item is kept as an ItemRef, and findItem() points it at the right piece again after the bag has
 * changed. Accepting and refusing both end in close(), which tells the owner.
 */
#include "app/game/panel/items/BetterEquipPanel.h"

#include <utility>

#include "app/game/audio/GameAudio.h"
#include "app/game/model/ItemQuery.h"
#include "app/game/panel/items/BetterEquipment.h"
#include "app/game/panel/items/ItemFacts.h"
#include "app/game/panel/items/ItemUse.h"
#include "app/game/protocol/NetSend.h"
#include "app/resmng/ItemKinds.h"
#include "app/resmng/PanelKeys.h"
#include "app/ui/FrameEffect.h"
#include "app/ui/ItemCell.h"
#include "app/ui/ItemManager.h"
#include "app/ui/Panels.h"
#include "engine/scene/TapSense.h"

using namespace resmng;

BetterEquipPanel::BetterEquipPanel(std::function<void()> closed) : closed_(std::move(closed)) {
    setAnchor({0.5, 0.5});
    add(widget_.take())->align({0, 0}, {0, 0});
    add(icon_.take())->align({0, 0}, {0, 0});
    icon_.get("Button_offer")->add(ui::RING.looping());
    icon_.onTap("Button_offer", [this] {
        unfolded_ = true;
        showForm();
    });
    showForm();
    widget_.onTap("Button_accept", [this] { accept(); });
    widget_.onTap("Button_closesys", [this] { refuse(); });
    widget_.onTap("Button_close", [this] { refuse(); });
    setCloseDialogBtn(false);
}

void BetterEquipPanel::update(Kind kind, int position, int id) {
    tag_ = kind;
    if (kind == SKILL) return showSkill(id);
    // The reference is replaced only if the position really holds the given type; otherwise the
    // earlier one stays and showItem() works with that.
    if (const ItemRef item = ItemRef::at(position); item.typeId == id) item_ = item;
    showItem();
}

void BetterEquipPanel::showItem() {
    const std::shared_ptr<NetItem> item = item_.get();
    const NetItemDef *type = item ? definitionOf(*item) : nullptr;
    if (!type) return;
    ui::cellIn(*widget_.get("ImageView_1883")).show({.typeId = item->mTypeID, .tip = 0});
    icon_.setPicture("ImageView_offer", "#" + ItemManager::iconName(type->mIconID));
    widget_.setText("Label_syscontent", type->mName);
    widget_.setColor("Label_syscontent", ui::qualityColor(type->mColor));
    // Equipment keeps the texts it already has; the heading and question below are for other
    // items.
    if (isEquipMent(item->mTypeID)) return;
    widget_.setText("Label_51227", "获得物品");
    setDescription("是否立即使用？");
}

void BetterEquipPanel::showSkill(int skill) {
    const std::string picture = "#skill" + std::to_string(skill) + ".png";
    widget_.setPicture("ImageView_1883", picture);
    icon_.setPicture("ImageView_offer", picture);
    widget_.setText("Label_51227", "获得新技能");
    widget_.setText("Label_syscontent", std::string("技能：") + (skill == SKILL_TYPE_BaoLieHuoYan ? "爆裂火焰" : ""));
    setDescription("");
}

// Of what is used up any other will do. A piece of equipment was judged by itself.
bool BetterEquipPanel::findItem() {
    // A skill has no place in the bag, so it counts as found.
    if (tag_ != ITEM || item_.exists()) return true;
    // Compares with the old item_, which is therefore replaced only after the search. Two swords
    // of one type differ by level or creation time; two potions need not be told apart.
    const auto isMeant = [this](const NetItem &item) {
        return !isEquipMent(item_.typeId) || (item.mLevel == item_.level && item.mCreateTime == item_.created);
    };
    const std::shared_ptr<NetItem> moved = ItemQuery::bag().ofType(item_.typeId).where(isMeant).first();
    if (moved) item_ = ItemRef(*moved);
    return moved != nullptr;
}

void BetterEquipPanel::setQuickUse(int kind) {
    setCloseDialogBtn(true);
    setBtnOkLabel(kind == SKILL ? "查看" : "使用 ");
}

void BetterEquipPanel::setCloseDialogBtn(bool shown) {
    widget_.setActive("Button_close", shown);
}

void BetterEquipPanel::setBtnOkLabel(std::string_view text) {
    widget_.setText("Label_21729", text);
}

void BetterEquipPanel::setDescription(std::string_view text) {
    widget_.setText("Label_21728", text);
}

void BetterEquipPanel::setFolded(Aside reason) {
    if (reason == folded_) return;
    // Must be read before the fields change, since isFolded() depends on both of them.
    const bool wasFolded = isFolded();
    // Only entering or leaving Window drops the player's unfolding. Opened by hand during Fight,
    // the box stays open when the reason becomes Way, but folds once it becomes Window.
    if (reason == Aside::Window || folded_ == Aside::Window) unfolded_ = false;
    folded_ = reason;
    if (isFolded() != wasFolded) showForm();
}

void BetterEquipPanel::showForm() {
    engine::Widget *shown = isFolded() ? icon_.root() : widget_.root();
    for (engine::Widget *form : {widget_.root(), icon_.root()}) form->setVisible(form == shown);
    // The node takes the size of the visible form, so its centred anchor fits whichever is shown.
    setSize(shown->size());
    engine::TapSense::get().letSleep(*shown);
}

// Does not search for a moved item: if item_ no longer exists, the offer closes with nothing sent.
void BetterEquipPanel::accept() {
    if (tag_ == SKILL) {
        openPanel(BOTTOM_SKILL_INFO);
    } else if (item_.exists()) {
        useItem();
    }
    close();
}

void BetterEquipPanel::refuse() {
    const std::shared_ptr<NetItem> item = item_.get();
    if (item && isEquipMent(item->mTypeID)) BetterEquipment::refuse(*item);
    close();
}

void BetterEquipPanel::useItem() {
    if (isEquipMent(item_.typeId)) return ItemUse::wear(item_.position, item_.typeId);
    NetSend::useItem(item_.position, item_.typeId);
    if (IsDissipative(item_.typeId)) GameAudio::playSound(GameSound::sound_drink_drug);
}

void BetterEquipPanel::close() {
    remove();
    // The callback is taken out of the member before it runs, so a second close() does not report
    // again.
    if (const auto callback = std::exchange(closed_, nullptr)) callback();
}
