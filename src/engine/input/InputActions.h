#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/data/Json.h"
#include "engine/input/InputAction.h"

namespace engine {

// A file of actions, in groups:
//
//     {"Player": {
//         "Accept": ["<Keyboard>/space", "<Gamepad>/buttonSouth"],
//         "Up": ["<Keyboard>/w", "<Gamepad>/leftStick/up"], ...
//         "Move": {"up": ["Player/Up"], "down": ["Player/Down"], ...}
//     }}
//
// An action is a list of what presses it, or, when it has two directions, four such lists. In place
// of a control a list may name an action further up, and means all of that one's controls.
class InputActions : public Asset {
    ENGINE_CLASS(InputActions, Asset)

public:
    InputAction* Find(std::string_view name) const;  // "Player/Accept"

protected:
    void ReadJson(const Json& content) override;

private:
    void ReadAction(const Json& from, const std::string& name);
    void ReadBindings(const Json& from, InputAction& action, Vector2 direction);

    std::vector<Ref<InputAction>> m_actions;
};

}  // namespace engine
