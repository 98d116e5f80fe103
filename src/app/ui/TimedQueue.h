// Things that are shown one after another, however many come at once: gains, big messages, effects.
//
//     ui::TimedQueue<std::string> gains_{*this, 0.3, [this](const std::string &text) { floatUp(text); }};
//     gains_.push("获得金币 500");
//
// Its timer runs on the node: it pauses while the node is away, and ends with it. While `may` says no, all wait.
#pragma once

#include <functional>
#include <utility>

#include "app/resmng/Texts.h"
#include "app/ui/Later.h"

namespace ui {

template <class Thing>
class TimedQueue {
public:
    TimedQueue(
        engine::Node &node, double gap, std::function<void(const Thing &)> show,
        std::function<bool()> may = [] { return true; })
        : node_(node), gap_(gap), show_(std::move(show)), may_(std::move(may)) {}
    TimedQueue(const TimedQueue &) = delete;

    void push(Thing thing) {
        waiting_.pushBack(std::move(thing));
        if (!busy_) next();
    }
    int waiting() const { return waiting_.getSize(); }

private:
    void next() {
        busy_ = !waiting_.empty();
        if (!busy_) return;
        later(node_, gap_, [this] { next(); });
        if (may_()) show_(waiting_.popFront());
    }

    engine::Node &node_;
    double gap_;
    std::function<void(const Thing &)> show_;
    std::function<bool()> may_;
    resmng::Queue<Thing> waiting_;
    bool busy_ = false;
};

}  // namespace ui
