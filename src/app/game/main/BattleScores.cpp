/*
 * The first scores of either kind build the panel and hide the tasks; later ones just replace
 * texts in it. The kind decides how the fields are read, and each leaves the other's labels alone.
 */
#include "app/game/main/BattleScores.h"

#include "app/game/main/InstanceOverlay.h"
#include "app/ui/Hud.h"

namespace {

const HudPartRow row = hudPartRow<BattleScores>(corner::LEFT);

// Two scores, the leader, one more value: what lies between is his name, which may hold commas.
std::string leaderIn(const resmng::Fields &values) {
    std::string name = values.text(2);
    // The last field isn't part of the name: 120, 90, A, B, 5 has five fields, so the loop stops
    // after B and gives "A,B".
    for (int i = 3; i < values.count() - 1; ++i) name += "," + values.text(i);
    return name;
}

}  // namespace

void BattleScores::showSMZCJiFen(Kind kind, const resmng::Fields &values) {
    if (!smzc_jifen_panel) {
        smzc_jifen_panel = addLayout("interface/UI_Instance_Scores", {0, 1}, {6, 100});
        hudPart<InstanceOverlay>()->hideTasks();
    }
    if (kind == OWN) return smzc_jifen_panel.setText("my_jifen", values.text(0) + "分" + values.text(1) + "人");
    smzc_jifen_panel.setText("shenzu", values.text(0) + "分");
    smzc_jifen_panel.setText("mozu", values.text(1) + "分");
    smzc_jifen_panel.setText("first", leaderIn(values));
}
