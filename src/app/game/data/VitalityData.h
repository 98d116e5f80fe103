// Activity points: the day's tasks that bring them, and the five stages that reward them.
#pragma once

#include "app/game/data/Prizes.h"

namespace VitalityData {

constexpr int maxVit = 180;  // fills the bar

struct Task {
    int id = 0;
    std::string name;
    int limitId = 0;  // of data::system_openlimit
    int maxTimes = 1, maxVit = 0;
    int activity = 0;  // of data::propActivity: opens with it, whatever the limit says
    DATA_FIELDS(id, name, limitId, maxTimes, maxVit, activity)

    int64_t pointsFor(int times) const { return int64_t(times) * maxVit / maxTimes; }
};
inline const data::DataTable<Task> taskList{"vitalityTasks"};

struct Stage {
    int id = 0;
    int points = 0;
    std::vector<data::Prize> item;
    DATA_FIELDS(id, points, item)
};
inline const data::DataTable<Stage> rewardStage{"vitalityStages"};

enum State : int { NOT_REACHED, CLAIMABLE, CLAIMED };

// The states of all stages in one number, as it is sent: digits to the base of 4, the first stage in the lowest.
struct StageStates {
    int number = 0;

    constexpr int of(int stage) const { return number >> shiftOf(stage) & 3; }
    constexpr void add(int stage, State state) { number |= state << shiftOf(stage); }

private:
    static constexpr int shiftOf(int stage) { return 2 * (stage - 1); }
};

}  // namespace VitalityData
