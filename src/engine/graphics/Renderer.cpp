/*
 * Gathers what a frame draws as textured quads in output pixels and hands them to the output in
 * batches. Drawing calls join their transform with `toPixels`, multiply the colour by alpha and
 * opacity, and add quads under the clip on top of the stack. `begin` measures the output, drops
 * leftover clips and empties the quads, so it comes before any drawing; `end` or `readPixels` then
 * has the output draw them. `scale` follows the output's size at once, while `artScale` waits
 * until the size has rested.
 */
#include "engine/graphics/Renderer.h"

#include <SDL.h>

#include <stdexcept>
#include <utility>

#ifdef __GLIBC__
#include <malloc.h>
#endif

#include "engine/graphics/Atlas.h"
#include "engine/graphics/GreyCopies.h"
#include "engine/graphics/Output.h"
#include "engine/graphics/Quads.h"
#include "engine/graphics/StencilMask.h"

namespace engine {

namespace {

constexpr float SCREEN_HEIGHT = 640;
constexpr float NARROWEST = 4.f / 3, WIDEST = 2.4f;  // what lies beyond stays black
constexpr int FRAMES_AT_REST = 12;                   // before art is made anew for a window's new size
constexpr int FRAMES_TO_REPAINT = 300;               // after which the art of the former size has been let go

// This allocator would keep what was freed for later.
void returnFreedMemory() {
#ifdef __GLIBC__
    malloc_trim(0);
#endif
}

// Quitting the subsystem balances the start in `hasDisplay`; SDL counts these calls. Without a
// window this never runs, so a headless renderer quits nothing.
struct CloseWindow {
    void operator()(SDL_Window *window) const {
        SDL_DestroyWindow(window);
        SDL_QuitSubSystem(SDL_INIT_VIDEO);
    }
};
using Window = std::unique_ptr<SDL_Window, CloseWindow>;

// Where no display answers, SDL may still offer drivers that show their windows to nobody.
bool hasDisplay() {
    if (SDL_InitSubSystem(SDL_INIT_VIDEO) != 0) return false;
    std::string_view driver = SDL_GetCurrentVideoDriver();
    return SDL_GetHint(SDL_HINT_VIDEODRIVER) || (driver != "offscreen" && driver != "dummy");
}

Window openWindow(const RendererOptions &options) {
    if (!hasDisplay()) throw std::runtime_error("there is no display; tours take pictures without one");
    Uint32 flags = SDL_WINDOW_RESIZABLE | SDL_WINDOW_ALLOW_HIGHDPI;
    Window window(SDL_CreateWindow(options.title.c_str(), SDL_WINDOWPOS_CENTERED, SDL_WINDOWPOS_CENTERED, options.width,
                                   options.height, flags));
    if (!window) throw std::runtime_error(std::string("no window: ") + SDL_GetError());
    SDL_SetWindowMinimumSize(window.get(), 480, 320);
    return window;
}

// Multiplies a colour by its alpha and the opacity: (200, 100, 0, 128) at opacity 0.5 becomes (50,
// 25, 0, 64). The clamp keeps an opacity above 1 from overflowing a byte. An additive colour gets
// alpha 0, because blending of premultiplied pixels then adds it without dimming what lies below.
SDL_Color multiplied(Color color, float opacity, Blend blend = Blend::Normal) {
    float alpha = float(color.a) * std::clamp(opacity, 0.f, 1.f) / 255;
    auto channel = [&](uint8_t value) { return uint8_t(std::lround(float(value) * alpha)); };
    return {channel(color.r), channel(color.g), channel(color.b), blend == Blend::Additive ? uint8_t(0) : channel(255)};
}

}  // namespace

struct Renderer::Impl {
    // Declared first and so destroyed last: the output made for this window, and the members below
    // that hold textures, are gone before it closes.
    Window window;
    std::unique_ptr<Output> output;
    std::unique_ptr<Atlas> atlas;

    SDL_Point pixels{0, 0};
    Size size;
    float scale = 1, artScale = 1;
    Affine toPixels;  // from points, y upwards, to pixels, y downwards
    int framesAtRest = 0, framesToRepaint = 0;
    bool everyFrame = true;
    uint32_t generation = 1;
    bool resized = false;

    struct Clip {
        Rect points;
        PixelBox box;
    };
    // The first entry is the whole stage and `popClip` leaves it, so `back()` has something to
    // give once the output is measured.
    std::vector<Clip> clips;
    SDL_Color background{0, 0, 0, 255};
    Quads quads;
    GreyCopies greyCopies;
    StencilMask mask;

    void measureOutput();
    void add(const std::shared_ptr<Texture> &texture, const Rect &target, const Rect &texels, const DrawState &state,
             SDL_Color color) {
        quads.add(texture, toPixels * state.transform, target, texels, color);
    }
};

// --- the output

void Renderer::Impl::measureOutput() {
    SDL_Point now = output->size();
    // An output without area keeps the last layout, since a `scale` of 0 would make `toPixels`
    // impossible to invert.
    if ((now.x == pixels.x && now.y == pixels.y) || now.x <= 0 || now.y <= 0) return;
    pixels = now;
    float width = float(now.x), height = float(now.y);
    // Too wide an output loses width, too narrow a one height. For 3000 by 1000 pixels the stage
    // is 2400 by 1000, `scale` 1.5625, the size 1536 by 640 points and `left` 300.
    float stageWidth = std::floor(std::min(width, height * WIDEST));
    float stageHeight = std::floor(std::min(height, width / NARROWEST));
    Size before = size;
    scale = stageHeight / SCREEN_HEIGHT;
    size = {stageWidth / scale, SCREEN_HEIGHT};
    // Both are whole pixels, so `onPixelGrid` can leave them aside when it rounds. Pixel rows
    // count downwards: `bottom` is where y is 0, and the stage's top lies `stageHeight` above it.
    float left = std::floor((width - stageWidth) / 2), bottom = height - std::floor((height - stageHeight) / 2);
    toPixels = {scale, 0, 0, -scale, left, bottom};
    clips = {
        {{0, 0, size.width, size.height}, {int(left), int(bottom - stageHeight), int(left + stageWidth), int(bottom)}}};
    // Stays set until somebody asks. Going from 960 by 640 pixels to 1920 by 1280 doesn't set it,
    // as the size in points is the same.
    resized = resized || size != before;
    framesAtRest = 0;
}

Renderer::Renderer(const RendererOptions &options) : impl_(std::make_unique<Impl>()) {
    impl_->everyFrame = options.everyFrame;
    if (options.headless) {
        impl_->output = memoryOutput(options.width, options.height);
    } else {
        impl_->window = openWindow(options);
        impl_->output = acceleratedOutput(impl_->window.get());
        if (!impl_->output) impl_->output = memoryOutput(options.width, options.height, impl_->window.get());
    }
    // Comes before the atlas, which is given this renderer and so finds its output and scales
    // ready. The first measuring is no change, hence the cleared flag.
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
        // A window 960 wide with 1920 pixels gives a factor of 2. Positions on the black bars land
        // outside the screen: with `left` 300 and `scale` 1.5625, pixel 100 becomes x = -128.
        if (width > 0) position = position * (float(impl_->pixels.x) / float(width));
    }
    return impl_->toPixels.inverse().apply(position);
}

Affine Renderer::onPixelGrid(const Affine &transform) const {
    if (!transform.axisAligned() || transform.a != 1 || transform.d != 1) return transform;
    const Affine &toPixels = impl_->toPixels;
    Affine snapped = transform;
    // `toPixels.a` serves both axes, since the y scale is its negative. At a scale of 1.5, tx =
    // 10.3 is 15.45 pixels, rounds to 15 and goes back as 10.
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
    return colored ? impl_->greyCopies.get(colored, *this, *impl_->output) : Picture{};
}

// --- a frame

void Renderer::begin(Color background) {
    impl_->measureOutput();
    // Counts only while the scales differ, and `measureOutput` starts the count again at each new
    // size. The thirteenth `begin` at an unchanged size renews the art, so dragging a window's
    // edge doesn't remake it for every frame.
    if (impl_->scale != impl_->artScale && ++impl_->framesAtRest > FRAMES_AT_REST) {
        impl_->artScale = impl_->scale;
        ++impl_->generation;
        impl_->atlas->clear();
        impl_->greyCopies.clear();
        impl_->framesToRepaint = FRAMES_TO_REPAINT;
    }
    if (impl_->framesToRepaint > 0 && --impl_->framesToRepaint == 0) returnFreedMemory();
    impl_->clips.resize(1);
    impl_->quads.clear(impl_->clips[0].box);
    impl_->background = {background.r, background.g, background.b, 255};
}

void Renderer::end() {
    // The quads stay until the next `begin`, so `readPixels` can still draw them.
    if (!impl_->everyFrame) return;
    impl_->output->draw(impl_->background, impl_->quads.batches(), impl_->quads.corners());
    impl_->output->show();
}

Image Renderer::readPixels() {
    impl_->output->draw(impl_->background, impl_->quads.batches(), impl_->quads.corners());
    return impl_->output->readFrame();
}

int Renderer::drawCalls() const {
    return int(impl_->quads.batches().size());
}

void Renderer::pushClip(const Rect &screen) {
    Rect points = screen.intersection(clip());
    Vec2 topLeft = impl_->toPixels.apply({points.x, points.top()});
    Vec2 bottomRight = impl_->toPixels.apply({points.right(), points.y});
    // Edges are rounded one by one, so two clips that share an edge meet without a gap or an
    // overlap.
    auto whole = [](float edge) { return int(std::lround(edge)); };
    impl_->clips.push_back({points, {whole(topLeft.x), whole(topLeft.y), whole(bottomRight.x), whole(bottomRight.y)}});
    impl_->quads.setClip(impl_->clips.back().box);
}

void Renderer::popClip() {
    if (impl_->clips.size() > 1) impl_->clips.pop_back();
    impl_->quads.setClip(impl_->clips.back().box);
}

const Rect &Renderer::clip() const {
    return impl_->clips.back().points;
}

// --- drawing

void Renderer::draw(const Picture &picture, const Rect &target, const DrawState &state, Color tint, Blend blend) {
    if (!picture || state.opacity <= 0 || tint.a == 0) return;
    if (state.grey) {
        Picture grey = greyCopy(picture);
        // The second call draws the grey copy as an ordinary picture; with the flag still set it
        // would call itself forever.
        DrawState plain = state;
        plain.grey = false;
        return draw(grey, target, plain, tint.grey(), blend);
    }
    impl_->add(picture.texture, target, picture.pixels, state, multiplied(tint, state.opacity, blend));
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
    for (const Quad &quad : quads) impl_->quads.add(texture, toPixels, quad.target, quad.pixels, color);
}

void Renderer::fill(const Rect &target, Color color, const DrawState &state) {
    if (state.opacity <= 0 || color.a == 0) return;
    if (state.grey) color = color.grey();
    // Goes on with the page at hand, where there is one.
    const std::vector<Batch> &batches = impl_->quads.batches();
    bool pageAtHand = !batches.empty() && impl_->atlas->owns(batches.back().texture.get());
    // Held by value, so the page stays at hand even if adding a quad moves the batches.
    std::shared_ptr<Texture> page = pageAtHand ? batches.back().texture : impl_->atlas->newestPage();
    // A source without width or height makes all four corners read the same spot, so the whole
    // quad gets one even colour.
    impl_->add(page, target, {Atlas::WHITE_SPOT.x, Atlas::WHITE_SPOT.y, 0, 0}, state, multiplied(color, state.opacity));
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
        // Goes to pixels, rounds and comes back: 7 at scale 1.5 and offset 0.25 is 10.75, rounds
        // to 11 and returns about 7.17. Neighbouring parts snap their common edge alike, so no
        // seam opens.
        return sharp ? (std::round(own * scale + offset) - offset) / scale : own;
    };
    // Borders of 20 and 20 in a target 30 wide give a `fit` of 0.75: both corners are 15 wide, and
    // the empty middle column is skipped below.
    const float xs[4] = {target.x, target.x + left * fit, target.right() - right * fit, target.right()};
    // These fall from the top edge while `vs` grows, as texture rows count downwards. Hence
    // `ys[row + 1]` is a part's lower edge.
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

void Renderer::fillAround(std::span<const Stencil> holes, const Rect &target, Color color, const DrawState &state) {
    const Affine &toPixels = impl_->toPixels;
    const std::shared_ptr<Texture> &mask = impl_->mask.get(holes, toPixels, *impl_->output);
    // The mask lies on the output pixel by pixel.
    Vec2 corner = state.transform.apply({target.x, target.y}),
         far = state.transform.apply({target.right(), target.top()});
    // Two opposite corners describe the target only under a transform that neither turns nor
    // mirrors it.
    Rect screen{corner.x, corner.y, far.x - corner.x, far.y - corner.y};
    Vec2 topLeft = toPixels.apply({screen.x, screen.top()});
    // `screen` already contains `state.transform`, so only `toPixels` is passed. With one texel
    // for each output pixel, 100 points at scale 1.5 read 150 texels.
    impl_->quads.add(mask, toPixels, screen,
                     {topLeft.x, topLeft.y, screen.width * impl_->scale, screen.height * impl_->scale},
                     multiplied(state.grey ? color.grey() : color, state.opacity));
}

}  // namespace engine
