/*
 * Answers whether actions are pressed and where the player steers. An override is asked first;
 * without one, the wrapped device action counts, and for presses the lock list as well. The static
 * queries go through Instance, so it has to exist. Overrides are kept by action and may be erased
 * by a routine at the end of the frame, while another routine takes a lock off after its wait.
 */
#include "services/input/InputWrapper.h"

#include <algorithm>

#include "core/containers/SDictionaryType.h"
#include "core/utilities/TextForm.h"
#include "engine/data/Fields.h"
#include "engine/kernel/Time.h"

namespace Plotwright {

using engine::InputAction;
using engine::Vector2;

ENGINE_FIELDS(InputWrapper, actions, lockedInputs)

const InputAction* InputWrapper::Wrapped(Action action) const {
    const engine::Ref<InputAction>* wrapped = actions.TryGetValue(action);
    return wrapped ? wrapped->Get() : nullptr;
}

bool InputWrapper::IsActionPressed(Action action, bool pressedThisFrame) {
    // An override decides alone, even for a locked action. If it is set to pressed and then to
    // released within frame 120, it still reads as pressed in frame 120, but not in 121.
    if (auto state = GetWrapperActionStateOverride(action))
        return state->frameLastPressed == engine::Time::FrameCount() ||
               (!pressedThisFrame && state->pressed);
    const InputAction* wrapped = Instance()->Wrapped(action);
    if (!wrapped || std::ranges::count(Instance()->lockedInputs, action)) return false;
    // The first test catches a button that went down and up within this frame, for which IsPressed
    // may already be false.
    return wrapped->WasPressedThisFrame() || (!pressedThisFrame && wrapped->IsPressed());
}

bool InputWrapper::IsActionPressedForGraph(Action action, bool pressedThisFrame) {
    // Noted whether or not the action is pressed, since it is the asking that GraphAsksForInput
    // reports.
    Instance()->m_lastAskedByGraph = engine::Time::UnscaledNow();
    return IsActionPressed(action, pressedThisFrame);
}

bool InputWrapper::GraphAsksForInput() {
    constexpr double pause = 0.5;  // some look only now and then
    const std::optional<double> last = Instance()->m_lastAskedByGraph;
    // False if no graph has ever asked. After a question at 10.0 seconds this is true at 10.4 and
    // false from 10.5 on.
    return last && engine::Time::UnscaledNow() - *last < pause;
}

Vector2 InputWrapper::GetMovementVector() {
    if (auto state = GetWrapperActionStateOverride(Action::AXES)) return state->vector;
    const InputAction* axes = Instance()->Wrapped(Action::AXES);
    return axes ? axes->Vector() : Vector2();
}

engine::Vector2Int InputWrapper::GetMovementVectorInt() {
    // Yields 1, 0 or -1 without a dead zone: 0.2 becomes 1 and -0.2 becomes -1.
    auto sign = [](float value) { return (value > 0) - (value < 0); };
    Vector2 movement = GetMovementVector();
    return {sign(movement.x), sign(movement.y)};
}

void InputWrapper::SetWrapperActionStateOverride(Action action, bool pressed, Vector2 vector,
                                                 bool clearAtEndOfFrame) {
    engine::Routine& clearing = (*CLEAR_AT_END_OF_FRAME_ROUTINES)[action];
    // A clearing that still waits from an earlier call would erase the new override when the frame
    // ends, even one that is meant to stay.
    clearing.Stop();
    clearing = nullptr;
    ActionStateOverride& state = Instance()->_actionStateOverrides[action];
    state.pressed = pressed;
    state.vector = vector;
    // A release leaves the number alone, so a press earlier in the same frame isn't lost.
    if (pressed) state.frameLastPressed = static_cast<int>(engine::Time::FrameCount());
    if (!clearAtEndOfFrame) return;
    // Kept in the map before it starts, so that the next call for this action can stop it.
    clearing = Instance()->ClearAtEndOfFrame(action);
    Instance()->StartRoutine(clearing);
}

engine::Routine InputWrapper::ClearAtEndOfFrame(Action action) {
    co_await engine::EndOfFrame();
    ClearWrapperActionStateOverride(action);
}

void InputWrapper::ClearWrapperActionStateOverride(Action action) {
    // The frame of the last press goes too; from here on the devices count again.
    Instance()->_actionStateOverrides.erase(action);
}

std::optional<InputWrapper::ActionStateOverride> InputWrapper::GetWrapperActionStateOverride(
    Action action) {
    const auto& overrides = Instance()->_actionStateOverrides;
    auto state = overrides.find(action);
    if (state == overrides.end()) return {};
    // Returns a copy, which stays valid when the override is erased.
    return state->second;
}

bool InputWrapper::WrapperActionStateIsOverridden(Action action) {
    return GetWrapperActionStateOverride(action).has_value();
}

void InputWrapper::LockInput(Action action, float seconds) { StartRoutine(Lock(action, seconds)); }

engine::Routine InputWrapper::Lock(Action action, float seconds) {
    // Also keeps the action from being listed twice. After a lock of 2 seconds, a second one of 5
    // seconds that comes 1 second later ends at once, and the action is free at 2 seconds.
    if (std::ranges::count(lockedInputs, action)) co_return;
    lockedInputs.push_back(action);
    co_await engine::WaitRealSeconds(seconds);
    std::erase(lockedInputs, action);
}

InputWrapper::Action InputWrapper::WrapperActionThatWrapsAction(const InputAction* action) {
    // Without the test for null, a null argument would match the first entry that wraps nothing.
    for (auto [wrapper, wrapped] : Instance()->actions)
        if (action && wrapped.Get() == action) return wrapper;
    return Action::INVALID;
}

std::string InputWrapper::GetActionDataString(Action action) const {
    const InputAction* wrapped = Wrapped(action);
    if (!wrapped) return "Undefined";
    return wrapped->type == InputAction::Type::Vector2 ? TextForm(wrapped->Vector())
                                                       : TextForm(wrapped->Value());
}

}  // namespace Plotwright
