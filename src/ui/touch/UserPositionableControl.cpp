/*
 * Follows the finger over a touch control and, in the customize mode, moves the control along with
 * it. The press decides whether a drag counts: it must begin inside the tap target, and later the
 * finger may leave that shape and still drag. While the mode is on, presses, entries and clicks
 * are marked as used, even if the control can't be moved.
 */
#include "ui/touch/UserPositionableControl.h"

#include "engine/data/Fields.h"
#include "engine/kernel/Game.h"
#include "engine/ui/Image.h"
#include "engine/window/Window.h"

namespace Plotwright {

ENGINE_FIELDS(UserPositionableControl, ellipticalTapTarget, positionable, customizeModeHighlight,
              customizeModeHighlightIdleColor, customizeModeHighlightActiveColor)

void UserPositionableControl::WakeStep() {
    // The walk ends at this component, so what it finds stands earlier and would hear a press
    // before it is marked as used.
    for (engine::Component* component : Owner()->Components()) {
        if (component == this) break;
        if (dynamic_cast<engine::PointerDownHandler*>(component))
            engine::LogError("A UserPositionableControl must stand before the " +
                                 std::string(component->GetClass().ShortName()) + " of its object",
                             this);
    }
    if (customizeModeHighlight) customizeModeHighlight->SetEnabled(false);
}

void UserPositionableControl::EnterCustomizeMode() {
    _customizeMode = true;
    if (!customizeModeHighlight) return;
    customizeModeHighlight->color = customizeModeHighlightIdleColor;
    customizeModeHighlight->SetEnabled(true);
}

void UserPositionableControl::ExitCustomizeMode() {
    _customizeMode = false;
    if (customizeModeHighlight) customizeModeHighlight->SetEnabled(false);
    if (positionable) OnExitCustomizeMode.Raise(this, GetNormalizedCenterPoint());
}

engine::Vector2 UserPositionableControl::GetNormalizedCenterPoint() const {
    // The local origin is the pivot. At (480, 270) in a window of 1920 by 1080 the result is
    // (0.25, 0.25).
    const engine::Vector2 place = engine::RectTransform::Of(*Owner()).ToWindow({});
    const engine::Vector2 screen = engine::Game::Current().window->Size();
    return {place.x / screen.x, place.y / screen.y};
}

bool UserPositionableControl::PointerIsInsideTapTarget() const {
    if (!ellipticalTapTarget || !_pointerIsInsideRect) return _pointerIsInsideRect;
    const engine::RectTransform& rect = engine::RectTransform::Of(*Owner());
    // Measured from the middle of the area, as the pivot may lie elsewhere. In a control of 200 by
    // 100, a finger 60 across and 40 up gives 0.6 and 0.8, whose squares add up to 1: just inside.
    const engine::Vector2 way = rect.FromWindow(_mostRecentPointerPos) - rect.Area().Center();
    const float x = way.x / (rect.Size().x / 2), y = way.y / (rect.Size().y / 2);
    return x * x + y * y <= 1;
}

// --- The finger

void UserPositionableControl::OnPointerDown(engine::PointerEvent& event) {
    _mostRecentPointerPos = event.position;
    _pointerIsInsideRect = true;
    _pointerDownOnConfiguredTapTarget = PointerIsInsideTapTarget();
    // Moves it to the end of its siblings: among five children, index 4.
    if (_pointerDownOnConfiguredTapTarget && CanMove() && Owner()->Parent())
        Owner()->SetSiblingIndex(static_cast<int>(Owner()->Parent()->Children().size()) - 1);
    event.used |= _customizeMode;
}

void UserPositionableControl::OnPointerUp(engine::PointerEvent& event) {
    _mostRecentPointerPos = event.position;
    // Without a new press, OnDrag does nothing from here on.
    _pointerIsInsideRect = _pointerDownOnConfiguredTapTarget = false;
    if (CanMove()) OnReleasedInCustomizeMode.Raise(this);
}

void UserPositionableControl::OnPointerEnter(engine::PointerEvent& event) {
    _mostRecentPointerPos = event.position;
    _pointerIsInsideRect = true;
    event.used |= _customizeMode;
}

void UserPositionableControl::OnPointerExit(engine::PointerEvent& event) {
    _mostRecentPointerPos = event.position;
    _pointerIsInsideRect = false;
}

void UserPositionableControl::OnDrag(engine::PointerEvent& event) {
    _mostRecentPointerPos = event.position;
    if (!CanMove() || !_pointerDownOnConfiguredTapTarget) return;
    // A canvas over the window has its pixels as the world's units.
    Owner()->SetPosition(Owner()->Position() + engine::Vector3(event.delta.x, event.delta.y, 0));
}

void UserPositionableControl::FrameStep() {
    if (!CanMove() || !customizeModeHighlight) return;
    const engine::Color target = PointerIsInsideTapTarget() ? customizeModeHighlightActiveColor
                                                            : customizeModeHighlightIdleColor;
    engine::Color& color = customizeModeHighlight->color;
    // Goes a tenth of the remaining way per frame: from 0 towards 1 by 0.1, 0.19, 0.271.
    color = color + (target - color) * 0.1f;
}

}  // namespace Plotwright
