/*
 * Turns the text literal that a task carries into a TaskDesc, and uses it to pick and order the
 * tasks for the lists. Both ways of reading end in read() and differ only in which description
 * they prefer when a task has two. The three lists go through tasksWhere(), which parses the tasks
 * anew at each call and hands back copies, so a list is a snapshot that has to be fetched again
 * once the tasks have changed.
 */
#include "app/game/model/TaskDesc.h"

#include <algorithm>
#include <climits>

#include "app/game/model/UserDataInfo.h"
#include "app/resmng/Constants.h"
#include "app/resmng/PanelKeys.h"
#include "app/ui/RedDots.h"
#include "native/role/GameRole.h"

using namespace resmng;

namespace {

constexpr std::string_view PROGRESS = "##task_param_1##";
constexpr int STEP_OFFERED = 1;

TaskDesc read(const NetTask &task, const std::string &text) {
    LiteralValue literal = unserialize(text);
    TaskDesc desc{literal[1][1].text(), literal[2][1].text(task.mName), literal[3][1].text(), literal[4][1].integer(),
                  TalkAction(literal[4][2])};
    // Only the first placeholder is replaced, and only in the target: "##task_param_1##/10" with
    // mParam_1 at 3 becomes "3/10".
    if (size_t at = desc.target.find(PROGRESS); at != std::string::npos)
        desc.target.replace(at, PROGRESS.size(), std::to_string(task.mParam_1));
    return desc;
}

// A number in brackets: where it begins, and how long it is with them.
struct Group {
    size_t at, length;
};
std::vector<Group> groupsIn(const std::string &title) {
    std::vector<Group> groups;
    for (size_t open = title.find('('); open != std::string::npos; open = title.find('(', open + 1)) {
        size_t close = title.find_first_not_of("0123456789", open + 1);
        // At least one digit has to stand inside and the bracket has to follow at once, so "()"
        // and "(3a)" are passed over. In "A(12)" the group is at 1 with length 4.
        if (close != std::string::npos && close > open + 1 && title[close] == ')')
            groups.push_back({open, close - open + 1});
    }
    return groups;
}

template <class Wanted>
std::vector<NetTask> tasksWhere(Wanted wanted) {
    std::vector<NetTask> tasks;
    for (const auto &task : role().getRoleTaskList())
        if (!isSingleStage(task->mTaskID) && wanted(*task, TaskDesc::of(*task))) tasks.push_back(*task);
    std::stable_sort(tasks.begin(), tasks.end(), [](const auto &a, const auto &b) { return a.mTaskNo < b.mTaskNo; });
    return tasks;
}

// The last decimal digit of the state: 12 gives step 2.
int stepOf(const NetTask &task) {
    return task.mState % 10;
}

bool isTrackable(const NetTask &task) {
    return task.mTaskNo > 0 && !task.mName.empty() && !(task.mShortDesp.empty() && task.mDesp.empty());
}

const RedDot dot{MIDDLE_TASK_LIST_INFO, getTaskNum};

}  // namespace

TaskDesc TaskDesc::of(const NetTask &task) {
    return read(task, task.mShortDesp.empty() ? task.mDesp : task.mShortDesp);
}

TaskDesc TaskDesc::fullOf(const NetTask &task) {
    return read(task, task.mDesp.empty() ? task.mShortDesp : task.mDesp);
}

std::optional<int> TaskDesc::timesLeft() const {
    std::vector<Group> groups = groupsIn(title);
    if (groups.empty()) return std::nullopt;
    return toNumber(title.substr(groups.back().at + 1, groups.back().length - 2), INT_MAX);
}

std::string TaskDesc::titleWithTimes() const {
    std::string text = title, times = "(剩" + std::to_string(timesLeft().value_or(0)) + "次)";
    std::vector<Group> groups = groupsIn(title);
    // Goes from the back, since a replacement changes the length and would shift the groups behind
    // it. Every group gets the number of the last one.
    for (auto group = groups.rbegin(); group != groups.rend(); ++group) text.replace(group->at, group->length, times);
    return text;
}

std::vector<NetTask> acceptedTasks() {
    return tasksWhere([](const NetTask &task, const TaskDesc &desc) {
        return desc.state != TaskDesc::UNREADABLE && (desc.isAccepted() || task.mTaskID == MAIN_TASK);
    });
}

std::vector<NetTask> acceptableTasks() {
    return tasksWhere([](const NetTask &task, const TaskDesc &desc) {
        return desc.state != TaskDesc::UNREADABLE && !desc.isAccepted() && !desc.isUsedUp() &&
               task.mTaskID != MAIN_TASK;
    });
}

std::vector<NetTask> trackedTasks() {
    std::vector<NetTask> tasks = tasksWhere([](const NetTask &task, const TaskDesc &desc) {
        return task.mTaskID != MAIN_TASK && task.mState > 0 && isTrackable(task) && !desc.isUsedUp();
    });
    // A stable sort, so tasks on the same step keep the mTaskNo order of tasksWhere().
    std::stable_sort(tasks.begin(), tasks.end(), [](const auto &a, const auto &b) { return stepOf(a) > stepOf(b); });
    // Leaves one row for the main line, so at most five others stay. The min() keeps resize() from
    // filling a shorter list with blank tasks.
    tasks.resize(std::min(tasks.size(), TRACKED_TASKS - 1));

    std::shared_ptr<NetTask> main = role().getTask(MAIN_TASK);
    if (!main || !isTrackable(*main)) {
        tasks.emplace_back();
    } else {
        tasks.insert(stepOf(*main) == STEP_OFFERED ? tasks.end() : tasks.begin(), *main);
    }
    return tasks;
}

bool isOnEscort() {
    constexpr int ON_THE_ROAD = 2;
    const std::shared_ptr<NetTask> escort = role().getTask(ESCORT_TASK);
    return escort && escort->mState == ON_THE_ROAD;
}

int resmng::getTaskNum() {
    return int(acceptableTasks().size());
}
