// Trading with another player.
#include "app/game/handler/HandlerTools.h"
#include "app/game/main/RequestNotices.h"
#include "app/game/model/SocialState.h"
#include "app/game/panel/social/TradePanel.h"
#include "native/items/NetItem.h"

using namespace NetProtocol;

namespace GameClient {

namespace {

// Wire form: int own gold, ingots, confirmed; text partner; int his gold, ingots, confirmed, level.
void notifyTradeInfo(Packet &in) {
    const TradeInfo trade{in.read_int(), in.read_int(), in.read_int(), in.read_string(),
                          in.read_int(), in.read_int(), in.read_int(), in.read_int()};
    if (in.failed()) return;
    role().m_uiState |= resmng::STATE_CHANGE_TRADE;
    showTradePanel(trade);
}

// Wire form: int side, then the item's fields in this order; its position is the slot.
void notifyTradeItemChange(Packet &in) {
    const int side = in.read_int();
    NetItem item;
    for (int *field : {&item.mPosition, &item.mTypeID, &item.mDuraMax, &item.mDuration, &item.mItemFlags, &item.mLevel})
        *field = in.read_int();
    for (int *field : {&item.mAddAC, &item.mAddMAC, &item.mAddDC, &item.mAddMC, &item.mAddSC, &item.mUpdAC, &item.mUpdMAC,
                       &item.mUpdDC, &item.mUpdMC, &item.mUpdSC, &item.mLuck})
        *field = in.read_short();
    in.read_int();
    for (int *field : {&item.mProtect, &item.mAddHp, &item.mAddMp}) *field = in.read_short();
    for (int *field : {&item.mCreateTime, &item.mUpdGS, &item.mNumber}) *field = in.read_int();
    if (in.failed()) return;
    if (auto *trade = findPanel<TradePanel>()) trade->updateTradeItem(side, item.mPosition, std::make_shared<NetItem>(item));
}

// Wire form: text name.
void notifyTradeInvite(Packet &in) {
    std::string name = in.read_string();
    if (in.failed()) return;
    if (auto *notices = hudPart<RequestNotices>()) notices->showTradeNotice(name);
}

const Handlers rows{
    {cNotifyTradeInfo, notifyTradeInfo},
    {cNotifyTradeItemChange, notifyTradeItemChange},
    {cNotifyTradeInvite, notifyTradeInvite},
};

}  // namespace

}  // namespace GameClient
