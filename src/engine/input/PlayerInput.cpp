/*
 * Follows the player from one control scheme to another and keeps the list of connected devices
 * that fit. Input's events drive it: an action from another scheme rebuilds the list, and a device
 * that comes or goes is added or taken out.
 */
#include "engine/input/PlayerInput.h"

#include "engine/data/Fields.h"

namespace engine {

ENGINE_FIELDS(PlayerInput)

void PlayerInput::WakeStep() {
    Input& input = Input::Current();
    input.actionTriggered.Subscribe(this, &PlayerInput::OnActionTriggered);
    input.connected.Subscribe(this, &PlayerInput::OnConnected);
    input.disconnected.Subscribe(this, &PlayerInput::OnDisconnected);
    // Input may have had devices before this subscribed, so the list is filled from those.
    UseScheme(currentControlScheme);
}

void PlayerInput::Pair(InputDevice& device) {
    // This keeps a device from being listed twice, and moves one that was paired already to the
    // end.
    Unpair(device);
    m_devices.push_back(&device);
}

void PlayerInput::Unpair(InputDevice& device) { std::erase(m_devices, &device); }

void PlayerInput::UseScheme(const std::string& scheme) {
    currentControlScheme = scheme;
    m_devices.clear();
    for (InputDevice* device : Input::Current().Connected())
        if (device->scheme == scheme) Pair(*device);
}

void PlayerInput::OnActionTriggered(const ActionNotice& notice) {
    // Letting go of a button on the old device, which gives 0, doesn't switch back to it.
    if (notice.device.scheme != currentControlScheme && notice.pressed > 0)
        UseScheme(notice.device.scheme);
    actionTriggered.Raise(notice);
}

void PlayerInput::OnConnected(InputDevice& device) {
    if (device.scheme == currentControlScheme) Pair(device);
    // Only a device whose loss was told is told as regained.
    if (std::erase(m_lost, &device)) deviceRegained.Raise(*this);
}

void PlayerInput::OnDisconnected(InputDevice& device) {
    if (std::ranges::find(m_devices, &device) == m_devices.end()) return;
    deviceLost.Raise(*this);
    Unpair(device);
    m_lost.push_back(&device);
}

}  // namespace engine
