/*
 * Finds a painter's function by name: Painters.def is expanded twice, to declare the functions and
 * to fill the table that the first call builds.
 */
#include "engine/paint/Painters.h"

namespace engine {

#define PAINTER(name, function) void function(PaintCanvas &, const PaintJob &);
#include "engine/paint/Painters.def"
#undef PAINTER

PaintFunction findPainter(std::string_view name) {
    static const std::unordered_map<std::string_view, PaintFunction> PAINTERS = {
#define PAINTER(name, function) {#name, function},
#include "engine/paint/Painters.def"
#undef PAINTER
    };
    auto found = PAINTERS.find(name);
    return found == PAINTERS.end() ? nullptr : found->second;
}

}  // namespace engine
