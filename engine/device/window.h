// The window on the machine's screen, for the program that runs the game: a test draws into one that nobody sees.
#pragma once
#include <string>

struct SDL_Window;

namespace engine {

class Window {
  public:
    Window(const std::string& title, int width, int height); // before the stage that draws in it; throws std::runtime_error
    Window(const Window&) = delete;
    ~Window();
    bool Listen(); // hands over what has happened since the last time; false: the player has closed it
    void Show();   // the last frame, if it is a new one

  private:
    SDL_Window* window = nullptr;
    void* context = nullptr;
    long shown = 0;
};

} // namespace engine
