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

// The week, month and year card.
struct MemberCard {
    int id = 0;
    std::string name;
    int days = 0, price = 0;         // ingots
    std::vector<std::string> lines;  // what it brings each day, in words; and for the server:
    std::vector<NamedPrize> gift;
    int attack = 0;     // for an hour
    int clearings = 0;  // of a red name
    DATA_FIELDS(id, name, days, price, lines, gift, attack, clearings)
};
inline const DataTable<MemberCard> memberCards{"memberCards"};

// What a top-up costs and brings in a store with prices of its own; the edition names its tier.
struct StorePrice {
    int amount = 0;  // of the window's nine
    int yuan = 0, ingots = 0;
    DATA_FIELDS(amount, yuan, ingots)
};
struct PriceTier {
    std::string id;
    std::vector<StorePrice> prices;
    DATA_FIELDS(id, prices)
};
inline const DataTable<PriceTier> priceTiers{"priceTiers"};

// For the first top-up of a day.
inline const DataTable<NamedPrize> dailyTopUpGift{"dailyTopUpGift"};

// The weapon that a job gets with the gift for its first top-up.
struct FirstTopUpWeapon {
    int id = 0;  // the job
    ItemId weapon;
    std::string folder, frames;  // of its animation
    DATA_FIELDS(id, weapon, folder, frames)
};
inline const DataTable<FirstTopUpWeapon> firstTopUpWeapons{"firstTopUpWeapons"};

}  // namespace data
