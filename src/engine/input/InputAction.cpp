/*
 * Combines the controls bound to an action into one value, and turns its changes into notices.
 * Input::Take hands over each changed control; the bindings that match it update the list of
 * pushes, and Refresh sums these up and moves the phase on. Making an action adds it to the
 * current game's Input, so both must exist by then.
 */
#include "engine/input/InputAction.h"

#include <algorithm>

#include "engine/data/Fields.h"
#include "engine/input/Input.h"
#include "engine/kernel/Game.h"

namespace engine {

ENGINE_FIELDS(InputAction)

namespace {

// A trigger is pressed from here on, and let go only further back, so that it can't flicker.
constexpr float pressPoint = 0.5f, releasePoint = 0.375f;

}  // namespace

InputAction::InputAction() { Game::Current().input->Add(*this); }

void InputAction::AddBinding(const ControlPath& path, Vector2 direction) {
    m_bindings.push_back({path, direction});
}

bool InputAction::WasPressedThisFrame() const { return m_pressedFrame == Time::FrameCount(); }

void InputAction::Take(InputDevice& device, std::string_view control, Vector2 value) {
    bool changed = false;
    for (const Binding& binding : m_bindings) {
        if (!binding.path.Matches(device, control)) continue;
        Vector2 push = binding.path.Read(value);
        if (type == Type::Button) push = {push.Length(), 0};
        // A key that reads (1, 0), bound towards (0, 1), pushes (0, 1).
        if (binding.direction != Vector2()) push = binding.direction * push.Length();
        TakePush({&binding - m_bindings.data(), &device, std::string(control), push});
        changed = true;
    }
    // Waits for all the bindings, so that listeners don't see a value that is half updated.
    if (changed) Refresh(device, control);
}

void InputAction::TakePush(Push push) {
    std::erase_if(m_pushes, [&](const Push& each) {
        return each.binding == push.binding && each.device == push.device &&
               each.control == push.control;
    });
    if (push.value != Vector2()) m_pushes.push_back(std::move(push));
}

// Of all that push one way the strongest counts; opposite ways cancel each other out.
Vector2 InputAction::Sum() const {
    // With a key at (-1, 0) and a stick at (0.6, 0) the sum is (-0.4, 0); two keys at (1, 0) still
    // give 1.
    Vector2 most, least;
    for (const Push& push : m_pushes) {
        most = {std::max(most.x, push.value.x), std::max(most.y, push.value.y)};
        least = {std::min(least.x, push.value.x), std::min(least.y, push.value.y)};
    }
    return most + least;
}

void InputAction::Refresh(InputDevice& device, std::string_view control) {
    Vector2 value = Sum();
    if (value == m_value) return;
    m_value = value;
    bool wasPressed = m_isPressed;
    // At 0.4 a pressed action stays pressed, but one that wasn't isn't pressed yet.
    m_isPressed = Value() >= (wasPressed ? releasePoint : pressPoint);
    if (m_isPressed && !wasPressed) m_pressedFrame = Time::FrameCount();
    if (m_isPressed) m_lastPush = value;

    using enum ActionNotice::Phase;
    bool atRest = value == Vector2();
    bool farEnough = type == Type::Button ? m_isPressed : !atRest;
    // The order lets one change give several notices. A button pressed fully from rest gives
    // Started, then Performed; one that falls from 1 to 0.3 gives Cancelled, then Started, as it
    // isn't at rest yet. An action with two directions gives Performed at each change away from
    // rest.
    if (m_phase != Cancelled && (atRest || (m_phase == Performed && !farEnough)))
        Notify(Cancelled, device, control);
    if (m_phase == Cancelled && !atRest) Notify(Started, device, control);
    if (farEnough && (m_phase == Started || type == Type::Vector2))
        Notify(Performed, device, control);
}

void InputAction::Notify(ActionNotice::Phase phase, InputDevice& device, std::string_view control) {
    m_phase = phase;
    // A diagonal such as (1, 1) has length 1.41, hence the limit.
    Game::Current().input->actionTriggered.Raise(
        {*this, phase, device, control, std::min(Value(), 1.f)});
}

}  // namespace engine
