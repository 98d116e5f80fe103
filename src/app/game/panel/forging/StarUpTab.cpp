#include "app/game/panel/forging/StarUpTab.h"

#include <utility>

#include "app/game/data/HolyEquipment.h"
#include "app/game/protocol/NetSend.h"
#include "app/resmng/ItemKinds.h"
#include "app/ui/Paying.h"
#include "native/items/NetItem.h"
#include "native/net/Protocol.h"

using namespace engine;

namespace {

constexpr int STARS = 7;
constexpr int COMPOSING = 0, NO_STEP = -1;  // among the rows of the costs

std::string starName(int star) {
    return "ImageView_Star" + std::to_string(star);
}

void showNeed(const ForgeSlot &slot, int typeId, int need) {
    slot.show({.typeId = typeId});
    if (typeId) slot.showNeed(ItemQuery::bag().ofType(typeId).count(), need);
}

}  // namespace

StarUpTab::StarUpTab(SmelterPanel &window)
    : SmelterTab(window, "interface/UI_Smelter_UpStar"),
      pieceSlot_(view(), "ImageView_1818_01", "Label_holy"),
      fragmentSlot_(view(), "ImageView_1818_11", "Label_piece"),
      stoneSlot_(view(), "ImageView_18181", "Label_stone") {
    ui::onPay(view(), "Button_GotoUp", [this] { send(); });
    offerRules("Button_UpStarSynopsis", "smelter_star_up");
}

ItemQuery::Items StarUpTab::candidates() const {
    return showsWorn() ? SmelterTab::candidates() : ItemQuery::bag().items();
}

bool StarUpTab::takes(const NetItem &item) const {
    return resmng::isSEquip(item.mTypeID) || data::holyEquipmentOf(item.mTypeID) != 0;
}

SmelterItemCell StarUpTab::cellOf(const ItemEntry &item) const {
    return {item, resmng::isSEquip(item->mTypeID) ? "升星等级" : "", resmng::getItemStarlv(*item)};
}

void StarUpTab::pick(const ItemEntry &item) {
    composed_ = false;
    toggle(chosen_, *item);
}

void StarUpTab::update() {
    if (std::exchange(composed_, false)) chosen_ = {};
}

void StarUpTab::redraw() {
    const ItemEntry item = chosen_.get();
    const bool isPiece = item && resmng::isSEquip(item->mTypeID);
    const int stars = isPiece ? resmng::getItemStarlv(*item) : 0;
    for (int star = 1; star <= STARS; ++star) view().setVisible(starName(star), star <= stars);
    view().setText("Label_5393712", isPiece ? "圣 装 升 星" : "圣 装 合 成");
    if (isPiece) {
        pieceSlot_.show({.item = item});
        return showMaterials(item->mTypeID, stars + 1);
    }
    const int composed = item ? data::holyEquipmentOf(item->mTypeID) : 0;
    pieceSlot_.show({.typeId = composed});
    showMaterials(composed, item ? COMPOSING : NO_STEP);
}

void StarUpTab::showMaterials(int pieceType, int step) const {
    const data::HolyStarCost *cost = data::upStarCost.find(step);
    showNeed(fragmentSlot_, cost ? data::getEquipUpStarNeedPiece(pieceType) : 0, cost ? cost->needPieceNum : 0);
    showNeed(stoneSlot_, cost ? data::REBIRTH_STONE : 0, cost ? cost->needStoneNum : 0);
}

void StarUpTab::send() {
    if (!chosen_.exists()) return;
    if (const int piece = data::holyEquipmentOf(chosen_.typeId)) {
        composed_ = true;
        NetSend::to_server(scriptmsg::c2s_equip_upstar_merge, chosen_.typeId);
        awaitResult([piece](const NetItem &item) { return item.mTypeID == piece; });
    } else {
        NetSend::to_server(scriptmsg::c2s_equip_upstar, chosen_.typeId, chosen_.position);
    }
    runBar("LoadingBar_UpstartRate");
}

void StarUpTab::starAction(int star) {
    if (star < 1 || star > STARS) return;
    showOutcome(true);
    Widget *picture = view().get(starName(star));
    picture->setVisible(true);
    picture->run(ease(Easing::BounceOut, sequence({scaleTo(0.5, 3), scaleTo(0.5, 1)})));
}
