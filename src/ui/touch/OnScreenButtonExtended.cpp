/*
 * Keeps the pressed state of an on-screen button and passes its changes on. Pointer events and
 * FrameStep call Press and Release as the submit and release modes say. Both go through
 * TriggerAction, which feeds a simulated control or overrides the game's actions, raises an event
 * and gives haptic feedback. EndPressedFrame closes the frame of the press, and ends the press
 * with it if a mode or ReleaseOnceSeen asks for that.
 */
#include "ui/touch/OnScreenButtonExtended.h"

#include <algorithm>

#include "engine/data/Fields.h"
#include "services/feedback/HapticsWrapper.h"
#include "services/input/InputWrapper.h"

namespace Plotwright {
namespace {

using engine::Vector2;

// The directions that are held on the screen, together.
void OverrideAxes(InputWrapperAction direction, bool pressed) {
    const Vector2 own = InputWrapperActionExtensions::ImpliedAxesValue(direction);
    const auto axes = InputWrapper::GetWrapperActionStateOverride(InputWrapperAction::AXES);
    Vector2 sum = axes ? axes->vector : Vector2();
    if (pressed) {
        // Held directions add up: (1, 0) and then (0, 1) make (1, 1), a diagonal.
        sum = {std::clamp(sum.x + own.x, -1.0f, 1.0f), std::clamp(sum.y + own.y, -1.0f, 1.0f)};
    } else {
        // An axis is cleared only if it still holds this direction's value: letting go of -1
        // leaves an x of 1 alone.
        if (own.x != 0 && sum.x == own.x) sum.x = 0;
        if (own.y != 0 && sum.y == own.y) sum.y = 0;
    }
    InputWrapper::SetWrapperActionStateOverride(InputWrapperAction::AXES, false, sum,
                                                !pressed && sum == Vector2());
}

void InvokeInputWrapperAction(InputWrapperAction action, bool pressed) {
    InputWrapper::SetWrapperActionStateOverride(action, pressed, {}, !pressed);
    if (InputWrapperActionExtensions::IsDirection(action)) OverrideAxes(action, pressed);
}

}  // namespace

ENGINE_FIELDS(OnScreenButtonExtended, m_TriggeredActionMode, m_ControlPath, m_InputWrapperActions,
              m_submitModes, m_releaseModes, m_interactable)

// --- Pressing

void OnScreenButtonExtended::Press() {
    // A new press takes back a release that ReleaseOnceSeen has put off, even if the button is
    // still held.
    m_endsWithFrame = false;
    if (m_isPressed) return;
    m_isPressed = m_wasPressedThisFrame = true;
    TriggerAction(true);
    // Pressed, let go and pressed again within one frame, the button would otherwise have two
    // routines waiting for the same end.
    pressedThisFrameRoutine.Stop();
    pressedThisFrameRoutine = EndPressedFrame();
    StartRoutine(pressedThisFrameRoutine);
}

engine::Routine OnScreenButtonExtended::EndPressedFrame() {
    co_await engine::EndOfFrame();
    m_wasPressedThisFrame = false;
    pressedThisFrameRoutine = nullptr;
    if (m_endsWithFrame || HasReleaseMode(ReleaseMode::EndOfPressedFrame)) Release();
}

void OnScreenButtonExtended::Release() {
    m_endsWithFrame = false;
    // The state changes before the events are raised, so a listener that calls Release again does
    // nothing.
    if (!std::exchange(m_isPressed, false)) return;
    TriggerAction(false);
}

void OnScreenButtonExtended::ReleaseOnceSeen() {
    // If it ended at once, whoever asks isPressed() later in this frame would miss a short press.
    if (m_wasPressedThisFrame)
        m_endsWithFrame = true;
    else
        Release();
}

void OnScreenButtonExtended::TriggerAction(bool pressed) {
    if (m_TriggeredActionMode == TriggeredActionMode::SimulateInput) SendValue(pressed ? 1 : 0);
    if (m_TriggeredActionMode == TriggeredActionMode::DirectInvocation)
        for (InputWrapperAction action : m_InputWrapperActions)
            InvokeInputWrapperAction(action, pressed);
    (pressed ? pressAction : releaseAction).Raise();
    if (HapticsWrapper::HasInstance()) HapticsWrapper::Instance()->ButtonPressFeedback(pressed);
}

// Whoever is gone can't be let go any more.
void OnScreenButtonExtended::DisableStep() {
    Release();
    pressedThisFrameRoutine.Stop();
    pressedThisFrameRoutine = nullptr;
    // The stopped routine can't clear m_wasPressedThisFrame any more, so it is done here.
    m_wasPressedThisFrame = m_pointerInside = m_pointerIsDown = false;
    OnScreenControl::DisableStep();
}

void OnScreenButtonExtended::SetInteractable(bool interactable) {
    m_interactable = interactable;
    // A press that EndPressedFrame is about to end keeps its whole frame. Otherwise it is let go
    // now, as FrameStep passes over a button that can't be used.
    const bool endsItself =
        pressedThisFrameRoutine && HasReleaseMode(ReleaseMode::EndOfPressedFrame);
    if (!interactable && !endsItself) Release();
}

// --- What presses it

bool OnScreenButtonExtended::HasSubmitMode(SubmitMode mode) const {
    return std::ranges::count(m_submitModes, mode) > 0;
}
bool OnScreenButtonExtended::HasReleaseMode(ReleaseMode mode) const {
    return std::ranges::count(m_releaseModes, mode) > 0;
}

void OnScreenButtonExtended::SetReleaseModes(std::vector<ReleaseMode> modes) {
    m_releaseModes = std::move(modes);
    // Without a waiting routine the pressed frame is already over, so EndPressedFrame won't come
    // to end this press.
    if (HasReleaseMode(ReleaseMode::EndOfPressedFrame) && !pressedThisFrameRoutine) Release();
}

void OnScreenButtonExtended::OnPointerDown(engine::PointerEvent& event) {
    // Noted even while the button can't be used, so that PointerInside can press it as soon as it
    // can.
    m_pointerInside = m_pointerIsDown = true;
    if (CanInteract() && HasSubmitMode(SubmitMode::PointerDown) && !event.used) Press();
}

void OnScreenButtonExtended::OnPointerEnter(engine::PointerEvent& event) {
    m_pointerInside = true;
    if (CanInteract() && HasSubmitMode(SubmitMode::PointerEnter) && !event.used) Press();
}

void OnScreenButtonExtended::OnPointerUp(engine::PointerEvent&) {
    m_pointerIsDown = false;
    if (HasReleaseMode(ReleaseMode::PointerUp)) Release();
}

void OnScreenButtonExtended::OnPointerExit(engine::PointerEvent&) {
    m_pointerInside = false;
    if (HasReleaseMode(ReleaseMode::PointerExit)) Release();
}

void OnScreenButtonExtended::FrameStep() {
    if (!CanInteract()) return;
    // With EndOfPressedFrame, a pointer that stays inside presses anew in each frame. Without it
    // the button is simply held.
    if (HasSubmitMode(SubmitMode::PointerInside) && m_pointerInside) Press();
    if (HasReleaseMode(ReleaseMode::PointerOutside) && !m_pointerInside) Release();
}

}  // namespace Plotwright
