/*
 * Owns the SDL window and its OpenGL ES context, keeps the size that the game draws in, and
 * remembers the window between runs. The constructor recalls the saved state before it opens
 * anything, and the destructor saves it before it closes. A change of size on a real screen is
 * only asked for from SDL; the result comes back as an event through PumpEvents and Take, which
 * then updates the size. Headless runs share this code, but leave the screen, pointer and
 * clipboard alone and change their size at once.
 */
#include "engine/window/Window.h"

#include <SDL.h>

#include <algorithm>
#include <stdexcept>

#include "engine/data/Files.h"
#include "engine/data/Json.h"
#include "engine/kernel/Game.h"
#include "engine/kernel/Log.h"
#include "engine/kernel/PlayScript.h"
#include "engine/picture/Bitmap.h"

namespace engine {
namespace {

// Where a window can be on that screen, in the middle of what panels and its title bar leave free.
// One that is too large becomes smaller in the same shape. False: nobody knows the screen.
bool FitWindow(int screen, Vector2Int size, SDL_Rect& place) {
    // With 1920 x 1080 usable from 0, 0 the room is 1920 x 1000 from y 40. A window of 1000 x 2000
    // is then scaled by 0.5 to 500 x 1000 and placed at 710, 40.
    constexpr int titleBar = 40;
    SDL_Rect room;
    if (SDL_GetDisplayUsableBounds(screen, &room) != 0) return false;
    room.y += titleBar;
    room.h -= 2 * titleBar;  // some desktops put it above the given place, others put it there
    const float scale =
        std::min({1.0f, float(room.w) / float(size.x), float(room.h) / float(size.y)});
    // At least 1, as a very long and thin shape could round down to nothing.
    place.w = std::max(static_cast<int>(float(size.x) * scale), 1);
    place.h = std::max(static_cast<int>(float(size.y) * scale), 1);
    place.x = room.x + (room.w - place.w) / 2;
    place.y = room.y + (room.h - place.h) / 2;
    return true;
}

// window 720 1280
[[maybe_unused]] const bool added =
    PlayScript::AddStatement("window", [](const PlayScript::Line& line) {
        const int width = static_cast<int>(line.Number(1));
        const int height = static_cast<int>(line.Number(2));
        // Resize takes any size unchecked, so a script's numbers are checked here.
        if (!Window::IsSize(width, height))
            throw std::runtime_error("no window can have that size");
        Game::Current().window->Resize(width, height);
        return PlayScript::Progress::Done;
    });

}  // namespace

// The members are initialised in the order of their declaration: m_headless and m_isPhone have to
// stay first, since later ones are derived from them. An empty m_memory turns off both Recall and
// Remember.
Window::Window(const Options& options)
    : m_headless(options.headless),
      m_isPhone(options.platform == RuntimePlatform::Android ||
                options.platform == RuntimePlatform::IPhone),
      m_width(options.windowWidth),
      m_height(options.windowHeight),
      m_isFullScreen(m_isPhone),
      m_memory(m_headless || m_isPhone ? "" : options.saves + "/Window.json"),
      m_windowed{m_width, m_height} {
    SDL_SetMainReady();
    SDL_InitSubSystem(SDL_INIT_EVENTS);
    // Comes before Open, so that the window is created in the remembered size.
    if (HasUsualSize(options)) Recall();
    if (!m_headless) Open();
    if (!m_isFullScreen || m_isPhone) return;
    // Copied first, because SetFullScreen clears m_mode.
    const Vector2Int mode = m_mode;
    SetFullScreen(true);
    if (mode != Vector2Int()) SetResolution(mode.x, mode.y);
}

Window::~Window() {
    // Has to come before Close: without a window nothing is saved.
    Remember();
    Close();
    SDL_QuitSubSystem(SDL_INIT_EVENTS);
}

bool Window::HasUsualSize(const Options& options) {
    const Options usual;
    return options.windowWidth == usual.windowWidth && options.windowHeight == usual.windowHeight;
}

// Each size is taken only when both of its numbers can be read and IsSize accepts them; otherwise
// the one from the options stays. Anything but a plain true for fullScreen means a window.
void Window::Recall() {
    std::string text;
    if (m_memory.empty() || !ReadFile(m_memory, text)) return;
    const JsonDocument memory(std::move(text), m_memory);
    auto read = [&](const char* name, Vector2Int& size) {
        const Json from = memory.root()[name];
        Vector2Int known;
        if (from["x"].ReadNumber(known.x) && from["y"].ReadNumber(known.y) &&
            IsSize(known.x, known.y))
            size = known;
    };
    read("window", m_windowed);
    read("screen", m_mode);
    m_width = m_windowed.x;
    m_height = m_windowed.y;
    m_isFullScreen = memory.root()["fullScreen"].kind() == Json::Kind::True;
}

void Window::Remember() const {
    if (m_memory.empty() || !m_window) return;
    auto write = [](Vector2Int size) {
        return "{\"x\": " + std::to_string(size.x) + ", \"y\": " + std::to_string(size.y) + "}";
    };
    std::string problem;
    if (!ReplaceFile(m_memory,
                     "{\"window\": " + write(m_windowed) + ", \"screen\": " + write(m_mode) +
                         ", \"fullScreen\": " + (m_isFullScreen ? "true" : "false") + "}\n",
                     problem))
        LogWarning("The window won't be remembered: " + problem);
}

void Window::Create() {
    // SDL reads these attributes when it creates the window and the context, so they have to be
    // set before both.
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
    SDL_Rect place{0, 0, m_width, m_height};
    // Only a window on a screen is made to fit; a headless one keeps exactly the size that was
    // asked for.
    if (hasDriver && !m_headless && FitWindow(0, {m_width, m_height}, place)) {
        m_width = place.w;
        m_height = place.h;
    }
    if (hasDriver)
        m_window = SDL_CreateWindow(Game::Current().options.product.c_str(), place.x, place.y,
                                    place.w, place.h, SDL_WINDOW_OPENGL | SDL_WINDOW_RESIZABLE);
    if (m_window) m_context = SDL_GL_CreateContext(m_window);
    // A headless window isn't handed to the display, which therefore goes on telling its described
    // modes.
    if (!m_headless) display.m_window = m_window;
    if (m_context) return;
    // Keeps Open from trying again, so the error is logged only once.
    m_failed = true;
    LogError(std::string("Nothing can be drawn here: ") + SDL_GetError());
    if (!m_headless) Game::Current().Quit(1);  // nobody could see it, or close it
}

void Window::Close() {
    if (m_pointer) SDL_FreeCursor(std::exchange(m_pointer, nullptr));
    // The context goes before the window that it was made for, and the display's copy of the
    // pointer is cleared along with the window's own.
    if (m_context) SDL_GL_DeleteContext(m_context);
    if (m_window) SDL_DestroyWindow(m_window);
    m_context = nullptr;
    m_window = display.m_window = nullptr;
}

bool Window::IsSize(int width, int height) {
    constexpr int largest = 16384;  // what every driver has textures for
    return width > 0 && height > 0 && width <= largest && height <= largest;
}

bool Window::Open() {
    if (!m_context && !m_failed) Create();
    return m_context;
}

bool Window::WantsPicture() {
    // The count goes on only in the background. From 0, three calls give false and the fourth
    // gives true, then the eighth, and so on.
    constexpr int framesBehind = 4;  // for each picture
    if (SDL_GetWindowFlags(m_window) & (SDL_WINDOW_MINIMIZED | SDL_WINDOW_HIDDEN)) return false;
    return !m_isBehind || ++m_framesBehind % framesBehind == 0;
}

void Window::Resize(int width, int height) {
    // Kept even without a window, as Create takes its size from here later.
    m_width = width;
    m_height = height;
    if (!m_window) return;
    if (!m_headless) return SDL_SetWindowSize(m_window, width, height);
    // A window off any screen can't change its size, but its context can move to another one.
    SDL_Window* before = m_window;
    m_window = SDL_CreateWindow("", 0, 0, width, height, SDL_WINDOW_OPENGL);
    // The context has to be current on the new window before the old one is destroyed.
    SDL_GL_MakeCurrent(m_window, m_context);
    SDL_DestroyWindow(before);
}

bool Window::CanHave(Vector2Int size) const {
    if (!m_window || m_headless) return true;
    auto isIt = [size](const auto& mode) { return mode.width == size.x && mode.height == size.y; };
    // A full screen needs a mode of exactly this size. A window needs only to fit: FitWindow then
    // gives the size back unchanged, and where the screen is unknown any size will do.
    if (m_isFullScreen) return std::ranges::any_of(display.Modes(), isIt);
    SDL_Rect place;
    return !FitWindow(Screen(), size, place) || (place.w == size.x && place.h == size.y);
}

Vector2Int Window::UsualSize() const {
    const Options& options = Game::Current().options;
    SDL_Rect place{0, 0, options.windowWidth, options.windowHeight};
    // When the screen is unknown, FitWindow leaves place untouched and the size from the options
    // is given.
    if (m_window && !m_headless) FitWindow(Screen(), {place.w, place.h}, place);
    return {place.w, place.h};
}

// A screen of another size than the desktop's takes a mode that the display really has.
void Window::SetResolution(int width, int height) {
    if (!m_window || m_headless) return Resize(width, height);
    if (!m_isFullScreen) return ShowAsWindow({width, height});
    SDL_DisplayMode wanted{}, mode;
    wanted.w = width;
    wanted.h = height;
    // SDL gives null when no mode is large enough; the screen and m_mode then stay as they were.
    if (!SDL_GetClosestDisplayMode(Screen(), &wanted, &mode)) return;
    // Remembers the size that was asked for, not that of the mode found, so the next run searches
    // for it in the same way.
    m_mode = {width, height};
    // Leaves full screen first, so that entering it again takes the new mode.
    SDL_SetWindowFullscreen(m_window, 0);
    SDL_SetWindowDisplayMode(m_window, &mode);
    SDL_SetWindowFullscreen(m_window, SDL_WINDOW_FULLSCREEN);
}

// SDL gives a negative number when it fails; that counts as the first screen.
int Window::Screen() const { return std::max(SDL_GetWindowDisplayIndex(m_window), 0); }

void Window::ShowPointer(bool show) {
    if (m_window && !m_headless) SDL_ShowCursor(show ? SDL_ENABLE : SDL_DISABLE);
}

void Window::SetPointer(const Bitmap& picture) {
    if (!m_window || m_headless) return;
    constexpr int scale = 2;
    SDL_Surface* surface = SDL_CreateRGBSurfaceWithFormat(
        0, picture.width * scale, picture.height * scale, 32, SDL_PIXELFORMAT_RGBA32);
    if (!surface) return;
    // The bitmap's rows are read from the last to the first, each pixel twice in both directions.
    // For a picture 16 high, surface rows 0 and 1 come from row 15, and row 31 from row 0. The
    // pitch is used because a surface's rows may be longer than their pixels.
    for (int y = 0; y < surface->h; ++y)
        for (int x = 0; x < surface->w; ++x)
            std::copy_n(picture.At(x / scale, picture.height - 1 - y / scale), 4,
                        static_cast<uint8_t*>(surface->pixels) + y * surface->pitch + x * 4);
    SDL_Cursor* before = std::exchange(m_pointer, SDL_CreateColorCursor(surface, 0, 0));
    SDL_FreeSurface(surface);
    // The new pointer is set before the old one is freed, which was in use until then.
    SDL_SetCursor(m_pointer);
    if (before) SDL_FreeCursor(before);
}

void Window::ShowPointerFor(const SDL_Event& event) {
    switch (event.type) {
        case SDL_MOUSEMOTION:
            // SDL may also report a touch as mouse motion, under this id; a finger mustn't bring
            // the pointer back.
            return ShowPointer(event.motion.which != SDL_TOUCH_MOUSEID);
        case SDL_KEYDOWN:
        case SDL_CONTROLLERBUTTONDOWN:
        case SDL_FINGERDOWN:
            return ShowPointer(false);
    }
}

void Window::SetFullScreen(bool fullScreen) {
    if (m_isPhone) return;
    // Set before the size changes: Take looks at it to keep the full screen's size out of
    // m_windowed.
    m_isFullScreen = fullScreen;
    m_mode = {};
    if (!m_window || m_headless) return;
    const Vector2Int windowed = m_windowed;
    SDL_Rect screen;
    // Where no window manager runs, nobody else gives the window the screen's size.
    if (fullScreen && SDL_GetDisplayBounds(Screen(), &screen) == 0) {
        SDL_SetWindowPosition(m_window, screen.x, screen.y);
        SDL_SetWindowSize(m_window, screen.w, screen.h);
    }
    SDL_SetWindowFullscreen(m_window, fullScreen ? SDL_WINDOW_FULLSCREEN_DESKTOP : 0);
    // Goes back to the last size that it had as a window, made to fit the screen that it is on
    // now.
    if (!fullScreen) ShowAsWindow(windowed);
}

void Window::ShowAsWindow(Vector2Int size) {
    SDL_Rect place;
    // Without a known screen only the size is set, and the position stays.
    if (!FitWindow(Screen(), size, place)) return SDL_SetWindowSize(m_window, size.x, size.y);
    SDL_SetWindowSize(m_window, place.w, place.h);
    SDL_SetWindowPosition(m_window, place.x, place.y);
}

void Window::CopyText(const std::string& text) {
    if (m_window && !m_headless) SDL_SetClipboardText(text.c_str());
}

void Window::PumpEvents() {
    for (SDL_Event event; SDL_PollEvent(&event);) {
        // Comes before the listeners, so they already find the new size when they hear of it.
        Take(event);
        for (size_t i = 0; i < m_listeners.size(); ++i) m_listeners[i](event);
    }
}

void Window::Take(const SDL_Event& event) {
    if (event.type == SDL_QUIT) Game::Current().Quit();
    ShowPointerFor(event);
    if (event.type != SDL_WINDOWEVENT) return;
    if (event.window.event == SDL_WINDOWEVENT_FOCUS_LOST) m_isBehind = true;
    if (event.window.event == SDL_WINDOWEVENT_FOCUS_GAINED) m_isBehind = false;
    if (event.window.event != SDL_WINDOWEVENT_SIZE_CHANGED) return;
    int width = 0, height = 0;
    SDL_GL_GetDrawableSize(m_window, &width, &height);
    if (width <= 0 || height <= 0) return;  // minimised: nobody can lay anything out in that
    m_width = width;
    m_height = height;
    // Only a window's own size is kept, as the one to return to and to save.
    if (!m_isFullScreen) m_windowed = {width, height};
}

}  // namespace engine
