// What the main character owns: items at any position, and the description of an item type.
#include <algorithm>

#include "app/game/data/PropItem.h"
#include "app/game/handler/Forging.h"
#include "app/game/handler/HandlerTools.h"
#include "app/game/handler/ItemFields.h"
#include "app/game/handler/Rewards.h"
#include "app/game/main/WheelSkills.h"
#include "app/game/model/ItemDefinitions.h"
#include "app/game/model/ItemMoves.h"
#include "app/game/model/ItemQuery.h"
#include "app/game/panel/character/MedalWindows.h"
#include "app/game/panel/items/BagPanel.h"
#include "app/game/panel/items/ItemOffers.h"
#include "app/game/panel/items/WareHousePanel.h"
#include "app/game/protocol/NetSend.h"
#include "app/resmng/ConstantsTexts.h"
#include "app/resmng/ItemKinds.h"
#include "app/resmng/OwnedItems.h"
#include "app/resmng/PanelKeys.h"
#include "app/ui/FadeMsgPanel.h"
#include "engine/core/Log.h"
#include "native/items/NetItemDef.h"
#include "native/net/Protocol.h"
#include "native/world/UserData.h"

using namespace NetProtocol;
using namespace resmng;

namespace GameClient {

namespace {

// A level above this is taken as 0, not cut down to the maximum.
constexpr int MAX_STRENGTHEN_LEVEL = 20;
constexpr int TOWN_STONE = 10289;
constexpr int HORN = 30;              // a definition's SubType
constexpr int ADVANCE_STONE = 10415;  // raises soul and god power

// --- one item

// Why the server changed an item.
enum Reason : int {
    UPDATE = 0,  // nothing was gained
    FOUND = 2,
    SILENT_GAIN = 100,
    SILENT = 1002,
};

// One message about one position. The item has no definition until store() has found it, so what
// reads m_pBaseInfo must run after a successful store() and not for a removal.
struct ItemChange {
    std::shared_ptr<NetItem> item = std::make_shared<NetItem>();
    // An int, so that a value Reason does not name is kept. isGain() counts everything but UPDATE
    // as a gain.
    int reason = UPDATE;

    int position() const { return item->mPosition; }
    int typeId() const { return item->mTypeID; }
    // A removal still names its position, but no type.
    bool isRemoval() const { return item->mTypeID <= 0; }
    bool isGain() const { return reason != UPDATE && !isRemoval(); }
};

// Wire form: the item's head, int reason, its tail, int state; text instance; int accuracy, critical chance, evasion,
// critical damage, its reduction.
ItemChange readItemChange(Packet &in) {
    // The change is returned even when reading failed, so the caller has to ask in.failed() before
    // using it.
    ItemChange change;
    NetItem &item = *change.item;
    readItemHead(in, item);
    // The reason sits between head and tail, which is why the shared fields are read in two calls.
    change.reason = in.read_int();
    readItemTail(in, item);
    item.mState = in.read_int();
    item.mDesc = in.read_string();
    for (int *field : {&item.mZhunque, &item.mBaoji, &item.mShanbi, &item.mBaoshang, &item.mBaoshangjm})
        *field = in.read_int();
    // 20 stays 20, but 21 becomes 0.
    if (item.mLevel > MAX_STRENGTHEN_LEVEL) item.mLevel = 0;
    return change;
}

// False: nobody knows the type, and what lay there stays.
bool store(const ItemChange &change) {
    GameRole &role = info().getMainRole();
    if (change.isRemoval()) {
        role.removeNetItem(change.position());
        return true;
    }
    // The definition comes first: an item of an unknown type must not get among the role's items,
    // where others rely on it.
    change.item->m_pBaseInfo = makeItemDefByID(change.typeId());
    if (!change.item->m_pBaseInfo) {
        engine::logError("invalid item %d pos %d", change.typeId(), change.position());
        return false;
    }
    role.insertRoleItem(change.position(), change.item);
    return true;
}

void markNewItems(const ItemChange &change) {
    // Marks go from a position in the bag to the type that was new there.
    std::map<int, int> &marks = info().newItem;
    // Negative positions are on the body. Putting on an item of type 500 clears the marks of type
    // 500 at all positions.
    if (!change.isRemoval() && change.position() < 0)  // worn: no longer news anywhere
        std::erase_if(marks, [&](const auto &mark) { return mark.second == change.typeId(); });
    auto mark = marks.find(change.position());
    // The mark is stale when something else lies there now. If position 12 was marked for 500 and
    // a removal arrives with type 0, the two differ and the mark goes.
    if (mark != marks.end() && mark->second != change.typeId()) marks.erase(mark);
    // An item that is merely moved arrives as an UPDATE and gets no mark at its new place.
    if (change.isGain() && isPosInBag(change.position())) marks[change.position()] = change.typeId();
}

// Items that are used up bit by bit tell what is left.
void tellUsesLeft(const NetItem &item) {
    // Dereferenced without a test: the caller must have stored the item and ruled out a removal.
    const NetItemDef &def = *item.m_pBaseInfo;
    // For these items the durability is the number of uses left.
    std::string left = std::to_string(item.mDuration) + "次数";
    if (def.mName == "传送石" || def.mName == "新手传送石") FadeMsgPanel::show_common_msg("传送石剩余使用" + left);
    if (item.mTypeID == TOWN_STONE) FadeMsgPanel::show_common_msg("回城石剩余使用" + left);
    if (def.SubType == HORN) FadeMsgPanel::show_common_msg("喇叭还可以使用" + left);
}

void tellGain(const ItemChange &change) {
    if (!change.isGain() || change.reason == SILENT_GAIN || change.reason == SILENT) return;
    int position = change.position();
    // The end is exclusive. Gains that land in this range are not announced.
    if (position >= ITEM_SLZTDEPOT_BEGIN && position < ITEM_SLZTDEPOT_END) return;
    // Medicine is announced by name wherever it lands, other items only when they land in the bag.
    if (isMedicine(change.typeId())) {
        hud(&GameUILayer::playFadeMsgRight, cGetItem + change.item->m_pBaseInfo->mName);
    } else if (isPosInBag(position)) {
        hud(&GameUILayer::onGetItem, *change.item);
    }
}

// The strongest potion in the bag that has no place of its own on the skill wheel. Null: none.
std::shared_ptr<NetItem> strongestPotion(int data::PropItem::*restored) {
    // Rates an item by the column asked for. What is no potion, has no row or has its own place on
    // the wheel counts as 0, the same as nothing.
    const auto strength = [restored](const std::shared_ptr<NetItem> &item) {
        const data::PropItem *row = data::propItem.find(item->mTypeID);
        const bool isPotion = row && (row->sub_type == 7 || row->sub_type == 8);
        return isPotion && std::ranges::count(WheelSkills::ITEMS, row->id) == 0 ? row->*restored : 0;
    };
    // Kept in a local variable because max_element() returns an iterator into it, which must
    // outlive the search.
    const ItemQuery::Items items = ItemQuery::bag().items();
    const auto strongest = std::ranges::max_element(items, {}, strength);
    // An empty bag gives end(), which is tested before it is dereferenced. With strengths 0, 50,
    // 120, 120 the first 120 is taken; with nothing but zeros the result is null.
    return strongest != items.end() && strength(*strongest) > 0 ? *strongest : nullptr;
}

// When the potion that belongs there has run out, the first place takes one for health, and the second one for mana.
std::shared_ptr<NetItem> itemForWheel(size_t slot) {
    const std::shared_ptr<NetItem> own = info().getMainRole().items().findInBag(WheelSkills::ITEMS[slot]);
    // The places after the second have no substitute and stay empty without their own item.
    if (own || slot > 1) return own;
    return strongestPotion(slot == 0 ? &data::PropItem::ac : &data::PropItem::mac);
}

// True when the skill wheel has other items than before.
bool updateWheelItems() {
    // Both arrays start uninitialised and rely on the loop to fill them, so WheelSkills::ITEMS
    // must have exactly four entries.
    std::array<int, 4> positions, types;
    for (size_t slot = 0; slot < WheelSkills::ITEMS.size(); ++slot) {
        const std::shared_ptr<NetItem> item = itemForWheel(slot);
        // An empty place is written as position -1 and type 0, so running out of an item counts as
        // a change as well.
        positions[slot] = item ? item->mPosition : -1;
        types[slot] = item ? item->mTypeID : 0;
    }
    const bool moved = std::exchange(info().item_key_use_pos_, positions) != positions;
    // Both exchanges have to run. With moved on the left, a changed position would end the ||
    // early and the old types would stay in the client state.
    return std::exchange(info().item_key_use_id_, types) != types || moved;
}

// Better equipment is found by the offers themselves.
void offer(const ItemChange &change) {
    // Null while the HUD has no such part. Then nothing is offered.
    auto *offers = hudPart<ItemOffers>();
    if (!offers || change.typeId() == info().quick_use_item_flag_) return;  // that one is used unasked
    // A FOUND item is still marked and announced as a gain, but not offered for quick use.
    if (change.isGain() && change.reason != FOUND && isPosInBag(change.position()))
        offers->showQuickItemUse(change.position(), change.typeId());
}

void useIfAwaited(const ItemChange &change) {
    // A reference, so that setting it to 0 below clears the request in the client state.
    int &awaited = info().quick_use_item_flag_;
    // 0 means that nothing is awaited. Without the first test a removal with type 0 would match it
    // and send a use request.
    if (awaited == 0 || awaited != change.typeId()) return;
    NetSend::useItem(change.position(), change.typeId());
    // Cleared so that the next item of this type is not used as well.
    awaited = 0;
}

// The bag and the warehouse turn to the tab of what has changed.
void followInStores(const ItemChange &change) {
    itemMoveArrived(change.position());
    // A removal names no type, so there is no tab to turn to, and the views are updated without
    // one.
    const auto tab = change.isRemoval() ? std::nullopt : std::optional(tabOfItem(change.typeId()));
    if (auto *warehouse = findPanel<WareHousePanel>()) warehouse->updateView(tab);
    auto *bag = findPanel<BagPanel>();
    if (!bag) return;
    bag->updateBagView(tab);
    // The bag is also told of changes on the body, which have negative positions.
    if (change.position() < 0) bag->onBodyItemChange(change.position());
}

// wheelChanged has to come from the caller: by now updateWheelItems() has stored the new state,
// and asking again would find no difference.
void refreshItems(const ItemChange &change, bool wheelChanged) {
    if (change.typeId() == ADVANCE_STONE) hud(&GameUILayer::checkYuanShenAndShenLiTips);
    if (WheelSkills::bringsFire(change.typeId()) || change.position() == ITEM_FASHION_SPECIAL_RING_POSITION)
        hud(&GameUILayer::updateSpSkill);
    if (wheelChanged) hud(&GameUILayer::updateItemIcon);
    refreshPanels();
    updateMedal();
    // These dots depend on the items owned, so they are worked out again after every change.
    for (PanelKey dot : {BOTTOM_BAG_INFO, FA_BAO_INFO, BOTTOM_ROLE_INFO}) updateNtips(dot);
}

void notifyItemChange(Packet &in) {
    ItemChange change = readItemChange(in);
    // Up to here nothing shared has been touched. A message cut short or an item of unknown type
    // ends here, with no marks, messages or refresh.
    if (in.failed() || !store(change)) return;

    // A removal passes through here as well and writes its type id of 0 or less, so the cloak does
    // not outlast the item.
    if (change.position() == WING_ITEM_POS) info().character_cloak_ = change.typeId();
    if (change.position() == LIGHT_WING_ITEM_POS) info().character_light_cloak_ = change.typeId();
    markNewItems(change);
    // Must follow store(), because it searches the bag as it is now. The answer is kept for
    // refreshItems() at the end.
    bool wheelChanged = updateWheelItems();

    // A removed item has no definition to read.
    if (!change.isRemoval()) tellUsesLeft(*change.item);
    tellGain(change);
    if (change.isGain()) tellLotteryCards(change.typeId());
    // Must come before useIfAwaited(), which clears the awaited type. The other way round, an item
    // just used would also be offered.
    offer(change);
    useIfAwaited(change);
    followInStores(change);
    tellForge(*change.item);
    refreshItems(change, wheelChanged);
}

// --- item types

// Wire form: text name, text description, int type, 46 ints as below, text bonus ids with commas between.
void notifyItemDesp(Packet &in) {
    using Def = NetItemDef;
    // The list follows the wire. Each entry takes one int, so leaving one out would shift all the
    // later values and the text behind them.
    static constexpr int Def::*FIELDS[] = {&Def::mIconID,
                                           &Def::mPrice,
                                           &Def::mWeight,
                                           &Def::mTeXiao,
                                           &Def::mLastTime,
                                           &Def::mTongYi,
                                           &Def::mDurationMax,
                                           &Def::mNeedType,
                                           &Def::mNeedParam,
                                           &Def::mColor,
                                           &Def::mConsign,
                                           &Def::mResourceID,
                                           &Def::mAC,
                                           &Def::mACMax,
                                           &Def::mMAC,
                                           &Def::mMACMax,
                                           &Def::mDC,
                                           &Def::mDCMax,
                                           &Def::mMC,
                                           &Def::mMCMax,
                                           &Def::mSC,
                                           &Def::mSCMax,
                                           &Def::mLuck,
                                           &Def::mCurse,
                                           &Def::mAccuracy,
                                           &Def::mDodge,
                                           &Def::mAntiMagic,
                                           &Def::mAntiPoison,
                                           &Def::mHpRecover,
                                           &Def::mMpRecover,
                                           &Def::mPoisonRecover,
                                           &Def::SubType,
                                           &Def::HPChange,
                                           &Def::MPChange,
                                           &Def::ZipType,
                                           &Def::ZipNumber,
                                           &Def::mXiShouProb,
                                           &Def::mXiShouPres,
                                           &Def::mFantanProb,
                                           &Def::mFantanPres,
                                           &Def::mMaxHp,
                                           &Def::mMaxMp,
                                           &Def::mMaxHpPres,
                                           &Def::mMaxMpPres,
                                           &Def::mBaseGS,
                                           &Def::maxNumber};
    std::string name = in.read_string(), description = in.read_string();
    int typeId = in.read_int();
    auto known = info().getUserData().getItemDefByID(typeId);
    // Works on a copy of the known definition: what this message does not carry is kept, and a
    // message that fails leaves the definition in use as it was.
    auto def = known ? std::make_shared<NetItemDef>(*known) : std::make_shared<NetItemDef>();
    for (int Def::*field : FIELDS) (*def).*field = in.read_int();
    std::string bonuses = in.read_string();
    // A type id of 0 or less stands for no item elsewhere too, so no definition is stored under
    // it.
    if (in.failed() || typeId <= 0) return;

    def->mName = name;
    def->mDesp = description;
    def->mTypeID = typeId;
    // The loop has just overwritten any colour copied from the known definition with the quality
    // from the wire, so the conversion is applied once and not to its own result.
    def->mColor = Quality2color(def->mColor);
    for (const std::string &word : split(bonuses, ",")) {
        int bonusId = toNumber(word);
        // From "12,0,15" only 12 and 15 become bonuses.
        if (bonusId <= 0) continue;
        auto bonus = def->findPlusAList(bonusId);
        // A bonus already known is filled again in place. A new one is created and assigned inside
        // the call, so that bonus points to it for fillItemPlus() below.
        if (!bonus) def->insertPlusDef(bonusId, bonus = std::make_shared<NetItemPlusDef>());
        fillItemPlus(*bonus, bonusId, typeId);
    }
    // Handed over last, when names, colour and bonuses are complete. def must not be used after
    // the move.
    info().getUserData().insertNetItemDef(std::move(def));
}

const Handlers rows{
    {cNotifyItemChange, notifyItemChange},
    {cNotifyItemDesp, notifyItemDesp},
};

}  // namespace

}  // namespace GameClient
