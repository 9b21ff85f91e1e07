// Fingers, keys and the back key: handed in by the window, a tour or a test, handed out by the frame.
#pragma once
#include "engine/core/stage.h"
#include "engine/input/pointer.h"
#include <string>

namespace engine {

enum class Phase { Began, Moved, Still, Ended, Cancelled };
enum class Key { Back, Enter, Erase, Delete, Left, Right, Home, End, Escape };

struct Finger {
    int id = 0;
    // This is measured in canvas units from the middle of the screen.
    Vec2 place;
    Phase phase = Phase::Began;
    long frame = 0;
};

class Input : public Singleton<Input> {
  public:
    Input();
    ~Input() override;

    // Handed in; it takes effect with the next frame, in order.
    static void Down(int finger, Vec2 place);
    static void Move(int finger, Vec2 place);
    static void Up(int finger, Vec2 place);
    // Ends a touch that the device has taken away. It does not count as a tap.
    static void Cancel(int finger);
    // Turns the mouse wheel. Positive notches turn it away from the player, toward a list's start.
    static void Wheel(Vec2 place, float notches);
    static void Press(Key key);
    static void Type(std::string_view text);
    // Tells what an input method is still composing. It replaces what was told before; the finished text comes through Type.
    static void Compose(std::string_view text);

    // As this frame sees it.

    // Returns this frame's touches. One that began and ended within the frame is listed twice.
    static const std::vector<Finger>& Fingers();
    // Returns whether the key was pressed in this frame.
    static bool IsPressed(Key key);
    // Returns the touchable objects at this point, topmost first.
    static std::vector<Ref<Object>> HitsAt(Vec2 place);
    static void SetManyFingers(bool on);
    // Returns the control that receives the keys.
    static Ref<Component> Focused();
    // Gives this control the keys. With null, no control has them.
    static void Focus(Ref<Component> control);

    Value<Ref<Component>> FocusChanged;
    // This is raised with the name of a tapped button's sound.
    Event<std::string> TapSound;

  private:
    friend class Stage;
    struct Given;
    struct Search;
    void Step();
    void Take(const Given& given);
    void TakeFinger(const Given& given);
    void QueueTouch(int finger, Vec2 place, Phase phase);
    std::vector<Given> given;
    std::vector<Finger> fingers;
    std::vector<std::unique_ptr<class Gesture>> gestures;
    std::vector<Key> keys;
    bool manyFingers = true;
};

} // namespace engine
