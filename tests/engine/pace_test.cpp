// Events at a calmer pace, and the clock after a night.
#include "engine/core/pace.h"
#include "engine/core/world.h"
#include <gtest/gtest.h>

using namespace engine;

namespace {

// Sends one event through three wrappers that each get 0.5 as their span, and writes what they
// pass on into one string, so that a single comparison checks the values and their order. The
// second test shifts the stage's stored start time and looks at what the clock makes of it.
struct Ear : Host {
    Event<int> Source;
    Debounced<int> Last{Source, 0.5};
    Batched<int> All{Source, 0.5};
    Throttled<int> First{Source, 0.5};
    std::string heard;

    void Hear(const char* what, int value) { heard += what + std::to_string(value) + " "; }

    void Listen() {
        Last.Bind(this, [this](int v) { Hear("last", v); });
        All.Bind(this, [this](std::vector<int> v) { Hear("all", int(v.size())); });
        First.Bind(this, [this](int v) { Hear("first", v); });
    }
};

TEST(Pace, ValuesAreToldWhenTheyHaveSettledOrAreFarEnoughApart) {
    Stage stage;
    Ear& ear = Stage::Get<Ear>();
    ear.Listen();
    auto step = [&stage](int frames) {
        while (frames--) stage.Step();
    };
    for (int value : {1, 2, 3}) {
        ear.Source(value);
        step(6);
    }
    // The three values are 6 frames apart, too close for the second and third to be told as
    // "first". The other two wrappers still wait 18 frames after the value 1, as each new value
    // puts them off.
    EXPECT_EQ(ear.heard, "first1 ");
    step(20);
    EXPECT_EQ(ear.heard, "first1 last3 all3 ");
    ear.Source(4);
    EXPECT_EQ(ear.heard, "first1 last3 all3 first4 ");
}

TEST(Clock, TheDaysGoOnWhileTheDeviceSleeps) {
    constexpr std::int64_t day = 86'400'000, first = 1'700'000'000'000;
    for (std::int64_t given : {std::int64_t(0), first}) {
        Stage stage({.now = given});
        std::int64_t evening = Time::Utc();
        // With 0 the clock is expected to catch up; with a given time it stays behind by the day.
        world->utcAtStart -= day; // The stage's clock now lags by a day, as after a long sleep.
        stage.Step();
        EXPECT_NEAR(double(Time::Utc()), double(given ? evening - day : evening), 2000)
            << "a clock that was given follows the frames alone";
    }
}

} // namespace
