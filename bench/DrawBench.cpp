// A full screen, drawn by the engine and straight by SDL: 1,500 icons and 200 texts.
#include <SDL.h>
#include <benchmark/benchmark.h>

#include "Screen.h"
#include "engine/graphics/Atlas.h"
#include "engine/graphics/Fonts.h"
#include "engine/graphics/Renderer.h"
#include "engine/graphics/Text.h"

using namespace engine;

namespace {

// Draws the same layout of icons and texts by SDL's software renderer and by the engine, and times
// the engine's text layout by itself. For SDL, each text is first painted glyph by glyph into an
// image and made a texture; the engine puts its icons into its atlas and keeps laid-out text
// blocks. Pictures and texts are prepared before the timed loops of the two drawing benchmarks, so
// those loops hold only the drawing of frames.
Image textImage(Fonts &fonts, std::u32string_view text) {
    Image image(110, 24);
    float pen = 0;
    for (char32_t character : text) {
        const Glyph &glyph = fonts.find(0, false, character);
        Fonts::Shape shape = fonts.draw(glyph, FONT_SIZE, 0);
        for (int y = 0; y < shape.image.height; ++y) {
            for (int x = 0; x < shape.image.width; ++x) {
                // The baseline is at row 17, and a glyph's top lies that far above it. Columns
                // past the right edge are pressed into the last one, 109. The OR keeps what a
                // neighbouring glyph has already put there.
                image.at(std::min(int(pen) + shape.left + x, 109), 17 - shape.top + y) |= shape.image.at(x, y);
            }
        }
        // The pen keeps its fraction and is cut to whole pixels only when a glyph is placed, so
        // rounding doesn't add up along the text.
        pen += glyph.advance * FONT_SIZE;
    }
    return image;
}

SDL_Texture *sdlTexture(SDL_Renderer *renderer, const Image &image) {
    SDL_Texture *texture =
        SDL_CreateTexture(renderer, SDL_PIXELFORMAT_RGBA32, SDL_TEXTUREACCESS_STATIC, image.width, image.height);
    // The last argument is the length of a row in bytes: four for each pixel.
    SDL_UpdateTexture(texture, nullptr, image.pixels.data(), image.width * 4);
    // With blending, the soft edges of discs and letters mix with what lies beneath.
    SDL_SetTextureBlendMode(texture, SDL_BLENDMODE_BLEND);
    return texture;
}

void drawBySdl(benchmark::State &state) {
    SDL_Surface *surface = SDL_CreateRGBSurfaceWithFormat(0, WIDTH, HEIGHT, 32, SDL_PIXELFORMAT_RGBA32);
    SDL_Renderer *renderer = SDL_CreateSoftwareRenderer(surface);
    std::vector<SDL_Texture *> icons, texts;
    for (int i = 0; i < KINDS; ++i) icons.push_back(sdlTexture(renderer, iconImage(i)));
    Fonts fonts;
    for (int i = 0; i < TEXTS; ++i) texts.push_back(sdlTexture(renderer, textImage(fonts, U"等级100 龙鳞宝剑")));
    for (auto _ : state) {
        SDL_SetRenderDrawColor(renderer, 40, 30, 25, 255);
        SDL_RenderClear(renderer);
        for (int i = 0; i < ICONS; ++i) {
            Vec2 at = iconPlace(i);
            SDL_FRect target{at.x, at.y, ICON, ICON};
            SDL_RenderCopyF(renderer, icons[size_t(i % KINDS)], nullptr, &target);
        }
        for (int i = 0; i < TEXTS; ++i) {
            Vec2 at = textPlace(i);
            SDL_FRect target{at.x, at.y, 110, 24};
            SDL_RenderCopyF(renderer, texts[size_t(i)], nullptr, &target);
        }
        SDL_RenderPresent(renderer);
    }
    // Destroying the renderer also frees its textures. The surface goes last, because the renderer
    // draws into it.
    SDL_DestroyRenderer(renderer);
    SDL_FreeSurface(surface);
}
BENCHMARK(drawBySdl)->MeasureProcessCPUTime()->Unit(benchmark::kMicrosecond);

void drawByEngine(benchmark::State &state) {
    Renderer renderer({WIDTH, HEIGHT, true, ""});
    TextEngine text(renderer);
    std::vector<Picture> icons;
    for (int i = 0; i < KINDS; ++i) {
        // The picture refers to the atlas texture and the slot's pixels, so icons that share a
        // page share a texture.
        Atlas::Slot slot = renderer.atlas().add(iconImage(i));
        icons.push_back({renderer.atlas().texture(slot), slot.pixels, {ICON, ICON}, {}, {}});
    }
    std::vector<std::shared_ptr<const TextBlock>> texts;
    for (int i = 0; i < TEXTS; ++i) texts.push_back(text.layout(textOf(i), {.size = FONT_SIZE}));
    for (auto _ : state) {
        renderer.begin({40, 30, 25, 255});
        for (int i = 0; i < ICONS; ++i) {
            Vec2 at = iconPlace(i);
            renderer.draw(icons[size_t(i % KINDS)], {0, 0, ICON, ICON}, {Affine{}.translated(at.x, at.y)});
        }
        for (int i = 0; i < TEXTS; ++i) {
            Vec2 at = textPlace(i);
            text.draw(*texts[size_t(i)], {}, {Affine{}.translated(at.x, at.y)});
        }
        renderer.end();
    }
    state.counters["draw calls"] = renderer.drawCalls();
}
BENCHMARK(drawByEngine)->MeasureProcessCPUTime()->Unit(benchmark::kMicrosecond);

// What a window full of texts costs when it opens, and when it only asks for its texts again.
void layOutNewTexts(benchmark::State &state) {
    Renderer renderer({WIDTH, HEIGHT, true, ""});
    TextEngine text(renderer);
    // Counts on across passes, so no text comes twice: the first pass lays out 1 to 200, the
    // second 201 to 400.
    int number = 0;
    for (auto _ : state) {
        for (int i = 0; i < TEXTS; ++i) benchmark::DoNotOptimize(text.layout(textOf(++number), {.size = FONT_SIZE}));
    }
}
BENCHMARK(layOutNewTexts)->Unit(benchmark::kMicrosecond);

void layOutKnownTexts(benchmark::State &state) {
    Renderer renderer({WIDTH, HEIGHT, true, ""});
    TextEngine text(renderer);
    std::vector<std::string> texts;
    // The strings are made beforehand, and each pass asks for the same 200, so building them is
    // not in the time.
    for (int i = 0; i < TEXTS; ++i) texts.push_back(textOf(i));
    for (auto _ : state) {
        for (const std::string &each : texts) benchmark::DoNotOptimize(text.layout(each, {.size = FONT_SIZE}));
    }
}
BENCHMARK(layOutKnownTexts)->Unit(benchmark::kMicrosecond);

}  // namespace
