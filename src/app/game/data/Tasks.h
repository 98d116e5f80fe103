#pragma once

#include "app/game/data/DataTable.h"

namespace data {

// The two goals of a stage for one player.
struct StageTask {
    int id = 0;
    std::string title;
    std::string goal1;
    int count1 = 0;
    std::string goal2;
    int count2 = 0;
    int seconds = 0;
    DATA_FIELDS(id, title, goal1, count1, goal2, count2, seconds)
};
inline const DataTable<StageTask> TASK_LIST_PARAM{"TASK_LIST_PARAM"};

// Kinds of tasks in the order in which lists show them; a task's sort number is its kind's place, from 1.
struct TaskKind {
    std::string name;
    DATA_FIELDS(name)
};
inline const DataTable<TaskKind> TASK_LIST_STATE{"TASK_LIST_STATE"};

}  // namespace data
