#pragma once

#include <vector>

struct SDL_Window;

namespace engine {

// The screen that the window is on, and how often the game gives it a new picture.
class Display {
public:
    struct Mode {
        int width, height, refreshRate;
    };
    std::vector<Mode> Modes() const;  // those that it can show
    int RefreshRate() const;          // now
    // What a run without a screen finds; the first one counts as the current one.
    std::vector<Mode> described = {{1920, 1080, 60}};

    // How many of the screen's refreshes a picture stays for. With 0 it doesn't wait for them, and
    // the target is held instead: pictures a second, or -1 for as many as can be.
    int vSyncCount = 1;
    int targetFrameRate = -1;
    bool holdsTargetInVSync = false;  // the target is held as well, where it is the lower rate
    double PictureTime() const;       // the seconds that each picture stays by all this, at least
    void LeaveOut();                  // waits as long as for a picture, which isn't drawn

private:
    friend class Window;
    void Show(SDL_Window* window);
    void WaitUntil(double next, double slack);
    double VSyncTime() const;

    SDL_Window* m_window = nullptr;  // none without a screen
    int m_swapInterval = -1;
    double m_shownAt = 0;
};

}  // namespace engine
