/*
 * Draws prizes by weight, puts winnings into the treasure depot, and keeps the points that can be
 * exchanged for goods. The points are a note on the character; addTreasurePoints changes them and
 * tells the client the new total, for gains and, with a negative number, for the price of an
 * exchange. stow doesn't ask for room itself, so its callers put the same prizes to
 * hasDepotRoomFor first. takeOut later empties the depot, whole or by single positions.
 */
#include "localserver/chance/Winnings.h"

#include "app/game/data/Lotteries.h"
#include "app/game/data/PropItem.h"
#include "localserver/Forge.h"
#include "localserver/Growth.h"
#include "localserver/Rewards.h"
#include "localserver/world/World.h"
#include "native/net/AlertCodes.h"
#include "native/net/Protocol.h"
#include "native/shared/SharedValues.h"

namespace localserver {

namespace {

using namespace scriptmsg;

constexpr std::string_view POINTS = "treasure points";
constexpr const char *SERVER_NAME = "玄武";  // chooses the client's table of exchanges
constexpr int CODE_BASE = 10000;             // an exchange is its row times this, plus where its source lies

void tellPoints(Player &player) {
    player.data(AlertDataCode::TREASURE_POINTS, "1," + std::to_string(player.me.number(POINTS)) + "," + SERVER_NAME);
}

void exchange(Player &player, uint32_t, const std::string &code) {
    const std::vector<data::PointsExchange> &rows = data::pointsMallOf(SERVER_NAME).goods;
    // A code of 30012 means row 3, with the source item at position 12.
    const int id = numberIn(code) / CODE_BASE, position = numberIn(code) % CODE_BASE;
    if (id < 1 || size_t(id) > rows.size()) return player.alert("没有这件商品");
    const data::PointsExchange &row = rows[size_t(id - 1)];
    // Checked here but charged at the very end, so an exchange that fails on the way costs no
    // points.
    if (player.me.number(POINTS) < row.price) return player.alert("寻宝积分不足！");

    if (row.source.empty()) {
        if (!give(player, {{row.name}})) return;
    } else {
        const Item *source = Bag::isInBag(position) ? player.bag.at(position) : nullptr;
        if (!source || source->type != Reward(row.source).typeId) return player.alert("缺少" + row.source);
        // The copy brings the level and the other fields of the source along. Durability is that
        // of a new item of the new type, and the strengthening is set again once the type has
        // changed.
        Item upgraded = *source;
        upgraded.type = Reward(row.name).typeId;
        upgraded.durability = upgraded.mostDurability = makeItem(upgraded.type).mostDurability;
        setStrengthening(upgraded, upgraded.level);
        player.bag.put(upgraded, Bag::GAIN);
    }
    addTreasurePoints(player, -row.price);
}

// Position 0 asks for everything.
void takeOut(Player &player, int position, int, const std::string &) {
    if (player.bag.itemsIn(Store::Treasure).empty()) {
        player.alert("仓库中没有物品");
    } else if (position == 0) {
        player.bag.moveAll(Store::Treasure);
    } else if (player.bag.isIn(Store::Treasure, position)) {
        player.bag.moveTo(Store::Bag, position);
    }
    // Sent in every case, even when nothing was moved.
    player.sendScript(s2c_xb_getitems);
}

const ScriptAnswers scripts{{c2s_xb_getitems, takeOut}, {c2s_qbg_getitems, takeOut}};
const WordAnswers words{{NetProtocol::cReqGiftHandle, "onExchangeXunBao", exchange}};
const Greetings greetings{{tellPoints}};

}  // namespace

int roll(const Player &player, int low, int high) {
    return player.map->world.random.between(low, high);
}

// Walks the rows, taking each weight off the lot until it fits. With weights 10, 30 and 60, a lot
// of 45 becomes 35, then 5, and lands on place 2. The lot can't exceed the total, so the walk ends
// inside the list, which must have a positive total. A row of weight 0 is never drawn.
size_t drawByWeight(const Player &player, const std::vector<data::WeightedPrize> &rows) {
    int total = 0;
    for (const data::WeightedPrize &row : rows) total += row.weight;
    size_t drawn = 0;
    for (int lot = roll(player, 1, total); lot > rows[drawn].weight; ++drawn) lot -= rows[drawn].weight;
    return drawn;
}

// 3 of A, 1 of B and 2 of A become 5 of A and 1 of B.
Prizes summed(const Prizes &prizes) {
    Prizes sums;
    for (const data::Prize &prize : prizes) {
        auto sum =
            std::find_if(sums.begin(), sums.end(), [&](const data::Prize &one) { return one.item == prize.item; });
        if (sum == sums.end()) {
            sums.push_back(prize);
        } else {
            sum->count += prize.count;
        }
    }
    return sums;
}

bool hasDepotRoomFor(Player &player, const Prizes &prizes) {
    return hasRoomFor(player, rewardsOf(prizes), Store::Treasure);
}

// Prizes are given one by one, so two equal ones make two lines in the log.
void stow(Player &player, const Prizes &prizes) {
    for (const data::Prize &prize : prizes) {
        give(player, {Reward(prize)}, Store::Treasure, Bag::SILENT);
        player.data(AlertDataCode::TREASURE_WON, Reward(prize).name + "," + std::to_string(prize.count));
    }
}

void giveSilently(Player &player, const data::Prize &prize) {
    give(player, {Reward(prize)}, Store::Bag, Bag::SILENT);
}

void addTreasurePoints(Player &player, int points) {
    player.me.addNumber(POINTS, points);
    tellPoints(player);
}

}  // namespace localserver
