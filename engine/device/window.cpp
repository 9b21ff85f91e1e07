#include "engine/device/window.h"
#include <SDL2/SDL.h>
#include <stdexcept>
#include "engine/core/stage.h"
#include "engine/ui/screen.h"

namespace engine {

Window::Window(int width, int height, bool offscreen) {
    if (offscreen) SDL_SetHint(SDL_HINT_VIDEODRIVER, "offscreen");
    SDL_SetHint(SDL_HINT_TOUCH_MOUSE_EVENTS, "0");
    if (SDL_InitSubSystem(SDL_INIT_VIDEO) == 0) {
        SDL_GL_SetAttribute(SDL_GL_CONTEXT_PROFILE_MASK, SDL_GL_CONTEXT_PROFILE_ES);
        SDL_GL_SetAttribute(SDL_GL_CONTEXT_MAJOR_VERSION, 3);
        SDL_GL_SetAttribute(SDL_GL_CONTEXT_MINOR_VERSION, 0);
        unsigned flags = SDL_WINDOW_OPENGL | SDL_WINDOW_RESIZABLE | SDL_WINDOW_ALLOW_HIGHDPI;
        window = SDL_CreateWindow("", SDL_WINDOWPOS_CENTERED, SDL_WINDOWPOS_CENTERED, width, height, flags);
        if (window) context = SDL_GL_CreateContext(window);
    }
    if (!context) throw std::runtime_error(std::string("no window to draw in: ") + SDL_GetError());
}
Window::~Window() {
    SDL_GL_DeleteContext(context);
    SDL_DestroyWindow(window);
    SDL_QuitSubSystem(SDL_INIT_VIDEO);
}

void Window::Resize() const {
    int width, height;
    SDL_GL_GetDrawableSize(window, &width, &height);
    Screen::Resize(width, height);
}

bool Window::Pump() {
    Show();
    SDL_Event event;
    while (SDL_PollEvent(&event)) {
        if (event.type == SDL_QUIT) return false;
        if (event.type == SDL_WINDOWEVENT && event.window.event == SDL_WINDOWEVENT_SIZE_CHANGED) Resize();
        if (event.type == SDL_WINDOWEVENT && event.window.event == SDL_WINDOWEVENT_EXPOSED) shown = 0;
    }
    return true;
}

void Window::Show() {
    if (shown == Screen::Work().frames) return;
    shown = Screen::Work().frames;
    Screen::Instance().Show();
    SDL_GL_SwapWindow(window);
}

} // namespace engine
