/*
 * Keeps the undo steps of a guide and runs them when it ends, and makes the turning light.
 */
#include "app/game/panel/tasks/Guide.h"

#include <utility>

#include "engine/scene/ScreenWatch.h"

namespace guide {

namespace {
constexpr float LIGHT_SCALE = 2, LIGHT_TURN = 1080;
constexpr int LIGHT_OPACITY = 125;
constexpr double LIGHT_TIME = 5;
}  // namespace

void Guide::end() {
    // The list is emptied first, so a second call finds no step to repeat.
    auto undo = std::exchange(undo_, {});
    // Backwards, so that a node raised from 1 to 5 and then to 9 returns to 5 and finally to 1.
    for (auto step = undo.rbegin(); step != undo.rend(); ++step) (*step)();
    remove();
}

void Guide::raise(engine::Node &node, int z) {
    // It may be an ancestor, which its child must not own.
    atEnd([raised = node.weak_from_this(), before = node.z()] {
        if (auto node = raised.lock()) node->setZ(before);
    });
    node.setZ(z);
}

engine::Node *Guide::addLight(engine::Node &parent) {
    auto *light = parent.add(std::make_shared<engine::Sprite>("interface/big_pucture/bg_light.png"));
    engine::pinToScreen(*light, {0.5, 0.5});
    light->setScale(LIGHT_SCALE);
    light->setOpacity(LIGHT_OPACITY);
    light->run(engine::rotateTo(LIGHT_TIME, LIGHT_TURN));
    return light;
}

}  // namespace guide
