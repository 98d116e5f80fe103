/*
 * Finds a day's gift for a job; women get the men's list where theirs is empty.
 */
#include "app/game/data/LoginCalendars.h"

#include "native/shared/SharedValues.h"

namespace data {

const std::vector<Prize> &totalLoginRewards(int day, int job, int gender) {
    // Static, so that the returned reference outlives the call.
    static const std::vector<Prize> NONE;
    for (const LoginGift &gift : propTotalLogin)
        if (gift.day == day && gift.job == job)
            return gender == resmng::SEX_FEMALE && !gift.female.empty() ? gift.female : gift.male;
    return NONE;
}

}  // namespace data
