#include "engine/window/Display.h"

#include <SDL.h>

#include <algorithm>
#include <chrono>
#include <thread>

namespace engine {
namespace {

Display::Mode Describe(const SDL_DisplayMode& mode) {
    constexpr int usualRate = 60;  // for screens that don't tell theirs
    return {mode.w, mode.h, mode.refresh_rate > 0 ? mode.refresh_rate : usualRate};
}

}  // namespace

std::vector<Display::Mode> Display::Modes() const {
    if (!m_window) return described;
    int screen = std::max(SDL_GetWindowDisplayIndex(m_window), 0);
    std::vector<Mode> modes;
    SDL_DisplayMode mode;
    for (int i = 0; i < SDL_GetNumDisplayModes(screen); ++i)
        if (SDL_GetDisplayMode(screen, i, &mode) == 0) modes.push_back(Describe(mode));
    return modes;
}

int Display::RefreshRate() const {
    if (!m_window) return described.front().refreshRate;
    SDL_DisplayMode mode{};
    SDL_GetCurrentDisplayMode(std::max(SDL_GetWindowDisplayIndex(m_window), 0), &mode);
    return Describe(mode).refreshRate;
}

double Display::VSyncTime() const { return double(vSyncCount) / RefreshRate(); }

double Display::PictureTime() const {
    bool holdsTarget = targetFrameRate > 0 && (vSyncCount == 0 || holdsTargetInVSync);
    return std::max(VSyncTime(), holdsTarget ? 1.0 / targetFrameRate : 0);
}

void Display::Show(SDL_Window* window) {
    if (m_swapInterval != vSyncCount) SDL_GL_SetSwapInterval(m_swapInterval = vSyncCount);
    SDL_GL_SwapWindow(window);

    // Not every driver holds a picture for as long as it was told.
    double length = PictureTime();
    // One that does may be a little early.
    WaitUntil(m_shownAt + length, length > VSyncTime() ? 0 : length / 4);
}

void Display::LeaveOut() {
    constexpr double usualTime = 1 / 60.0;  // also where pictures may come as fast as they can
    WaitUntil(m_shownAt + std::max(PictureTime(), usualTime), 0);
}

void Display::WaitUntil(double next, double slack) {
    using namespace std::chrono;
    m_shownAt = duration<double>(steady_clock::now().time_since_epoch()).count();
    if (m_shownAt >= next - slack) return;
    std::this_thread::sleep_for(duration<double>(next - m_shownAt));
    m_shownAt = next;
}

}  // namespace engine
