/*
 * Turns a finger's drag into a direction with a length of up to 1. OnPointerDown picks the finger
 * and the origin, OnDrag passes its place to MoveTo, and MoveTo moves the knob, stores the value,
 * works the linked buttons and tells the listeners. LetGo undoes this when the finger is lifted or
 * the stick is disabled. Places are measured in the space of the parent, where m_StartPos is the
 * knob's place at rest.
 */
#include "ui/touch/OnScreenStickCustom.h"

#include <cmath>

#include "engine/data/Fields.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Image.h"
#include "ui/touch/OnScreenButtonExtended.h"

namespace Plotwright {
namespace {

constexpr const char* kDynamicOriginClickable = "DynamicOriginClickable";

// A way of zero length is returned as it is, so there is no division by zero.
engine::Vector2 ClampLength(engine::Vector2 way, float length) {
    return way.Length() > length ? way * (length / way.Length()) : way;
}

void Hold(OnScreenButtonExtended* button, bool pressed) {
    if (!button) return;
    if (pressed)
        button->Press();
    else
        button->Release();
}

}  // namespace

ENGINE_FIELDS(OnScreenStickCustom::DirectionButtonConfig, upButton, downButton, leftButton,
              rightButton, deadzone, allowDiagonal)
ENGINE_FIELDS(OnScreenStickCustom, m_interactable, useLinkedPressButton, pressButton,
              useLinkedDirectionButtons, directionButtonConfig, m_MovementRange,
              m_DynamicOriginRange, m_Behaviour)

engine::RectTransform& OnScreenStickCustom::Knob() const {
    return engine::RectTransform::Of(*Owner());
}

void OnScreenStickCustom::FirstFrameStep() {
    // Taken once, before a finger moves the knob, as LetGo brings it back here.
    m_StartPos = engine::Vector2(Owner()->local.position);
    if (m_Behaviour == Behaviour::ExactPositionWithDynamicOrigin) {
        m_PointerDownPos = m_StartPos;
        auto* area = engine::SceneObject::Create(kDynamicOriginClickable, Owner());
        area->AddComponent<engine::Image>()->color = engine::Color::White().WithAlpha(0);
        // The area must exist by now, since it is found by its name. A range of 100 makes it 200
        // by 200.
        SetDynamicOriginRange(m_DynamicOriginRange);
    }
    RefreshInteractability();
}

void OnScreenStickCustom::SetDynamicOriginRange(float range) {
    m_DynamicOriginRange = range;
    if (engine::SceneObject* area = Owner()->Find(kDynamicOriginClickable))
        engine::RectTransform::Of(*area).SetSize({2 * range, 2 * range});
}

std::vector<OnScreenButtonExtended*> OnScreenStickCustom::LinkedButtons() const {
    std::vector<OnScreenButtonExtended*> buttons;
    if (useLinkedPressButton) buttons.push_back(pressButton);
    const DirectionButtonConfig& config = directionButtonConfig;
    if (useLinkedDirectionButtons)
        buttons.insert(buttons.end(), {config.upButton.Get(), config.downButton.Get(),
                                       config.leftButton.Get(), config.rightButton.Get()});
    // Buttons that aren't set drop out here, so callers can use the pointers without a check.
    std::erase(buttons, nullptr);
    return buttons;
}

void OnScreenStickCustom::SetInteractable(bool interactable) {
    m_interactable = interactable;
    RefreshInteractability();
}

void OnScreenStickCustom::RefreshInteractability() {
    for (OnScreenButtonExtended* button : LinkedButtons()) button->SetInteractable(m_interactable);
}

// --- The finger

engine::RectTransform* OnScreenStickCustom::Base() const {
    engine::SceneObject* parent = Owner()->Parent();
    if (parent && parent->GetComponentInParents<engine::Canvas>())
        return parent->GetComponentInParents<engine::RectTransform>();
    engine::LogError(
        "OnScreenStickCustom needs to be attached as a child to a UI Canvas to function properly.",
        this);
    return nullptr;
}

void OnScreenStickCustom::OnPointerDown(engine::PointerEvent& event) {
    // Base() is asked only for a press that counts, so an ignored one logs no error.
    engine::RectTransform* base = CanInteract() && !event.used ? Base() : nullptr;
    if (!base) return;
    m_isPressed = true;
    m_finger = event.pointer;
    if (useLinkedPressButton) Hold(pressButton, true);
    m_PointerDownPos = base->FromWindow(event.position);
    // With a static origin the press itself already steers, by its distance from the resting
    // place. With a dynamic one the knob jumps under the finger, but the value stays zero until a
    // drag.
    if (m_Behaviour == Behaviour::ExactPositionWithStaticOrigin) MoveTo(m_PointerDownPos);
    if (m_Behaviour == Behaviour::ExactPositionWithDynamicOrigin) MoveKnob(m_PointerDownPos);
}

void OnScreenStickCustom::OnDrag(engine::PointerEvent& event) {
    // When the one that steered is gone, another that still lies here takes over.
    if (!m_isPressed) OnPointerDown(event);
    // Other fingers don't steer while one holds the stick. If the stick becomes unusable during a
    // drag, the finger is still remembered, but its moves are passed over.
    if (!m_isPressed || event.pointer != m_finger || !CanInteract()) return;
    if (engine::RectTransform* base = Base()) MoveTo(base->FromWindow(event.position));
}

void OnScreenStickCustom::MoveTo(engine::Vector2 pointer) {
    using enum Behaviour;
    const bool isStatic = m_Behaviour == ExactPositionWithStaticOrigin;
    // With a range of 50, a drag of (60, 80) has length 100 and is cut to (30, 40), which gives a
    // value of (0.6, 0.8).
    const engine::Vector2 way =
        ClampLength(pointer - (isStatic ? m_StartPos : m_PointerDownPos), m_MovementRange);
    MoveKnob((m_Behaviour == ExactPositionWithDynamicOrigin ? m_PointerDownPos : m_StartPos) + way);
    m_inputValue = way * (1 / m_MovementRange);
    if (useLinkedDirectionButtons) PressDirections();
    onJoystickMove.Raise(m_inputValue);
}

// The place is meant for local.position, but the anchored position is what gets set, so only the
// difference is added. From local 10 and anchored 110, a place of 30 gives anchored 130.
void OnScreenStickCustom::MoveKnob(engine::Vector2 place) {
    Knob().SetAnchoredPosition(Knob().AnchoredPosition() + place -
                               engine::Vector2(Owner()->local.position));
}

void OnScreenStickCustom::PressDirections() {
    const DirectionButtonConfig& config = directionButtonConfig;
    // These are copies: dropping the weaker axis affects the buttons, while listeners still get
    // the full value. At (0.3, 0.5) only y is left, and y also wins a tie.
    auto [x, y] = m_inputValue;
    if (!config.allowDiagonal && x != 0 && y != 0) (std::abs(x) > std::abs(y) ? y : x) = 0;
    // A stick at rest presses nothing, even without a dead zone.
    auto reaches = [&](float way) { return way > 0 && way >= config.deadzone; };
    // Buttons that override the axes need this order. From right to left, x goes from 1 to 0 and
    // then to -1; pressed first, left would make it 0, and letting go of right would leave it
    // there.
    for (bool pressed : {false, true}) {  // what is let go comes first
        if (reaches(x) == pressed) Hold(config.rightButton, pressed);
        if (reaches(-x) == pressed) Hold(config.leftButton, pressed);
        if (reaches(y) == pressed) Hold(config.upButton, pressed);
        if (reaches(-y) == pressed) Hold(config.downButton, pressed);
    }
}

void OnScreenStickCustom::OnPointerUp(engine::PointerEvent& event) {
    if (event.pointer == m_finger) LetGo();
}
void OnScreenStickCustom::DisableStep() { LetGo(); }

void OnScreenStickCustom::LetGo() {
    // Makes a second call harmless, such as being disabled after the finger was lifted, and keeps
    // onJoystickRelease to one for each press.
    if (!std::exchange(m_isPressed, false)) return;
    // A quick flick still holds its buttons until the end of the frame in which they were pressed.
    for (OnScreenButtonExtended* button : LinkedButtons()) button->ReleaseOnceSeen();
    m_PointerDownPos = m_StartPos;
    MoveKnob(m_StartPos);
    // No onJoystickMove is raised for the return to zero; listeners learn of it through
    // onJoystickRelease.
    m_inputValue = {};
    onJoystickRelease.Raise();
}

}  // namespace Plotwright
