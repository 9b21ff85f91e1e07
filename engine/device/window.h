// The window in which the program runs the game. An offscreen window is invisible and needs no display.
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

class InputField;

class Window {
  public:
    // Opens the window, which must exist before the stage that draws in it. Throws std::runtime_error on failure.
    Window(int width, int height, bool offscreen = false, const char* title = "");
    Window(const Window&) = delete;
    ~Window();
    // Presents the last frame and forwards the input that has come since. Returns false once the window has been closed.
    bool Pump();

  private:
    void PresentFrame();
    void HandleEvent(const SDL_Event& event);
    void HandleKeyDown(const SDL_Event& event);
    void HandleMouse(const SDL_Event& event);
    void ReportKeysAndCursor(const SDL_Event& event) const;
    void HandleTypedText(const std::string& text);
    void HandleComposition(const std::string& text);
    void ApplyDisplaySettings();
    void UpdateTextInput();
    void PlaceTextInput(const InputField& field) const;
    void EnterBackground();
    void SetMinimised(bool isMinimised);
    void HandleWindowEvent(int change);
    int FingerNumber(std::int64_t id);
    // Converts a point given in fractions of the window.
    Vec2 ToCanvas(float x, float y) const;
    // Converts a point given in the window system's units.
    Vec2 MouseToCanvas(int x, int y) const;

    SDL_Window* window = nullptr;
    void* context = nullptr;
    // Holds the device's id of each finger. Its index gives the finger's number.
    std::vector<std::int64_t> fingers;
    MousePinch pinch;
    // Holds the field for which text input is switched on.
    Ref<InputField> typedField;
    // Holds the text that the input method is still composing.
    std::string composition;
    // Holds the unfinished text that a field kept when it lost the focus.
    std::string keptComposition;
    bool isFullScreen = false;
    // Holds the number of the last frame that was presented.
    long presentedFrame = 0;
};

} // namespace engine
