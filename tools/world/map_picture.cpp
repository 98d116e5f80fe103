// Paints a part of a map into a PNG, to be looked at: map_picture OUT.png MAP X Y [WIDTH HEIGHT] [SCALE], the middle in
// tiles.
#include <chrono>
#include <cstdio>
#include <cstdlib>

#include "engine/core/Clock.h"
#include "engine/core/Files.h"
#include "engine/core/Random.h"
#include "engine/graphics/PaintCanvas.h"
#include "engine/graphics/PaintedArt.h"
#include "native/view/GroundPainter.h"
#include "native/world/GameData.h"

using namespace engine;

int main(int count, char **arguments) {
    if (count < 5) return 2;
    Files files(".");
    files.addSearchPath("res");
    GameData::Services services;
    services.files = &files;
    GameData::setServices(&services);
    PaintedArt art(files);
    auto number = [&](int index, float fallback) {
        return count > index ? float(std::atof(arguments[index])) : fallback;
    };
    float width = number(5, 960), height = number(6, 640), scale = number(7, 1);
    auto look = MapLook::load(arguments[2]);
    if (!look) return 1;

    Vec2 corner{number(3, 0) * 48 - width / 2, number(4, 0) * 32 - height / 2};
    GroundPainter painter(look, scale);
    auto start = std::chrono::steady_clock::now();
    auto passed = [&] {
        return std::chrono::duration<double, std::milli>(std::chrono::steady_clock::now() - start).count();
    };
    Image ground = painter.paint(int(corner.x * scale), int(corner.y * scale), int(width * scale), int(height * scale));
    double first = passed();
    painter.paint(int(corner.x * scale), int(corner.y * scale), int(width * scale), int(height * scale));
    std::printf("%.0f ms with textures, %.0f ms without\n", first, passed() - first);

    PaintCanvas canvas({width, height}, scale);
    canvas.fill(PaintPath::rect(canvas.box()), Color::rgb(0x3f8fc0));
    canvas.picture(ground, canvas.box());
    for (const Prop &prop : look->props) {
        std::string name = prop.picture();
        auto info = art.find(name);
        Vec2 at = prop.foot - corner;
        if (!info || at.x < -300 || at.y < -300 || at.x > width + 300 || at.y > height + 500) continue;
        canvas.picture(art.paint(name, scale), {at.x - info->foot.x, at.y - info->size.height + info->foot.y,
                                                info->size.width, info->size.height});
    }
    return canvas.finish().savePng(arguments[1]) ? 0 : 1;
}
