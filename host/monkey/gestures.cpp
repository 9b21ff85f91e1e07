#include "host/monkey/gestures.h"
#include "engine/input/input.h"
#include "engine/ui/input_field.h"
#include "host/monkey/dice.h"

namespace host::Gestures {
using namespace engine;

namespace {

constexpr Vec2 HalfCanvas{540, 960};
constexpr double TapSeconds = 0.05, HoldSeconds = 1;
constexpr int MostRepeats = 3, MostFingers = 3, MostMoves = 12, MostErased = 20, TapsOfReading = 16;
constexpr float ShortestSwipe = 200, LongestSwipe = 700;

// Mostly once, as a careful player would.
int Repeats() { return OneIn(3) ? RandomInt(2, MostRepeats + 1) : 1; }

Vec2 AnyPlace() { return {RandomFloat(-HalfCanvas.x, HalfCanvas.x), RandomFloat(-HalfCanvas.y, HalfCanvas.y)}; }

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

Async<> DragBetween(Vec2 from, Vec2 to) {
    int moves = RandomInt(1, MostMoves + 1);
    Input::Down(0, from);
    for (int move = 1; move <= moves; ++move) {
        co_await NextFrame();
        Input::Move(0, from + (to - from) * (float(move) / float(moves)));
    }
    Lift(0, to);
}

Async<> Swipe(Vec2 from) {
    static constexpr Vec2 directions[] = {{1, 0}, {-1, 0}, {0, 1}, {0, -1}};
    return DragBetween(from, from + AnyOf(directions) * RandomFloat(ShortestSwipe, LongestSwipe));
}

Async<> Read(Vec2 place) {
    for (int tap = 0; tap < TapsOfReading; ++tap) co_await TapAt(place, TapSeconds);
}

// Mostly writes what the game accepts, so that the way goes on.
Async<> FillIn(Vec2 field) {
    static constexpr const char* texts[] = {"Comet", "Maple", "Juniper", "Good night!", "달빛", "3", "20"};
    co_await TapAt(field, TapSeconds);
    co_await NextFrame();
    if (OneIn(4)) co_return co_await Type();
    for (int erased = 0; erased < MostErased; ++erased) Input::Press(Key::Erase);
    Input::Type(AnyOf(texts));
    if (OneIn(2)) Input::Press(Key::Enter);
}

} // namespace

Async<> Use(Target target) {
    Log(LogLevel::Debug, target.key);
    switch (target.use) {
        case Target::Use::Hold: return TapAt(target.place, HoldSeconds);
        case Target::Use::Drag: return Swipe(target.place);
        case Target::Use::Type: return FillIn(target.place);
        case Target::Use::Read: return Read(target.place);
        default: return TapAt(target.place, TapSeconds);
    }
}

Async<> TapRepeatedly() {
    std::vector<Target> targets = ReachableTargets();
    if (targets.empty()) co_return co_await TapAnywhere();
    Target target = AnyOf(targets);
    Log(LogLevel::Debug, target.key);
    for (int taps = RandomInt(2, MostRepeats + 1); taps--;) co_await TapAt(target.place, OneIn(10) ? HoldSeconds : TapSeconds);
}

Async<> TapAnywhere() { return TapAt(AnyPlace(), TapSeconds); }

Async<> Drag() {
    Vec2 from = AnyPlace();
    return DragBetween(from, AnyPlace());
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
