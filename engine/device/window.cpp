#include "engine/device/window.h"
#include "engine/core/stage.h"
#include "engine/device/accelerometer.h"
#include "engine/device/display.h"
#include "engine/input/cursor.h"
#include "engine/input/input.h"
#include "engine/input/keyboard.h"
#include "engine/ui/input_field.h"
#include "engine/ui/screen.h"
#include <SDL.h>
#include <algorithm>
#include <optional>
#include <stdexcept>
#include <utility>

namespace engine {

constexpr int MouseFinger = 0; // The mouse counts as one more finger.
constexpr int MinWidth = 270, MinHeight = 320;
constexpr double HeightWithoutTitleBar = 0.94; // Counts as a fraction of the desktop.

// Returns the scale at which the window and its title bar fit the desktop.
static double ScaleToFit(int width, int height) {
    SDL_Rect desktop;
    if (SDL_GetDisplayUsableBounds(0, &desktop)) return 1;
    return std::min({1.0, double(desktop.w) / width, HeightWithoutTitleBar * desktop.h / height});
}

Window::Window(int width, int height, bool offscreen, const char* title) {
    if (offscreen) SDL_SetHintWithPriority(SDL_HINT_VIDEODRIVER, "offscreen", SDL_HINT_OVERRIDE); // whatever the player's environment says
    else SDL_SetHint(SDL_HINT_VIDEODRIVER, "x11,wayland"); // By itself, SDL would draw unseen if no display answers.
    SDL_SetHint(SDL_HINT_TOUCH_MOUSE_EVENTS, "0");
    SDL_SetHint(SDL_HINT_IME_SUPPORT_EXTENDED_TEXT, "1"); // A long composition arrives whole.
    if (SDL_InitSubSystem(SDL_INIT_VIDEO) == 0) {
        SDL_GL_SetAttribute(SDL_GL_CONTEXT_PROFILE_MASK, SDL_GL_CONTEXT_PROFILE_ES);
        SDL_GL_SetAttribute(SDL_GL_CONTEXT_MAJOR_VERSION, 3);
        SDL_GL_SetAttribute(SDL_GL_CONTEXT_MINOR_VERSION, 0);
        unsigned flags = SDL_WINDOW_OPENGL | SDL_WINDOW_RESIZABLE | SDL_WINDOW_ALLOW_HIGHDPI;
        double scale = offscreen ? 1 : ScaleToFit(width, height);
        window = SDL_CreateWindow(title, SDL_WINDOWPOS_CENTERED, SDL_WINDOWPOS_CENTERED, int(width * scale), int(height * scale), flags);
        if (window) context = SDL_GL_CreateContext(window);
    }
    if (!context) throw std::runtime_error(std::string("no window to draw in: ") + SDL_GetError());
    if (!offscreen) SDL_SetWindowMinimumSize(window, MinWidth, MinHeight);
    SDL_StopTextInput(); // On a desktop it begins switched on.
}

Window::~Window() {
    SDL_GL_DeleteContext(context);
    SDL_DestroyWindow(window);
    SDL_QuitSubSystem(SDL_INIT_VIDEO | SDL_INIT_SENSOR);
}

static void OpenAccelerometerIfWanted() {
    if (!Accelerometer::Instance().IsWanted() || SDL_WasInit(SDL_INIT_SENSOR)) return;
    if (SDL_InitSubSystem(SDL_INIT_SENSOR) != 0) return;
    for (int sensor = 0; sensor < SDL_NumSensors(); ++sensor)
        if (SDL_SensorGetDeviceType(sensor) == SDL_SENSOR_ACCEL && SDL_SensorOpen(sensor)) return;
}

// SDL measures the force that holds the device up, in metres per second squared. The game wants units of gravity, which pulls it down.
static void ReportAcceleration(const SDL_SensorEvent& event) {
    Accelerometer::Instance().Report(Vec3(event.data[0], event.data[1], event.data[2]) * (-1 / SDL_STANDARD_GRAVITY));
}

bool Window::Pump() {
    ApplyDisplaySettings();
    OpenAccelerometerIfWanted();
    PresentFrame();
    int width, height; // The size may change at any time: a phone decides it alone.
    SDL_GL_GetDrawableSize(window, &width, &height);
    if (width != Stage::Settings().width || height != Stage::Settings().height) Screen::Resize(width, height);
    SDL_Event event;
    while (SDL_PollEvent(&event)) {
        if (event.type == SDL_QUIT) return false;
        ReportKeysAndCursor(event);
        HandleEvent(event);
    }
    UpdateTextInput();
    return true;
}

// Text input is on while an input field has the focus: a phone shows its keyboard, an input method its candidates beside the field.
void Window::UpdateTextInput() {
    Ref<InputField> field = dynamic_cast<InputField*>(Input::Focused().Get());
    if (SDL_IsTextInputActive() && (!field || field != typedField)) {
        SDL_StopTextInput();
        if (!composition.empty()) keptComposition = composition;
        composition.clear();
    }
    typedField = field;
    if (!field) return;
    PlaceTextInput(*field);
    if (!SDL_IsTextInputActive()) SDL_StartTextInput();
}

// Tells the input method where the field is, so that its candidates stand beside it.
void Window::PlaceTextInput(const InputField& field) const {
    int width, height;
    SDL_GetWindowSize(window, &width, &height);
    float pointsPerPixel = float(width) / Stage::Settings().width;
    const Object& object = field.GetObject();
    auto toWindow = [&](Vec2 local) { return Screen::ToPixels(object.ToWorld() * local) * pointsPerPixel; };
    Rect rect = object.GetRect();
    Vec2 topLeft = toWindow({rect.x, rect.Top()}), size = toWindow({rect.Right(), rect.y}) - topLeft;
    SDL_Rect area{int(topLeft.x), int(topLeft.y), int(size.x), int(size.y)};
    SDL_SetTextInputRect(&area);
}

// A field that loses the focus keeps the unfinished syllable. Some input methods finish it too, and deliver it as soon as
// text input is on again, to whichever field has the focus then.
void Window::HandleTypedText(const std::string& text) {
    composition.clear();
    bool isAlreadyKept = text == keptComposition;
    keptComposition.clear();
    if (!isAlreadyKept) Input::Type(text);
}

void Window::HandleComposition(const std::string& text) {
    composition = text;
    if (!text.empty()) keptComposition.clear();
    Input::Compose(text);
}

static std::string TakeText(char* owned) {
    std::string text = owned ? owned : "";
    SDL_free(owned);
    return text;
}

static bool IsPaste(const SDL_Keysym& key) { return key.sym == SDLK_v && (key.mod & KMOD_CTRL); }

static std::optional<Key> KeyOf(int symbol) {
    switch (symbol) {
        case SDLK_ESCAPE:
        case SDLK_AC_BACK: return Key::Back;
        case SDLK_RETURN:
        case SDLK_KP_ENTER: return Key::Enter;
        case SDLK_BACKSPACE: return Key::Erase;
        case SDLK_DELETE: return Key::Delete;
        case SDLK_LEFT: return Key::Left;
        case SDLK_RIGHT: return Key::Right;
        case SDLK_HOME: return Key::Home;
        case SDLK_END: return Key::End;
        default: return {};
    }
}

// The left button is a finger. The right one, or the left with Ctrl, is two.
void Window::HandleMouse(const SDL_Event& event) {
    if (event.type == SDL_MOUSEWHEEL) {
        int x, y;
        SDL_GetMouseState(&x, &y);
        if (event.wheel.preciseY != 0) Input::Wheel(MouseToCanvas(x, y), event.wheel.preciseY);
        return;
    }
    if (event.type == SDL_MOUSEMOTION) {
        Vec2 position = MouseToCanvas(event.motion.x, event.motion.y);
        pinch.Move(position);
        if (event.motion.state & SDL_BUTTON_LMASK) Input::Move(MouseFinger, position);
        return;
    }
    Vec2 position = MouseToCanvas(event.button.x, event.button.y);
    bool isLeft = event.button.button == SDL_BUTTON_LEFT;
    if (!isLeft && event.button.button != SDL_BUTTON_RIGHT) return;
    if (event.type == SDL_MOUSEBUTTONUP) {
        pinch.End();
        if (isLeft) Input::Up(MouseFinger, position);
    } else if (!isLeft || (SDL_GetModState() & KMOD_CTRL)) {
        pinch.Begin(position);
    } else {
        Input::Down(MouseFinger, position);
    }
}

// The keys that edit a text repeat while they are held. Back and Enter do not.
void Window::HandleKeyDown(const SDL_Event& event) {
    if (IsPaste(event.key.keysym)) Input::Type(TakeText(SDL_GetClipboardText()));
    std::optional<Key> key = KeyOf(event.key.keysym.sym);
    if (!key) return;
    bool mayRepeat = *key != Key::Back && *key != Key::Enter;
    if (!event.key.repeat || mayRepeat) Input::Press(*key);
}

// A finger that lifts while the game is in the background may never be reported. Its touch would block the player's next ones.
void Window::EnterBackground() {
    pinch.End();
    for (int finger = MouseFinger; finger <= int(fingers.size()); ++finger) Input::Cancel(finger);
    Stage::Pause(true);
}

void Window::HandleEvent(const SDL_Event& event) {
    switch (event.type) {
        case SDL_MOUSEBUTTONDOWN:
        case SDL_MOUSEBUTTONUP:
        case SDL_MOUSEMOTION:
        case SDL_MOUSEWHEEL: HandleMouse(event); break;
        case SDL_FINGERDOWN: Input::Down(FingerNumber(event.tfinger.fingerId), ToCanvas(event.tfinger.x, event.tfinger.y)); break;
        case SDL_FINGERMOTION: Input::Move(FingerNumber(event.tfinger.fingerId), ToCanvas(event.tfinger.x, event.tfinger.y)); break;
        case SDL_FINGERUP: Input::Up(FingerNumber(event.tfinger.fingerId), ToCanvas(event.tfinger.x, event.tfinger.y)); break;
        case SDL_TEXTINPUT: HandleTypedText(event.text.text); break;
        case SDL_TEXTEDITING: HandleComposition(event.edit.text); break;
        case SDL_TEXTEDITING_EXT: HandleComposition(TakeText(event.editExt.text)); break;
        case SDL_KEYDOWN: HandleKeyDown(event); break;
        case SDL_SENSORUPDATE: ReportAcceleration(event.sensor); break;
        case SDL_APP_WILLENTERBACKGROUND: EnterBackground(); break;
        case SDL_APP_DIDENTERFOREGROUND: Stage::Pause(false); break;
        case SDL_WINDOWEVENT: HandleWindowEvent(event.window.event); break;
        default: break;
    }
}

void Window::ReportKeysAndCursor(const SDL_Event& event) const {
    if (event.type == SDL_KEYDOWN) Keyboard::Down(SDL_GetKeyName(event.key.keysym.sym));
    if (event.type == SDL_KEYUP) Keyboard::Up(SDL_GetKeyName(event.key.keysym.sym));
    if (event.type == SDL_MOUSEMOTION) Cursor::Hover(MouseToCanvas(event.motion.x, event.motion.y));
    if (event.type == SDL_WINDOWEVENT && event.window.event == SDL_WINDOWEVENT_LEAVE) Cursor::Hover(std::nullopt);
}

void Window::ApplyDisplaySettings() {
    if (isFullScreen == Display::Instance().isFullScreen) return;
    isFullScreen = !isFullScreen;
    SDL_SetWindowFullscreen(window, isFullScreen ? SDL_WINDOW_FULLSCREEN_DESKTOP : 0);
}

void Window::SetMinimised(bool isMinimised) {
    if (Screen::Instance().isMinimised == isMinimised) return;
    Screen::Instance().isMinimised = isMinimised;
    if (isMinimised) EnterBackground();
    else Stage::Pause(false);
}

void Window::HandleWindowEvent(int change) {
    if (change == SDL_WINDOWEVENT_EXPOSED) presentedFrame = 0; // The window's content is lost.
    if (change == SDL_WINDOWEVENT_MINIMIZED) SetMinimised(true);
    if (change == SDL_WINDOWEVENT_RESTORED || change == SDL_WINDOWEVENT_MAXIMIZED) SetMinimised(false);
    if (change == SDL_WINDOWEVENT_FOCUS_GAINED || change == SDL_WINDOWEVENT_FOCUS_LOST)
        Stage::Focus(change == SDL_WINDOWEVENT_FOCUS_GAINED);
}

int Window::FingerNumber(std::int64_t id) {
    auto found = std::ranges::find(fingers, id);
    if (found == fingers.end()) found = fingers.insert(found, id);
    return int(found - fingers.begin()) + 1; // The mouse has number 0.
}

Vec2 Window::ToCanvas(float x, float y) const {
    const StageSettings& settings = Stage::Settings();
    return Screen::FromPixels({x * settings.width, y * settings.height});
}

Vec2 Window::MouseToCanvas(int x, int y) const {
    int width, height;
    SDL_GetWindowSize(window, &width, &height);
    return ToCanvas((x + 0.5f) / width, (y + 0.5f) / height);
}

void Window::PresentFrame() {
    if (presentedFrame == Screen::Work().frames) return;
    presentedFrame = Screen::Work().frames;
    Screen::Instance().Show();
    SDL_GL_SwapWindow(window);
}

} // namespace engine
