/*
 * Plays animations of a figure and records the events it tells in a log. The handlers are
 * registered for item1 and item2, but the data names only item1, so item2 shows what happens to an
 * event that is still owed: it is told when the animation ends. The same promise is then checked
 * with missing data and with handlers that throw.
 */
#include "engine/ui/Figure.h"

#include <gtest/gtest.h>

#include "Stage.h"
#include "TemporaryFolder.h"
#include "engine/core/Files.h"
#include "engine/ui/Layout.h"

using namespace engine;

namespace {

struct FigureTest : testing::Test {
    TemporaryFolder folder;
    Stage stage{optionsFor(folder)};
    std::string log;

    static EngineOptions optionsFor(const TemporaryFolder &folder) {
        Files::writeAtomically(folder.path / "chest.json", R"({"type": "panel", "size": [100, 100], "children":
            [{"type": "panel", "name": "lid", "size": [50, 10], "pos": [0, 90]}], "animations":
            {"pop": [{"node": "lid", "seconds": 0.5, "move": [0, 40]}, {"event": "item1", "delay": 0.2}]}})");
        EngineOptions options;
        options.resources = {folder.path};
        return options;
    }

    std::shared_ptr<Figure> make(const char *file) {
        auto figure = std::make_shared<Figure>(file);
        figure->onEvent({"item1", "item2"}, [this](const std::string &event) { log += event + " "; });
        stage.scene->add(figure);
        return figure;
    }
    // Layouts are kept for the whole process, so those read from this folder must not reach tests
    // that come later.
    ~FigureTest() override { Layout::reload(); }
};

}  // namespace

TEST_F(FigureTest, TellsItsEventsAndWhatItOwesBeforeTheEnd) {
    auto chest = make("chest.json");
    for (int time = 0; time < 2; ++time) {
        chest->play("pop");
        stage.advance(0.25);
        EXPECT_EQ(log, "item1 ");
        EXPECT_TRUE(chest->playing());
        stage.advance(0.3);
        EXPECT_EQ(std::exchange(log, ""), "item1 item2 ");
        EXPECT_FALSE(chest->playing());
        // The lid rests at 90 and moves by 40. If the second round began where the first ended, it
        // would stop at 170.
        EXPECT_EQ(chest->find("lid")->position().y, 130) << "also the second time";
    }
    chest->play("pop", true);
    // A repeated round lasts 0.5 seconds, so item1 comes at 0.2 and 0.7 and would come next at
    // 1.2. Without an end, item2 is not told.
    stage.advance(1.1);
    EXPECT_EQ(log, "item1 item1 ");
    EXPECT_TRUE(chest->playing());
}

TEST_F(FigureTest, EndsInTheNextFrameWhenTheDataIsMissing) {
    for (auto &figure : {make("chest.json"), make("nothing.json")}) {
        figure->play("jump");
        // Handlers are not called from within play, even when there is nothing to play; they have
        // to wait for the frame.
        EXPECT_EQ(log, "");
        stage.step();
        EXPECT_EQ(std::exchange(log, ""), "item1 item2 ");
        EXPECT_FALSE(figure->playing());
    }
}

TEST_F(FigureTest, HandlersMayThrowAndRemoveIt) {
    auto figure = make("nothing.json");
    // Takes the place of the handler from make, or each event would be logged twice. The local
    // pointer keeps the figure alive while it removes itself from the scene.
    figure->onEvent({"item1", "item2"}, [&](const std::string &event) {
        log += event + " ";
        if (event == "item1") throw std::runtime_error("broken");
        figure->remove();
    });
    figure->play("pop");
    stage.advance(1);
    EXPECT_EQ(log, "item1 item2 ");
}
