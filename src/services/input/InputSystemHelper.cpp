/*
 * Works out which kind of device the player uses and which button icons fit it. On enabling, the
 * platform may fix the type; after that, notices from playerInput about triggered actions and lost
 * or regained devices can lead to OnControlSchemeChanged, which judges by the control scheme and,
 * for gamepads, the model name. inputType and lastDevice carry the result between these calls, and
 * inputTypeChanged tells listeners of a new type. The icon queries read inputType on demand, but a
 * choice in the user settings goes before it.
 */
#include "services/input/InputSystemHelper.h"

#include <algorithm>
#include <array>
#include <utility>

#include "core/saving/UserSettingsDataManager.h"
#include "engine/data/Fields.h"
#include "engine/input/Input.h"
#include "engine/kernel/Game.h"
#include "engine/kernel/PlayScript.h"

namespace Plotwright {
namespace {

using engine::InputDevice;
using InputType = InputSystemHelper::InputType;

// The models as they name themselves.
constexpr std::pair<std::string_view, InputType> GAMEPADS[] = {
    {"SwitchProControllerHID", InputType::Switch},
    {"DualShock4GamepadHID", InputType::DualShock},
    {"DualSenseGamepad", InputType::DualSense},
    {"XInputController", InputType::Xbox}};

// The bool exists for its initializer, which registers the state without a call from elsewhere.
// Instance is looked up when the state is read, not when it is registered.
[[maybe_unused]] const bool icons = engine::PlayScript::AddState("icons", [] {
    return engine::EnumName(InputSystemHelper::Instance()->controlIconsType());
});

}  // namespace

ENGINE_FIELDS(InputSystemHelper, playerInput)

// --- Icons

bool InputSystemHelper::IsPhysicalGamepad(InputType type) {
    // Relies on the order of the enum: GenericGamepad to Xbox must stay one unbroken run, with
    // Other before it and Touch after it. A new gamepad type belongs inside that run.
    return type >= InputType::GenericGamepad && type <= InputType::Xbox;
}

InputSystemHelper::ControlIconsType InputSystemHelper::ControlIconsTypeForInputType(
    InputType type) {
    using enum ControlIconsType;
    switch (type) {
        case InputType::KeyboardAndMouse:
            return UsesWASDKeyboardLayout() ? KeyboardWASD : KeyboardArrowKeys;
        case InputType::Other:
        case InputType::GenericGamepad:
        case InputType::Xbox:
            return ControlIconsType::Xbox;
        case InputType::Switch:
            return ControlIconsType::Switch;
        case InputType::DualSense:
        case InputType::DualShock:
            return Playstation;
        case InputType::Touch:
            return ControlIconsType::Touch;
    }
    // Each InputType has its case above, so only a number outside the enum gets here.
    return Undetermined;
}

bool InputSystemHelper::UsesWASDKeyboardLayout() {
    const engine::Input& input = engine::Input::Current();
    // Without a keyboard the answer is false, which leads to the arrow key icons.
    return input.Find(engine::DeviceKind::Keyboard) &&
           std::ranges::all_of(std::array{"w", "a", "s", "d"}, [&](const char* letter) {
               // Compares the key's US name with the letter it types. On a French AZERTY keyboard
               // "w" is typed by the key that is Z on a US one, so the test fails.
               return input.KeyThatTypes(letter) == letter;
           });
}

InputSystemHelper::ControlIconsType InputSystemHelper::controlIconsType() const {
    const int chosen =
        UserSettingsDataManager::Instance()->userSettingsData().controlIconsOverrideTypeIndex;
    // A negative index means that the player chose nothing. 3, for example, gives Playstation
    // whatever device is in use.
    return chosen >= 0 ? static_cast<ControlIconsType>(chosen)
                       : ControlIconsTypeForInputType(inputType);
}

// Goes back from icons to a device type, so some detail is lost: a DualShock shows Playstation
// icons and comes out as DualSense, a generic gamepad as Xbox. Both keyboard layouts and
// Undetermined end in the default.
InputSystemHelper::InputType InputSystemHelper::inputTypeForControlIcons() const {
    switch (controlIconsType()) {
        case ControlIconsType::Xbox:
            return InputType::Xbox;
        case ControlIconsType::Playstation:
            return InputType::DualSense;
        case ControlIconsType::Switch:
            return InputType::Switch;
        case ControlIconsType::Touch:
            return InputType::Touch;
        default:
            return InputType::KeyboardAndMouse;
    }
}

int InputSystemHelper::GetCurGamepadSlotId() { return engine::Input::Current().currentGamepad->id; }

// --- Devices

void InputSystemHelper::EnableStep() {
    if (playerInput) {
        playerInput->actionTriggered.Subscribe(this, &InputSystemHelper::InputDeviceChange);
        playerInput->deviceLost.Subscribe(this, &InputSystemHelper::InputDeviceDisconnected);
        playerInput->deviceRegained.Subscribe(this, &InputSystemHelper::InputDeviceConnected);
    }
    // Stands outside the test, since the platform decides this even without a playerInput.
    ForceInputType();
}

void InputSystemHelper::DisableStep() {
    if (!playerInput) return;
    playerInput->actionTriggered.Unsubscribe(this);
    playerInput->deviceLost.Unsubscribe(this);
    playerInput->deviceRegained.Unsubscribe(this);
}

// A console is played with its own gamepad.
void InputSystemHelper::ForceInputType() {
    const engine::RuntimePlatform platform = engine::Game::Current().options.platform;
    std::string name = engine::EnumName(platform);
    // Lower case lets one search find the Xbox platforms however their names are capitalized. The
    // parameter is unsigned because tolower isn't defined for negative values other than EOF.
    std::ranges::transform(name, name.begin(), [](unsigned char c) { return std::tolower(c); });
    // Platforms that match none of the cases keep the present type, and then no event is raised.
    InputType forced = inputType;
    if (platform == engine::RuntimePlatform::Switch)
        forced = InputType::Switch;
    else if (name.find("xbox") != name.npos || name.find("gamecore") != name.npos)
        forced = InputType::Xbox;
    else if (platform == engine::RuntimePlatform::PS4)
        forced = InputType::DualShock;
    else if (platform == engine::RuntimePlatform::PS5)
        forced = InputType::DualSense;
    // exchange stores the new type and returns the old one, so listeners already see the new value
    // when the event reaches them.
    if (std::exchange(inputType, forced) != forced) inputTypeChanged.Raise();
}

void InputSystemHelper::InputDeviceChange(const engine::ActionNotice& notice) {
    // A copy of the name, taken before lastDevice is replaced, because the comparison below needs
    // the old one.
    const std::string previousName = lastDevice ? lastDevice->name : "";
    lastDevice = &notice.device;
    if (previousName != lastDevice->name && notice.pressed > 0) OnControlSchemeChanged();
}

void InputSystemHelper::InputDeviceDisconnected(engine::PlayerInput& player) {
    if (!std::ranges::count(player.Devices(), lastDevice)) return;
    // Cleared before the scheme is judged, so that TypeOfGamepad falls back on the player's first
    // device instead of the old one.
    lastDevice = nullptr;
    OnControlSchemeChanged();
}

void InputSystemHelper::InputDeviceConnected(engine::PlayerInput&) {
    // While some device is known as the last one used, a returning device changes nothing; its
    // first action will tell.
    if (!lastDevice) OnControlSchemeChanged();
}

void InputSystemHelper::OnControlSchemeChanged() {
    // Must come first: TypeOfGamepad takes the front of this list when there is no lastDevice.
    if (playerInput->Devices().empty()) {
        inputType = InputType::Other;
        return;
    }
    const InputType type = TypeOfScheme();
    if (std::exchange(inputType, type) != type) inputTypeChanged.Raise();
}

InputSystemHelper::InputType InputSystemHelper::TypeOfScheme() {
    const std::string& scheme = playerInput->currentControlScheme;
    // Looks for a part of the name, so a longer scheme name fits too. "Gamepad" below has to match
    // as a whole.
    if (scheme.find("Keyboard&Mouse") != scheme.npos) return InputType::KeyboardAndMouse;
    if (scheme.find("Touch") != scheme.npos) return InputType::Touch;
    return scheme == "Gamepad" ? TypeOfGamepad() : InputType::Other;
}

InputSystemHelper::InputType InputSystemHelper::TypeOfGamepad() {
    const std::string& name = (lastDevice ? lastDevice : playerInput->Devices().front())->name;
    for (const auto& [model, type] : GAMEPADS) {
        // The model may be just a part of the device's name: "XInputControllerWindows" counts as
        // Xbox. A name that holds no model from the table ends as GenericGamepad.
        if (name.find(model) == name.npos) continue;
        // For a Switch controller the current gamepad and the pairing stay as they are.
        if (type != InputType::Switch) UpdateCurrentGamepad();
        return type;
    }
    return InputType::GenericGamepad;
}

// The gamepad that was used last becomes the first of the player's devices.
void InputSystemHelper::UpdateCurrentGamepad() {
    if (!lastDevice) return;
    engine::Input::Current().currentGamepad = lastDevice;
    // Copied, so that pairing inside the loop can't disturb the list that is being walked.
    const std::vector<InputDevice*> devices = playerInput->Devices();
    for (InputDevice* device : devices)
        if (device != lastDevice && device->kind == engine::DeviceKind::Gamepad)
            playerInput->Pair(*device);
}

}  // namespace Plotwright
