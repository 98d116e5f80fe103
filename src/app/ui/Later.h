// Small things about time that windows need: delays, locks, pulses and countdowns, all tied to a node and gone with it.
#pragma once

#include <functional>
#include <string>

#include "engine/scene/Node.h"
#include "engine/ui/Label.h"

namespace ui {

// Calls once after `seconds`. The same tag again starts the wait anew.
void later(engine::Node &node, double seconds, std::function<void()> call, int tag = engine::Node::NO_TAG);
// The same, but the first call wins while it waits.
void laterOnce(engine::Node &node, double seconds, std::function<void()> call, int tag);
// True when the node was free; it is locked for `seconds` then.
bool lockFor(engine::Node &node, double seconds, int tag);
// Grows and shrinks for ever, or until `node` is told to stop it by the tag.
void pulse(engine::Node &node, float scale = 1.15f, double seconds = 0.35, int tag = 7201);

// "05:09", "1:05:09"; never below zero.
std::string clockText(int64_t seconds);

// Counts down to a moment of the monotonic clock, so no stall makes it late. Ends with the label, or when another
// countdown starts on it.
using TimeFormat = std::function<std::string(int64_t secondsLeft)>;
void countdown(engine::Label &label, double seconds, std::function<void()> end = nullptr,
               TimeFormat format = clockText);
void stopCountdown(engine::Label &label);

}  // namespace ui
