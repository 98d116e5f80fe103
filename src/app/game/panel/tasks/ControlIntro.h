// The stick and the wheel fly from the middle of the screen to their corners, and each is explained. The wheel's slots
// stay hidden until the job's first skill brings them.
#pragma once

#include "app/game/panel/tasks/WheelScene.h"

namespace guide {

class ControlIntro : public WheelScene {
public:
    using WheelScene::WheelScene;
    void start() override;

private:
    void flyIn(engine::Node &part, engine::Vec2 corner, engine::Vec2 fromMiddle, std::function<void()> done);
    void explainStick(int depthOfStick);
    void explainWheel();
};

}  // namespace guide
