// Something that takes the screen to teach the player: a tour, a scene, the popup of a new feature. Guides plays one
// at a time. It may be ended at any moment, and then puts back whatever it has moved, hidden or raised.
#pragma once

#include <functional>
#include <vector>

#include "engine/scene/Sprite.h"

namespace ui {
class Hud;
}

namespace guide {

// It counts from the screen's lower left corner.
class Guide : public engine::Node {
public:
    explicit Guide(ui::Hud &hud) : hud_(hud) {}

    virtual bool mayStart() const { return true; }  // until then it waits
    virtual void start() = 0;                       // goes on the stage, or has nothing to show and doesn't
    void end();                                     // harmless when it has ended

protected:
    void atEnd(std::function<void()> undo) { undo_.push_back(std::move(undo)); }  // the latest one runs first
    void raise(engine::Node &node, int z);                                        // until the end
    engine::Node *addLight(engine::Node &parent);                                 // rays that turn in the middle

    ui::Hud &hud_;

private:
    std::vector<std::function<void()>> undo_;
};

}  // namespace guide
