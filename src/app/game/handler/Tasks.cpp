// The main character's tasks: what they are, how far they are, and what the HUD says when they move on.
#include "app/game/data/Tasks.h"

#include "app/game/handler/HandlerTools.h"
#include "app/game/handler/ScriptDispatch.h"
#include "app/game/main/InstanceOverlay.h"
#include "app/game/model/DataForOnlyUser.h"
#include "app/game/model/TaskDesc.h"
#include "app/game/panel/tasks/MainTaskPanel.h"
#include "app/game/panel/tasks/TaskPanelNew.h"
#include "app/game/protocol/NetSend.h"
#include "app/resmng/Constants.h"
#include "native/net/Protocol.h"
#include "native/world/GameData.h"
#include "native/world/PixesMap.h"

using namespace resmng;

namespace GameClient {

namespace {

void replaceAll(std::string &text, std::string_view what, int by) {
    std::string number = std::to_string(by);
    for (size_t at = text.find(what); at != std::string::npos; at = text.find(what, at + number.size()))
        text.replace(at, what.size(), number);
}

// Wire form: int id, flags; short state, three parameters; int fourth parameter; text name, short description.
NetTask readTask(Packet &in) {
    NetTask task;
    task.mTaskID = in.read_int();
    task.mFlags = in.read_int();
    task.mState = in.read_short();
    task.mParam_1 = in.read_short();
    task.mParam_2 = in.read_short();
    task.mParam_3 = in.read_short();
    task.mParam_4 = in.read_int();
    task.mName = in.read_string();
    task.mShortDesp = in.read_string();
    replaceAll(task.mShortDesp, "##task_param_1##", task.mParam_1);
    replaceAll(task.mShortDesp, "##task_param_2##", task.mParam_2);
    return task;
}

// The place of a kind in the list of kinds, from 1; `otherwise` for one that is not listed.
int sortNumber(const std::string &kind, int otherwise) {
    int place = 0;
    for (const data::TaskKind &listed : data::TASK_LIST_STATE.rows()) {
        ++place;
        if (listed.name == kind) return place;
    }
    return otherwise;
}

void showStage(const NetTask &task, MainTaskPanel &tracker) {
    const data::StageTask *stage = data::TASK_LIST_PARAM.find(task.mTaskID);
    PixesMap *map = info().getPixesMap();
    if (!stage || !map) return;
    if (map->stage_time_desc_ <= 0) map->stage_time_desc_ = stage->seconds;
    if (task.mParam_3 > 0) map->stage_time_desc_ = task.mParam_3;
    tracker.updateQuickSingle(task);
    if (auto *overlay = hudPart<InstanceOverlay>()) overlay->onEnterSingleStage(task);
}

void showTask(const NetTask &task, MainTaskPanel &tracker) {
    if (task.mTaskID == ESCORT_TASK) tracker.freshYbBtn();
    if (isSingleStage(task.mTaskID)) {
        showStage(task, tracker);
    } else if (PixesMap *map = info().getPixesMap(); map && !map->in_single_tag_) {
        tracker.updateQuickTask();
    }
    if (auto *board = findPanel<TaskPanelNew>()) board->update();
    tracker.updateTaskTips();
}

// The steps of the main line follow each other under one id, and each is finished when its townsman has rewarded it.
// The other tasks are when they can be given back.
void stamp(const TaskDesc &before, const TaskDesc &now, bool isMainLine) {
    constexpr int TAKEN = 1, FINISHED = 2;
    if (before.state <= 0 || before.state == now.state) return;
    const bool taken = isMainLine ? before.state == TaskDesc::OFFERED && now.isAccepted()  //
                                  : now.state == TaskDesc::UNDER_WAY;
    const bool finished = (isMainLine ? before : now).state == TaskDesc::DONE;
    if (taken || finished) hud(&GameUILayer::showTaskState, taken ? TAKEN : FINISHED, before.title);
}

// A new step of the main line: the character sets out to it, once for each step.
void followNewStep(int state, MainTaskPanel &tracker) {
    constexpr const char *LAST_STATE = "last_Unaccept_task_State";
    DataForOnlyUser &notes = DataForOnlyUser::getInstance();
    if (state % 10 != 1 || notes.getData(LAST_STATE).integer() == state) return;
    tracker.followMainLine();
    hud(&GameUILayer::showTaskArrow);
    notes.setData(LAST_STATE, state);
}

void rememberAccepted(const NetTask &task) {
    constexpr const char *LAST_ACCEPTED = "last_accept_task_id";
    int id = (task.mState == 2 || task.mState == 3) && !task.mShortDesp.empty() ? task.mTaskID : 0;
    DataForOnlyUser &notes = DataForOnlyUser::getInstance();
    if (notes.getData(LAST_ACCEPTED).integer() != id) notes.setData(LAST_ACCEPTED, id);
}

void notifyTaskChange(Packet &in) {
    NetTask task = readTask(in);
    if (in.failed()) return;

    GameRole &role = info().getMainRole();
    std::shared_ptr<NetTask> known = role.getTask(task.mTaskID);
    TaskDesc before = known ? TaskDesc::of(*known) : TaskDesc{};
    TaskDesc now = TaskDesc::of(task);
    const bool moved = !known || known->mState != task.mState || TaskDesc::of(*known).state != now.state;
    task.mTaskNo = sortNumber(now.kind, known ? known->mTaskNo : 0);
    if (known) {
        *known = task;
    } else {
        role.updateTaskDesp(std::make_shared<NetTask>(task));
    }
    if (moved && now.state >= TaskDesc::DONE)
        NetSend::to_server(scriptmsg::c2s_horseDriveUp);  // ready for the way back

    if (GameData::s_game_state != GAME_STATE_RUNNING) return;
    if (task.mTaskID != MAIN_TASK) rememberAccepted(task);
    auto *tracker = hudPart<MainTaskPanel>();
    if (!tracker) return;
    showTask(task, *tracker);
    stamp(before, now, task.mTaskID == MAIN_TASK);
    if (task.mTaskID == MAIN_TASK) followNewStep(task.mState, *tracker);
}

// Wire form: int id, short state, text description.
void resTaskDesp(Packet &in) {
    int id = in.read_int(), state = in.read_short();
    std::string description = in.read_string();
    std::shared_ptr<NetTask> task = in.failed() ? nullptr : info().getMainRole().getTask(id);
    if (!task) return;
    task->mDespState = state;
    task->mDesp = description;
    if (auto *tracker = hudPart<MainTaskPanel>()) tracker->updateTaskTips();
}

void changeByTaskInfo(int arrow, int, const std::string &) {
    if (arrow == 1) hud(&GameUILayer::showTaskArrow);
}

const Handlers rows{
    {NetProtocol::cNotifyTaskChange, notifyTaskChange},
    {NetProtocol::cResTaskDesp, resTaskDesp},
};

const ScriptHandlers scriptRows{
    {scriptmsg::s2c_changeByTaskInfo, changeByTaskInfo},
};

}  // namespace

}  // namespace GameClient
