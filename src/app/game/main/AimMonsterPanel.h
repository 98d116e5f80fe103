// The monster under attack: name, level and health. What it loses trails behind.
#pragma once

#include "app/ui/LayoutView.h"
#include "engine/scene/Node.h"

class AliveGhost;
namespace engine {
class ProgressBar;
}

class AimMonsterPanel : public engine::Node {
public:
    AimMonsterPanel();

    void update_info(const AliveGhost &monster);     // shows it; the same one keeps its bars
    void updateHP(int oldHp, int newHp, int maxHp);  // leaves soon after 0
    void leave();                                    // a dying one goes by itself
    unsigned ghostId() const { return visible() ? ghostId_ : 0; }

private:
    static constexpr int TRAILING = 1, LEAVING = 2;

    ui::LayoutView view_;
    engine::ProgressBar *health_, *loss_;
    unsigned ghostId_ = 0;
};
