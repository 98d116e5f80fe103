/*
 * Stacks painted layers and shifts each sideways by its nearness, so that near ones move further
 * than far ones. Two offsets feed this: sway_ from an endless loop and side_ from look(). Both are
 * animated through shift(), which stores the new value and lets place() set the layers again.
 * Clouds drift inside their own layer, so their movement adds to the layer's. Petals and lanterns
 * are separate nodes, whose things start themselves anew after a flight.
 */
#include "app/game/login/Landscape.h"

#include "app/ui/SoftSprite.h"
#include "engine/core/Engine.h"
#include "engine/core/Random.h"
#include "engine/scene/ScreenWatch.h"

using namespace engine;

namespace {

constexpr float PAINTED_WIDTH = 1536;  // of each layer
constexpr float SWAY = 18, TURN = 44;  // how far the nearest layer moves, in points
constexpr double SWAY_TIME = 7;
constexpr int LOOKING = 1;

const char *const FOLDERS[]{"landscape/dawn/", "landscape/dusk/", "landscape/night/"};

float chance(float from, float to) {
    return from + (to - from) * float(Engine::get().random().unit());
}

// Crosses the screen for ever, first from where it stands.
Action drift(float from, float to, float start, double seconds) {
    // The first trip covers only the rest of the way, at the speed of the later ones: from -900 to
    // 900 in 110 s, a start at 0 leaves 55 s. The loop then jumps back to from, so both ends must
    // lie outside the screen.
    double rest = seconds * double((to - start) / (to - from));
    auto goTo = [](double time, float x, float end) {
        return tween(time, x, end, [](Node &node, float at) { node.setPosition(at, node.position().y); });
    };
    return sequence({goTo(rest, start, to), repeatForever(goTo(seconds, from, to))});
}

}  // namespace

Landscape::Landscape(Hour hour) : folder_(FOLDERS[int(hour)]) {
    coverScreen(*this);

    addPicture("sky", 0);
    addClouds();
    addPicture("far", 0.12f);
    addPicture("near", 0.3f);
    addPicture("lake", 0.45f);
    addPicture("mist", 0.6f);
    addPicture("front", 1);
    place();

    auto to = [this](float from, float side) { return ease(Easing::SineInOut, shift(sway_, SWAY_TIME, from, side)); };
    // Each half begins where the other ends, so the loop has no jump.
    run(repeatForever(sequence({to(-1, 1), to(1, -1)})));
}

Node *Landscape::addLayer(float nearness) {
    layers_.push_back({add(std::make_shared<Node>()), nearness});
    return layers_.back().node;
}

void Landscape::addPicture(const std::string &name, float nearness) {
    auto picture = std::make_shared<ui::SoftSprite>(folder_ + name + ".png", 0.2 + 0.3 * double(nearness));
    followScreen(*picture, [picture = picture.get()](Size screen) {
        // Leaves room for the farthest shift to both sides, 2 * (18 + 44) = 124 points: a screen
        // of 1600 gives 1724 / 1536, about 1.12. Narrow screens keep the scale of 1.
        picture->setScale(std::max(1.f, (screen.width + 2 * (SWAY + TURN)) / PAINTED_WIDTH));
    });
    addLayer(nearness)->add(std::move(picture));
}

void Landscape::addClouds() {
    constexpr int CLOUDS = 6;
    float half = Engine::get().screen().width / 2 + 260;
    Node *layer = addLayer(0.06f);
    for (int i = 0; i < CLOUDS; ++i) {
        auto cloud = std::make_shared<ui::SoftSprite>(folder_ + "cloud" + std::to_string(i + 1) + ".png", 1.5);
        // Steps of 0.37 modulo 1 scatter the starts: 0.13, 0.5, 0.87, 0.24, 0.61, 0.98, which
        // become -0.74 to 0.96 of half. With growing depth the clouds hang lower and are smaller,
        // fainter and slower.
        float depth = float(i) / CLOUDS, start = half * (2 * std::fmod(0.13f + 0.37f * float(i), 1.f) - 1);
        cloud->setPosition(start, 60 + 200 * (1 - depth) + chance(-16, 16));
        cloud->setScale(0.45f + 0.65f * (1 - depth));
        cloud->setOpacity(int(150 + 80 * (1 - depth)));
        cloud->run(drift(-half, half, start, double(110 + 90 * depth)));
        layer->add(std::move(cloud));
    }
}

void Landscape::place() {
    Vec2 center = Engine::get().center();
    // Positive offsets move the layers to the left: with both at 1, a nearness of 0.3 gives 0.3 *
    // 62 = 18.6 points, and the sky at 0 stays.
    for (const Layer &layer : layers_)
        layer.node->setPosition(center.x - layer.nearness * (SWAY * sway_ + TURN * side_), center.y);
}

void Landscape::look(float side, double seconds) {
    // A turn that still runs is stopped, and the new one starts from the present side_, so a quick
    // change doesn't jump. The sway has no such tag and goes on.
    stopByTag(LOOKING);
    run(ease(Easing::ExponentialOut, shift(side_, seconds, side_, side)), LOOKING);
}

Action Landscape::shift(float &offset, double seconds, float from, float to) {
    // The offset is held by reference, so it must be a member that lives as long as the landscape
    // running the action.
    return tween(seconds, from, to, [this, &offset](Node &, float at) {
        offset = at;
        place();
    });
}

// --- in the air

namespace {

// Keeps each of its things in the air: one that has crossed the screen begins anew elsewhere.
struct Air : Node {
    using Launch = std::function<void(Node &thing, bool first)>;

    Air(int count, const char *picture, const Launch &launch) {
        for (int i = 0; i < count; ++i) {
            auto thing = std::make_shared<ui::SoftSprite>(picture);
            // On the first launch things start spread over the screen instead of all at its edge.
            launch(*thing, true);
            add(std::move(thing));
        }
    }
};

void fall(Node &petal, bool first) {
    Size screen = Engine::get().screen();
    float size = chance(0.5f, 1.1f), top = screen.height + 20;
    float y = first ? chance(0, top) : top;
    // The fall ends 20 points below the screen: from 700 at 40 points a second, 720 points take 18
    // s.
    double seconds = double((y + 20) / chance(34, 62));
    petal.setScale(size);
    petal.setPosition(chance(-60, screen.width), y);
    petal.run(sequence({parallel({moveBy(seconds, {chance(60, 190), -y - 20}), rotateBy(seconds, chance(-900, 900)),
                                  turnAround(seconds, 0, chance(700, 1600))}),
                        callNode([](Node &node) { fall(node, false); })}));
}

void rise(Node &lantern, bool first) {
    Size screen = Engine::get().screen();
    float size = chance(0.28f, 1), y = first ? chance(150, screen.height) : 150, top = screen.height + 60;
    // Large lanterns seem nearer and rise faster: 29 points a second at size 1, about 15 at 0.28.
    double seconds = double((top - y) / (9 + 20 * size));
    lantern.setScale(size);
    lantern.setPosition(chance(0, screen.width), y);
    lantern.run(sequence(
        {parallel({moveBy(seconds, {chance(-90, 90), top - y}),
                   repeat(sequence({ease(Easing::SineInOut, rotateTo(2, 5)), ease(Easing::SineInOut, rotateTo(2, -5))}),
                          int(seconds / 4))}),
         callNode([](Node &node) { rise(node, false); })}));
}

}  // namespace

std::shared_ptr<Node> fallingPetals() {
    return std::make_shared<Air>(22, "landscape/petal.png", fall);
}

std::shared_ptr<Node> risingLanterns() {
    return std::make_shared<Air>(12, "landscape/lantern.png", rise);
}
