// Switches, sliders, scrolled contents, and touches that are told as they come.
#include "engine/ui/button.h"
#include "engine/ui/input_field.h"
#include "engine/ui/scroll_view.h"
#include "engine/ui/slider.h"
#include "engine/ui/toggle.h"
#include "tests/engine/touch.h"

using namespace engine;

namespace {

// Drives toggles, sliders, scroll views and pointer events with made-up fingers and keys, and
// checks their state and the order in which they tell of changes. What they tell goes as words
// into one log, which a test takes and empties before its next action, so an expected text covers
// just the time since the last look. Input given directly takes effect with the next stage step.
// Within a test the steps build on each other: positions, selections and offsets left by one are
// the start of the next.
struct Log_ : Component { // writes down what it is told
    COMPONENT(Log_)
  public:
    std::string text;

    void Write(const std::string& what) { text += what + " "; }

    // Hands over the text and leaves an empty one behind. Every word was written with a blank
    // after it, so expected texts end in a blank too.
    std::string Took() { return std::exchange(text, ""); }
};

DESCRIBE(Log_, Component);

struct Controls : Touching {
    Ref<Log_> log = Object::Create("log")->Add<Log_>();

    // The closure holds its own Ref to the log, but of the word just the pointer, so pass a
    // literal or something else that outlives the binding.
    template <class V> void Note(const Event<V>& event, const char* what) {
        event.Bind(log.Get(), [log = log, what] { log->Write(what); });
    }
};

TEST_F(Controls, OfTogglesInAGroupOneIsOnAndEachRealChangeIsToldOnce) {
    Ref<Object> bar = Object::Create("bar");
    bar->SetActive(false); // A screen sets its switches before it is shown.
    Ref<ToggleGroup> group = bar->Add<ToggleGroup>();
    std::vector<Ref<Toggle>> toggles;
    for (int i = 0; i < 3; ++i) {
        Ref<Object> plate = MakePlate("toggle", {float(i * 200), 0}, {150, 100}, bar);
        Ref<Object> mark = Object::Create("mark", plate);
        // Toggle 1 starts as the one that is on. The settings are made in the callback while the
        // bar is still inactive.
        toggles.push_back(plate->Add<Toggle>([&](Toggle& toggle) {
            toggle.onObject = mark;
            toggle.on = i == 1;
        }));
        toggles[i]->isOn.BindChanges(log.Get(), [log = log, i](bool on) { log->Write((on ? "on" : "off") + std::to_string(i)); });
    }
    group->selected.BindChanges(log.Get(), [log = log](int now) { log->Write("=" + std::to_string(now)); });
    // Toggle 2 stays inactive by itself when the bar is shown, so that the group can later select
    // a toggle that is not on the screen.
    toggles[2]->SetActive(false);
    bar->SetActive(true);
    // Toggles that start off say nothing; the one that is on speaks first, then the group.
    EXPECT_EQ(log->Took(), "on1 =1 ");
    Tap({200, 0});
    toggles[1]->SetOn(true);
    EXPECT_EQ(log->Took(), "") << "the toggle that is on stays on";
    Tap({0, 0});
    // The old toggle goes off before the new one goes on, and the group tells its number last,
    // when both are settled.
    EXPECT_EQ(log->Took(), "off1 on0 =0 ");
    EXPECT_TRUE(toggles[0]->onObject->IsActiveSelf());
    EXPECT_FALSE(toggles[1]->onObject->IsActiveSelf());
    group->Select(2);
    EXPECT_EQ(log->Took(), "off0 on2 =2 ");
    // The selection was told when it was made, so showing the toggle adds nothing.
    toggles[2]->SetActive(true);
    EXPECT_EQ(log->Took(), "");
    toggles[1]->SetInteractable(false);
    // This tap lands on the toggle that was just locked; if it counted, the next log would begin
    // with "off2 on1 =1".
    Tap({200, 0});
    // From here on a tap may turn off the toggle that is on, and the group then reports -1.
    group->canBeNone = true;
    Tap({400, 0});
    EXPECT_EQ(log->Took(), "off2 =-1 ");
}

TEST_F(Controls, ASliderFollowsTheFingerBetweenItsLimits) {
    Ref<Object> bar = MakePlate("bar", {0, 0}, {400, 40});
    Ref<Object> fill = Object::Create("fill", bar), handle = Object::Create("handle", bar);
    Ref<Slider> slider = bar->Add<Slider>([&](Slider& s) {
        s.minimum = 10;
        s.maximum = 20;
        s.whole = true;
        // Lies above the maximum on purpose: the slider must start at 20.
        s.value = 99;
        s.fill = fill;
        s.handle = handle;
    });
    Note(slider->dragBegan, "begin");
    Note(slider->dragEnded, "end");
    EXPECT_EQ(slider->now, 20);
    // The middle of the bar is half way from 10 to 20, which gives 15, a fill of 200 out of 400
    // and a handle at x = 0. A mere tap moves the value but tells of no drag.
    Tap({0, 0});
    EXPECT_EQ(slider->now, 15);
    EXPECT_EQ(fill->GetSize().x, 200);
    EXPECT_EQ(handle->GetWorldPosition().x, 0);
    EXPECT_EQ(log->Took(), "");
    // The bar ends at x = -200, so the finger goes far past it and the value stops at the minimum.
    Drag({0, 0}, {-900, 300});
    EXPECT_EQ(slider->now, 10) << "a drag goes on outside the slider";
    EXPECT_EQ(log->Took(), "begin end ");
    slider->SetInteractable(false);
    Drag({0, 0}, {100, 0});
    EXPECT_EQ(slider->now, 10);
    // The value 10 no longer fits the new limits and is pulled down to 5.
    slider->SetLimits(0, 5);
    EXPECT_EQ(slider->now, 5);
}

TEST_F(Controls, AContentIsScrolledByFingersByPartAndByTween) {
    Ref<Object> frame = MakePlate("frame", {0, 0}, {400, 400}), content = MakePlate("Content", {0, 0}, {1000, 1400}, frame);
    Ref<ScrollView> view = frame->Add<ScrollView>([](ScrollView& v) {
        v.x = true;
        v.inertia = false;
    });
    // The upper left corner of the content in world units, which at rest lies on the frame's own
    // corner at (-200, 200).
    auto corner = [&] { return content->ToWorld() * Vec2{content->GetRect().x, content->GetRect().Top()}; };
    EXPECT_EQ(corner(), Vec2(-200, 200));
    Drag({0, 0}, {-80, 60}); // The first 24 units do not count.
    // The finger goes 100 units, as (-80, 60) is that long, and 76 of them count, hence 0.76 of
    // each part.
    EXPECT_NEAR(view->GetOffset().x, 80 * 0.76f, 0.01f);
    EXPECT_NEAR(view->GetOffset().y, 60 * 0.76f, 0.01f);
    // The offset grows as the content moves to the left and up, so x is subtracted and y added.
    EXPECT_EQ(corner(), Vec2(-200, 200) + Vec2(-view->GetOffset().x, view->GetOffset().y));
    view->SetNormalizedOffset({1, 0.5f});
    // The content is larger than the frame by 600 and 1000 units; the whole of the first and half
    // of the second give this offset.
    EXPECT_EQ(view->GetOffset(), Vec2(600, 500));
    TimeStopped pause;
    view->ScrollTo({0, 1000}, 0.2f);
    Steps(10);
    EXPECT_EQ(view->GetNormalizedOffset(), Vec2(0, 1)) << "a list moves even while the game's time stands still";
    // Only 600 - 400 = 200 units are left to scroll, while the offset still stands at 1000.
    content->SetSize({1000, 600});
    Steps(60);
    EXPECT_EQ(view->GetOffset(), Vec2(0, 200)) << "the view returns to the end of a content that has shrunk";
    frame->SetScale({2, 2});
    // 124 units less the first 24 leave 100 in the world, which are 50 inside a frame of double
    // scale: 200 - 50 = 150.
    Drag({0, 0}, {0, -124});
    EXPECT_NEAR(view->GetOffset().y, 150, 0.01f) << "what is below the finger stays below it";
    view->clamped = true;
    // The finger stays down, so this looks at the offset during the drag: even then a clamped view
    // does not go past its beginning.
    Input::Down(0, {0, 0});
    Input::Move(0, {0, -700});
    stage.Step();
    EXPECT_EQ(view->GetOffset(), Vec2());
}

TEST_F(Controls, TouchesAreToldToTheNearestWhoListens) {
    Ref<Object> row = MakePlate("row", {0, 0}, {600, 600}), icon = MakePlate("icon", {0, 0}, {100, 100}, row);
    Ref<PointerEvents> outer = row->Add<PointerEvents>(), inner = icon->Add<PointerEvents>();
    Note(inner->down, "down");
    Note(inner->up, "up");
    Note(inner->clicked, "click");
    Note(inner->entered, "enter");
    Note(inner->left, "leave");
    // The icon listens for this touch itself, so the word must not turn up in the log.
    Note(outer->down, "never");
    Note(outer->dragBegan, "begin");
    Note(outer->dragged, "drag");
    Note(outer->dragEnded, "end");
    Tap({0, 0});
    EXPECT_EQ(log->Took(), "enter down up click leave ");
    Input::Down(0, {0, 0});
    Input::Move(0, {10, 0});
    Input::Up(0, {10, 0});
    stage.Step();
    EXPECT_EQ(log->Took(), "enter down up click leave ") << "a finger that trembles still taps";
    // The icon listens to no drag, so the row gets it, while the icon still hears the finger go
    // up. No click follows.
    Drag({0, 0}, {0, 200}, 2);
    EXPECT_EQ(log->Took(), "enter down begin leave drag drag up end ");
    Input::Down(0, {0, 0});
    // A cancelled finger is told as up, but not as a click.
    Input::Cancel(0);
    stage.Step();
    EXPECT_EQ(log->Took(), "enter down up leave ");
}

TEST_F(Controls, AHandlerMayKeepADragFromTheListBelow) {
    Ref<Object> frame = MakePlate("frame", {0, 0}, {400, 400}), content = MakePlate("Content", {0, 0}, {400, 1400}, frame);
    Ref<ScrollView> view = frame->Add<ScrollView>([](ScrollView& v) { v.inertia = false; });
    Ref<Button> button = MakePlate("button", {0, 650}, {100, 100}, content)->Add<Button>();
    Note(button->GetObject().Add<TapWatcher>()->tapped, "tap");
    Vec2 at = button->GetObject().GetWorldPosition();
    // 40 units less the first 24 scroll the list by 16. The finger is still over the button then,
    // whose edge is 50 from its middle.
    Drag(at, at + Vec2{0, 40});
    EXPECT_EQ(view->GetOffset().y, 16);
    EXPECT_EQ(log->Took(), "") << "a drag that ends over the button is no tap";
    view->SetOffset({});
    Ref<PointerEvents> events = button->GetObject().Add<PointerEvents>();
    // Set while the finger goes down, thus before it has moved far enough for the list to take the
    // drag.
    events->down.Bind(log.Get(), [events] { events->dragsAlone = true; });
    Drag(at, at + Vec2{0, 300});
    EXPECT_EQ(view->GetOffset().y, 0);
}

TEST_F(Controls, EachFrameSeesItsFingersAndOneEdgeOfEachKey) {
    using Phases = std::vector<Phase>;
    auto phases = [this] {
        stage.Step();
        Phases all;
        for (const Finger& finger : Input::Fingers()) all.push_back(finger.phase);
        return all;
    };
    Input::Down(3, {1, 2});
    // Both calls fall into one frame: the finger begins at once at its latest place, (5, 6), and
    // no move is told.
    Input::Move(3, {5, 6});
    EXPECT_TRUE(Input::Fingers().empty()) << "a finger takes effect with the next frame";
    EXPECT_EQ(phases(), Phases{Phase::Began});
    EXPECT_EQ(Input::Fingers()[0].position, Vec2(5, 6));
    EXPECT_EQ(phases(), Phases{Phase::Still});
    Input::Move(3, {7, 6});
    Input::Down(4, {0, 0});
    Input::Up(4, {0, 0});
    // Finger 4 went down and up between two frames and is listed twice, so that a quick tap is not
    // lost.
    EXPECT_EQ(phases(), (Phases{Phase::Moved, Phase::Began, Phase::Ended}));
    // Finger 3 is still down, so finger 5 is left out and finger 3 goes on alone.
    Input::SetMultiTouch(false);
    Input::Down(5, {0, 0});
    Input::Up(5, {0, 0});
    EXPECT_EQ(phases(), Phases{Phase::Still});
    Input::Up(3, {7, 6});
    EXPECT_EQ(phases(), Phases{Phase::Ended});
    EXPECT_EQ(phases(), Phases{});

    Input::Press(Key::Back);
    EXPECT_FALSE(Input::IsPressed(Key::Back));
    stage.Step();
    EXPECT_TRUE(Input::IsPressed(Key::Back));
    EXPECT_FALSE(Input::IsPressed(Key::Enter));
    stage.Step();
    EXPECT_FALSE(Input::IsPressed(Key::Back));
    Ref<InputField> field = Object::Create("field")->Add<InputField>();
    field->Focus();
    // In the second round the field has lost the focus, and the key reaches the game.
    for (bool isFree : {false, true}) { // the first closes the keyboard
        Input::Press(Key::Back);
        stage.Step();
        EXPECT_EQ(Input::IsPressed(Key::Back), isFree);
    }
}

} // namespace
