#pragma once

#include <map>

struct _SDL_GameController;
struct SDL_ControllerButtonEvent;
union SDL_Event;

namespace engine {

class Input;
class InputDevice;
class Window;

// Reports what happens on the gamepads that are plugged in, and gives them their feedback.
class Gamepads {
public:
    Gamepads(Input& input, Window& window);
    ~Gamepads();
    void SendFeedback();

private:
    void Take(const SDL_Event& event);
    void Add(int index);
    void Remove(int number);
    void TakeAxes(int number);
    void TakeButton(const SDL_ControllerButtonEvent& event);

    struct Gamepad {
        _SDL_GameController* controller;
        InputDevice& device;
    };
    Input& m_input;
    std::map<int, Gamepad> m_gamepads;  // by SDL's number
};

}  // namespace engine
