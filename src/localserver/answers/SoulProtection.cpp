// The soul: its levels, the stones that it gathers each day, and what stones are exchanged for.

#include "app/game/data/SoulProtection.h"

#include "app/game/data/SimpleItem.h"
#include "app/game/data/SoulStoneShop.h"
#include "app/game/data/SoulVessels.h"
#include "localserver/Bonus.h"
#include "localserver/Days.h"
#include "localserver/Deeds.h"
#include "localserver/Forge.h"
#include "localserver/Growth.h"
#include "localserver/Player.h"
#include "localserver/Rewards.h"
#include "localserver/Soul.h"
#include "native/net/Protocol.h"

namespace localserver {
namespace {

using namespace NetProtocol;

// --- levels

int typeOf(const std::string &name) {
    // The name must be one that simpleItem knows, as its row is read without a test.
    return resmng::simpleItem(name)->type_id;
}

// Conditions come first: level, stones, then every item. The gold is paid last among them, since
// that step can refuse too, and only then are items and stones taken. So a refusal leaves the
// player with all he had.
void raise(Player &player, uint32_t, const std::string &) {
    const data::SoulLevel *next = data::getYuanShenInfo(soulLevel(player.me) + 1);
    if (!next) return player.alert("元神已达最高等级");
    if (!hasLevel(player, next->need_level)) return;
    if (!hasSoulStones(player, next->hunshi)) return;
    for (const data::NamedPrize &item : next->items)
        if (!holds(player, typeOf(item.name), item.count)) return;
    if (!payWithAnyGold(player, next->bind_gold)) return;

    for (const data::NamedPrize &item : next->items) player.bag.takeKind(typeOf(item.name), item.count);
    if (next->hunshi > 0) paySoulStones(player, next->hunshi);
    setSoulLevel(player, next->id);
    did(player, "soul level", next->id);
}

void addSoul(const Character &me, Bonus &bonus) {
    const data::SoulLevel *level = data::getYuanShenInfo(soulLevel(me));
    // A soul level without a row of its own adds nothing.
    if (!level) return;
    bonus.addToAttacks({level->attack, level->attackmax});
    bonus.power += level->gs;
}

// --- gathering

void gather(Player &player, uint32_t, const std::string &) {
    const Gathering gathering = gatheringOf(player);
    // Level 0 must be turned away here, because the reward row of the level is dereferenced below
    // without a test.
    if (soulLevel(player.me) == 0) return player.alert("未激活没有奖励");
    if (gathering.left == 0) return player.alert("您今天已经领过了");
    if (!gathering.ready) return player.alert("聚魂的时间还没有到");

    const data::SoulReward &reward = *data::getYuanShenReward(soulLevel(player.me));
    // Room for the ingots is asked for before the gathering is noted. The other way round, a full
    // purse would use up the day's turn and pay nothing.
    if (!player.hasRoomFor(BOUND_INGOTS, reward.gold)) return;
    noteGathering(player);
    player.earn(BOUND_INGOTS, reward.gold);
    gainSoulStones(player, reward.hunshi);
    did(player, "soul gathered");
}

// --- exchanges

// A request ends in id * 10000 + source: a cell of the bag, 3000 less a worn position, or one of these.
constexpr int SOURCES = 10'000, WORN = 3000, NOTHING = 5000, FIRST_VESSEL = 9000;

// Room depends on how the new item arrives: in place of the piece given up, or in a cell of its
// own. It is tested before the stones are paid, so a refusal for lack of room is free.
void trade(Player &player, int price, const std::optional<Item> &givenUp, int typeId) {
    const bool hasRoom = givenUp ? hasRoomToReforge(player, *givenUp, typeId) : player.bag.hasRoomFor(typeId, 1);
    if (!hasRoom || !paySoulStones(player, price)) return;
    if (givenUp) {
        reforge(player, *givenUp, typeId);
    } else {
        player.bag.add(typeId);
    }
    player.alert("兑换成功");
}

// The soul's vessels and the merchant's equipment share their numbers; what is given up tells them apart.
void exchange(Player &player, uint32_t, const std::string &rest) {
    // 129000 splits into id 12 and source 9000.
    const int id = numberIn(rest) / SOURCES, source = numberIn(rest) % SOURCES;
    // Sources between 3000 and 5000, both excluded, are worn positions: 3004 becomes -4. A bag
    // cell such as 5 is used as it is.
    const std::optional<Item> piece = equipmentAt(player, source > WORN && source < NOTHING ? WORN - source : source);
    // When nothing is needed, the source must be exactly the marker for nothing, which is 9000 for
    // a vessel and 5000 for the merchant's goods. Otherwise the piece found must be of the type
    // needed.
    const auto isPaidWith = [&](int needed, int nothing) {
        return needed == 0 ? source == nothing : piece && piece->type == needed;
    };
    const data::SoulVessel *vessel = data::soulVessels.find(id);
    const data::SoulStoneGood *good = data::propSoulStone.find(id);
    if (vessel && isPaidWith(vessel->need_id, FIRST_VESSEL)) {
        // A vessel that the player already has isn't sold again. The return below holds in that
        // case too, so the request doesn't go on to a good with the same number.
        if (!hasVessel(player, vessel->type_id)) trade(player, vessel->price, piece, vessel->type_id);
        return;
    }
    if (good && isPaidWith(good->need_id, NOTHING)) return trade(player, good->price, piece, typeOf(good->name));
    player.alert("缺少兑换所需的装备");
}

// The amount is part of the type, so each row of the table below can name a ready function:
// unpackStones<50> gives 50 stones and says so.
template <int STONES>
bool unpackStones(Player &player, const Item &) {
    gainSoulStones(player, STONES);
    player.alert("获得魂石" + std::to_string(STONES));
    return true;
}

const WordAnswers words{
    {cReqGiftHandle, "getsoulinfo", [](Player &player, uint32_t, const std::string &) { tellSoul(player); }},
    {cReqGiftHandle, "onLevelUpSoul", raise},
    {cReqGiftHandle, "GetYuanShenReward", gather},
    {cReqGiftHandle, "onExchangeHunshi", exchange},
};

// Two types, 10231 and 10180, both hold 100 stones.
const ItemUses uses{
    {.type = 10229, .use = unpackStones<10>},     {.type = 10230, .use = unpackStones<50>},
    {.type = 10231, .use = unpackStones<100>},    {.type = 10232, .use = unpackStones<1000>},
    {.type = 10233, .use = unpackStones<10'000>}, {.type = 10180, .use = unpackStones<100>},
};

const Quantities quantities{{"魂石", [](Player &player, int amount) { gainSoulStones(player, amount); }}};

const BonusSources bonuses{{addSoul}};

const Greetings greetings{{[](Player &player) { tellSoul(player); }}};
// Told again when the day changes, since the gathering is counted by the day and the client's
// picture would be out of date.
const NewDays days{{[](Player &player) { tellSoul(player); }}};
const DeedRows deeds{{deed::ENTERED_MAP, [](Player &player, const Deed &) { tellSoulStatus(player); }}};
const Ticks ticks{{watchGathering}};

const Commands commands{
    {"soul", "LEVEL [STONES]", "sets the soul's level, and gives soul stones",
     [](Player &player, const Words &words) -> std::string {
         // The stones are added to those already there, while the level is set outright and held
         // between 0 and the highest.
         gainSoulStones(player, numberAt(words, 1));
         setSoulLevel(player, std::clamp(numberAt(words, 0), 0, data::HIGHEST_SOUL_LEVEL));
         return "";
     }},
};

}  // namespace
}  // namespace localserver
