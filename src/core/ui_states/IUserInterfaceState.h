#pragma once

namespace engine {
class Component;
}

namespace Plotwright {

// A screen or mode that the player can be in. A component offers this interface, and the
// UIStateController makes it current.
class IUserInterfaceState {
public:
    virtual ~IUserInterfaceState() = default;
    virtual void EnterState(engine::Component* prevStateBehaviour) = 0;
    virtual void ExitState(engine::Component* nextStateBehaviour) = 0;
    virtual void UpdateActiveState() = 0;  // once per frame while current, but not in a scene load
    virtual bool CanTransitionToState(engine::Component*) { return true; }
    // Most screens are touched themselves, and need no buttons for that.
    virtual bool ShowsTouchControls() const { return false; }
};

}  // namespace Plotwright
