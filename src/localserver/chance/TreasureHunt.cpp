// The treasure hunt: draws from three boxes, and from the two boards of its older window.

#include "app/game/data/Lotteries.h"
#include "localserver/Days.h"
#include "localserver/Deeds.h"
#include "localserver/Kept.h"
#include "localserver/Rewards.h"
#include "localserver/StoredTimes.h"
#include "localserver/chance/Winnings.h"
#include "localserver/world/World.h"
#include "native/net/Protocol.h"

namespace localserver {
namespace {

using namespace scriptmsg;

// The values are the row ids in propXunBaoBox and also the ids that the client sends.
enum Box { BOUND_BOX = 1, EQUIPMENT_BOX = 2, RING_BOX = 3 };
constexpr size_t BOARD_CELLS = 19;
constexpr std::string_view FREE_DRAWS = "free treasure draws", FREE_EQUIPMENT = "free equipment draws";

// Each field is the moment from which that box's cooldown is over. A new record holds 0, so nobody
// waits for his first draw.
struct FreeDraws {
    static constexpr const char *KEY = "treasure hunt";
    int64_t boundBox = 0, equipmentBox = 0;  // from when on; seconds
    DATA_FIELDS(boundBox, equipmentBox)
};

// Each box has its own count for the day, such as "treasure tokens 2" for the equipment box.
std::string tokenUses(int box) {
    return "treasure tokens " + std::to_string(box);
}

// A wrong clock may bring a day back, but not its free draw from the box of equipment.
int secondsToFreeDraw(const Player &player, int box) {
    const FreeDraws &free = kept<FreeDraws>(player);
    // This is the cooldown alone. The daily limit of this box is checked in useFreeDraw, and
    // tellTimers sends the count beside the timers.
    if (box == BOUND_BOX) return int(secondsUntil(player, free.boundBox, data::bindCoinXBFreeCD));
    if (const int64_t left = secondsUntil(player, free.equipmentBox, data::coinXBFreeCD)) return int(left);
    const Calendar &calendar = calendarOf(player);
    // With the cooldown over but today's draw used, the wait lasts until midnight: at 23:00 it is
    // 86400 - 82800 = 3600 seconds.
    return countToday(player, FREE_EQUIPMENT) ? Calendar::SECONDS_A_DAY - calendar.secondOfDay() : 0;
}

void tellTimers(Player &player) {
    player.sendScript(s2c_xbtimer, secondsToFreeDraw(player, BOUND_BOX), secondsToFreeDraw(player, EQUIPMENT_BOX),
                      std::to_string(countToday(player, FREE_DRAWS)));
}

void tellTokens(Player &player) {
    player.sendScript(s2c_getXBLInfo, countToday(player, tokenUses(EQUIPMENT_BOX)),
                      countToday(player, tokenUses(RING_BOX)));
}

bool useFreeDraw(Player &player, int box) {
    // The ring box must be refused before the timer is asked, since secondsToFreeDraw treats
    // whatever isn't the bound box as the equipment box.
    if (box == RING_BOX || secondsToFreeDraw(player, box) > 0) return false;
    FreeDraws &free = kept<FreeDraws>(player);
    const int64_t now = calendarOf(player).seconds();
    if (box == EQUIPMENT_BOX) {
        free.equipmentBox = now + data::coinXBFreeCD;
        addToday(player, FREE_EQUIPMENT);
        return true;
    }
    // The bound box has two limits, a cooldown between draws and a number of draws a day. Nothing
    // is written until both are met.
    if (countToday(player, FREE_DRAWS) >= data::bindCoinXBMaxFreeTm) return false;
    free.boundBox = now + data::bindCoinXBFreeCD;
    addToday(player, FREE_DRAWS);
    return true;
}

// Takes one token from the first store that has it, in the order bag, warehouse, depot. A box
// without a token, or a day's uses spent, gives false, and the use is counted only once a token is
// really gone.
bool useToken(Player &player, const data::TreasureBox &box) {
    if (!box.token || countToday(player, tokenUses(box.id)) >= data::TOKEN_USES_A_DAY) return false;
    for (Store store : {Store::Bag, Store::Warehouse, Store::Treasure}) {
        if (!player.bag.takeKind(box.token, 1, store)) continue;
        addToday(player, tokenUses(box.id));
        tellTokens(player);
        return true;
    }
    return false;
}

// Bound ingots earn no points. Ingots earn one point a draw, and only after the payment has
// succeeded.
bool payMoney(Player &player, int box, int price, int draws) {
    if (box == BOUND_BOX) return player.pay(BOUND_INGOTS, price);
    if (!player.pay(INGOTS, price)) return false;
    addTreasurePoints(player, draws);
    return true;
}

// The list isn't changed by a draw, so the same prize can be won more than once.
Prizes draw(const Player &player, const Prizes &from, int draws) {
    Prizes won;
    for (int i = 0; i < draws; ++i) won.push_back(player.map->world.anyOf(from));
    return won;
}

void drawFromBox(Player &player, int id, int draws, const std::string &) {
    const data::TreasureBox *box = data::propXunBaoBox.find(id);
    if (!box || (draws != 1 && draws != 5)) return player.alert("没有这种寻宝");
    // Drawn before payment, because the room needed depends on what was won. From here each step
    // may still stop the draw: no room costs nothing, and no payment gives nothing.
    Prizes won = draw(player, box->prizes, draws);
    if (!hasDepotRoomFor(player, won)) return;
    // Only a single draw can be free. The free draw is tried before the token, so a token isn't
    // used up while a free draw is to be had, and money is asked only when both fail.
    bool gratis = draws == 1 && (useFreeDraw(player, id) || useToken(player, *box));
    if (!gratis && !payMoney(player, id, box->price(draws), draws)) return;
    stow(player, won);
    tellTimers(player);
    did(player, "hunted treasure", draws);
}

// --- the older window: a board holds the first prizes of a box

Prizes boardOf(Box box) {
    Prizes prizes = data::propXunBaoBox.find(box)->prizes;
    // The smaller size matters: resizing a shorter list to 19 would fill it up with blank prizes
    // that could then be drawn.
    prizes.resize(std::min(prizes.size(), BOARD_CELLS));
    return prizes;
}

// The two boards travel differently: the rings as one script text of "name|count;" entries, the
// equipment as a packet with its length ahead of the pairs of item and count.
void tellBoards(Player &player, Packet &) {
    std::string rings;
    for (const data::Prize &prize : boardOf(RING_BOX))
        rings += Reward(prize).name + "|" + std::to_string(prize.count) + ";";
    player.sendScript(s2c_specialring_lottery_list, 0, 0, rings);

    const Prizes board = boardOf(EQUIPMENT_BOX);
    Packet list = Packet::make(NetProtocol::cNotifyLotteryList, int(board.size()));
    for (const data::Prize &prize : board) list.write_int(prize.item).write_int(prize.count);
    player.send(list);
}

// Draws only from the cells that the board shows, and knows neither free draws nor tokens. Ten
// draws are allowed here, at ten times the single price. Room is checked before payment, and
// payment before the prizes are stowed.
void drawFromBoard(Player &player, Box box, int draws) {
    if (draws != 1 && draws != 5 && draws != 10) return player.alert("没有这种寻宝");
    Prizes won = draw(player, boardOf(box), draws);
    int price = data::propXunBaoBox.find(box)->price1 * draws;
    if (hasDepotRoomFor(player, won) && payMoney(player, box, price, draws)) stow(player, won);
}

const ScriptAnswers scripts{
    {c2s_getXBLInfo, [](Player &player, int, int, const std::string &) { tellTokens(player); }},
    {c2s_xbtimer, [](Player &player, int, int, const std::string &) { tellTimers(player); }},
    {c2s_xunbao, drawFromBox},
    {c2s_specialring_lottery,
     [](Player &player, int draws, int, const std::string &) { drawFromBoard(player, RING_BOX, draws); }},
};
const Answers rows{
    {NetProtocol::cReqLotteryList, tellBoards},
    {NetProtocol::cReqLotteryTimes,
     [](Player &player, Packet &in) { drawFromBoard(player, EQUIPMENT_BOX, in.read_int()); }},
};

}  // namespace
}  // namespace localserver
