// The island of ice and fire: so many crystals may be gathered there a day.

#include "localserver/Days.h"
#include "localserver/Deeds.h"
#include "localserver/Townsfolk.h"
#include "localserver/events/Activities.h"
#include "localserver/events/ActivityRecord.h"
#include "localserver/instances/Challenges.h"
#include "native/net/Protocol.h"

namespace localserver {
namespace {

// Runs the island where a character gathers a limited number of crystals a day. The envoy's talk
// leads to enterIsland, and each gathering deed then reaches the instance through countGathering.
// The count belongs to the day and not to the visit, so leaving and returning does not renew it.
// The last gathering pays the prizes and ends the visit.
constexpr int GATHERINGS_A_DAY = 10, PAGE = 137;
constexpr const char *GATHERINGS = "island gatherings", *ENVOY = "冰火岛使者";

int gatheringsLeft(const Player &player) {
    // Held at 0, so that a count beyond the limit, say 11 of 10, does not show as -1.
    return std::max(GATHERINGS_A_DAY - countToday(player, GATHERINGS), 0);
}

std::string gatheringsText(Player &player) {
    return std::to_string(gatheringsLeft(player));
}

class Island : public Instance {
public:
    explicit Island(Player &player) : Instance(player, "island") {}

    // Several crystals may be gathered at once.
    void gathered() {
        // Gatherings that finish after the last permitted one are neither counted nor paid a
        // second time.
        if (isWon()) return;
        addToday(player, GATHERINGS);
        tellGatherings();
        if (gatheringsLeft(player)) return;
        player.alert("今天的采集次数已用完");
        giveSurely(player, prizesOf(data::Activity::ISLAND));
        setWon();
        leaveSoon();
    }

private:
    void begin() override {
        showTimeAndExit();
        tellGatherings();
    }
    void tellGatherings() const { player.sendScript(scriptmsg::s2c_binghuodao_times, gatheringsLeft(player)); }
};

void enterIsland(Player &player, const Npc &) {
    const auto isOpen = [&] {
        return admits(player, data::Activity::ISLAND) && hasTriesLeft(player, gatheringsLeft(player));
    };
    if (Instance::mayEnter(player)) Instance::enter<Island>(player, isOpen);
}

void countGathering(Player &player, const Deed &) {
    // The deed may happen elsewhere too; without an island around the player it is ignored.
    if (Island *island = Instance::of<Island>(player)) island->gathered();
}

const NpcAnswers talks{
    {ENVOY, FIRST_PAGE,
     [](Player &player, const Npc &npc) { say(player, npc, numberedPage(PAGE, {gatheringsText(player)})); }},
    {ENVOY, "jrbhd", enterIsland},
};
const DeedRows deeds{{"gathered", countGathering}};
const ActivityFields fields{{activity::GATHERINGS_LEFT, gatheringsText}};

}  // namespace
}  // namespace localserver
