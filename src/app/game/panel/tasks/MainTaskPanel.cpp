/*
 * Runs the tracker at the left of the HUD, with one tab for tasks and one for the team. content_
 * decides what the task tab holds: rows of tracked tasks, the aims of a stage, or a goal line that
 * later task and stage updates leave alone. task_btn_foucs tells which tab is lit, and slidOut_
 * whether the board is moved aside; what is visible, the arrow and the badges depend on these. A
 * tapped row first tries to go on with an open talk, then to ride to the task's destination, and
 * at last opens the task list.
 */
#include "app/game/panel/tasks/MainTaskPanel.h"

#include "app/game/data/TalkPages.h"
#include "app/game/data/Tasks.h"
#include "app/game/model/TaskDesc.h"
#include "app/game/model/UserDataInfo.h"
#include "app/game/panel/tasks/GuideMarkers.h"
#include "app/game/panel/tasks/NPCDialog.h"
#include "app/game/panel/tasks/TaskPanelNew.h"
#include "app/game/protocol/NetSend.h"
#include "app/resmng/PanelKeys.h"
#include "app/ui/Badge.h"
#include "app/ui/GoTo.h"
#include "app/ui/Hud.h"
#include "app/ui/Paying.h"
#include "app/ui/RedDots.h"
#include "app/ui/StyledText.h"
#include "native/net/Protocol.h"
#include "native/role/GameRole.h"
#include "native/world/GhostManager.h"
#include "native/world/NetMap.h"
#include "native/world/PixesMap.h"
#include "native/world/UserData.h"

using namespace resmng;
using engine::Color;

namespace {

constexpr engine::Vec2 PLACE{6, 176};  // of its upper left corner
constexpr float WAY_OUT = 210;
constexpr double SLIDE = 0.1;
constexpr int SLIDING = 1, ARROW = 202;
constexpr int BEHIND_ATTACK_MODES = -1;
constexpr int OUT_OF_SIGHT = 80;  // opacity of a mate's bar
constexpr float GOAL_FONT = 16, GOAL_PAD = 10;
constexpr const char *GATHERING_ISLAND = "vbyh";
constexpr Color GREEN{0, 255, 0, 255}, RED{255, 0, 0, 255}, YELLOW{255, 255, 0, 255}, GREY{190, 190, 190, 255},
    MAIN_LINE{255, 150, 60, 255};

// The row is narrow, and the verb is always the same.
std::string rowText(const TaskDesc &desc) {
    std::string text;
    // Joins what is left between the verbs, so \"消灭野狼\" becomes \"野狼\"; a target without the verb
    // stays whole.
    for (const std::string &piece : split(desc.target, "消灭")) text += piece;
    return text;
}

std::string goalLine(const std::string &label, int count, int wanted) {
    // With 3 of 10 done, the label comes in green and \"(3/10)\" in red behind it.
    return "{color='#00ff00'}" + label + "@@{color='#ff0000'}(" + std::to_string(count) + "/" + std::to_string(wanted) +
           ")";
}

// No higher than its rows: a touch beside them is meant for the world.
void fitToRows(engine::ListView &list) {
    // Each row counts with its gap, the last one too; a list without rows gets the height 0 and
    // takes no touches.
    float height = 0;
    for (const auto &row : list.rows()) height += row->size().height + list.gap();
    list.setSize({list.size().width, height});
}

std::vector<std::string> mateNames() {
    std::vector<std::string> names;
    for (const NetGroupMember &member : info().group_member_list_)
        if (member.name != role().mName) names.push_back(member.name);
    // Cuts the list to as many mates as tasks are tracked. The min keeps resize from filling a
    // shorter list up with empty names.
    names.resize(std::min(names.size(), TRACKED_TASKS));
    return names;
}

void showMate(const ui::LayoutView &row, const std::string &name) {
    // Null for a mate who is not near. The bar is then drawn full, as 1 of 1, but pale, because
    // the real health is unknown.
    std::shared_ptr<AliveGhost> mate = info().getGhostManager().getGhostByName(name);
    row.setText("Label_mate", name);
    row.setPercent("LoadingBar_xuetiao", mate ? mate->mHp : 1, mate ? mate->mMaxHp : 1);
    row.get("LoadingBar_xuetiao")->setOpacity(mate ? 255 : OUT_OF_SIGHT);
}

const HudPartRow row = hudPartRow<MainTaskPanel>(corner::LEFT, BEHIND_ATTACK_MODES);

}  // namespace

MainTaskPanel::MainTaskPanel(GameUILayer &hud)
    : HudPart(hud),
      view_(addLayout("interface/UI_Main_Task", {0, 1}, PLACE)),
      rows_(view_.get<engine::ListView>("ListView_1212848"), view_.get("Button_taskboard_0")),
      mates_(view_.get<engine::ListView>("ListView_mates"), view_.get("ImageView_team")) {
    wireTabs();
    view_.onTap("Button_hide", [this] { slide(!slidOut_); });
    // Quiet, because tapBoard plays the click itself, and only when the tap has a use.
    view_.onQuietTap("Button_taskboard", [this] { tapBoard(); });
    view_.onTap("Button_teamboard", [] { openPanel(BOTTOM_GROUP_INFO); });
    view_.onQuietTap("Button_HuSong", [] { NetSend::to_server(scriptmsg::c2s_yb_hs); });
    view_.onQuietTap("Button_ChuanSong", [] { ui::fly([] { NetSend::to_server(scriptmsg::c2s_yb_cs); }); });
    updateQuickTask();
    updateTaskTips();
    freshYbBtn();
    // Sets the pictures of the tabs, which updateQuickTask does not touch when the task tab
    // already counts as lit.
    showTaskBoard();
}

// --- tabs and place

// A tap on the tab that is lit opens its window.
void MainTaskPanel::wireTabs() {
    own(view_, "Button_taskarrow", MIDDLE_TASK_LIST_INFO);
    view_.onTap("Button_taskarrow", [this] {
        if (!task_btn_foucs) return showTaskBoard();
        openPanel(MIDDLE_TASK_LIST_INFO);
    });
    view_.onTap("Button_team", [this] {
        if (task_btn_foucs) return showTeamBoard();
        openPanel(BOTTOM_GROUP_INFO);
    });
}

void MainTaskPanel::focusTab(bool tasks) {
    // Set before IsShow_TaskItem is called, which would otherwise see the old tab and call back
    // into showTaskBoard.
    task_btn_foucs = tasks;
    view_.setPicture("Button_taskarrow", tasks ? "#renwu2.png" : "#sys3btn_task2.png");
    view_.setPicture("Button_team", tasks ? "#zudui1.png" : "#zudui2.png");
    view_.setActive("Button_teamboard", !tasks);
    IsShow_TaskItem(tasks);
}

void MainTaskPanel::showTaskBoard() {
    focusTab(true);
}

void MainTaskPanel::showTeamBoard() {
    // Must come before the update, which returns at once while the task tab is lit.
    focusTab(false);
    updateTeamBoard();
}

void MainTaskPanel::IsShow_TaskItem(bool show) {
    // Switches the tab first if the team is shown. showTaskBoard comes back here through focusTab
    // with the flag set, so the detour is made only once.
    if (show && !task_btn_foucs) return showTaskBoard();
    if (!show) hide_task_arrow();
    // The board for a goal or stage and the list of rows exclude each other; content_ picks one,
    // and with show false both go.
    view_.setActive("Button_taskboard", show && content_ != Content::Tasks);
    view_.setActive("ListView_1212848", show && content_ == Content::Tasks);
}

void MainTaskPanel::slide(bool out) {
    slidOut_ = out;
    // Ends a slide that is still under way. As the target is a fixed place and not a distance,
    // quick taps do not add up: out is x = 6 - 210 = -204, in is x = 6.
    view_.root()->stopByTag(SLIDING);
    view_.root()->run(engine::moveTo(SLIDE, PLACE - engine::Vec2{out ? WAY_OUT : 0, 0}), SLIDING);
    view_.get("Button_hide")->setMirrored(out);
    if (out) hide_task_arrow();
    updateTaskTips();
}

void MainTaskPanel::setAway(bool away) {
    slide(away);
    // While the tracker is away its button is dead, so the player cannot pull it back in.
    view_.get("Button_hide")->setTouchable(!away);
}

bool MainTaskPanel::isSliding() const {
    // A tour waits for this to become false before it goes on, so that it does not point at a
    // moving tracker.
    return view_.root()->isRunning(SLIDING);
}

// --- tasks

void MainTaskPanel::updateQuickTask() {
    // In a stage the rows are still refilled, but IsShow_TaskItem keeps them hidden behind the
    // stage's aims.
    if (content_ == Content::Goal) return;
    tasks_ = trackedTasks();
    rows_.fill(tasks_.size(), [this](int i, const ui::LayoutView &row) { fillRow(row, tasks_[size_t(i)]); });
    fitToRows(*rows_.list());
    // Also brings the task tab to the front if the team's was lit.
    IsShow_TaskItem(true);
    addArrow();
}

void MainTaskPanel::fillRow(const ui::LayoutView &row, const NetTask &task) {
    // A task id of 0 marks a row that only fills the place when there is nothing to take on; it is
    // grey and cannot be tapped.
    bool main = task.mTaskID == MAIN_TASK, filler = task.mTaskID == 0;
    TaskDesc desc = TaskDesc::of(task);
    row.setText("Label_217450_0", main || filler ? "[主]" : "[支]");
    row.setColor("Label_217450_0", main || filler ? MAIN_LINE : GREEN);
    row.setText("Label_task_0", filler ? "无可接任务" : rowText(desc));
    row.setColor("Label_task_0", filler                           ? GREY
                                 : desc.state == TaskDesc::DONE   ? GREEN
                                 : desc.state == TaskDesc::LOCKED ? RED
                                                                  : YELLOW);
    // The closure holds its own copy of the task, since tasks_ is replaced on each update. The tab
    // is chosen now and used only if the tap ends in the task list.
    ui::onTap(row.root(), [this, task, tab = desc.isAccepted() ? TaskPanelNew::ACCEPTED : TaskPanelNew::ACCEPTABLE] {
        if (!goOnWithTalk(task) && !follow(task)) openPanel(MIDDLE_TASK_LIST_INFO, tab);
    });
    row.root()->setTouchable(!filler);
}

void MainTaskPanel::addArrow() {
    // Only the first row counts, as the arrow stands beside it. tasks_ must not be empty here.
    int state = TaskDesc::of(tasks_.front()).state;
    bool wanted = state != TaskDesc::UNREADABLE && state != TaskDesc::LOCKED && content_ == Content::Tasks && !slidOut_;
    if (!wanted) return hide_task_arrow();
    engine::Widget *place = view_.get("Panel_arrow");
    // An arrow that is already there stays, so an update neither restarts its motion nor adds a
    // second one.
    if (place->childByTag(ARROW)) return;
    if (auto arrow = guide::getTaskArrowAnim()) place->add(arrow, 0, ARROW);
}

void MainTaskPanel::coverArrow(bool covered) {
    // Hides the place and not the arrow itself, which may be added or removed meanwhile.
    view_.setVisible("Panel_arrow", !covered);
}

void MainTaskPanel::hide_task_arrow() {
    view_.get("Panel_arrow")->removeByTag(ARROW);
}

void MainTaskPanel::updateTaskTips() {
    int count = getTaskNum();
    ui::setBadge(view_.get("Button_taskarrow"), count);
    // The tab's own badge moves away with the board, so the count is repeated on the button that
    // brings it back.
    ui::setBadge(view_.get("Button_hide"), slidOut_ ? count : 0);
}

void MainTaskPanel::freshYbBtn() {
    view_.setVisible("Panel_escort", isOnEscort());
}

void MainTaskPanel::followMainLine() {
    const std::shared_ptr<NetTask> task = role().getTask(MAIN_TASK);
    // In a stage or with a goal on the board, the main line is not followed.
    if (task && content_ == Content::Tasks) follow(*task);
}

// Who stands before the townsman already would only be sent to him again.
bool MainTaskPanel::goOnWithTalk(const NetTask &task) {
    // After an answered talk, further taps count as handled while the request is running; without
    // this they would start a ride.
    if (answered_ && ui::isPaying()) return true;  // the next step is on its way
    auto *talk = task.mTaskID == MAIN_TASK ? findPanel<NPCDialog>() : nullptr;
    const std::optional<ui::Destination> place = TaskDesc::fullOf(task).action.destination();
    // Only the main task can go on in an open talk, and only if the dialogue has an answer for the
    // townsman of its destination. Otherwise the flag is cleared and the caller goes on to follow.
    answered_ = talk && place && talk->answerFor(place->npc);
    return answered_;
}

bool MainTaskPanel::follow(const NetTask &task) {
    hide_task_arrow();
    std::optional<ui::Destination> place = TaskDesc::fullOf(task).action.destination();
    // Tells the caller that the task names no place to go to; a tapped row then opens the task
    // list instead.
    if (!place) return false;
    info().parseTask(task);
    ui::GoTo::ride(*place).go();
    closePanel(NPC_TALK_INFO);
    return true;
}

// --- instances

void MainTaskPanel::updateQuickSingle(const NetTask &task) {
    const data::StageTask *stage = data::TASK_LIST_PARAM.find(task.mTaskID);
    // An unknown stage, or a goal that is already on the board, leaves everything as it is.
    if (!stage || content_ == Content::Goal) return;
    // The aims are shown one after the other. With 10 of 10 for the first and 0 of 1 for the
    // second, first is false and second true, so the line shows the second aim with (0/1). When
    // both are met, the line sends the player to the exit button for the reward.
    bool first = task.mParam_1 < stage->count1, second = task.mParam_2 < stage->count2;
    single_task_finish = !first && !second;
    setGoal(Content::Stage, first    ? goalLine(stage->goal1, task.mParam_1, stage->count1)
                            : second ? goalLine(stage->goal2, task.mParam_2, stage->count2)
                                     : "{color='#00ff00'}点击退出副本按钮领奖");
    if (PixesMap *map = info().getPixesMap()) map->in_single_tag_ = true;
}

void MainTaskPanel::showGoal(std::string_view styledLine) {
    setGoal(Content::Goal, styledLine);
}

void MainTaskPanel::setGoal(Content content, std::string_view styledLine) {
    // Set before IsShow_TaskItem below, which chooses between board and rows by it.
    content_ = content;
    engine::Widget *board = view_.get("Button_taskboard");
    // The board holds one line at a time; the former one has to go before the new one is added.
    board->removeAllChildren();
    auto *line =
        board->add(ui::styledLine(styledLine, NPC_DIV, board->size().width - 2 * GOAL_PAD, {.size = GOAL_FONT}));
    line->setName("Label_task");
    line->align({0.5, 0.5}, {0, 0});
    hide_task_arrow();
    IsShow_TaskItem(true);
}

// In an open stage the player may want to choose the skills to fight with; from the island one may walk away.
void MainTaskPanel::tapBoard() {
    bool onIsland = info().getNetMap().mMap_ID == GATHERING_ISLAND;
    // Returns before the click sound, so a tap without effect stays silent.
    if (content_ == Content::Goal && !onIsland) return;
    ui::playClick();
    // Passes a copy, so that the task stays valid even if tasks_ is refilled while follow runs.
    if (content_ == Content::Goal) return void(follow(NetTask(tasks_.front())));
    // Reached with a stage on the board: until its aims are met the tap opens the skill settings,
    // afterwards it only clicks.
    if (!single_task_finish) openPanel(BOTTOM_SETTING_INFO, "skill");
}

// --- the team

void MainTaskPanel::updateTeamBoard() {
    // Nothing is drawn for a hidden tab; showTeamBoard calls this again when the tab is lit.
    if (task_btn_foucs) return;
    std::vector<std::string> names = mateNames();
    mates_.fill(names.size(), [&](int i, const ui::LayoutView &row) { showMate(row, names[size_t(i)]); });
    fitToRows(*mates_.list());
    view_.setVisible("Label_team", names.empty());
}

void MainTaskPanel::onHpChange(const std::string &name) {
    if (task_btn_foucs) return;
    std::vector<std::string> names = mateNames();
    auto found = std::find(names.begin(), names.end(), name);
    // A name that is not among the mates shown gives the index names.size(), one past the last,
    // and the test of found then keeps any row from being changed.
    if (ui::LayoutView row = mates_.row(int(found - names.begin())); row && found != names.end()) showMate(row, name);
}
