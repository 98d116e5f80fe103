/*
 * Checks the tree of nodes: how nodes come to and leave the stage, how their actions and hooks
 * follow that, and how places, look-up and order work among them. Tests build small trees with
 * `make`, which hangs a node into the scene or under a given parent, and let time pass through the
 * Stage. Parents own their children, so a test that takes a node off and uses it again holds a
 * shared pointer of its own. `detach` and `remove` both take a node out of its parent, but only
 * `remove` ends what runs on it and below it.
 */
#include "engine/scene/Node.h"

#include <gtest/gtest.h>

#include "Stage.h"

using namespace engine;

namespace {

struct NodeTest : testing::Test {
    Stage stage;

    // Without a parent the node goes straight into the scene. The pointer returned does not own
    // it.
    Node *make(Node *parent = nullptr, const char *name = "") {
        Node *node = (parent ? parent : stage.scene)->add(std::make_shared<Node>());
        node->setName(name);
        return node;
    }
};

// Turning goes through sines and cosines, so places are compared by distance, not for equality.
void expectNear(Vec2 a, Vec2 b) {
    EXPECT_LT((a - b).length(), 0.01f) << a.x << "," << a.y << " " << b.x << "," << b.y;
}

}  // namespace

TEST_F(NodeTest, DetachFreezesActionsAndRemoveEndsThem) {
    auto view = make()->shared();
    int ticks = 0;
    // The action runs on a child, so the test also shows that freezing and ending reach below the
    // node they are called on.
    make(view.get())->run(every(0.65, [&] { ++ticks; }));
    stage.advance(0.6);
    view->detach();
    stage.scene->add(view);
    // 0.6 + 0.1 = 0.7 passes the first tick at 0.65, as if the view had never been away.
    stage.advance(0.1);
    EXPECT_EQ(ticks, 1) << "attached again in one call, it keeps in step";

    view->detach();
    // None of these five seconds count. The action has run for 0.7, and 0.5 more makes 1.2, short
    // of the second tick at 1.3. The next 0.1 reaches it.
    stage.advance(5);
    stage.scene->add(view);
    stage.advance(0.5);
    EXPECT_EQ(ticks, 1);
    stage.advance(0.1);
    EXPECT_EQ(ticks, 2);

    view->remove();
    stage.scene->add(view);
    stage.advance(5);
    EXPECT_EQ(ticks, 2);
}

// The three seconds off the stage must not use up the action. It starts once the node is added,
// from the 50 set in the meantime, and half of its 100 later the node is at 50 + 50 = 100. Being
// invisible does not stop it.
TEST_F(NodeTest, WhatStartsOffTheStageBeginsWhenItGetsThere) {
    auto sprite = std::make_shared<Node>();
    sprite->run(moveBy(1, {100, 0}));
    stage.advance(3);
    sprite->setPosition(50, 0);
    stage.scene->add(sprite)->setVisible(false);
    stage.advance(0.5);
    expectNear(sprite->position(), {100, 0});
}

TEST_F(NodeTest, HooksRunOnceForEachComingAndGoing) {
    std::string log;
    auto window = std::make_shared<Node>();
    Node *child = make(window.get());
    child->enterHook = [&] { log += "+"; };
    child->exitHook = [&] { log += "-"; };
    make()->add(window);
    Node *other = make();
    // Adding a node that already has a parent moves it. It is on the stage before and after, so
    // neither hook runs.
    other->add(window);
    EXPECT_EQ(log, "+") << "from one place on the stage to another";
    window->detach();
    // The window is already off the stage, so this must not run the exit hook a second time.
    window->remove();
    EXPECT_EQ(log, "+-");
    other->add(window);
    // Replacing the scene counts as leaving for the whole tree in it.
    stage.engine.replaceScene(std::make_shared<Scene>());
    stage.step();
    EXPECT_EQ(log, "+-+-");
}

// Each hook changes the tree that is just being walked.
TEST_F(NodeTest, HooksMayChangeTheTree) {
    // Both are held here, so they outlive being thrown out of the tree by the hooks.
    auto panel = std::make_shared<Node>(), late = std::make_shared<Node>();
    Node *first = make(panel.get()), *second = make(panel.get(), "second");
    // The first child removes its sibling before that one's turn and adds another. The walk has to
    // skip the one and still reach the other, or `late` would never take the panel away.
    first->enterHook = [&] { second->remove(), panel->add(late); };
    second->enterHook = [] { ADD_FAILURE() << "was removed before it came"; };
    late->enterHook = [&] { panel->remove(); };
    // Runs while the panel is leaving. The child made here joins a panel that is on its way out,
    // and so must not be counted as on the stage.
    late->exitHook = [&] { panel->removeAllChildren(), make(panel.get()); };
    stage.scene->add(panel);
    stage.step();
    EXPECT_FALSE(panel->parent());
    EXPECT_FALSE(late->onStage());
    EXPECT_FALSE(panel->children().front()->onStage());
}

TEST_F(NodeTest, ReplacedSceneIsSilentFromTheCallOn) {
    Node *old = make();
    int calls = 0;
    auto *area = stage.scene->add(std::make_shared<Area>(Rect{0, 0, 100, 100}));
    area->onTap([&] { ++calls; });
    // The first call replaces the scene in the middle of the sequence. Neither the second call nor
    // the action of the node made after this one may run any more, even within the same step.
    old->run(sequence({call([&] { stage.engine.replaceScene(std::make_shared<Scene>()); }), call([&] { ++calls; })}));
    make()->run(call([&] { ++calls; }));
    stage.step();
    EXPECT_EQ(calls, 0);
    EXPECT_NE(stage.engine.scene(), stage.scene);

    stage.engine.replaceScene(std::make_shared<Scene>());
    // The tap follows without a step of the test's own after the replacement, and no area may
    // answer it.
    stage.engine.scene()->add(std::make_shared<Area>(Rect{0, 0, 100, 100}))->onTap([&] { ++calls; });
    stage.tap({50, 50});
    EXPECT_EQ(calls, 0);
}

TEST_F(NodeTest, PlacesHoldInTurnedAndScaledParents) {
    Node *wheel = make();
    wheel->setSize({200, 100});
    wheel->align({0.5f, 0.5f}, {300, 300});
    wheel->setRotation(90);
    wheel->setScale(2, 1);
    // From the centre the corner lies at (-100, -50). Scaling makes that (-200, -50), a quarter
    // turn clockwise (-50, 200), and the centre at (300, 300) takes it to (250, 500). Turning
    // before scaling would give another point.
    expectNear(wheel->screenPoint({0, 0}), {250, 500});  // clockwise: the lower left corner goes up
    expectNear(wheel->ownPoint({250, 500}), {0, 0});

    Node *icon = make(wheel);
    icon->setPosition(10, 20);
    icon->detach();
    stage.scene->add(icon->shared());
    icon->setSize({10, 10});
    icon->align({1, 1}, {50, 50});
    icon->setScale(3);
    // The upper right corner was put at (50, 50), so the lower left is at 40. The icon's own scale
    // of 3 does not enter into this rectangle, nor does anything of the wheel it hung on before.
    EXPECT_EQ(icon->screenRect(), (Rect{40, 40, 10, 10}));
}

TEST_F(NodeTest, LookUpFindsTheNearestAndKeepsKindsApart) {
    Node *card = make();
    make(make(card), "Label ")->setTag(7);
    Node *near = make(card, "Label ");
    // A node of the same name sits one level deeper and was made earlier, yet the direct child
    // wins. Names have to match in full, including the space at the end.
    EXPECT_EQ(card->find("Label "), near);
    EXPECT_EQ(card->find("Label"), nullptr);
    EXPECT_EQ(card->find<Widget>("Label "), nullptr);

    Node *effect = card->add(std::make_shared<Node>(), 0, 5);
    Area *badge = card->add(std::make_shared<Area>(), 0, 5);
    // Both carry the tag 5. The look-up for widgets has to pass over the plain node.
    EXPECT_EQ(card->childByTag(5), effect);
    EXPECT_EQ(card->widgetByTag(5), badge);
}

TEST_F(NodeTest, ZOrdersSiblingsAndLaterOnesComeInFront) {
    Node *a = make(), *b = make(), *c = make();
    b->setZ(100'000'000);
    a->setZ(-10);
    Node *d = make();
    auto order = [&] {
        std::vector<Node *> nodes;
        for (auto &child : stage.scene->children()) nodes.push_back(child.get());
        return nodes;
    };
    // The lowest z comes first, which is the back. `c` and `d` share a z and keep the order in
    // which they were added.
    EXPECT_EQ(order(), (std::vector<Node *>{a, c, d, b}));
    b->setZ(0);
    // Back at the z of the others, `b` returns to its place by age between `a` and `c`, not to the
    // end as the last one changed.
    EXPECT_EQ(order(), (std::vector<Node *>{a, b, c, d}));
}
