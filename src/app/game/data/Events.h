// The operator's events: what they give, and when they run. Windows show these tables, and the local server pays by
// them.
#pragma once

#include "app/game/data/DataTable.h"
#include "app/game/data/Prizes.h"

namespace data {

struct EventTier {
    std::string caption;
    int need = 0;  // ingots, a level, a day: whatever its ladder counts
    std::vector<NamedPrize> rewards;
    DATA_FIELDS(caption, need, rewards)
};

// The rows of one list of rewards.
struct EventLadder {
    std::string id;
    std::string command;  // claims a tier; with several tiers its number follows
    bool byNeed = false;  // that number is the tier's need, not its place
    std::vector<EventTier> tiers;
    DATA_FIELDS(id, command, byNeed, tiers)

    int size() const { return int(tiers.size()); }
    int numberOf(int index) const { return byNeed ? tiers[size_t(index)].need : index + 1; }
    std::string commandOf(int index) const;
};
inline const DataTable<EventLadder> eventLadders{"eventLadders"};
const EventLadder &eventLadder(std::string_view id);  // throws for an unknown one

// Days of the year, as month * 100 + day, both included. They may reach over New Year.
struct EventDates {
    std::string id;
    int first = 0, last = 0;
    DATA_FIELDS(id, first, last)

    bool holds(int month, int day) const;
};
inline const DataTable<EventDates> eventDates{"eventDates"};

// A new server's events, by its day; the opening day is 0.
constexpr int OPENING_DAYS = 7;     // of the sprint, the weapon and the ranking
constexpr int GUILD_GIFT_DAYS = 3;  // of the gift for joining a guild
constexpr int DRAGON_DAY = 1, DRAGON_HOUR = 13;
constexpr const char *DRAGON_MAP = "v103";
constexpr int DRAGON_X = 76, DRAGON_Y = 124;
constexpr int MERGE_EVENT_DAYS = 3;  // after two servers became one

// 1 during the first 24 hours after the moment.
int64_t daysBegunSince(int64_t moment, int64_t now);

}  // namespace data
