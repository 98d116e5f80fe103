#include "localserver/instances/Entries.h"

#include <algorithm>

#include "localserver/Days.h"
#include "localserver/Kept.h"
#include "localserver/instances/Instance.h"

namespace localserver {

namespace {

struct Entry {
    std::string fight;
    int seconds = 0;  // that were left when this was written; 0: no limit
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
std::optional<int> secondsPaid(const Player &player, std::string_view fight) {
    if (Instance::of(player)) return std::nullopt;
    const std::vector<Entry> &entries = kept<Entries>(player).all;
    const auto entry = std::ranges::find(entries, fight, &Entry::fight);
    if (entry == entries.end()) return std::nullopt;
    if (!entry->seconds) return 0;
    const int64_t left = std::min<int64_t>(entry->until - calendarOf(player).seconds(), entry->seconds);
    return left > 0 ? std::optional(int(left)) : std::nullopt;
}

bool hasEntry(const Player &player, std::string_view fight) {
    return secondsPaid(player, fight).has_value();
}

void keepEntry(Player &player, std::string_view fight, int seconds) {
    useUpEntry(player, fight);
    kept<Entries>(player).all.push_back(
        {std::string(fight), seconds, seconds ? int(calendarOf(player).seconds()) + seconds : 0});
}

void useUpEntry(Player &player, std::string_view fight) {
    std::erase_if(kept<Entries>(player).all, [fight](const Entry &entry) { return entry.fight == fight; });
}

int triesUsed(const Player &player, std::string_view key, const std::vector<std::string> &fights) {
    return countToday(player, key) -
           int(std::ranges::count_if(fights, [&](const std::string &fight) { return hasEntry(player, fight); }));
}

}  // namespace localserver
