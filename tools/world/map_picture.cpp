// Paints a part of a map into a PNG, to be looked at: map_picture OUT.png MAP X Y [WIDTH HEIGHT] [SCALE], the middle in
// tiles, the size in points.
#include <cstdlib>

#include "engine/core/Engine.h"
#include "native/view/MapPicture.h"

int main(int count, char **words) {
    if (count < 5) return 2;
    auto number = [&](int index, float fallback) { return count > index ? float(std::atof(words[index])) : fallback; };
    engine::EngineOptions options;
    options.headless = true, options.sound = false, options.resources = {"res"};
    engine::Engine engine(options);
    auto look = MapLook::load(words[2]);
    if (!look) return 1;

    float width = number(5, 960), height = number(6, 640);
    engine::Vec2 middle = feetOf({std::atoi(words[3]), std::atoi(words[4])});
    return paintMap(look, {middle.x - width / 2, middle.y - height / 2, width, height}, number(7, 1)).savePng(words[1])
               ? 0
               : 1;
}
