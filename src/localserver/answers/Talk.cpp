// Talking to townsmen, the main line, shops and scripts.

#include "localserver/Talk.h"
#include "app/game/data/PropItem.h"
#include "app/game/data/SimpleItem.h"
#include "localserver/Answers.h"
#include "localserver/world/Npc.h"
#include "localserver/world/World.h"

namespace localserver {
namespace {

using namespace NetProtocol;

constexpr int TALKING_DISTANCE = 10;  // generous: the client walks up to four tiles near
constexpr int ACTIVITY_SEED = 1, ACTIVITY_FIELDS = 26;

Npc *npcNear(const Player &player, uint32_t id) {
    auto *npc = dynamic_cast<Npc *>(player.map->find(id));
    return npc && distance(npc->tile, player.tile) <= TALKING_DISTANCE ? npc : nullptr;
}

void say(Player &player, const Npc &npc, const std::string &text) {
    player.send(cResNPCTalk, npc.id, 0, 0, "", text);
}

void talk(Player &player, Packet &in) {
    uint32_t id = in.read_uint();
    std::string word = in.read_string();
    Npc *npc = npcNear(player, id);
    if (!npc) return;
    if (!word.empty()) {
        if (!answerWord(cReqNPCTalk, player, id, word)) player.alert("敬请期待");
        return;
    }
    std::string task = player.tasks.talk(*npc);
    say(player, *npc, task.empty() ? talkPage(npc->row.lines, npc->row.buttons) : task);
}

// --- shops. The shop's seed is its owner's id; 0 is the mall.

const ShopRow *shopOf(const Player &player, uint32_t seed) {
    if (!seed) return shops.find("mall");
    Npc *npc = npcNear(player, seed);
    return npc ? shops.find(npc->row.shop) : nullptr;
}

int priceOf(const Goods &goods, const data::PropItem &item) {
    return goods.price ? goods.price : std::max(item.price, 1);
}

void sendShop(Player &player, uint32_t seed, int page, Message answer) {
    const ShopRow *shop = shopOf(player, seed);
    if (!shop || page < 0 || size_t(page) >= shop->pages.size()) return;
    const std::vector<Goods> &goods = shop->pages[size_t(page)];
    std::string owner = seed ? player.map->find(seed)->name : " ";  // a blank name: the mall
    Packet packet = Packet::make(answer, seed, owner, "", page, int(goods.size()));
    for (size_t i = 0; i < goods.size(); ++i) {
        const resmng::SimpleItem *item = resmng::simpleItem(goods[i].item);
        const data::PropItem *row = item ? data::propItem.find(item->type_id) : nullptr;
        int place = int(i);
        for (int field : {place, place + 1, row ? row->id : 0, 1, shop->money, row ? priceOf(goods[i], *row) : 0, 0})
            packet.write_int(field);
    }
    player.send(packet);
}

void buy(Player &player, uint32_t seed, int page, int place, int count) {
    const ShopRow *shop = shopOf(player, seed);
    if (!shop || page < 0 || size_t(page) >= shop->pages.size() || count < 1 || count > 999) return;
    const std::vector<Goods> &goods = shop->pages[size_t(page)];
    if (place < 0 || size_t(place) >= goods.size()) return;
    const resmng::SimpleItem *item = resmng::simpleItem(goods[size_t(place)].item);
    const data::PropItem *row = item ? data::propItem.find(item->type_id) : nullptr;
    if (row && player.pay(shop->money, priceOf(goods[size_t(place)], *row) * count)) player.bag.add(row->id, count);
    player.send(cResNPCBuy, seed, 0);
}

void sell(Player &player, Packet &in) {
    in.read_uint();
    int position = in.read_int();
    Item *item = player.bag.at(position);
    const data::PropItem *row = item && position >= 0 ? data::propItem.find(item->type) : nullptr;
    if (!row) return;
    int price = row->price / 4 * item->count;
    player.bag.take(position, item->count);
    player.earn(0, std::max(price, 1));
}

const Answers rows{
    {cReqNPCTalk, talk},
    {cReqNPCShop,
     [](Player &player, Packet &in) {
         uint32_t seed = in.read_uint();
         sendShop(player, seed, in.read_int() % 10, cResNPCShop);
     }},
    {cReqVcoinShopList, [](Player &player, Packet &in) { sendShop(player, 0, in.read_int(), cResNPCShop); }},
    {cReqNPCBuy,
     [](Player &player, Packet &in) {
         uint32_t seed = in.read_uint();
         int page = in.read_int(), place = in.read_int();
         in.read_int(), in.read_int();
         buy(player, seed, page % 10, place, in.read_int());
     }},
    {cReqNPCSell, sell},
    {cReqNormalSell, sell},
    {cReqTaskDesp, [](Player &player, Packet &in) { player.send(cResTaskDesp, in.read_int(), int16_t(0), ""); }},
    {cReqGiftHandle, [](Player &player, Packet &in) { answerWord(cReqGiftHandle, player, 0, in.read_string()); }},
    {cReqServerScript, [](Player &player, Packet &in) { answerWord(cReqServerScript, player, 0, in.read_string()); }},
    {cReqPlayerTalk,
     [](Player &player, Packet &in) {
         uint32_t seed = in.read_uint();
         answerWord(cReqPlayerTalk, player, seed, in.read_string());
     }},
    {cReqItemTalk,
     [](Player &player, Packet &in) {
         uint32_t item = in.read_uint();
         in.read_int();
         answerWord(cReqItemTalk, player, item, in.read_string());
     }},
    {cReqAs2ScriptInfo, [](Player &, Packet &) {}},
    {cReqClient2Script,
     [](Player &player, Packet &in) {
         int request = in.read_int(), a = in.read_int(), b = in.read_int();
         std::string text = in.read_string();
         const ScriptAnswer *row = ScriptAnswers::find([request](auto &row) { return row.request == request; });
         if (row) row->answer(player, a, b, text);
     }},
};

// What is left to do today: 1000001 and the fields behind it.
void sendActivity(Player &player, uint32_t, const std::string &) {
    std::string record = "1000001";
    for (int field = 2; field <= ACTIVITY_FIELDS; ++field) {
        bool name = field >= 21 && field <= 23;
        record += name ? "*#@" : field <= 8 || field == 25 ? "*#@1" : "*#@0";
    }
    player.send(cNotifyPlayerTalk, ACTIVITY_SEED, record);
}

template <void (Tasks::*step)(const Npc &)>
void takeTask(Player &player, uint32_t npcId, const std::string &) {
    if (Npc *npc = npcNear(player, npcId)) (player.tasks.*step)(*npc);
}

const WordAnswers words{
    {cReqNPCTalk, "accept", takeTask<&Tasks::accept>},
    {cReqNPCTalk, "finish", takeTask<&Tasks::finish>},
    {cReqNPCTalk, "heal",
     [](Player &player, uint32_t, const std::string &) { player.heal(INT32_MAX / 2, INT32_MAX / 2); }},
    {cReqServerScript, "activity", sendActivity},
};

}  // namespace
}  // namespace localserver
