// What a finger can't have meant; the TouchDispatcher drops it.
//
// The second touch of a double tap means what the first one meant. It presses nothing that has come to its place in
// between: no button that opened there, and none that lay behind a box that closed. Rows, cells, plus and minus stay as
// quick as the finger, also when a refresh makes them anew; and a cross behind a cross is meant.
//
// A box that comes unasked sleeps until it can be noticed.
#pragma once

#include <functional>
#include <memory>
#include <string>
#include <vector>

#include "engine/core/Types.h"

namespace engine {

class Node;

class TapSense {
public:
    // Two touches are one double tap when at most so many milliseconds lie between them. Whoever else guards against a
    // second tap, such as payments, does it by this figure.
    static constexpr int64_t DOUBLE_TAP = 420;

    using TakerAt = std::function<std::shared_ptr<Node>(Vec2 point)>;
    explicit TapSense(TakerAt takerAt) : takerAt_(std::move(takerAt)) { current_ = this; }
    ~TapSense() { current_ = nullptr; }
    static TapSense &get() { return *current_; }  // of the engine's dispatcher

    bool isMistaken(Vec2 point) const;  // a touch that began there now would be dropped
    // When the touch that is being handled began; without one, the present.
    int64_t touchedAt() const;
    // For a box that has just opened. Unless a touch has opened it, all touches on it are dropped for half a second,
    // and for a whole one while the finger taps on.
    void letSleep(Node &box);

    // --- from the dispatcher
    struct Tap {
        std::weak_ptr<Node> taker, holder;
        std::string name;
        Rect area;  // of the taker, when the finger came down
        Vec2 point;
        int64_t endedAt;
        bool onCross = false;
    };
    static Tap tapOn(Node &taker);
    bool drops(Vec2 point);
    void touchEnded(Tap tap, Vec2 start, Vec2 end);  // it was a tap if both are at one place
    void handle(int64_t beganAt, const std::function<void()> &touch);

private:
    struct Sleeper {
        std::weak_ptr<Node> box;
        int64_t since;
    };

    bool isNew(const Node &taker, Vec2 point) const;
    bool isAsleep(const Node &taker) const;

    static inline TapSense *current_ = nullptr;
    TakerAt takerAt_;
    Tap last_{.endedAt = INT32_MIN};
    int64_t lastDrop_ = INT32_MIN;
    std::vector<Sleeper> sleepers_;
    int handling_ = 0;       // touches
    int64_t touchedAt_ = 0;  // the last of them
};

}  // namespace engine
