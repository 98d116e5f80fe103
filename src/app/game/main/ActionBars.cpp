/*
 * A bar counts its steps in a repeating action on its own node and calls back once it is past
 * full. Gathering then compares the confirmed name with its own and gives up after PATIENCE steps;
 * drinking leaves after LINGERING. collectSuccess merely stores the name, and a later step of the
 * bar acts on it.
 */
#include "app/game/main/ActionBars.h"

#include "app/game/main/StageDirector.h"
#include "app/game/model/UserDataInfo.h"
#include "app/ui/FadeMsgPanel.h"
#include "native/role/GameRole.h"

namespace {

constexpr double STEP = 0.05;                // seconds
constexpr double AHEAD = 0.8;                // seconds: a gathering's bar is full so long before the server is done
constexpr int LINGERING = 3, PATIENCE = 30;  // steps beyond the full bar

const HudPartRow row = hudPartRow<ActionBars>(corner::BOTTOM);

void setGathering(bool gathering) {
    role().m_is_colleting = gathering;
    role().m_isReadyAttack = !gathering;
}

void takeAway(engine::Node *&bar) {
    if (bar) std::exchange(bar, nullptr)->remove();
}

}  // namespace

engine::Node *ActionBars::addBar(const std::string &caption, double steps, std::function<void(int)> beyond) {
    ui::LayoutView view("interface/UI_Collect_Loading");
    if (!view) return nullptr;
    view.setText("Label_Desc1", caption);
    engine::Node *bar = layers().msg_layer_->add(view.take());
    bar->setAnchor({0.5, 0.5});
    layers().part<StageDirector>()->place(Speaker::ActionBar, *bar);
    auto done = std::make_shared<int>(0);
    bar->run(engine::every(STEP, [view, done, steps = std::max(steps, 0.0), beyond = std::move(beyond)] {
        ++*done;
        // The maximum is at least 1, because a gathering of 0 seconds comes to 0 steps: its bar is
        // full at once and the first step already calls beyond(1).
        view.setPercent("LoadingBar_Collect", *done, std::max(steps, 1.0));
        if (*done > steps) beyond(*done - int(steps));
    }));
    return bar;
}

// --- gathering

void ActionBars::showCollectProcess(const std::string &name, int seconds) {
    setGathering(true);
    collectSuccess_name.reset();
    if (collect_panel) return;
    collect_panel = addBar(name, std::floor((seconds - AHEAD) / STEP), [this, name](int more) {
        if (more >= LINGERING && collectSuccess_name == name) return doCollectSuccess(name);
        if (more >= PATIENCE) breakCollect();
    });
}

void ActionBars::doCollectSuccess(const std::string &name) {
    // The message goes first: name refers to the copy inside the bar's own action, which may be
    // gone once breakCollect has removed the bar.
    FadeMsgPanel::show_common_msg("成功采集" + name);
    breakCollect();
}

void ActionBars::breakCollect() {
    setGathering(false);
    collectSuccess_name.reset();
    takeAway(collect_panel);
}

// --- drinking

void ActionBars::showHejiuProcess(const std::string &caption, int milliseconds) {
    breakHejiu();
    // A step is 50 ms, and a part of one counts as a whole: 3020 ms give 60.4, so 61 steps, and
    // the bar leaves at step 64.
    he_jiu_panel = addBar(caption, std::ceil(milliseconds / (1000 * STEP)), [this](int more) {
        if (more >= LINGERING) breakHejiu();
    });
}

void ActionBars::breakHejiu() {
    takeAway(he_jiu_panel);
}
