// Fingers, keys and the back key: handed in by the window, a tour or a test, handed out by the frame.
#pragma once
#include "engine/core/stage.h"
#include "engine/input/pointer.h"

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
    // Handed in; it takes effect with the next frame, in order.
    static void Down(int finger, Vec2 place);
    static void Move(int finger, Vec2 place);
    static void Up(int finger, Vec2 place);
    static void Press(Key key);
    static void Type(std::string_view text);

    // As this frame sees it.
    static const std::vector<Finger>& Fingers();
    static bool IsPressed(Key key);                     // one edge a press
    static std::vector<Ref<Object>> HitsAt(Vec2 place); // what can be touched there, from the top down
    static void SetManyFingers(bool on);
    static Ref<Component> Focused(); // the control that keys go to

  private:
    friend class Stage;
    void Step();
};

} // namespace engine
