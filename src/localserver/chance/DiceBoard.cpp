// The dice board: a roll wins what lies on the cell where it ends, and leaving a floor wins one of its great prizes.

#include "app/game/data/Lotteries.h"
#include "localserver/Days.h"
#include "localserver/Deeds.h"
#include "localserver/Wording.h"
#include "localserver/chance/Winnings.h"
#include "localserver/world/World.h"
#include "native/net/Protocol.h"

namespace localserver {
namespace {

using namespace scriptmsg;

// A roll is worked out in full before anything is paid: the walk starts from the kept position and
// gathers its prizes, then the room in the depot is checked, and then the price is taken. Only
// after that are the new position and the prizes stored and the client told. Position and free
// roll are counts of the day, which is why the board is sent again when a new day begins.
constexpr std::string_view POSITION = "dice position", FREE_ROLL_USED = "free dice roll";
constexpr int CELLS = data::QBG_LAYER_LEN * data::QBG_MAX_LAYER, DICE_FACES = 6;

struct Walk {
    int from = 0, to = 0;
    Prizes won;
};

const data::BoardFloor &floorAt(int position) {
    return data::boardFloors.rows()[size_t(data::parseQbgPos(position).floor)];
}

Walk rollDice(const Player &player, int rolls) {
    Walk walk;
    walk.from = walk.to = countToday(player, POSITION);
    for (int i = 0; i < rolls; ++i) {
        const data::BoardFloor &left = floorAt(walk.to);
        // Cells count from 1, so the 1 is taken off before the remainder and added after it. With
        // 100 cells, a 5 thrown on cell 98 gives 102 % 100 + 1 = 3. From the 0 of a new day, a 1
        // leads to cell 1.
        walk.to = (walk.to + roll(player, 1, DICE_FACES) - 1) % CELLS + 1;
        const data::BoardFloor &reached = floorAt(walk.to);
        walk.won.push_back(reached.cells[size_t(data::parseQbgPos(walk.to).cell - 1)]);
        // Both references point into the same table, so comparing addresses tells whether the
        // floor changed. The great prize is that of the floor he left, also when he goes from the
        // last one back to the first.
        if (&reached != &left) walk.won.push_back(left.prizes[drawByWeight(player, left.prizes)].prize);
    }
    walk.won = summed(walk.won);
    return walk;
}

bool payIngots(Player &player, int rolls) {
    if (!player.pay(INGOTS, int64_t(data::DICE_VCOIN) * rolls)) return false;
    // Only rolls paid with ingots come through here, so the free roll and the dice from the bag
    // bring no treasure points.
    addTreasurePoints(player, rolls);
    return true;
}

bool payOneRoll(Player &player) {
    // After the free roll a die from the bag is used first, and ingots only when there is none.
    if (countToday(player, FREE_ROLL_USED) > 0) return player.bag.takeKind(data::ITEM_DICE_ID) || payIngots(player, 1);
    setToday(player, FREE_ROLL_USED, 1);
    return true;
}

void finish(Player &player, FromServer answer, const Walk &walk, int rolls) {
    std::string won;
    for (const data::Prize &prize : walk.won) appendTo(won, ",", joined("=", prize.item.value, prize.count));
    setToday(player, POSITION, walk.to);
    stow(player, walk.won);
    player.sendScript(answer, walk.from, walk.to, won);
    did(player, "dice roll", rolls);
}

void rollOnce(Player &player, int, int, const std::string &) {
    Walk walk = rollDice(player, 1);
    // The room is asked first, because payOneRoll uses up the free roll, a die or ingots at once
    // and nothing gives them back.
    if (hasDepotRoomFor(player, walk.won) && payOneRoll(player)) finish(player, s2c_qbg_qb_one, walk, 1);
}

void rollOften(Player &player, int rolls, int, const std::string &) {
    if (rolls != 10 && rolls != 100) return player.alert("只能连摇十次或一百次");
    Walk walk = rollDice(player, rolls);
    // A series is paid in ingots for its full number; the free roll and the dice in the bag stay
    // untouched.
    if (hasDepotRoomFor(player, walk.won) && payIngots(player, rolls)) finish(player, s2c_qbg_qb_more, walk, rolls);
}

void tellBoard(Player &player) {
    data::BoardPlace place = data::parseQbgPos(countToday(player, POSITION));
    player.sendScript(s2c_qbg_info, place.floor, place.cell, countToday(player, FREE_ROLL_USED) ? "0" : "1");
}

const ScriptAnswers scripts{
    {c2s_qbg_info, [](Player &player, int, int, const std::string &) { tellBoard(player); }},
    {c2s_qbg_qb_one, rollOnce},
    {c2s_qbg_qb_more, rollOften},
};
const Greetings greetings{{tellBoard}};
const NewDays days{{tellBoard}};

}  // namespace
}  // namespace localserver
