// An effect of the painted animations: once or for a while, on a spot or on its way from one to another.
#pragma once

#include <functional>
#include <memory>

#include "engine/scene/Node.h"
#include "native/view/FigureArt.h"

class EffectNode : public engine::Node {
public:
    // `path` of its animation file. Shows nothing until its first picture is there, and goes when it has played `times`
    // times.
    EffectNode(std::shared_ptr<FigureArt> art, const std::string &path, int times = 1);

    // Flies there and calls `arrived`; it turns into the direction of its way.
    void flyTo(engine::Vec2 target, float pointsPerSecond, std::function<void()> arrived);
    void setDelay(int64_t milliseconds) { delay_ = milliseconds; }
    void setHeight(float height) { height_ = height; }  // above the ground, while it sorts by its foot

protected:
    void draw(engine::Renderer &renderer, const engine::DrawState &state) override;
    void onEnter() override;

private:
    int64_t age() const;

    std::shared_ptr<FigureArt> art_;
    std::shared_ptr<const Strip> strip_;
    int times_;
    int64_t began_ = -1, delay_ = 0;
    float height_ = 0, heading_ = 0;
    bool flies_ = false;
};
