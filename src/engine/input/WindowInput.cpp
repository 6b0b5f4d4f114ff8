/*
 * Turns SDL's events into reports to Input. The constructor listens to the window, and Take hands
 * each event on to the method for keys, fingers or the mouse. Positions are turned into pixels
 * from the lower left, where SDL counts from the top. Fingers get small numbers of their own while
 * they are down, and the keyboard layout is read again whenever it changes.
 */
#include "engine/input/WindowInput.h"

#include <SDL.h>

#include <algorithm>

#include "engine/data/Text.h"
#include "engine/input/ControlNames.h"
#include "engine/input/Input.h"
#include "engine/window/Window.h"

namespace engine {

WindowInput::WindowInput(Input& input, Window& window) : m_input(input), m_window(window) {
    SDL_SetHint(SDL_HINT_TOUCH_MOUSE_EVENTS, "0");  // a finger isn't a mouse too
    // Read once at the start, since the event tells only of later changes.
    ReadKeyboardLayout();
    window.Listen([this](const SDL_Event& event) { Take(event); });
}

void WindowInput::Take(const SDL_Event& event) {
    switch (event.type) {
        case SDL_KEYDOWN:
        case SDL_KEYUP:
            return TakeKey(event.key);
        case SDL_TEXTINPUT:
            return m_input.Type(event.text.text);
        case SDL_KEYMAPCHANGED:
            return ReadKeyboardLayout();
        case SDL_FINGERDOWN:
        case SDL_FINGERMOTION:
        case SDL_FINGERUP:
            return TakeFinger(event.tfinger);
        case SDL_WINDOWEVENT:
            // What is let go while another window listens is never told.
            if (event.window.event == SDL_WINDOWEVENT_FOCUS_LOST)
                for (InputDevice* device : m_input.Connected()) m_input.LetGo(*device);
            return;
        default:
            return TakeMouse(event);
    }
}

void WindowInput::TakeKey(const SDL_KeyboardEvent& event) {
    bool isDown = event.type == SDL_KEYDOWN;
    // Backspace gives no SDL text event, so it is typed here. This stands before the check for
    // repeats, so that holding the key goes on deleting.
    if (isDown && event.keysym.sym == SDLK_BACKSPACE) m_input.Type("\b");
    std::string_view key = KeyName(event.keysym.scancode);
    // A repeat isn't a new press, and a key without a name has no control to report to.
    if (event.repeat || key.empty()) return;
    m_input.Report(m_input.Reach(DeviceKind::Keyboard), key, {isDown ? 1.f : 0.f, 0});
}

void WindowInput::TakeMouse(const SDL_Event& event) {
    InputDevice& mouse = m_input.Reach(DeviceKind::Mouse);
    if (event.type == SDL_MOUSEMOTION) {
        // It is told in points, of which each may be several pixels.
        int width = m_window.Width(), height = m_window.Height();
        // If the window isn't found, the size stays in pixels and the scale becomes 1.
        if (SDL_Window* window = SDL_GetWindowFromID(event.motion.windowID))
            SDL_GetWindowSize(window, &width, &height);
        float scale = static_cast<float>(m_window.Height()) / static_cast<float>(height);
        // In a window 600 points and 1200 pixels high the scale is 2, so a mouse at 100, 500 from
        // the top left is reported at 200, 200 from the lower left.
        m_input.Report(mouse, "position", Vector2(event.motion.x, height - event.motion.y) * scale);
    } else if (event.type == SDL_MOUSEBUTTONDOWN || event.type == SDL_MOUSEBUTTONUP) {
        constexpr const char* buttons[] = {"leftButton", "middleButton", "rightButton"};
        // SDL counts left, middle and right from 1, which gives 0 to 2 here; further buttons fall
        // outside the list and are ignored.
        int button = event.button.button - SDL_BUTTON_LEFT;
        if (button < std::ssize(buttons))
            m_input.Report(mouse, buttons[button], {event.button.state ? 1.f : 0.f, 0});
    } else if (event.type == SDL_MOUSEWHEEL) {
        m_input.Scroll({event.wheel.preciseX, event.wheel.preciseY});
    }
}

void WindowInput::TakeFinger(const SDL_TouchFingerEvent& event) {
    auto finger = m_fingers.find(event.fingerId);
    if (event.type == SDL_FINGERUP) {
        // A finger that was never numbered has nothing to lift.
        if (finger == m_fingers.end()) return;
        m_input.Lift(finger->second);
        m_fingers.erase(finger);
        return;
    }
    if (finger == m_fingers.end()) {
        auto isTaken = [this](int number) {
            return std::ranges::any_of(m_fingers,
                                       [&](auto& each) { return each.second == number; });
        };
        // Takes the lowest free number: when finger 1 of 0, 1 and 2 is lifted, the next to come
        // down is 1 again.
        int number = 0;
        while (isTaken(number)) ++number;
        finger = m_fingers.emplace(event.fingerId, number).first;
    }
    // SDL gives parts of the window, from 0 to 1: a y of 0.25 in a height of 1200 becomes 900.
    m_input.Touch(finger->second, {event.x * static_cast<float>(m_window.Width()),
                                   (1 - event.y) * static_cast<float>(m_window.Height())});
}

void WindowInput::ReadKeyboardLayout() {
    decltype(m_input.keyboardLayout) layout;
    for (int code = SDL_SCANCODE_A; code <= SDL_SCANCODE_SLASH; ++code) {
        SDL_Keycode typed = SDL_GetKeyFromScancode(static_cast<SDL_Scancode>(code));
        // Skips keys that type no visible character: control characters and space lie at or below
        // SDLK_SPACE, and the mask marks keycodes made from a scancode.
        if (typed <= SDLK_SPACE || typed & SDLK_SCANCODE_MASK) continue;
        std::string character;
        AppendCharacter(character, static_cast<char32_t>(typed));
        // Leads from what a key types to the name of the key at that place on the keyboard.
        layout.emplace(character, KeyName(code));
    }
    if (!layout.empty()) m_input.keyboardLayout = std::move(layout);  // it is, without a screen
}

}  // namespace engine
