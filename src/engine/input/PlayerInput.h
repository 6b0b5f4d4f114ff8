#pragma once

#include <string>
#include <vector>

#include "engine/input/Input.h"
#include "engine/kernel/Component.h"

namespace engine {

// Knows what the player plays with: the kind of device that last did something, and the connected
// devices of that kind.
class PlayerInput : public Component {
    ENGINE_CLASS(PlayerInput, Component)

public:
    std::string currentControlScheme = "Keyboard&Mouse";  // or "Touch", or "Gamepad"

    // The one that is asked first comes first.
    const std::vector<InputDevice*>& Devices() const { return m_devices; }
    void Pair(InputDevice& device);  // as the last one
    void Unpair(InputDevice& device);

    // Every notice of every action; the scheme has changed by then, if it does.
    Event<const ActionNotice&> actionTriggered;
    // One of the player's devices is gone (it is still among them during the call), or is back.
    Event<PlayerInput&> deviceLost, deviceRegained;

protected:
    void WakeStep() override;

private:
    void OnActionTriggered(const ActionNotice& notice);
    void OnConnected(InputDevice& device);
    void OnDisconnected(InputDevice& device);
    void UseScheme(const std::string& scheme);

    std::vector<InputDevice*> m_devices, m_lost;
};

}  // namespace engine
