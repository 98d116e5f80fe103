/*
 * Chooses between the NPC's and the members' requests by shop_tag; the windows call it without
 * knowing which shop is open. Sales and repairs carry the srcid of the shop's header and do
 * nothing while npc_info_ is empty.
 */
#include "app/game/panel/shops/ShopCounter.h"

#include "app/game/protocol/NetSend.h"
#include "native/items/NetItem.h"

void ShopCounter::buyItem(const ShopGoods &goods) const {
    if (shop_tag == NPC) return goods.buy();
    NetSend::sendVipBuy(goods.srcid, goods.page, goods.pos, goods.good_id, goods.type_id);
}

void ShopCounter::sellItem(const NetItem &item) const {
    auto *send = shop_tag == NPC ? NetSend::sendNpcSell : NetSend::sendVipSell;
    if (npc_info_) send(npc_info_->srcid, item.mPosition, item.mTypeID);
}

void ShopCounter::repairItem(const NetItem &item) const {
    auto *send = shop_tag == NPC ? NetSend::NpcRepair : NetSend::VipRepair;
    if (npc_info_) send(npc_info_->srcid, item.mPosition, item.mTypeID);
}
