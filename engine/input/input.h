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
    Vec2 place; // in canvas units around the middle of the screen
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
    static void Cancel(int finger); // the device takes it away: no tap
    static void Wheel(Vec2 place, float notches); // positive: away from the player, toward a list's start
    static void Press(Key key);
    static void Type(std::string_view text);

    // As this frame sees it.
    static const std::vector<Finger>& Fingers(); // one that came and went within the frame stands here twice
    static bool IsPressed(Key key); // one edge a press
    static std::vector<Ref<Object>> HitsAt(Vec2 place); // what can be touched there, from the top down
    static void SetManyFingers(bool on);
    static Ref<Component> Focused(); // the control that keys go to
    static void Focus(Ref<Component> control); // none: no control has them

    Value<Ref<Component>> FocusChanged;
    Event<std::string> TapSound; // of a button that was tapped, by name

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
