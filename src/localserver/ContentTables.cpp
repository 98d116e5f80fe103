/*
 * Collects the tables that the server's features declare in their own headers into one list of
 * their common base, so that a caller can go through them without knowing their rows.
 */
#include "localserver/ContentTables.h"

#include "localserver/Content.h"
#include "localserver/LimitedSale.h"
#include "localserver/Mall.h"
#include "localserver/PlainReplies.h"
#include "localserver/SideTasks.h"
#include "localserver/events/EventContent.h"
#include "localserver/instances/Instance.h"
#include "localserver/instances/Stages.h"

namespace localserver {

const std::vector<const data::AnyTable *> &contentTables() {
    // Holds pointers only; the tables themselves live elsewhere.
    static const std::vector<const data::AnyTable *> TABLES{
        &discountTabs, &gameParameters, &instances, &inviteCodes, &mallGoods, &maps,   &monsters,  &quests, &roles,
        &saleOffers,   &sayings,        &shops,     &sideTasks,   &skills,    &stages, &strollers, &talks,  &ways,
    };
    return TABLES;
}

}  // namespace localserver
