// What a scene loads comes step by step; whatever stops it, the next scene can load.
#include "game/app/core/core_services.h"
#include "game/app/loading/object_transaction.h"
#include "game/app/loading/transaction_service.h"
#include "game/data/assets/asset_service.h"
#include <gtest/gtest.h>

using namespace game;

namespace {

// Steps and views are created by the service from their types, so they write to this shared place,
// where the test can read in which order things happened.
struct Diary : engine::Singleton<Diary> {
    std::string lines;
    bool viewRefuses = false;
};

// A step notes its name, waits for this many frames and then throws if it is to fail. The name of
// a failing step is therefore in the diary too.
struct Plan {
    char name;
    int frames = 0;
    bool fails = false;
};

class Step : public CTransaction {
  public:
    explicit Step(Plan plan) : plan(plan) {}

    Async<> Excute_Transaction() override {
        Diary::Instance().lines += plan.name;
        for (int i = 0; i < plan.frames; ++i) co_await NextFrame();
        if (plan.fails) throw std::runtime_error("no such screen");
    }

  private:
    Plan plan;
};

// Leaves a mark for each call it gets: the number of steps and a colon at the start, "!" after a
// failure and "." at the end. Returning false at the start refuses the run.
class View : public CTransactionRenderer {
    COMPONENT(View)
  protected:
    bool Transaction_Excuted() override {
        Diary::Instance().lines += std::to_string(step_count) + ":";
        return !Diary::Instance().viewRefuses;
    }

    void Transaction_Failed() override { Diary::Instance().lines += "!"; }

    void Transaction_Finished() override { Diary::Instance().lines += "."; }
};

DESCRIBE(View, CTransactionRenderer);

struct Transactions : testing::Test {
    // Makes one queue for each inner list and returns the run without starting it; the caller has
    // to call Begin. The same view cannot be registered twice for one run, but it can again for
    // the next.
    Async<> Load(std::vector<std::vector<Plan>> queues) {
        for (const auto& queue : queues) {
            Ref<CTransactionExcutor> steps = service.CreateExcutor();
            for (Plan step : queue) steps->AddTransaction<Step>(step);
        }
        EXPECT_TRUE(service.RegisterRenderer<View>());
        EXPECT_FALSE(service.RegisterRenderer<View>());
        return service.Excute();
    }

    // Reading empties the diary, so each check sees only what was added since the last one.
    std::string Lines() { return std::exchange(Diary::Instance().lines, ""); }

    // Members are built in this order: the stage has to stand before the service is fetched.
    Stage stage;
    CTransactionService& service = CCoreServices::GetTransactionService();
};

TEST_F(Transactions, BeginOneAFrame) {
    EXPECT_EQ(service.GetProceedPercent(), 0);
    Async<> run = Load({{{'a'}, {'b', 2}}, {{'c'}, {'d'}}});
    run.Begin();
    EXPECT_FALSE(service.CreateExcutor());
    // One step begins in each frame, and b holds up the queue for two more. The percentage counts
    // the step that is up as well as those done: after a it is 2 of 4, after b 3 of 4, and it
    // drops to 0 when the run ends.
    const char* expected[] = {"a", "b", "", "", "c", "d."};
    float parts[] = {0.5f, 0.5f, 0.5f, 0.75f, 1, 0};
    EXPECT_EQ(Lines(), "4:");
    for (int i = 0; i < 6; ++i) {
        stage.Step();
        EXPECT_EQ(Lines(), expected[i]) << i;
        EXPECT_EQ(service.GetProceedPercent(), parts[i]) << i;
    }
    EXPECT_TRUE(run.Ended());
    stage.Step();
    EXPECT_FALSE(Object::FindRoot("/TransactionService"));
}

TEST_F(Transactions, AFailureOrARestartLeavesNothingBehind) {
    Async<> failing = Load({{{'a'}, {'b', 1, true}, {'c'}}, {{'d'}}});
    failing.Begin();
    for (int i = 0; i < 5; ++i) stage.Step();
    // The error waits in the run until somebody asks for the result. Neither c nor the second
    // queue has started.
    EXPECT_THROW(failing.await_resume(), std::runtime_error);
    EXPECT_EQ(Lines(), "4:ab!");

    Async<> cutOff = Load({{{'a', 10}, {'b'}}});
    cutOff.Begin();
    stage.Step();
    // Dropping the run ends it without "!" or ".", and the service must be free for the next Load
    // at once, including its list of views.
    cutOff = {}; // Whoever waited for it has gone.
    Async<> next = Load({{{'e'}}});
    next.Begin();
    stage.Step();
    EXPECT_TRUE(next.Ended());
    EXPECT_EQ(Lines(), "2:a1:e.");
}

TEST_F(Transactions, AViewThatRefusesTheRunLeavesTheServiceIdle) {
    Diary::Instance().viewRefuses = true;
    Async<> run = Load({{{'a'}}});
    run.Begin();
    stage.Step();
    EXPECT_THROW(run.await_resume(), std::runtime_error);
    // The view was told of one step, but the step never began, and a view that refused is not told
    // of a failure.
    EXPECT_EQ(Lines(), "1:");
    EXPECT_TRUE(service.CreateExcutor());
}

TEST_F(Transactions, AStepAddedToARunningQueueIsIgnored) {
    Ref<CTransactionExcutor> steps = service.CreateExcutor();
    steps->AddTransaction<Step>(Plan{'a'});
    Async<> run = service.Excute();
    run.Begin();
    // The queue is fixed once the run has begun. Three frames would be enough for b to leave its
    // name.
    steps->AddTransaction<Step>(Plan{'b'});
    for (int i = 0; i < 3; ++i) stage.Step();
    EXPECT_EQ(Lines(), "a");
}

TEST_F(Transactions, ARunThatEndsEarlyLeavesNoPathsQueued) {
    for (bool fails : {true, false}) {
        Ref<CTransactionExcutor> steps = service.CreateExcutor();
        // Covers two early ends: with fails the step throws in the first frame, otherwise it is
        // still waiting when the run is dropped below. The object behind it is never reached, and
        // its path must not stay in the loading queue.
        steps->AddTransaction<Step>(Plan{'a', fails ? 0 : 10, fails});
        steps->AddTransaction<CObjectTransaction>(std::string("UI/Main/Prefabs/MainLobby"));
        Async<> run = service.Excute();
        run.Begin();
        stage.Step();
        run = {};
        EXPECT_TRUE(CCoreServices::GetAssetService().GetResourceLoadingQueue().empty()) << fails;
    }
}

} // namespace
