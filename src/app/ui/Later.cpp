/*
 * Runs delays, locks, pulses and countdowns as actions on a node. The tag is the only state: it
 * tells whether something is under way, and stopping it ends the wait. A countdown keeps a
 * deadline instead of counting ticks.
 */
#include "app/ui/Later.h"

#include <cstdio>

#include "engine/core/Clock.h"
#include "engine/core/Engine.h"

namespace ui {

namespace {

constexpr int COUNTDOWN = 7202;

int64_t now() {
    return engine::Engine::get().clock().monotonicMs();
}

}  // namespace

void later(engine::Node &node, double seconds, std::function<void()> call, int tag) {
    if (tag != engine::Node::NO_TAG) node.stopByTag(tag);
    node.run(engine::sequence({engine::delay(seconds), engine::call(std::move(call))}), tag);
}

void laterOnce(engine::Node &node, double seconds, std::function<void()> call, int tag) {
    if (!node.isRunning(tag)) later(node, seconds, std::move(call), tag);
}

// The lock is just a delay under the tag; when it runs out, the node is free again.
bool lockFor(engine::Node &node, double seconds, int tag) {
    if (node.isRunning(tag)) return false;
    node.run(engine::delay(seconds), tag);
    return true;
}

void pulse(engine::Node &node, float scale, double seconds, int tag) {
    if (node.isRunning(tag)) return;  // it is not at rest now
    // Taken in mid-pulse, a swollen scale would become the new rest, and the node would grow from
    // call to call.
    float rest = node.scaleX();
    node.run(engine::repeatForever(
                 engine::sequence({engine::scaleTo(seconds, rest * scale), engine::scaleTo(seconds, rest)})),
             tag);
}

std::string clockText(int64_t seconds) {
    long left = long(std::max<int64_t>(0, seconds));
    char text[32];
    if (left >= 3600) {
        std::snprintf(text, sizeof text, "%ld:%02ld:%02ld", left / 3600, left / 60 % 60, left % 60);
    } else {
        std::snprintf(text, sizeof text, "%02ld:%02ld", left / 60, left % 60);
    }
    return text;
}

void countdown(engine::Label &label, double seconds, std::function<void()> end, TimeFormat format) {
    stopCountdown(label);
    int64_t deadline = now() + int64_t(seconds * 1000);
    // Rounds up: 2300 ms left shows 3, 1 ms shows 1, and 0 comes only at the deadline.
    auto left = [deadline] { return std::max<int64_t>(0, (deadline - now() + 999) / 1000); };
    label.setText(format(left()));
    label.run(
        engine::every(0.1,
                      [&label, left, end = std::move(end), format = std::move(format), shown = int64_t(-1)]() mutable {
                          int64_t seconds = left();
                          // Looked at ten times a second, written once a second; -1 lets the first
                          // run through even at 0.
                          if (seconds == shown) return;
                          shown = seconds;
                          label.setText(format(seconds));
                          if (seconds > 0) return;
                          // Moved out before the stop destroys its holder. Called last, it may
                          // start a new countdown on this label.
                          auto finished = std::move(end);
                          stopCountdown(label);  // drops this very function
                          if (finished) finished();
                      }),
        COUNTDOWN);
}

void stopCountdown(engine::Label &label) {
    label.stopByTag(COUNTDOWN);
}

}  // namespace ui
