/*
 * Checks local time across a change of year, and that a hand-driven clock adds up its steps
 * exactly.
 */
#include "engine/core/Clock.h"

#include <gtest/gtest.h>

using namespace engine;

TEST(Clock, TellsLocalTimeInTheChosenZone) {
    Clock::setZone(8 * 60);
    ManualClock clock(1'704'038'399'000);  // 2023-12-31 15:59:59 UTC
    // One second apart: 23:59:59 on a Sunday, day 0, and midnight on Monday.
    LocalTime before = clock.local(), after = clock.local(1);
    EXPECT_EQ(std::tie(before.year, before.month, before.day, before.hour), std::tuple(2023, 12, 31, 23));
    EXPECT_EQ(before.weekday, 0);
    EXPECT_EQ(std::tie(after.year, after.month, after.day, after.second), std::tuple(2024, 1, 1, 0));
    EXPECT_EQ(after.weekday, 1);
    // The zone is shared by all clocks, so it is put back for other tests.
    Clock::setZone(0);
}

TEST(ManualClock, LosesNoTimeInSmallSteps) {
    for (int rate : {10, 30, 60, 144}) {
        ManualClock clock;
        // A 144th of a second is 6.94 ms; cut to 6 each time, the 8640 steps would give 51,840.
        for (int i = 0; i < rate * 60; ++i) clock.advance(1.0 / rate);
        EXPECT_EQ(clock.monotonicMs(), 60'000) << rate;
    }
}
