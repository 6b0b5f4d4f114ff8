#pragma once

#include "core/managers/GameManagementBehaviour.h"
#include "engine/data/Enum.h"
#include "engine/input/PlayerInput.h"
#include "engine/kernel/Event.h"

namespace Plotwright {

// Knows what the player has in his hands, and which icons show him its buttons.
class InputSystemHelper : public GameManagementBehaviour<InputSystemHelper> {
    ENGINE_CLASS(InputSystemHelper, engine::Component)

public:
    enum class InputType {
        KeyboardAndMouse,
        Other,
        GenericGamepad,
        Switch,
        DualSense,
        DualShock,
        Xbox,
        Touch
    };
    MEMBER_ENUM_NAMES(InputType, KeyboardAndMouse, Other, GenericGamepad, Switch, DualSense,
                      DualShock, Xbox, Touch)
    // Saved by number, as the player's own choice of icons.
    enum class ControlIconsType {
        KeyboardWASD,
        KeyboardArrowKeys,
        Xbox,
        Playstation,
        Switch,
        Touch,
        Undetermined
    };
    MEMBER_ENUM_NAMES(ControlIconsType, KeyboardWASD, KeyboardArrowKeys, Xbox, Playstation, Switch,
                      Touch, Undetermined)

    engine::Ref<engine::PlayerInput> playerInput;
    InputType inputType = InputType::KeyboardAndMouse;
    engine::Event<> inputTypeChanged;
    engine::InputDevice* lastDevice = nullptr;  // that triggered an action

    static bool IsPhysicalGamepad(InputType type);
    static ControlIconsType ControlIconsTypeForInputType(InputType type);
    // Whether these four letters lie where a US keyboard has them.
    static bool UsesWASDKeyboardLayout();
    static int GetCurGamepadSlotId();

    // The player's choice, or else what belongs to the device.
    ControlIconsType controlIconsType() const;
    InputType inputTypeForControlIcons() const;

protected:
    void EnableStep() override;
    void DisableStep() override;

private:
    void ForceInputType();
    void InputDeviceChange(const engine::ActionNotice& notice);
    void InputDeviceDisconnected(engine::PlayerInput& player);
    void InputDeviceConnected(engine::PlayerInput& player);
    void OnControlSchemeChanged();
    InputType TypeOfScheme();
    InputType TypeOfGamepad();
    void UpdateCurrentGamepad();
};

}  // namespace Plotwright
