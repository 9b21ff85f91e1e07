#include "host/monkey/gestures.h"
#include "engine/input/input.h"
#include "engine/ui/button.h"
#include "engine/ui/input_field.h"
#include "game/ui/common_popups/popup_exit.h"
#include "host/monkey/dice.h"
#include "host/tour/finder.h"

namespace host::Gestures {
using namespace game;

namespace {

constexpr Vec2 HalfCanvas{540, 960};
constexpr double TapSeconds = 0.05, HoldSeconds = 1;
constexpr int MostRepeats = 3, MostFingers = 3, MostMoves = 12;

// Mostly once, as a careful player would.
int Repeats() { return OneIn(3) ? RandomInt(2, MostRepeats + 1) : 1; }

Vec2 AnyPlace() { return {RandomFloat(-HalfCanvas.x, HalfCanvas.x), RandomFloat(-HalfCanvas.y, HalfCanvas.y)}; }

Ref<Button> ButtonAt(Vec2 place) {
    std::vector<Ref<Object>> hits = Input::HitsAt(place);
    Ref<Button> button = hits.empty() ? Ref<Button>() : hits[0]->InParents<Button>();
    return button && button->CanBeTapped() ? button : Ref<Button>();
}

bool QuitsGame(Vec2 place) {
    Ref<Button> button = ButtonAt(place);
    return button && button->GetObject().GetName() == "Btn1" && button->GetObject().InParents<Popup_Exit>();
}

std::vector<Ref<Button>> ReachableButtons() {
    std::vector<Ref<Button>> buttons = Stage::FindAll<Button>();
    std::erase_if(buttons, [](Ref<Button> button) {
        Vec2 middle = MiddleOf(button->GetObject());
        return ButtonAt(middle) != button || QuitsGame(middle);
    });
    return buttons;
}

// The question may have opened under the finger while it was down.
void Lift(int finger, Vec2 place) {
    if (QuitsGame(place)) Input::Cancel(finger);
    else Input::Up(finger, place);
}

Async<> TapAt(Vec2 place, double seconds) {
    Input::Down(0, place);
    co_await RealSeconds(seconds);
    Lift(0, place);
}

} // namespace

bool CanTapButton() { return !ReachableButtons().empty(); }

Async<> TapButton() {
    std::vector<Ref<Button>> buttons = ReachableButtons();
    if (buttons.empty()) co_return co_await TapAnywhere();
    Object& button = AnyOf(buttons)->GetObject();
    Log(LogLevel::Debug, PathOf(button));
    Vec2 place = MiddleOf(button);
    for (int taps = Repeats(); taps--;) co_await TapAt(place, OneIn(10) ? HoldSeconds : TapSeconds);
}

Async<> TapAnywhere() { return TapAt(AnyPlace(), TapSeconds); }

Async<> Drag() {
    Vec2 from = AnyPlace(), to = AnyPlace();
    int moves = RandomInt(1, MostMoves + 1);
    Input::Down(0, from);
    for (int move = 1; move <= moves; ++move) {
        co_await NextFrame();
        Input::Move(0, from + (to - from) * (float(move) / float(moves)));
    }
    Lift(0, to);
}

Async<> UseSeveralFingers() {
    int fingers = RandomInt(2, MostFingers + 1);
    for (int finger = 0; finger < fingers; ++finger) Input::Down(finger, AnyPlace());
    for (int moves = RandomInt(1, MostMoves + 1); moves--;) {
        co_await NextFrame();
        Input::Move(RandomInt(0, fingers), AnyPlace());
    }
    for (int finger = 0; finger < fingers; ++finger) {
        if (OneIn(3)) Input::Cancel(finger);
        else Lift(finger, AnyPlace());
    }
}

Async<> PressBack() {
    for (int presses = Repeats(); presses--;) {
        Input::Press(Key::Back);
        if (OneIn(2)) co_await NextFrame();
    }
}

Async<> Type() {
    // The third and the fourth are the halves of a character.
    static constexpr const char* texts[] = {"Comet",      "🌙👩‍🎤", "\xF0\x9F", "\x99\xE2", "a\nb\t",
                                            "<size=900>", "{0} %s%n",        "\"\\'",    " ",        "99"};
    std::vector<Ref<InputField>> fields = Stage::FindAll<InputField>();
    if (!fields.empty()) Input::Focus(AnyOf(fields));
    for (int times = RandomInt(1, MostRepeats + 1); times--;) {
        Input::Type(AnyOf(texts));
        Input::Press(Key(RandomInt(int(Key::Enter), int(Key::Escape) + 1)));
        co_await NextFrame();
    }
}

} // namespace host::Gestures
