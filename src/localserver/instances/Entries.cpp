#include "localserver/instances/Entries.h"

#include <algorithm>

#include "localserver/Days.h"
#include "localserver/Kept.h"
#include "localserver/instances/Instance.h"

namespace localserver {

namespace {

struct Entry {
    std::string fight;
    int seconds = 0;  // that were left when this was written
    int until = 0;    // seconds of the calendar
    DATA_FIELDS(fight, seconds, until)
};
struct Entries {
    static constexpr const char *KEY = "entries";
    std::vector<Entry> all;
    DATA_FIELDS(all)
};

}  // namespace

// A clock that was wrong makes no fight longer, and ends none for good.
int secondsPaid(const Player &player, std::string_view fight) {
    if (Instance::of(player)) return 0;
    const std::vector<Entry> &entries = kept<Entries>(player).all;
    const auto entry = std::ranges::find(entries, fight, &Entry::fight);
    if (entry == entries.end()) return 0;
    const int64_t left = entry->until - calendarOf(player).seconds();
    return int(std::max<int64_t>(std::min<int64_t>(left, entry->seconds), 0));
}

void setSecondsPaid(Player &player, std::string_view fight, int seconds) {
    std::vector<Entry> &entries = kept<Entries>(player).all;
    std::erase_if(entries, [fight](const Entry &entry) { return entry.fight == fight; });
    if (seconds) entries.push_back({std::string(fight), seconds, int(calendarOf(player).seconds()) + seconds});
}

}  // namespace localserver
