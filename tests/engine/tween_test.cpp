// Tweens: what they tell, how they end, and what ends with them.
#include "engine/tween/tween.h"
#include "engine/ui/graphic.h"
#include <gtest/gtest.h>

using namespace engine;

namespace {

struct Gauge : Component {
    COMPONENT(Gauge)
  public:
    // Lies outside the range of 0 to 10, so a gauge that was told nothing can be told from one at
    // its start.
    double value = -1;
    int steps = 0, ends = 0;
    std::string text;

    // Every step goes through Show and the end through Ended, so steps and ends count what the
    // tween tells.
    Tween Go(double seconds, Ease ease = Ease::Linear) {
        return Tween::Of(this, 0, 10, seconds, &Self::Show, ease).AtEnd(this, &Self::Ended);
    }

    void Show(double v) {
        value = v;
        ++steps;
    }

    void Ended() { ++ends; }

    Async<> Wait(double seconds) {
        co_await Go(seconds);
        text = "over";
    }

    Async<> Race(Ref<Gauge> other) {
        // Goes on after 0.4 seconds, when the longer of the two is over.
        co_await AllOf(Go(0.2), other->Go(0.4));
        text = "both";
        // Counts from 0: the pause of 0.2 seconds beats the tween of 5, so the text becomes "first
        // 1".
        int first = co_await FirstOf(Go(5), Seconds(0.2));
        text = "first " + std::to_string(first);
    }

    Async<> WaitFor(Ref<Gauge> other) {
        // Sets "left" when the scope is left, even if the coroutine is destroyed while it waits.
        // That is how the tests see that the routine was ended.
        ScopedValue<std::string> left(text, "waits", "left");
        co_await other->Go(1);
        text = "never";
    }
};

DESCRIBE(Gauge, Component);

struct Tweening : testing::Test {
    Stage stage;
    Ref<Object> root = Object::Create("root");
    Ref<Gauge> gauge = root->Add<Gauge>();

    void Run(double seconds) {
        // The small limit swallows the rounding left by repeated subtraction, which could
        // otherwise add a step.
        for (; seconds > 1e-6; seconds -= 0.1) stage.Step(0.1);
    }
};

TEST_F(Tweening, TellsEveryValueAndEndsOnItsTarget) {
    Tween tween = gauge->Go(0.3);
    Run(0.1);
    EXPECT_NEAR(gauge->value, 10 / 3.0, 1e-4);
    EXPECT_TRUE(tween.IsPlaying());
    EXPECT_EQ(gauge->ends, 0);
    Run(0.2);
    EXPECT_EQ(gauge->value, 10);
    EXPECT_FALSE(tween.IsPlaying());
    EXPECT_EQ(gauge->ends, 1);
    Run(0.2);
    // Three steps of 0.1 make up the 0.3 seconds; nothing is told after the end.
    EXPECT_EQ(gauge->steps, 3);
}

TEST_F(Tweening, DelaysRepeatsPausesAndRealTime) {
    gauge->Go(1).After(0.5);
    Run(0.4);
    EXPECT_EQ(gauge->steps, 0);
    // One second has passed, of which the delay took 0.5, so the tween is halfway at 5.
    Run(0.6);
    EXPECT_NEAR(gauge->value, 5, 1e-4);
    Tween::StopAll(gauge);

    Tween swing = gauge->Go(1).Repeat(2, Loop::ToAndFro);
    // The first run reaches 10 after a second. The second goes back, and 0.2 into it the value is
    // 8.
    Run(1.2);
    EXPECT_NEAR(gauge->value, 8, 1e-4);
    swing.Pause(true);
    Run(5);
    EXPECT_NEAR(gauge->value, 8, 1e-4);
    swing.Pause(false);
    Run(0.8);
    EXPECT_EQ(gauge->value, 0);
    // Both runs together count as one end, and the tween stopped before them added none.
    EXPECT_EQ(gauge->ends, 1);

    // Holds to the end of the test, so only the tween in real time can finish.
    TimeStopped stopped;
    Tween still = gauge->Go(1), real = Tween::Of(gauge.Get(), 0, 1, 1, [this](double v) { gauge->text = std::to_string(v); }).InRealTime();
    Run(1);
    EXPECT_TRUE(still.IsPlaying());
    EXPECT_FALSE(real.IsPlaying());
    EXPECT_EQ(gauge->text, "1.000000");
}

TEST_F(Tweening, StopEndsInSilenceAndFinishTells) {
    Tween tween = gauge->Go(1);
    Run(0.5);
    tween.Stop();
    Run(1);
    EXPECT_NEAR(gauge->value, 5, 1e-4);
    EXPECT_EQ(gauge->ends, 0);
    tween = gauge->Go(1);
    tween.Finish();
    // The second call finds the tween ended and must not tell it again.
    tween.Finish();
    EXPECT_EQ(gauge->value, 10);
    EXPECT_EQ(gauge->ends, 1);
}

TEST_F(Tweening, EndsWithItsOwnerAndWithWhoeverWaits) {
    Ref<Gauge> other = Object::Create("other")->Add<Gauge>();
    gauge->RunWhileAlive(gauge->Wait(0.2));
    Run(0.2);
    EXPECT_EQ(gauge->text, "over");

    gauge->RunWhileAlive(gauge->WaitFor(other));
    Run(0.2);
    EXPECT_EQ(gauge->text, "waits");
    // The tween belongs to other and ends with it, and so does the routine of gauge that waits for
    // it.
    other->GetObject().Destroy();
    Run(0.2);
    EXPECT_EQ(gauge->text, "left");

    other = Object::Create("other")->Add<Gauge>();
    gauge->RunWhileShown(gauge->WaitFor(other));
    Run(0.2);
    gauge->SetActive(false); // This ends its routines.
    Run(0.2);
    // Here the owner lives on, but the one who waited is gone. The tween stops at 0.2 of its
    // second, so the value stays at 2 and no end is told.
    EXPECT_NEAR(other->value, 2, 1e-4);
    EXPECT_EQ(other->ends, 0);
    EXPECT_EQ(Stage::Failures(), 0);
}

TEST_F(Tweening, CanBeAwaitedWithOthers) {
    Ref<Gauge> other = Object::Create("other")->Add<Gauge>();
    gauge->RunWhileAlive(gauge->Race(other));
    // After 0.3 seconds only the shorter tween is over, so the routine still waits for both.
    Run(0.3);
    EXPECT_EQ(gauge->text, "");
    Run(0.2);
    EXPECT_EQ(gauge->text, "both");
    Run(0.2);
    EXPECT_EQ(gauge->text, "first 1");
    double left = gauge->value;
    Run(0.5);
    EXPECT_EQ(gauge->value, left) << "the tween ended with the race";
}

TEST_F(Tweening, MovesAnObjectAndReplacesItsOwnKind) {
    Ref<Object> box = Object::Create("box", root);
    box->SetAngles({0, 0, 350});
    Tween old = MoveTo(*box, Vec2(100, 0), 1);
    Tween tall = ScaleTo(*box, {2, 2, 1}, 1);
    TurnTo(*box, {0, 0, 30}, 1, Ease::Linear);
    Run(0.5);
    // From 350 to 30 the short way is 40 degrees through 360, so halfway is 370, which is 10.
    EXPECT_NEAR(box->GetPlacement().angles.z, 10, 1e-3);
    // Also moves the object, so it replaces old, while the scaling is of another kind and goes on.
    MoveToWorld(*box, {0, 200}, 0.5);
    EXPECT_FALSE(old.IsPlaying());
    EXPECT_TRUE(tall.IsPlaying());
    Run(0.5);
    EXPECT_EQ(box->GetWorldPosition(), Vec2(0, 200));
    EXPECT_EQ(box->GetPlacement().angles.z, 30);

    MoveAlong(*box, {0, 0}, {0, 100}, {100, 100}, {100, 0}, 1, Ease::Linear, true);
    Run(0.5);
    // The middle of the curve is (0 + 3 * 100 + 3 * 100 + 0) / 8 = 75 high. It runs level there,
    // so an object turned along it has an angle of 0.
    EXPECT_NEAR(box->GetWorldPosition().y, 75, 1e-3);
    EXPECT_NEAR(box->GetPlacement().angles.z, 0, 1e-3);

    for (int i = 0; i < 3; ++i) { // one punch upon another never lets it grow
        PunchScale(*box, {1, 1, 0}, 1, 2, 0);
        Run(0.3);
        EXPECT_GT(box->GetPlacement().scale.x, 2.5f);
    }
    Run(0.8);
    // The last punch is over after 1.1 seconds and returns to the 2 that ScaleTo left, not to a
    // scale caught in the middle of an earlier punch.
    EXPECT_EQ(box->GetPlacement().scale, Vec3(2, 2, 1));

    Tween fade = FadeTo(*box, 0, 1, Ease::Linear), move = MoveTo(*box, {}, 1);
    Run(0.5);
    EXPECT_NEAR(box->Get<Group>()->alpha, 0.5f, 1e-3);
    // The group's own fade replaces the one started through its object. StopAll comes before the
    // next step, so the alpha stays at 0.5.
    box->Get<Group>()->FadeTo(1, 0.1f);
    EXPECT_FALSE(fade.IsPlaying());
    EXPECT_TRUE(move.IsPlaying());
    Tween::StopAll(box);
    EXPECT_FALSE(move.IsPlaying());
    Run(0.5);
    EXPECT_NEAR(box->Get<Group>()->alpha, 0.5f, 1e-3);

    MoveTo(*box, {}, 1);
    box->Destroy();
    Run(0.5);
    EXPECT_EQ(Stage::Failures(), 0);
}

TEST(Eases, GoFromNothingToAllAndMirror) {
    // The list of names ends with an entry whose name is null.
    for (const EnumName* ease = NamesOf(Ease()); ease->name; ++ease) {
        Ease e = Ease(ease->value);
        EXPECT_EQ(Eased(e, 0), 0) << ease->name;
        // A punch ends where it began, so it is left out of the checks for arriving at 1.
        if (e == Ease::Punch) continue;
        EXPECT_EQ(Eased(e, 1), 1) << ease->name;
        // Close to either end the value must be close as well, so no ease may start or finish with
        // a jump.
        EXPECT_NEAR(Eased(e, 0.001f), 0, 0.05) << ease->name;
        EXPECT_NEAR(Eased(e, 0.999f), 1, 0.05) << ease->name;
    }
    EXPECT_FLOAT_EQ(Eased(Ease::InQuad, 0.5f), 0.25f);
    EXPECT_FLOAT_EQ(Eased(Ease::OutQuad, 0.5f), 0.75f);
    EXPECT_FLOAT_EQ(Eased(Ease::OutBounce, 0.5f), 0.765625f);
    EXPECT_GT(Eased(Ease::OutBack, 0.7f), 1);
    EXPECT_EQ(Eased(Ease::Punch, 1), 0);
}

} // namespace
