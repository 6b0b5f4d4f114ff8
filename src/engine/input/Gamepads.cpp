/*
 * Turns SDL's controller events into reports to Input, and carries each device's feedback back to
 * its motors and light. The constructor listens to the window; a controller that is added gets
 * opened and paired with an InputDevice, and later events find that pair by SDL's instance number,
 * or are dropped if there is none. Input::Sample calls SendFeedback once a frame, which also
 * renews the rumble before it runs out.
 */
#include "engine/input/Gamepads.h"

#include <SDL.h>

#include <algorithm>
#include <cmath>

#include "engine/input/Input.h"
#include "engine/window/Window.h"

namespace engine {
namespace {

// In SDL's order.
constexpr const char* buttons[] = {
    "<Gamepad>/buttonSouth",  "<Gamepad>/buttonEast",     "<Gamepad>/buttonWest",
    "<Gamepad>/buttonNorth",  "<Gamepad>/select",         "<Gamepad>/home",
    "<Gamepad>/start",        "<Gamepad>/leftStickPress", "<Gamepad>/rightStickPress",
    "<Gamepad>/leftShoulder", "<Gamepad>/rightShoulder",  "<Gamepad>/dpad/up",
    "<Gamepad>/dpad/down",    "<Gamepad>/dpad/left",      "<Gamepad>/dpad/right"};

// Input::Connect recognises a returning device by this name, and a path that names a single device
// is compared with it, so changing a name here breaks such paths.
std::string ModelOf(SDL_GameController* controller) {
    switch (SDL_GameControllerGetType(controller)) {
        case SDL_CONTROLLER_TYPE_XBOX360:
        case SDL_CONTROLLER_TYPE_XBOXONE:
            return "XInputController";
        case SDL_CONTROLLER_TYPE_PS4:
            return "DualShock4GamepadHID";
        case SDL_CONTROLLER_TYPE_PS5:
            return "DualSenseGamepad";
        case SDL_CONTROLLER_TYPE_NINTENDO_SWITCH_PRO:
            return "SwitchProControllerHID";
        default:
            break;
    }
    const char* name = SDL_GameControllerName(controller);
    return name ? name : "Gamepad";
}

// A stick at rest is never quite at 0, one pushed to its end never quite at 1, and nobody pushes
// quite straight: what leans less than half way to a diagonal counts as straight.
Vector2 WithoutDeadZone(Vector2 stick) {
    // The last number is about the tangent of 22.5 degrees, half of a diagonal's 45.
    constexpr float rest = 0.2f, end = 0.95f, straight = 0.414f;
    float length = stick.Length();
    // Also keeps a stick at exactly 0 from being divided by its length below.
    if (length <= rest) return {};
    if (std::abs(stick.x) < straight * std::abs(stick.y)) stick.x = 0;
    if (std::abs(stick.y) < straight * std::abs(stick.x)) stick.y = 0;
    // The direction is the straightened one, but the strength comes from the length before that.
    // For example, (0.1, 0.6) has length 0.61 and becomes (0, 1) times (0.61 - 0.2) / 0.75, about
    // (0, 0.54).
    return stick / stick.Length() * std::min(1.f, (length - rest) / (end - rest));
}

}  // namespace

Gamepads::Gamepads(Input& input, Window& window) : m_input(input) {
    // Buttons are named by their place, whatever is printed on them.
    SDL_SetHint(SDL_HINT_GAMECONTROLLER_USE_BUTTON_LABELS, "0");
    SDL_InitSubSystem(SDL_INIT_GAMECONTROLLER);
    window.Listen([this](const SDL_Event& event) { Take(event); });
}

Gamepads::~Gamepads() {
    // The controllers have to be closed while SDL's subsystem is still running.
    for (auto& [number, gamepad] : m_gamepads) SDL_GameControllerClose(gamepad.controller);
    SDL_QuitSubSystem(SDL_INIT_GAMECONTROLLER);
}

void Gamepads::Take(const SDL_Event& event) {
    switch (event.type) {
        case SDL_CONTROLLERDEVICEADDED:
            return Add(event.cdevice.which);
        case SDL_CONTROLLERDEVICEREMOVED:
            return Remove(event.cdevice.which);
        case SDL_CONTROLLERAXISMOTION:
            return TakeAxes(event.caxis.which);
        case SDL_CONTROLLERBUTTONDOWN:
        case SDL_CONTROLLERBUTTONUP:
            return TakeButton(event.cbutton);
    }
}

// SDL announces a new controller by its index in the current device list, which shifts as others
// come and go. The events after that carry the instance number, so this is what the map is keyed
// by.
void Gamepads::Add(int index) {
    SDL_GameController* controller = SDL_GameControllerOpen(index);
    if (!controller) return LogWarning(std::string("A gamepad can't be used: ") + SDL_GetError());
    int number = SDL_JoystickInstanceID(SDL_GameControllerGetJoystick(controller));
    InputDevice& device = m_input.Connect(DeviceKind::Gamepad, ModelOf(controller));
    m_gamepads.emplace(number, Gamepad{controller, device});
}

void Gamepads::Remove(int number) {
    auto gamepad = m_gamepads.find(number);
    if (gamepad == m_gamepads.end()) return;
    // The device belongs to Input and outlives this entry, so the release that is queued here can
    // still use it after the controller is closed.
    m_input.Disconnect(gamepad->second.device);
    SDL_GameControllerClose(gamepad->second.controller);
    m_gamepads.erase(gamepad);
}

void Gamepads::TakeButton(const SDL_ControllerButtonEvent& event) {
    auto gamepad = m_gamepads.find(event.which);
    // SDL has further buttons after the directional ones, such as paddles; they have no name here
    // and are ignored.
    if (gamepad == m_gamepads.end() || event.button >= std::size(buttons)) return;
    m_input.Report(gamepad->second.device, ControlPath(buttons[event.button]), event.state);
}

// One axis event reads all the axes again, because the dead zone needs both directions of a stick
// together. Controls that didn't change are dropped later by Input::Take.
void Gamepads::TakeAxes(int number) {
    auto gamepad = m_gamepads.find(number);
    if (gamepad == m_gamepads.end()) return;
    auto& [controller, device] = gamepad->second;
    auto read = [&](SDL_GameControllerAxis axis) {
        return static_cast<float>(SDL_GameControllerGetAxis(controller, axis)) /
               SDL_JOYSTICK_AXIS_MAX;
    };
    // SDL's vertical axis grows downwards, while "up" is (0, 1) here.
    Vector2 left(read(SDL_CONTROLLER_AXIS_LEFTX), -read(SDL_CONTROLLER_AXIS_LEFTY));
    Vector2 right(read(SDL_CONTROLLER_AXIS_RIGHTX), -read(SDL_CONTROLLER_AXIS_RIGHTY));
    m_input.Report(device, "leftStick", WithoutDeadZone(left));
    m_input.Report(device, "rightStick", WithoutDeadZone(right));
    // Triggers get no dead zone; an action's press point decides when they count as pressed.
    m_input.Report(device, "leftTrigger", {read(SDL_CONTROLLER_AXIS_TRIGGERLEFT), 0});
    m_input.Report(device, "rightTrigger", {read(SDL_CONTROLLER_AXIS_TRIGGERRIGHT), 0});
}

void Gamepads::SendFeedback() {
    constexpr int holdMilliseconds = 1000;  // if the game hangs, the motors don't
    for (auto& [number, gamepad] : m_gamepads) {
        const Feedback& feedback = gamepad.device.feedback;
        auto whole = [](float part, int most) {
            // Clamping comes first, so that a value out of range can't overflow the motor's 16
            // bits. Half strength gives 32768 of 65535.
            return static_cast<int>(std::lround(std::clamp(part, 0.f, 1.f) * most));
        };
        // Sent even when both motors are at 0, since that is what stops a rumble that is still
        // running.
        SDL_GameControllerRumble(gamepad.controller, whole(feedback.lowMotor, 0xFFFF),
                                 whole(feedback.highMotor, 0xFFFF), holdMilliseconds);
        // Without a colour the light keeps the one it has.
        if (const auto& light = feedback.lightBar)
            SDL_GameControllerSetLED(gamepad.controller, whole(light->r, 255), whole(light->g, 255),
                                     whole(light->b, 255));
    }
}

}  // namespace engine
