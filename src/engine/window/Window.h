#pragma once

#include <functional>
#include <string>
#include <vector>

#include "engine/math/Vector.h"
#include "engine/window/Display.h"

union SDL_Event;
struct SDL_Cursor;
struct SDL_Window;

namespace engine {

struct Bitmap;
struct Options;

// The window, with what is needed to draw in it (OpenGL ES 3.0). A headless run begins without one
// and draws nothing, which is fast; whoever wants to see it opens a window off any screen. On a
// desktop it comes back as the player left it, and the pointer shows while the mouse is used.
class Window {
public:
    explicit Window(const Options& options);
    ~Window();
    Window(const Window&) = delete;
    Window& operator=(const Window&) = delete;

    // What can be drawn in: nothing is larger.
    static bool IsSize(int width, int height);
    // Whoever asks for another size gets a window of it, whatever was before.
    static bool HasUsualSize(const Options& options);
    int Width() const { return m_width; }  // in pixels
    int Height() const { return m_height; }
    Vector2 Size() const { return {float(m_width), float(m_height)}; }
    void Resize(int width, int height);
    // Resizes the window, or what shows it while it fills the screen.
    void SetResolution(int width, int height);
    bool CanHave(Vector2Int size) const;  // as its resolution, on the screen that it is on
    Vector2Int UsualSize() const;         // that it has there until somebody changes it
    // On a phone the game has the whole screen anyway, and the window stays as it is.
    void SetFullScreen(bool fullScreen);
    bool IsFullScreen() const { return m_isFullScreen; }
    void ShowPointer(bool show);
    void SetPointer(const Bitmap& picture);  // shown at twice its size
    void CopyText(const std::string& text);  // to the clipboard; headless runs leave that alone

    // Gives false where nothing can be drawn, which is reported once. A headless game goes on all
    // the same, any other one ends.
    bool Open();
    bool IsOpen() const { return m_context; }
    // Whether the next picture will be seen. Minimised none is, and in the background a few are
    // enough: drawing without a graphics card takes a whole core.
    bool WantsPicture();
    // Brings what was drawn to the screen, and waits as the display is told to.
    void Show() { display.Show(m_window); }
    Display display;

    // Hands what happened since the last frame to everyone who listens, in the order in which they
    // came. They listen as long as the window lives.
    void PumpEvents();
    using Listener = std::function<void(const SDL_Event&)>;
    void Listen(Listener listener) { m_listeners.push_back(std::move(listener)); }

private:
    void Create();
    void Close();
    void Take(const SDL_Event& event);
    int Screen() const;  // the number of the one that it is on
    void ShowAsWindow(Vector2Int size);
    void ShowPointerFor(const SDL_Event& event);
    void Recall();
    void Remember() const;

    const bool m_headless, m_isPhone;
    int m_width, m_height;
    bool m_isFullScreen;
    const std::string m_memory;     // the file that says how the player left it all; may be none
    Vector2Int m_windowed, m_mode;  // its size as a window; the screen's, where it isn't the usual
    bool m_failed = false;
    bool m_isBehind = false;  // the player is busy with another window
    int m_framesBehind = 0;
    SDL_Window* m_window = nullptr;
    void* m_context = nullptr;
    SDL_Cursor* m_pointer = nullptr;
    std::vector<Listener> m_listeners;
};

}  // namespace engine
