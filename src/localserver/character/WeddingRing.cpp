// The worn wedding ring rises by a level.

#include "app/game/data/WeddingRings.h"
#include "localserver/Days.h"
#include "localserver/Growth.h"
#include "localserver/StoredTimes.h"
#include "localserver/social/WeddingDays.h"
#include "native/net/Protocol.h"
#include "native/shared/SharedValues.h"

namespace localserver {
namespace {

// Raises the worn wedding ring to its next level on the client's request, either for ingots or
// because the marriage has lasted long enough. Every refusal comes before the bag is touched.
constexpr int FOR_INGOTS = 1;  // otherwise by the days of the marriage

// Whole days, rounded down: 36 hours count as 1. Without a spouse note it is 0, whatever wedding
// time is still stored.
int64_t daysMarried(const Player &player) {
    if (player.me.note(SPOUSE_NOTE).empty()) return 0;
    return secondsSince(player, player.me.number(WEDDING_TIME_NOTE)) / Calendar::SECONDS_A_DAY;
}

void raiseRing(Player &player, int mode, int, const std::string &) {
    const Item *worn = player.bag.at(resmng::ITEM_FASHION_WEDDING_RING_POSITION);
    std::optional<data::WeddingRing> ring = worn ? data::WeddingRing::of(worn->type) : std::nullopt;
    if (!ring) return player.alert("在你身上找不到戒指");
    if (ring->isHighest()) return player.alert("婚戒已达到最高级别");
    // A copy, so that the raised ring differs from the worn one in its type alone.
    Item raised = *worn;
    // Any mode but 1 goes by the days and costs nothing.
    if (mode == FOR_INGOTS) {
        if (!player.pay(INGOTS, weddingPrice(player, ring->ingotsToRise()))) return;
    } else if (daysMarried(player) < ring->daysToRise()) {
        return player.alert("尚未达到升阶所需的结婚等级");
    }
    // The levels must have consecutive item types; the check for the highest one above keeps this
    // from running past the last.
    ++raised.type;
    player.bag.put(raised, Bag::GAIN);
    player.sendScript(scriptmsg::s2c_marry_upgrade);
}

const ScriptAnswers scripts{{scriptmsg::c2s_marry_upgrade, raiseRing}};

}  // namespace
}  // namespace localserver
