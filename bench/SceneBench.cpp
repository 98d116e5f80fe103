// The same screen as nodes, and what a frame costs when much of it moves.
#include <benchmark/benchmark.h>

#include "Headless.h"
#include "Screen.h"
#include "engine/graphics/Atlas.h"
#include "engine/graphics/Renderer.h"
#include "engine/scene/ActionManager.h"
#include "engine/scene/Sprite.h"
#include "engine/ui/Label.h"

using namespace engine;

namespace {

// Times whole engine steps over a scene of icons and labels, steps with sprites that move and
// change pictures, and the action manager without any drawing. The stage opens an empty scene,
// steps once, and then loads the icon kinds into the engine's atlas for the sprites to share. The
// engine is declared before the pictures, so they are destroyed first.
struct BenchStage {
    Engine engine;
    std::vector<Picture> icons;

    BenchStage() : engine(headless()) {
        engine.replaceScene(std::make_shared<Scene>());
        engine.step(0);
        Atlas &atlas = engine.renderer().atlas();
        for (int i = 0; i < KINDS; ++i) {
            Atlas::Slot slot = atlas.add(iconImage(i));
            icons.push_back({atlas.texture(slot), slot.pixels, {ICON, ICON}, {}, {}});
        }
    }
    Sprite *addIcon(Node &parent, int i) {
        auto sprite = std::make_shared<Sprite>(icons[size_t(i % KINDS)]);
        sprite->align({0, 0}, iconPlace(i));
        return parent.add(std::move(sprite));
    }
};

void drawByNodes(benchmark::State &state) {
    BenchStage stage;
    Node *panel = nullptr;
    for (int i = 0; i < ICONS; ++i) {
        // A new parent for each 50 icons, which is one row on the screen: 30 panels in all. The
        // first icon, 0, makes the first panel, so the pointer is set before it is used.
        if (i % 50 == 0) panel = stage.engine.scene()->add(std::make_shared<Node>());
        stage.addIcon(*panel, i);
    }
    for (int i = 0; i < TEXTS; ++i) {
        auto label = std::make_shared<Label>(textOf(i), FONT_SIZE);
        label->align({0, 0}, textPlace(i));
        stage.engine.scene()->add(std::move(label));
    }
    int frame = 0;
    for (auto _ : state) {
        // The scene swings between x = 0 and 1, so its place differs in every frame.
        stage.engine.scene()->setPosition({float(++frame % 2), 0});  // what stands still is not drawn anew
        stage.engine.step(Engine::FRAME_INTERVAL);
    }
}
BENCHMARK(drawByNodes)->MeasureProcessCPUTime()->Unit(benchmark::kMicrosecond);

void moveAnimatedSprites(benchmark::State &state) {
    BenchStage stage;
    auto turnPicture = [&stage](Node &node, float share) {
        // The share runs from 0 to 1 and picks an index from 0 to 39; 0.5 gives 19. The cast needs
        // a sprite, so this may only run on one.
        static_cast<Sprite &>(node).setPicture(stage.icons[size_t(share * (KINDS - 1))]);
    };
    for (int i = 0; i < 300; ++i) {
        // Every fifth place is taken; the last is 1495, still among the 1500.
        Sprite *sprite = stage.addIcon(*stage.engine.scene(), i * 5);
        // The second move undoes the first, so the sprites don't drift away however long the run
        // is.
        sprite->run(repeatForever(sequence({moveBy(0.7, {40, 10}), moveBy(0.7, {-40, -10})})));
        sprite->run(repeatForever(tween(1, 0, 1, turnPicture)));
    }
    for (auto _ : state) stage.engine.step(Engine::FRAME_INTERVAL);
}
BENCHMARK(moveAnimatedSprites)->Unit(benchmark::kMicrosecond);

// Cost must grow with the number and no faster.
void stepActions(benchmark::State &state) {
    BenchStage stage;
    for (int i = 0; i < int(state.range(0)); ++i) {
        Node *node = stage.engine.scene()->add(std::make_shared<Node>());
        // Delays of 0.05 to 0.11 s give seven different cycle lengths, so the nodes don't all
        // change their action in the same frame.
        node->run(repeatForever(sequence({moveBy(0.5, {10, 0}), delay(0.05 + i % 7 * 0.01), moveBy(0.5, {-10, 0})})));
    }
    for (auto _ : state) stage.engine.actions().advance(Engine::FRAME_INTERVAL);
    state.SetItemsProcessed(state.iterations() * state.range(0));
}
BENCHMARK(stepActions)->Arg(1000)->Arg(10000)->Arg(100000)->Unit(benchmark::kMicrosecond);

}  // namespace
