// The state of every key, by its name in lower case: "a", "space", "return", "left", "f1".
#pragma once
#include "engine/core/stage.h"
#include <set>

namespace engine {

class Keyboard : public Singleton<Keyboard> {
  public:
    // The window or a test reports each change of a key. It takes effect with the next frame.
    static void Down(std::string_view key);
    static void Up(std::string_view key);

    // These functions read the current frame's state. A key that was pressed and released within one frame went both down and up.
    static bool WentDown(std::string_view key);
    static bool WentUp(std::string_view key);
    static bool IsHeld(std::string_view key);

    // The axes "Horizontal" and "Vertical" follow the arrow keys from -1 to 1. Any other name gives 0.
    static float RawAxis(std::string_view axis);
    static float SmoothAxis(std::string_view axis);

  private:
    friend class Input;
    void Step();

    struct KeyChange {
        std::string key;
        bool isDown;
    };

    std::vector<KeyChange> queuedChanges;
    std::set<std::string> held, wentDown, wentUp;
    float horizontal = 0, vertical = 0;
};

} // namespace engine
