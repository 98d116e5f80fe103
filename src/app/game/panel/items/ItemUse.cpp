/*
 * Carries out the buttons of an item's tip: wearing, taking off, moving to the bag, showing in the
 * chat and using. A use goes through stages. A lookup by id and name may yield a function that
 * opens a panel, walks, shows a message or asks the server for data, and then the item isn't
 * spent. Otherwise a mount token may be held back, and what is left goes to the server through
 * consume. The lookup builds the function without running it, so hasSpecialUse can ask the same
 * question with no effect.
 */
#include "app/game/panel/items/ItemUse.h"

#include <algorithm>

#include "app/game/data/HolyEquipment.h"
#include "app/game/data/Lotteries.h"
#include "app/game/data/SoulAtlas.h"
#include "app/game/model/ItemMoves.h"
#include "app/game/model/MountState.h"
#include "app/game/model/UserDataInfo.h"
#include "app/game/panel/character/InlayTab.h"
#include "app/game/panel/forging/SmelterPanel.h"
#include "app/game/panel/items/BetterEquipment.h"
#include "app/game/panel/items/FusionQuestion.h"
#include "app/game/panel/items/ItemFacts.h"
#include "app/game/panel/items/TipActions.h"
#include "app/game/panel/social/ChatPanel.h"
#include "app/game/protocol/NetSend.h"
#include "app/resmng/Constants.h"
#include "app/resmng/ItemKinds.h"
#include "app/resmng/OwnedItems.h"
#include "app/resmng/PanelKeys.h"
#include "app/ui/FadeMsgPanel.h"
#include "app/ui/GoTo.h"
#include "app/ui/ItemManager.h"
#include "native/net/Protocol.h"
#include "native/role/BagRoom.h"
#include "native/role/GameRole.h"

using namespace resmng;
using ui::GoTo;
using enum SmelterPanel::Tab;

namespace {

enum RingTab { RING_UPGRADE = 2, RING_COMPOSE = 3 };
constexpr int REBIRTH_TAB = 5, REBIRTH_LEVEL = 70, WING_TAB = 1;
constexpr int DICE = 10847, SOUL_PEARL = 10180;
constexpr int WAYS_HOME[]{10002, 10289, 10091};  // a scroll, and two stones
const ui::Destination FESTIVE_TREE{"v103", 60, 92};

struct MountToken {
    int typeId, firstMount, lastMount;
};
// Both ends of a mount range belong to it, and one owned mount in the range is enough to hold the
// token back: 12001 is kept by a player who has mount 1, 2 or 3.
constexpr MountToken MOUNT_TOKENS[]{{12001, 1, 3}, {12004, 4, 6}, {12007, 7, 9}, {12019, 16, 16}};

bool within(int typeId, int first, int last) {
    return typeId >= first && typeId <= last;
}

bool isXuanJing(int typeId) {
    return within(typeId, 10142, 10151) || typeId == 10225 || typeId == 10264;
}

bool isLingYu(int typeId) {
    return within(typeId, 10265, 10276);
}

// 10450 and 10453 lie inside the range but are left out, so they go on to the later tests.
bool isSpecialRingNeed(int typeId) {
    return within(typeId, 10449, 10462) && typeId != 10450 && typeId != 10453;
}

bool isHolyPiece(int typeId) {
    return std::any_of(data::upStarAttr.begin(), data::upStarAttr.end(),
                       [typeId](const data::HolyPart &part) { return part.piece == typeId; });
}

using Use = std::function<void()>;

// Copies the destination into the function, which can therefore outlive the lookup that made it.
// Nothing happens until it is called.
Use going(GoTo to) {
    return [to] { to.go(); };
}

// Null: the item is used in the ordinary way.
Use getUseGoToPanelOrMsgFunc(NetItem &item, int position) {
    // The first match wins. The tests up to soulValueOf need only the id, so they also work for an
    // item without a definition. The later ones, even those by id, are reached only when a
    // definition is found.
    const int id = item.mTypeID;
    if (isXunBaoLing(id)) return going(GoTo::panel(TREASURE_INFO));
    if (isXuanJing(id)) return going(GoTo::panel(BOTTOM_SMELTER_INFO, {COMPOSE, position}));
    // The masked flag is passed as it is: zero for an unbound item, else the value of the bind
    // bit.
    if (isSpecialRingNeed(id)) return going(GoTo::panel(TEJIE, {RING_COMPOSE, id, item.mItemFlags & ITEM_FLAG_BIND}));
    if (ItemManager::isBaoxiang(id) || ItemManager::isBaoxiangYs(id)) return going(GoTo::panel(DIAL_PANEL, id));
    if (isLingYu(id)) return going(GoTo::panel(WING_EQUIP_INFO, WING_TAB));
    if (data::soulValueOf(id) > 0) return going(GoTo::panel(LIANHUN));

    const NetItemDef *type = definitionOf(item);
    if (!type) return nullptr;
    const std::string &name = type->mName;
    if (type->SubType == ItemFacts::HORN) return going(GoTo::panel(BOTTOM_CHAT_INFO));
    if (name == "进阶石" || name == "器灵石") return going(GoTo::panel(FA_BAO_INFO));
    // Level 69 gets the message; from 70 on this line is passed over and the next one opens the
    // tab.
    if (name == "转生石" && role().mLevel < REBIRTH_LEVEL) return going(GoTo::say("转生系统需要70级"));
    if (name == "转生石") return going(GoTo::panel(BOTTOM_ROLE_INFO, REBIRTH_TAB));
    if (name == "高级祈灵玉") return going(GoTo::panel(BOTTOM_SMELTER_INFO, PRAY));
    if (name == "低级祈灵玉") return going(GoTo::panel(BOTTOM_SMELTER_INFO, {COMPOSE, position}));
    if (name == "九转还魂丹") return going(GoTo::say("角色无需复活"));
    if (within(id, data::GIFT_ITEM_1, data::GIFT_ITEM_3)) return going(GoTo::walk(FESTIVE_TREE));
    if (name == "秘境重置卷") return [] { NetSend::to_server(scriptmsg::c2s_kunlun_info); };
    // When isShowSzzc says no, the result is a function around an empty GoTo, not null. The piece
    // still counts as specially used, so use() doesn't go on to consume it.
    if (isHolyPiece(id))
        return going(isShowSzzc(role().mLevel, role().mZSLevel) ? GoTo::panel(BOTTOM_SMELTER_INFO, STAR_UP) : GoTo());
    if (id == DICE) return going(GoTo::panel(QIBAO));
    return nullptr;
}

// A token is kept while it isn't known whether it would be wasted.
bool mayActivate(int typeId) {
    const auto token = std::find_if(std::begin(MOUNT_TOKENS), std::end(MOUNT_TOKENS),
                                    [typeId](const MountToken &token) { return token.typeId == typeId; });
    // What isn't a mount token passes without a look at the mounts.
    if (token == std::end(MOUNT_TOKENS)) return true;
    const MountState &mounts = stateOf<MountState>();
    // The two bounds differ only if an owned mount lies in the range. With mounts 2 and 8, token
    // 12004 (4 to 6) finds 8 for both and isn't owned, while token 12001 (1 to 3) finds 2 and 8
    // and is.
    const bool owned = mounts.horses.lower_bound(token->firstMount) != mounts.horses.upper_bound(token->lastMount);
    if (owned) FadeMsgPanel::show_common_msg("已拥有该坐骑");
    // While the mounts aren't known, the token is kept even if none in its range is listed, and
    // then no message appears.
    return mounts.known && !owned;
}

// Shows the message itself, so a caller has only to stop on false.
bool hasRoomInBag() {
    const bool room = canPutBagNumber(1);
    if (!room) FadeMsgPanel::show_common_msg("背包空间不足");
    return room;
}

}  // namespace

void ItemUse::wear(int position, int typeId) {
    // A result other than 0 is the worn position for the question, which then takes over; putOn
    // isn't called from here in that case.
    if (const int worn = check_rong_he_view(position)) return showRongHeView(worn, position);
    BetterEquipment::putOn(position, typeId);
}

void ItemUse::off(int wornPosition) {
    const std::shared_ptr<NetItem> worn = role().getNetItem(wornPosition);
    // The slot is tested first, so that an empty one doesn't bring up the message about a full
    // bag.
    if (worn && hasRoomInBag()) BetterEquipment::takeOff(*worn);
}

void ItemUse::takeOut(int position, int tipTag) {
    // For these two depots the position goes straight to the server. They must return before the
    // lookup below, which reads positions of the main character's map.
    if (tipTag == TipTag::TREASURE_DEPOT) return NetSend::to_server(scriptmsg::c2s_xb_getitems, position);
    if (tipTag == TipTag::DICE_DEPOT) return NetSend::to_server(scriptmsg::c2s_qbg_getitems, position);
    const std::shared_ptr<NetItem> item = role().getNetItem(position);
    // A gem tries its own store first and needs no room in the bag for that. If the move fails, it
    // goes on to the bag like other items.
    if (item && isGem(item->mTypeID) && moveItemInto(gemStore(), position)) return;
    if (hasRoomInBag()) moveItemInto(ItemQuery::bag(), position);
}

void ItemUse::show(NetItem &item) {
    const NetItemDef *type = definitionOf(item);
    // A missing definition and an empty name both give a single space as the name.
    showChatItem(item.mTypeID, type && !type->mName.empty() ? type->mName : " ");
}

void ItemUse::strength_equip(int position) {
    openPanel(BOTTOM_SMELTER_INFO, {STRENGTHEN, position});
}

void ItemUse::upgradeSpecialRing() {
    openPanel(TEJIE, RING_UPGRADE);
}

void ItemUse::use(NetItem &item, int position, bool isBatch) {
    if (isBatch) return;
    if (const Use special = getUseGoToPanelOrMsgFunc(item, position)) return special();
    if (mayActivate(item.mTypeID)) consume(position, item.mTypeID);
}

void ItemUse::consume(int position, int typeId) {
    // Both values are copied, since leaveMap may call this only after an answer, when the
    // parameters are gone.
    const auto use = [=] { NetSend::useItem(position, typeId); };
    std::ranges::count(WAYS_HOME, typeId) ? ui::leaveMap(use) : use();
}

bool ItemUse::hasSpecialUse(NetItem &item) {
    // The function is built and dropped uncalled; only whether there is one matters.
    return getUseGoToPanelOrMsgFunc(item, item.mPosition) != nullptr;
}

bool ItemUse::isNeverUsedByHand(int typeId) {
    return within(typeId, 10519, 10521);
}

bool ItemUse::isHunpo(int typeId) {
    // SOUL_PEARL counts whatever its soul value is.
    return typeId == SOUL_PEARL || data::soulValueOf(typeId) > 0;
}
