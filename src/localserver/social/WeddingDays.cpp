/*
 * Lowers wedding prices in season and tells players of it; both ask isInSeason with the same key.
 */
#include "localserver/social/WeddingDays.h"

#include "localserver/events/News.h"
#include "localserver/events/Seasons.h"
#include "native/net/AlertCodes.h"

namespace localserver {

namespace {

constexpr std::string_view DATES = "weddings";
constexpr int TENTHS = 8;  // of the usual price

// "1 while it runs,line,line,price factor"
News state(Player &player) {
    if (!isInSeason(player, DATES)) return "0,,,1";
    // The words name the discount, too, and must change along with TENTHS.
    return "1,5月19日~5月21日 良辰吉日,婚礼与婚戒升阶一律八折,0." + std::to_string(TENTHS);
}

const Bulletins bulletins{{DATES, state, asAlert<AlertDataCode::MARRIAGE_EVENT>}};

}  // namespace

int weddingPrice(const Player &player, int usual) {
    // Divides first, so units are lost: 1005 gives 800.
    return isInSeason(player, DATES) ? usual / 10 * TENTHS : usual;
}

}  // namespace localserver
