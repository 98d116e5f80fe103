/*
 * Carries out purchases for shops and keeps the mall's discount and points with the character. The
 * discount is a note that holds its period as text, and it is on while that text isn't empty.
 * Setting it stores the note and tells the client at once, also when it ends. Points grow with
 * every ingot spent, and the player can ask for their sum.
 */
#include "localserver/Mall.h"

#include "localserver/Answers.h"
#include "localserver/Deeds.h"
#include "localserver/Growth.h"
#include "native/net/AlertCodes.h"
#include "native/net/Protocol.h"
#include "native/shared/SharedValues.h"

namespace localserver {

namespace {

constexpr const char *DISCOUNT_PERIOD = "mall discount";

void tellDiscount(Player &player) {
    // Wire form: "1," or "0,", then the period, which is empty when the discount is off.
    player.data(AlertDataCode::MALL_DISCOUNT,
                (hasMallDiscount(player.me) ? "1," : "0,") + player.me.note(DISCOUNT_PERIOD));
}

const Greetings greetings{{[](Player &player) {
    if (hasMallDiscount(player.me)) tellDiscount(player);
}}};

// A point for each ingot that was spent.
constexpr std::string_view POINTS = "mall points";

const DeedRows deeds{
    {deed::SPENT_INGOTS, [](Player &player, const Deed &deed) { player.me.addNumber(POINTS, deed.amount); }},
};

const WordAnswers words{
    {NetProtocol::cReqServerScript, "VcoinPoint", [](Player &player, uint32_t, const std::string &) {
         player.alert("每消费1元宝获得1点积分，当前积分：" + std::to_string(player.me.number(POINTS)));
     }}};

const Commands commands{
    {"malldiscount", "[PERIOD]", "the mall's discount is on during what this text says; without one it ends",
     [](Player &player, const Words &words) -> std::string {
         setMallDiscount(player, textAt(words, 0));
         return "";
     }},
};

}  // namespace

bool sell(Player &player, int typeId, int count, bool bound, Money money, int64_t cost) {
    Item bought = makeItem(typeId, count);
    if (bound) bought.flags |= resmng::ITEM_FLAG_BIND;
    // The order matters: each step runs only if the one before succeeded. Room is tested before
    // the money is taken, so a full bag costs nothing, and the item is handed over only once it is
    // paid.
    return player.bag.hasRoomFor(bought) && player.pay(money, cost) && player.bag.give(bought);
}

void setMallDiscount(Player &player, const std::string &period) {
    player.me.setNote(DISCOUNT_PERIOD, period);
    tellDiscount(player);
}

bool hasMallDiscount(const Character &character) {
    return !character.note(DISCOUNT_PERIOD).empty();
}

}  // namespace localserver
