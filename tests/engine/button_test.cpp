// Taps, from the finger to the handler.
#include "engine/ui/button.h"
#include "tests/engine/touch.h"

using namespace engine;

namespace engine {
DESCRIBE(Plate, Graphic);
}

namespace {

// It stands for the screen that owns the handlers. The order string gets a b from the button's
// handler and a w from the watcher, which shows who ran first when one tap reaches both.
struct Counter : Component {
    COMPONENT(Counter)
  public:
    int taps = 0, watched = 0, holds = 0, tab = 0;
    std::string order;
    Event<int> Answer;

    void OnTap() {
        ++taps;
        order += "b";
    }

    void OnWatched() {
        ++watched;
        order += "w";
    }

    void OnHold() { ++holds; }

    void OnTab(int to) { tab = to; }

    // The tap is counted before the wait, so a test can tell a started handler from a finished
    // one. It then stays suspended until Answer is raised; a negative answer ends it with an
    // exception instead of a return.
    Async<> Wait() {
        ++taps;
        int answer = co_await Answer;
        if (answer < 0) throw std::runtime_error("refused");
    }
};

// OnTab is listed because a button calls it by its name as text; the other handlers are bound by
// pointer and need no entry.
DESCRIBE(Counter, Component, METHOD(OnTab));

struct Buttons : Touching {
    Ref<Counter> screen = Object::Create("screen")->Add<Counter>();

    // Each button starts out counting taps on the shared screen. A later Bind replaces that
    // handler, which tests rely on when they expect taps to stay 0. A button reaches 100 to each
    // side of its place and 50 up and down.
    Ref<Button> MakeButton(const char* name, Vec2 place, Ref<Object> parent = {}) {
        Ref<Button> button = MakePlate(name, place, {200, 100}, parent)->Add<Button>();
        button->Bind(screen.Get(), &Counter::OnTap);
        return button;
    }
};

TEST_F(Buttons, OnlyTheTopmostAtThePlaceIsTapped) {
    Ref<Object> low = Object::Create("low"), high = Object::Create("high");
    for (Ref<Object> layer : {low, high}) layer->FillParent();
    Ref<Button> button = MakeButton("button", {0, 300}, low);
    // It compares the count before and after, so it can be asked again and again without a reset.
    auto isReached = [&] {
        int before = screen->taps;
        Tap({0, 300});
        return screen->taps > before;
    };
    EXPECT_TRUE(isReached());
    Ref<Object> cover = MakePlate("cover", {0, 0}, {1000, 1000}, high);
    EXPECT_FALSE(isReached());

    Ref<Group> group = high->Add<Group>();

    // Each way uncovers the button, and covers it again.
    struct Way {
        const char* name;
        std::function<void(bool)> set;
    };

    // Each way starts from the covered state and must restore it, or the next one would begin with
    // the button already free. GetOrAdd is used because a setter runs twice and has to find the
    // same Canvas or Clip again. The order way lifts low to 1 and puts it back to 0; the clip way
    // cuts away the part of high that lies over the button.
    for (const Way& way : {Way{"plate", [&](bool on) { cover->Get<Graphic>()->SetTouchable(!on); }},
                           Way{"group", [&](bool on) { group->SetTouchable(!on); }}, Way{"hidden", [&](bool on) { high->SetActive(!on); }},
                           Way{"order", [&](bool on) { low->GetOrAdd<Canvas>()->order = on; }},
                           Way{"clip", [&](bool on) { high->GetOrAdd<Clip>()->inset.top = on ? 700 : 0; }},
                           Way{"tree", [&](bool on) { (on ? low : high)->ToFront(); }}}) {
        way.set(true);
        EXPECT_TRUE(isReached()) << way.name;
        way.set(false);
        EXPECT_FALSE(isReached()) << way.name;
    }
    // The topmost comes first. The cover leads again because the last way moved high back to the
    // front.
    EXPECT_EQ(Input::HitsAt({0, 300}), (std::vector<Ref<Object>>{cover, button->ObjectRef()}));
}

TEST_F(Buttons, TheAnswerToATapComesInALaterFrameHoweverFastItIs) {
    Ref<Button> button = MakeButton("button", {0, 300});
    bool isAnswered = false;
    // The answer is posted from within the handler, the earliest moment possible, and still waits
    // for the next step.
    button->Bind(screen.Get(), [&] { Stage::Post([&] { isAnswered = true; }); });
    Tap({0, 300});
    EXPECT_FALSE(isAnswered);
    stage.Step();
    EXPECT_TRUE(isAnswered);
}

TEST_F(Buttons, TheSecondTapOfADoubleTapDoesNotReachWhatTheFirstHasOpened) {
    Ref<Button> opener = MakeButton("opener", {0, 300});
    Ref<Object> question = Object::Create("question");
    // The new button lies at the same place, above the opener, so the finger's second tap would
    // hit it.
    opener->Bind(screen.Get(), [&] { MakeButton("ok", {0, 300}, question); });
    Tap({0, 300});
    Tap({0, 300});
    EXPECT_EQ(screen->taps, 0) << "the answer was not meant";
    Steps(Time::FramesPerSecond);
    Tap({0, 300});
    EXPECT_EQ(screen->taps, 1) << "a later tap counts";
    Tap({0, 300});
    // This tap follows at once like the second one did, but the button was already there at the
    // tap before it, so it counts.
    EXPECT_EQ(screen->taps, 2) << "a button that stays takes fast taps";
}

TEST_F(Buttons, TheSecondTapOfADoubleTapDoesNotReachWhatTheFirstHasUncovered) {
    MakeButton("below", {0, 300});
    Ref<Button> hiding = MakeButton("hiding", {0, 300}), closing = MakeButton("closing", {0, 300});
    hiding->Bind(screen.Get(), [hiding] { hiding->GetObject().SetActive(false); });
    closing->Bind(screen.Get(), [closing] { closing->GetObject().Destroy(); });
    // The order follows the pile: closing was made last and lies on top, with hiding under it and
    // below at the bottom. If the second tap of the first round did reach hiding, the next round's
    // first tap would fall through to below and be counted.
    for (Ref<Button> top : {closing, hiding}) {
        Tap({0, 300});
        // A destroyed button leaves an empty reference, so top is tested before it is used.
        EXPECT_FALSE(top && top->GetObject().IsActive());
        Tap({0, 300});
        EXPECT_EQ(screen->taps, 0) << "the second tap was not meant";
        Steps(Time::FramesPerSecond);
    }
    Tap({0, 300});
    EXPECT_EQ(screen->taps, 1) << "a later tap counts";
}

TEST_F(Buttons, ATapGoesToTheNearestThatTakesIt) {
    Ref<Button> outer = MakeButton("outer", {0, 0});
    outer->GetObject().SetSize({600, 600});
    // The label is a plain plate without a button, so a tap on it goes up to its parent. Later the
    // inner button is put on the label and takes the tap before it gets that far.
    Ref<Object> label = MakePlate("label", {0, 0}, {50, 50}, outer->ObjectRef());
    outer->GetObject().Add<TapWatcher>()->tapped.Bind(screen.Get(), &Counter::OnWatched);
    Tap({0, 0});
    EXPECT_EQ(screen->order, "bw") << "the button's own handler runs first";
    outer->SetInteractable(false);
    Tap({0, 0});
    EXPECT_EQ(screen->taps, 1);
    EXPECT_EQ(screen->watched, 2) << "watchers also learn of a tap on a button that is off";
    Ref<Button> inner = MakeButton("inner", {0, 0}, label);
    Steps(Time::FramesPerSecond); // A tap right after the last one would not reach it.
    Tap({0, 0});
    EXPECT_EQ(screen->taps, 2);
    EXPECT_EQ(screen->watched, 2);
    inner->SetInteractable(false);
    Tap({0, 0});
    EXPECT_EQ(screen->taps, 2);
    EXPECT_EQ(screen->watched, 2) << "the inner button keeps the tap even when it is off";
}

TEST_F(Buttons, AreDeadUntilTheirHandlerHasEnded) {
    Ref<Button> one = MakeButton("one", {0, 0}), two = MakeButton("two", {0, 300});
    one->Bind(screen.Get(), &Counter::Wait);
    // Sharing the gate makes two rest while the handler of one is running, even though two has a
    // handler of its own.
    two->ShareGate(one);
    // Both ways of ending are tried: 1 lets the handler return, and -1 makes it throw. The gate
    // has to open after either.
    for (int answer : {1, -1}) {
        screen->taps = 0;
        Tap({0, 0});
        Tap({0, 0});
        Tap({0, 300});
        one->Click();
        // Of the four attempts only the first starts the handler. The second tap, the tap on two
        // and the click from code all meet the closed gate.
        EXPECT_EQ(screen->taps, 1);
        EXPECT_FALSE(one->CanBeTapped());
        EXPECT_FALSE(two->CanBeTapped());
        screen->Answer(answer);
        EXPECT_TRUE(one->CanBeTapped());
        Tap({0, 300});
        EXPECT_EQ(screen->taps, 2);
    }
    // The one failure is the exception from the round with -1.
    EXPECT_EQ(Stage::Failures(), 1);
    one->SetActive(false);
    // This starts Wait once more and nobody answers it, so the gate stays closed for the checks
    // below.
    one->Click();
    EXPECT_EQ(screen->taps, 3) << "code can click a hidden button too";
    one->GetObject().Destroy();
    stage.Step();
    EXPECT_FALSE(two->CanBeTapped()) << "a handler goes on without its button";
    screen->GetObject().Destroy();
    stage.Step();
    EXPECT_TRUE(two->CanBeTapped()) << "a handler ends with its owner";
}

TEST_F(Buttons, RestAfterTheirHandler) {
    Ref<Button> button = MakeButton("button", {0, 0});
    button->Bind(screen.Get(), &Counter::OnTap, MediumRest);
    TimeStopped pause; // The rest ends nevertheless.
    Tap({0, 0});
    // Two frames before the end of the rest a tap is still refused; three frames later the rest is
    // over. The margin allows for the rounding to whole frames.
    Steps(int(MediumRest * Time::FramesPerSecond) - 2);
    Tap({0, 0});
    EXPECT_EQ(screen->taps, 1);
    Steps(3);
    Tap({0, 0});
    EXPECT_EQ(screen->taps, 2);
    Steps(Time::FramesPerSecond);
    button->Bind(screen.Get(), &Counter::OnTap);
    Tap({0, 0});
    Tap({0, 0});
    EXPECT_EQ(screen->taps, 4) << "another handler brings its own rest";
}

TEST_F(Buttons, AHoldRepeatsUntilTheFingerLiftsOrLeavesOrTheButtonGoesOff) {
    Ref<Button> button = MakeButton("button", {0, 0});
    button->BindHold(screen.Get(), &Counter::OnHold);
    TimeStopped pause; // A hold is measured in real time.
    // Nothing may repeat in the first 20 frames, and at least three repeats must come by frame 25.
    // The finger is still down on return, so the caller has to lift it. The returned count lets
    // later checks notice a single repeat too many.
    auto hold = [&] {
        screen->taps = screen->holds = 0;
        Input::Down(0, {0, 0});
        Steps(20);
        EXPECT_EQ(screen->holds, 0);
        Steps(5);
        EXPECT_GE(screen->holds, 3);
        return screen->holds;
    };
    int held = hold();
    Input::Up(0, {0, 0});
    Steps(5);
    EXPECT_EQ(screen->holds, held);
    // Lifting the finger after a hold does not count as a tap as well.
    EXPECT_EQ(screen->taps, 0);
    held = hold();
    // The point lies outside the button. Coming back with the same press does not start the
    // repeats again, and neither does switching the button off and on further down.
    Input::Move(0, {0, 400});
    Steps(5);
    Input::Move(0, {0, 0});
    Steps(5);
    EXPECT_EQ(screen->holds, held);
    Input::Up(0, {0, 400});
    stage.Step();
    held = hold();
    button->SetInteractable(false);
    Steps(5);
    button->SetInteractable(true);
    Steps(5);
    EXPECT_EQ(screen->holds, held);
    Input::Up(0, {0, 0});
    stage.Step();
    // The last call of hold has set taps back to 0, so this tap alone makes 1.
    Tap({0, 0});
    EXPECT_EQ(screen->taps, 1) << "a short tap after a hold counts as a tap";
}

TEST_F(Buttons, EnterTapsAButtonWhoseLastPressWasAHold) {
    Ref<Button> button = MakeButton("button", {0, 0});
    button->BindHold(screen.Get(), &Counter::OnHold);
    Input::Down(0, {0, 0});
    Steps(30);
    Input::Up(0, {0, 0});
    stage.Step();
    ASSERT_GT(screen->holds, 0);
    ASSERT_EQ(screen->taps, 0);
    // The key goes to the button that was pressed last. What kept the end of the hold from being a
    // tap must not swallow the key too.
    Input::Press(Key::Enter);
    stage.Step();
    EXPECT_EQ(screen->taps, 1);
}

TEST_F(Buttons, AKeyDuringAHoldDoesNotMakeItsEndATap) {
    Ref<Button> button = MakeButton("button", {0, 0});
    button->BindHold(screen.Get(), &Counter::OnHold);
    Tap({0, 0}); // It gets the keys.
    Input::Down(0, {0, 0});
    Steps(60);
    ASSERT_GT(screen->holds, 0);
    Input::Press(Key::Left);
    Input::Up(0, {0, 0});
    stage.Step();
    // The one tap is the first, which gave the button the keys. Neither the arrow key nor the
    // lifted finger adds another.
    EXPECT_EQ(screen->taps, 1);
}

TEST_F(Buttons, EnterDoesNotReachAButtonThatNoFingerCanTouch) {
    Ref<Button> button = MakeButton("button", {0, 0});
    Tap({0, 0});
    button->GetObject().Get<Graphic>()->SetTouchable(false);
    Input::Press(Key::Enter);
    stage.Step();
    EXPECT_EQ(screen->taps, 1);
}

TEST_F(Buttons, EnterDoesNotReachAButtonBelowAnotherObject) {
    MakeButton("button", {0, 0});
    Tap({0, 0});
    Ref<Button> cover = MakeButton("cover", {0, 0});
    Input::Press(Key::Enter);
    stage.Step();
    // The cover counts taps on the same screen, so 1 means that Enter reached neither of the two.
    // Once the cover is gone the button gets the key without a new tap.
    EXPECT_EQ(screen->taps, 1);
    cover->GetObject().Destroy();
    stage.Step();
    Input::Press(Key::Enter);
    stage.Step();
    EXPECT_EQ(screen->taps, 2);
}

TEST_F(Buttons, CallAMethodOfTheNearestComponentAboveThatHasIt) {
    Ref<Button> button = MakeButton("tab", {0, 0}, screen->ObjectRef());
    // With no bound handler left, the button looks upwards from itself for a component with the
    // named method; its parent holds the Counter. The text "2" is turned into the int that OnTab
    // takes.
    button->onClick = {};
    button->method = "OnTab";
    button->argument = "2";
    Tap({0, 0});
    EXPECT_EQ(screen->tab, 2);
}

TEST_F(Buttons, ShowTheirStateAndLeaveNoTrace) {
    Ref<Button> button = MakeButton("button", {0, 0});
    Ref<Graphic> graphic = button->GetObject().Get<Graphic>();
    graphic->SetColor(0x808080);
    Input::Down(0, {0, 0});
    stage.Step();
    EXPECT_EQ(graphic->GetColor(), Color(0x808080).Times(button->pressedColor));
    EXPECT_NE(button->GetObject().GetPlacement().scale, Vec3(1, 1, 1));
    // Hiding the button ends the press. The scale goes back, but the colour from before the press
    // must not be written over one that was set since.
    graphic->SetColor(0xFF0000);
    button->SetActive(false);
    EXPECT_EQ(graphic->GetColor(), Color(0xFF0000)) << "a colour that was set during the press stays";
    EXPECT_EQ(button->GetObject().GetPlacement().scale, Vec3(1, 1, 1));
}

} // namespace
