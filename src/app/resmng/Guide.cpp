/*
 * Shows a guide over the HUD and notes for each character which ones were seen. The notes are one
 * table for each panel, with the step as key and true as value. Both reading and writing go
 * through knownStep, so they agree on the key.
 */
#include "app/resmng/Guide.h"

#include "app/game/data/Guides.h"
#include "app/game/model/DataForOnlyUser.h"
#include "app/ui/Hud.h"

namespace resmng {

namespace {

constexpr int OVER_ALL = 1001;

// Weak, so that it does not keep a closed guide alive.
std::weak_ptr<engine::Node> guide_layer_only;

// The step that the texts have for this one; 0: none.
int knownStep(GuideInfo info) {
    const data::Guide *guide = data::prop_guide.find(info.panel);
    if (!guide) return 0;
    int steps = int(guide->steps.size());
    // A single guide is noted under 1 whatever step was asked for. With three steps, 2 stays 2 and
    // 4 becomes 0.
    if (steps <= 1) return 1;
    return info.step >= 1 && info.step <= steps ? info.step : 0;
}

}  // namespace

bool checkGuideIsPlay(GuideInfo info) {
    int step = knownStep(info);
    return !step || DataForOnlyUser::getInstance().getData(double(info.panel))[step].boolean();
}

void setGuidePlayed(GuideInfo info) {
    int step = knownStep(info);
    if (!step) return;
    DataForOnlyUser &notes = DataForOnlyUser::getInstance();
    // The stored table is read-only, so a copy takes the new step and then replaces it. The steps
    // seen before must be in that copy, or they would be lost.
    const LiteralTable *stored = notes.getData(double(info.panel)).table();
    LiteralTable played = stored ? *stored : LiteralTable();
    played.set(double(step), true);
    notes.setData(double(info.panel), std::move(played));
}

void showGuide(int panel, int step) {
    GuideInfo info{panel, step};
    auto shown = guide_layer_only.lock();
    if ((shown && shown->onStage()) || checkGuideIsPlay(info) || !makeGuidePanel) return;
    ui::Hud *hud = ui::Hud::current();
    if (!hud) return;
    auto guide = makeGuidePanel(info);
    hud->addChild(guide, OVER_ALL);
    guide_layer_only = guide;
}

}  // namespace resmng
