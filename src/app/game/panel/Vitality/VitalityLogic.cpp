/*
 * Turns the server's numbers into rows, percentages and chest states, passes them to the window if
 * it is open, and keeps the dot on the HUD up to date. During the first login the dot is an
 * invitation; initData ends that once the window has received its numbers. A row's label is also
 * read back: goTo decides by its text whether to go to the task or to explain what is missing, so
 * the two must keep the same form.
 */
#include "app/game/panel/Vitality/VitalityLogic.h"

#include <algorithm>
#include <cstdio>
#include <map>
#include <optional>

#include "app/game/data/Activities.h"
#include "app/game/data/ActivityLimits.h"
#include "app/game/model/LoginState.h"
#include "app/game/model/MountState.h"
#include "app/game/model/OpenTimes.h"
#include "app/game/model/UserDataInfo.h"
#include "app/game/panel/Vitality/VitalityUI.h"
#include "app/game/protocol/NetSend.h"
#include "app/resmng/PanelKeys.h"
#include "app/ui/FadeMsgPanel.h"
#include "app/ui/GoTo.h"
#include "app/ui/Hud.h"
#include "native/net/Protocol.h"
#include "native/role/GameRole.h"

using namespace resmng;
using namespace scriptmsg;
using namespace VitalityData;

namespace VitalityLogic {

namespace {

using ui::GoTo;

constexpr std::string_view GO = "前往挑战";
constexpr engine::Color OPEN{51, 255, 0}, SHUT{255, 0, 51}, DONE{255, 0, 0};
// A claimable stage outside this list doesn't light the dot.
constexpr int STAGES_OF_THE_DOT[]{1, 2, 3, 5};

// Keyed by the task's name as the table writes it. goTo looks it up with at(), which throws for a
// missing key, so a new or renamed task needs its entry here.
const std::map<std::string_view, GoTo> WAYS{
    {"BOSS挑战", GoTo::panel(PERSONALE_BOSS_INFO)},
    {"降妖伏魔", GoTo::panel(KILLDEMON, 7)},
    {"试炼之塔", GoTo::script(c2s_challenge, 3, 1)},
    {"神威灭魔", GoTo::panel(KILLDEMON, 8)},
    {"烤火", GoTo::flight(GoTo::script(c2s_autoMove, 0, 0, "篝火"))},
    {"百花仙子", GoTo::flight(GoTo::script(c2s_autoMove, 0, 0, "百花仙子"))},
    {"镖车护送", GoTo::flight(GoTo::script(c2s_autoMove, 0, 0, "夏镖头"))},
    {"祈宝阁", GoTo::panel(QIBAO)},
    {"升级坐骑", GoTo::panel(BOTTOM_ROLE_INFO, 3)},
    {"进入冰火岛", GoTo::flight(GoTo::script(c2s_autoMove, 0, 0, "冰火岛岛主"))},
    {"世界BOSS", GoTo::panel(WORLD_BOSS_INFO)},
    {"获得PK宝箱", GoTo::flight(GoTo::script(c2s_enterDbsd2))},
    {"杀死一千只怪", GoTo::flight(GoTo::script(c2s_forceEnterMap, 24, 150, "v105"))},
};

const GoTo FIRST_MOUNT = GoTo::panel(BOTTOM_ROLE_INFO, {3, 4});  // the tiger, which everybody can earn

struct DotState {
    std::optional<bool> isShowNTips;  // whether the dot stands for a reward; nothing before the first count
};

std::string levelText(int level) {
    return std::to_string(level) + "级开启";
}

// Nothing while it is open.
std::optional<std::string> obstacleOf(const data::Activity &event) {
    // The level goes before the hours: an event that fails this test answers with its level even
    // when it is also closed at this time.
    if (!resmng::isShowItem(event)) return levelText(event.need_level);
    if (event.isOpen(serverTime(), info().server_start_day)) return std::nullopt;
    // In minutes of the day: a start of 1170 and a length of 60 give "19:30-20:30". goTo
    // recognises such a text by its colon.
    const int start = event.nextOpening(serverTime(), info().server_start_day).start, end = start + event.minutes();
    char text[64];
    std::snprintf(text, sizeof text, "%d:%02d-%d:%02d", start / 60, start % 60, end / 60, end % 60);
    return text;
}

// A task tied to an activity follows that activity alone. Otherwise its level limit counts, and a
// task with neither is open.
std::optional<std::string> obstacleOf(const Task &task) {
    if (const data::Activity *event = data::propActivity.find(task.activity)) return obstacleOf(*event);
    const data::OpenLimit *limit = data::system_openlimit.find(task.limitId);
    return limit && role().mLevel < limit->need ? std::optional(levelText(limit->need)) : std::nullopt;
}

void setDot(int count) {
    if (ui::Hud *hud = ui::Hud::current()) hud->updateNtips(count, VITALILY);
}

}  // namespace

void getData_server() {
    NetSend::to_server(c2s_getVitalityInfo);
}

void getReward4client(int stage) {
    NetSend::to_server(c2s_getVitReward, stage);
}

void initData(int points, int states, const std::string &doneCounts) {
    auto *panel = findPanel<VitalityUI>();
    // Without the window nobody has seen the numbers, so the first login isn't used up and the
    // invitation stands.
    if (!panel) return;
    panel->initData(getPercent(points), {states}, makeRows(doneCounts));
    // An empty optional doesn't equal false, so this needs an earlier count. It removes a dot that
    // merely invited and leaves one that stands for a reward.
    if (stateOf<DotState>().isShowNTips == false) setDot(0);
    stateOf<LoginState>().isFirstLogin = false;
}

void addVit(int points, int times, const std::string &taskAndStates) {
    if (taskAndStates.empty()) return;
    // "2_6" means task 2 and the states 6. The dot is updated even while the window is closed.
    const Fields fields(taskAndStates, "_");
    const int task = fields.num(0), states = fields.num(1);
    if (auto *panel = findPanel<VitalityUI>()) panel->updataVit(getPercent(points), times, task, {states});
    onGetState(states);
}

void getReward4server(int stage) {
    if (auto *panel = findPanel<VitalityUI>()) panel->updateRewardState(stage);
}

// At the day's first login the dot asks for a look at the window, whatever there is to claim.
void onGetState(int states) {
    if (!ui::Hud::current()) return;
    const auto isClaimable = [states](int stage) { return StageStates{states}.of(stage) == CLAIMABLE; };
    const int claimable = int(std::ranges::count_if(STAGES_OF_THE_DOT, isClaimable));
    const bool invites = stateOf<LoginState>().isFirstLogin;
    stateOf<DotState>().isShowNTips = !invites && claimable > 0;
    setDot(invites ? 1 : claimable);
}

double getPercent(int points) {
    // The clamp keeps the bar between 0 and 100, also for points beyond the maximum.
    return 100.0 * std::clamp(points, 0, maxVit) / maxVit;
}

Row rowOf(const Task &task, int times) {
    // Done comes first, so a finished task doesn't show its hours or level any more.
    if (times >= task.maxTimes) return {task.id, times, "已完成", DONE};
    if (const std::optional<std::string> obstacle = obstacleOf(task)) return {task.id, times, *obstacle, SHUT};
    return {task.id, times, std::string(GO), OPEN};
}

std::vector<Row> makeRows(const std::string &doneCounts) {
    const Fields counts(doneCounts, "_");
    std::vector<Row> rows, done;
    for (const Task &task : taskList) {
        // Task numbers start at 1 and fields at 0: in "1_5_0_3" task 2 has been done 5 times. Both
        // lists keep the order of the table.
        const Row row = rowOf(task, counts.num(task.id - 1));
        (row.times >= task.maxTimes ? done : rows).push_back(row);
    }
    rows.insert(rows.end(), done.begin(), done.end());
    return rows;
}

void goTo(int task, const std::string &label) {
    const std::string &name = taskList.find(task)->name;
    // Without a mount there is nothing to upgrade, so the way leads to the first one instead.
    const bool needsMount = name == "升级坐骑" && stateOf<MountState>().horses.empty();
    if (label == GO) return (needsMount ? FIRST_MOUNT : WAYS.at(name)).go();
    // What remains is a time with a colon or a level without one, and each completes a different
    // sentence.
    const bool isTime = label.find(':') != std::string::npos;
    FadeMsgPanel::show_common_msg(isTime ? "在" + label + "才能" + name : name + "需要等级达到" + label);
}

}  // namespace VitalityLogic
