/*
 * Keeps a box for each stage that has a picture and a line for each listed task, and fills both
 * with what VitalityLogic works out. The constructor prepares the boxes and asks the server a
 * moment later; the reply arrives in initData, which creates the lines. After that updataVit and
 * updateRewardState apply single changes, while refresh recomputes each line every second from the
 * count it remembers, without a request.
 */
#include "app/game/panel/Vitality/VitalityUI.h"

#include "app/game/panel/Vitality/RewardUI.h"
#include "app/game/panel/Vitality/VitalityEffects.h"
#include "app/resmng/PanelKeys.h"
#include "app/resmng/Settings.h"
#include "app/ui/Badge.h"
#include "app/ui/Later.h"
#include "app/ui/Panels.h"
#include "engine/ui/ListView.h"
#include "engine/ui/ProgressBar.h"

using namespace VitalityData;
using std::to_string;

namespace {

constexpr double ASKING_DELAY = 0.2, TAP_SHAKE = 0.25, ENTRANCE_SHAKE = 0.3, POPUP_EFFECT = 0.25;  // seconds
// The bar fills at an even pace, so 50 percent takes 0.125 seconds.
constexpr double PERCENT_A_SECOND = 400;
constexpr engine::Vec2 POPUP_PLACE{-50, -50};
constexpr std::string_view NEEDS_DOWNLOAD = "祈宝阁";

const PanelRow row = panelRow<VitalityUI>(resmng::VITALILY);

}  // namespace

VitalityUI::VitalityUI(CloseCallback close)
    : FeaturePanel(std::move(close), "interface/UI_liveness", "Button_Closeliveness") {
    for (const Stage &stage : rewardStage) addBox(stage);
    ui::later(*this, ASKING_DELAY, VitalityLogic::getData_server);
    run(engine::every(1, [this] { refresh(); }));  // some tasks have their hours
}

void VitalityUI::initData(double percent, StageStates states, const std::vector<VitalityLogic::Row> &rows) {
    showBar(percent, percent / PERCENT_A_SECOND);

    std::vector<engine::Node *> unclaimed;
    // The chests have been hidden since addBox. record leaves the claimed ones hidden, and
    // shakeEffect shows the others in turn.
    for (auto &[stage, box] : boxes_)
        if (box.record(states.of(stage))) unclaimed.push_back(box.picture);
    VitalityLogic::shakeEffect(unclaimed, ENTRANCE_SHAKE, ENTRANCE_SHAKE);

    // Lines that exist are updated where they stand, so a second reply neither doubles them nor
    // changes their order.
    for (const VitalityLogic::Row &row : rows) lines_.contains(row.index) ? showRow(row) : addRow(row);
}

void VitalityUI::refresh() {
    // showRow changes the entry but doesn't add or remove one, so the loop over the map stays
    // valid.
    for (const auto &[task, line] : lines_) showRow(VitalityLogic::rowOf(*taskList.find(task), line.row.times));
}

void VitalityUI::updataVit(double percent, int times, int task, StageStates states) {
    showBar(percent, 0);
    // A task may have no line: the reply to the first request may not be here yet, or addRow left
    // the task out.
    if (lines_.contains(task)) showRow(VitalityLogic::rowOf(*taskList.find(task), times));
    for (auto &[stage, box] : boxes_) box.picture->setVisible(box.record(states.of(stage)));
}

void VitalityUI::updateRewardState(int stage) {
    if (const auto box = boxes_.find(stage); box != boxes_.end()) box->second.record(CLAIMED);
}

void VitalityUI::showReward(int stage) {
    auto make = [this, stage] { return std::make_shared<RewardUI>(*rewardStage.find(stage), boxes_.at(stage).state); };
    if (!reward_.openIn(*this, make, 1)) return;
    reward_.get()->setPosition(POPUP_PLACE);
    VitalityLogic::playWindowEffect(*reward_.get(), POPUP_EFFECT);
}

bool VitalityUI::Box::record(int newState) {
    // Values above CLAIMED count as claimed.
    state = std::min<int>(newState, CLAIMED);
    picture->setTouchable(state != CLAIMED);
    ui::setBadge(picture, state == CLAIMABLE);
    if (state != CLAIMED) return true;
    picture->stopAll();  // an entrance that still waits would show it again
    // The stop may have caught the chest in the middle of a swing.
    picture->setRotation(0);
    picture->setVisible(false);
    return false;
}

void VitalityUI::addBox(const Stage &stage) {
    engine::Widget *picture = view().find("ImageView_box" + to_string(stage.points));
    // A stage without a picture gets no box, and the later updates pass over it.
    if (!picture) return;
    boxes_[stage.id] = {picture};
    picture->setVisible(false);
    ui::onTap(picture, [this, picture, id = stage.id] {
        // A chest that still moves isn't shaken again, but the tap asks for the reward popup all
        // the same.
        VitalityLogic::shakeEffect({picture}, TAP_SHAKE, 0);
        showReward(id);
    });
}

void VitalityUI::addRow(const VitalityLogic::Row &row) {
    const Task &task = *taskList.find(row.index);
    if (task.name == NEEDS_DOWNLOAD && !resmng::IS_DOWNLOAD) return;

    ui::LayoutView line("interface/UI_liveness_list");
    line.root()->setName("Task" + to_string(task.id));
    line.setText("Label_taskName", task.name);
    // The label is read when tapped, not now, since refresh may have changed it from a time to an
    // open way by then.
    line.onTap("Label_goto", [this, id = task.id] { VitalityLogic::goTo(id, lines_.at(id).row.limit); });

    VitalityLogic::playListeffect(*line.root(), task.id);
    view().get<engine::ListView>("ListView_livenesslist")->append(line.take());
    // The entry has to exist before showRow, which finds it with at().
    lines_[task.id].view = line;
    showRow(row);
}

void VitalityUI::showRow(const VitalityLogic::Row &row) {
    const Task &task = *taskList.find(row.index);
    Line &line = lines_.at(task.id);
    line.row = row;
    line.view.setText("Label_timeNum", to_string(row.times) + "/" + to_string(task.maxTimes));
    line.view.setText("Label_livenessNum", to_string(task.pointsFor(row.times)) + "/" + to_string(task.maxVit));
    line.view.setText("Label_goto", row.limit);
    line.view.setColor("Label_goto", row.color);
    // A finished task can't be tapped, so its label doesn't reach goTo, which would take it for a
    // level.
    line.view.get("Label_goto")->setTouchable(row.times < task.maxTimes);
}

void VitalityUI::showBar(double percent, double seconds) {
    auto *bar = view().get<engine::ProgressBar>("LoadingBar_jindutiao");
    // A fill that is still running would overwrite the new value.
    bar->stopAll();
    bar->setPercent(seconds > 0 ? 0 : percent);
    if (seconds > 0) bar->run(engine::ProgressBar::fill(seconds, 0, percent));
}
