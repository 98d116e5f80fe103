// Plays without sense: it taps what a finger can reach, drags, types and opens windows, while the server kills the
// character, moves it, sorts its bag, is slow and drops the line. Now and then it looks for the way back to the bare
// HUD by taps alone; a screen that has none is a failure, and so is anything that got lost on the way. It begins at the
// login: with an odd seed it makes a new character, with an even one it takes one that is there.
//
// Each move is a line of a tour, so what it did can be played again without it. The same seed gives the same moves.
#pragma once

#include <functional>
#include <map>
#include <string>

#include "engine/core/Random.h"
#include "engine/core/Types.h"

namespace engine {
class Node;
}

class Monkey {
public:
    using Play = std::function<std::string(const std::string &line)>;  // gives what went wrong, or ""

    Monkey(uint32_t seed, Play play);

    // "", or what went wrong and all the lines that led there.
    std::string run(int moves);

private:
    using Counts = std::map<std::string, int>;  // taps, by the place of the widget in its window
    using Wanted = bool (*)(const engine::Node &widget);

    bool play(const std::string &line);
    bool findWayBack();

    std::string anyMove();
    std::string tap(Counts &counts, Wanted wanted = nullptr);
    std::string tapWidget() { return tap(tapped_); }
    std::string tapAnywhere();
    std::string drag();
    std::string type();
    std::string open();
    std::string wait();
    std::string resize();
    std::string mischief();

    std::string valueOf(std::string_view placeholder);
    engine::Vec2 anyPoint();
    template <class Range>
    const auto &oneOf(const Range &range) {
        return *std::next(std::begin(range), random_.between(0, int(std::size(range)) - 1));
    }
    template <class Range>
    const auto &byWeight(const Range &range);

    engine::Random random_;
    Play play_;
    std::string account_;
    Counts tapped_;
    std::string lines_, failure_;
};
