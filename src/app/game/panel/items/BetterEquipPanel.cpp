#include "app/game/panel/items/BetterEquipPanel.h"

#include "app/game/audio/GameAudio.h"
#include "app/game/panel/items/ItemFacts.h"
#include "app/game/panel/items/ItemUse.h"
#include "app/resmng/ItemKinds.h"
#include "app/ui/ItemCell.h"
#include "app/ui/Panels.h"

using namespace resmng;

BetterEquipPanel::BetterEquipPanel(std::function<void()> close) : close_cb_(std::move(close)) {
    add(widget_.take())->align({0.5, 0.5}, {0, 0});
    widget_.onTap("Button_accept", [this] { accept(); });
    widget_.onTap("Button_closesys", [this] { this->close(); });
    widget_.onTap("Button_close", [this] { this->close(); });
    setCloseDialogBtn(false);
}

void BetterEquipPanel::update(Kind kind, int position, int id) {
    tag_ = kind;
    if (kind == SKILL) return showSkill(id);
    if (const ItemRef item = ItemRef::at(position); item.typeId == id) item_ = item;
    showItem();
}

void BetterEquipPanel::showItem() {
    const std::shared_ptr<NetItem> item = item_.get();
    const NetItemDef *type = item ? definitionOf(*item) : nullptr;
    if (!type) return;
    ui::cellIn(*widget_.get("ImageView_1883")).show({.typeId = item->mTypeID, .tip = 0});
    widget_.setText("Label_syscontent", type->mName);
    widget_.setColor("Label_syscontent", ui::qualityColor(type->mColor));
    if (isEquipMent(item->mTypeID)) return;
    widget_.setText("Label_51227", "获得物品");
    setDescription("是否立即使用？");
}

void BetterEquipPanel::showSkill(int skill) {
    widget_.setPicture("ImageView_1883", "#skill" + std::to_string(skill) + ".png");
    widget_.setText("Label_51227", "获得新技能");
    widget_.setText("Label_syscontent", std::string("技能：") + (skill == SKILL_TYPE_BaoLieHuoYan ? "爆裂火焰" : ""));
    setDescription("");
}

void BetterEquipPanel::setQuickUse(int kind) {
    setCloseDialogBtn(true);
    setBtnOkLabel(kind == ITEM ? "穿上" : kind == SKILL ? "查看" : "使用 ");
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

void BetterEquipPanel::accept() {
    if (tag_ == SKILL) {
        openPanel(BOTTOM_SKILL_INFO);
    } else if (item_.exists()) {
        useItem();
    }
    close();
}

void BetterEquipPanel::useItem() {
    ItemUse::wear(item_.position, item_.typeId);  // one request wears and uses
    if (IsDissipative(item_.typeId)) GameAudio::playSound(GameSound::sound_drink_drug);
}

void BetterEquipPanel::close() {
    if (const auto callback = std::exchange(close_cb_, nullptr)) callback();
}
