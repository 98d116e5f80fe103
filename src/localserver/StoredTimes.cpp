/*
 * Compares stored moments with the player's calendar and bounds the results.
 */
#include "localserver/StoredTimes.h"

#include <algorithm>

#include "localserver/Days.h"

namespace localserver {

int64_t secondsUntil(const Player &player, int64_t moment, int64_t longest) {
    const int64_t left = moment - calendarOf(player).seconds();
    // With longest 60, a moment 45 seconds ahead gives 45; one 90 ahead or already past gives 0.
    return left > longest ? 0 : std::max<int64_t>(left, 0);
}

int64_t secondsSince(const Player &player, int64_t moment) {
    return std::max<int64_t>(calendarOf(player).seconds() - moment, 0);
}

int64_t prolonged(const Player &player, int64_t end, int64_t seconds) {
    return std::max(calendarOf(player).seconds(), end) + seconds;
}

}  // namespace localserver
