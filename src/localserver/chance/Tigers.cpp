// Beat the tiger: top-ups earn hits, each tiger hides a prize, and an empty board wins a great one.

#include "app/game/data/Lotteries.h"
#include "localserver/Days.h"
#include "localserver/Deeds.h"
#include "localserver/Kept.h"
#include "localserver/Rewards.h"
#include "localserver/StoredTimes.h"
#include "localserver/Wording.h"
#include "localserver/chance/Winnings.h"
#include "native/net/Protocol.h"

namespace localserver {
namespace {

using namespace scriptmsg;

// The client gets all three fields as "prize&count&white", so it knows a white tiger while it
// still lives.
struct Tiger {
    int prize = 0, count = 0;  // 0: alive
    bool white = false;
    DATA_FIELDS(prize, count, white)

    std::string text() const { return joined("&", prize, count, int(white)); }
};
struct Hunt {
    static constexpr const char *KEY = "tigers";
    int date = 0, score = 0, hits = 0;
    std::array<Tiger, data::TIGER_NUM_MAX> tigers{};
    DATA_FIELDS(date, score, hits, tigers)
};

// A record holds if it is undated or dated today. Stamping the date ties an undated one to this
// day, so score, hits and board last no longer than that.
Hunt &huntOf(const Player &player) {
    const int today = calendarOf(player).today();
    Hunt &hunt = recordOfPresent<Hunt>(player, [today](const Hunt &one) { return !one.date || one.date == today; });
    hunt.date = today;
    return hunt;
}

void tellBoard(Player &player) {
    const Hunt &hunt = huntOf(player);
    std::string cells;
    for (size_t i = 0; i < hunt.tigers.size(); ++i) appendTo(cells, ",", joined("=", i + 1, hunt.tigers[i].text()));
    player.sendScript(s2c_tiger_info, hunt.score, hunt.hits, cells);
}

// The price is paid before anything changes. Dead tigers come back too, since prize and count fall
// to 0, while hits and score stay.
void refresh(Player &player, int, int, const std::string &) {
    if (!player.pay(INGOTS, data::TIGER_REFRESH_VCOIN)) return;
    for (Tiger &tiger : huntOf(player).tigers) tiger = {.white = roll(player, 1, 100) <= data::TIGER_RARE_RATE};
    tellBoard(player);
}

void hit(Player &player, int cell, int, const std::string &) {
    Hunt &hunt = huntOf(player);
    // Cells count from 1. The range is tested first, so the lookup beside it can't leave the
    // array.
    if (cell < 1 || cell > data::TIGER_NUM_MAX || hunt.tigers[size_t(cell - 1)].prize)
        return player.alert("这里没有老虎");
    if (hunt.hits < 1) return player.alert("打虎次数不足，充值可获得次数");

    Tiger &tiger = hunt.tigers[size_t(cell - 1)];
    const std::vector<data::WeightedPrize> &usual = data::propNormalTigerItem.rows();
    const data::Prize &hidden = usual[drawByWeight(player, usual)].prize;
    const int count = hidden.count * (tiger.white ? 2 : 1);
    const size_t great = drawByWeight(player, data::propAllKillTigerItem.rows());
    // Counted before this tiger is marked dead, so a single living one must be the one being hit.
    const bool last = std::count_if(hunt.tigers.begin(), hunt.tigers.end(), [](auto &one) { return !one.prize; }) == 1;
    const data::Prize &greatPrize = data::propAllKillTigerItem.rows()[great].prize;
    const Reward won(hidden.item.value, count);
    // Room is asked for both prizes at once, as the great one is handed over only after the hit
    // has been spent.
    if (!hasRoomFor(player, last ? Rewards{won, greatPrize} : Rewards{won})) return;
    give(player, {won});

    --hunt.hits;
    tiger.prize = hidden.item;
    tiger.count = count;
    player.sendScript(s2c_tiger_kill, cell, hunt.hits, tiger.text());
    if (!last) return;
    giveSilently(player, greatPrize);
    // Rows are numbered from 1 for the client, while the draw counts from 0.
    player.sendScript(s2c_tiger_allkill, int(great) + 1, greatPrize.item);
}

void countTopUp(Player &player, const Deed &deed) {
    Hunt &hunt = huntOf(player);
    // The remainder carries over to the next top-up. If a hit needs 100, a score of 30 and a
    // top-up of 250 make 280: two hits, and 80 stays.
    const int64_t score = hunt.score + deed.amount;
    hunt.hits += int(score / data::TIGER_TIME_NEED);
    hunt.score = int(score % data::TIGER_TIME_NEED);
    player.sendScript(s2c_tiger_scoreadd, hunt.score, hunt.hits);
}

const ScriptAnswers scripts{
    {c2s_tiger_info, [](Player &player, int, int, const std::string &) { tellBoard(player); }},
    {c2s_tiger_kill, hit},
    {c2s_tiger_refresh, refresh},
};
const DeedRows deeds{{deed::TOPPED_UP, countTopUp}};
const Greetings greetings{{tellBoard}};
// The board is told again at the turn of the day, because huntOf then no longer accepts
// yesterday's record.
const NewDays days{{tellBoard}};

}  // namespace
}  // namespace localserver
