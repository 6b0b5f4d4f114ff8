/*
 * Gives a device the control scheme that fits its kind, and looks up what its controls last read.
 */
#include "engine/input/InputDevice.h"

namespace engine {
namespace {

std::string_view SchemeOf(DeviceKind kind) {
    switch (kind) {
        case DeviceKind::Touchscreen:
            return "Touch";
        case DeviceKind::Gamepad:
            return "Gamepad";
        default:
            return "Keyboard&Mouse";
    }
}

}  // namespace

InputDevice::InputDevice(DeviceKind kind, std::string name, int id)
    : kind(kind), name(std::move(name)), id(id), scheme(SchemeOf(kind)) {}

Vector2 InputDevice::Value(std::string_view control) const {
    // A control that has reported nothing yet reads as zero, the same as one at rest.
    auto value = m_values.find(control);
    return value == m_values.end() ? Vector2() : value->second;
}

}  // namespace engine
