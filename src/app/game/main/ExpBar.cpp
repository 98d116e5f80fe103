#include "app/game/main/ExpBar.h"

#include "app/game/main/GameUILayer.h"
#include "app/game/model/UserDataInfo.h"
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

    float width = hud.size().width / hud.global_ui_scale_, length = width - 2 * MARGIN;
    for (engine::Widget *wide : {view_.root(), back}) wide->setSize({width, wide->size().height});
    bar->setSize({length, bar->size().height});
    bar->align({0.5, 0.5}, {width / 2, MIDDLE});
    for (int part = 1; part < PARTS; ++part) {
        std::shared_ptr<engine::Widget> copy = tick->clone();
        copy->align({0.5, 0.5}, {MARGIN + length * float(part) / PARTS, MIDDLE});
        tick->parent()->addChild(std::move(copy));
    }
    tick->setVisible(false);
    updateExpInfo();
}

void ExpBar::updateExpInfo() {
    const GameRole &role = UserDataInfo::getInstance().getMainRole();
    view_.setPercent("LoadingBar_expbar", role.mExperience, role.mExperienceNext);
}
