// Helpers for numbers, and chance.
#include "engine/core/random.h"
#include <gtest/gtest.h>

using namespace engine;

namespace {

TEST(Numbers, RoundTurnAndSmooth) {
    // The curve is 3t² - 2t³: for 0.25 that is 0.1875 - 0.03125 = 0.15625. Values above 1 give 1.
    EXPECT_FLOAT_EQ(Smooth(0.25f), 0.15625f);
    EXPECT_EQ(Smooth(7), 1);
    // Direction and length change separately: halfway between lengths 1 and 3 is 2, at 45 degrees,
    // so both parts are 1.41421.
    Vec2 half = Slerp({1, 0}, {0, 3}, 0.5f);
    EXPECT_NEAR(half.x, 1.41421f, 1e-4);
    EXPECT_NEAR(half.y, 1.41421f, 1e-4);
    // A zero vector has no direction; the result is simply a quarter of the way.
    EXPECT_EQ(Slerp({}, {4, 0}, 0.25f), Vec2(1, 0));
}

TEST(Chance, ComesFromTheSeedAndStaysInItsRange) {
    auto draw = [](unsigned seed) {
        Stage stage({.seed = seed});
        std::vector<int> drawn;
        for (int i = 0; i < 200; ++i) drawn.push_back(RandomInt(-2, 3));
        for (int i = 0; i < 200; ++i) {
            float part = RandomFloat(1, 3);
            EXPECT_TRUE(part >= 1);
            EXPECT_TRUE(part <= 3);
        }
        // The upper end is excluded, as the maximum of 2 below shows, but an empty range gives its
        // lower end.
        EXPECT_EQ(RandomInt(5, 5), 5);
        return drawn;
    };
    std::vector<int> first = draw(1);
    EXPECT_EQ(first, draw(1));
    EXPECT_NE(first, draw(2));
    EXPECT_EQ(*std::min_element(first.begin(), first.end()), -2);
    EXPECT_EQ(*std::max_element(first.begin(), first.end()), 2);
}

} // namespace
