// Further cells of the bag and the warehouse.

#include "app/game/data/BagCells.h"
#include "localserver/Answers.h"
#include "localserver/Content.h"
#include "native/net/Protocol.h"

namespace localserver {
namespace {

using namespace NetProtocol;

// Sells further cells of the bag and the warehouse. Both ways of buying check the limit, take the
// payment, raise the count in the player's record and then send the new counts to the client. The
// command sets the bag's count without payment.
constexpr int DEPOT_PRICE_PARAMETER = 7;
constexpr int MOST_DEPOT_CELLS = 160;  // that can be bought

void tellCells(Player &player) {
    player.send(cNotifySlotAdd, player.me.depotSlots, player.me.bagSlots, data::MOST_BOUGHT_CELLS);
}

// Scrolls pay first, and give no change.
void buyBagCells(Player &player, int count, int, const std::string &) {
    const int bought = player.me.bagSlots;
    // Subtracting from the limit, rather than adding count to bought, can't overflow on a huge
    // count.
    if (count < 1 || count > data::MOST_BOUGHT_CELLS - bought) return player.alert("超过背包格子限制");
    const int price = data::getGoldByUseNum(bought + 1, bought + count);
    // Rounds up: were a scroll worth 10, a price of 25 would take 3, and ingots would be -5, so
    // nothing more is due. With a single scroll, 15 ingots remain.
    const int scrolls = std::min(player.bag.count(data::CELL_SCROLL), (price - 1) / data::CELL_SCROLL_WORTH + 1);
    const int ingots = price - scrolls * data::CELL_SCROLL_WORTH;
    // Paid before the scrolls are taken, since this step can fail.
    if (ingots > 0 && !player.pay(INGOTS, ingots)) return;

    player.bag.takeKind(data::CELL_SCROLL, scrolls);
    player.me.bagSlots += count;
    tellCells(player);
}

void buyDepotCell(Player &player, Packet &) {
    if (player.me.depotSlots >= MOST_DEPOT_CELLS) return player.alert("仓库格子已达上限");
    if (!player.pay(INGOTS, gameParameters.find(DEPOT_PRICE_PARAMETER)->value)) return;
    ++player.me.depotSlots;
    tellCells(player);
}

const Answers rows{{cReqAddDepotSlot, buyDepotCell}};
const ScriptAnswers scripts{{scriptmsg::c2s_add_bag_slot, buyBagCells}};

const Commands commands{
    {"cells", "COUNT", "so many cells of the bag have been bought",
     [](Player &player, const Words &words) -> std::string {
         // The present count is the lower bound, so the command never takes cells away.
         player.me.bagSlots = std::clamp(numberAt(words, 0), player.me.bagSlots, data::MOST_BOUGHT_CELLS);
         tellCells(player);
         return "";
     }},
};

}  // namespace
}  // namespace localserver
