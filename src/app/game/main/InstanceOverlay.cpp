/*
 * Sets the HUD up for the kind of instance entered, and handles the way out of it. The onEnter
 * methods pass their leaving action to onHideTop(), which stores it and shows the button; the
 * button and outside callers then go through leaveThen(), which asks first unless the instance is
 * finished. Time and reward colours are handed on to InstanceHead, goals to the task panel. A
 * prize that arrives during the leaving question is kept in afterQuestion_ until he chooses to
 * stay.
 */
#include "app/game/main/InstanceOverlay.h"

#include "app/game/data/Tasks.h"
#include "app/game/main/InstanceHead.h"
#include "app/game/main/TopBar.h"
#include "app/game/model/UserDataInfo.h"
#include "app/game/panel/tasks/MainTaskPanel.h"
#include "app/game/protocol/NetSend.h"
#include "app/ui/Hud.h"
#include "app/ui/Question.h"
#include "native/net/Protocol.h"
#include "native/role/NetTask.h"
#include "native/shared/TowerHeights.h"
#include "native/world/NetMap.h"
#include "native/world/PixesMap.h"

using namespace scriptmsg;

namespace {

constexpr engine::Vec2 PLACE{-190, -6};  // beside the small map
constexpr int STAGE_FINISHED = 2;        // a task's state
constexpr const char *ICE_AND_FIRE_ISLAND = "vbyh";

const HudPartRow row = hudPartRow<InstanceOverlay>(corner::TOP_RIGHT);

}  // namespace

void setStageTime(int seconds) {
    // Without a map the value is dropped. A running stage time takes it up at its next tick.
    if (PixesMap *map = info().getPixesMap()) map->stage_time_desc_ = seconds;
}

InstanceOverlay::InstanceOverlay(GameUILayer &hud)
    : HudPart(hud), view_(addLayout("interface/UI_Instance_Buttons", {1, 1}, PLACE)) {}

void InstanceOverlay::onEnter() {
    onUpDateBingHuoDaoTimes();
}

// --- what all instances share

void InstanceOverlay::onHideTop(std::function<void()> leave, std::string question) {
    layers().part<TopBar>()->setAway(TopBar::Instance, true);
    leave_ = std::move(leave);
    leavingQuestion_ = std::move(question);
    // An empty `leave` hides the top bar but adds no button, and leaveThen() then goes straight on
    // to `next`.
    if (leave_) addButton("Button_leave", [this] { leaveThen(nullptr); });
}

void InstanceOverlay::leaveThen(std::function<void()> next) {
    // Holds its own copy of the action, so a later onHideTop() doesn't change what an open
    // question will do. The instance's own leaving runs before `next`.
    auto leave = [leave = leave_, next = std::move(next)] {
        if (leave) leave();
        if (next) next();
    };
    if (finished_ || !leave_) return leave();
    auto stay = [this] {
        // Emptied before the call, so a waiting prize is shown once, and the call may store a new
        // one.
        if (auto waiting = std::exchange(afterQuestion_, nullptr)) waiting();
    };
    question_.open(*this, [&] { return ui::questionBox(leavingQuestion_, leave, stay); });
}

void InstanceOverlay::setFinished(bool finished) {
    finished_ = finished;
    if (finished) question_.close();  // it says what would be lost
}

void InstanceOverlay::addButton(const char *name, std::function<void()> action, ui::TapOptions options) {
    view_.setVisible(name, true);
    view_.onTap(name, std::move(action), options);
}

void InstanceOverlay::hideTasks() {
    layers().part<MainTaskPanel>()->setVisible(false);
}

void InstanceOverlay::setTasksAway(bool away) {
    layers().part<MainTaskPanel>()->setAway(away);
    // Bringing the tasks back also undoes an earlier hideTasks().
    layers().part<MainTaskPanel>()->setVisible(!away);
}

void InstanceOverlay::showGoal(const std::string &styledLine) {
    layers().part<MainTaskPanel>()->showGoal(styledLine);
}

// --- the instances

void InstanceOverlay::onEnterSingleStage(const NetTask &task) {
    InstanceHead &head = *layers().part<InstanceHead>();
    const data::StageTask *goals = data::TASK_LIST_PARAM.find(task.mTaskID);
    // Both counts must be reached: with goals of 10 and 3, progress of 10 and 2 still shows the
    // rewards as not earned. A task without an entry in the list counts as not earned too.
    head.changeSingleTaskColor(goals && task.mParam_1 >= goals->count1 && task.mParam_2 >= goals->count2);
    setFinished(task.mState >= STAGE_FINISHED);
    // Colour and finished state follow each change of the task; what comes below happens at the
    // first call alone, or the clock would start anew and the request go out again.
    if (!std::exchange(first_in_singgle_state, false)) return;

    std::string id = std::to_string(task.mTaskID);
    head.startStageTime();
    NetSend::getGiftReward("onGetSingleStageInfo_" + id);
    auto leave = [id, &head] {
        // The map is looked up at the moment of leaving, when there may be none.
        if (PixesMap *map = info().getPixesMap()) map->in_single_tag_ = false;
        NetSend::getGiftReward("getSingleStageReward_" + id);
        head.stopTime();
    };
    onHideTop(leave, UNFINISHED);
}

void InstanceOverlay::onEnterPersonalBoss() {
    hideTasks();
    onHideTop([] { NetSend::getGiftReward("onLeavePersonalBoss"); }, "确定要退出BOSS挑战？");
}

void InstanceOverlay::onEnterYanwuChang(bool fights) {
    onHideTop([] { NetSend::to_server(c2s_yanwu_leave); }, "确定要退出演武场？");
    if (fights) addButton("Button_drum", [] { NetSend::to_server(c2s_yanwu_jigu); });
}

void InstanceOverlay::onEnterKunlun(int seconds) {
    InstanceHead &head = *layers().part<InstanceHead>();
    // Must come before startStageTime(), which reads the map's time at once and would otherwise
    // show the old value, or nothing, until the next tick.
    setStageTime(seconds);
    head.startStageTime();
    hideTasks();
    auto leave = [&head] {
        NetSend::to_server(c2s_kunlun_leave);
        head.stopTime();
    };
    onHideTop(leave, "确定要退出昆仑秘境么？");
}

// It waits for the answer to a question that is open: "离开" would come where "取消" was.
void InstanceOverlay::showKunlunPrize(int floor, const std::string &prize) {
    if (question_) {
        // Keeps copies of the floor and the prize, since the call returns before they are used. A
        // second prize during the same question replaces the first.
        afterQuestion_ = [this, floor, prize] { showKunlunPrize(floor, prize); };
        return;
    }
    prize_.open(*this, [&] {
        const std::string text = "挑战" + std::to_string(floor) + "层成功，获得" + prize;
        const auto goOn = [] { NetSend::to_server(c2s_kunlun_goon); };
        const auto leave = [] { NetSend::to_server(c2s_kunlun_leave); };
        // From the last floor on there is nothing to continue to, so the box has one action, and
        // it leads out. Below that, accepting goes on and cancelling leaves.
        const bool isLast = floor >= resmng::REALM_FLOORS;
        auto box = isLast ? ui::messageBox(text, leave) : ui::questionBox(text, goOn, leave);
        const char *const first = isLast ? "离开" : "继续挑战";
        for (auto [button, caption] : {std::pair{"Button_accept", first}, {"Button_cancel", "离开"}})
            box->view().setText(button, caption);
        return box;
    });
}

void InstanceOverlay::onUpDateBingHuoDaoTimes() {
    // On other maps this does nothing, so onEnter() can call it without knowing where he is.
    if (info().getNetMap().mMap_ID != ICE_AND_FIRE_ISLAND) return;
    showGoal("{color='#ffff00'}今天可采集" + std::to_string(info().left_bing_times) + "次");
}
