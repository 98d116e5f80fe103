/*
 * Turns the game's requests into packets for the server, mostly one function to one message.
 * Fields are written in the order of the arguments to send, and that order is part of the
 * protocol: swapping two of the same type still compiles but changes the message. Requests with
 * lists are built by hand as a Packet, with the number of entries ahead of the entries. Nothing
 * here waits for an answer or reports one.
 */
#include "app/game/protocol/NetSend.h"

#include "app/resmng/LocalStorage.h"
#include "engine/core/Log.h"
#include "native/net/Protocol.h"
#include "native/role/GameRole.h"
#include "native/world/GameData.h"
#include "native/world/UserData.h"

using namespace NetProtocol;

// One line each where one says it all.
// clang-format off

namespace NetSend {

namespace {
constexpr int FORGING_KIND = 100;  // the last field of every forging request
}

// The general request to the server's scripts: `request` names the operation, and two numbers and
// a text follow in fixed places.
void to_server(scriptmsg::ToServer request, int a, int b, Text s) { send(cReqClient2Script, request, a, b, s); }
void getGiftReward(Text command) {
    // An empty command sends nothing.
    if (!command.empty()) send(cReqGiftHandle, command);
}
void ServerScript(Text script) { send(cReqServerScript, script); }
void addServerScript(Text script) { ServerScript(script); }
void NpcTalk(int npc, Text command) { send(cReqNPCTalk, npc, command); }
void PlayerTalk(int activitySeed, Text command) { send(cReqPlayerTalk, activitySeed, command); }
void ItemTalk(int item, int npc, Text command) { send(cReqItemTalk, item, npc, command); }
// The number of rows goes before the rows, so that the reader knows where the list ends. Two rows
// give the three names, a 2 and then six strings.
void GetPanelActionInfo(Text module, Text panel, Text action, const std::vector<PanelRow> &rows) {
    Packet packet = Packet::make(cReqAs2ScriptInfo, module, panel, action, int(rows.size()));
    // Each row must write exactly its three strings, in this order, or the rows after it would be
    // read out of step.
    for (const PanelRow &row : rows) packet.write_string(row.first).write_string(row.second).write_string(row.third);
    c_send_ar(packet);
}

void send_ping() { send(cReqPing); }
void sendAuthenticate(Text sign) {
    // Without a sign there is nothing to authenticate with, so no packet goes out.
    if (!sign.empty()) send(cReqAuthenticate, 101, sign, 0, 11);
}
void GetRoleList(int kind) { send(cReqListCharacter, kind); }
// The message ends with a fifth field that callers can't set; it is sent as an empty text.
void creatRole(Text name, int job, int gender) { send(cReqCreateCharacter, name, job, gender, ""); }
void deleteRole(Text name) { send(cReqDeleteCharacter, name); }
void onEnterGame(const std::string &name, const std::string &seedName) {
    engine::logInfo("enter the game as %s", name.c_str());
    // Both names are stored before the request goes out, so they are kept whatever the server
    // answers.
    resmng::localStorage().set("character_name", name);
    resmng::localStorage().set("seed_name", seedName);
    send(cReqEnterGame, name, seedName);
}
void updateTicket() { send(cReqUpdateTicket); }

void useItem(int position, int typeId) {
    // Using an item goes through the user data instead of straight into a packet. Without user
    // data the call does nothing.
    if (auto userData = GameData::userData()) userData->BagUseItem(position, typeId);
}
// The position says where the item lies and the type id what it should be; the pair travels
// together here as in selling, repairing and separating.
void destroyItem(int position, int typeId) { send(cReqDestoryItem, position, typeId); }
void offEquip(int wornPosition) { send(cReqUndressItem, wornPosition); }
void itemPositionExchange(int from, int to) { send(cReqItemPositionExchange, from, to); }
void onSplitItem(int position, int count) { send(cReqSplitItem, position, count); }
void onFoldUpItem(int position) { send(cReqFoldUpItem, position); }
void addGetItemDesp(int typeId, Text name) { send(cReqGetItemDesp, typeId, name); }
void addBagCell(int count) {
    // Bag slots are bought with one script request that carries the whole count; zero and negative
    // counts send nothing.
    if (count > 0) to_server(scriptmsg::c2s_add_bag_slot, count);
}
void addWareHouseCell(int count) {
    // The depot request has no field for a count, so it is sent once per slot: 5 slots make five
    // packets. Zero or less sends none.
    for (int i = 0; i < count; ++i) send(cReqAddDepotSlot);
}

void NpcShop(int seed, int page) { send(cReqNPCShop, seed, page); }
void VipShop(int seed, int page) { send(cReqVIPShop, seed, page); }
void sendNpcBuy(unsigned seed, int page, int place, int goods, int typeId, int count) {
    // An NPC purchase ends with a count; the VIP one below has the same fields without it.
    send(cReqNPCBuy, seed, page, place, goods, typeId, count);
}
void sendVipBuy(unsigned seed, int page, int place, int goods, int typeId) {
    send(cReqVIPBuy, seed, page, place, goods, typeId);
}
void sendNpcSell(unsigned seed, int position, int typeId) { send(cReqNPCSell, seed, position, typeId); }
void sendVipSell(unsigned seed, int position, int typeId) { send(cReqVIPSell, seed, position, typeId); }
// There is no shop behind this sale, so an unsigned 0 stands where the other two put the seed and
// keeps the field's place and type.
void sendNormalSell(int position, int typeId) { send(cReqNormalSell, 0u, position, typeId); }
// Both repairs close with a fixed 0 that callers can't set.
void NpcRepair(unsigned seed, int position, int typeId) { send(cReqNPCRepair, seed, position, typeId, 0); }
void VipRepair(unsigned seed, int position, int typeId) { send(cReqVIPRepair, seed, position, typeId, 0); }
void VcoinShopList(unsigned page) { send(cReqVcoinShopList, page, 0); }

void addNormalChat(Text text) { send(cReqNormalChat, text); }
void addMapChat(Text text) { send(cReqMapChat, text); }
// The message itself names the channel, so the text alone is enough; only a private chat also
// names its receiver, and does so first.
void addPrivateChat(Text receiver, Text text) { send(cReqPrivateChat, receiver, text); }
void addWorldChat(Text text) { send(cReqWorldChat, text); }
void addHornChat(Text text) { send(cReqHornChat, text); }
void addGuildChat(Text text) { send(cReqGuildChat, text); }
void addGroupChat(Text text) { send(cReqGroupChat, text); }

void sendTaskDesp(int task) { send(cReqTaskDesp, task); }
void clickTask(int task, Text text) { send(cReqTaskClick, task, text); }
void cancelTask(int task) { send(cReqCancelTask, task); }

void addGroupCreate(int kind) { send(cReqCreateGroup, kind); }
void addGroupLeave() { send(cReqLeaveGroup); }
void addGroupJoin(int group) { send(cReqJoinGroup, group); }
void addGroupInvite(Text player) { send(cReqInviteGroup, player); }
// The two agreements differ in what they name: this one the player who applied, the next one the
// character's own name and the group.
void addGroupJoinAgree(Text applicant) { send(cReqAgreeJoinGroup, applicant); }
void addGroupInviteAgree(Text ownName, int group) { send(cReqAgreeInviteGroup, ownName, group); }
void addGroupSetLeader(Text member) { send(cReqGroupSetLeader, member); }
void addGroupKickMember(Text member) { send(cReqGroupKickMember, member); }
void addGroupPickMode() { send(cReqGroupPickMode); }
void refreshGroupInfo() { send(cRefreshGroupInfo); }

void addGuildList(int page) { send(cReqListGuild, page); }
void addGuildJoin(Text guild, int withdraw) { send(cReqJoinGuild, guild, withdraw); }
void addGuildInfo(Text guild, int kind) { send(cReqGetGuildInfo, guild, kind); }
void addGuildMemberList(Text guild, int listType) { send(cReqListGuildMember, guild, listType); }
void addGuildCreate(Text guild, int kind) { send(cReqCreateGuild, guild, kind); }
void addSetGuildInfo(Text guild, Text announcement, Text notice) {
    // The three fields go out together, so a caller who changes only one text has to pass the
    // other as well.
    send(cReqSetGuildInfo, guild, announcement, notice);
}
void addChangeGuildMemberTitle(Text guild, Text member, int title) {
    send(cReqChangeGuildMemberTitle, guild, member, title);
}
void addLeaveGuild() { send(cReqLeaveGuild); }
void GetGuildCangku(int page) { send(cReqGuildCangku, page); }

void equipStrengthen(int equipment, int material, int support) {
    // A forging request lists its item fields first, the support after them, and FORGING_KIND
    // last.
    send(cReqUpgradeEquip, equipment, material, support, FORGING_KIND);
}
void mergeSteel(int first, int second, int third, int support) {
    send(cReqMergeSteel, first, second, third, support, FORGING_KIND);
}
void equipExchangeUpgrade(int first, int second, int support) {
    send(cReqEquipExchangeUpgrade, first, second, support, FORGING_KIND);
}
// Unlike the forging requests above, this and the next two carry no FORGING_KIND.
void equipSeparate(int position, int typeId) { send(cReqSteelEquip, position, typeId); }
void equipRecycle(int position, int typeId, int kind) { send(cReqItemExchange, position, typeId, kind); }
void equipPray(int first, int second) { send(cReqEquipReRandAdd, first, second); }

void TradeInvite(Text player) { send(cReqTradeInvite, player); }
// The answer names the inviter, as the invitation named the player; the trade requests after it
// name nobody.
void AgreeTradeInvite(Text inviter) { send(cReqAgreeTradeInvite, inviter); }
void TradeAddItem(int position, int typeId) { send(cReqTradeAddItem, position, typeId); }
void TradeAddGameMoney(int gold) { send(cReqTradeAddGameMoney, gold); }
void TradeAddVcoin(int ingots) { send(cReqTradeAddVcoin, ingots); }
void TradeSubmit() { send(cReqTradeSubmit); }
void CloseTrade() { send(cReqCloseTrade); }

void friendChange(Text player, int relation) { send(cReqFriendChange, player, relation); }
void freshFriend() { send(cReqFriendFresh); }
void summonFriend(Text player) { send(cSummonFriendReq, player); }
void getFriendInviteTimes() { send(cSummonFriendTimesReq); }
void addOtherPlayInfo(Text player) { send(cReqInfoPlayer, player); }
void getPlayerMeetInfo(int actor) { send(cReqPlayerMeet, actor); }
void getRankInfo(int chart, int page) { send(cReqGetChartInfo, chart, page); }
void addRankLike(Text player) { send(cReqChartLike, player); }
// The server expects these two words, whoever asked whom.
void agreeMarryInvite(int accept, int weddingType, Text proposer, Text ownName) {
    // Each name is followed by its word: the proposer by "male", the own name by "female".
    // Exchanging the names alone would give each the other's word.
    send(cReqAgreeOrNotMarryInvite, accept, weddingType, proposer, "male", ownName, "female");
}
void agreeOrNotDivorceInviteReq(int agree) { send(cReqAgreeOrNotDivorceInvite, agree); }

void setMode(int attackMode) { send(cReqChangeAttackMode, attackMode); }
void addRelive(int kind) { send(cReqRelive, kind); }
void addSaveShortCut() {
    auto role = GameData::mainRole();
    // Before there is a main role there is no wheel to save, and nothing is sent.
    if (!role) return;
    const auto &wheel = role->getShortCutList();
    // The whole wheel is sent each time, not just a changed slot: its size first, then three
    // numbers per slot. Eight slots make 1 + 24 numbers.
    Packet packet = Packet::make(cReqSaveShortcut, int(wheel.size()));
    for (const ShortCut &slot : wheel) packet.write_int(slot.cut_id).write_int(slot.type).write_int(slot.param);
    c_send_ar(packet);
}
void CountDownFinish(int kind) { send(cCountDownFinish, kind); }
void addGetLotteryList() { send(cReqLotteryList); }
void addLotteryTimes(int draws) { send(cReqLotteryTimes, draws); }
void getCardItemListDef() { send(cReqCardListDef); }
void addLotterydepotToBag() { send(cReqLotterydepot_To_Bag); }
void addLotteryAllItemDepot() { send(cReqGetItemAll_From_LotteryDepot); }
void openAchieve() { send(cReqOpenAchieve); }
void refreshGift() { send(cReqFreshGift); }
// Although its name begins with cRes, this message is sent like the requests, with the index of
// the reward.
void getLevelReward(int index) { send(cResLevelReward, index); }

}  // namespace NetSend
