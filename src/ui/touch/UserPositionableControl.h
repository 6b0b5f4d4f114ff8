#pragma once

#include "engine/kernel/Event.h"
#include "engine/math/Color.h"
#include "engine/ui/Handlers.h"

namespace engine {
class Image;
}

namespace Plotwright {

// Lets the player drag a touch control to where he wants it, while the customize mode is on. The
// control doesn't act then. It stands before the control's button or stick on their object, so that
// it hears a finger first.
class UserPositionableControl : public engine::Component,
                                public engine::PointerDownHandler,
                                public engine::PointerUpHandler,
                                public engine::PointerEnterHandler,
                                public engine::PointerExitHandler,
                                public engine::DragHandler,
                                public engine::PointerClickHandler {
    ENGINE_CLASS(UserPositionableControl, engine::Component)

public:
    bool ellipticalTapTarget = false;  // the ellipse within the rectangle; else all of that
    bool positionable = true;
    engine::Ref<engine::Image> customizeModeHighlight;
    engine::Color customizeModeHighlightIdleColor, customizeModeHighlightActiveColor;

    void EnterCustomizeMode();
    void ExitCustomizeMode();
    engine::Event<UserPositionableControl*> OnReleasedInCustomizeMode;
    // With the place of the control.
    engine::Event<UserPositionableControl*, engine::Vector2> OnExitCustomizeMode;

    // Where its pivot is, as a fraction of the screen.
    engine::Vector2 GetNormalizedCenterPoint() const;
    bool PointerIsInsideTapTarget() const;

    void OnPointerDown(engine::PointerEvent& event) override;
    void OnPointerUp(engine::PointerEvent& event) override;
    void OnPointerEnter(engine::PointerEvent& event) override;
    void OnPointerExit(engine::PointerEvent& event) override;
    void OnDrag(engine::PointerEvent& event) override;
    void OnPointerClick(engine::PointerEvent& event) override { event.used |= _customizeMode; }

protected:
    void WakeStep() override;
    void FrameStep() override;

private:
    bool CanMove() const { return _customizeMode && positionable; }

    bool _customizeMode = false;
    bool _pointerIsInsideRect = false;
    bool _pointerDownOnConfiguredTapTarget = false;
    engine::Vector2 _mostRecentPointerPos;
};

}  // namespace Plotwright
