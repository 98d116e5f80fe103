#include "engine/graphics/Renderer.h"

#include <SDL.h>

#include <stdexcept>

#include "engine/graphics/Atlas.h"
#include "engine/graphics/Output.h"

namespace engine {

namespace {

constexpr float SCREEN_HEIGHT = 640;
constexpr float NARROWEST = 4.f / 3, WIDEST = 2.2f;  // what lies beyond stays black
constexpr int FRAMES_AT_REST = 12;                   // before art is made anew for a window's new size

struct CloseWindow {
    void operator()(SDL_Window *window) const {
        SDL_DestroyWindow(window);
        SDL_QuitSubSystem(SDL_INIT_VIDEO);
    }
};
using Window = std::unique_ptr<SDL_Window, CloseWindow>;

Window openWindow(const RendererOptions &options) {
    if (SDL_InitSubSystem(SDL_INIT_VIDEO) != 0) throw std::runtime_error(std::string("no display: ") + SDL_GetError());
    Uint32 flags = SDL_WINDOW_RESIZABLE | SDL_WINDOW_ALLOW_HIGHDPI;
    Window window(SDL_CreateWindow(options.title.c_str(), SDL_WINDOWPOS_CENTERED, SDL_WINDOWPOS_CENTERED, options.width,
                                   options.height, flags));
    if (!window) throw std::runtime_error(std::string("no window: ") + SDL_GetError());
    SDL_SetWindowMinimumSize(window.get(), 480, 320);
    return window;
}

uint32_t greyed(uint32_t pixel) {
    Color color{uint8_t(pixel), uint8_t(pixel >> 8), uint8_t(pixel >> 16)};
    return (pixel & 0xFF000000) | color.grey().hex();
}

SDL_Color multiplied(Color color, float opacity, Blend blend = Blend::Normal) {
    float alpha = float(color.a) * std::clamp(opacity, 0.f, 1.f) / 255;
    auto channel = [&](uint8_t value) { return uint8_t(std::lround(float(value) * alpha)); };
    return {channel(color.r), channel(color.g), channel(color.b), blend == Blend::Additive ? uint8_t(0) : channel(255)};
}

// Corners clockwise from the upper left. `texels` run from 0 to 1 over the texture.
std::array<SDL_Vertex, 4> quadOf(const Affine &toPixels, const Rect &target, const Rect &texels, SDL_Color color) {
    auto corner = [&](float x, float y, float u, float v) {
        Vec2 at = toPixels.apply({x, y});
        return SDL_Vertex{{at.x, at.y}, color, {u, v}};
    };
    return {corner(target.x, target.top(), texels.x, texels.y),
            corner(target.right(), target.top(), texels.right(), texels.y),
            corner(target.right(), target.y, texels.right(), texels.top()),
            corner(target.x, target.y, texels.x, texels.top())};
}

PixelBox boxOf(const Rect &pixels) {
    return {int(std::floor(pixels.x)), int(std::floor(pixels.y)), int(std::ceil(pixels.right())),
            int(std::ceil(pixels.top()))};
}

}  // namespace

struct Renderer::Impl {
    Window window;
    std::unique_ptr<Output> output;
    std::unique_ptr<Atlas> atlas;

    SDL_Point pixels{0, 0};
    Size size;
    float scale = 1, artScale = 1;
    Affine toPixels;  // from points, y upwards, to pixels, y downwards
    int framesAtRest = 0;
    uint32_t generation = 1;
    bool resized = false;

    struct Clip {
        Rect points;
        PixelBox box;
    };
    std::vector<Clip> clips;
    SDL_Color background{0, 0, 0, 255};
    std::vector<SDL_Vertex> corners;
    std::vector<Batch> batches;

    struct GreyCopy {
        std::weak_ptr<Texture> colored;
        Rect pixels;
        Picture grey;
    };
    std::unordered_multimap<const Texture *, GreyCopy> greyCopies;

    struct Mask {
        std::vector<Stencil> holes;
        std::shared_ptr<Texture> texture;
    } mask;

    void measureOutput();
    void pushBatch(const std::shared_ptr<Texture> &texture, const PixelBox &clip);
    void add(const std::shared_ptr<Texture> &texture, const Affine &toPixels, const Rect &target, const Rect &texels,
             SDL_Color color);
    void addUpright(const std::shared_ptr<Texture> &texture, Rect pixels, Rect texels, SDL_Color color);
    void addTurned(const std::shared_ptr<Texture> &texture, const Affine &toPixels, const Rect &target,
                   const Rect &texels, SDL_Color color);
    void composeMask(std::span<const Stencil> holes);
};

// --- the output

void Renderer::Impl::measureOutput() {
    SDL_Point now = output->size();
    if ((now.x == pixels.x && now.y == pixels.y) || now.x <= 0 || now.y <= 0) return;
    pixels = now;
    float width = float(now.x), height = float(now.y);
    float stageWidth = std::floor(std::min(width, height * WIDEST));
    float stageHeight = std::floor(std::min(height, width / NARROWEST));
    Size before = size;
    scale = stageHeight / SCREEN_HEIGHT;
    size = {stageWidth / scale, SCREEN_HEIGHT};
    float left = std::floor((width - stageWidth) / 2), bottom = height - std::floor((height - stageHeight) / 2);
    toPixels = {scale, 0, 0, -scale, left, bottom};
    clips = {
        {{0, 0, size.width, size.height}, {int(left), int(bottom - stageHeight), int(left + stageWidth), int(bottom)}}};
    resized = resized || size != before;
    framesAtRest = 0;
}

Renderer::Renderer(const RendererOptions &options) : impl_(std::make_unique<Impl>()) {
    if (options.headless) {
        impl_->output = memoryOutput(options.width, options.height);
    } else {
        impl_->window = openWindow(options);
        impl_->output = acceleratedOutput(impl_->window.get());
        if (!impl_->output) impl_->output = memoryOutput(options.width, options.height, impl_->window.get());
    }
    impl_->measureOutput();
    impl_->resized = false;
    impl_->artScale = impl_->scale;
    impl_->atlas = std::make_unique<Atlas>(*this);
}

Renderer::~Renderer() = default;

Size Renderer::size() const {
    return impl_->size;
}
float Renderer::scale() const {
    return impl_->scale;
}
bool Renderer::resized() {
    return std::exchange(impl_->resized, false);
}
SDL_Window *Renderer::window() const {
    return impl_->window.get();
}
float Renderer::artScale() const {
    return impl_->artScale;
}
uint32_t Renderer::generation() const {
    return impl_->generation;
}

void Renderer::resize(int width, int height) {
    impl_->output->resize(width, height);
    impl_->measureOutput();
}

Vec2 Renderer::toPoint(Vec2 position) const {
    if (SDL_Window *window = impl_->window.get()) {
        int width = 0, height = 0;  // event coordinates may be coarser than pixels
        SDL_GetWindowSize(window, &width, &height);
        if (width > 0) position = position * (float(impl_->pixels.x) / float(width));
    }
    return impl_->toPixels.inverse().apply(position);
}

Affine Renderer::onPixelGrid(const Affine &transform) const {
    if (!transform.axisAligned() || transform.a != 1 || transform.d != 1) return transform;
    const Affine &toPixels = impl_->toPixels;
    Affine snapped = transform;
    snapped.tx = std::round(transform.tx * toPixels.a) / toPixels.a;
    snapped.ty = std::round(transform.ty * toPixels.a) / toPixels.a;
    return snapped;
}

// --- textures

std::shared_ptr<Texture> Renderer::createTexture(int width, int height) {
    return impl_->output->createTexture(width, height);
}

std::shared_ptr<Texture> Renderer::createTexture(const Image &image) {
    if (image.empty()) return nullptr;
    auto texture = createTexture(image.width, image.height);
    updateTexture(*texture, 0, 0, image);
    return texture;
}

void Renderer::updateTexture(Texture &texture, int x, int y, const Image &part) {
    Image multiplied = part;
    for (uint32_t &pixel : multiplied.pixels) pixel = premultiply(pixel);
    impl_->output->update(texture, x, y, multiplied);
}

Atlas &Renderer::atlas() {
    return *impl_->atlas;
}

Picture Renderer::greyCopy(const Picture &colored) {
    if (!colored) return {};
    auto [first, last] = impl_->greyCopies.equal_range(colored.texture.get());
    for (auto it = first; it != last; ++it) {
        Impl::GreyCopy &copy = it->second;
        if (copy.pixels == colored.pixels && !copy.colored.expired()) {
            Picture grey = copy.grey;
            grey.size = colored.size, grey.borders = colored.borders;
            return grey;
        }
    }
    std::erase_if(impl_->greyCopies, [](auto &entry) { return entry.second.colored.expired(); });

    PixelBox box = boxOf(colored.pixels);
    Image image = impl_->output->read(colored.texture, box);
    for (uint32_t &pixel : image.pixels) pixel = greyed(unpremultiply(pixel));
    Picture grey = colored;
    grey.texture = nullptr;
    Vec2 inside{colored.pixels.x - float(box.left), colored.pixels.y - float(box.top)};
    if (Atlas::takes(image.width, image.height)) {
        Atlas::Slot slot = impl_->atlas->add(image);
        grey.texture = impl_->atlas->texture(slot);
        inside += {slot.pixels.x, slot.pixels.y};
    } else {
        grey.texture = createTexture(image);
    }
    grey.pixels.x = inside.x, grey.pixels.y = inside.y;
    impl_->greyCopies.emplace(colored.texture.get(), Impl::GreyCopy{colored.texture, colored.pixels, grey});
    return grey;
}

// --- a frame

void Renderer::begin(Color background) {
    impl_->measureOutput();
    if (impl_->scale != impl_->artScale && ++impl_->framesAtRest > FRAMES_AT_REST) {
        impl_->artScale = impl_->scale;
        ++impl_->generation;
        impl_->atlas->clear();
        impl_->greyCopies.clear();
    }
    impl_->clips.resize(1);
    impl_->corners.clear();
    impl_->batches.clear();
    impl_->background = {background.r, background.g, background.b, 255};
}

void Renderer::end() {
    impl_->output->draw(impl_->background, impl_->batches, impl_->corners);
    impl_->output->show();
}

Image Renderer::readPixels() {
    impl_->output->draw(impl_->background, impl_->batches, impl_->corners);
    return impl_->output->readFrame();
}

int Renderer::drawCalls() const {
    return int(impl_->batches.size());
}

void Renderer::pushClip(const Rect &screen) {
    Rect points = screen.intersection(clip());
    Vec2 topLeft = impl_->toPixels.apply({points.x, points.top()});
    Vec2 bottomRight = impl_->toPixels.apply({points.right(), points.y});
    auto whole = [](float edge) { return int(std::lround(edge)); };
    impl_->clips.push_back({points, {whole(topLeft.x), whole(topLeft.y), whole(bottomRight.x), whole(bottomRight.y)}});
}

void Renderer::popClip() {
    if (impl_->clips.size() > 1) impl_->clips.pop_back();
}

const Rect &Renderer::clip() const {
    return impl_->clips.back().points;
}

// --- quads

void Renderer::Impl::pushBatch(const std::shared_ptr<Texture> &texture, const PixelBox &clip) {
    if (!batches.empty() && batches.back().texture == texture && batches.back().clip == clip) return;
    batches.push_back({texture, clip, int(corners.size()), 0});
}

// Upright quads are cut to the clip here, so that lists and windows with a clip of their own still share a batch.
void Renderer::Impl::addUpright(const std::shared_ptr<Texture> &texture, Rect pixels, Rect texels, SDL_Color color) {
    const PixelBox &box = clips.back().box;
    float left = pixels.x, top = pixels.y, right = pixels.right(), bottom = pixels.top();
    float u0 = texels.x, v0 = texels.y, u1 = texels.right(), v1 = texels.top();
    if (left > right) std::swap(left, right), std::swap(u0, u1);
    if (top > bottom) std::swap(top, bottom), std::swap(v0, v1);
    if (left >= float(box.right) || right <= float(box.left) || top >= float(box.bottom) || bottom <= float(box.top)) {
        return;
    }
    auto cut = [](float &from, float &to, float &texelFrom, float &texelTo, float low, float high) {
        float perPixel = (texelTo - texelFrom) / (to - from);
        if (from < low) texelFrom += (low - from) * perPixel, from = low;
        if (to > high) texelTo -= (to - high) * perPixel, to = high;
    };
    cut(left, right, u0, u1, float(box.left), float(box.right));
    cut(top, bottom, v0, v1, float(box.top), float(box.bottom));

    pushBatch(texture, clips.front().box);
    float u = 1 / float(texture->width()), v = 1 / float(texture->height());
    u0 *= u, u1 *= u, v0 *= v, v1 *= v;
    const SDL_Vertex quad[4] = {{{left, top}, color, {u0, v0}},
                                {{right, top}, color, {u1, v0}},
                                {{right, bottom}, color, {u1, v1}},
                                {{left, bottom}, color, {u0, v1}}};
    corners.insert(corners.end(), quad, quad + 4);
    batches.back().corners += 4;
}

void Renderer::Impl::addTurned(const std::shared_ptr<Texture> &texture, const Affine &toPixels, const Rect &target,
                               const Rect &texels, SDL_Color color) {
    float u = 1 / float(texture->width()), v = 1 / float(texture->height());
    auto quad = quadOf(toPixels, target, {texels.x * u, texels.y * v, texels.width * u, texels.height * v}, color);
    auto [left, right] = std::minmax({quad[0].position.x, quad[1].position.x, quad[2].position.x, quad[3].position.x});
    auto [top, bottom] = std::minmax({quad[0].position.y, quad[1].position.y, quad[2].position.y, quad[3].position.y});
    const PixelBox &box = clips.back().box;
    float low = float(box.left), high = float(box.right), upper = float(box.top), lower = float(box.bottom);
    if (left >= high || right <= low || top >= lower || bottom <= upper) return;

    bool inside = left >= low && right <= high && top >= upper && bottom <= lower;
    pushBatch(texture, inside ? clips.front().box : box);
    corners.insert(corners.end(), quad.begin(), quad.end());
    batches.back().corners += 4;
}

void Renderer::Impl::add(const std::shared_ptr<Texture> &texture, const Affine &toPixels, const Rect &target,
                         const Rect &texels, SDL_Color color) {
    if (clips.back().box.empty()) return;
    if (!toPixels.axisAligned()) return addTurned(texture, toPixels, target, texels, color);
    Vec2 topLeft = toPixels.apply({target.x, target.top()}), bottomRight = toPixels.apply({target.right(), target.y});
    addUpright(texture, {topLeft.x, topLeft.y, bottomRight.x - topLeft.x, bottomRight.y - topLeft.y}, texels, color);
}

void Renderer::draw(const Picture &picture, const Rect &target, const DrawState &state, Color tint, Blend blend) {
    if (!picture || state.opacity <= 0 || tint.a == 0) return;
    if (state.grey) {
        Picture grey = greyCopy(picture);
        DrawState plain = state;
        plain.grey = false;
        return draw(grey, target, plain, tint.grey(), blend);
    }
    impl_->add(picture.texture, impl_->toPixels * state.transform, target, picture.pixels,
               multiplied(tint, state.opacity, blend));
}

void Renderer::drawQuads(const std::shared_ptr<Texture> &texture, std::span<const Quad> quads, const DrawState &state,
                         Color tint) {
    if (!texture || state.opacity <= 0 || tint.a == 0) return;
    if (state.grey) {
        for (const Quad &quad : quads) draw({texture, quad.pixels, {}, {}, {}}, quad.target, state, tint);
        return;
    }
    Affine toPixels = impl_->toPixels * state.transform;
    SDL_Color color = multiplied(tint, state.opacity);
    for (const Quad &quad : quads) impl_->add(texture, toPixels, quad.target, quad.pixels, color);
}

void Renderer::fill(const Rect &target, Color color, const DrawState &state) {
    if (state.opacity <= 0 || color.a == 0) return;
    if (state.grey) color = color.grey();
    bool goesOn = !impl_->batches.empty() && impl_->atlas->owns(impl_->batches.back().texture.get());
    std::shared_ptr<Texture> page = goesOn ? impl_->batches.back().texture : impl_->atlas->newestPage();
    impl_->add(page, impl_->toPixels * state.transform, target, {Atlas::WHITE_SPOT.x, Atlas::WHITE_SPOT.y, 0, 0},
               multiplied(color, state.opacity));
}

void Renderer::drawSliced(const Picture &picture, const Rect &target, const DrawState &state, Color tint) {
    if (!picture || target.empty()) return;
    auto [left, right, top, bottom] = picture.borders;
    if (left + right + top + bottom == 0) {
        left = right = picture.size.width / 3;
        top = bottom = picture.size.height / 3;
    }
    // A target smaller than the corners gets smaller corners, of the same shape.
    float fit =
        std::min({1.f, target.width / std::max(1.f, left + right), target.height / std::max(1.f, top + bottom)});
    const Rect &pixels = picture.pixels;
    float texelsX = pixels.width / picture.size.width, texelsY = pixels.height / picture.size.height;

    Affine toPixels = impl_->toPixels * state.transform;
    bool sharp = state.transform.axisAligned() && state.transform.a == 1 && state.transform.d == 1;
    auto snap = [&](float own, float scale, float offset) {
        return sharp ? (std::round(own * scale + offset) - offset) / scale : own;
    };
    const float xs[4] = {target.x, target.x + left * fit, target.right() - right * fit, target.right()};
    const float ys[4] = {target.top(), target.top() - top * fit, target.y + bottom * fit, target.y};
    const float us[4] = {pixels.x, pixels.x + left * texelsX, pixels.right() - right * texelsX, pixels.right()};
    const float vs[4] = {pixels.y, pixels.y + top * texelsY, pixels.top() - bottom * texelsY, pixels.top()};
    for (int row = 0; row < 3; ++row) {
        for (int column = 0; column < 3; ++column) {
            float x = snap(xs[column], toPixels.a, toPixels.tx), x2 = snap(xs[column + 1], toPixels.a, toPixels.tx);
            float y = snap(ys[row + 1], toPixels.d, toPixels.ty), y2 = snap(ys[row], toPixels.d, toPixels.ty);
            if (x2 <= x || y2 <= y) continue;
            Picture part = picture;
            part.pixels = {us[column], vs[row], us[column + 1] - us[column], vs[row + 1] - vs[row]};
            draw(part, {x, y, x2 - x, y2 - y}, state, tint);
        }
    }
}

// --- the inverted clip

// White with holes, as large as the output.
void Renderer::Impl::composeMask(std::span<const Stencil> holes) {
    Image drawn(pixels.x, pixels.y);
    Bitmap bitmap{drawn.pixels.data(), drawn.width, drawn.height};
    for (const Stencil &hole : holes) {
        if (!hole.picture) continue;
        Image stencil = output->read(hole.picture.texture, boxOf(hole.picture.pixels));
        for (uint32_t &pixel : stencil.pixels) pixel = pixel >> 24 ? 0xFFFFFFFF : 0;  // filtering rounds the edges
        auto quad = quadOf(toPixels * hole.transform, hole.target, {0, 0, 1, 1}, {255, 255, 255, 255});
        drawQuad(bitmap, {0, 0, drawn.width, drawn.height}, {stencil.pixels.data(), stencil.width, stencil.height},
                 quad.data());
    }
    for (uint32_t &pixel : drawn.pixels) pixel = (255 - (pixel >> 24)) * 0x01010101;
    if (!mask.texture || mask.texture->width() != pixels.x || mask.texture->height() != pixels.y) {
        mask.texture = output->createTexture(pixels.x, pixels.y);
    }
    output->update(*mask.texture, 0, 0, drawn);
    mask.holes.assign(holes.begin(), holes.end());
}

void Renderer::fillAround(std::span<const Stencil> holes, const Rect &target, Color color, const DrawState &state) {
    Impl::Mask &mask = impl_->mask;
    bool kept = mask.texture && mask.texture->width() == impl_->pixels.x && mask.texture->height() == impl_->pixels.y &&
                std::equal(holes.begin(), holes.end(), mask.holes.begin(), mask.holes.end());
    if (!kept) impl_->composeMask(holes);

    Affine toPixels = impl_->toPixels * state.transform;
    Vec2 topLeft = toPixels.apply({target.x, target.top()}), bottomRight = toPixels.apply({target.right(), target.y});
    Rect pixels{topLeft.x, topLeft.y, bottomRight.x - topLeft.x, bottomRight.y - topLeft.y};
    impl_->addUpright(mask.texture, pixels, pixels, multiplied(state.grey ? color.grey() : color, state.opacity));
}

}  // namespace engine
