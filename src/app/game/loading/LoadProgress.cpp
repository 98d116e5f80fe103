/*
 * Draws a bar whose filling is a looping animation behind a clipping panel: a new percentage only
 * resizes that panel and moves the spark to its end.
 */
#include "app/game/loading/LoadProgress.h"

#include "engine/core/Engine.h"
#include "engine/graphics/Pictures.h"
#include "engine/scene/FrameAnimation.h"

using namespace engine;

namespace {

constexpr float MARGIN = 24;  // at each end of the filling
constexpr int FRAMES = 10;
constexpr double FRAME_TIME = 0.1;
constexpr Vec2 SPARK_ANCHOR{0.8f, 0.5f};

}  // namespace

LoadProgress::LoadProgress() {
    Engine::get().pictures().loadSheet("interface/big_pucture/newloading.plist");
    auto *ground = add(std::make_shared<Sprite>("#loadingbg.png"));
    ground->align({0, 0}, {0, 0});
    // Has to precede the mask and setPercent, which both measure by this size.
    setSize(ground->size());

    mask_ = add(std::make_shared<Panel>());
    mask_->setPosition(MARGIN, 0);
    mask_->setClipping(true);
    mask_->add(FrameAnimation("bar%02d.png", 1, FRAMES, FRAME_TIME).looping())->align({0, 0.5}, {0, size().height / 2});
    spark_ = add(FrameAnimation("spr%02d.png", 1, FRAMES, FRAME_TIME).looping());
    spark_->setAnchor(SPARK_ANCHOR);
    setPercent(0);
}

void LoadProgress::setPercent(float percent) {
    // With a width of 548, 30 percent makes the mask 150 wide and puts the spark at 174.
    float width = (size().width - 2 * MARGIN) * std::clamp(percent, 0.f, 100.f) / 100;
    mask_->setSize({width, size().height});
    spark_->setPosition(MARGIN + width, size().height / 2);
}
