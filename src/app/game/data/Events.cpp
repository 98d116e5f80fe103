/*
 * Builds claim commands, looks up reward ladders and does the date arithmetic for events.
 */
#include "app/game/data/Events.h"

#include <stdexcept>

namespace data {

std::string EventLadder::commandOf(int index) const {
    return size() > 1 ? command + std::to_string(numberOf(index)) : command;
}

const EventLadder &eventLadder(std::string_view id) {
    const EventLadder *ladder = eventLadders.find(id);
    if (!ladder) throw std::logic_error("no event ladder " + std::string(id));
    return *ladder;
}

bool EventDates::holds(int month, int day) const {
    const int date = month * 100 + day;
    // With first 1225 and last 105 the range wraps: 1231 and 103 are inside, 601 is not.
    return first <= last ? date >= first && date <= last : date >= first || date <= last;
}

int64_t daysBegunSince(int64_t moment, int64_t now) {
    constexpr int64_t DAY = 86'400, LATEST = 1'000'000'000'000;
    const int64_t passed = now - std::clamp<int64_t>(moment, 0, LATEST);
    // Rounds up: 1 and 86400 seconds give 1, 86401 give 2.
    return passed > 0 ? (passed + DAY - 1) / DAY : passed / DAY;
}

}  // namespace data
