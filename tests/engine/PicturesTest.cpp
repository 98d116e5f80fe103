/*
 * Checks where a picture comes from when it is asked for by name, and what becomes of it later. A
 * Gallery joins a temporary folder, a renderer, a queue and a painter that makes green pictures,
 * while the files written by the tests are red, so the colour on the screen tells the source.
 * Background loads answer through the queue, and nothing is called back until a test drains it.
 * Sizes in points stay the same while the number of pixels follows the scale.
 */
#include "engine/graphics/Pictures.h"

#include <gtest/gtest.h>

#include <chrono>
#include <thread>

#include "CaughtLog.h"
#include "TemporaryFolder.h"
#include "engine/core/Files.h"
#include "engine/core/MainQueue.h"
#include "engine/graphics/Painter.h"
#include "engine/graphics/Renderer.h"

using namespace engine;

namespace {

// The bytes are alpha, blue, green, red from the top down, so these are opaque green and opaque
// red.
constexpr uint32_t PAINTED = 0xFF00FF00, FROM_FILE = 0xFF0000FF;

// Knows any name with "painted" in it and gives it 20 x 10 points. The picture has as many pixels
// as the scale asks for: at 2 it is 40 x 20.
struct GreenPainter : Painter {
    std::optional<PictureInfo> find(std::string_view name) const override {
        if (name.find("painted") == name.npos) return std::nullopt;
        return PictureInfo{{20, 10}, {1, 2, 3, 4}, {5, 0}};
    }
    Image paint(std::string_view, float pixelsPerPoint) const override {
        return Image(int(20 * pixelsPerPoint), int(10 * pixelsPerPoint), PAINTED);
    }
};

// The order of the members matters. `pictures` is built from the folder's files, the renderer and
// the queue, so it has to come after them, and it is destroyed before them.
struct Gallery {
    TemporaryFolder folder;
    Files files{folder.path};
    Renderer renderer{{960, 640, true, ""}};
    MainQueue queue;
    Pictures pictures{renderer, files, std::make_shared<GreenPainter>(), queue};
    CaughtLog log{LogLevel::Info};

    Gallery() { files.addSearchPath(folder.path); }

    uint32_t color(const Picture &picture) {
        renderer.begin();
        renderer.draw(picture, {0, 0, 10, 10}, {});
        // The picture covers the lowest ten points at the left. Rows of an image count from the
        // top, so row 635 of 640 lies inside it.
        renderer.end();
        return renderer.readPixels().at(5, 635);
    }
};

}  // namespace

TEST(Pictures, ComeFromFilesThenSheetsThenThePainter) {
    Gallery gallery;
    Pictures &pictures = gallery.pictures;
    EXPECT_EQ(gallery.color(pictures.get("painted.png")), PAINTED);
    EXPECT_EQ(pictures.get("painted.png").size, (Size{20, 10}));
    EXPECT_TRUE(pictures.exists("#painted.png") && pictures.exists("painted.png", PictureSource::Frame));

    // A small one keeps its place on the atlas, however often a window lets go of it.
    Picture picture = pictures.get("painted.png");
    pictures.release("painted.png");
    EXPECT_EQ(pictures.get("painted.png"), picture);

    // A finer file of the same name keeps the size that layouts know.
    Image(40, 20, FROM_FILE).savePng(gallery.folder.path / "painted too.png");
    picture = pictures.get("painted too.png");
    EXPECT_EQ(gallery.color(picture), FROM_FILE);
    EXPECT_EQ(picture.size, (Size{20, 10}));

    Image sheet(40, 20, FROM_FILE);
    // Paints green just the square that the sheet names as a frame, x 30 to 34 and y 5 to 9. A
    // frame cut in the wrong place would show red.
    for (int y = 5; y < 10; ++y) std::fill_n(&sheet.at(30, y), 5, PAINTED);
    sheet.savePng(gallery.folder.path / "sheet.png");
    Files::writeAtomically(gallery.folder.path / "sheet.json",
                           R"({"picture": "sheet.png", "frames": {"dot.png": [30, 5, 5, 5]}})");
    EXPECT_FALSE(pictures.exists("#dot.png"));
    EXPECT_TRUE(pictures.loadSheet("sheet.json"));
    EXPECT_TRUE(pictures.loadSheet("no such sheet"));
    picture = pictures.get("dot.png", PictureSource::Frame);
    EXPECT_EQ(picture.size, (Size{5, 5}));
    // Releasing the sheet takes away its names, while the Picture already handed out still has its
    // texture and can be drawn.
    pictures.release("sheet.json");
    EXPECT_FALSE(pictures.exists("#dot.png"));
    EXPECT_EQ(gallery.color(picture), PAINTED);  // what is on the screen stays
}

TEST(Pictures, LogMissingNamesOnceAndDrawNothing) {
    Gallery gallery;
    for (int i = 0; i < 3; ++i) {
        EXPECT_FALSE(gallery.pictures.get("nowhere.png"));
        EXPECT_FALSE(gallery.pictures.get("nowhere.png", PictureSource::Frame));
    }
    EXPECT_FALSE(gallery.pictures.get(""));
    // Seven requests leave two lines: repeats are silent, the same name counts once as a file and
    // once as a frame, and the empty name is not logged at all.
    EXPECT_EQ(gallery.log.take().size(), 2u);  // a file and a frame
    // Drawing a picture without a texture changes nothing, so the background remains.
    EXPECT_EQ(gallery.color({}), 0xFF000000);
}

TEST(Pictures, ArePaintedAnewForAnotherScale) {
    Gallery gallery;
    EXPECT_EQ(gallery.pictures.get("painted.png").pixels.width, 20);
    gallery.renderer.resize(1920, 1280);
    // New art is made only after the size has been left alone for some frames, so asking right
    // after the resize would be too early.
    for (int i = 0; i < 30; ++i) gallery.color({});
    Picture large = gallery.pictures.get("painted.png");
    EXPECT_EQ(large.pixels.width, 40);
    EXPECT_EQ(large.size, (Size{20, 10}));
}

// The window got another size while the picture was painted.
TEST(Pictures, ArriveSharpAfterAResize) {
    Gallery gallery;
    gallery.pictures.loadInBackground(true);
    bool loaded = false;
    gallery.pictures.loadAsync("painted.png", [&](bool) { loaded = true; });
    gallery.renderer.resize(1920, 1280);
    // The scale changes to 2 while the load is still unanswered. A result painted for scale 1, 20
    // pixels wide, must not be what `get` hands out in the end.
    for (int i = 0; i < 30; ++i) gallery.color({});
    // Waits up to about five seconds. The answer comes only through the queue, so it has to be
    // drained on each round.
    for (int i = 0; i < 5000 && !loaded; ++i) {
        gallery.queue.drain();
        std::this_thread::sleep_for(std::chrono::milliseconds(1));
    }
    EXPECT_EQ(gallery.pictures.get("painted.png").pixels.width, 40);
}

TEST(Pictures, AnswerEveryBackgroundLoadBetweenFrames) {
    // Callers must see no difference between loading at once and loading on another thread: same
    // answers, same order, none of them inside the call.
    for (bool background : {false, true}) {
        Gallery gallery;
        gallery.pictures.loadInBackground(background);
        std::vector<std::string> answers;
        auto load = [&](const char *name, Owner owner = {}) {
            auto done = [&answers, name](bool ok) { answers.push_back(name + std::string(ok ? " yes" : " no")); };
            gallery.pictures.loadAsync(name, done, owner);
        };
        load("painted.png");
        load("painted.png");
        load("nowhere.png");
        auto owner = std::make_shared<int>();
        load("painted.png", owner);
        // The owner is gone before the answer is due, so this load must stay silent. A load given
        // no owner at all is still answered, so the two cases have to be told apart.
        owner = nullptr;
        EXPECT_TRUE(answers.empty());
        for (int i = 0; i < 500 && answers.size() < 3; ++i) {
            gallery.queue.drain();
            if (background) std::this_thread::sleep_for(std::chrono::milliseconds(2));
        }
        // One more round, to bring out a fourth answer if one was wrongly sent.
        gallery.queue.drain();
        EXPECT_EQ(answers, (std::vector<std::string>{"painted.png yes", "painted.png yes", "nowhere.png no"}));
        // Even a picture that is already there is answered by way of the queue and not from within
        // the call.
        load("painted.png");  // known by now
        gallery.queue.drain();
        EXPECT_EQ(answers.size(), 4u);
    }
}
