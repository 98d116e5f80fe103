/*
 * Works out the buttons of an item's tip and their captions. The tag of the touched place picks a
 * row of the table, and whether the item is equipment picks one of the row's two lists. The
 * actions of that list are tested in order against the type and the StackChoices, which are worked
 * out beforehand, until five are taken. The order of a list is thus both the order on the screen
 * and the priority.
 */
#include "app/game/panel/items/TipActions.h"

#include "app/game/data/PropItem.h"
#include "app/game/model/ItemQuery.h"
#include "app/game/panel/items/ItemUse.h"
#include "app/resmng/ItemKinds.h"

using namespace resmng;
using enum TipAction;

namespace {

constexpr size_t MOST_BUTTONS = 5;
constexpr int SUMMONING_RINGS = 5035;  // a tenth of their type ids
constexpr int FIRST_MOUNT_TOKEN = 12001, LAST_MOUNT_TOKEN = 12012;

// In the order of TipAction.
constexpr const char *LABELS[]{"穿上", "升级", "使用", "激活", "展示",     "叠加", "拆分", "出售", "回收",
                               "摧毁", "传送", "卸下", "强化", "召唤队友", "购入", "兑换", "捐献", "取出"};

// What applies to the item is offered, until there are five.
struct TagRow {
    int tag;
    std::vector<TipAction> equipment, other;
};
// With six candidates the last can drop out: a bag item that can be folded and split shows Use,
// Show, Fold, Split and Sell, but not Destroy.
const TagRow TAGS[]{
    {TipTag::BAG, {Wear, Upgrade, Show, Sell, Recycle, Destroy}, {Use, Show, Fold, Split, Sell, Destroy}},
    {TipTag::WORN, {Teleport, TakeOff, Strengthen, Show, Summon}, {Destroy}},
    {TipTag::GOODS, {Buy}, {Buy}},
    {TipTag::FOR_SALE, {Wear, Show, Sell}, {Use, Show, Sell}},
    {TipTag::DEPOT, {TakeOut}, {TakeOut}},
    {TipTag::VIEW, {}, {}},
    {TipTag::OTHERS_WORN, {Show}, {Destroy}},
    {TipTag::POINTS_SHOP, {Exchange}, {Exchange}},
    {TipTag::TREASURE_DEPOT, {TakeOut}, {TakeOut}},
    {TipTag::GUILD_GIFT, {Donate}, {Destroy}},
    {TipTag::GUILD_STORE, {Exchange}, {Destroy}},
    {TipTag::GUILD_OFFICERS, {Exchange, Destroy}, {Destroy}},
    {TipTag::DICE_DEPOT, {TakeOut}, {TakeOut}},
};
// VIEW needs its empty row above, or its lookup would end here and offer these buttons.
const TagRow ANY_OTHER_TAG{0, {Wear, Show, Destroy}, {Destroy}};

const TagRow &rowOf(int tag) {
    for (const TagRow &row : TAGS)
        if (row.tag == tag) return row;
    return ANY_OTHER_TAG;
}

bool applies(TipAction action, int typeId, const StackChoices &stack) {
    switch (action) {
        case Upgrade:
            return IsSpecialRing(typeId);
        case Recycle:
            return getRecycleType(typeId) != 0;
        case Fold:
            return stack.is_can_fold_up;
        case Split:
            return stack.is_can_split;
        case Teleport:
            return IsWeddingRing(typeId);
        case Summon:
            // The division drops the last digit, so 50350 to 50359 match.
            return typeId / 10 == SUMMONING_RINGS;
        default:
            return true;
    }
}

}  // namespace

const char *labelOf(TipAction action) {
    // The enumerator's value is the index, so a new action needs its label at the same place in
    // LABELS.
    return LABELS[size_t(action)];
}

StackChoices StackChoices::of(NetItem &item, int position) {
    const data::PropItem *row = data::propItem.find(item.mTypeID);
    // The stack's own position is left out, or it would find itself as a partner. The flags must
    // be equal as a whole, so a bound and an unbound stack aren't alike.
    const ItemQuery likeStacks = ItemQuery::bag().ofType(item.mTypeID).where([&](const NetItem &other) {
        return other.mPosition != position && other.mItemFlags == item.mItemFlags;
    });
    // An item with a special use offers no batch, since using it leads to a panel or message and
    // spends no pieces.
    return {.is_can_split = item.mNumber > 1,
            .is_can_fold_up = row && row->duidie > 1 && likeStacks.any(),
            .is_batch_use = item.mNumber > 1 && BatchUseTbl(item.mTypeID) > 1 && !ItemUse::hasSpecialUse(item)};
}

std::vector<TipAction> tipActionsFor(int typeId, int tag, const StackChoices &stack) {
    // Both ends belong to the range. Outside the bag the same token keeps the plain Use label.
    const bool activates = tag == TipTag::BAG && typeId >= FIRST_MOUNT_TOKEN && typeId <= LAST_MOUNT_TOKEN;
    std::vector<TipAction> actions;
    for (TipAction action : isEquipMent(typeId) ? rowOf(tag).equipment : rowOf(tag).other) {
        // Actions that don't apply take up no place, so a later one can move up into the five.
        if (actions.size() < MOST_BUTTONS && applies(action, typeId, stack))
            actions.push_back(action == Use && activates ? Activate : action);
    }
    return actions;
}
