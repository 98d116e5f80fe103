#pragma once

#include "app/game/data/Prizes.h"

namespace data {

// A membership level, 1 to 12.
struct VipLevel {
    int id = 0;
    int need = 0;                                                                   // ingots topped up in all
    int relivetime = 0, baibao = 0, fumo = 0, zhumo = 0, flytime = 0, biaoche = 0;  // extra times a day
    int minute = 0;                                                                 // factor of offline experience
    std::vector<Prize> reward;                                                      // the third is an effect
    DATA_FIELDS(id, need, relivetime, baibao, fumo, zhumo, flytime, biaoche, minute, reward)
};
inline const DataTable<VipLevel> propVip{"propVip"};

}  // namespace data
