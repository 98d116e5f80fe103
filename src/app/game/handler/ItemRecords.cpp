// What tips and paper dolls read beside the own items: another player's equipment, gems, and the bonuses of item types.
#include "app/game/handler/HandlerTools.h"
#include "app/game/handler/ItemFields.h"
#include "app/game/model/InlayState.h"
#include "app/game/model/ItemDefinitions.h"
#include "app/resmng/PanelKeys.h"
#include "native/items/NetItemDef.h"
#include "native/net/Protocol.h"
#include "native/shared/SocketPositions.h"

using namespace NetProtocol;
using namespace resmng;

namespace GameClient {

namespace {

// Wire form: int id; text name, guild, country; int gender, combat power; four unused ints.
void resInfoPlayer(Packet &in) {
    // The braces matter: they evaluate their elements from left to right, so the reads follow the
    // wire. The arguments of an ordinary call have no such order.
    const PlayerHeader header{in.read_int(),    in.read_string(), in.read_string(),
                              in.read_string(), in.read_int(),    in.read_int()};
    // The result is dropped, but the reads let the check below cover these four ints too.
    readInts<4>(in);
    if (in.failed()) return;

    info().player_equip_ = header;
    // A player who is not on the map has no ghost to bring up to date. The header is stored and
    // the panel opens all the same.
    if (const std::shared_ptr<AliveGhost> ghost = actor(unsigned(header.player_id))) {
        ghost->m_uID = header.player_id;
        ghost->mName = header.name;
        ghost->mGuildName = header.guild;
        ghost->mGhostGender = header.gender;
        // A negative combat power becomes 0 on the ghost, while the stored header keeps the number
        // as sent.
        ghost->mGS = std::max(header.fight_point, 0);
        ghost->updateName();
    }
    openPanel(OTHER_PLAYER_INFO);
}

// Wire form: int, the item's head and tail, int state, text instance.
void notifyInfoItemChange(Packet &in) {
    const auto item = std::make_shared<NetItem>();
    // Read only to get to the item's head.
    in.read_int();
    readItemHead(in, *item);
    readItemTail(in, *item);
    item->mState = in.read_int();
    item->mDesc = in.read_string();
    if (in.failed()) return;

    // A type id of 0 or less means an empty place and is not looked up.
    if (item->mTypeID > 0) item->m_pBaseInfo = makeItemDefByID(item->mTypeID);
    if (item->m_pBaseInfo) {
        info().others_items_[item->mPosition] = item;
    } else {
        // An item without a definition cannot be shown, so whatever was known at this position
        // goes, too.
        info().others_items_.erase(item->mPosition);
    }
}

// Wire form: int actor; the socket texts of SOCKET_POSITIONS.
void notifyScriptItemInfo(Packet &in) {
    const unsigned owner = in.read_uint();
    // Collected in a map of its own that replaces the old one as a whole. Nothing of an earlier
    // message is left over, and a message cut short changes nothing.
    std::map<int, std::string> sockets;
    for (int position : SOCKET_POSITIONS) sockets[position] = in.read_string();
    if (in.failed()) return;

    (owner == role().mID ? info().xiangqian_list_ : info().other_xiangqian_list_) = std::move(sockets);
    refreshPanel(BOTTOM_ROLE_INFO);
}

// Wire form: int worn position, text sockets.
void notifyScriptItemSingleInfo(Packet &in) {
    const int position = in.read_int();
    std::string sockets = in.read_string();
    if (in.failed()) return;
    // Only this position changes and the others keep their texts. No actor is named, so it is the
    // main character's list.
    info().xiangqian_list_[position] = std::move(sockets);
    refreshPanel(BOTTOM_ROLE_INFO);
}

// Wire form: int worn position, 24 floats as below.
void readInlay(Packet &in, unsigned owner) {
    using R = InlayRecord;
    const int position = in.read_int();
    InlayRecord record;
    // Health and mana come as pairs of factor and addend. After them come all the other factors,
    // and then their addends in the same order.
    for (auto field : {&R::mMaxHpMul, &R::mMaxHpAdd,  &R::mMaxMpMul, &R::mMaxMpAdd, &R::mACMul,  &R::mACMaxMul,
                       &R::mMACMul,   &R::mMACMaxMul, &R::mDCMul,    &R::mDCMaxMul, &R::mMCMul,  &R::mMCMaxMul,
                       &R::mSCMul,    &R::mSCMaxMul,  &R::mACAdd,    &R::mACMaxAdd, &R::mMACAdd, &R::mMACMaxAdd,
                       &R::mDCAdd,    &R::mDCMaxAdd,  &R::mMCAdd,    &R::mMCMaxAdd, &R::mSCAdd,  &R::mSCMaxAdd})
        record.*field = in.read_float();
    // An incomplete record is dropped, and the earlier one for this position stays.
    if (!in.failed()) stateOf<InlayState>().All_Player_Xiang_Qian_Info[owner][position] = record;
}

void notifyScriptItemChange(Packet &in) {
    // The message names no owner. The main character's records lie under its own id in the same
    // table as those of the others.
    readInlay(in, role().mID);
}

// The same behind an actor's id.
void notifyScriptItemInfoChange(Packet &in) {
    // The id is read while the arguments are evaluated, so before readInlay() reads the position
    // behind it.
    readInlay(in, in.read_uint());
}

// Wire form: int bonus, item type, 33 ints as below.
void notifyItemPlusDesp(Packet &in) {
    using P = NetItemPlusDef;
    // The length of this list decides how many ints are read below. An added field therefore also
    // needs its place in the message.
    static constexpr int P::*FIELDS[]{
        &P::mNeedType,     &P::mNeedParam1, &P::mNeedParam2, &P::mNeedParam3, &P::mNeedParam4, &P::mNeedParam5,
        &P::mAC,           &P::mACMax,      &P::mMAC,        &P::mMACMax,     &P::mDC,         &P::mDCMax,
        &P::mMC,           &P::mMCMax,      &P::mSC,         &P::mSCMax,      &P::mLuck,       &P::mCurse,
        &P::Accuracy,      &P::Dodge,       &P::AntiMagic,   &P::AntiPosion,  &P::HpRecover,   &P::MpRecover,
        &P::PosionRecover, &P::XixueProb,   &P::XixuePres,   &P::FantanProb,  &P::FantanPres,  &P::MaxHP,
        &P::MaxMP,         &P::MaxHPPres,   &P::MaxMPPres};
    const auto bonus = std::make_shared<NetItemPlusDef>();
    bonus->mItemPlusDef = in.read_int();
    bonus->mItemTypeID = in.read_int();
    assign(*bonus, FIELDS, readInts<std::size(FIELDS)>(in));
    if (in.failed()) return;
    // The bonus hangs on the definition of its item type. When there is none for that id, the
    // bonus is dropped.
    if (const auto type = makeItemDefByID(bonus->mItemTypeID)) type->insertPlusDef(bonus->mItemPlusDef, bonus);
}

const Handlers rows{
    {cResInfoPlayer, resInfoPlayer},
    {cNotifyInfoItemChange, notifyInfoItemChange},
    {cNotifyScriptItemInfo, notifyScriptItemInfo},
    {cNofityScriptItemSingleInfo, notifyScriptItemSingleInfo},
    {cNotifyScriptItemChange, notifyScriptItemChange},
    {cNotifyScriptItemInfoChange, notifyScriptItemInfoChange},
    {cNotifyItemPlusDesp, notifyItemPlusDesp},
};

}  // namespace

}  // namespace GameClient
