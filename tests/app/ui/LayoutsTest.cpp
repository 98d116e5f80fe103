// Every layout of the game is without mistakes.
#include <gtest/gtest.h>

#include <filesystem>

#include "engine/Stage.h"
#include "engine/ui/Layout.h"

TEST(Layouts, HaveNoMistakes) {
    Stage stage;
    engine::Layout::reload();
    // Discards mistakes recorded earlier, so that only those of the loop below are reported.
    engine::Layout::takeMistakes();
    // The gallery is listed separately because directory_iterator does not descend into
    // subfolders.
    for (const char *folder : {"interface/", "interface/gallery/"}) {
        for (const auto &file : std::filesystem::directory_iterator(std::string("res/") + folder)) {
            if (file.path().extension() != ".json") continue;
            EXPECT_TRUE(engine::Layout::load(folder + file.path().filename().string())) << file.path();
        }
    }
    // Each mistake becomes a failure of its own, without ending the test.
    for (const std::string &mistake : engine::Layout::takeMistakes()) ADD_FAILURE() << mistake;
}
