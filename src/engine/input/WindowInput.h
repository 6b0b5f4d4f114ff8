#pragma once

#include <cstdint>
#include <map>

struct SDL_KeyboardEvent;
struct SDL_TouchFingerEvent;
union SDL_Event;

namespace engine {

class Input;
class Window;

// Reports what the window hears of the keyboard, the mouse and fingers.
class WindowInput {
public:
    WindowInput(Input& input, Window& window);

private:
    void Take(const SDL_Event& event);
    void TakeKey(const SDL_KeyboardEvent& event);
    void TakeMouse(const SDL_Event& event);
    void TakeFinger(const SDL_TouchFingerEvent& event);
    void ReadKeyboardLayout();

    Input& m_input;
    Window& m_window;
    std::map<int64_t, int> m_fingers;  // those that are down: SDL's number, and ours
};

}  // namespace engine
