// Fingers, keys and the back key. The window, a tour or a test queues them, and the next frame reads them.
#pragma once
#include "engine/core/stage.h"
#include "engine/input/pointer.h"
#include <string>

namespace engine {

enum class Phase { Began, Moved, Still, Ended, Cancelled };
enum class Key { Back, Enter, Erase, Delete, Left, Right, Home, End, Escape };

struct Finger {
    int id = 0;
    // The position is in canvas units from the middle of the screen.
    Vec2 position;
    Phase phase = Phase::Began;
    long frame = 0;
};

class Input : public Singleton<Input> {
  public:
    Input();
    ~Input() override;

    // These functions queue an event. The next frame handles the queued events in their order.

    static void Down(int finger, Vec2 position);
    static void Move(int finger, Vec2 position);
    static void Up(int finger, Vec2 position);
    // Ends a touch that the device has taken away. It does not count as a tap.
    static void Cancel(int finger);
    // Turns the mouse wheel. Positive notches turn it away from the player, toward a list's start.
    static void Wheel(Vec2 position, float notches);
    static void Press(Key key);
    static void Type(std::string_view text);
    // Shows the text that an input method is still composing, in place of the text of the last call. The finished text comes through Type.
    static void Compose(std::string_view text);

    // These functions read the current frame's state.

    // Returns this frame's touches. One that began and ended within the frame is listed twice.
    static const std::vector<Finger>& Fingers();
    // Returns whether the key was pressed in this frame.
    static bool IsPressed(Key key);
    // Returns the touchable objects at this point, topmost first.
    static std::vector<Ref<Object>> HitsAt(Vec2 position);
    // Returns whether the topmost of them is this object or a descendant of it, so that a finger there would touch it.
    static bool Reaches(const Object& object, Vec2 position);
    // With false, further fingers are ignored while one is down.
    static void SetMultiTouch(bool on);
    // Returns the control that receives the keys.
    static Ref<Component> Focused();
    // Gives this control the keys. With null, no control has them.
    static void Focus(Ref<Component> control);

    Value<Ref<Component>> focusChanged;
    // Raised with the name of a tapped button's sound.
    Event<std::string> tapSound;
    // Raised with each frame's number, once its input has been handled.
    Event<long> handled;

  private:
    friend class Stage;
    struct InputEvent;
    struct HitTest;
    // Handles the queued events. It runs once a frame, before anything else of the frame.
    void Step();
    void Dispatch(const InputEvent& event);
    void DispatchTouch(const InputEvent& event);
    void BeginGesture(int finger, Vec2 position);
    void RecordFinger(int id, Vec2 position, Phase phase);

    std::vector<InputEvent> queuedEvents;
    std::vector<Finger> fingers;
    std::vector<std::unique_ptr<class Gesture>> gestures;
    std::vector<Key> pressedKeys;
    bool isMultiTouch = true;
};

} // namespace engine
