/*
 * Answers questions about items from the data tables by type id, and opens their tips. All tips
 * share one slot, so clearItemTips() needs no owner to close what any window has opened. Lookups
 * that find nothing give an empty name, the default frame, null or 0.
 */
#include "app/ui/ItemManager.h"

#include "app/game/data/Lotteries.h"
#include "app/game/data/PropItem.h"
#include "app/game/model/ItemDefinitions.h"
#include "app/resmng/ItemKinds.h"
#include "app/ui/Popup.h"
#include "engine/core/Log.h"
#include "engine/scene/FrameAnimation.h"
#include "native/items/NetItem.h"
#include "native/items/NetItemDef.h"

namespace ItemManager {

namespace {

ui::PopupSlot openTip;

bool inChests(data::ItemId data::Chest::*part, int typeId) {
    // The member pointer chooses the column, chest or key; the whole table is searched, as its
    // rows are found by pair and not by item.
    return std::any_of(data::propBaoXiang.begin(), data::propBaoXiang.end(),
                       [&](const data::Chest &chest) { return chest.*part == typeId; });
}

}  // namespace

std::string iconName(int iconNumber) {
    // Padded to five digits: 42 gives "00042.png".
    return engine::numberedName("%05d.png", iconNumber);
}

std::string getItemIconRes(int typeId) {
    const data::PropItem *row = data::propItem.find(typeId);
    if (!row) engine::logError("wrong item id %d", typeId);
    return row ? iconName(row->icon_id) : "";
}

std::string getItemFrameRes(int typeId) {
    const data::PropItem *row = data::propItem.find(typeId);
    return row ? resmng::getItemBgName(resmng::Quality2color(row->shape)) : getItemBgRes();
}

std::shared_ptr<NetItem> getLocalNetItem(int typeId) {
    std::shared_ptr<NetItemDef> def = makeItemDefByID(typeId);
    if (!def) return nullptr;
    auto item = std::make_shared<NetItem>();
    item->mTypeID = typeId;
    item->mNumber = 1;
    // Full durability is read from the definition before the next line moves it away.
    item->mDuration = item->mDuraMax = def->mDurationMax;
    item->m_pBaseInfo = std::move(def);
    return item;
}

bool showItemTips(engine::Node &owner, const Tip &tip) {
    // Without an item the slot isn't touched: a tip that is open stays, and the result is false.
    return tip.item && openTip.open(owner, [&] { return makeItemTips(tip); });
}

void clearItemTips() {
    openTip.close();
}

bool isBaoxiang(int typeId) {
    return inChests(&data::Chest::chest, typeId);
}

bool isBaoxiangYs(int typeId) {
    return inChests(&data::Chest::key, typeId);
}

int getBaoxiangId(int pair) {
    // `pair` is the key of a table row, not the type id of a chest.
    const data::Chest *chest = data::propBaoXiang.find(pair);
    return chest ? int(chest->chest) : 0;
}

int getBaoxiangYaoshiId(int pair) {
    const data::Chest *chest = data::propBaoXiang.find(pair);
    return chest ? int(chest->key) : 0;
}

}  // namespace ItemManager
