// What becomes of waits, guards and bindings when things end.
#include <gtest/gtest.h>

using namespace engine;

namespace {

struct Popup : Component {
    COMPONENT(Popup)
  public:
    int open = 0, taps = 0, last = -1;
    Event<int> Pressed;
    Value<int> Level = 5;

    // The guard sets open to 1 when the coroutine starts and to 0 when it ends in whatever way, so
    // the tests can see whether it still lives.
    Async<int> Answer() {
        ScopedValue guard(open, 1, 0);
        int button = co_await Pressed;
        co_return button;
    }

    void OnTap() { ++taps; }

    void OnLevel(int level) { last = level; }
};

// Writes down its name when it ends.
struct Mark {
    ~Mark() { ended += name; }

    // Shared by all marks and not cleared in between: a second test that reads it would find the
    // letters of the first one, too.
    static inline std::string ended;
    char name;
};

// Holds one mark as a member and one in its coroutine, so the order of the letters shows which of
// the two ends first.
struct Tenant : Component {
    COMPONENT(Tenant)
  public:
    Mark member{'m'};

    Async<> Stay() {
        Mark guard{'g'};
        co_await Seconds(1);
    }
};

struct Screen : Component {
    COMPONENT(Screen)
  public:
    Ref<Popup> popup;
    int got = 0, gone = 0, busy = 0;
    Routine slot;
    // Its 44 characters need memory of their own, so a worker that used the text of a component
    // already gone would be noticed more easily.
    std::string name = "a text that does not fit into a small string";

    Async<> Ask() {
        ScopedValue guard(busy, 1, 0);
        try {
            got = co_await popup->Answer();
        } catch (const Cancelled&) {
            // A cancelled answer arrives here as an exception, and the coroutine may go on
            // afterwards. Without the catch it would end as well.
            ++gone;
        }
        co_await Seconds(0.1);
        ++got;
    }

    Async<> Listen() { got = co_await popup->Pressed; }

    // Must begin to wait before the other one, because waiters are woken in the order in which
    // they came.
    Async<> Rival(Ref<Screen> other) {
        co_await popup->Pressed;
        other->slot.Stop();
    }

    // The number tells in busy which of several calls is running; 0 means none.
    Async<> Show(int n) {
        ScopedValue guard(busy, n, 0);
        co_await Seconds(1);
    }

    // Time stands still as long as this coroutine lives, whether it ends by an answer or is
    // cancelled.
    Async<> Pause() {
        TimeStopped pause;
        co_await popup->Answer();
    }

    Async<> Fails() {
        // The wait makes the failure come out of a later step and not out of the call that starts
        // the coroutine.
        co_await NextFrame();
        throw std::runtime_error("it fails");
    }

    // Each level waits for the one below and adds 1, so Deep(1000) gives 1000 with a thousand
    // coroutines open at once.
    Async<int> Deep(int n) {
        if (n == 0) co_return 0;
        int below = co_await Deep(n - 1);
        co_return below + 1;
    }

    Async<int> Ready(int i) { co_return i; }

    Async<> Many() {
        // Ready ends without ever waiting. If each await went on inside the call of the one
        // before, 200000 of them would use up the stack.
        for (int i = 0; i < 200000; ++i) got = co_await Ready(i);
    }

    Async<> DeepOne() { got = co_await Deep(1000); }

    Async<> Ended() {
        co_await NextFrame();
        co_await End();
    }

    Async<> GivesUp() {
        ScopedValue guard(busy, 1, 0);
        // End gives up the inner coroutine and this one with it, so the next line is not reached,
        // though the guard still resets busy.
        co_await Ended();
        got = -1;
    }

    Async<int> Save() {
        // From here on the save no longer depends on whoever waits for it. This comes first, so
        // that no part of the work can be cut off.
        co_await Outlive();
        ScopedValue guard(busy, 1, 0);
        co_await Seconds(0.1);
        ++got;
        co_return 1;
    }

    Async<> Saves(Ref<Screen> other) { got = co_await other->Save(); }

    Async<> Both() {
        co_await AllOf(popup->Answer(), Seconds(0.2));
        got = 2;
    }

    Async<> Fail() { co_await AllOf(Fails(), Show(4)); }

    // The result is the position of the branch that ended first: 0 for the answer, 1 for the
    // level, 2 for the time.
    Async<> Either() { got = co_await FirstOf(popup->Answer(), popup->Level, Seconds(0.2)); }

    Async<> EitherAndMore() {
        co_await AllOf(FirstOf(popup->Answer(), Seconds(0.1)), Seconds(0.3));
        got = 3;
    }

    // This guard wakes whoever waits for the button.
    struct Press {
        ~Press() { popup->Pressed(1); }

        Ref<Popup> popup;
    };

    Async<> PressesAtItsEnd() {
        Press guard{popup};
        co_await Seconds(1);
    }

    Async<> PressesWhatItAwaits() {
        Async<int> answer = popup->Answer();
        answer.Begin();
        // Made after the answer, so it is destroyed before it: the button is pressed while the
        // answer is still waiting and this coroutine is already being cancelled.
        Press guard{popup};
        got = co_await answer;
    }

    Async<int> stored = 0;

    Async<> AwaitsStoredResult(Ref<Screen> owner) { got = co_await owner->stored; }

    // The time wins and gives 0. When the second branch is then cancelled, its guard presses the
    // very button the third one waits for; this must not change the result.
    Async<> FirstOfThree() { got = co_await FirstOf(Seconds(0.1), PressesAtItsEnd(), popup->Answer()); }

    Async<> RefillsItsSlot() {
        struct Refill {
            // Runs while the slot is letting go of its coroutine, and puts a new one into the same
            // slot at that moment.
            ~Refill() { screen->slot = screen->Show(1); }

            Ref<Screen> screen;
        } guard{this};

        co_await Seconds(1);
    }

    Async<> ShowsItself() {
        Shown guard(ObjectRef());
        // With busy + 1 a second call would show 2 if the first were still running when it starts.
        ScopedValue running(busy, busy + 1, 0);
        co_await Seconds(1);
    }

    Async<> HidesAtItsEnd(Ref<Screen> waiting) {
        struct Hide {
            // Hides the object whose routine is waiting for this coroutine, so the waiter is
            // stopped while what it waits for is still ending.
            ~Hide() { waiting->SetActive(false); }

            Ref<Screen> waiting;
        } guard{waiting};

        co_await Seconds(1);
    }

    Async<> WaitsFor(Ref<Screen> hiding) {
        co_await hiding->HidesAtItsEnd(this);
        got = 1;
    }

    Async<> Elsewhere() { name = co_await OnWorker(Repeat, name, 3); }

    // Takes the text by value and is static, so the worker has no access to the component, which
    // may be gone before the work is done.
    static std::string Repeat(std::string text, int times) {
        std::string all;
        while (times--) all += text;
        return all;
    }

    Async<> HidesItself() { // on its first step, and after a wait
        ScopedValue guard(busy, 1, 0);
        // Stops the coroutine from within. It still runs on to its next wait, so got becomes 1,
        // but never 2.
        SetActive(false);
        got = 1;
        co_await NextFrame();
        got = 2;
    }

    Async<> HidesItselfBelow() {
        ScopedValue guard(busy, 2, 0);
        co_await HidesItself();
        got = 3;
    }

    Async<> ReplacesItself(int n) {
        ScopedValue guard(busy, n, 0);
        // Each call puts its successor into the slot before going on. The third writes 3 and
        // waits, then the second writes 2 and the first 1; those two end at their waits, and only
        // the third goes on to write 30.
        if (n < 3) slot = ReplacesItself(n + 1);
        got = n;
        co_await NextFrame();
        got = n * 10;
    }
};

DESCRIBE(Popup, Component);
DESCRIBE(Tenant, Component);
DESCRIBE(Screen, Component);

struct Lives : testing::Test {
    // Declared first, so it exists before the objects are created and is destroyed after the
    // references to them.
    Stage stage;
    Ref<Popup> popup = Object::Create("popup")->Add<Popup>();
    Ref<Screen> screen = Object::Create("screen")->Add<Screen>();
    Ref<Screen> other = Object::Create("other")->Add<Screen>();

    Lives() { screen->popup = other->popup = popup; }

    void Steps(int n) {
        while (n--) stage.Step();
    }

    // The step has length 0: it carries out the removal without letting timed waits advance.
    void Remove(Component& component) {
        component.GetObject().Destroy();
        stage.Step(0);
    }
};

TEST_F(Lives, AnAnswerGoesOnInsideTheCallThatGivesIt) {
    screen->RunWhileAlive(screen->Ask());
    EXPECT_EQ(popup->open, 1);
    EXPECT_EQ(screen->busy, 1);
    popup->Pressed(3);
    // No step is needed in between: the event wakes Answer, and its result wakes Ask, all within
    // the call.
    EXPECT_EQ(screen->got, 3);
    EXPECT_EQ(popup->open, 0);
    Steps(5);
    EXPECT_EQ(screen->got, 4);
    EXPECT_EQ(screen->busy, 0);

    screen->RunWhileAlive(screen->Listen());
    other->RunWhileAlive(other->Listen());
    popup->Pressed(5);
    EXPECT_EQ(screen->got, 5);
    EXPECT_EQ(other->got, 5) << "one button wakes all who wait for it";
    // Rival is first in line and stops the slot in which the other one listens, so the 6 does not
    // arrive there.
    screen->RunWhileAlive(screen->Rival(other));
    other->slot = other->Listen();
    popup->Pressed(6);
    EXPECT_EQ(other->got, 5) << "the first who wakes may end the second";
    EXPECT_FALSE(other->slot.IsRunning());
}

TEST_F(Lives, WhoeverWaitsForWhatHasGoneIsEndedInSilence) {
    screen->RunWhileAlive(screen->Ask());
    other->RunWhileAlive(other->Listen());
    Remove(*popup);
    EXPECT_EQ(screen->gone, 1);
    EXPECT_EQ(other->got, 0);
    // References to a destroyed object become empty, which is why the next Listen fails at once
    // instead of waiting forever.
    EXPECT_FALSE(other->popup);
    EXPECT_EQ(Stage::Failures(), 0);
    other->RunWhileAlive(other->Listen());
    EXPECT_EQ(Stage::Failures(), 1) << "waiting for a destroyed object ends the handler, and is logged";
    // Giving up by End is no failure, so the count stays at 1.
    other->RunWhileAlive(other->GivesUp());
    Steps(1);
    EXPECT_EQ(other->busy, 0);
    EXPECT_EQ(other->got, 0);
    EXPECT_EQ(Stage::Failures(), 1);
}

TEST_F(Lives, TheWaitingSideTakesWhatItWaitsForWithIt) {
    screen->RunWhileAlive(screen->Ask());
    EXPECT_EQ(popup->open, 1);
    Remove(*screen);
    EXPECT_EQ(popup->open, 0);
    // Nobody is waiting any more; the press must not reach the coroutine that went with the
    // screen.
    popup->Pressed(1);
    other->RunWhileAlive(other->Saves(other));
    Ref<Screen> keeper = Object::Create("keeper")->Add<Screen>();
    other->RunWhileAlive(other->Saves(keeper));
    Remove(*other);
    EXPECT_EQ(keeper->busy, 1) << "a save goes on when whoever waits for it has gone";
    Steps(5);
    EXPECT_EQ(keeper->busy, 0);
    EXPECT_EQ(keeper->got, 1);
}

TEST_F(Lives, TheCoroutinesOfADetachedComponentEndBeforeItsMembers) {
    Ref<Tenant> tenant = Object::Create("tenant")->Add<Tenant>();
    Ref<Object> object = tenant->ObjectRef();
    tenant->RunWhileAlive(tenant->Stay());
    tenant->Detach();
    object->Destroy();
    stage.Step(0);
    // The g comes from the coroutine and the m from the member. In the other order the coroutine
    // would outlive data it may still use.
    EXPECT_EQ(Mark::ended, "gm");
}

TEST_F(Lives, ASlotEndsTheOldOneFirstAndHidingEndsRoutinesOnly) {
    screen->slot = screen->Show(1);
    screen->slot = screen->Show(2);
    // Were the new one started first, the old guard would set busy to 0 after the 2 had been
    // written.
    EXPECT_EQ(screen->busy, 2);
    screen->slot.Stop();
    EXPECT_EQ(screen->busy, 0);
    screen->slot = screen->Show(1);
    screen->RunWhileShown(screen->Show(2));
    // Bound to the life of the component and not to its being shown, so it is the only one of
    // these that survives the hiding.
    other->RunWhileAlive(other->Show(3));
    other->RunWhileShown(screen->Show(4));
    screen->SetActive(false);
    other->SetActive(false);
    EXPECT_FALSE(screen->slot.IsRunning());
    EXPECT_EQ(screen->busy, 0);
    EXPECT_EQ(other->busy, 3);
}

TEST_F(Lives, OneThatStopsItselfRunsToItsNextWait) {
    screen->RunWhileShown(screen->HidesItself());
    EXPECT_EQ(screen->got, 1);
    EXPECT_EQ(screen->busy, 0);
    Steps(2);
    EXPECT_EQ(screen->got, 1);
    screen->SetActive(true);
    // The inner coroutine stops both: it still writes 1, but the outer one does not get to write
    // 3.
    screen->RunWhileShown(screen->HidesItselfBelow());
    Steps(2);
    EXPECT_EQ(screen->got, 1);
    EXPECT_EQ(screen->busy, 0);
    screen->SetActive(true);
    screen->slot = screen->ReplacesItself(1);
    EXPECT_TRUE(screen->got == 1);
    Steps(2);
    EXPECT_EQ(screen->got, 30);
}

TEST_F(Lives, NoStackGrowsHoweverManyAwaitsEndAtOnce) {
    screen->RunWhileAlive(screen->Many());
    EXPECT_EQ(screen->got, 199999);
    screen->RunWhileAlive(screen->DeepOne());
    EXPECT_EQ(screen->got, 1000);
}

TEST_F(Lives, BindingAgainReplaces) {
    popup->Pressed.Bind(popup.Get(), &Popup::OnTap);
    popup->Pressed.Bind(popup.Get(), &Popup::OnTap);
    // Both rounds bind a lambda of the same type for the same owner, so the second replaces the
    // first. It stands beside OnTap, and one press gives 1 + 10.
    for (int i = 0; i < 2; ++i) popup->Pressed.Bind(popup.Get(), [p = popup.Get()] { p->taps += 10; });
    popup->Pressed(1);
    EXPECT_EQ(popup->taps, 11);
    popup->Level.Bind(popup.Get(), &Popup::OnLevel);
    EXPECT_EQ(popup->last, 5) << "a value tells its present state first";
    popup->Level = 6;
    EXPECT_EQ(popup->last, 6);
    popup->Level.Unbind(popup.Get());
    popup->Level = 7;
    EXPECT_EQ(popup->last, 6);
    Handler click = Handler::Of<int>(popup.Get(), &Popup::OnTap), lent = click;
    // A handler gets its argument by address. OnTap takes none, so any int will do here.
    lent.Run(&popup->last);
    EXPECT_EQ(popup->taps, 12);
    EXPECT_EQ(lent, click);
}

TEST_F(Lives, TimeRunsAgainWhenTheLastThatStoppedItHasGone) {
    Ref<Popup> question = Object::Create("question")->Add<Popup>();
    // The two pauses now wait for different buttons and can be ended one by one.
    screen->popup = question;
    screen->RunWhileAlive(screen->Pause());
    other->RunWhileAlive(other->Pause());
    other->RunWhileAlive(other->Show(3));
    question->Pressed(1);
    Steps(60);
    // The wait of one second has not moved in 60 steps, because the second pause still holds the
    // time.
    EXPECT_EQ(other->busy, 3);
    popup->Pressed(1);
    Steps(60);
    EXPECT_EQ(other->busy, 0);
}

TEST_F(Lives, SeveralThingsAreAwaitedTogether) {
    screen->RunWhileAlive(screen->Both());
    Steps(20);
    // The time has run out, but the answer is missing, and both are needed.
    EXPECT_EQ(screen->got, 0);
    popup->Pressed(1);
    EXPECT_EQ(screen->got, 2);
    screen->RunWhileAlive(screen->Either());
    popup->Level = 7;
    EXPECT_EQ(screen->got, 1);
    EXPECT_EQ(popup->open, 0) << "the first that ends also ends the others";
    screen->RunWhileAlive(screen->Fail());
    EXPECT_EQ(screen->busy, 4);
    Steps(1);
    EXPECT_EQ(screen->busy, 0) << "a failure ends the others";
    EXPECT_EQ(Stage::Failures(), 1) << "the failure is passed on";
}

TEST_F(Lives, TheFirstThatEndsEndsTheOthersThoughMoreIsAwaited) {
    screen->RunWhileAlive(screen->EitherAndMore());
    Steps(5);
    // The inner pair is decided after 0.1 seconds and drops its answer at once, although the outer
    // wait goes on to 0.3.
    EXPECT_EQ(popup->open, 0);
    popup->Pressed(1);
    Steps(10);
    EXPECT_EQ(screen->got, 3);
}

TEST_F(Lives, AGuardMayWakeOrEndOthersAtItsEnd) {
    screen->RunWhileAlive(screen->FirstOfThree());
    Steps(10);
    EXPECT_EQ(screen->got, 0) << "the branches that are cancelled wake nobody";
    screen->slot = screen->PressesWhatItAwaits();
    screen->slot.Stop();
    EXPECT_EQ(screen->got, 0) << "nor does a task wake the coroutine that has begun it and is cancelled";

    other->SetActive(false);
    other->slot = other->ShowsItself();
    // The old guard hides the object while the slot is being refilled. The new coroutine must not
    // be stopped by this, and its own guard shows the object again.
    other->slot = other->ShowsItself(); // Hides the object in between, which stops its routines.
    EXPECT_TRUE(other->GetObject().IsActive());
    EXPECT_EQ(other->busy, 1);
    other->slot.Stop();
    EXPECT_EQ(other->busy, 0);

    other->slot = other->RefillsItsSlot();
    // Ending the old coroutine starts Show(1) in the slot; it has to give way to Show(2), so busy
    // is 2.
    other->slot = other->Show(2);
    EXPECT_EQ(other->busy, 2) << "what a guard starts in the place of its coroutine is replaced, too";
    other->slot.Stop();

    screen->RunWhileShown(screen->WaitsFor(other));
    Remove(*other); // Ends the routine that waits for it, too.
    EXPECT_EQ(screen->got, 0);
}

TEST_F(Lives, AStoredResultAndItsWaiterMayEndInAnyOrder) {
    // Here the waiter ends before the result comes. Below, the owner goes first, with the result
    // it stores, and the waiter is stopped afterwards.
    other->stored = popup->Answer();
    screen->slot = screen->AwaitsStoredResult(other);
    screen->slot.Stop();
    popup->Pressed(1);
    EXPECT_EQ(screen->got, 0);

    other->stored = popup->Answer();
    screen->slot = screen->AwaitsStoredResult(other);
    Remove(*other);
    screen->slot.Stop();
    EXPECT_EQ(screen->got, 0);
}

TEST_F(Lives, AStoredResultWakesWhoeverAwaitedItLast) {
    Ref<Screen> owner = Object::Create("owner")->Add<Screen>();
    owner->stored = popup->Answer();
    screen->RunWhileAlive(screen->AwaitsStoredResult(owner));
    // The second waiter takes the place of the first, and the test asserts nothing about what the
    // first receives.
    other->RunWhileAlive(other->AwaitsStoredResult(owner));
    popup->Pressed(1);
    EXPECT_EQ(other->got, 1);
}

TEST_F(Lives, WorkersHandTheirResultToTheMainThread) {
    screen->RunWhileAlive(screen->Elsewhere());
    other->RunWhileAlive(other->Elsewhere());
    Remove(*other); // The other one leaves before its result comes.
    while (Stage::IsBusy()) stage.Step(0);
    // Three times the 44 characters of the name. The result for the removed component has nowhere
    // to go and is dropped.
    EXPECT_EQ(screen->name.size(), 132u);
}

struct Scores : Singleton<Scores> {
    int best = 0;
};

struct Saver : Singleton<Saver> { // needs the first to its end

    // Using Scores here creates it before the Saver is complete, so managers that end in reverse
    // order leave it alive for the destructor below.
    Saver() { Scores::Instance().best = 7; }

    ~Saver() override { EXPECT_EQ(Scores::Instance().best, 7); }
};

TEST(Stages, EachGameHasItsOwnManagers) {
    for (int game = 0; game < 2; ++game) {
        Stage stage;
        // The first game has set this to 7; a 0 in the second shows that the managers ended with
        // their stage.
        EXPECT_EQ(Scores::Instance().best, 0);
        Saver::Instance();
    }
}

struct Sleeper : Component { // writes down how many frames it slept, from wherever it lay down
    COMPONENT(Sleeper)
  public:
    std::string slept;

    Async<> Sleep() {
        long since = Time::FrameNumber();
        co_await NextFrame();
        // Writes 1 if the wait ended in the very next frame; 0 would mean that it ended in its
        // own.
        slept += std::to_string(Time::FrameNumber() - since);
    }

    void OnStart() override { RunWhileAlive(Sleep()); }

    void OnFixed() override { RunWhileAlive(Sleep()); }

    void OnFrame() override { RunWhileAlive(Sleep()); }

    void OnLate() override { RunWhileAlive(Sleep()); }
};

DESCRIBE(Sleeper, Component);

TEST(Waits, ForTheNextFrameNeverEndInTheirOwn) {
    Stage stage;
    Ref<Sleeper> sleeper = Object::Create("sleeper")->Add<Sleeper>();
    Stage::Post([sleeper] { sleeper->RunWhileAlive(sleeper->Sleep()); });
    // Steps as long as the fixed one give OnFixed its turn, too. The waits begun in the last step
    // are still open when the digits are compared.
    for (int i = 0; i < 3; ++i) stage.Step(Time::Fixed);
    EXPECT_EQ(sleeper->slept, "1111111");
}

} // namespace
