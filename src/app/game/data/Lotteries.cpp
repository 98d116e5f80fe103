/*
 * Turns positions, cells, servers and dates into places and table rows for the games of chance.
 */
#include "app/game/data/Lotteries.h"

namespace data {

BoardPlace parseQbgPos(int position) {
    if (position <= 0) return {};
    // Position 26 is floor 0, cell 26; position 27 is floor 1, cell 1.
    return {(position - 1) / QBG_LAYER_LEN, (position - 1) % QBG_LAYER_LEN + 1};
}

const Prize *dialPrize(int chest, int cell) {
    const Chest *row = propBaoXiang.find(chest);
    return row && cell >= 1 && size_t(cell) <= row->prizes.size() ? &row->prizes[size_t(cell - 1)].prize : nullptr;
}

const PointsMall &pointsMallOf(const std::string &server) {
    for (const PointsMall &mall : pointsMalls)
        if (std::find(mall.servers.begin(), mall.servers.end(), server) != mall.servers.end()) return mall;
    // No mall lists this server, so the last one serves it; the table must not be empty.
    return pointsMalls.rows().back();
}

bool isTigerOpen(int yyyymmdd) {
    return std::any_of(propTiger.begin(), propTiger.end(), [yyyymmdd](const TigerSeason &season) {
        return yyyymmdd >= season.TIGER_OPEN_TIME && yyyymmdd <= season.TIGER_CLOSE_TIME;
    });
}

}  // namespace data
