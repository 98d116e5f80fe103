#include "app/game/panel/forging/StrengthenTab.h"

#include "app/game/data/PropItem.h"
#include "app/game/data/Strengthening.h"
#include "app/game/model/UserDataInfo.h"
#include "app/game/panel/forging/SmelterItems.h"
#include "app/game/panel/forging/SmelterPanel.h"
#include "app/game/protocol/NetSend.h"
#include "app/resmng/ConstantsTexts.h"
#include "app/resmng/ItemKinds.h"
#include "app/resmng/Popups.h"
#include "app/ui/FadeMsgPanel.h"
#include "app/ui/Paying.h"
#include "app/ui/PickerDialog.h"
#include "engine/ui/CheckBox.h"
#include "native/role/GameRole.h"

using FadeMsgPanel::show_common_msg;

namespace {

constexpr int LAST_CRYSTAL_SOLD = 8;
constexpr const char *CRYSTAL_NOT_SOLD = "缺少玄晶，9品及以上玄晶需要合成获得，无法直接购买.";
constexpr int NO_CHARM = -1;

int valueOf(int typeId, int data::PropItem::*field) {
    const data::PropItem *row = data::propItem.find(typeId);
    return row ? row->*field : 0;
}

// Of a crystal alone, with the event's share; may be above 100.
int64_t rateWith(int crystal) {
    return int64_t(info().qiang_hua_huodong_info.first) + valueOf(crystal, &data::PropItem::mac);
}

ItemRef firstInBag(int typeId) {
    const ItemEntry item = ItemQuery::bag().ofType(typeId).first();
    return item ? ItemRef(*item) : ItemRef();
}

}  // namespace

StrengthenTab::StrengthenTab(SmelterPanel &window)
    : SmelterTab(window, "interface/UI_Smelter_EquipStrengthen"),
      equipmentSlot_(view(), "ImageView_1818_0", "Label_1823_0", dropping(equipment_)),
      crystalSlot_(view(), "ImageView_1818_1", "Label_1823_1", [this] { dropCrystal(); }),
      charmSlot_(view(), "ImageView_1818", "Label_1823", dropping(charm_)) {
    for (const char *box : {"CheckBox_AutoBuy_4", "CheckBox_AutoBuy_5"})
        view().get<engine::CheckBox>(box)->onChange([this](bool) { redraw(); });
    view().onTap("Button_sel", [this] { chooseCharm(); });
    ui::onPay(view(), "Button_EquipStrenOpera", [this] { strengthen(); });
    offerRules("Button_EquipStrenBrief", "smelter_strengthen");
}

bool StrengthenTab::takes(const NetItem &item) const {
    return resmng::xianshizhuangbei(item.mTypeID) == 0;
}

// --- choosing

void StrengthenTab::preselect(const ItemEntry &piece) {
    if (!resmng::isEquipMent(piece->mTypeID)) return;
    setList(piece->mPosition < 0 ? 0 : 1);
    pick(piece);
}

void StrengthenTab::pick(const ItemEntry &item) {
    toggle(equipment_, *item);
    findMaterials();
}

void StrengthenTab::onResult(bool success) {
    showOutcome(success);
    equipment_.follow();
    findMaterials();
}

void StrengthenTab::findMaterials() {
    charmOffer_ = 0;
    crystalDropped_ = false;
    if (!equipment_.exists()) return;
    target_ = equipment_.level + 1;
    if (!data::crystalFor(target_)) show_common_msg("强化等级已经是最高的");
    crystal_ = crystalInBag();

    const int charm = isSureWithoutCharm() ? 0 : forging::getAutoBuyFigureByLevel(target_);
    charm_ = firstInBag(charm);
    if (!charm_.exists()) charmOffer_ = charm;
}

ItemRef StrengthenTab::crystalInBag() const {
    const ItemRef bound = target_ == 1 ? firstInBag(data::BOUND_FIRST_CRYSTAL) : ItemRef();
    return bound.exists() ? bound : firstInBag(data::crystalFor(target_));
}

void StrengthenTab::dropCrystal() {
    crystal_ = {};
    crystalDropped_ = true;
    redraw();
}

void StrengthenTab::chooseCharm() {
    const auto chosen = [this](const ItemEntry &charm) {
        charm_ = charm ? ItemRef(*charm) : ItemRef();
        redraw();
    };
    item_list_view.open(*this, [&] {
        auto picker = std::make_shared<ui::PickerDialog>("神符", forging::getGodFigure(), chosen);
        picker->allowNone(charm_.get());
        return picker;
    });
}

// Crystals may have come, or lie elsewhere now.
void StrengthenTab::update() {
    if (!crystal_.exists() && !crystalDropped_) crystal_ = crystalInBag();
}

// --- what would be used

int StrengthenTab::crystalOffered() const {
    const int type = data::crystalFor(target_);
    return !crystal_.exists() && window_.autoBuy().sells(type) && !crystalInBag().exists() ? type : 0;
}

int StrengthenTab::charmOffered() const {
    return !charm_.exists() && window_.autoBuy().sells(charmOffer_) ? charmOffer_ : 0;
}

int StrengthenTab::rate() const {
    return int(std::clamp<int64_t>(rateWith(crystalUsed()) + valueOf(charmUsed(), &data::PropItem::ac), 0, 100));
}

bool StrengthenTab::isSureWithoutCharm() const {
    return rateWith(crystal_.exists() ? crystal_.typeId : data::crystalFor(target_)) >= 100;
}

int StrengthenTab::cost() const {
    return valueOf(crystalUsed(), &data::PropItem::mac2);
}

// --- drawing

void StrengthenTab::redraw() {
    equipmentSlot_.show({.item = equipment_.get(), .stars = true});
    view().setVisible("Label_hint", !equipment_.exists() && !crystalOffered() && !charmOffered());
    showMaterials();
    showOffer(view().part("Panel_buyCrystal"), "Label_StrenStoneAutoBuy", crystalOffered());
    showOffer(view().part("Panel_buyCharm"), "Label_StrenProtectAutoBuy", charmOffered());
    view().setText("Label_EquipSuccessRate", std::to_string(rate()) + "%" + info().qiang_hua_huodong_info.second);
    showCost("Label_CostGoldCoin", cost(), role().mGameMoney);
}

void StrengthenTab::showMaterials() const {
    const ItemEntry crystal = crystal_.get();
    const int crystalType = crystal ? crystal->mTypeID : crystalDropped_ ? 0 : data::crystalFor(target_);
    const int64_t crystals = ItemQuery::bag().ofType(crystalType).count();
    crystalSlot_.show({.typeId = crystalType, .bound = crystal && isBound(*crystal)});
    if (crystalType > 0) crystalSlot_.showCount(std::to_string(crystals), crystals > 0);

    charmSlot_.show({.typeId = charmUsed()});
    if (charm_.exists()) charmSlot_.showCount(std::to_string(ItemQuery::bag().ofType(charm_.typeId).count()), true);
}

void StrengthenTab::showOffer(const ui::LayoutView &row, const char *label, int typeId) const {
    row.root()->setVisible(typeId != 0);
    row.setText(label, "自动购买" + ui::itemName(typeId));
    const int price = window_.autoBuy().priceOf(typeId);
    row.setVisible("Panel_price", price > 0);
    ui::costLabel(row.get<engine::Label>("Label_price"), price, role().mVCoin);
}

// --- sending

void StrengthenTab::strengthen() {
    if (!window_.takeStroke()) return;
    update();
    if (equipment_.exists() && crystalUsed()) return sendStength();
    if (!equipment_.exists() || equipment_.level < LAST_CRYSTAL_SOLD) return show_common_msg("材料不足");
    show_common_msg(CRYSTAL_NOT_SOLD);
    resmng::addToChat(resmng::cChatSystem, CRYSTAL_NOT_SOLD);
}

void StrengthenTab::sendStength() {
    if (role().mGameMoney < cost()) return show_common_msg(resmng::cUpgradeEquipNotEnouphGM);

    const int boughtCrystal = crystalToBuy(), boughtCharm = charmToBuy();
    const ItemRef piece = equipment_, ownCrystal = crystal_, ownCharm = charm_.exists() ? charm_ : ItemRef();
    window_.autoBuy().run({boughtCrystal, boughtCharm}, [=, this](const AutoBuyHandshake::Arrived &arrived) {
        const ItemRef crystal = boughtCrystal ? arrived.at(boughtCrystal) : ownCrystal;
        const ItemRef charm = boughtCharm ? arrived.at(boughtCharm) : ownCharm;
        // While the goods were on their way, anything may have moved.
        if (!piece.exists() || !crystal.exists() || (charm.typeId && !charm.exists()))
            return show_common_msg("材料不足");
        NetSend::equipStrengthen(piece.position, crystal.position, charm.typeId ? charm.position : NO_CHARM);
        runBar("LoadingBar_EquipSuccessRate");
    });
}
