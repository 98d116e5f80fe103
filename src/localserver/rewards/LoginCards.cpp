// The card lottery: each day brings a card for every day of login in a row.
#include "localserver/Days.h"
#include "localserver/Kept.h"
#include "localserver/Rewards.h"
#include "localserver/rewards/Attendance.h"
#include "localserver/world/World.h"
#include "native/net/Protocol.h"

namespace localserver {
namespace {

constexpr int CARDS = 10, JACKPOT_ODDS = 500;
constexpr int RECORD_TAG = 900900;  // among the texts of cNotifyListTalkContent
constexpr const char *DRAWN = "cards drawn";
enum Ending : int { GOES_ON = 0, DRAW_ENDED = 2 };

constexpr int JACKPOTS[]{20123, 20124, 20125, 109000, 99000, 49000, 69000, 59000};

Reward anyPrize(const Player &player) {
    static const Rewards USUAL{{"金币", 50'000}, {"绑定元宝", 20}, {"二品玄晶"}, {"进阶石", 2}, {"祝福油"}};
    World &world = player.map->world;
    return world.random.between(1, JACKPOT_ODDS) == 1 ? Reward(world.anyOf(JACKPOTS)) : world.anyOf(USUAL);
}

int cardsOfToday(const Player &player) {
    return std::min(kept<Attendance>(player).streak, CARDS);
}

// As many cards left as days tell the client that a new cycle begins.
void tell(Player &player, int prize = 0, Ending ending = GOES_ON) {
    const int days = cardsOfToday(player), left = days - countToday(player, DRAWN);
    const std::string record = "{day=" + std::to_string(days) + ",timeLeft=" + std::to_string(left) +
                               ",item=" + std::to_string(prize) + ",autoOpen=" + std::to_string(ending) + "}";
    player.send(NetProtocol::cNotifyListTalkContent, record, RECORD_TAG);
}

void draw(Player &player, uint32_t, const std::string &) {
    if (countToday(player, DRAWN) >= cardsOfToday(player)) {
        player.alert("今日的翻牌次数已用完");
        return tell(player, 0, DRAW_ENDED);
    }
    const Reward prize = anyPrize(player);
    if (!give(player, {prize})) return tell(player, 0, DRAW_ENDED);
    addToday(player, DRAWN);
    tell(player, prize.typeId, DRAW_ENDED);
}

// Answer: int count; as many times int type, int number.
void listJackpots(Player &player, Packet &) {
    Packet list = Packet::make(NetProtocol::cNotifyCardDefList, int(std::size(JACKPOTS)));
    for (int type : JACKPOTS) list.write_int(type).write_int(1);
    player.send(list);
}

const Answers rows{{NetProtocol::cReqCardListDef, listJackpots}};
const WordAnswers words{
    {NetProtocol::cReqGiftHandle, "getContinueLoginInfo",
     [](Player &player, uint32_t, const std::string &) { tell(player); }},
    {NetProtocol::cReqGiftHandle, "onContinueLoginLottery", draw},
};

}  // namespace
}  // namespace localserver
