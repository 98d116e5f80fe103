// The wheel turns to its items, and one of them flies to its slot there.
#pragma once

#include "app/game/panel/tasks/WheelScene.h"

namespace guide {

class ItemIntro : public WheelScene {
public:
    ItemIntro(ui::Hud &hud, int typeId) : WheelScene(hud), typeId_(typeId) {}
    void start() override;

private:
    void arrived();

    int typeId_;
};

}  // namespace guide
