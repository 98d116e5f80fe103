// The limited sale: a few offers at a time, each sold only so often on the whole server. They change at noon.
#pragma once

#include "app/game/data/DataTable.h"

namespace localserver {

struct SaleOffer {
    data::ItemName item;
    int count = 1, limit = 1;
    int money = 0, formerPrice = 0, price = 0;  // gold or ingots
    bool bound = false;
    DATA_FIELDS(item, count, limit, money, formerPrice, price, bound)
};
inline const data::DataTable<SaleOffer> saleOffers{"server/limitedSale"};

}  // namespace localserver
