/*
 * Gathers input as it is reported and plays it back once a frame, in the order in which it came.
 * The reporting calls only fill a queue. Step clears the last frame's keys and fingers, then sends
 * each entry through Take to the focused control, the wheel or TakeFinger. TakeFinger keeps a
 * gesture for each finger it follows, and enters the same touch in the list that Fingers returns
 * until the next Step.
 */
#include "engine/input/input.h"
#include "engine/core/describe.h"
#include "engine/core/world.h"
#include "engine/input/gesture.h"
#include "engine/input/keyboard.h"
#include "engine/ui/input_field.h"
#include <algorithm>

namespace engine {

DESCRIBE(TapWatcher, Component);
DESCRIBE(PointerEvents, Component, FIELD(dragsAlone));

struct Input::Given {
    enum What { Down, Move, Up, Cancel, Key, Text, Composition, Wheel } what;

    int finger = 0;
    Vec2 place;
    engine::Key key{};
    std::string text;
    float notches = 0;
};

Input::Input() = default;
Input::~Input() = default;

void Input::Down(int finger, Vec2 place) { Instance().given.push_back({Given::Down, finger, place}); }

// Some touch screens report several moves a frame, of which the last counts.
void Input::Move(int finger, Vec2 place) {
    auto& given = Instance().given;
    // Only the entry right before can be replaced, so a move does not overtake a key or another
    // finger.
    if (given.empty() || given.back().what != Given::Move || given.back().finger != finger) given.push_back({Given::Move, finger});
    given.back().place = place;
}

void Input::Up(int finger, Vec2 place) { Instance().given.push_back({Given::Up, finger, place}); }

void Input::Cancel(int finger) { Instance().given.push_back({Given::Cancel, finger}); }

void Input::Wheel(Vec2 place, float notches) { Instance().given.push_back({.what = Given::Wheel, .place = place, .notches = notches}); }

void Input::Press(Key key) { Instance().given.push_back({.what = Given::Key, .key = key}); }

void Input::Type(std::string_view text) { Instance().given.push_back({.what = Given::Text, .text = std::string(text)}); }

void Input::Compose(std::string_view text) { Instance().given.push_back({.what = Given::Composition, .text = std::string(text)}); }

const std::vector<Finger>& Input::Fingers() { return Instance().fingers; }

// Holds only in the frame in which the key was taken, as Step empties the list.
bool Input::IsPressed(Key key) { return std::count(Instance().keys.begin(), Instance().keys.end(), key) > 0; }

// Turning this off leaves the fingers that are already followed alone.
void Input::SetManyFingers(bool on) { Instance().manyFingers = on; }

Ref<Component> Input::Focused() { return Instance().FocusChanged; }

void Input::Focus(Ref<Component> control) { Instance().FocusChanged = control; }

// A frame's input, before anything else of the frame.
void Input::Step() {
    Keyboard::Instance().Step();
    keys.clear();
    fingers.clear();
    for (auto& gesture : gestures) fingers.push_back({gesture->GetFinger(), gesture->GetPlace(), Phase::Still, Time::FrameNumber()});
    std::vector<Given> due;
    // What a listener reports during the loop waits in the emptied queue for the next frame, and
    // the loop's own vector stays unchanged.
    due.swap(given);
    auto guarded = [this](auto work) {
        try {
            work();
        } catch (...) {
            LogFailure(this);
        }
    };
    // Each entry has its own guard, so a listener that throws does not cost the others theirs.
    for (const Given& one : due) guarded([&] { Take(one); });
    for (auto& gesture : gestures) guarded([&] { gesture->Rest(); });
}

void Input::Take(const Given& one) {
    // The focus is read anew for each entry: after a tap on a field, text from the same frame
    // already reaches that field.
    Control* control = dynamic_cast<Control*>(Focused().Get());
    if (one.what == Given::Key) {
        if (control) control->OnKey(one.key);
        // A key that has closed the keyboard must not close a popup as well.
        if (!control || Focused() == Ref<Component>(control)) keys.push_back(one.key);
    } else if (one.what == Given::Text) {
        if (control) control->OnType(one.text);
    } else if (one.what == Given::Composition) {
        if (auto* field = dynamic_cast<InputField*>(control)) field->Compose(one.text);
    } else if (one.what == Given::Wheel) {
        Gesture::Wheel(one.place, one.notches);
    } else {
        TakeFinger(one);
    }
}

void Input::TakeFinger(const Given& one) {
    auto at = std::find_if(gestures.begin(), gestures.end(), [&](auto& gesture) { return gesture->GetFinger() == one.finger; });
    if (one.what == Given::Down) {
        if (at != gestures.end() || (!manyFingers && !gestures.empty())) return;
        QueueTouch(one.finger, one.place, Phase::Began);
        // The gesture joins the list before Begin, so that the finger is still followed if a
        // listener throws there.
        gestures.push_back(std::make_unique<Gesture>(one.finger, one.place));
        return gestures.back()->Begin();
    }
    if (at == gestures.end()) return; // This finger has been ignored.
    // Keeps a finished gesture alive until End has run. It leaves the list first, so that it is
    // gone even if a listener throws.
    std::unique_ptr<Gesture> ended;
    Gesture& gesture = **at;
    // A cancelled finger reports no place, so it ends where it was last seen.
    Vec2 place = one.what == Given::Cancel ? gesture.GetPlace() : one.place;
    Phase phase = Phase::Moved;
    if (one.what != Given::Move) {
        phase = one.what == Given::Up ? Phase::Ended : Phase::Cancelled;
        ended = std::move(*at);
        gestures.erase(at);
    }
    QueueTouch(one.finger, place, phase);
    // A finger may lift at a place that no move has reported, so this runs for an end as well.
    gesture.Move(place);
    if (ended) ended->End(one.what == Given::Cancel);
}

// One that came within this frame is seen to come, wherever it moved since, and to go.
void Input::QueueTouch(int finger, Vec2 place, Phase phase) {
    auto told = std::find_if(fingers.rbegin(), fingers.rend(), [finger](const Finger& f) { return f.id == finger; });
    // A new finger may have no entry yet, so told is not read for it. Others have one from Step or
    // from their start. Down, move and up in one frame leave two entries, Began at the moved place
    // and Ended. A finger that was already down has one, which goes from Still to Moved to Ended.
    if (phase == Phase::Began || told->phase == Phase::Began) {
        if (phase != Phase::Moved) return fingers.push_back({finger, place, phase, Time::FrameNumber()});
        phase = Phase::Began;
    }
    told->place = place;
    told->phase = phase;
}

} // namespace engine
