// The window on the machine's screen, for the program that runs the game. Offscreen, nobody sees it, and it needs no display.
#pragma once
#include "engine/core/geometry.h"

struct SDL_Window;

namespace engine {

class Window {
  public:
    Window(int width, int height, bool offscreen = false); // before the stage that draws in it; throws std::runtime_error
    Window(const Window&) = delete;
    ~Window();
    bool Pump(); // shows the last frame, and hands over what the player has done since; false: the window has been closed

  private:
    void Show();
    void Resize() const;
    Vec2 PlaceOf(float x, float y) const; // from parts of the window
    SDL_Window* window = nullptr;
    void* context = nullptr;
    long shown = 0;
};

} // namespace engine
