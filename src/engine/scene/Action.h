// Things that happen to a node over time: move, fade, wait, call.
//
//     icon->run(sequence({delay(0.5), fadeOut(0.2), call([this] { next(); }), removeSelf()}));
//
// An Action is a description: cheap to copy, run as often as one likes. Its first step comes in the next action pass.
// Time left over at a step's end counts for the next step, so short steps keep their pace at any frame rate.
#pragma once

#include <functional>
#include <memory>
#include <vector>

#include "engine/core/Types.h"

namespace engine {

class Node;
struct RunningAction;

// Sums of frame times miss a step's end by less than this.
constexpr double TIME_TOLERANCE = 1e-6;

// One run of an action on one node, as a function of the time since its start.
class ActionRun {
public:
    virtual ~ActionRun() = default;
    // Brings `on.node` to `time`, between 0 and the duration. Time may go back under an easing; what has fired once
    // stays fired. After a call into the game `on.node` may be null: the action was stopped, touch nothing more.
    virtual void seek(RunningAction &on, double time) = 0;
};

class Action {
public:
    struct Spec {
        virtual ~Spec() = default;
        virtual double duration() const = 0;  // seconds; infinity for endless ones
        virtual std::unique_ptr<ActionRun> start(Node &node) const = 0;
    };

    Action(std::shared_ptr<const Spec> spec) : spec_(std::move(spec)) {}
    double duration() const { return spec_->duration(); }
    std::unique_ptr<ActionRun> start(Node &node) const { return spec_->start(node); }

private:
    std::shared_ptr<const Spec> spec_;
};

Action moveTo(double seconds, Vec2 position);
Action moveBy(double seconds, Vec2 way);  // several at once add up
Action curveTo(double seconds, Vec2 control1, Vec2 control2, Vec2 end);
Action scaleTo(double seconds, float scale);
Action scaleTo(double seconds, float x, float y);
Action rotateTo(double seconds, float degrees);  // 1080 is three turns
Action rotateBy(double seconds, float degrees);
Action turnAround(double seconds, float fromDegrees, float byDegrees);  // about the vertical axis: a card flip
Action fadeTo(double seconds, int opacity);
Action fadeIn(double seconds);  // from the opacity that it has
Action fadeOut(double seconds);
Action blink(double seconds, int times);  // ends visible
// Any value: `set` gets from + (to - from) * share.
Action tween(double seconds, float from, float to, std::function<void(Node &, float)> set);

Action delay(double seconds);
Action call(std::function<void()> function);
Action callNode(std::function<void(Node &)> function);
Action show();
Action hide();
Action removeSelf();

Action sequence(std::vector<Action> steps);
Action parallel(std::vector<Action> all);
Action repeat(Action action, int times);
Action repeatForever(Action action);
// Calls `function` every `interval` seconds: the timer of a node.
Action every(double interval, std::function<void()> function);

// Bends the time of a whole finite action, sequences with calls included; calls still fire once and in order. RateIn is
// t^rate, RateOut t^(1 / rate).
enum class Easing : uint8_t { ExponentialOut, SineOut, SineInOut, BounceOut, RateIn, RateOut };
Action ease(Easing easing, Action finite, float rate = 1);

}  // namespace engine
