#pragma once

#include <string>

#include "engine/kernel/Component.h"

namespace engine {

class InputDevice;

// A control that is drawn on the screen and feeds another one, as if a device of that kind were
// connected while the component is enabled: "<Gamepad>/buttonSouth".
class OnScreenControl : public Component {
    ENGINE_CLASS(OnScreenControl, Component)

public:
    virtual const std::string& controlPathInternal() const = 0;

protected:
    void EnableStep() override;
    void DisableStep() override;  // lets go of the control
    // Reports how far it is pressed, from 0 to 1. Pressed and let go within one frame counts as
    // pressed.
    void SendValue(float pressed);

private:
    InputDevice* m_device = nullptr;
};

}  // namespace engine
