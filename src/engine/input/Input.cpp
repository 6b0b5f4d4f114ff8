/*
 * Queues what is reported as functions and runs them in order in Sample, so that actions, pointers
 * and typed text change at one point of the frame. A control's new value goes through Take, which
 * stores it in its device, then tells the pointers, then the actions. A queued report reads device
 * values when it runs, so it sees what the reports before it did. Devices stay in m_devices after
 * they are disconnected, which keeps the references in queued reports valid.
 */
#include "engine/input/Input.h"

#include <algorithm>
#include <cassert>
#include <cstdlib>

#include "engine/input/Gamepads.h"
#include "engine/input/InputActions.h"
#include "engine/input/WindowInput.h"
#include "engine/kernel/Game.h"

namespace engine {

Input::Input() {
    Connect(DeviceKind::Keyboard, "Keyboard");
    Connect(DeviceKind::Mouse, "Mouse");
    // Until the layout is changed, letters and digits are taken to be typed by the keys of the
    // same name.
    for (char key : std::string_view("abcdefghijklmnopqrstuvwxyz0123456789"))
        keyboardLayout[std::string(1, key)] = key;
}

Input::~Input() = default;

void Input::ListenTo(Window& window) {
    m_windowInput = std::make_unique<WindowInput>(*this, window);
    m_gamepads = std::make_unique<Gamepads>(*this, window);
}

Input& Input::Current() { return *Game::Current().input; }

InputDevice& Input::Connect(DeviceKind kind, std::string name, std::string scheme) {
    // Only a device that is gone can be taken up again, so a second gamepad of the same model gets
    // an object of its own.
    auto known = std::ranges::find_if(m_devices, [&](const auto& device) {
        return device->kind == kind && device->name == name && !device->m_isConnected;
    });
    if (known == m_devices.end()) {
        // Numbers start at 1 and stay unique, because no device is ever taken out of the list.
        int id = static_cast<int>(m_devices.size()) + 1;
        m_devices.push_back(std::make_unique<InputDevice>(kind, std::move(name), id));
        known = std::prev(m_devices.end());
    }
    InputDevice& device = **known;
    device.m_isConnected = true;
    if (!scheme.empty()) device.scheme = std::move(scheme);
    connected.Raise(device);
    return device;
}

void Input::Disconnect(InputDevice& device) {
    // Has to be queued before the function below: Take ignores a device that isn't connected, so
    // its controls would otherwise stay held.
    LetGo(device);
    m_reports.push_back([this, &device] {
        device.m_isConnected = false;
        device.feedback = {};
        if (currentGamepad == &device) currentGamepad = nullptr;
        disconnected.Raise(device);
    });
}

std::vector<InputDevice*> Input::Connected() const {
    std::vector<InputDevice*> found;
    for (const auto& device : m_devices)
        if (device->m_isConnected) found.push_back(device.get());
    return found;
}

InputDevice* Input::Find(DeviceKind kind) const {
    for (const auto& device : m_devices)
        if (device->m_isConnected && device->kind == kind) return device.get();
    return nullptr;
}

InputDevice& Input::Reach(DeviceKind kind) {
    InputDevice* device = Find(kind);
    return device ? *device : Connect(kind, EnumName(kind));
}

void Input::Report(InputDevice& device, std::string_view control, Vector2 value) {
    m_reports.push_back(
        [this, &device, name = std::string(control), value] { Take(device, name, value); });
}

void Input::Report(InputDevice& device, const ControlPath& path, float pressed) {
    if (path.half == Vector2()) return Report(device, path.control, {pressed, 0});
    m_reports.push_back([this, &device, path, pressed] {
        // Read when the report runs, so that "dpad/up" and "dpad/right" within one frame add up to
        // (1, 1).
        Vector2 value = device.Value(path.control);
        float& axis = path.half.x != 0 ? value.x : value.y;
        // One of the two is 0, so the sum is the half's sign, 1 or -1.
        float direction = path.half.x + path.half.y;
        // Letting go clears the axis only if it still points this way. If left is held, then right
        // is pressed and left let go, the axis stays at 1.
        if (pressed > 0 || axis * direction > 0) axis = pressed * direction;
        Take(device, path.control, value);
    });
}

void Input::LetGo(InputDevice& device) {
    m_reports.push_back([this, &device] {
        const size_t before = m_pointers.size();
        // Goes through a copy, because Take writes to the device's values. Positions stay, as a
        // place isn't something that is held.
        for (const auto& [control, value] : std::map(device.m_values))
            if (!control.ends_with("position")) Take(device, control, {});
        // The releases were appended after `before`; marking them lets a reader tell them from a
        // finger or button that was really lifted.
        for (size_t i = before; i < m_pointers.size(); ++i) m_pointers[i].isCancelled = true;
    });
}

void Input::Touch(int finger, Vector2 position) {
    std::string touch = "touch" + std::to_string(finger);
    InputDevice& screen = Reach(DeviceKind::Touchscreen);
    // The position goes first: while the finger is up it is stored without telling a pointer, and
    // the press then reads it. The other way round, the finger would land at its previous place.
    // For a finger that is already down, the press changes nothing and is dropped.
    Report(screen, touch + "/position", position);
    Report(screen, touch + "/press", {1, 0});
}

void Input::Lift(int finger) {
    Report(Reach(DeviceKind::Touchscreen), "touch" + std::to_string(finger) + "/press", {});
}

void Input::Press(std::string_view what, float pressed) {
    const InputAction* action = FindAction(what);
    // An action is pressed through its first binding; anything else is read as a path. A path to a
    // single device has no kind, so it can't be used here.
    ControlPath path = action && !action->Bindings().empty() ? action->Bindings()[0].path : what;
    assert(path.kind && "neither an action nor a control");
    Report(Reach(*path.kind), path, pressed);
}

void Input::TellRestingFingers() {
    m_reports.push_back([this] {
        const InputDevice* screen = Find(DeviceKind::Touchscreen);
        if (!screen) return;
        // Bypasses Take, which would drop these values as unchanged.
        for (const auto& [control, value] : screen->m_values)
            if (control.ends_with("/press") && value.x > 0) TellPointer(*screen, control);
    });
}

void Input::Scroll(Vector2 notches) {
    m_reports.push_back([this, notches] {
        TellPointer(Reach(DeviceKind::Mouse), "position");
        // The mouse's "position" always adds an entry, so the last one is the mouse's, with its
        // present place and button.
        m_pointers.back().scroll = notches;
    });
}

void Input::Type(std::string text) {
    m_reports.push_back([this, text = std::move(text)] { m_typed += text; });
}

void Input::Sample() {
    if (m_gamepads) m_gamepads->SendFeedback();
    // Cleared at the start, so that pointers and text can be read until the next sampling.
    m_pointers.clear();
    m_typed.clear();
    // Actions add themselves when they are made but don't take themselves out, so those that are
    // gone are swept here, while nothing is going through the list.
    std::erase_if(m_actions, [](const Ref<InputAction>& action) { return !action.Get(); });
    // What is reported meanwhile comes in the next frame.
    for (const auto& report : std::exchange(m_reports, {})) report();
}

void Input::Take(InputDevice& device, const std::string& control, Vector2 value) {
    // Stops repeated values, such as the axes that a gamepad reports again when another one moved.
    if (!device.m_isConnected || device.Value(control) == value) return;
    device.m_values[control] = value;
    // Goes by scheme, not by kind. Letting a control go doesn't make its gamepad the current one.
    if (device.scheme == "Gamepad" && value != Vector2()) currentGamepad = &device;
    TellPointer(device, control);
    // A listener may make new actions, which can move the vector's storage, hence the index. The
    // fixed count leaves the new ones out of this change; the check skips those that are gone.
    for (size_t i = 0, count = m_actions.size(); i < count; ++i)
        if (m_actions[i]) m_actions[i]->Take(device, control, value);
}

void Input::TellPointer(const InputDevice& device, const std::string& control) {
    PointerInput input;
    if (device.kind == DeviceKind::Mouse) {
        if (control != "position" && control != "leftButton") return;
        input.pointer = PointerInput::mouse;
        input.position = device.Value("position");
        input.isDown = device.Value("leftButton").x > 0;
    } else if (device.kind == DeviceKind::Touchscreen) {
        std::string finger = control.substr(0, control.find('/'));
        // "touch3/press" gives the finger "touch3" and the pointer 3.
        input.pointer = std::atoi(finger.c_str() + std::string_view("touch").size());
        input.position = device.Value(finger + "/position");
        input.isDown = input.isThere = device.Value(finger + "/press").x > 0;
        if (control.ends_with("position") && !input.isDown) return;  // it is about to be put down
    } else {
        return;
    }
    m_pointers.push_back(input);
}

std::string Input::KeyThatTypes(std::string_view character) const {
    auto key = keyboardLayout.find(character);
    return key == keyboardLayout.end() ? "" : key->second;
}

void Input::LoadActions() { m_authored = Asset::Load<InputActions>("input/Actions.json"); }
void Input::Add(InputAction& action) { m_actions.push_back(&action); }

InputAction* Input::FindAction(std::string_view name) const {
    // The first match in the order of adding wins, so actions that share a name are told apart by
    // their full address.
    for (const Ref<InputAction>& action : m_actions)
        if (action && (action->Address() == name || action->Name() == name)) return action;
    return nullptr;
}

}  // namespace engine
