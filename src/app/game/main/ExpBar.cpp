/*
 * Lays the experience bar across the whole screen, marks it in tenths and fits it anew through
 * followScreen; updateExpInfo sets only the fill.
 */
#include "app/game/main/ExpBar.h"

#include "app/game/main/GameUILayer.h"
#include "app/game/model/UserDataInfo.h"
#include "engine/scene/ScreenWatch.h"
#include "engine/ui/ImageView.h"
#include "engine/ui/ProgressBar.h"
#include "native/role/GameRole.h"

namespace {

constexpr float MARGIN = 48, MIDDLE = 10;  // of the bar
constexpr int PARTS = 10;

}  // namespace

ExpBar::ExpBar(GameUILayer &hud) : HudPart(hud), view_(addLayout("interface/UI_Main_Expbar", {0, 0})) {
    auto *bar = view_.get<engine::ProgressBar>("LoadingBar_expbar");
    engine::Widget *tick = view_.get("ImageView_line"), *back = view_.get("ImageView_expbar_bg");
    if (!bar || !tick || !back) return;

    std::vector<engine::Node *> ticks;
    // Nine ticks part ten tenths; the layout's own tick is just the pattern and is hidden once
    // copied.
    for (int part = 1; part < PARTS; ++part) ticks.push_back(tick->parent()->add(tick->clone()));
    tick->setVisible(false);
    engine::followScreen(*this, [this, bar, back, ticks](engine::Size screen) {
        // Screen points are divided by the HUD's scale. For a resulting width of 1096 the bar is
        // 1000 long and the ticks stand at 148, 248 and so on to 948.
        float width = screen.width / hud_.global_ui_scale_, length = width - 2 * MARGIN;
        for (engine::Widget *wide : {view_.root(), back}) wide->setSize({width, wide->size().height});
        bar->setSize({length, bar->size().height});
        bar->align({0.5, 0.5}, {width / 2, MIDDLE});
        for (size_t i = 0; i < ticks.size(); ++i)
            ticks[i]->align({0.5, 0.5}, {MARGIN + length * float(i + 1) / PARTS, MIDDLE});
    });
    updateExpInfo();
}

void ExpBar::updateExpInfo() {
    view_.setPercent("LoadingBar_expbar", role().mExperience, role().mExperienceNext);
}
