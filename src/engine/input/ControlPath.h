#pragma once

#include <optional>
#include <string>
#include <string_view>

#include "engine/input/InputDevice.h"

namespace engine {

// Names a control:
//     <Keyboard>/space              of any keyboard; keys by their place on a US keyboard
//     <Gamepad>/leftStick           a stick, which has two directions
//     <Gamepad>/leftStick/up        one half of it, as if it were a button
//     <Touchscreen>/touch*/press    any finger
//     /AndroidJoystick/trigger      of the devices with this name only
struct ControlPath {
    ControlPath(std::string_view path);
    ControlPath(const char* path) : ControlPath(std::string_view(path)) {}

    bool Matches(const InputDevice& device, std::string_view changedControl) const;
    // What the path's control reads when the whole control has this value.
    Vector2 Read(Vector2 value) const;
    // Empty when it names a control that there is, or may be; else what is wrong with it.
    std::string Mistake() const;

    std::string device;              // "<Keyboard>", or a device's name
    std::optional<DeviceKind> kind;  // empty when it names a single device
    std::string control;
    Vector2 half;  // of a stick, where it points; (0, 0) for the whole control
};

// Where "up", "down", "left" or "right" points; (0, 0) for any other name.
Vector2 DirectionNamed(std::string_view name);

}  // namespace engine
