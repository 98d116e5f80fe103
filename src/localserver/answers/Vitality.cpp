// Activity points: the day's deeds bring them, each stage pays once, and at midnight all begins anew.

#include "app/game/data/VitalityData.h"
#include "localserver/Days.h"
#include "localserver/Deeds.h"
#include "localserver/events/EventBosses.h"
#include "localserver/instances/Challenges.h"
#include "native/net/Protocol.h"

namespace localserver {
namespace {

using namespace scriptmsg;
using VitalityData::rewardStage, VitalityData::taskList, VitalityData::Task;

// A deed without a subject counts whatever it was done to.
constexpr struct {
    // The task is matched with the names in taskList, the other fields with the deed. Several rows
    // may feed one task, as three of them do for the world bosses.
    std::string_view task, deed, subject = {};
    bool (*isSubject)(std::string_view) = nullptr;  // in place of the one
} SOURCES[]{
    {"BOSS挑战", deed::ENTERED_CHALLENGE, "BOSS挑战"},
    {"降妖伏魔", deed::WON_CHALLENGE, "降妖伏魔"},
    {"试炼之塔", deed::ENTERED_CHALLENGE, "试炼之塔"},
    {"神威灭魔", deed::WON_CHALLENGE, "神威灭魔"},
    {"烤火", deed::ENTERED_CHALLENGE, "篝火"},
    {"百花仙子", "finished side task", "采集灵花"},
    {"镖车护送", deed::WON_CHALLENGE, "押镖"},
    {"祈宝阁", "dice roll"},
    {"升级坐骑", "raised mount"},
    {"进入冰火岛", deed::ENTERED_CHALLENGE, "冰火岛"},
    {"世界BOSS", deed::ENTERED_CHALLENGE, "世界BOSS"},
    {"世界BOSS", deed::ENTERED_CHALLENGE, "野外BOSS"},
    {"世界BOSS", deed::KILLED, {}, comesAtItsHour},
    {"获得PK宝箱", deed::KILLED, "守宝妖王"},
    {"杀死一千只怪", deed::KILLED},
};

// The words before the number keep a task and a stage of the same id from sharing one count of the
// day.
std::string keyOf(const Task &task) {
    return "vitality task " + std::to_string(task.id);
}

std::string keyOf(const VitalityData::Stage &stage) {
    return "vitality stage " + std::to_string(stage.id);
}

// No total is stored. It is added up from the counts of the tasks each time, so points and counts
// can't drift apart.
int pointsOf(const Player &player) {
    int points = 0;
    for (const Task &task : taskList) points += int(task.pointsFor(countToday(player, keyOf(task))));
    return points;
}

// The claim is asked first, because the points still reach the stage after its prize was taken and
// it would look claimable again.
VitalityData::State stateOf(const Player &player, const VitalityData::Stage &stage) {
    if (countToday(player, keyOf(stage)) > 0) return VitalityData::CLAIMED;
    return pointsOf(player) >= stage.points ? VitalityData::CLAIMABLE : VitalityData::NOT_REACHED;
}

// The client gets the states of all stages packed into a single number, each added under its
// stage's id.
int statesOf(const Player &player) {
    VitalityData::StageStates states;
    for (const VitalityData::Stage &stage : rewardStage) states.add(stage.id, stateOf(player, stage));
    return states.number;
}

void tellStates(Player &player) {
    player.sendScript(s2c_getVitST, statesOf(player));
}

// The states follow by themselves, because only they set the red dot right.
void tellAll(Player &player) {
    std::string counts;
    for (const Task &task : taskList) appendTo(counts, "_", std::to_string(countToday(player, keyOf(task))));
    player.sendScript(s2c_getVitalityInfo, pointsOf(player), statesOf(player), counts);
    tellStates(player);
}

void advance(Player &player, const Task &task, int64_t amount) {
    // Only what the task still takes is counted: with a limit of 10 and 8 done, an amount of 5
    // adds 2. The smaller value is found in 64 bits, before the cast to int.
    const int64_t more = std::min<int64_t>(amount, task.maxTimes - countToday(player, keyOf(task)));
    if (more <= 0) return;
    const int times = addToday(player, keyOf(task), int(more));
    // Points and states are read after the count was raised, so the message shows what the deed
    // has changed.
    player.sendScript(s2c_addVitality, pointsOf(player), times, joined("_", task.id, statesOf(player)));
}

void hear(Player &player, const Deed &deed) {
    // The search goes on after a match, because one deed can serve several rows. Killing 守宝妖王
    // advances its own task and also the one that counts every kill.
    for (const auto &source : SOURCES) {
        if (source.deed != deed.name || (!source.subject.empty() && source.subject != deed.subject)) continue;
        if (source.isSubject && !source.isSubject(deed.subject)) continue;
        for (const Task &task : taskList)
            if (task.name == source.task) advance(player, task, deed.amount);
    }
}

void claim(Player &player, int id, int, Text) {
    const VitalityData::Stage *stage = rewardStage.find(id);
    if (!stage) return player.alert("没有这项奖励");
    if (stateOf(player, *stage) == VitalityData::CLAIMED) return player.alert("该奖励已成功领取");
    if (stateOf(player, *stage) == VitalityData::NOT_REACHED) return player.alert("当前活跃度不足");
    // The stage is marked only after the gift succeeded, so a player whose gift was refused can
    // claim it again the same day.
    if (!give(player, rewardsOf(stage->item))) return;
    setToday(player, keyOf(*stage), 1);
    player.sendScript(s2c_getVitReward, id);
    tellStates(player);
}

// Collects the prizes of stages that were reached but not claimed. Unlike claim, it gives nothing
// itself: it marks the stages and leaves the handing over to its caller.
Rewards takeUnclaimed(Player &player) {
    Rewards unclaimed;
    for (const VitalityData::Stage &stage : rewardStage) {
        if (stateOf(player, stage) != VitalityData::CLAIMABLE) continue;
        // The mark keeps a second call, or a later claim on the same day, from paying the stage
        // twice.
        setToday(player, keyOf(stage), 1);
        std::ranges::copy(rewardsOf(stage.item), std::back_inserter(unclaimed));
    }
    return unclaimed;
}

const ScriptAnswers scripts{
    {c2s_getVitalityInfo, [](Player &player, int, int, Text) { tellAll(player); }},
    {c2s_getVitST, [](Player &player, int, int, Text) { tellStates(player); }},
    {c2s_getVitReward, claim},
};
// All deeds come to the one function, which sorts them by the table itself.
const DeedRows deeds{{deed::ANY, hear}};
const NewDays days{{tellAll}};
const Leftovers leftovers{{takeUnclaimed}};

}  // namespace
}  // namespace localserver
