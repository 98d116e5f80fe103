// A skill that was just learnt flies to its slot on the wheel, or to the portrait when it has none. The job's first one
// also brings the wheel's slots, and waits for a tap. It is on the wheel at once, however long the scene has to wait.
#pragma once

#include "app/game/panel/tasks/WheelScene.h"

namespace guide {

class SkillIntro : public WheelScene {
public:
    SkillIntro(ui::Hud &hud, int skill);
    void start() override;

private:
    engine::Widget &takeSlot(int slot);
    void popSlotsIn();
    void arrived(bool first);

    int skill_;
};

}  // namespace guide
