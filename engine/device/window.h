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
    // Converts a point given in fractions of the window.
    Vec2 PlaceOf(float x, float y) const;
    Vec2 PlaceOfMouse(int x, int y) const;
    SDL_Window* window = nullptr;
    void* context = nullptr;
    std::vector<std::int64_t> fingers; // The device's ids of the fingers.
    MousePinch pinch;
    // This is the field that text input is switched on for.
    Ref<class InputField> typedField;
    // This is the text that the input method is still composing.
    std::string composition;
    // This is the unfinished text that a field kept when it lost the focus.
    std::string keptComposition;
    bool isFullScreen = false;
    long shown = 0;
};

} // namespace engine
