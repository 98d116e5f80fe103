/*
 * Keeps nodes placed by the size of the screen. An invisible child node compares that size with
 * the last one it knew, on entering the stage and then in an endlessly repeated action, and calls
 * its function when they differ. The helpers for moving, pinning, centring and covering all come
 * down to such a child.
 */
#include "engine/scene/ScreenWatch.h"

#include <utility>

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
        // A node that enters again may still have its action; a second one would only look twice.
        if (runningActions() == 0) run(repeatForever(call([this] { look(); })));
    }

private:
    void look() {
        Size screen = Engine::get().screen();
        if (std::exchange(known_, screen) != screen) place_(screen);
    }

    std::function<void(Size)> place_;
    Size known_ = Engine::get().screen();
};

Vec2 pointOf(Size screen, Vec2 share) {
    return {share.x * screen.width, share.y * screen.height};
}

}  // namespace

void followScreen(Node &node, std::function<void(Size)> place) {
    node.addChild(std::make_shared<ScreenWatch>(std::move(place)));
}

void moveWithScreen(Node &node, Vec2 point) {
    followScreen(node, [&node, point, before = pointOf(Engine::get().screen(), point)](Size screen) mutable {
        Vec2 now = pointOf(screen, point);
        // Only the difference is added: at point 0.5, a width going from 960 to 1200 moves the
        // node 120 to the right.
        node.setPosition(node.position() + now - std::exchange(before, now));
    });
}

void pinToScreen(Node &node, Vec2 point, Vec2 offset) {
    node.setPosition(pointOf(Engine::get().screen(), point) + offset);
    moveWithScreen(node, point);
}

void centerOnScreen(Node &node) {
    node.setAnchor({0.5, 0.5});
    pinToScreen(node, {0.5, 0.5});
}

void coverScreen(Node &node) {
    followScreen(node, [&node](Size screen) { node.setSize(screen); });
}

}  // namespace engine
