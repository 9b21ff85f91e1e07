// The window on the machine's screen, for the program that runs the game. Offscreen, nobody sees it, and it needs no display.
#pragma once
#include "engine/core/geometry.h"
#include "engine/core/ref.h"
#include "engine/input/mouse_pinch.h"
#include <cstdint>
#include <string>
#include <vector>

struct SDL_Window;
union SDL_Event;

namespace engine {

class Window {
  public:
    // Opens the window, which must exist before the stage that draws in it. Throws std::runtime_error on failure.
    Window(int width, int height, bool offscreen = false, const char* title = "");
    Window(const Window&) = delete;
    ~Window();
    // Presents the last frame and forwards the input that has come since. Returns false once the window has been closed.
    bool Pump();

  private:
    void Show();
    void Take(const SDL_Event& event);
    void TakeMouse(const SDL_Event& event);
    void TakeKeyboardAndCursor(const SDL_Event& event) const;
    void TakeTyped(const std::string& text);
    void TakeComposition(const std::string& text);
    void FollowDisplay();
    void FollowTextFocus();
    void SetMinimised(bool isMinimised);
    void TakeWindow(int change);
    int FingerOf(std::int64_t id);
    Vec2 PlaceOf(float x, float y) const; // from parts of the window
    Vec2 PlaceOfMouse(int x, int y) const;
    SDL_Window* window = nullptr;
    void* context = nullptr;
    std::vector<std::int64_t> fingers; // the device's own numbers
    MousePinch pinch;
    Ref<class InputField> typedField; // for which text input is on
    std::string composition; // what the input method has not finished yet
    std::string keptComposition; // what a field kept of that when it lost the focus
    bool isFullScreen = false;
    long shown = 0;
};

} // namespace engine
