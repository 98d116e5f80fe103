/*
 * Sells four offers a round to the whole server and counts the purchases of each against its
 * limit. The counts lie in a record that the world shares. Both the list and a purchase reach it
 * through saleOf(), which begins the new round when the first request after the change comes in,
 * so no timer is needed.
 */
#include "localserver/LimitedSale.h"

#include "localserver/Days.h"
#include "localserver/Mall.h"
#include "localserver/Rewards.h"
#include "localserver/Wording.h"
#include "localserver/world/World.h"
#include "native/net/Protocol.h"

namespace localserver {

namespace {

using namespace scriptmsg;

constexpr int ON_SALE = 4;
constexpr int CHANGE = 12 * 3600;  // second of the day

struct Sale {
    static constexpr const char *KEPT_AS = "limited sale";
    int round = 0;  // the calendar's day on which it began
    std::array<int, ON_SALE> sold{};
    DATA_FIELDS(round, sold)

    // An offer's index names its round, too: a window that stayed open over the change can't buy what it doesn't show.
    int indexOf(int place) const { return round * ON_SALE + place; }
    // Rounds walk through the table four rows at a time and start over at its end: with 10 rows,
    // round 7 and place 3 give index 31, which is row 1. The table must not be empty, since its
    // size is the divisor.
    const SaleOffer &offer(int place) const { return saleOffers.rows()[size_t(indexOf(place)) % saleOffers.size()]; }
};

Sale &saleOf(const Player &player) {
    Sale &sale = player.map->world.shared<Sale>();
    // Before noon the round of the day before still runs: on day 20 it is 19 at 11:59 and 20 from
    // 12:00 on.
    const int round = calendarOf(player).today() - (calendarOf(player).secondOfDay() < CHANGE);
    // Only the round is given, so all counts start at zero again.
    if (sale.round != round) sale = {round};
    return sale;
}

// Wire form of an offer: index&item&count&limit&former ingots&ingots&former gold&gold&bound&sold.
void tellOffers(Player &player) {
    const Sale &sale = saleOf(player);
    std::string text;
    for (int place = 0; place < ON_SALE; ++place) {
        const SaleOffer &offer = sale.offer(place);
        // Each price has a column for ingots and one for gold; the column of the other money gets
        // 0.
        auto in = [&offer](Money money, int price) { return offer.money == money ? price : 0; };
        appendTo(text, ",",
                 joined("&", sale.indexOf(place), offer.item, offer.count, offer.limit, in(INGOTS, offer.formerPrice),
                        in(INGOTS, offer.price), in(GOLD, offer.formerPrice), in(GOLD, offer.price), int(offer.bound),
                        sale.sold[size_t(place)]));
    }
    player.sendScript(s2c_limitbuy_info, 0, 0, text);
}

void buy(Player &player, int index, int, const std::string &) {
    Sale &sale = saleOf(player);
    // An index from another round gets the present list instead, so that the window shows what can
    // be bought now.
    if (index < sale.indexOf(0) || index >= sale.indexOf(ON_SALE)) {
        player.alert("本轮抢购已结束");
        return tellOffers(player);
    }
    const int place = index - sale.indexOf(0);
    const SaleOffer &offer = sale.offer(place);
    int &sold = sale.sold[size_t(place)];
    if (sold >= offer.limit) {
        player.alert("该礼包已售完，无法购买");
    } else if (sell(player, Reward(offer.item).typeId, offer.count, offer.bound, Money(offer.money), offer.price)) {
        // Counted only after the sale went through: a buyer without money or room uses up nothing
        // of the limit.
        ++sold;
    }
    // Also sent after a refusal, then with the count unchanged.
    player.sendScript(s2c_limitbuy_buy, index, sold);
}

const ScriptAnswers scripts{
    {c2s_limitbuy_info, [](Player &player, int, int, const std::string &) { tellOffers(player); }},
    {c2s_limitbuy_buy, buy},
};
const Greetings greetings{{[](Player &player) { player.sendScript(s2c_limitbuy_opentime, 1); }}};

}  // namespace

}  // namespace localserver
