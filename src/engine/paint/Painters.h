// The painters by kind. Each paints one family of pictures on a canvas of the wanted size, from the options of a look;
// the option "painter" names them.
#pragma once

#include <string_view>

#include "engine/paint/PaintCanvas.h"
#include "engine/paint/PaintCatalogue.h"

namespace engine {

class Painter;

// What is to be painted.
struct PaintJob {
    const PaintOptions &options;
    std::string_view name;         // of the picture, with the folders that were asked for
    std::vector<int> numbers;      // those found in the picture's name
    int step = 0;                  // the last number's place in the range of its pattern, from 0: a grade, or a frame
    int steps = 1;                 // how many the range has
    uint32_t seed = 0;             // of the name
    std::string text;              // the option of this name, or what stood for "*" in the picture's name
    const Painter *art = nullptr;  // paints other pictures, for those that are made of several

    int number() const { return numbers.empty() ? 0 : numbers[0]; }
    float share() const { return steps > 1 ? float(step) / float(steps - 1) : 0; }
    Color color(const char *key, std::string_view fallback) const { return options.color(key, fallback); }
};

using PaintFunction = void (*)(PaintCanvas &canvas, const PaintJob &job);

// The painter of this name, or null.
PaintFunction findPainter(std::string_view name);

}  // namespace engine
