#pragma once

#include <cstdint>
#include <string_view>
#include <vector>

#include "engine/input/ControlPath.h"
#include "engine/kernel/Asset.h"

namespace engine {

class InputAction;

// Tells that an action changed, and what changed it.
struct ActionNotice {
    // It left its rest; it is pressed far enough, or moved on; it is back at rest. A button may go
    // from the first to the last without the second.
    enum class Phase { Started, Performed, Cancelled };

    InputAction& action;
    Phase phase;
    InputDevice& device;
    std::string_view control;
    float pressed;  // how far the action is pressed, 0 to 1
};

// Something the player can do, whatever control does it: "Accept", "Move". The player's actions are
// authored in input/Actions.json, and a component names one by its address, "Player/Accept"; code
// can make others.
class InputAction : public Asset {
    ENGINE_CLASS(InputAction, Asset)

public:
    enum class Type { Button, Vector2 };
    Type type = Type::Button;

    InputAction();

    // Of an action with two directions, a stick moves it as it moves itself, a button moves it
    // towards `direction`.
    void AddBinding(const ControlPath& path, Vector2 direction = {});
    struct Binding {
        ControlPath path;
        Vector2 direction;
    };
    const std::vector<Binding>& Bindings() const { return m_bindings; }

    bool IsPressed() const { return m_isPressed; }
    // Also when it was let go within the same frame, or was pressed anew since the last one.
    bool WasPressedThisFrame() const;
    float Value() const { return m_value.Length(); }
    // Also shows where it was pushed when it was let go within the same frame.
    Vector2 Vector() const {
        return m_value == Vector2() && WasPressedThisFrame() ? m_lastPush : m_value;
    }

private:
    friend class Input;
    // A control that moves the action now.
    struct Push {
        ptrdiff_t binding;
        const InputDevice* device;
        std::string control;
        Vector2 value;
    };
    void Take(InputDevice& device, std::string_view control, Vector2 value);
    void TakePush(Push push);
    Vector2 Sum() const;
    void Refresh(InputDevice& device, std::string_view control);
    void Notify(ActionNotice::Phase phase, InputDevice& device, std::string_view control);

    std::vector<Binding> m_bindings;
    std::vector<Push> m_pushes;
    Vector2 m_value, m_lastPush;
    ActionNotice::Phase m_phase = ActionNotice::Phase::Cancelled;
    bool m_isPressed = false;
    int64_t m_pressedFrame = -1;
};

}  // namespace engine
