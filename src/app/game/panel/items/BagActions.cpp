#include "app/game/panel/items/BagActions.h"

#include <deque>
#include <map>

#include "app/game/data/PropItem.h"
#include "app/game/model/ItemQuery.h"
#include "app/game/model/ItemRef.h"
#include "app/game/panel/items/ItemFacts.h"
#include "app/game/panel/items/ItemTipsPanel.h"
#include "app/game/panel/items/ItemUse.h"
#include "app/game/panel/items/StackDialog.h"
#include "app/game/protocol/NetSend.h"
#include "app/resmng/ItemKinds.h"
#include "app/resmng/OwnedItems.h"
#include "app/resmng/PanelKeys.h"
#include "app/ui/FadeMsgPanel.h"
#include "app/ui/Panels.h"
#include "app/ui/Question.h"

using namespace resmng;

namespace {

// A way to part with an item.
struct Parting {
    const char *name, *strengthened;
    void (*send)(int position, int typeId);
};
constexpr Parting SALE{"出售", "装备强化后，在熔炉拆分玄晶后再出售可避免损失", NetSend::sendNormalSell};
constexpr Parting RECYCLING{"回收", "装备强化后，在熔炉拆分玄晶后再回收可避免损失", [](int position, int typeId) {
                                NetSend::equipRecycle(position, typeId, getRecycleType(typeId));
                            }};
constexpr Parting DESTRUCTION{"摧毁", "装备强化后，在熔炉拆分玄晶后再摧毁可避免损失", NetSend::destroyItem};

void toast(const char *text) {
    FadeMsgPanel::show_common_msg(text);
}

// An item that only the server has described is judged by that description.
std::pair<std::string, int> nameAndQuality(const ItemRef &item) {
    if (const data::PropItem *row = data::propItem.find(item.typeId)) return {row->name, row->shape};
    const std::shared_ptr<NetItem> live = item.get();
    const NetItemDef *type = live ? definitionOf(*live) : nullptr;
    return type ? std::pair(type->mName, type->mColor) : std::pair(std::string(), 0);
}

std::string nameOf(const ItemRef &item) {
    return nameAndQuality(item).first;
}

int qualityOf(const ItemRef &item) {
    return nameAndQuality(item).second;
}

bool isRare(const ItemRef &item) {
    return isRareEquip(qualityOf(item));
}

std::string questionAbout(const Parting &parting, const ItemRef &item) {
    const char *reason = !isRare(item) ? "比身上的装备更好" : isEquipMent(item.typeId) ? "是稀有装备" : "是稀有物品";
    return "【" + nameOf(item) + "】" + reason + "，确定" + parting.name + "吗？";
}

void send(const Parting &parting, const ItemRef &item) {
    if (item.exists()) parting.send(item.position, item.typeId);
}

// One question after the other, whatever the answers are.
void askAbout(engine::Node &owner, const Parting &parting, std::deque<ItemRef> items) {
    std::erase_if(items, [](const ItemRef &item) { return !item.exists(); });
    if (items.empty()) return;
    const ItemRef item = items.front();
    items.pop_front();
    const auto next = [&owner, &parting, items] { askAbout(owner, parting, items); };
    const auto yes = [&parting, item, next] {
        send(parting, item);
        next();
    };
    ui::confirmThen(owner, questionAbout(parting, item), yes, next);
}

void part(engine::Node &owner, const Parting &parting, const ItemRef &item) {
    if (item.level > 0) return toast(parting.strengthened);
    if (&parting == &DESTRUCTION && isCannotDestroyItem(nameOf(item))) return toast("神器或特戒无法被摧毁");
    if (isRare(item)) return askAbout(owner, parting, {item});
    send(parting, item);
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
    closeAfter(TipAction::Sell, [&owner, item] { part(owner, SALE, item); });
    closeAfter(TipAction::Recycle, [&owner, item] { part(owner, RECYCLING, item); });
    closeAfter(TipAction::Destroy, [&owner, item] { part(owner, DESTRUCTION, item); });
    if (!isWing(item.typeId)) return;
    tip.after(TipAction::Destroy, [] { toast("羽翼不能被摧毁"); });
    tip.after(TipAction::Sell, [] { toast("羽翼不能出售"); });
}

void BagActions::recycle(engine::Node &owner, std::span<const ItemRef> pieces) {
    std::deque<ItemRef> precious;
    for (const ItemRef &piece : pieces) {
        const std::shared_ptr<NetItem> equipment = piece.get();
        if (!equipment) continue;
        if (isRare(piece) || isUpgrade(*equipment)) {
            precious.push_back(piece);
        } else {
            send(RECYCLING, piece);
        }
    }
    askAbout(owner, RECYCLING, precious);
}

bool BagActions::recycleAll(engine::Node &owner, const std::set<int> &qualities) {
    std::vector<ItemRef> pieces;
    bool anyStrengthened = false, anySpared = false;
    for (const std::shared_ptr<NetItem> &equipment : ItemQuery::bag().ofKind(isEquipMent).items()) {
        const ItemRef item(*equipment);
        if (getRecycleType(item.typeId) == 0) continue;
        anyStrengthened |= item.level > 0;
        if (item.level > 0 || !qualities.contains(qualityOf(item))) continue;
        const bool spared = isUpgrade(*equipment);
        anySpared |= spared;
        if (!spared) pieces.push_back(item);
    }
    recycle(owner, pieces);
    if (anyStrengthened) toast(RECYCLING.strengthened);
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
