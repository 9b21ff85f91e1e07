// The tutorial step, its saves, and the touch guide.
#include "game/tutorial/tutorial_manager.h"
#include "engine/input/input.h"
#include "engine/ui/image.h"
#include "game/common/records/reward_db.h"
#include "game/player/state/player.h"
#include "game/tutorial/tutorial_touch_effect_controller.h"
#include "tests/game/data_table_bytes.h"
#include "tests/game/scripted_server.h"

namespace game {
namespace {

// Plays the tutorial against a scripted server: LogIn sets the player's step, saves go out as
// requests with prepared answers, and presses on the stage make the touch guide send its effects.
// Saver plays the part of a screen that awaits a save. It listens for the refusal signal and keeps
// the gold of the reward, so a refused save can be told from one that came back. The guide exists
// while the tutorial runs and is gone after the last step, so the tests that press or ask for a
// flight path log in with an early step first.
struct Saver : Host {
    Saver() {
        TutorialManager::Instance().SaveRefused.Bind(this, [this](int step) { refused = step; });
    }

    Async<> Save(int step) {
        // Nothing below the await runs unless the save comes back, so an empty gold means that the
        // caller was not resumed. A reward without gold is stored as 0, which keeps the two cases
        // apart.
        RewardDB reward = co_await TutorialManager::SaveTutorialStepGetReward(step, false, true);
        gold = reward.gold.value_or(0);
    }

    int refused = 0;
    std::optional<int> gold;
};

struct Tutorial : ScriptedServer {
    void LogIn(int step) {
        // The player's step has to be written first, because SetCurrentStep takes no argument.
        CPlayer::Instance().TutorialStep = step;
        TutorialManager::SetCurrentStep();
        stage.Step();
    }

    static Ref<Object> MakeTarget(const char* name, Vec2 position) {
        Ref<Object> target = Object::Create(name);
        target->SetPosition(position);
        target->Add<Image>();
        return target;
    }

    void Press(Vec2 place, double seconds = 0.1) {
        // With the default a press takes 0.2 seconds of play, 0.1 held and 0.1 after the release,
        // so presses in a row stay separate.
        Input::Down(0, place);
        Play(seconds);
        Input::Up(0, place);
        Play(0.1);
    }

    // Counts the guide's copies of an effect.
    static long Copies(std::string effect, bool isShown = true) {
        return std::ranges::count_if(TutorialTouchEffectController::Instance()->GetObject().Children(), [&](Ref<Object> child) {
            // With isShown false this counts the inactive copies, which the guide has made but
            // does not show at the moment.
            return child->GetName() == effect + "(Clone)" && child->IsActive() == isShown;
        });
    }

    TutorialManager& tutorial = TutorialManager::Instance();
};

TEST_F(Tutorial, FollowsThePlayersStepUntilTheLast) {
    EXPECT_FALSE(tutorial.IsTutorial) << "before the first login";
    LogIn(0);
    EXPECT_TRUE(tutorial.IsTutorial);
    CPlayer::Instance().TutorialStep = 2099;
    EXPECT_TRUE(tutorial.IsTutorial);
    EXPECT_TRUE(TutorialTouchEffectController::Instance());

    CPlayer::Instance().TutorialStep = 2100;
    stage.Step();
    EXPECT_FALSE(tutorial.IsTutorial);
    EXPECT_FALSE(TutorialTouchEffectController::Instance());
    // Once the tutorial has ended, the player's step is written in vain: CurrentStep keeps 2100
    // until LogIn calls SetCurrentStep again.
    CPlayer::Instance().TutorialStep = 300;
    EXPECT_EQ(tutorial.CurrentStep, 2100) << "no longer followed";

    LogIn(300);
    EXPECT_EQ(tutorial.CurrentStep, 300) << "another account's login";
    EXPECT_TRUE(TutorialTouchEffectController::Instance());
}

// Even the last step, 2100, leaves IsTutorial true when a save sets it; in the test above it is
// the player's own step that ends the tutorial.
TEST_F(Tutorial, ASaveSetsTheStepButDoesNotEndTheTutorial) {
    LogIn(2000);
    Answer(TUTORIAL_STEP_SAVE, "{}", R"({"rw": {"gold": 7}})");
    Saver saver;
    saver.RunWhileAlive(saver.Save(2100));
    Play(0.3);
    EXPECT_EQ(bodies[TUTORIAL_STEP_SAVE]["tutorial"].Int(), 2100);
    EXPECT_EQ(saver.gold, 7);
    EXPECT_EQ(tutorial.CurrentStep, 2100);
    EXPECT_TRUE(tutorial.IsTutorial);
}

TEST_F(Tutorial, ASaveOutlivesItsCaller) {
    LogIn(1100);
    {
        // The block ends before any time is played, so the saver is gone when the answer comes.
        // The step still moves from 1100 to 1101.
        Saver saver;
        saver.RunWhileAlive(saver.Save(1101));
    }
    Play(0.3);
    EXPECT_EQ(tutorial.CurrentStep, 1101);
}

TEST_F(Tutorial, ARefusedSaveIsSignalledAndGoesNoFurther) {
    LogIn(100);
    // The signal carries the step that was tried, 200, while CurrentStep stays at 100. A refusal
    // is no failure of the stage either.
    Refuse(TUTORIAL_STEP_SAVE, DB_ERROR);
    Saver saver;
    saver.RunWhileAlive(saver.Save(200));
    Play(0.3);
    EXPECT_EQ(saver.refused, 200);
    EXPECT_FALSE(saver.gold);
    EXPECT_EQ(tutorial.CurrentStep, 100);
    EXPECT_EQ(Stage::Failures(), 0);
}

TEST_F(Tutorial, ASideTutorialCountsOnceAPlayerRecordListsIt) {
    LogIn(2100);
    tutorial.RunWhileAlive(TutorialManager::SaveTutorialRandom(50, false));
    Play(0.3);
    // The side tutorial has a request of its own and leaves the main step alone. Sending it is not
    // enough to complete it: the player's record has to list 50.
    EXPECT_EQ(bodies[TUTORIAL_RANDOM_SAVE]["tutorial"].Int(), 50);
    EXPECT_FALSE(TutorialManager::IsCompletedRandomTutorial(50));
    EXPECT_EQ(tutorial.CurrentStep, 2100);
    CPlayer::SetTutorialRandom({50});
    EXPECT_TRUE(TutorialManager::IsCompletedRandomTutorial(50));
}

TEST_F(Tutorial, TheUnlockTableSkipsEmptyAndRepeatedRows) {
    // Of the two rows with index 7 the first is kept, so the value is 1700 and not 1000. Row 8 is
    // dropped because its OpenContents is 0.
    SetTable("Tutorial", {"Index", "OpenContents", "TutorialNumber", "ContentsTitle"},
             {{"7", "111", "1700", "first"}, {"8", "0", "5", "none"}, {"7", "102", "1000", "second"}});
    TutorialManager::LoadTutorialData();
    stage.Step();
    const TutorialManager::Contents& contents = TutorialManager::GetContentOpenDataList();
    ASSERT_EQ(contents.Size(), 1);
    EXPECT_EQ(contents.Find(7)->ContentsNumber, CHECK_TYPES::AGENCY);
    EXPECT_EQ(contents.Find(7)->ContentsLvValue1, 1700);
}

TEST_F(Tutorial, APressBesideTheTargetSendsOneSparkToIt) {
    LogIn(0);
    Ref<Object> target = MakeTarget("Go", {0, 500});
    // A second object with the target's name, elsewhere on the screen: a press on it sends no
    // spark either.
    MakeTarget("Go", {300, 0});
    TutorialManager::ShowTouchInduceEffect(target);
    // The first target stays in force, so a press on this object later counts as one beside the
    // target.
    TutorialManager::ShowTouchInduceEffect(MakeTarget("Other", {0, -500}));
    Press({0, 500});
    Press({300, 0});
    EXPECT_EQ(Copies("fxStart"), 0) << "the target, and its namesake";

    Press({0, -500}, 1);
    EXPECT_EQ(Copies("fxStart"), 1) << "one for a long press; the second target was ignored";
    Play(1.2);
    EXPECT_EQ(Copies("fxEnd"), 1);
    Play(1);
    EXPECT_EQ(Copies("fxStart") + Copies("fxEnd"), 0);

    // The guide still holds a target that is gone; presses and flights must get over that without
    // a failure.
    target->Destroy();
    Press({0, -500});
    Press({0, -500});
    Play(3);
    EXPECT_EQ(Stage::Failures(), 0);
}

TEST_F(Tutorial, ClearingTheTargetEndsOnlyTheGuidesFlights) {
    LogIn(0);
    Ref<Object> target = MakeTarget("Go", {0, 500});
    TutorialManager::ShowTouchInduceEffect(target);
    // Twelve presses take 2.4 seconds, long enough for the first flights to end while the last go
    // on.
    for (int i = 0; i < 12; ++i) Press({0, -500});
    EXPECT_GT(Copies("fxEnd"), 0) << "the first sparks have arrived, the last are in the air";
    long made = Copies("fxStart") + Copies("fxStart", false);
    // Moves the same target but does not belong to the guide, so clearing the target must not stop
    // it.
    Tween unrelated = MoveTo(*target, {}, 5);

    TutorialManager::HideTouchInduceEffect();
    EXPECT_EQ(Copies("fxStart") + Copies("fxEnd"), 0);
    EXPECT_TRUE(unrelated.IsPlaying());
    Play(2);
    EXPECT_EQ(Copies("fxEnd"), 0);
    Play(30);
    // Idle copies are given up in stages: half of those made remain at first, and 5 after another
    // 30 seconds.
    EXPECT_EQ(Copies("fxStart", false), made / 2) << "trimmed";
    Play(30);
    EXPECT_EQ(Copies("fxStart", false), 5);
}

TEST_F(Tutorial, AFlightBowsToOneSideAndEndsWithinTheTargetsWidth) {
    LogIn(0);
    Ref<Object> target = MakeTarget("Go", {100, 500});
    target->SetSize({10, 10});
    TutorialManager::ShowTouchInduceEffect(target);
    std::set<float> jitters;
    // If the ten offsets from -5 to 4 are equally likely, 200 tries miss a given one with a chance
    // of 0.9 to the 200th, below one in a billion.
    for (int i = 0; i < 200; ++i) {
        PositionData path = TutorialTouchEffectController::Instance()->MakeFlightPath({0, -300});
        jitters.insert(path.EndPosition.x - 100);
        // A bow is the way from an end of the path to its control point. Equal x puts both on the
        // same side, and opposite y, such as 60 and -60, makes them face each other.
        Vec2 startBow = path.StartControlPosition - path.StartPosition, endBow = path.EndControlPosition - path.EndPosition;
        ASSERT_EQ(startBow.x, endBow.x);
        ASSERT_GE(startBow.y, 50);
        ASSERT_EQ(endBow.y, -startBow.y);
    }
    // The target is 10 wide around x 100, so flights end between 95 and 104; the right edge itself
    // is not reached.
    EXPECT_EQ(*jitters.begin(), -5);
    EXPECT_EQ(*jitters.rbegin(), 4);
}

} // namespace
} // namespace game
