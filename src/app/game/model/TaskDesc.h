// What the description of a task says: {{kind}, {title}, {target}, {state, action}}; and which tasks the lists show.
#pragma once

#include <optional>
#include <string>
#include <vector>

#include "app/ui/TalkAction.h"
#include "native/role/NetTask.h"

constexpr int MAIN_TASK = 150;  // one task that carries the present step of the main line
constexpr int ESCORT_TASK = 255;

struct TaskDesc {
    enum State { UNREADABLE = 0, LOCKED = 1, OFFERED = 2, UNDER_WAY = 3, DONE = 4 };

    std::string kind, title, target;
    int state = UNREADABLE;
    TalkAction action;

    static TaskDesc of(const NetTask &task);      // of the short description, if it has one
    static TaskDesc fullOf(const NetTask &task);  // of the long one, if that has been asked for

    std::optional<int> timesLeft() const;  // the last number in brackets of the title
    std::string titleWithTimes() const;    // "押镖(3)" as "押镖(剩3次)"
    bool isAccepted() const { return state >= UNDER_WAY; }
    bool isUsedUp() const { return !isAccepted() && timesLeft().value_or(1) <= 0; }
};

// The two tabs of the task board, by the tasks' kinds.
std::vector<NetTask> acceptedTasks();
std::vector<NetTask> acceptableTasks();

// The rows of the tracker. What is furthest comes first; the main line leads once it is taken, and is the last row
// until then. Without a main line, a task without an id stands in its place.
constexpr size_t TRACKED_TASKS = 6;
std::vector<NetTask> trackedTasks();

bool isOnEscort();  // with a cart behind him

namespace resmng {
int getTaskNum();  // of the acceptable ones
}
