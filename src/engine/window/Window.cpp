#include "engine/window/Window.h"

#include <SDL.h>

#include <algorithm>

#include "engine/kernel/Game.h"
#include "engine/kernel/Log.h"

namespace engine {

Window::Window(const Options& options)
    : m_headless(options.headless),
      m_isPhone(options.platform == RuntimePlatform::Android ||
                options.platform == RuntimePlatform::IPhone),
      m_width(options.windowWidth),
      m_height(options.windowHeight),
      m_isFullScreen(m_isPhone) {
    SDL_SetMainReady();
    SDL_InitSubSystem(SDL_INIT_EVENTS);
    if (!m_headless) Open();
}

Window::~Window() {
    Close();
    SDL_QuitSubSystem(SDL_INIT_EVENTS);
}

void Window::Create() {
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_PROFILE_MASK, SDL_GL_CONTEXT_PROFILE_ES);
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_MAJOR_VERSION, 3);
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_MINOR_VERSION, 0);
    SDL_GL_SetAttribute(SDL_GL_STENCIL_SIZE, 8);
    // The driver stays loaded for the next game of this process: it leaks when it is unloaded.
    static const bool hasDriver = [this] {
        // Left to itself, SDL hides the window from a player whose screen it can't reach.
        SDL_SetHint(SDL_HINT_VIDEODRIVER, m_headless ? "offscreen" : "x11,wayland,KMSDRM");
        return SDL_InitSubSystem(SDL_INIT_VIDEO) == 0 && SDL_GL_LoadLibrary(nullptr) == 0;
    }();
    SDL_Rect room;
    if (hasDriver && !m_headless && SDL_GetDisplayUsableBounds(0, &room) == 0) {
        m_width = std::min(m_width, room.w);
        m_height = std::min(m_height, room.h);
    }
    if (hasDriver)
        m_window = SDL_CreateWindow(Game::Current().options.product.c_str(), SDL_WINDOWPOS_CENTERED,
                                    SDL_WINDOWPOS_CENTERED, m_width, m_height,
                                    SDL_WINDOW_OPENGL | SDL_WINDOW_RESIZABLE);
    if (m_window) m_context = SDL_GL_CreateContext(m_window);
    if (!m_headless) display.m_window = m_window;
    if (m_context) return;
    m_failed = true;
    LogError(std::string("Nothing can be drawn here: ") + SDL_GetError());
    if (!m_headless) Game::Current().Quit(1);  // nobody could see it, or close it
}

void Window::Close() {
    if (m_context) SDL_GL_DeleteContext(m_context);
    if (m_window) SDL_DestroyWindow(m_window);
    m_context = nullptr;
    m_window = display.m_window = nullptr;
}

bool Window::Open() {
    if (!m_context && !m_failed) Create();
    return m_context;
}

void Window::Resize(int width, int height) {
    m_width = width;
    m_height = height;
    if (!m_window) return;
    if (!m_headless) return SDL_SetWindowSize(m_window, width, height);
    // A window off any screen can't change its size, but its context can move to another one.
    SDL_Window* before = m_window;
    m_window = SDL_CreateWindow("", 0, 0, width, height, SDL_WINDOW_OPENGL);
    SDL_GL_MakeCurrent(m_window, m_context);
    SDL_DestroyWindow(before);
}

void Window::HidePointer() {
    if (m_window && !m_headless) SDL_ShowCursor(SDL_DISABLE);
}

void Window::SetFullScreen(bool fullScreen) {
    if (m_isPhone) return;
    m_isFullScreen = fullScreen;
    if (m_window && !m_headless)
        SDL_SetWindowFullscreen(m_window, fullScreen ? SDL_WINDOW_FULLSCREEN_DESKTOP : 0);
}

void Window::CopyText(const std::string& text) {
    if (m_window && !m_headless) SDL_SetClipboardText(text.c_str());
}

void Window::PumpEvents() {
    for (SDL_Event event; SDL_PollEvent(&event);) {
        Take(event);
        for (size_t i = 0; i < m_listeners.size(); ++i) m_listeners[i](event);
    }
}

void Window::Take(const SDL_Event& event) {
    if (event.type == SDL_QUIT) Game::Current().Quit();
    if (event.type != SDL_WINDOWEVENT || event.window.event != SDL_WINDOWEVENT_SIZE_CHANGED) return;
    int width = 0, height = 0;
    SDL_GL_GetDrawableSize(m_window, &width, &height);
    if (width <= 0 || height <= 0) return;  // minimised: nobody can lay anything out in that
    m_width = width;
    m_height = height;
}

}  // namespace engine
