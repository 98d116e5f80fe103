// What screens ask of the game server. Where the main character walks, whom it fights and what it picks up is told by
// the core itself (native/role).
//
//     NetSend::useItem(position, typeId);
//     NetSend::to_server(scriptmsg::c2s_horseInfo, 0, 1);
//     NetSend::getGiftReward("onGetPersonalBossInfo");
//
// A request is sent and forgotten: answers arrive later as messages of their own. Requests go out in the order of the
// calls; without a connection they are dropped with a log line.
//
// A new request is a line here and one in NetSend.cpp, send(id, fields...); many need neither, and are a word for
// getGiftReward. The C++ type of a value is its type on the wire: int, unsigned, text.
#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "native/net/NetClient.h"
#include "native/net/ProtocolTypes.h"

namespace NetSend {

using Text = std::string_view;

template <class... Fields>
void send(NetProtocol::Message id, const Fields &...fields) {
    c_send_ar(Packet::make(id, fields...));
}

// --- frames that the server's scripts read; the features own what they put in

void to_server(scriptmsg::ToServer request, int a = 0, int b = 0, Text s = {});  // answer: cResScript2Client
void getGiftReward(Text command);                                                // nothing is sent for an empty one
void ServerScript(Text script);
void addServerScript(Text script);
void NpcTalk(int npc, Text command);  // answer: cResNPCTalk
void PlayerTalk(int activitySeed, Text command);
void ItemTalk(int item, int npc, Text command);

// The row's missing texts are sent as "nil".
struct PanelRow {
    std::string first = "nil", second = "nil", third = "nil";
};
void GetPanelActionInfo(Text module, Text panel, Text action, const std::vector<PanelRow> &rows = {});

// --- connection and login

void send_ping();
void sendAuthenticate(Text sign);  // nothing is sent without a sign
void GetRoleList(int kind = 0);
void creatRole(Text name, int job, int gender);
void deleteRole(Text name);
void onEnterGame(const std::string &name, const std::string &seedName);  // stores both; two empty ones for a guest
void updateTicket();

// --- items

void useItem(int position, int typeId);
void destroyItem(int position, int typeId);
void offEquip(int wornPosition);
void itemPositionExchange(int from, int to);
void onSplitItem(int position, int count);
void onFoldUpItem(int position);
void addGetItemDesp(int typeId, Text name = {});  // answer: cNotifyItemDesp
void addBagCell(int count);
void addWareHouseCell(int count);

// --- shops and repair; `seed` is the shop NPC's

void NpcShop(int seed, int page = 0);
void VipShop(int seed, int page);
void sendNpcBuy(unsigned seed, int page, int place, int goods, int typeId, int count = 1);
void sendVipBuy(unsigned seed, int page, int place, int goods, int typeId);  // always one
void sendNpcSell(unsigned seed, int position, int typeId);
void sendVipSell(unsigned seed, int position, int typeId);
void sendNormalSell(int position, int typeId);  // without a shop
void NpcRepair(unsigned seed, int position, int typeId);
void VipRepair(unsigned seed, int position, int typeId);
void VcoinShopList(unsigned page = 0);

// --- chat

void addNormalChat(Text text);
void addMapChat(Text text);
void addPrivateChat(Text receiver, Text text);
void addWorldChat(Text text);
void addHornChat(Text text);
void addGuildChat(Text text);
void addGroupChat(Text text);

// --- tasks

void sendTaskDesp(int task);
void clickTask(int task, Text text);
void cancelTask(int task);

// --- team

void addGroupCreate(int kind = 0);
void addGroupLeave();
void addGroupJoin(int group);
void addGroupInvite(Text player);
void addGroupJoinAgree(Text applicant);
void addGroupInviteAgree(Text ownName, int group);
void addGroupSetLeader(Text member);
void addGroupKickMember(Text member);
void addGroupPickMode();
void refreshGroupInfo();

// --- guild

void addGuildList(int page = 0);
void addGuildJoin(Text guild, int withdraw);  // 0 applies, 1 takes the application back
void addGuildInfo(Text guild, int kind = 0);
void addGuildMemberList(Text guild, int listType);  // LIST_TYPE_...
void addGuildCreate(Text guild, int kind = 0);
void addSetGuildInfo(Text guild, Text announcement, Text notice);
// 1 accepts or promotes, 0 refuses or demotes, 1000 makes an admin, -1 expels.
void addChangeGuildMemberTitle(Text guild, Text member, int title);
void addLeaveGuild();
void GetGuildCangku(int page);  // from 1; 0 asks for the log

// --- forging; `support` is the position of an item that helps, -1 for none

void equipStrengthen(int equipment, int material, int support = -1);
void mergeSteel(int first, int second, int third, int support = -1);
void equipExchangeUpgrade(int first, int second, int support = -1);
void equipSeparate(int position, int typeId);
void equipRecycle(int position, int typeId, int kind);
void equipPray(int first, int second);

// --- trade

void TradeInvite(Text player);
void AgreeTradeInvite(Text inviter);
void TradeAddItem(int position, int typeId);
void TradeAddGameMoney(int gold);
void TradeAddVcoin(int ingots);
void TradeSubmit();
void CloseTrade();

// --- friends, other players, ranks and marriage

void friendChange(Text player, int relation);  // 100 friend, 50 enemy, 20 blacklist, -1 remove
void freshFriend();
void summonFriend(Text player);
void getFriendInviteTimes();
void addOtherPlayInfo(Text player);  // answer: cResInfoPlayer
void getPlayerMeetInfo(int actor);
void getRankInfo(int chart, int page);  // from 0
void addRankLike(Text player);
void agreeMarryInvite(int accept, int weddingType, Text proposer, Text ownName);
void agreeOrNotDivorceInviteReq(int agree);

// --- character, combat and rewards

void setMode(int attackMode);
void addRelive(int kind);  // TAG_RELIVE_...
void addSaveShortCut();    // the main character's skill wheel as it is now
void CountDownFinish(int kind = 1);
void addGetLotteryList();
void addLotteryTimes(int draws);
void getCardItemListDef();
void addLotterydepotToBag();
void addLotteryAllItemDepot();
void openAchieve();
void refreshGift();
void getLevelReward(int index);

}  // namespace NetSend
