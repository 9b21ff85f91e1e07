/*
 * Turns targets and random positions into finger and key events, spread over frames or real
 * seconds. Single-finger gestures come down to TapAt or DragBetween, which put finger 0 down, wait
 * and end in Lift. Whatever goes down must be lifted or cancelled before its coroutine ends, or
 * the finger would still be down for the next gesture. Lift looks at the screen at the moment of
 * release, since a target that was harmless when chosen may be covered by then.
 */
#include "host/monkey/gestures.h"
#include "engine/input/input.h"
#include "engine/ui/input_field.h"
#include "host/monkey/dice.h"

namespace host::Gestures {
using namespace engine;

constexpr Vec2 HalfCanvas{540, 960};
constexpr double TapSeconds = 0.05, HoldSeconds = 1;
constexpr int MaxRepeats = 3, MaxFingers = 3, MaxMoves = 12, MaxErasedLetters = 20, TapsPerRead = 16;
constexpr float ShortestSwipe = 200, LongestSwipe = 700;

// Mostly once, as a careful player would.
static int Repeats() { return OneIn(3) ? RandomInt(2, MaxRepeats + 1) : 1; }

// Positions are measured from the middle of the canvas, so both coordinates run from minus to plus
// half its size.
static Vec2 RandomPosition() { return {RandomFloat(-HalfCanvas.x, HalfCanvas.x), RandomFloat(-HalfCanvas.y, HalfCanvas.y)}; }

// The question may have opened under the finger while it was down.
static void Lift(int finger, Vec2 position) {
    if (QuitsGame(position)) Input::Cancel(finger);
    else Input::Up(finger, position);
}

static Async<> TapAt(Vec2 position, double seconds) {
    Input::Down(0, position);
    co_await RealSeconds(seconds);
    Lift(0, position);
}

static Async<> DragBetween(Vec2 from, Vec2 to) {
    int moves = RandomInt(1, MaxMoves + 1);
    Input::Down(0, from);
    for (int move = 1; move <= moves; ++move) {
        co_await NextFrame();
        // The last move has the fraction 1 and ends exactly at the goal. With 4 moves, the finger
        // passes a quarter, a half and three quarters of the way first.
        Input::Move(0, from + (to - from) * (float(move) / float(moves)));
    }
    Lift(0, to);
}

static Async<> Swipe(Vec2 from) {
    static constexpr Vec2 Directions[] = {{1, 0}, {-1, 0}, {0, 1}, {0, -1}};
    return DragBetween(from, from + AnyOf(Directions) * RandomFloat(ShortestSwipe, LongestSwipe));
}

static Async<> Read(Vec2 position) {
    for (int tap = 0; tap < TapsPerRead; ++tap) co_await TapAt(position, TapSeconds);
}

// Mostly writes what the game accepts, so that the way goes on.
static Async<> FillIn(Vec2 field) {
    static constexpr const char* Texts[] = {"Comet", "Maple", "Juniper", "Good night!", "달빛", "3", "20"};
    co_await TapAt(field, TapSeconds);
    co_await NextFrame();
    // One time in four the awkward texts come instead, and Type may then focus another field than
    // the one tapped.
    if (OneIn(4)) co_return co_await Type();
    // The erasing makes room for the new text, the longest of which is shorter than what is
    // erased.
    for (int erased = 0; erased < MaxErasedLetters; ++erased) Input::Press(Key::Erase);
    Input::Type(AnyOf(Texts));
    if (OneIn(2)) Input::Press(Key::Enter);
}

Async<> Use(Target target) {
    Log(LogLevel::Debug, target.key);
    // Each case hands on the position by value, so the returned coroutine does not depend on the
    // target, which is gone once this returns.
    switch (target.use) {
        case Target::Use::Hold: return TapAt(target.position, HoldSeconds);
        case Target::Use::Drag: return Swipe(target.position);
        case Target::Use::Type: return FillIn(target.position);
        case Target::Use::Read: return Read(target.position);
        default: return TapAt(target.position, TapSeconds);
    }
}

Async<> TapRepeatedly() {
    std::vector<Target> targets = ReachableTargets();
    if (targets.empty()) co_return co_await TapAnywhere();
    Target target = AnyOf(targets);
    Log(LogLevel::Debug, target.key);
    // The position is not looked up again between the 2 or 3 taps, so a later one may hit whatever
    // the first has opened.
    for (int taps = RandomInt(2, MaxRepeats + 1); taps--;) co_await TapAt(target.position, OneIn(10) ? HoldSeconds : TapSeconds);
}

Async<> TapAnywhere() { return TapAt(RandomPosition(), TapSeconds); }

Async<> Drag() {
    Vec2 from = RandomPosition();
    return DragBetween(from, RandomPosition());
}

Async<> UseSeveralFingers() {
    int fingers = RandomInt(2, MaxFingers + 1);
    for (int finger = 0; finger < fingers; ++finger) Input::Down(finger, RandomPosition());
    for (int moves = RandomInt(1, MaxMoves + 1); moves--;) {
        co_await NextFrame();
        // Draws among the fingers that are down. Each jumps to an unrelated place rather than
        // moving along a line.
        Input::Move(RandomInt(0, fingers), RandomPosition());
    }
    for (int finger = 0; finger < fingers; ++finger) {
        // Some touches are cancelled, as when the system takes them away, so that both endings
        // occur while other fingers are still down.
        if (OneIn(3)) Input::Cancel(finger);
        else Lift(finger, RandomPosition());
    }
}

Async<> PressBack() {
    for (int presses = Repeats(); presses--;) {
        Input::Press(Key::Back);
        // Without the wait, two presses fall into the same frame.
        if (OneIn(2)) co_await NextFrame();
    }
}

Async<> Type() {
    // The third and the fourth are the halves of a character.
    static constexpr const char* Texts[] = {"Comet",      "🌙👩‍🎤", "\xF0\x9F", "\x99\xE2", "a\nb\t",
                                            "<size=900>", "{0} %s%n",        "\"\\'",    " ",        "99"};
    std::vector<Ref<InputField>> fields = Stage::FindAll<InputField>();
    if (!fields.empty()) Input::Focus(AnyOf(fields));
    for (int times = RandomInt(1, MaxRepeats + 1); times--;) {
        Input::Type(AnyOf(Texts));
        // Draws from a run of consecutive key values, both ends included, so it depends on the
        // order in which Key declares them.
        Input::Press(Key(RandomInt(int(Key::Enter), int(Key::Escape) + 1)));
        co_await NextFrame();
    }
}

} // namespace host::Gestures
