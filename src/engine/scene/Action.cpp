/*
 * Moves nodes through time by seeking: an action is an immutable Spec, and starting it creates an
 * ActionRun that holds the state of one run. A run is given an absolute time since its start, not
 * a step, and brings the node to that moment. Sequences, parallels, loops and easings translate
 * their own time into that of their parts and seek those in turn. Runs refer back to their Spec,
 * so the Action has to outlive them. Calls may stop the action midway, which is why the containers
 * test `on.node` after a seek.
 */
#include "engine/scene/Action.h"

#include <limits>
#include <numbers>
#include <utility>

#include "engine/core/Guard.h"
#include "engine/scene/ActionManager.h"
#include "engine/scene/Node.h"

namespace engine {

namespace {

// Infinity passes through sums and maxima, so a sequence or parallel with an endless part is
// endless itself.
constexpr double ENDLESS = std::numeric_limits<double>::infinity();

// --- values that change over a time

// `start(node)` gives the function of one run: it is called with the node and the share of the time, exactly 1 at last.
template <class Start>
Action interval(double seconds, Start start) {
    using Apply = decltype(start(std::declval<Node &>()));
    struct Run : ActionRun {
        Run(Apply apply, double seconds) : apply(std::move(apply)), seconds(seconds) {}
        void seek(RunningAction &on, double time) override {
            // The comparison comes first so that a duration of 0 gives share 1 and not 0 / 0.
            apply(*on.node, time >= seconds ? 1.f : float(time / seconds));
        }
        Apply apply;
        double seconds;
    };
    struct Spec : Action::Spec {
        Spec(double seconds, Start begin) : seconds(seconds), begin(std::move(begin)) {}
        double duration() const override { return seconds; }
        std::unique_ptr<ActionRun> start(Node &node) const override {
            return std::make_unique<Run>(begin(node), seconds);
        }
        double seconds;
        Start begin;
    };
    // Negative durations become 0: the end value is then set at the first seek.
    return Action(std::make_shared<Spec>(std::max(0.0, seconds), std::move(start)));
}

// From what the node has at the start to `target`.
template <class Value, class Get, class Set>
Action changeTo(double seconds, Value target, Get get, Set set) {
    return interval(seconds, [=](Node &node) {
        // `from` is read when the run starts, not when the action is made, so one action can be
        // run again from wherever the node is then.
        return [=, from = Value(get(node))](Node &node, float share) {
            set(node, share == 1 ? target : from + (target - from) * share);
        };
    });
}

// By `way`, on top of whatever else changes the value meanwhile.
template <class Value, class Get, class Set>
Action changeBy(double seconds, Value way, Get get, Set set) {
    return interval(seconds, [=](Node &node) {
        return [=, from = Value(get(node)), last = Value(get(node))](Node &node, float share) mutable {
            // What the value has moved since this run last set it came from others, and is added
            // to the base. With from 10 and way 100, share 0.1 sets 20; if another action makes
            // that 25, `from` becomes 15 and share 0.2 sets 35.
            from = from + (get(node) - last);
            last = from + way * share;
            set(node, last);
        };
    });
}

const auto POSITION = [](Node &node) { return node.position(); };
const auto SET_POSITION = [](Node &node, Vec2 position) { node.setPosition(position); };
const auto SCALE = [](Node &node) { return Vec2{node.scaleX(), node.scaleY()}; };
const auto SET_SCALE = [](Node &node, Vec2 scale) { node.setScale(scale.x, scale.y); };
const auto ROTATION = [](Node &node) { return node.rotation(); };
const auto SET_ROTATION = [](Node &node, float degrees) { node.setRotation(degrees); };
const auto OPACITY = [](Node &node) { return float(node.opacity()); };
const auto SET_OPACITY = [](Node &node, float opacity) { node.setOpacity(int(std::lround(opacity))); };

// --- calls

struct CallSpec : Action::Spec {
    struct Run : ActionRun {
        explicit Run(const CallSpec &spec) : spec(spec) {}
        void seek(RunningAction &on, double) override {
            // Marked before the call, so neither a return in time nor a seek from within the
            // function fires it again.
            if (std::exchange(fired, true)) return;
            guard("action", [&] { spec.function(*on.node); });
        }
        const CallSpec &spec;
        bool fired = false;
    };
    explicit CallSpec(std::function<void(Node &)> function) : function(std::move(function)) {}
    double duration() const override { return 0; }
    std::unique_ptr<ActionRun> start(Node &) const override { return std::make_unique<Run>(*this); }
    std::function<void(Node &)> function;
};

struct EverySpec : Action::Spec {
    struct Run : ActionRun {
        explicit Run(const EverySpec &spec) : spec(spec) {}
        void seek(RunningAction &on, double time) override {
            // Catches up after a long frame: with an interval of 0.5 and a first seek at 1.2 it
            // calls twice, for 0.5 and 1.0. Due times are multiples of the interval, so no error
            // adds up. An interval of 0 gives one call for each seek.
            do {
                if (double(calls + 1) * spec.interval > time + TIME_TOLERANCE) return;
                ++calls;
                // The call may stop the action, hence the test of `on.node` before the next round.
                guard("timer", spec.function);
            } while (on.node && spec.interval > 0);
        }
        const EverySpec &spec;
        uint64_t calls = 0;
    };
    EverySpec(double interval, std::function<void()> function) : interval(interval), function(std::move(function)) {}
    double duration() const override { return ENDLESS; }
    std::unique_ptr<ActionRun> start(Node &) const override { return std::make_unique<Run>(*this); }
    double interval;
    std::function<void()> function;
};

// --- actions made of actions

struct SequenceSpec : Action::Spec {
    struct Run : ActionRun {
        // The runs are empty until their turn, so that a step starts from the values its
        // predecessors have left.
        explicit Run(const SequenceSpec &spec) : spec(spec), runs(spec.steps.size()) {}

        void seek(RunningAction &on, double time) override {
            goBack(on, time);
            // Passes through as many steps as the time covers. With delay 0.5 and fade 0.2, time
            // 0.6 brings the delay to its end and then the fade to 0.1. Steps that are jumped over
            // still get their final seek, so their end values are set and their calls fire in
            // order.
            for (; on.node && present < runs.size(); ++present) {
                std::unique_ptr<ActionRun> &run = runs[present];
                if (!run) run = spec.steps[present].start(*on.node);
                double seconds = spec.steps[present].duration();
                // The tolerance can finish a step slightly early, when the next one's own time
                // would still be below 0.
                double own = std::max(0.0, time - spec.starts[present]);
                bool done = own + TIME_TOLERANCE >= seconds;
                run->seek(on, done ? seconds : own);
                if (!done) return;
            }
        }

        // Undoes steps when an easing turns time back: those that begin after `time` are brought
        // to their own 0, the last first, so that earlier values are restored in reverse. The runs
        // are kept, since they remember their start values and which calls have fired.
        void goBack(RunningAction &on, double time) {
            for (; on.node && present > 0 && time + TIME_TOLERANCE < spec.starts[present]; --present) {
                // After the last step `present` equals runs.size(). That place has an entry in
                // `starts`, the end, but no run.
                if (present < runs.size() && runs[present]) runs[present]->seek(on, 0);
            }
        }

        const SequenceSpec &spec;
        std::vector<std::unique_ptr<ActionRun>> runs;
        size_t present = 0;
    };

    explicit SequenceSpec(std::vector<Action> actions) : steps(std::move(actions)), starts{0} {
        // One entry more than there are steps: durations 0.5, 0.2 and 0 give 0, 0.5, 0.7, 0.7.
        for (const Action &step : steps) starts.push_back(starts.back() + step.duration());
    }
    double duration() const override { return starts.back(); }
    std::unique_ptr<ActionRun> start(Node &) const override { return std::make_unique<Run>(*this); }

    std::vector<Action> steps;
    std::vector<double> starts;  // of each step, and the end
};

struct ParallelSpec : Action::Spec {
    struct Run : ActionRun {
        Run(const ParallelSpec &spec, Node &node) : spec(spec) {
            // The parts start together, before any is sought, so they all read the node as it was
            // at the beginning.
            for (const Action &action : spec.all) parts.push_back({action.start(node), action.duration()});
        }
        void seek(RunningAction &on, double time) override {
            for (Part &part : parts) {
                // Shorter parts are held at their own end while the longer ones go on.
                double own = time + TIME_TOLERANCE >= part.seconds ? part.seconds : time;
                if (own == part.time) continue;  // has ended: others may change the same value now
                part.time = own;
                part.run->seek(on, own);
                if (!on.node) return;
            }
        }
        struct Part {
            std::unique_ptr<ActionRun> run;
            double seconds;
            // Below any real time, so that the first seek gets through even at 0 and parts without
            // duration take effect.
            double time = -1;
        };
        const ParallelSpec &spec;
        std::vector<Part> parts;
    };
    explicit ParallelSpec(std::vector<Action> actions) : all(std::move(actions)) {}
    double duration() const override {
        double longest = 0;
        for (const Action &action : all) longest = std::max(longest, action.duration());
        return longest;
    }
    std::unique_ptr<ActionRun> start(Node &node) const override { return std::make_unique<Run>(*this, node); }
    std::vector<Action> all;
};

struct ForeverSpec : Action::Spec {
    struct Run : ActionRun {
        explicit Run(const ForeverSpec &spec) : spec(spec) {}
        void seek(RunningAction &on, double time) override {
            for (;;) {
                // A new run for each round: relative moves go on from where the last round ended,
                // and calls can fire again.
                if (!run) run = spec.action.start(*on.node);
                double seconds = spec.action.duration();
                // With an action of 0.5 seconds, time 1.3 finishes two rounds in this loop and
                // leaves the third at 0.3.
                double own = std::max(0.0, time - double(rounds) * seconds);
                bool done = own + TIME_TOLERANCE >= seconds;
                run->seek(on, done ? seconds : own);
                if (!done || !on.node) return;
                run.reset();
                ++rounds;
                // Without a duration the time left over would not shrink, and the loop would not
                // end.
                if (seconds == 0) return;  // once a frame
            }
        }
        const ForeverSpec &spec;
        std::unique_ptr<ActionRun> run;
        uint64_t rounds = 0;
    };
    explicit ForeverSpec(Action action) : action(std::move(action)) {}
    double duration() const override { return ENDLESS; }
    std::unique_ptr<ActionRun> start(Node &) const override { return std::make_unique<Run>(*this); }
    Action action;
};

// --- easing

double bounceOut(double t) {
    constexpr double STEEPNESS = 7.5625, WIDTH = 2.75;
    constexpr struct {
        double until, middle, height;
    } BOUNCES[] = {{1, 0, 0}, {2, 1.5, 0.75}, {2.5, 2.25, 0.9375}, {2.75, 2.625, 0.984375}};
    // Four parabolas of equal steepness that meet at height 1, each with its lowest point at
    // middle / WIDTH. For t 0.5 the second applies: 0.5 - 1.5 / 2.75 is about -0.045, which gives
    // 0.0156 + 0.75 = 0.7656.
    for (const auto &bounce : BOUNCES) {
        double off = t - bounce.middle / WIDTH;
        if (t <= bounce.until / WIDTH) return STEEPNESS * off * off + bounce.height;
    }
    return 1;
}

double eased(Easing easing, double t, double rate) {
    constexpr double PI = std::numbers::pi;
    // Some curves do not reach 1 by themselves: ExponentialOut would stop at 1 - 1/1024, and the
    // last step of a sequence would not finish.
    if (t >= 1) return 1;
    switch (easing) {
        case Easing::ExponentialOut:
            return 1 - std::exp2(-10 * t);
        case Easing::SineOut:
            return std::sin(PI * t / 2);
        case Easing::SineInOut:
            return (1 - std::cos(PI * t)) / 2;
        case Easing::BounceOut:
            return bounceOut(t);
        case Easing::RateIn:
            return std::pow(t, rate);
        case Easing::RateOut:
            return std::pow(t, 1 / rate);
    }
    return t;
}

struct EaseSpec : Action::Spec {
    struct Run : ActionRun {
        Run(const EaseSpec &spec, Node &node) : spec(spec), run(spec.action.start(node)) {}
        void seek(RunningAction &on, double time) override {
            double seconds = spec.duration();
            // Bends the time and not the value: RateIn with rate 2 over 2 seconds seeks the inner
            // action at 0.5 when 1 second has passed. BounceOut makes this time run backwards in
            // places. A duration of 0 skips the division, and time 0 is then already the end.
            run->seek(on, seconds > 0 ? seconds * eased(spec.easing, time / seconds, spec.rate) : 0);
        }
        const EaseSpec &spec;
        std::unique_ptr<ActionRun> run;
    };
    EaseSpec(Easing easing, Action action, double rate) : easing(easing), action(std::move(action)), rate(rate) {}
    double duration() const override { return action.duration(); }
    std::unique_ptr<ActionRun> start(Node &node) const override { return std::make_unique<Run>(*this, node); }
    Easing easing;
    Action action;
    double rate;
};

}  // namespace

Action moveTo(double seconds, Vec2 position) {
    return changeTo(seconds, position, POSITION, SET_POSITION);
}
Action moveBy(double seconds, Vec2 way) {
    return changeBy(seconds, way, POSITION, SET_POSITION);
}
Action scaleTo(double seconds, float scale) {
    return scaleTo(seconds, scale, scale);
}
Action scaleTo(double seconds, float x, float y) {
    return changeTo(seconds, Vec2{x, y}, SCALE, SET_SCALE);
}
Action rotateTo(double seconds, float degrees) {
    return changeTo(seconds, degrees, ROTATION, SET_ROTATION);
}
Action rotateBy(double seconds, float degrees) {
    return changeBy(seconds, degrees, ROTATION, SET_ROTATION);
}
Action fadeTo(double seconds, int opacity) {
    return changeTo(seconds, float(opacity), OPACITY, SET_OPACITY);
}
Action fadeIn(double seconds) {
    return fadeTo(seconds, 255);
}
Action fadeOut(double seconds) {
    return fadeTo(seconds, 0);
}

Action curveTo(double seconds, Vec2 control1, Vec2 control2, Vec2 end) {
    return interval(seconds, [=](Node &node) {
        return [=, from = node.position()](Node &node, float t) {
            float s = 1 - t;
            // A cubic Bezier curve from the node's position at the start of the run. At t 0.5 the
            // four points weigh 1/8, 3/8, 3/8 and 1/8. The end is set directly, free of rounding.
            node.setPosition(t == 1 ? end
                                    : from * (s * s * s) + control1 * (3 * s * s * t) + control2 * (3 * s * t * t) +
                                          end * (t * t * t));
        };
    });
}

Action turnAround(double seconds, float fromDegrees, float byDegrees) {
    return interval(seconds, [=](Node &) {
        return [=](Node &node, float share) { node.setTurn(fromDegrees + byDegrees * share); };
    });
}

Action blink(double seconds, int times) {
    return interval(seconds, [=](Node &) {
        return [=](Node &node, float share) {
            float beat = share * float(times);
            // A beat is hidden in its first half and visible in its second. At share 1 the beat is
            // a whole number, which would count as hidden, so the end is tested separately.
            node.setVisible(share == 1 || beat - std::floor(beat) >= 0.5f);
        };
    });
}

Action tween(double seconds, float from, float to, std::function<void(Node &, float)> set) {
    return interval(seconds, [from, to, set = std::move(set)](Node &) {
        // `set` is taken by reference from the function kept in the Spec, so runs do not copy it;
        // like the other runs, this one relies on the Action staying alive.
        return [from, to, &set](Node &node, float share) {
            guard("action", [&] { set(node, share == 1 ? to : from + (to - from) * share); });
        };
    });
}

Action delay(double seconds) {
    // Does nothing to the node; its duration alone holds back the next step of a sequence.
    return interval(seconds, [](Node &) { return [](Node &, float) {}; });
}
Action callNode(std::function<void(Node &)> function) {
    return Action(std::make_shared<CallSpec>(std::move(function)));
}
Action call(std::function<void()> function) {
    return callNode([function = std::move(function)](Node &) { function(); });
}
Action show() {
    return callNode([](Node &node) { node.setVisible(true); });
}
Action hide() {
    return callNode([](Node &node) { node.setVisible(false); });
}
Action removeSelf() {
    return callNode([](Node &node) { node.remove(); });
}

Action sequence(std::vector<Action> steps) {
    return Action(std::make_shared<SequenceSpec>(std::move(steps)));
}
Action parallel(std::vector<Action> all) {
    return Action(std::make_shared<ParallelSpec>(std::move(all)));
}
Action repeat(Action action, int times) {
    // The copies share one Spec but get runs of their own, so relative changes add up. With times
    // 0 or less the sequence is empty and ends at once.
    return sequence(std::vector<Action>(size_t(std::max(0, times)), action));
}
Action repeatForever(Action action) {
    return Action(std::make_shared<ForeverSpec>(std::move(action)));
}
Action every(double interval, std::function<void()> function) {
    return Action(std::make_shared<EverySpec>(interval, std::move(function)));
}

Action ease(Easing easing, Action finite, float rate) {
    // An endless action has no share of its duration to bend, so it comes back unchanged.
    if (finite.duration() == ENDLESS) return finite;
    return Action(std::make_shared<EaseSpec>(easing, std::move(finite), rate));
}

}  // namespace engine
