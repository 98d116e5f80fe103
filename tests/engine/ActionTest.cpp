#include "engine/scene/Action.h"

#include <gtest/gtest.h>

#include "Stage.h"

using namespace engine;

namespace {

struct ActionTest : testing::Test {
    Stage stage;
    Node *node = stage.scene->add(std::make_shared<Node>());
};

}  // namespace

TEST_F(ActionTest, ShortStepsKeepTheirPaceAtAnyFrameRate) {
    for (double frame : {1.0 / 60, 1.0 / 30, 0.07, 0.23}) {
        Node *bar = stage.scene->add(std::make_shared<Node>());
        std::weak_ptr<Node> alive = bar->shared();
        int steps = 0;
        bar->run(repeatForever(sequence({delay(0.05), callNode([&](Node &self) {
                                             if (++steps == 23) self.remove();
                                         })})));
        double time = 0;
        for (; time + frame < 1.149; time += frame) stage.step(frame);
        EXPECT_TRUE(alive.lock()) << frame;
        stage.step(1.15 - time);
        EXPECT_EQ(steps, 23) << frame;
        EXPECT_FALSE(alive.lock()) << frame;
    }
}

TEST_F(ActionTest, EndsExactlyOnItsTarget) {
    node->setRotation(-1080.3f);
    node->run(rotateTo(0.3, 0));
    node->run(moveTo(0.1, {0.1f, 0.7f}));
    node->run(fadeOut(0.2));
    stage.advance(1);
    EXPECT_EQ(node->rotation(), 0);
    EXPECT_EQ(node->position(), (Vec2{0.1f, 0.7f}));
    EXPECT_EQ(node->opacity(), 0);
    EXPECT_EQ(node->runningActions(), 0u);
}

TEST_F(ActionTest, TwoMovesAtOnceAddUp) {
    node->setPosition(100, 100);
    node->run(moveBy(1, {50, 0}));
    node->run(ease(Easing::SineOut, moveBy(0.5, {0, 30})));
    node->run(sequence({delay(0.5), moveBy(0.5, {0, -30})}));
    stage.advance(0.5);
    EXPECT_NEAR(node->position().y, 130, 0.01);
    stage.advance(1);
    EXPECT_NEAR((node->position() - Vec2{150, 100}).length(), 0, 0.01);
}
