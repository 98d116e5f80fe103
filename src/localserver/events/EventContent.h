// The tables of the events that only the server knows.
#pragma once

#include "app/game/data/DataTable.h"
#include "app/game/data/Prizes.h"

namespace localserver {

// Each character may redeem each code once.
struct InviteCodeRow {
    std::string id;
    std::vector<data::NamedPrize> rewards;
    DATA_FIELDS(id, rewards)
};
inline const data::DataTable<InviteCodeRow> inviteCodes{"server/inviteCodes"};

// The kinds of rows are the client's, see DiscountTabs.h.
struct DiscountRow {
    int kind = 1;
    std::string caption;  // of a picture: its file
    int need = 0;         // of what its tab counts; of an exchange: how often a day
    std::vector<data::NamedPrize> rewards, costs;
    DATA_FIELDS(kind, caption, need, rewards, costs)
};

struct DiscountTab {
    std::string caption;
    std::string counts;  // today: "top-up", "spending", "online" seconds, or nothing
    std::string status;  // stands before that number of ingots
    std::array<std::string, 3> rules;
    std::string action;
    int actionCode = 0;
    std::vector<DiscountRow> offers;
    DATA_FIELDS(caption, counts, status, rules, action, actionCode, offers)
};
inline const data::DataTable<DiscountTab> discountTabs{"server/discountTabs"};

}  // namespace localserver
