// Clouds of particles: when they are alive, and what starts and ends them.
#include "engine/anim/particles.h"
#include <gtest/gtest.h>

using namespace engine;

namespace {

struct Cloud : testing::Test {
    Stage stage;
    Ref<Object> object = Object::Create("fx");
    int stops = 0;

    Ref<Particles> Add(float duration, float rate, bool loops) {
        Ref<Particles> cloud = object->Add<Particles>([=](Particles& p) {
            p.burst = 10;
            p.rate = rate;
            p.duration = duration;
            p.loops = loops;
            p.delay = 0.2f;
        });
        cloud->stopped.Bind(cloud.Get(), [this] { ++stops; });
        return cloud;
    }

    void Run(double seconds) {
        // Taking 0.1 from 1 ten times leaves a tiny rest above zero, which would cost an eleventh
        // step if the loop ran down to 0.
        for (; seconds > 1e-6; seconds -= 0.1) stage.Step(0.1);
    }
};

TEST_F(Cloud, BurstsOnceAndTellsWhenTheLastHasGone) {
    Ref<Particles> cloud = Add(0.5f, 20, false);
    EXPECT_TRUE(cloud->IsPlaying());
    EXPECT_EQ(cloud->Count(), 0) << "the burst is delayed";
    Run(0.3);
    EXPECT_GE(cloud->Count(), 10);
    Run(0.6);
    EXPECT_FALSE(cloud->IsPlaying());
    EXPECT_TRUE(cloud->IsAlive());
    // The burst gives 10, and 20 a second for 0.5 seconds give 10 more; none has gone yet after
    // 0.9 seconds.
    EXPECT_EQ(cloud->Count(), 20);
    Run(1);
    EXPECT_FALSE(cloud->IsAlive());
    EXPECT_EQ(stops, 1);
    object->SetActive(false);
    object->SetActive(true);
    Run(0.4);
    EXPECT_TRUE(cloud->IsPlaying());
    EXPECT_TRUE(cloud->Count() >= 10) << "the cloud begins anew";
    object->SetActive(false);
    EXPECT_FALSE(cloud->IsAlive());
}

TEST_F(Cloud, TellsItsEndOnceWhenItIsCutShort) {
    Ref<Particles> cloud = Add(1, 0, true);
    cloud->Stop();
    Run(0.5);
    EXPECT_EQ(stops, 1) << "stopped before its first particle";
    cloud->Play();
    Run(0.5);
    cloud->Stop();
    cloud->Clear();
    Run(0.5);
    EXPECT_EQ(stops, 2) << "stopped and cleared";
}

TEST_F(Cloud, LoopsUntilItIsStopped) {
    Ref<Particles> cloud = Add(1, 0, true);
    Run(5);
    EXPECT_TRUE(cloud->IsPlaying());
    EXPECT_TRUE(cloud->Count() >= 10);
    cloud->Stop();
    EXPECT_TRUE(cloud->IsAlive());
    Run(1.1);
    EXPECT_FALSE(cloud->IsAlive());
    EXPECT_EQ(stops, 1);
    // Holds time still until the end of the test, so the delay never passes.
    TimeStopped stopped;
    cloud->Play();
    Run(1);
    EXPECT_EQ(cloud->Count(), 0);
}

} // namespace
