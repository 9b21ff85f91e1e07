// The state of every key, by its name in lower case: "a", "space", "return", "left", "f1".
#pragma once
#include "engine/core/stage.h"
#include <set>

namespace engine {

class Keyboard : public Singleton<Keyboard> {
  public:
    // Handed in by the window or a test. They take effect with the next frame.
    static void Down(std::string_view key);
    static void Up(std::string_view key);

    // As this frame sees it. A key that came and went within one frame went both down and up.
    static bool WentDown(std::string_view key);
    static bool WentUp(std::string_view key);
    static bool IsHeld(std::string_view key);

    // The axes "Horizontal" and "Vertical" follow the arrow keys from -1 to 1. Any other name gives 0.
    static float RawAxis(std::string_view axis);
    static float SmoothAxis(std::string_view axis);

  private:
    friend class Input;
    void Step();

    std::vector<std::pair<std::string, bool>> given; // Each key with whether it went down.
    std::set<std::string> held, wentDown, wentUp;
    float horizontal = 0, vertical = 0;
};

} // namespace engine
