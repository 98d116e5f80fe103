// The dial that opens chests with their keys. A missing key is bought on the spot.

#include "app/game/data/Lotteries.h"
#include "localserver/Rewards.h"
#include "localserver/Wording.h"
#include "localserver/chance/Winnings.h"
#include "localserver/world/World.h"
#include "native/net/Protocol.h"

namespace localserver {
namespace {

using namespace scriptmsg;

// For each chest that is wanted and owned, a prize is drawn and then traded for the chest and its
// key. The client is told the cell, and the opening goes into a log that all players of the world
// share. The first chest that fails ends the series, and the closing message is sent in every
// case.
constexpr size_t LOG_LINES = 30;

struct Opening {
    std::string name;
    int chest = 0, cell = 0;
    DATA_FIELDS(name, chest, cell)
};
struct Openings {
    static constexpr const char *KEPT_AS = "chest openings";
    std::vector<Opening> latest;  // oldest first
    DATA_FIELDS(latest)
};

std::vector<Opening> &latestOpenings(const Player &player) {
    return player.map->world.shared<Openings>().latest;
}

// False when it can't be opened; the player has been told why.
bool openOne(Player &player, const data::Chest &chest) {
    // The prize is drawn before the trade, because the room has to be checked for this very one.
    // If the trade fails, the draw is dropped.
    const size_t drawn = drawByWeight(player, chest.prizes);
    const data::Prize &prize = chest.prizes[drawn].prize;
    const int cell = int(drawn) + 1;
    const std::vector<Item> key = player.bag.portions(chest.key, 1);
    std::vector<Item> given = player.bag.portions(chest.chest, 1);
    given.insert(given.end(), key.begin(), key.end());
    // Room is checked before paying, so a full bag costs no ingots. They are asked for only when
    // the bag holds no key.
    const auto turn = [&] {
        if (!hasRoomFor(player, {prize}) || (key.empty() && !player.pay(INGOTS, chest.price))) return false;
        giveSilently(player, prize);
        return true;
    };
    if (!player.bag.trade(given, turn)) return false;
    player.sendScript(s2c_open_box, chest.id, cell);

    std::vector<Opening> &latest = latestOpenings(player);
    // The oldest line makes way before the new one is added, so the log never grows beyond 30.
    if (latest.size() >= LOG_LINES) latest.erase(latest.begin());
    latest.push_back({player.name, chest.id, cell});
    return true;
}

void open(Player &player, int type, int wanted, const std::string &) {
    const data::Chest *chest = data::propBaoXiang.find(type);
    // An unknown type counts as 0 chests, which also keeps the null pointer from being used below.
    // Asking for 10 with 3 in the bag opens 3.
    int left = chest ? std::min(wanted, player.bag.count(chest->chest)) : 0;
    if (left < 1) player.alert("宝箱不足");
    while (left > 0 && openOne(player, *chest)) --left;
    player.sendScript(s2c_open_boxes_end);
}

void tellOpenings(Player &player, int, int, const std::string &) {
    std::string text;
    for (const Opening &one : latestOpenings(player)) appendTo(text, ",", joined("|", one.name, one.chest, one.cell));
    player.sendScript(s2c_get_server_box_info, 0, 0, text);
}

const ScriptAnswers scripts{{c2s_open_box, open}, {c2s_get_server_box_info, tellOpenings}};

}  // namespace
}  // namespace localserver
