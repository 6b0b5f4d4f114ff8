#pragma once

#include <cstdint>
#include <map>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/data/Enum.h"
#include "engine/math/Color.h"
#include "engine/math/Vector.h"

namespace engine {

enum class DeviceKind { Keyboard, Mouse, Touchscreen, Gamepad };
ENUM_NAMES(DeviceKind, Keyboard, Mouse, Touchscreen, Gamepad)

// An effect on a gamepad's trigger. No library of ours can send it to one, so it is only recorded.
struct TriggerEffect {
    int type = 0, slot = 0;
    std::vector<uint8_t> parameters;

    bool operator==(const TriggerEffect&) const = default;
};

// What the game asks of a gamepad: the source of its input passes it on.
struct Feedback {
    float lowMotor = 0, highMotor = 0;  // the slow and the fast motor, 0 to 1
    std::optional<Color> lightBar;      // empty for the gamepad's own colour
    TriggerEffect leftTrigger, rightTrigger;

    bool operator==(const Feedback&) const = default;
};

// Something the player touches: a set of named controls. A button is between 0 and 1, in x; a stick
// and a position use both x and y.
class InputDevice {
public:
    InputDevice(DeviceKind kind, std::string name, int id);

    const DeviceKind kind;
    const std::string name;  // its model's, such as "DualSenseGamepad"
    const int id;
    std::string scheme;  // "Keyboard&Mouse", "Touch" or "Gamepad"
    Feedback feedback;

    bool IsConnected() const { return m_isConnected; }
    // What the control read at the last sampling.
    Vector2 Value(std::string_view control) const;

private:
    friend class Input;
    std::map<std::string, Vector2, std::less<>> m_values;
    bool m_isConnected = true;
};

}  // namespace engine
