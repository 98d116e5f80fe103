/*
 * Credits bought ingots and keeps the running total from which the VIP level is worked out anew
 * whenever somebody asks. topUp refuses first, then changes the total and the purse, then tells
 * the client, and reports the deed last. A greeting sends the same two figures.
 */
#include "localserver/TopUp.h"

#include "localserver/Deeds.h"
#include "native/net/AlertCodes.h"

namespace localserver {

namespace {

constexpr int MOST_AT_ONCE = 10'000'000;  // ingots

void tellTotal(Player &player) {
    player.data(AlertDataCode::TOPPED_UP, std::to_string(player.me.toppedUp));
    player.data(AlertDataCode::VIP_LEVEL, std::to_string(vipLevel(player.me)));
}

const Greetings greetings{{tellTotal}};

const Commands commands{
    {"topup", "[INGOTS]", "as if they had been paid for",
     [](Player &player, const Words &words) -> std::string {
         topUp(player, numberAt(words, 0, 1000));
         return "";
     }},
};

}  // namespace

void topUp(Player &player, int ingots) {
    if (ingots < 1 || ingots > MOST_AT_ONCE) return player.alert("充值金额有误");
    if (!player.hasRoomFor(INGOTS, ingots)) return;
    // Added in 64 bits and capped, so that a total near INT32_MAX stays there and doesn't turn
    // negative.
    player.me.toppedUp = int(std::min<int64_t>(int64_t(player.me.toppedUp) + ingots, INT32_MAX));
    player.earn(INGOTS, ingots);
    tellTotal(player);
    did(player, deed::TOPPED_UP, ingots);
}

int vipLevel(const Character &character) {
    return vipOf(character).id;
}

// The last row whose need is met wins, so the table has to rise. NO_MEMBER is static because a
// reference to it may be returned.
const data::VipLevel &vipOf(const Character &character) {
    static const data::VipLevel NO_MEMBER;
    const data::VipLevel *reached = &NO_MEMBER;
    for (const data::VipLevel &level : data::propVip)
        if (character.toppedUp >= level.need) reached = &level;
    return *reached;
}

}  // namespace localserver
