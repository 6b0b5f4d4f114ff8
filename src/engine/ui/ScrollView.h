#pragma once

#include "engine/kernel/Event.h"
#include "engine/ui/CanvasComponent.h"
#include "engine/ui/Handlers.h"

namespace engine {

// Shows a part of a content that is larger than itself. The content can be dragged and leaves no
// gap. A Mask on the viewport hides the rest.
class ScrollView : public CanvasComponent, public DragHandler, public ScrollHandler {
    ENGINE_CLASS(ScrollView, CanvasComponent)

public:
    Ref<RectTransform> content;   // a child of the viewport
    Ref<RectTransform> viewport;  // none: the view's own rectangle
    bool horizontal = false, vertical = true;

    // (0, 0) shows the content's lower left end, (1, 1) the upper right one. Content that fits
    // stands at the left and at the top.
    Vector2 NormalizedPosition() const;
    void SetNormalizedPosition(Vector2 position);
    Event<Vector2> onValueChanged;  // in the late step, whatever moved it

    const RectTransform& Viewport() const;

    void OnDrag(PointerEvent& event) override;
    void OnScroll(PointerEvent& event) override;

protected:
    void LateStep() override;

private:
    float HiddenAlong(Axis axis) const;
    void MoveTo(Axis axis, float position);
    void MoveBy(Vector2 way);

    Vector2 m_last{-1, -1};
};

}  // namespace engine
