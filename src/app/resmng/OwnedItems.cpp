/*
 * Answers what the main character holds and whether a piece beats what is worn. Lookups walk the
 * character's item map, sorted by position with worn slots below zero, then the bag, then
 * positions beyond it. Comparisons run from slotsOf, which finds a type's slots, through slotFor,
 * which picks one, to gainByWearing, which subtracts powers; check_better_item2 turns that into
 * better, worse or nothing. Power, gender and job checks rest on the definition the item carries
 * or UserData supplies.
 */
#include "app/resmng/OwnedItems.h"

#include "app/resmng/ItemKinds.h"
#include "native/items/NetItemDef.h"
#include "native/model/HtmlParser.h"
#include "native/role/GameRole.h"
#include "native/world/GameData.h"
#include "native/world/UserData.h"

namespace resmng {

namespace {

// Null when nobody knows the type.
std::shared_ptr<NetItemDef> definitionOf(const NetItem &item) {
    if (item.m_pBaseInfo) return item.m_pBaseInfo;
    std::shared_ptr<UserData> user = GameData::userData();
    return user ? user->findOrMakeItemDef(item.mTypeID) : nullptr;
}

// Only the two clothing slots depend on gender: resource IDs below 1000 are male, 1000 and up
// female.
bool fitsGender(const NetItemDef &def, int gender) {
    const int slot = get_equip_pos_by_typeid(def.mTypeID).first;
    const bool clothes = slot == ITEM_CLOTH_POSITION || slot == ITEM_FASHION_CLOTH_POSITION;
    return !clothes || gender == (def.mResourceID < 1000 ? SEX_MALE : SEX_FEMALE);
}

// Some descriptions recommend a job.
bool fitsJob(const NetItemDef &def, int job) {
    // Formatting is stripped first so that tags can't split the words searched for. Job names
    // count only when the text contains "职业".
    const std::string text = HtmlParser::removeTextFormat(def.mDesp);
    auto forbids = [&](const char *name, int onlyFor) { return text.find(name) != text.npos && job != onlyFor; };
    return text.find("职业") == text.npos ||
           !(forbids("战士", CARRER_ZS) || forbids("法师", CARRER_FS) || forbids("道士", CARRER_DS));
}

int64_t powerAt(int slot) {
    // An empty slot counts as -1, below a worn piece of power 0, so slotFor prefers it and a piece
    // of power 0 still gains 1.
    const std::shared_ptr<NetItem> worn = slot < 0 ? GameData::mainRole()->getNetItem(slot) : nullptr;
    return worn ? powerOf(*worn) : -1;
}

// In every slot of its kind.
bool isWorn(int typeId) {
    const WornPositions positions = slotsOf(typeId);
    if (!positions.first) return false;
    auto holds = [&](int position) {
        std::shared_ptr<NetItem> worn = GameData::mainRole()->getNetItem(position);
        return worn && worn->mTypeID == typeId;
    };
    // With two slots, one matching piece is not enough: the other slot could still take a second.
    return holds(positions.first) && (!positions.second || holds(positions.second));
}

}  // namespace

OwnedItems getItemNumByID(int typeId) {
    OwnedItems owned;
    std::shared_ptr<GameRole> role = GameData::mainRole();
    if (!role) return owned;

    for (const auto &[position, item] : role->getNetItemMap()) {
        // The map ascends by position, so the walk can end here, before the depots.
        if (position >= ITEM_BAG_END) break;
        if (item->mTypeID != typeId) continue;
        if (!item->m_pBaseInfo) item->m_pBaseInfo = definitionOf(*item);
        // Summed in 64 bits and clamped, so two stacks of 2000000000 give 2147483647 instead of
        // overflowing.
        owned.number = int(std::clamp<int64_t>(int64_t(owned.number) + item->mNumber, 0, INT32_MAX));
        owned.items.push_back(item);
    }
    // Stable, so equally strengthened items stay in position order.
    std::stable_sort(owned.items.begin(), owned.items.end(),
                     [](const auto &a, const auto &b) { return a->mLevel > b->mLevel; });
    return owned;
}

std::shared_ptr<NetItem> getBagItemByTypeID(int typeId) {
    if (std::shared_ptr<GameRole> role = GameData::mainRole())
        for (const auto &[position, item] : role->getNetItemMap())
            if (item->mTypeID == typeId) return item;
    return nullptr;
}

std::shared_ptr<NetItem> getXunBaoLing(int kind) {
    return kind == 1 || kind == 2 ? getBagItemByTypeID(10481 + kind) : nullptr;
}

bool canPutBagNumber(int count) {
    std::shared_ptr<GameRole> role = GameData::mainRole();
    if (!role) return false;
    const RoleItems::Items &items = role->getNetItemMap();
    // Counts occupied positions from ITEM_BAG_BEGIN up to, but not including, ITEM_BAG_END; a
    // stack takes one place whatever its size.
    const auto used = std::distance(items.lower_bound(ITEM_BAG_BEGIN), items.lower_bound(ITEM_BAG_END));
    return count <= role->mBagSlotAdd + ITEM_BAG_SIZE - int(used);
}

bool checkTreasureDepot() {
    std::shared_ptr<GameRole> role = GameData::mainRole();
    if (!role) return false;
    auto first = role->getNetItemMap().lower_bound(ITEM_TREASURE_DEPOT_BEGIN);
    // The first item at or after the depot's start may lie beyond its end, so its position is
    // checked too.
    return first != role->getNetItemMap().end() && isPosInTreasureDepot(first->first);
}

bool isNeedCompare(const NetItem &item) {
    std::shared_ptr<GameRole> role = GameData::mainRole();
    std::shared_ptr<NetItemDef> def = definitionOf(item);
    return role && def && fitsGender(*def, role->mGender) && fitsJob(*def, role->mJob);
}

WornPositions slotsOf(int typeId) {
    WornPositions slots = get_equip_pos_by_typeid(typeId);
    // Equipment the lookup gives no slot gets one from its type number: 150012 / 10000 is 15,
    // hence -30.
    if (!slots.first && isEquipMent(typeId)) slots.first = -2 * (typeId / 10000);
    if (slots.first == ITEM_PAULDRON1_POSITION) slots.second = ITEM_PAULDRON2_POSITION;
    return slots;
}

int64_t powerOf(const NetItem &item) {
    std::shared_ptr<NetItemDef> def = definitionOf(item);
    return int64_t(item.mUpdGS) + (def ? def->mBaseGS : 0);
}

int slotFor(const NetItem &item) {
    const WornPositions slots = slotsOf(item.mTypeID);
    // The strict comparison keeps the first slot on a tie; with powers 500 and 300 the second is
    // chosen.
    return slots.second && powerAt(slots.second) < powerAt(slots.first) ? slots.second : slots.first;
}

int64_t gainByWearing(const NetItem &item) {
    return powerOf(item) - powerAt(slotFor(item));
}

std::optional<bool> check_better_item2(int position) {
    std::shared_ptr<GameRole> role = GameData::mainRole();
    std::shared_ptr<NetItem> item = role ? role->getNetItem(position) : nullptr;
    if (!item || !definitionOf(*item)) return std::nullopt;

    const int64_t gain = gainByWearing(*item);
    return gain ? std::optional(gain > 0) : std::nullopt;
}

bool isUpgrade(const NetItem &item) {
    // The comparison looks up mPosition on the main character again, so the item must be one of
    // theirs.
    return isEquipMent(item.mTypeID) && isNeedCompare(item) && check_better_item2(item.mPosition).value_or(false);
}

std::optional<bool> comparedToWorn(const NetItem &item) {
    if (!isEquipMent(item.mTypeID) || !isNeedCompare(item) || isWorn(item.mTypeID)) return std::nullopt;
    return check_better_item2(item.mPosition);
}

int check_rong_he_view(int position) {
    std::shared_ptr<GameRole> role = GameData::mainRole();
    if (!is_show_ronghe_view || position < 0 || !role) return 0;
    std::shared_ptr<NetItem> item = role->getNetItem(position);
    if (!item || !isEquipMent(item->mTypeID) || item->mLevel > 0) return 0;

    // Of two slots the weaker one gives way.
    const WornPositions slots = get_equip_pos_by_typeid(item->mTypeID);
    std::shared_ptr<NetItem> worn = slots.first ? role->getNetItem(slots.first) : nullptr;
    std::shared_ptr<NetItem> other = slots.second ? role->getNetItem(slots.second) : nullptr;
    if (worn && other && powerOf(*other) < powerOf(*worn)) worn = other;
    // Worn positions are below zero, which leaves 0 free to mean none. Only the weaker piece is
    // considered, even if the stronger one is strengthened.
    return worn && worn->mLevel > 0 ? worn->mPosition : 0;
}

}  // namespace resmng
