// Medals for demon-subduing points and back, and what the soul-stone merchant sells over the counter.

#include "app/game/data/GodPower.h"
#include "app/game/data/SimpleItem.h"
#include "app/game/data/SoulStoneShop.h"
#include "localserver/Answers.h"
#include "localserver/Forge.h"
#include "localserver/Soul.h"
#include "localserver/character/GodPower.h"
#include "native/net/Protocol.h"

namespace localserver {
namespace {

using namespace NetProtocol;

constexpr int GOOD_FACTOR = 10000, WORN_BASE = 3000;  // of an exchange's code
constexpr int REFUND_PERCENT = 50;
constexpr int VESSEL_PAGE = 1;  // of what is sold for soul stones

// The last two medals may cost the god power that it takes to wear them: the new one needs room in the bag then.
void upgradeMedal(Player &player, const data::DemonMedal &medal, int source) {
    std::optional<Item> old = equipmentAt(player, source > WORN_BASE ? WORN_BASE - source : source);
    if (!old || old->type != medal.need_id) return player.alert("没有可用于升级的勋章");
    const bool mayComeOff = old->position < 0 && medal.level > data::LAST_BOUGHT_GOD_POWER;
    const bool hasRoom = mayComeOff ? player.bag.hasRoomFor(medal.id, 1) : hasRoomToReforge(player, *old, medal.id);
    if (hasRoom && payDemonPoints(player, medal.cost)) reforge(player, *old, medal.id);
}

void exchangeMedal(Player &player, uint32_t, const std::string &rest) {
    int code = numberIn(rest, 0);
    const data::DemonMedal *medal = data::demonMedals.find(code / GOOD_FACTOR);
    if (!medal) return player.alert("没有这种勋章");
    if (medal->need_id) return upgradeMedal(player, *medal, code % GOOD_FACTOR);
    if (player.bag.hasRoomFor(medal->id, 1) && payDemonPoints(player, medal->cost)) player.bag.add(medal->id);
}

// The least strengthened one goes, and of those the weakest: the client shows the same.
void sellMedal(Player &player, uint32_t, const std::string &rest) {
    const data::DemonMedal *medal = data::demonMedals.find(numberIn(rest, 0));
    std::vector<Item> held = player.bag.itemsIn(Store::Bag);
    std::erase_if(held, [medal](const Item &item) { return !medal || item.type != medal->id; });
    if (held.empty()) return player.alert("背包中没有这种勋章");
    const auto worth = [](const Item &item) { return std::pair(item.level, addedPower(item)); };
    const Item least = std::ranges::min(held, {}, worth);
    if (!mayPartWith(player, data::Parting::MedalSale, least)) return;
    player.bag.take(least.position);
    int refund = medal->cost * REFUND_PERCENT / 100;
    gainDemonPoints(player, refund);
    player.alert("获得伏魔值" + std::to_string(refund));
}

void sellForSoulStones(Player &player, const std::string &word) {
    auto good = std::ranges::find(data::propSoulStone.rows(), word, &data::SoulStoneGood::callback);
    const resmng::SimpleItem *item = good == data::propSoulStone.end() ? nullptr : resmng::simpleItem(good->name);
    if (!item) return player.alert("没有这件商品");
    if (good->page == VESSEL_PAGE && hasVessel(player, item->type_id)) return;
    if (player.bag.hasRoomFor(item->type_id, 1) && paySoulStones(player, good->price)) player.bag.add(item->type_id);
}

const WordAnswers words{
    {cReqGiftHandle, "onEXchangeXunzhang", exchangeMedal},
    {cReqGiftHandle, "sellMedal", sellMedal},
    {cReqNPCTalk, "dhhq",
     [](Player &player, uint32_t, const std::string &n) { sellForSoulStones(player, "dhhq" + n); }},
    {cReqNPCTalk, "hsb", [](Player &player, uint32_t, const std::string &n) { sellForSoulStones(player, "hsb" + n); }},
};

}  // namespace
}  // namespace localserver
