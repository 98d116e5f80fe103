// Trading with another player.
#include "app/game/handler/HandlerTools.h"
#include "app/game/handler/ItemFields.h"
#include "app/game/handler/Tell.h"
#include "app/game/main/RequestNotices.h"
#include "app/game/model/SocialState.h"
#include "app/game/panel/social/TradePanel.h"
#include "native/items/NetItem.h"
#include "native/net/Protocol.h"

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

// Wire form: int side, the item's head, int, its tail. Its position is the slot.
void notifyTradeItemChange(Packet &in) {
    const int side = in.read_int();
    const auto item = std::make_shared<NetItem>();
    readItemHead(in, *item);
    in.read_int();
    readItemTail(in, *item);
    if (!in.failed()) tell(&TradePanel::updateTradeItem, side, item->mPosition, item);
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
