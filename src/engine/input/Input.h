#pragma once

#include <functional>
#include <map>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/input/InputAction.h"
#include "engine/input/InputDevice.h"
#include "engine/input/PointerInput.h"
#include "engine/kernel/Event.h"

namespace engine {

class Gamepads;
class InputActions;
class Window;
class WindowInput;

// What the player does with their hands. Devices report what happens to their controls, in order;
// once a frame all that is sampled: the actions change and notify, and the UI gets the pointers.
class Input {
public:
    Input();  // with a keyboard and a mouse
    ~Input();
    static Input& Current();
    // Hears the player's real devices, besides what tests and play scripts report.
    void ListenTo(Window& window);

    // --- Devices. One that is gone keeps its object, and has it again when it comes back.
    // Its scheme follows from its kind, if none is given.
    InputDevice& Connect(DeviceKind kind, std::string name, std::string scheme = "");
    void Disconnect(InputDevice& device);  // lets go of what it held, at the next sampling
    std::vector<InputDevice*> Connected() const;
    InputDevice* Find(DeviceKind kind) const;  // the first connected one, or none
    InputDevice& Reach(DeviceKind kind);       // connects one if there is none
    Event<InputDevice&> connected, disconnected;
    InputDevice* currentGamepad = nullptr;  // the one that was used last, if it is still there

    // --- What happens to the controls. It takes effect at the next sampling.
    void Report(InputDevice& device, std::string_view control, Vector2 value);
    // Reports a control by its path; a half such as "dpad/up" leaves the other half alone.
    void Report(InputDevice& device, const ControlPath& path, float pressed);
    void LetGo(InputDevice& device);           // of all it holds
    void Touch(int finger, Vector2 position);  // puts it down, or moves it
    void Lift(int finger);
    void TellRestingFingers();     // once more, to whoever hasn't listened meanwhile
    void Scroll(Vector2 notches);  // the mouse's wheel
    void Type(std::string text);
    // Presses a control by path, or an action by name through its first control, on a device that
    // is connected if need be: how tests and play scripts play.
    void Press(std::string_view what, float pressed = 1);
    void Release(std::string_view what) { Press(what, 0); }

    // --- Once a frame
    void Sample();
    // All that the pointers did, in order: pressed and let go within a frame gives both.
    const std::vector<PointerInput>& Pointers() const { return m_pointers; }
    // The text that was typed; "\b" where something is to be erased.
    const std::string& Typed() const { return m_typed; }

    // --- Keyboard layout. Keys are named by their place; this is the one that types a character,
    // or none.
    std::string KeyThatTypes(std::string_view character) const;
    std::map<std::string, std::string, std::less<>> keyboardLayout;  // by character

    // --- Actions
    void LoadActions();  // the authored ones
    void Add(InputAction& action);
    // By address, or by the last part of it; none when there is no such action.
    InputAction* FindAction(std::string_view name) const;
    Event<const ActionNotice&> actionTriggered;

private:
    void Take(InputDevice& device, const std::string& control, Vector2 value);
    void TellPointer(const InputDevice& device, const std::string& control);

    std::vector<std::unique_ptr<InputDevice>> m_devices;
    std::vector<std::function<void()>> m_reports;
    std::vector<PointerInput> m_pointers;
    std::string m_typed;
    std::vector<Ref<InputAction>> m_actions;
    Ref<InputActions> m_authored;
    std::unique_ptr<WindowInput> m_windowInput;
    std::unique_ptr<Gamepads> m_gamepads;
};

}  // namespace engine
