/*
 * Checks the timing and the end values of actions that run on nodes. The fixture puts one node on
 * a stage; run hands it an action, and nothing happens until the stage steps or advances. Most
 * expectations compare a state at a chosen moment with the sum of the durations before it.
 */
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

// The 23rd step of 0.05 falls at 1.15 seconds whatever the frame. A frame of 0.23 holds four steps
// and must carry the remaining 0.03 over, or the bar would fall behind.
TEST_F(ActionTest, ShortStepsKeepTheirPaceAtAnyFrameRate) {
    for (double frame : {1.0 / 60, 1.0 / 30, 0.07, 0.23}) {
        Node *bar = stage.scene->add(std::make_shared<Node>());
        // A weak pointer, because a shared one would keep the node alive after it removes itself.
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

// The comparisons are exact: the last update has to set the target itself, not a sum of small
// changes that ends near it.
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

// Each move adds its own change to the position. If it wrote positions counted from its start, the
// moves would overwrite each other.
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

// Twelve times 5 / 0.6 would be 100 on paper, but the sum in doubles stays just below, so the bar
// needs a thirteenth step, at 0.65 seconds.
TEST_F(ActionTest, BarThatGrowsInDoublesIsFullOnTheThirteenthStep) {
    double shown = 0;
    int steps = 0;
    node->run(every(0.05, [&] {
        ++steps;
        shown += 5 / 0.6;
        if (shown >= 100) node->stopAll();
    }));
    stage.advance(0.6499);
    EXPECT_EQ(steps, 12);
    stage.advance(2);
    EXPECT_EQ(steps, 13);
}

// The sequence started from within a call waits for the next pass, hence 'd' before 'e'. After
// removeSelf the rest is dropped and '!' is never noted.
TEST_F(ActionTest, BeginsInTheNextPassAndStepsOfNoLengthShareOne) {
    std::string log;
    auto note = [&log](char letter) { return call([&log, letter] { log += letter; }); };
    node->run(sequence({note('a'), hide(), note('b'), delay(0.1), note('c'), call([&] {
                            node->run(sequence({note('e'), removeSelf(), note('!')}));
                        }),
                        note('d')}));
    EXPECT_EQ(log, "");
    stage.step(0.1);
    EXPECT_EQ(log, "abcd");
    auto held = node->shared();
    stage.step(0);
    EXPECT_EQ(log, "abcde");
    EXPECT_FALSE(held->onStage());
}

// A call fires when the eased progress passes its share of the chain: SineInOut reaches 0.25 at a
// third of a second. BounceOut nears 1 early and falls back, yet the last call must wait for the
// real end.
TEST_F(ActionTest, EasedChainFiresEachCallOnceAndInOrder) {
    struct Case {
        Easing easing;
        std::vector<double> times;  // of the calls, of a chain of four delays of 0.25 s
    } cases[] = {
        {Easing::SineInOut, {0.333, 0.5, 0.667, 1}},
        {Easing::SineOut, {0.161, 0.333, 0.540, 1}},
        {Easing::ExponentialOut, {0.042, 0.1, 0.2, 1}},
        {Easing::BounceOut, {0.182, 0.257, 0.315, 1}},  // comes close to the end three times before
    };
    for (const Case &each : cases) {
        std::vector<double> times;
        double now = 0;
        std::vector<Action> chain;
        for (int i = 0; i < 4; ++i) {
            chain.push_back(delay(0.25));
            chain.push_back(call([&] { times.push_back(now); }));
        }
        node->run(ease(each.easing, sequence(chain)));
        while (now < 1.5) now += 0.001, stage.engine.actions().advance(0.001);
        ASSERT_EQ(times.size(), 4u);
        for (size_t i = 0; i < 4; ++i) EXPECT_NEAR(times[i], each.times[i], 0.002) << int(each.easing) << " " << i;
    }
}

// BounceOut touches its end at 1 / 2.75 and is back at 0.75 when 1.5 / 2.75 has passed: 0.75 * 200
// = 150, halfway back through the second move.
TEST_F(ActionTest, MovementsFollowAnEasingThatRunsBackwards) {
    node->run(ease(Easing::BounceOut, sequence({moveBy(0.5, {100, 0}), moveBy(0.5, {100, 0})})));
    stage.engine.actions().advance(1 / 2.75);
    EXPECT_NEAR(node->position().x, 200, 0.01);
    stage.engine.actions().advance(0.5 / 2.75);
    EXPECT_NEAR(node->position().x, 150, 0.01);
    stage.engine.actions().advance(1);
    EXPECT_EQ(node->position().x, 200);
}

// The exception of the first call must not end the timer. The third call stops it by tag 7, and
// the action with tag 8 runs on.
TEST_F(ActionTest, TimerSurvivesAFailureAndMayStopItself) {
    int calls = 0;
    node->run(every(0.1,
                    [&] {
                        if (++calls == 1) throw std::runtime_error("broken");
                        if (calls == 3) node->stopByTag(7);
                    }),
              7);
    node->run(repeatForever(delay(1)), 8);
    stage.advance(1);
    EXPECT_EQ(calls, 3);
    EXPECT_FALSE(node->isRunning(7));
    EXPECT_EQ(node->runningActions(), 1u);
}

// A step of 30 seconds is cut to 0.25, which holds two ticks of 0.1 instead of 300.
TEST_F(ActionTest, StallCountsAQuarterSecond) {
    int calls = 0;
    node->run(every(0.1, [&] { ++calls; }));
    stage.step(30);
    EXPECT_EQ(calls, 2);
}

// Three rounds of 0.2 seconds come first. At 0.35 two moves are done and the second turn is half
// done: 90 + 45 = 135. The parallel part lasts as long as its longest member, 0.3, so blinking
// begins at 0.9 and ends visible at 1.3.
TEST_F(ActionTest, CombinedActionsTakeTheirTurns) {
    node->run(sequence({repeat(sequence({moveBy(0.1, {10, 0}), rotateBy(0.1, 90)}), 3),
                        parallel({scaleTo(0.1, 2, 3), fadeTo(0.3, 100), curveTo(0.2, {0, 50}, {50, 50}, {50, 0})}),
                        blink(0.4, 2)}));
    stage.advance(0.35);
    EXPECT_NEAR(node->position().x, 20, 0.01);
    EXPECT_NEAR(node->rotation(), 135, 0.01);
    stage.advance(0.35);
    EXPECT_NEAR(node->position().y, 37.5, 0.01) << "in the middle of the curve";
    stage.advance(0.25);
    EXPECT_EQ(node->position(), (Vec2{50, 0}));
    EXPECT_EQ(node->scaleY(), 3);
    EXPECT_EQ(node->opacity(), 100);
    EXPECT_FALSE(node->visible());
    stage.advance(0.35);
    EXPECT_TRUE(node->visible());
    EXPECT_EQ(node->runningActions(), 0u);
}
