// What floats above somebody's head: the name with its titles, the guild, the HP bar whose loss trails, task marks, and
// the numbers of blows. All actors' are drawn together, in front of the whole scene.
#pragma once

#include <memory>
#include <string>
#include <vector>

#include "native/view/FigureArt.h"

class Overhead {
public:
    explicit Overhead(std::shared_ptr<FigureArt> art) : art_(std::move(art)) {}

    struct Line {
        std::string text;
        engine::Color color;
        float size = 15;
    };
    void setLines(const std::vector<Line> &lines);               // from the head upwards
    void setMark(const std::string &sign, engine::Color color);  // "" for none
    void setBar(engine::Color color) { barColor_ = color; }

    enum class Blow : uint8_t { Given, Taken, Critical, Healed };
    // It parts to a side, -1 left or 1 right, and leaves the face free. Above every other neighbour it stands higher,
    // so that two don't read as one.
    void addNumber(int amount, Blow kind, int side, bool higher, int64_t now);

    // Where those on this side stand, which begin `aside` of the head.
    static engine::Vec2 numberPlace(engine::Vec2 head, int side, float aside);

    engine::Size size(bool bar) const;  // of names and bar

    // `head` is the point above which it starts. The bars of all actors come first, then the texts, then the numbers.
    void drawBar(engine::Renderer &renderer, const engine::DrawState &state, engine::Vec2 head, float share,
                 float seconds);
    void drawTexts(engine::Renderer &renderer, const engine::DrawState &state, engine::Vec2 head, bool bar,
                   int64_t now);
    // They begin `aside` of it.
    void drawNumbers(engine::Renderer &renderer, const engine::DrawState &state, engine::Vec2 head, float aside,
                     int64_t now);

private:
    struct Number {
        std::vector<std::shared_ptr<Cutout>> signs;
        int64_t start;
        Blow kind;
        int side;
        float lift;  // points
    };

    std::shared_ptr<FigureArt> art_;
    std::vector<std::shared_ptr<Cutout>> lines_;
    std::shared_ptr<Cutout> mark_;
    engine::Color barColor_;
    float trail_ = 1;  // what the bar showed before
    std::vector<Number> numbers_;
};
