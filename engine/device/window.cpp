#include "engine/device/window.h"
#include <SDL2/SDL.h>
#include <stdexcept>
#include "engine/ui/screen.h"

namespace engine {

Window::Window(const std::string& title, int width, int height) {
    if (SDL_InitSubSystem(SDL_INIT_VIDEO) == 0) {
        SDL_GL_SetAttribute(SDL_GL_CONTEXT_PROFILE_MASK, SDL_GL_CONTEXT_PROFILE_ES);
        SDL_GL_SetAttribute(SDL_GL_CONTEXT_MAJOR_VERSION, 3);
        SDL_GL_SetAttribute(SDL_GL_CONTEXT_MINOR_VERSION, 0);
        unsigned flags = SDL_WINDOW_OPENGL | SDL_WINDOW_RESIZABLE | SDL_WINDOW_ALLOW_HIGHDPI;
        window = SDL_CreateWindow(title.c_str(), SDL_WINDOWPOS_CENTERED, SDL_WINDOWPOS_CENTERED, width, height, flags);
        if (window) context = SDL_GL_CreateContext(window);
    }
    if (!context) throw std::runtime_error(std::string("no window to draw in: ") + SDL_GetError());
}
Window::~Window() {
    SDL_GL_DeleteContext(context);
    SDL_DestroyWindow(window);
    SDL_QuitSubSystem(SDL_INIT_VIDEO);
}

bool Window::Listen() {
    SDL_Event event;
    while (SDL_PollEvent(&event))
        if (event.type == SDL_QUIT) return false;
    return true;
}

void Window::Show() {
    if (shown == Screen::Frames()) return;
    shown = Screen::Frames();
    Screen::Instance().Show();
    SDL_GL_SwapWindow(window);
}

} // namespace engine
