#include "localserver/Mall.h"

#include "localserver/Answers.h"
#include "native/net/AlertCodes.h"

namespace localserver {

namespace {

constexpr const char *DISCOUNT_PERIOD = "mall discount";

void tellDiscount(Player &player) {
    player.data(AlertDataCode::MALL_DISCOUNT,
                (hasMallDiscount(player.me) ? "1," : "0,") + player.me.note(DISCOUNT_PERIOD));
}

const Greetings greetings{{[](Player &player) {
    if (hasMallDiscount(player.me)) tellDiscount(player);
}}};

const Commands commands{
    {"malldiscount", "[PERIOD]", "the mall's discount is on during what this text says; without one it ends",
     [](Player &player, const Words &words) -> std::string {
         setMallDiscount(player, textAt(words, 0));
         return "";
     }},
};

}  // namespace

void setMallDiscount(Player &player, const std::string &period) {
    player.me.setNote(DISCOUNT_PERIOD, period);
    tellDiscount(player);
}

bool hasMallDiscount(const Character &character) {
    return !character.note(DISCOUNT_PERIOD).empty();
}

}  // namespace localserver
