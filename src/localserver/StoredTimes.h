// Times that are kept with a character or the world. They may stem from a clock that was wrong for a while. So nobody
// waits longer than he ever has to, nothing that has happened lies ahead, and no date that passes throws anything away.
//
//     if (secondsUntil(player, free.nextDraw, DRAW_PAUSE) > 0) return false;
//     Sheet &sheet = recordOfPresent<Sheet>(player, [today](const Sheet &one) { return one.date == today; });
#pragma once

#include <cstdint>
#include <string>
#include <utility>

#include "localserver/Kept.h"

namespace localserver {

// `moment` was set at most `longest` seconds before it: one that is further ahead is over.
int64_t secondsUntil(const Player &player, int64_t moment, int64_t longest);
int64_t secondsSince(const Player &player, int64_t moment);  // at least 0

// The new end of what is had for some time: what is left of it is never lost.
int64_t prolonged(const Player &player, int64_t end, int64_t seconds);

template <class Record>
struct Earlier : Record {
    static inline const std::string KEY = "earlier " + std::string(Record::KEY);
};

// A record of one day or month. When another begins, the last one stays beside it, and is back when its time is. The
// caller dates a fresh one.
template <class Record, class Test>
Record &recordOfPresent(const Player &player, Test isPresent) {
    Record &record = kept<Record>(player);
    if (!isPresent(record)) std::swap(record, static_cast<Record &>(kept<Earlier<Record>>(player)));
    if (!isPresent(record)) record = {};
    return record;
}

}  // namespace localserver
