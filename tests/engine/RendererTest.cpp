/*
 * Checks the renderer by the pixels it leaves behind, and at the end the atlas that small pictures
 * share. A Canvas is a renderer that can turn an Image into a Picture, draw one frame and read it
 * back. Points count from the lower left and image rows from the top, and `Canvas::at` converts
 * between them. Several tests draw more than one frame on the same canvas on purpose, because a
 * frame builds on the one before and changes must not be missed.
 */
#include "engine/graphics/Renderer.h"

#include <gtest/gtest.h>

#include "engine/graphics/Atlas.h"

using namespace engine;

namespace {

constexpr Rect AREA{100, 100, 40, 40};
constexpr Color GREY{100, 100, 100, 255};

// Red goes into the lowest byte and alpha into the highest, the order in which pixels are read
// back.
Image plain(int width, int height, Color color) {
    return Image(width, height, color.r | uint32_t(color.g) << 8 | uint32_t(color.b) << 16 | uint32_t(color.a) << 24);
}

struct Canvas : Renderer {
    explicit Canvas(int width = 960, int height = 640) : Renderer({width, height, true, ""}) {}

    // The picture covers the whole texture at one point for each pixel, with no borders.
    Picture picture(const Image &image) {
        float width = float(image.width), height = float(image.height);
        return {createTexture(image), {0, 0, width, height}, {width, height}, {}, {}};
    }
    // The pixel at a point, of a frame that `paint` fills.
    template <class Paint>
    Image frame(Paint paint, Color background = GREY) {
        begin(background);
        paint();
        end();
        return readPixels();
    }
    static Color at(const Image &image, float x, float y) {
        // Only right at a scale of 1, where a point is a pixel. Point 0 is the last row: for a
        // height of 640, y = 4 is row 635.
        uint32_t pixel = image.at(int(x), image.height - 1 - int(y));
        return {uint8_t(pixel), uint8_t(pixel >> 8), uint8_t(pixel >> 16), uint8_t(pixel >> 24)};
    }
};

// Allows a difference of one for rounding. Alpha is not compared.
void expectColor(Color color, Color expected, const char *what) {
    auto near = [](int a, int b) { return std::abs(a - b) <= 1; };
    EXPECT_TRUE(near(color.r, expected.r) && near(color.g, expected.g) && near(color.b, expected.b))
        << what << ": " << int(color.r) << " " << int(color.g) << " " << int(color.b);
}

}  // namespace

TEST(Renderer, BlendsTintsAndGreys) {
    Canvas canvas;
    // An alpha of 128 is about one half, so over the grey of 100 the red becomes (200 + 100) / 2 =
    // 150. Added light is summed and stops at 255: 200 + 100 gives 255, not 300. Grey weighs the
    // colours by their brightness, 0.299 x 200 + 0.587 x 100, about 118.
    constexpr Color ORANGE{200, 100, 0, 255}, HALF{200, 100, 0, 128};
    struct {
        const char *what;
        Color picture, tint;
        float opacity;
        bool grey;
        Blend blend;
        Color expected;
    } cases[] = {
        {"opaque", ORANGE, {}, 1, false, Blend::Normal, {200, 100, 0}},
        {"half transparent picture", HALF, {}, 1, false, Blend::Normal, {150, 100, 50}},
        {"half transparent node", ORANGE, {}, 0.5f, false, Blend::Normal, {150, 100, 50}},
        {"tint", ORANGE, {128, 255, 255, 255}, 1, false, Blend::Normal, {100, 100, 0}},
        {"transparent tint", ORANGE, {255, 255, 255, 128}, 1, false, Blend::Normal, {150, 100, 50}},
        {"added light", ORANGE, {}, 1, false, Blend::Additive, {255, 200, 100}},
        {"half the light", HALF, {}, 1, false, Blend::Additive, {200, 150, 100}},
        {"grey", ORANGE, {}, 1, true, Blend::Normal, {118, 118, 118}},
        {"half transparent grey", HALF, {}, 1, true, Blend::Normal, {109, 109, 109}},
    };
    for (const auto &c : cases) {
        Picture picture = canvas.picture(plain(8, 8, c.picture));
        Image frame = canvas.frame([&] { canvas.draw(picture, AREA, {{}, c.opacity, c.grey}, c.tint, c.blend); });
        expectColor(Canvas::at(frame, 120, 120), c.expected, c.what);
        // One pixel left of the area, which must not be touched.
        expectColor(Canvas::at(frame, 99, 120), GREY, c.what);
    }
}

// Neighbours that share an edge between two pixels neither leave a gap nor overlap, and transparent texels don't
// darken the edge of an enlarged picture.
TEST(Renderer, HasNoSeamsAndNoFringes) {
    Canvas canvas;
    Image halves = canvas.frame([&] {
        // The strips are half transparent so that both mistakes show. Half red over grey is (178,
        // 50, 50); a gap would leave 100 in all three, and a pixel covered twice would come to
        // about (217, 25, 25).
        for (int i = 0; i < 8; ++i) canvas.fill({100 + float(i) * 3.3f, 50, 3.3f, 20}, {255, 0, 0, 128}, {});
    });
    for (int x = 101; x < 126; ++x) expectColor(Canvas::at(halves, float(x), 60), {178, 50, 50}, "seam");

    // The texels around the white square are transparent and black. If their colour were mixed in
    // when the picture is enlarged, the edge would come out grey. On a white background every
    // pixel has to stay exactly white, straight and turned.
    Image dot(8, 8, 0x00000000);
    for (int y = 2; y < 6; ++y) std::fill_n(&dot.at(2, y), 4, 0xFFFFFFFF);
    Picture picture = canvas.picture(dot);
    for (const Affine &transform : {Affine{}, Affine{0.8f, 0.6f, -0.6f, 0.8f, 0, 0}}) {
        Image white = canvas.frame([&] { canvas.draw(picture, {300, 10, 77, 77}, {transform}); }, {});
        EXPECT_EQ(std::count(white.pixels.begin(), white.pixels.end(), 0xFFFFFFFF), int(white.pixels.size()));
    }
}

// Turning pictures are, for a moment, next to nothing wide.
TEST(Renderer, DrawsNextToNothingOfAPictureSeenEdgeOn) {
    Canvas canvas;
    Picture picture = canvas.picture(plain(64, 64, {}));
    // The width shrinks to a third each time, down to where rounding could go wrong.
    for (float width = 0.1f; width > 1e-8f; width /= 3) {
        Image frame = canvas.frame(
            [&] {
                for (int i = 0; i < 100; ++i) {
                    // The odd distance of 5.013 puts each picture at another place within its
                    // pixel.
                    Affine edgeOn{width, width / 8, 0.1f, 1, 200 + float(i) * 5.013f, 200};
                    canvas.draw(picture, {-0.5f, -50, 1, 100}, {edgeOn});
                }
            },
            {0, 0, 0, 255});
        // At the first width each picture covers about ten pixels, so the hundred cover about
        // 1000. If each were widened to a full pixel over its height of 100, there would be 10000.
        EXPECT_LT(std::count(frame.pixels.begin(), frame.pixels.end(), 0xFFFFFFFF), 2000) << width;
    }
}

TEST(Renderer, ClipsWithinTheClipAbove) {
    Canvas canvas;
    for (float turn : {0.f, 0.5f}) {
        Affine transform{std::cos(turn), std::sin(turn), -std::sin(turn), std::cos(turn), 0, 0};
        Image frame = canvas.frame([&] {
            canvas.pushClip({100, 100, 100, 100});
            // The second clip reaches beyond the first, but only what they share counts: x from
            // 150 to 200 and y from 100 to 150, which is 50 x 50.
            canvas.pushClip({150, 50, 100, 100});
            // Far larger than the clips, also when turned, so the clip alone decides how much is
            // red. The clip itself does not turn with what is drawn.
            canvas.fill({-1000, -1000, 3000, 3000}, {255, 0, 0, 255}, {transform});
            canvas.popClip();
            canvas.popClip();
            // Outside both clips, so it shows only if each push has been undone.
            canvas.fill({10, 10, 5, 5}, {0, 255, 0, 255}, {});
        });
        size_t red = size_t(std::count(frame.pixels.begin(), frame.pixels.end(), 0xFF0000FF));
        EXPECT_EQ(red, 50u * 50u);
        expectColor(Canvas::at(frame, 150, 100), {255, 0, 0}, "inside");
        expectColor(Canvas::at(frame, 12, 12), {0, 255, 0}, "after the clip");
    }
}

TEST(Renderer, KeepsTheCornersOfSlicedPictures) {
    Canvas canvas;
    Image frame(12, 12, 0xFF0000FF);  // a red field, a green rim, four blue corner pixels
    for (int i = 0; i < 12; ++i) frame.at(i, 0) = frame.at(i, 11) = frame.at(0, i) = frame.at(11, i) = 0xFF00FF00;
    // Comes after the rim, because that has coloured the corners as well.
    for (int x : {0, 11}) frame.at(x, 0) = frame.at(x, 11) = 0xFFFF0000;
    Picture picture = canvas.picture(frame);
    // Without borders of its own the picture must keep its corners too. Stretched as a whole, each
    // pixel would be 200 / 12, about 17, wide, and the one beside the corner would be blue instead
    // of red.
    for (std::array<float, 4> borders : {std::array<float, 4>{0, 0, 0, 0}, std::array<float, 4>{2, 3, 4, 5}}) {
        picture.borders = borders;
        Image drawn = canvas.frame([&] { canvas.drawSliced(picture, {100, 100, 200, 50}, {}); });
        for (float x : {100.f, 299.f}) {
            for (float y : {100.f, 149.f}) expectColor(Canvas::at(drawn, x, y), {0, 0, 255}, "corner");
            expectColor(Canvas::at(drawn, x, 125), {0, 255, 0}, "side");
            expectColor(Canvas::at(drawn, x == 100 ? 101 : 298, 101), {255, 0, 0}, "beside the corner");
        }
        for (float y : {100.f, 149.f}) expectColor(Canvas::at(drawn, 200, y), {0, 255, 0}, "top and bottom");
        expectColor(Canvas::at(drawn, 200, 125), {255, 0, 0}, "field");
    }
}

TEST(Renderer, LeavesHolesWhereStencilsHaveAnyAlpha) {
    Canvas canvas;
    // An alpha of 1 out of 255 cannot be seen, yet it has to be enough for a hole.
    Image faint(10, 10, 0x01000000);
    for (int y = 0; y < 10; ++y) std::fill_n(&faint.at(5, y), 5, 0);  // its right half is empty
    std::vector<Renderer::Stencil> holes{{canvas.picture(faint), {0, 0, 100, 100}, Affine{}.translated(200, 200)}};
    // Takes `holes` by reference, so the second frame sees the stencil that was moved.
    auto paint = [&] { canvas.fillAround(holes, {0, 0, 960, 640}, {0, 0, 0, 128}, {}); };
    Image frame = canvas.frame(paint);
    expectColor(Canvas::at(frame, 220, 250), GREY, "hole");
    expectColor(Canvas::at(frame, 280, 250), {50, 50, 50}, "empty part of the stencil");
    expectColor(Canvas::at(frame, 500, 500), {50, 50, 50}, "around");

    // The fill itself is the same as before; only the stencil has moved. The old place has to be
    // covered and the new one opened, which fails if the frame is taken for unchanged.
    holes[0].transform.tx += 200;
    frame = canvas.frame(paint);
    expectColor(Canvas::at(frame, 220, 250), {50, 50, 50}, "hole that moved away");
    expectColor(Canvas::at(frame, 420, 250), GREY, "hole that moved here");
}

// Of a frame only what differs from the one before is drawn: it looks like one that was drawn as a whole.
TEST(Renderer, MissesNoChange) {
    static constexpr Color RED{255, 0, 0, 255}, BLUE{0, 0, 255, 255};
    // What a line does not name falls back to these defaults. So from "pixels" on, the picture
    // stands at (200, 200) again, unturned and without a tint.
    struct Show {
        const char *change;
        Vec2 at{200, 200};
        float turn = 0;
        Color tint = {}, picture = RED, background = GREY;
        Rect clip{0, 0, 900, 600};
        bool resized = false;
    } shows[] = {
        {"nothing before"},
        {"nothing"},
        {.change = "place", .at = {420.5f, 300}},
        {.change = "angle", .at = {420.5f, 300}, .turn = 0.4f},
        {.change = "tint", .at = {420.5f, 300}, .turn = 0.4f, .tint = {100, 100, 100, 100}},
        {.change = "pixels", .picture = BLUE},
        {.change = "clip", .picture = BLUE, .clip = {210, 190, 30, 200}},
        {.change = "background", .background = BLUE},
        {.change = "size, and back", .background = BLUE, .resized = true},
    };
    auto draw = [](Canvas &canvas, const Picture &picture, const Show &show) {
        Affine turned{std::cos(show.turn), std::sin(show.turn), -std::sin(show.turn),
                      std::cos(show.turn), show.at.x,           show.at.y};
        return canvas.frame(
            [&] {
                canvas.pushClip(show.clip);
                canvas.draw(picture, {0, 0, 150, 70}, {turned}, show.tint);
                canvas.popClip();
            },
            show.background);
    };
    Canvas canvas;
    Picture picture = canvas.picture(plain(20, 20, RED));
    Color painted = RED;
    for (const Show &show : shows) {
        // Puts other pixels into the same texture, and only when the colour differs from the last
        // one. The picture keeps pointing to that texture, so the change cannot be seen from the
        // draw call.
        if (show.picture != std::exchange(painted, show.picture))
            canvas.updateTexture(*picture.texture, 0, 0, plain(20, 20, show.picture));
        // The size ends as it began, so comparing it with that of the last frame would show no
        // difference, though the output was replaced in between.
        if (show.resized) canvas.resize(300, 200), canvas.resize(960, 640);
        Image frame = draw(canvas, picture, show);
        // A new canvas has no frame before this one and has to draw everything, which makes it the
        // measure.
        Canvas fresh;
        Image whole = draw(fresh, fresh.picture(plain(20, 20, show.picture)), show);
        EXPECT_EQ(frame.pixels, whole.pixels) << show.change;
    }
}

TEST(Renderer, FitsTheStageIntoAnyOutput) {
    // The stage is always 640 high here, and its width follows the output between 853.33 and 1536.
    // Past these limits bars remain: 2000 - 1536 leaves 232 at each side. At 640 x 640 the scale
    // is 640 / 853.33 = 0.75, the stage takes 480 of the height, and 80 remain above and below, so
    // its lower edge is at row 560.
    struct {
        int width, height;
        float stageWidth, scale;
        Vec2 corner;  // output pixel of the stage's lower left corner
    } cases[] = {
        {960, 640, 960, 1, {0, 640}},
        {1920, 960, 1280, 1.5f, {0, 960}},
        {1200, 900, 853.33f, 900 / 640.f, {0, 900}},
        {2000, 640, 1536, 1, {232, 640}},      // too wide: black at the sides
        {640, 640, 853.33f, 0.75f, {0, 560}},  // too high: black above and below
    };
    for (const auto &c : cases) {
        Canvas canvas(c.width, c.height);
        SCOPED_TRACE(c.width);
        EXPECT_NEAR(canvas.size().width, c.stageWidth, 0.1f);
        EXPECT_EQ(canvas.size().height, 640);
        EXPECT_NEAR(canvas.scale(), c.scale, 0.001f);
        EXPECT_NEAR(canvas.toPoint(c.corner).length(), 0, 0.01f);
    }
}

// Art for a new window size is made once, when the resizing has come to rest.
TEST(Renderer, MakesArtAnewOnceAfterAResize) {
    Canvas canvas;
    uint32_t generation = canvas.generation();
    // Eleven sizes with one frame each, like a window being pulled larger. The generation must not
    // move, or art would be made again for each of them.
    for (int width = 960; width <= 1440; width += 48) {
        canvas.resize(width, width * 2 / 3);
        canvas.frame([] {});
        EXPECT_EQ(canvas.generation(), generation);
    }
    // The output is already 1440 x 960, a scale of 1.5, but the art still has the old scale until
    // the size has rested.
    EXPECT_EQ(canvas.artScale(), 1);
    for (int i = 0; i < 30; ++i) canvas.frame([] {});
    EXPECT_EQ(canvas.generation(), generation + 1);
    EXPECT_EQ(canvas.artScale(), 1.5f);
}

// A full atlas goes on with new pages and gives up the oldest; who still draws from that one sees no change.
TEST(Atlas, GrowsAndLetsGo) {
    Canvas canvas;
    Atlas &atlas = canvas.atlas();
    Atlas::Slot first = atlas.add(plain(200, 200, {255, 0, 0, 255}));
    // Holds the texture itself and not just the slot, so it has to stay usable after the atlas has
    // given up the page.
    Picture held{atlas.texture(first), first.pixels, {200, 200}, {}, {}};
    Image filler = plain(250, 250, {0, 0, 255, 255});
    // Adds pictures until the first slot has no texture any more, which happens when its page is
    // given up.
    Atlas::Slot last;
    while (atlas.texture(first)) last = atlas.add(filler);
    EXPECT_EQ(atlas.pagesGivenUp(), 1u);
    // Page numbers run on past the limit and are not used again, so an old slot cannot come to
    // mean a place on a newer page.
    EXPECT_EQ(last.page, Atlas::MAX_PAGES + 1);

    Picture newest{atlas.texture(last), last.pixels, {250, 250}, {}, {}};
    Image frame = canvas.frame([&] {
        canvas.draw(held, {0, 0, 300, 300}, {});
        canvas.draw(newest, {300, 0, 300, 300}, {});
    });
    // Exact counts: both pictures keep all their pixels, and no colour of a neighbour on the page
    // bleeds in at their edges when they are enlarged.
    EXPECT_EQ(std::count(frame.pixels.begin(), frame.pixels.end(), 0xFF0000FF), 300 * 300);
    EXPECT_EQ(std::count(frame.pixels.begin(), frame.pixels.end(), 0xFFFF0000), 300 * 300);
}
