#pragma once

#include "app/game/data/Prizes.h"

namespace data {

// The monthly sign-in: a day of the month.
struct SignInDay {
    int id = 0;
    Prize reward;
    int vip = 0;  // the reward is doubled from this membership level; 0: never
    DATA_FIELDS(id, reward, vip)
};
inline const DataTable<SignInDay> propThirtyLogin{"propThirtyLogin"};

// The n-th day that is made up in a month costs n times the price: the first ones in bound ingots, then in ingots.
constexpr int MAKE_UP_PRICE = 50, BOUND_MAKE_UPS = 5;

// The seven-day login gift: a day for a job. Women's clothes differ.
struct LoginGift {
    int day = 0, job = 0;
    std::vector<Prize> male, female;
    DATA_FIELDS(day, job, male, female)
};
inline const DataTable<LoginGift> propTotalLogin{"propTotalLogin"};

const std::vector<Prize> &totalLoginRewards(int day, int job, int gender);

}  // namespace data
