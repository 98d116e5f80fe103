/*
 * Fills the task board and offers two ways to each task: the action itself, or a paid jump to its
 * destination. Selecting a tab drives everything: it refills the rows, lets them fly in unless
 * silent_ is set, and tells the guide. The constructor selects a tab while the list is still
 * hidden, and show reveals it with the entrance. Later changes come in through update, which
 * selects a tab again without the entrance.
 */
#include "app/game/panel/tasks/TaskPanelNew.h"

#include "app/game/model/UserDataInfo.h"
#include "app/game/panel/tasks/ActionRunner.h"
#include "app/game/protocol/NetSend.h"
#include "app/resmng/Guide.h"
#include "app/resmng/PanelKeys.h"
#include "app/ui/Badge.h"
#include "app/ui/Paying.h"
#include "engine/scene/Entrance.h"
#include "engine/ui/Layout.h"
#include "native/role/GameRole.h"

using namespace resmng;
using engine::Color;

namespace {

// If the character has one of these tasks, its description is asked of the server when the board
// opens.
constexpr int WITH_LONG_DESCRIPTION[]{180, 201};
constexpr Color FINISHED = Color::rgb(0x3cc43c), OPEN = Color::rgb(0xDAA520), TOO_EARLY = Color::rgb(0xFF0004);
constexpr Color ENOUGH{0, 255, 0, 255}, NONE_LEFT{255, 0, 0, 255};
constexpr engine::Vec2 FROM_BELOW{0, -200};

// Null: there is nothing to do.
const char *operationOf(int state) {
    if (state == TaskDesc::OFFERED) return "接受任务";
    if (state == TaskDesc::UNDER_WAY) return "前往执行";
    return state == TaskDesc::DONE ? "领取奖励" : nullptr;
}

void colour(const ui::LayoutView &row, int state) {
    Color heading = state == TaskDesc::LOCKED ? engine::Layout::color("dim")
                    : state == TaskDesc::DONE ? FINISHED
                                              : OPEN;
    row.setColor("Label_QuestType", heading);
    row.setColor("Label_QuestName", heading);
    // A locked task is dim but for its target, which is red; in the other states all three labels
    // share one colour.
    row.setColor("Label_QuestTarget", state == TaskDesc::LOCKED ? TOO_EARLY : heading);
}

// What the board itself gives and rewards needs no townsman.
void directGoTo(const TalkAction &action) {
    if (action.kind() == "task") ActionRunner{ActionRunner::TASK_BOARD}.run(action);
    std::optional<ui::Destination> place = action.destination();
    // An action without a destination, or with one that names no map, moves nobody.
    if (place && !place->map.empty()) ui::GoTo::teleport(*place).go();
}

void changeTab(FeaturePanel &panel, const PanelArgs &args) {
    static_cast<TaskPanelNew &>(panel).update(args.num(0));
}

const PanelRow row = panelRow<TaskPanelNew>(MIDDLE_TASK_LIST_INFO, {.again = changeTab});

}  // namespace

TaskPanelNew::TaskPanelNew(CloseCallback close, const PanelArgs &args)
    : FeaturePanel(std::move(close), "interface/UI_Task_OverViewBG", "Button_CloseQuestOverView"),
      rows_(view().get<engine::ListView>("ListView_TaskContent"), view().get("Panel_task")) {
    for (int task : WITH_LONG_DESCRIPTION)
        if (role().getTask(task)) NetSend::sendTaskDesp(task);

    rows_.setEmptyText("暂无任务");
    view().onTap("Button_DailyGuide", [] { openPanel(MILESTONES_INFO); });
    tabs_.add(view().get("Button_AcceptedQuest"), "accepted");
    tabs_.add(view().get("Button_NotAcceptQuest"), "acceptable");
    // Selecting the tab that is already open must call the handler again, as update relies on that
    // to refill the rows.
    tabs_.setRepeat(true);
    tabs_.onSelect([this](int) { selected(); });
    // The handler has to be in place before this first selection, which fills the list. silent_ is
    // still true here, so the entrance waits for show.
    tabs_.select(args.num(0) == ACCEPTABLE ? 1 : 0);
    rows_.list()->setVisible(false);
}

void TaskPanelNew::show() {
    silent_ = false;
    rows_.list()->setVisible(true);
    showListAction();
}

void TaskPanelNew::update(int wanted) {
    ui::playClick();
    // The old value is restored rather than false, since an update may come before show, when the
    // board must stay silent.
    bool wasSilent = std::exchange(silent_, true);
    // Tabs count from 1 and the group from 0: with ACCEPTABLE open, update(0) selects index 1
    // again. Other unknown numbers also keep the open tab.
    tabs_.select((wanted == ACCEPTED || wanted == ACCEPTABLE ? wanted : tab()) - 1);
    silent_ = wasSilent;
}

void TaskPanelNew::selected() {
    refresh();
    if (!silent_) showListAction();
    showGuide(MIDDLE_TASK_LIST_INFO, tab());
}

void TaskPanelNew::refresh() {
    std::vector<NetTask> tasks = tab() == ACCEPTED ? acceptedTasks() : acceptableTasks();
    rows_.fill(tasks.size(), [&](int i, const ui::LayoutView &row) { fillRow(row, tasks[size_t(i)]); });
    // The badge sits on the tab of acceptable tasks and is renewed whichever tab is open.
    ui::setBadge(view().get("Button_NotAcceptQuest"), getTaskNum());
    updateTimes();
}

void TaskPanelNew::fillRow(const ui::LayoutView &row, const NetTask &task) const {
    TaskDesc desc = TaskDesc::of(task);
    row.setText("Label_QuestType", "[" + desc.kind + "]");
    row.setText("Label_QuestName", desc.titleWithTimes());
    row.setText("Label_QuestTarget", desc.target);
    colour(row, desc.state);

    const char *operation = operationOf(desc.state);
    // A state without an operation, such as LOCKED, hides both buttons.
    row.setActive("Button_TaskOpera", operation != nullptr);
    row.setActive("Button_entermap", operation != nullptr);
    row.setText("Label_53946", operation ? operation : "");
    row.onTap("Button_TaskOpera", [action = desc.action] { ActionRunner{ActionRunner::TASK_BOARD}.run(action); });
    bool withCart = task.mTaskID == ESCORT_TASK && desc.isAccepted();  // it would be left behind
    // With a cart the jump gets an empty action in place of the task's own, while the button for
    // the ordinary way keeps it.
    ui::onPay(row, "Button_entermap", [action = withCart ? TalkAction() : desc.action] { directGoTo(action); });
}

void TaskPanelNew::showListAction() {
    std::vector<Node *> rows;
    for (const auto &row : rows_.list()->rows()) rows.push_back(row.get());
    // The list returns to its top so that the first rows are in view as they come in.
    rows_.list()->scrollToTop();
    engine::enterStaggered(rows, {.from = FROM_BELOW, .part = "ImageView_849"});
}

void TaskPanelNew::updateTimes() {
    bool unlimited = info().vip_over_day_ > 0;
    view().setText("Label_num", unlimited ? "无限" : std::to_string(info().direct_go_times));
    // Red is only for exactly 0 jumps without VIP time.
    view().setColor("Label_num", unlimited || info().direct_go_times != 0 ? ENOUGH : NONE_LEFT);
}
