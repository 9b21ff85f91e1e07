#include "engine/input/input.h"
#include "engine/core/describe.h"
#include "engine/core/world.h"
#include "engine/input/keyboard.h"
#include "engine/stage/gesture.h"
#include "engine/ui/input_field.h"
#include <algorithm>

namespace engine {

struct Input::InputEvent {
    enum Kind { FingerDown, FingerMove, FingerUp, FingerCancel, KeyPress, TypedText, Composition, WheelTurn } kind;

    int finger = 0;
    Vec2 position;
    Key key{};
    std::string text;
    float notches = 0;
};

Input::Input() = default;
Input::~Input() = default;

void Input::Down(int finger, Vec2 position) { Instance().queuedEvents.push_back({InputEvent::FingerDown, finger, position}); }

// Some touch screens report several moves a frame, of which the last counts.
void Input::Move(int finger, Vec2 position) {
    std::vector<InputEvent>& events = Instance().queuedEvents;
    bool repeatsLast = !events.empty() && events.back().kind == InputEvent::FingerMove && events.back().finger == finger;
    if (repeatsLast) events.back().position = position;
    else events.push_back({InputEvent::FingerMove, finger, position});
}

void Input::Up(int finger, Vec2 position) { Instance().queuedEvents.push_back({InputEvent::FingerUp, finger, position}); }

void Input::Cancel(int finger) { Instance().queuedEvents.push_back({InputEvent::FingerCancel, finger}); }

void Input::Wheel(Vec2 position, float notches) {
    Instance().queuedEvents.push_back({.kind = InputEvent::WheelTurn, .position = position, .notches = notches});
}

void Input::Press(Key key) { Instance().queuedEvents.push_back({.kind = InputEvent::KeyPress, .key = key}); }

void Input::Type(std::string_view text) { Instance().queuedEvents.push_back({.kind = InputEvent::TypedText, .text = std::string(text)}); }

void Input::Compose(std::string_view text) {
    Instance().queuedEvents.push_back({.kind = InputEvent::Composition, .text = std::string(text)});
}

const std::vector<Finger>& Input::Fingers() { return Instance().fingers; }

bool Input::IsPressed(Key key) { return std::ranges::count(Instance().pressedKeys, key) > 0; }

void Input::SetMultiTouch(bool on) { Instance().isMultiTouch = on; }

Ref<Component> Input::Focused() { return Instance().focusChanged; }

void Input::Focus(Ref<Component> control) { Instance().focusChanged = control; }

void Input::Step() {
    Keyboard::Instance().Step();
    pressedKeys.clear();
    fingers.clear();
    for (auto& gesture : gestures) fingers.push_back({gesture->GetFinger(), gesture->GetPosition(), Phase::Still, Time::FrameNumber()});

    // A handler that throws must not keep the others from running.
    auto runGuarded = [this](auto work) {
        try {
            work();
        } catch (...) {
            LogFailure(this);
        }
    };
    std::vector<InputEvent> events;
    events.swap(queuedEvents); // Events that a handler queues wait for the next frame.
    for (const InputEvent& event : events) runGuarded([&] { Dispatch(event); });
    for (auto& gesture : gestures) runGuarded([&] { gesture->Update(); });
    handled(Time::FrameNumber());
}

void Input::Dispatch(const InputEvent& event) {
    Control* control = dynamic_cast<Control*>(Focused().Get());
    switch (event.kind) {
        case InputEvent::KeyPress:
            if (control) control->OnKey(event.key);
            // A key that has closed the keyboard must not close a popup as well.
            if (!control || Focused() == Ref<Component>(control)) pressedKeys.push_back(event.key);
            break;
        case InputEvent::TypedText:
            if (control) control->OnType(event.text);
            break;
        case InputEvent::Composition:
            if (auto* field = dynamic_cast<InputField*>(control)) field->Compose(event.text);
            break;
        case InputEvent::WheelTurn: Gesture::Wheel(event.position, event.notches); break;
        default: DispatchTouch(event);
    }
}

void Input::DispatchTouch(const InputEvent& event) {
    auto found = std::ranges::find(gestures, event.finger, [](auto& gesture) { return gesture->GetFinger(); });
    bool isKnown = found != gestures.end();
    if (event.kind == InputEvent::FingerDown) {
        if (!isKnown) BeginGesture(event.finger, event.position);
        return;
    }
    if (!isKnown) return; // This finger was ignored when it came down.
    if (event.kind == InputEvent::FingerMove) {
        RecordFinger(event.finger, event.position, Phase::Moved);
        return (*found)->Move(event.position);
    }

    // The gesture leaves the list first, so that it ends even if one of its handlers throws.
    std::unique_ptr<Gesture> ended = std::move(*found);
    gestures.erase(found);
    bool isCancelled = event.kind == InputEvent::FingerCancel;
    Vec2 position = isCancelled ? ended->GetPosition() : event.position;
    RecordFinger(event.finger, position, isCancelled ? Phase::Cancelled : Phase::Ended);
    ended->Move(position);
    ended->End(isCancelled);
}

void Input::BeginGesture(int finger, Vec2 position) {
    if (!isMultiTouch && !gestures.empty()) return;
    RecordFinger(finger, position, Phase::Began);
    gestures.push_back(std::make_unique<Gesture>(finger, position));
    gestures.back()->Begin();
}

// Updates the finger's entry of this frame. A touch that began in this frame stays Began while it moves, and its end gets an entry of
// its own, so that readers see both.
void Input::RecordFinger(int id, Vec2 position, Phase phase) {
    auto latest = std::find_if(fingers.rbegin(), fingers.rend(), [id](const Finger& finger) { return finger.id == id; });
    bool beganBefore = phase != Phase::Began && latest->phase == Phase::Began;
    if (phase == Phase::Began || (beganBefore && phase != Phase::Moved)) {
        fingers.push_back({id, position, phase, Time::FrameNumber()});
        return;
    }
    latest->position = position;
    if (!beganBefore) latest->phase = phase;
}

} // namespace engine
