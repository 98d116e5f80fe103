// A stage without a window for tests: it has a running scene, its time is advanced by hand, and fingers are fed to it.
#pragma once

#include <memory>

#include "engine/core/Engine.h"
#include "engine/scene/ActionManager.h"
#include "engine/scene/Node.h"
#include "engine/scene/TapSense.h"
#include "engine/scene/Touch.h"
#include "engine/ui/Widget.h"

struct Stage {
    engine::Engine engine;
    engine::Scene *scene;

    explicit Stage(engine::EngineOptions options = {}) : engine(headless(std::move(options))) {
        auto first = std::make_shared<engine::Scene>();
        scene = first.get();
        engine.replaceScene(std::move(first));
        engine.step(0);
    }

    void advance(double seconds) { engine.advance(seconds); }
    void step(double seconds = engine::Engine::FRAME_INTERVAL) { engine.step(seconds); }

    void press(engine::Vec2 point, int finger = 0) { engine.touches().began(finger, point); }
    void move(engine::Vec2 point, int finger = 0) { engine.touches().moved(finger, point); }
    void release(engine::Vec2 point, int finger = 0) { engine.touches().ended(finger, point); }
    void touch(engine::Vec2 point) { press(point), release(point); }
    // Not before what lies there can be tapped.
    void tap(engine::Vec2 point) {
        if (engine::TapSense::get().isMistaken(point)) advance(0.5);
        touch(point);
    }
    void drag(engine::Vec2 from, engine::Vec2 to) { press(from), move(to), release(to); }

private:
    static engine::EngineOptions headless(engine::EngineOptions options) {
        options.headless = true;
        options.sound = false;
        options.everyFrame = false;
        if (options.resources.empty()) options.resources = {"res"};
        return options;
    }
};

// A touchable area and nothing else. It stands with its lower left corner at the given place.
struct Area : engine::Widget {
    explicit Area(engine::Rect area = {}) {
        setChildOrigin(ChildOrigin::Corner);
        setSize({area.width, area.height});
        align({0, 0}, {area.x, area.y});
        setTouchable(true);
    }
    std::shared_ptr<engine::Widget> cloneSelf() const override { return std::make_shared<Area>(); }
    bool clips() const override { return clipping; }
    bool clipping = false;
};
