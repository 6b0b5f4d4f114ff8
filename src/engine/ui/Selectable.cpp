/*
 * Gathers pointer, selection and enabled state and turns it into one tint for a graphic. The
 * handlers only set flags or ask the EventSystem to select; FrameStep then derives the colour
 * anew, so a change in a canvas group above shows without any notice. Which object is selected is
 * known to the EventSystem alone.
 */
#include "engine/ui/Selectable.h"

#include "engine/data/Fields.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/EventSystem.h"
#include "engine/ui/Graphic.h"

namespace engine {

ENGINE_FIELDS(Selectable::Navigation, mode, up, down, left, right)
ENGINE_FIELDS(Selectable::Colors, normal, highlighted, selected, pressed, disabled)
ENGINE_FIELDS(Selectable, navigation, interactable, colors, targetGraphic)

bool Selectable::IsInteractable() const {
    return interactable && IsActiveAndEnabled() && CanvasGroup::At(*Owner()).interactable;
}

void Selectable::SetInteractable(bool can) {
    interactable = can;
    // IsSelected is true only if there is a current EventSystem, so it can be used here unchecked.
    if (!can && IsSelected()) EventSystem::Current()->Select(nullptr);
}

bool Selectable::IsSelected() const {
    const EventSystem* events = EventSystem::Current();
    return events && events->Selected() == Owner();
}

void Selectable::Select() {
    if (EventSystem* events = EventSystem::Current()) events->Select(Owner());
}

void Selectable::OnPointerDown(PointerEvent&) {
    if (!IsInteractable()) return;
    m_isPressed = true;
    Select();
}

// Clears the mark even if the object stopped being interactable during the press.
void Selectable::OnPointerUp(PointerEvent&) { m_isPressed = false; }
void Selectable::OnPointerEnter(PointerEvent&) { m_isPointerInside = true; }
void Selectable::OnPointerExit(PointerEvent&) { m_isPointerInside = false; }

void Selectable::OnMove(MoveDirection direction) {
    if (navigation.mode == Navigation::Mode::None || direction == MoveDirection::None) return;
    // In the order of MoveDirection.
    Selectable* const targets[] = {navigation.left, navigation.up, navigation.right,
                                   navigation.down};
    // MoveDirection::None has been turned away above, so the direction can serve as an index.
    Selectable* target = targets[static_cast<int>(direction)];
    if (target && target->IsActiveAndEnabled()) target->Select();
}

// Otherwise it could look pressed or highlighted when it is enabled again.
void Selectable::DisableStep() { m_isPressed = m_isPointerInside = false; }

void Selectable::FrameStep() {
    if (targetGraphic) targetGraphic->tint = StateColor();
}

Color Selectable::StateColor() const {
    if (!IsInteractable()) return colors.disabled;
    // Comes before the test for selection, because a press also selects and its colour would
    // otherwise not show.
    if (m_isPressed) return colors.pressed;
    if (IsSelected()) return colors.selected;
    const EventSystem* events = EventSystem::Current();
    const bool isLit = m_isPointerInside && events && events->pointerLights;
    return isLit ? colors.highlighted : colors.normal;
}

}  // namespace engine
