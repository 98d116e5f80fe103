/*
 * Sends a point through a turned, unevenly scaled and shifted transform and back through its
 * inverse.
 */
#include "engine/core/Types.h"

#include <gtest/gtest.h>

using namespace engine;

TEST(Affine, InverseUndoesATurnedAndScaledTransform) {
    Affine turned{0, 2, -3, 0, 10, 20};
    Vec2 there = turned.apply({5, 7});
    Vec2 back = turned.inverse().apply(there);
    EXPECT_FLOAT_EQ(back.x, 5);
    EXPECT_FLOAT_EQ(back.y, 7);
}
