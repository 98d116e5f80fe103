#include "engine/scene/ScreenWatch.h"

#include "engine/core/Engine.h"
#include "engine/scene/Node.h"

namespace engine {

namespace {

class ScreenWatch : public Node {
public:
    explicit ScreenWatch(std::function<void(Size)> place) : place_(std::move(place)) {
        setVisible(false);
        place_(known_);
    }

    void onEnter() override {
        look();
        if (runningActions() == 0) run(every(Engine::FRAME_INTERVAL, [this] { look(); }));
    }

private:
    void look() {
        Size screen = Engine::get().screen();
        if (std::exchange(known_, screen) != screen) place_(screen);
    }

    std::function<void(Size)> place_;
    Size known_ = Engine::get().screen();
};

}  // namespace

void followScreen(Node &node, std::function<void(Size)> place) {
    node.addChild(std::make_shared<ScreenWatch>(std::move(place)));
}

void pinToScreen(Node &node, Vec2 point, Vec2 offset) {
    node.setPosition(offset);
    followScreen(node, [&node, point, before = Vec2{}](Size screen) mutable {
        Vec2 now{point.x * screen.width, point.y * screen.height};
        node.setPosition(node.position() + now - std::exchange(before, now));
    });
}

}  // namespace engine
