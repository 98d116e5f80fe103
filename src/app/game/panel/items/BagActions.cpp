#include "app/game/panel/items/BagActions.h"

#include <map>

#include "app/game/model/ItemQuery.h"
#include "app/game/model/ItemRef.h"
#include "app/game/panel/items/ItemFacts.h"
#include "app/game/panel/items/ItemTipsPanel.h"
#include "app/game/panel/items/ItemUse.h"
#include "app/game/panel/items/StackDialog.h"
#include "app/game/panel/items/Worth.h"
#include "app/game/protocol/NetSend.h"
#include "app/resmng/ItemKinds.h"
#include "app/resmng/OwnedItems.h"
#include "app/resmng/PanelKeys.h"
#include "app/ui/FadeMsgPanel.h"
#include "app/ui/Panels.h"
#include "app/ui/Popup.h"

using namespace resmng;

namespace {

using data::Parting;

void toast(const std::string &text) {
    FadeMsgPanel::show_common_msg(text);
}

void part(engine::Node &owner, Parting way, const ItemRef &item, void (*send)(int position, int typeId)) {
    partWith(owner, way, {&item, 1}, [send](const ItemRef &item) { send(item.position, item.typeId); });
}

void sendRecycling(int position, int typeId) {
    NetSend::equipRecycle(position, typeId, getRecycleType(typeId));
}

void askHowMany(engine::Node &owner, const ItemRef &item, StackDialog::Purpose purpose) {
    if (const std::shared_ptr<NetItem> stack = item.get())
        ui::showPopup(owner, std::make_shared<StackDialog>(*stack, purpose));
}

}  // namespace

void BagActions::attachTo(ItemTipsPanel &tip, engine::Node &owner) {
    const ItemRef item(*tip.net_item);
    const auto closeAfter = [&tip](TipAction action, std::function<void()> deed) {
        tip.after(action, [&tip, deed] {
            if (deed) deed();
            tip.close();
        });
    };
    const auto use = [&tip, &owner, item] {
        if (tip.stack.is_batch_use) {
            askHowMany(owner, item, StackDialog::BatchUse);
        } else if (ItemUse::isHunpo(item.typeId)) {
            openPanel(LIANHUN);
        }
    };
    for (TipAction action : {TipAction::Wear, TipAction::Upgrade, TipAction::Show}) closeAfter(action, nullptr);
    closeAfter(TipAction::Use, use);
    closeAfter(TipAction::Activate, use);
    closeAfter(TipAction::Fold, [item] { NetSend::onFoldUpItem(item.position); });
    closeAfter(TipAction::Split, [&owner, item] { askHowMany(owner, item, StackDialog::Split); });
    closeAfter(TipAction::Sell, [&owner, item] { part(owner, Parting::Sale, item, NetSend::sendNormalSell); });
    closeAfter(TipAction::Recycle, [&owner, item] { part(owner, Parting::Recycling, item, sendRecycling); });
    closeAfter(TipAction::Destroy, [&owner, item] { part(owner, Parting::Destruction, item, NetSend::destroyItem); });
    if (!isWing(item.typeId)) return;
    const auto refuse = [&tip, item](TipAction action, Parting way) {
        tip.after(action, [way, item] { toast(data::whyKept(way, item.typeId, item.level)); });
    };
    refuse(TipAction::Destroy, Parting::Destruction);
    refuse(TipAction::Sell, Parting::Sale);
}

void BagActions::recycle(engine::Node &owner, std::span<const ItemRef> pieces) {
    partWith(owner, Parting::Recycling, pieces,
             [](const ItemRef &piece) { sendRecycling(piece.position, piece.typeId); });
}

bool BagActions::recycleAll(engine::Node &owner, const std::set<int> &qualities) {
    std::vector<ItemRef> pieces;
    std::string strengthened;
    bool anySpared = false;
    for (const std::shared_ptr<NetItem> &equipment : ItemQuery::bag().ofKind(isEquipMent).items()) {
        if (getRecycleType(equipment->mTypeID) == 0) continue;
        const std::string why = data::whyKept(Parting::Recycling, equipment->mTypeID, equipment->mLevel);
        const Worth worth(*equipment);
        if (!why.empty()) strengthened = why;
        if (!why.empty() || !qualities.contains(worth.quality)) continue;
        anySpared |= worth.better;
        if (!worth.better) pieces.emplace_back(*equipment);
    }
    recycle(owner, pieces);
    if (!strengthened.empty()) toast(strengthened);
    if (anySpared) toast("比身上更好的装备已保留");
    if (pieces.empty() && !anySpared) toast("背包里暂无该类物品");
    return !pieces.empty();
}

void BagActions::tidy() {
    std::map<std::pair<int, int>, ItemQuery::Items> groups;  // by type and flags
    for (const std::shared_ptr<NetItem> &item : ItemQuery::bag().items())
        groups[{item->mTypeID, item->mItemFlags}].push_back(item);

    for (const auto &[kind, stacks] : groups) {
        const NetItemDef *type = definitionOf(*stacks.front());
        if (stacks.size() < 2 || !type || type->maxNumber <= 1) continue;
        const auto hasRoom = [type](const auto &stack) { return stack->mNumber != type->maxNumber; };
        if (const auto stack = std::find_if(stacks.begin(), stacks.end(), hasRoom); stack != stacks.end())
            NetSend::onFoldUpItem((*stack)->mPosition);
    }
}
