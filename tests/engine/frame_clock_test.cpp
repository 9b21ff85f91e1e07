// Frames are paced by the machine's clock, and real time loses nothing.
#include "engine/core/frame_clock.h"
#include <gtest/gtest.h>
#include <thread>

using namespace engine;
using namespace std::chrono_literals;

namespace {

void RunAFrameOfHalfASecond(Stage& stage, double speed) {
    FrameClock& clock = FrameClock::Instance();
    stage.Step(clock.FrameLength());
    std::this_thread::sleep_for(500ms);
    clock.WaitForNextFrame(speed);
}

TEST(FrameClock, HandsLostTimeToTheRealClockAlone) {
    Stage stage;
    RunAFrameOfHalfASecond(stage, 1);
    EXPECT_GT(Time::Real(), 0.39) << "the next frames make up for the last tenth of a second";
    EXPECT_DOUBLE_EQ(Time::Game(), 1.0 / 30);
}

TEST(FrameClock, CountsOnlyFramesAtOtherSpeeds) {
    Stage stage;
    RunAFrameOfHalfASecond(stage, 4);
    EXPECT_DOUBLE_EQ(Time::Real(), 1.0 / 30);
}

} // namespace
