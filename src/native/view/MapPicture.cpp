/*
 * Paints a map into one image: a color for liquids at the back, the ground over it, then the props
 * from the upper rows to the lower. wholeMapPicture does this for a whole map on a worker and then
 * posts to the main queue, where the image becomes a texture and goes to the callback. The image
 * painted last is kept and shared under a lock.
 */
#include "native/view/MapPicture.h"

#include <map>
#include <mutex>

#include "engine/core/Engine.h"
#include "engine/core/MainQueue.h"
#include "engine/graphics/Pictures.h"
#include "engine/graphics/Renderer.h"
#include "engine/paint/Blanks.h"
#include "engine/paint/PaintCanvas.h"
#include "native/view/FigureArt.h"
#include "native/view/GroundPainter.h"

using engine::Engine;
using engine::Image;
using engine::Rect;
using engine::Vec2;

namespace {
constexpr float HIGHEST = 520;  // points that a prop rises above its foot
}

Image paintMap(const std::shared_ptr<const MapLook> &look, const Rect &area, float scale) {
    auto pixels = [scale](float length) { return int(std::lround(length * scale)); };
    if (engine::paintsBlanks) return engine::blank(pixels(area.width), pixels(area.height));
    GroundPainter painter(look, scale);
    Image ground = painter.paint(pixels(area.x), pixels(area.y), pixels(area.width), pixels(area.height));

    engine::PaintCanvas canvas({area.width, area.height}, scale);
    // Shines through what is liquid.
    canvas.fill(engine::PaintPath::rect(canvas.box()),
                engine::Color::rgb(look->liquid() == Ground::Lava ? 0xf07a22 : 0x4a9ac4));
    canvas.picture(ground, canvas.box());
    std::map<std::string, engine::Pictures::Pixels> known;
    for (const Prop &prop : look->props) {
        Vec2 at = prop.foot - Vec2{area.x, area.y};
        // A foot below the area still counts while its prop may reach up into it: with an area 600
        // high, one at 1100 is drawn and one at 1121 is not.
        if (at.x < -300 || at.y < -100 || at.x > area.width + 300 || at.y > area.height + HIGHEST) continue;
        std::string name = prop.picture();
        auto [found, isNew] = known.try_emplace(name);
        if (isNew) found->second = Engine::get().pictures().pixels(name, scale);
        const auto &[image, info] = found->second;
        if (image.empty()) continue;
        // info.foot is measured from the lower left corner of the picture, while y runs downwards
        // here. With a picture 120 high, foot.y 10 and at.y 300, the top lands at 190 and the
        // bottom at 310, 10 below the foot.
        canvas.picture(image,
                       {at.x - info.foot.x, at.y - info.size.height + info.foot.y, info.size.width, info.size.height});
    }
    return canvas.finish();
}

namespace {

// The latest is kept: the large map is opened again and again.
std::shared_ptr<const Image> paintWholeMap(const std::string &mapName, float pixelsWide) {
    static std::mutex turn;
    static std::tuple<std::string, float, bool> latest;
    static std::shared_ptr<const Image> image;
    // Held while painting too, so that a second caller who wants the same map waits and then takes
    // the finished image.
    std::lock_guard lock(turn);
    std::tuple wanted{mapName, pixelsWide, engine::paintsBlanks.load()};
    if (image && latest == wanted) return image;
    auto look = MapLook::load(mapName);
    if (!look) return std::make_shared<Image>();
    Rect whole{0, 0, float(look->width * resmng::TILE_WIDTH), float(look->height * resmng::TILE_HEIGHT)};
    image = std::make_shared<Image>(paintMap(look, whole, pixelsWide / whole.width));
    latest = wanted;
    return image;
}

}  // namespace

void wholeMapPicture(const std::string &mapName, float width, std::function<void(const engine::Picture &)> ready,
                     engine::Owner owner) {
    auto paint = [mapName, width, scale = Engine::get().renderer().artScale()] {
        return paintWholeMap(mapName, width * scale);
    };
    auto hand = [width, ready = std::move(ready)](const Image &image) {
        if (image.empty()) return ready({});
        Rect pixels{0, 0, float(image.width), float(image.height)};
        ready({Engine::get().renderer().createTexture(image),
               pixels,
               {width, width * pixels.height / pixels.width},
               {},
               {}});
    };
    // Without a window no worker is used: the painting itself runs in the queue. The callback goes
    // through the queue either way.
    if (!Engine::get().renderer().window()) return Engine::get().queue().post([=] { hand(*paint()); }, owner);

    FigureArt::get()->work([=] {
        auto image = paint();
        Engine::get().queue().post([=] { hand(*image); }, owner);
    });
}
