/*
 * Checks the size of the first window against the room that a screen offers.
 */
#include "engine/graphics/FirstWindow.h"

#include <gtest/gtest.h>

using namespace engine;

TEST(FirstWindow, SuitsTheScreen) {
    // The doubled size needs room both ways: 3440 by 1413 is wide enough for 2560 but too low for
    // 1440, so it gets 1280 by 720.
    struct {
        const char *screen;
        WindowSize room, window;
    } cases[]{
        {"usual", {1920, 1053}, {1280, 720}},   {"fine", {3840, 2120}, {2560, 1440}},
        {"wide", {3440, 1413}, {1280, 720}},    {"a small laptop's", {1366, 741}, {1280, 701}},
        {"upright", {1080, 1893}, {1080, 720}}, {"old", {1024, 741}, {1024, 682}},
    };
    for (const auto &one : cases) EXPECT_EQ(firstWindowIn(one.room), one.window) << one.screen;
}
